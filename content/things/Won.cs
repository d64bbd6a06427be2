namespace Casolet.Content.Things;

/// <summary>How players obtain a thing. The tables store the number.</summary>
public enum Way
{
    /// <summary>By watching a video.</summary>
    Film = 2,

    /// <summary>Available from the start.</summary>
    Owned = 3,
    Visitor = 4,
    Level = 5,
    GiftBox = 6,
    Pack = 8,

    /// <summary>As thanks from a friend whose room the player has furnished.</summary>
    Friend = 14,
    Contest = 15,
}

/// <summary>Says how players obtain a thing, or all things of a class that have no attribute of their own.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
public sealed class WonAttribute(Way way) : Attribute
{
    public Way Way => way;
}
