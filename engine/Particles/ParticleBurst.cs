namespace Casolet.Engine;

/// <summary>Many particles at once, after so many seconds, and again if told.</summary>
[Wired]
public record struct ParticleBurst(float At, ParticleValue Count, int Times = 1, float Every = 1)
{
    public ParticleBurst() : this(0, 10) { }
}
