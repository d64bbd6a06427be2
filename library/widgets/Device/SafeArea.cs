using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>What no notch covers; long screens also keep clear of their ends.</summary>
static class SafeArea
{
    const float End = 100;

    /// <param name="longest">From which share of the longer to the shorter side on a screen is long.</param>
    public static Rect Of(float longest)
    {
        var area = GameScreen.SafeArea;
        return GameScreen.IsLong(GameScreen.Width, GameScreen.Height, longest) ? area with { Y = End, Height = area.Height - 2 * End } : area;
    }

    /// <summary>In shares of the screen, along those axes that conform to it.</summary>
    public static (Vector2 Min, Vector2 Max) Shares(Rect area, bool conformX, bool conformY, StageObject thing)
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
