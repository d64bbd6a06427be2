using System.Numerics;

namespace Casolet.Engine;

/// <summary>
/// One visible particle. Its coordinates are local to its system, or world coordinates if <see cref="ParticleSystem.UsesWorldSpace"/> is set.
/// </summary>
public struct Particle
{
    public Vector2 Position;
    public Vector2 Velocity;

    /// <summary>Rotation around each axis, in degrees.</summary>
    public Vector3 Turn;

    /// <summary>Time since the particle was emitted, and its total lifetime, in seconds.</summary>
    public float Age, Life;

    /// <summary>Scale of the particle system in the world when the particle was emitted; 1 if the coordinates are local.</summary>
    public float Scale;

    /// <summary>Random seed of this particle, which determines all its random traits.</summary>
    public uint Seed;

    public readonly float NormalizedAge => Age / Life;

    /// <summary>Returns a random number from 0 to 1. The same particle always has the same number for a trait, such as its speed.</summary>
    internal readonly float RandomFor(Trait trait)
    {
        var x = Seed + (uint)trait * 0x9E3779B9;
        x = (x ^ x >> 16) * 0x85EBCA6B;
        x = (x ^ x >> 13) * 0xC2B2AE35;
        return (x ^ x >> 16) / (float)uint.MaxValue;
    }

    internal enum Trait : uint { Life, Speed, Direction, X, Y, Size, Color, Turn, Spin, Tumble, Frame, DriftX, DriftY, Gravity, Row }
}
