namespace Casolet.Content.Things;

/// <summary>How players come by a thing. The tables store the number.</summary>
public enum Way
{
    /// <summary>A short film unlocks it.</summary>
    Film = 2,

    /// <summary>It is everybody's from the start.</summary>
    Owned = 3,
    Visitor = 4,
    Level = 5,
    GiftBox = 6,
    Pack = 8,

    /// <summary>A friend whose room one has furnished says thank you with it.</summary>
    Friend = 14,
    Contest = 15,
}

/// <summary>Says how a thing is won, or all things of a class that don't say it themselves.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
public sealed class WonAttribute(Way way) : Attribute
{
    public Way Way => way;
}
