namespace Casolet.Engine;

/// <summary>One or more bursts of particles. All particles of a burst are emitted simultaneously.</summary>
/// <param name="At">Time of the first burst, in seconds after the particle system starts or loops.</param>
/// <param name="Count">Number of particles in each burst.</param>
/// <param name="Times">Number of bursts. They are repeated when the particle system loops.</param>
/// <param name="Every">Seconds between two bursts.</param>
[DataInclude]
public record struct ParticleBurst(float At, ParticleValue Count, int Times = 1, float Every = 1)
{
    public ParticleBurst() : this(0, 10) { }
}
