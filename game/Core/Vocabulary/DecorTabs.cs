namespace Casolet.Core;

/// <summary>Sub-tabs of the furniture catalogue that are not like all others.</summary>
public static class DecorTabs
{
    /// <summary>Their icons are those of the right wall, seen in a mirror.</summary>
    public const int LeftWallpapers = 20012;
    /// <summary>Guides open it.</summary>
    public const int Chairs = 20018;
    /// <summary>What it lists are the pets themselves.</summary>
    public const int Pets = 20030;
}
