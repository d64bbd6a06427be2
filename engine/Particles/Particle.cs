using System.Numerics;

namespace Casolet.Engine;

/// <summary>One live particle, in its system's own space or in that of the world.</summary>
public struct Particle
{
    public Vector2 Position;
    public Vector2 Velocity;

    /// <summary>Degrees about each axis.</summary>
    public Vector3 Turn;

    /// <summary>Seconds since it came, and until when it stays.</summary>
    public float Age, Life;

    /// <summary>World units in one of the system's; 1 in the system's own space.</summary>
    public float Scale;

    /// <summary>Decides all that differs from one to the other.</summary>
    public uint Seed;

    public readonly float Share => Age / Life;

    /// <summary>From 0 to 1, always the same for the same trait.</summary>
    internal readonly float Way(Trait trait)
    {
        var x = Seed + (uint)trait * 0x9E3779B9;
        x = (x ^ x >> 16) * 0x85EBCA6B;
        x = (x ^ x >> 13) * 0xC2B2AE35;
        return (x ^ x >> 16) / (float)uint.MaxValue;
    }

    internal enum Trait : uint { Life, Speed, Direction, X, Y, Size, Color, Turn, Spin, Tumble, Frame, DriftX, DriftY, Gravity, Row }
}
