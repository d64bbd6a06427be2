using System.Numerics;

namespace Casolet.Widgets;

/// <summary>Calculates the part of the screen where panels can be placed. Excludes notches and, on very long screens, both ends.</summary>
static class SafeArea
{
    const float End = 100;

    /// <param name="maxAspectRatio">Long side divided by short side. Longer screens keep 100 pixels free at each end.</param>
    public static Rect Of(float maxAspectRatio)
    {
        var area = GameScreen.SafeArea;
        return GameScreen.ExceedsAspectRatio(maxAspectRatio) ? area with { Y = End, Height = area.Height - 2 * End } : area;
    }

    /// <summary>Converts an area from pixels to fractions of the screen.</summary>
    /// <param name="conformX">If false, the result covers the whole width of the screen.</param>
    /// <param name="conformY">If false, the result covers the whole height of the screen.</param>
    public static (Vector2 Min, Vector2 Max) ToScreenFractions(Rect area, bool conformX, bool conformY, StageObject thing)
    {
        if (!conformX)
            area = area with { X = 0, Width = GameScreen.Width };
        if (!conformY)
            area = area with { Y = 0, Height = GameScreen.Height };
        Log.Information($"New safe area applied to {thing.Name}: x={area.X}, y={area.Y}, w={area.Width}, h={area.Height} "
            + $"on full extents w={GameScreen.Width}, h={GameScreen.Height}");
        return (area.Min / GameScreen.Size, area.Max / GameScreen.Size);
    }
}
