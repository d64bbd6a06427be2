namespace Casolet.Core;

/// <summary>Ids of sub-tabs of the furniture catalogue that are used in code.</summary>
public static class DecorTabs
{
    /// <summary>The icons in this tab are shown mirrored, because they are drawn for the right wall.</summary>
    public const int LeftWallpapers = 20012;
    /// <summary>This tab is opened by the tutorials.</summary>
    public const int Chairs = 20018;
    /// <summary>This tab lists pets instead of furniture.</summary>
    public const int Pets = 20030;
}
