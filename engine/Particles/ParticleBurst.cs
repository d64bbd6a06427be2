namespace Casolet.Engine;

/// <summary>A number of particles that are emitted simultaneously.</summary>
/// <param name="At">Time of the first burst in each round of the system, in seconds.</param>
/// <param name="Times">Number of bursts in each round.</param>
/// <param name="Every">Seconds between two bursts.</param>
[DataInclude]
public record struct ParticleBurst(float At, ParticleValue Count, int Times = 1, float Every = 1)
{
    public ParticleBurst() : this(0, 10) { }
}
