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
        Log.Information($"New safe area applied to {thing.Name}: x={area.X}, y={area.Y}, w={area.Width}, h={area.Height} on full extents w={GameScreen.Width}, h={GameScreen.Height}");
        return (area.Min / GameScreen.Size, area.Max / GameScreen.Size);
    }
}

/// <summary>Keeps a panel within what can be seen and reached.</summary>
public sealed class SafeAreaGlasspane : Stagehand
{
    const float Longest = 1.9f;

    Rect LastSafeArea;

    public bool ConformX { get; set; } = true;
    public bool ConformY { get; set; } = true;

    public void Refresh()
    {
        var area = SafeArea.Of(Longest);
        if (area == LastSafeArea)
            return;
        LastSafeArea = area;
        (Object.AnchorMin, Object.AnchorMax) = SafeArea.Shares(area, ConformX, ConformY, Object);
    }

    protected override void Created()
    {
        if (Object.IsRect)
        {
            Refresh();
            return;
        }
        Log.Error($"Cannot apply safe area - no UI rectangle found on {Object.Name}");
        Object.Destroy();
    }

    protected override void Update() => Refresh();
}

public enum GameViewAnchorPos { Top_Left, Top_Right, Top, Left, Right, Bottom, Bottom_Left, Bottom_Right, Center }

/// <summary>Keeps a thing of the world at one of nine places of the view.</summary>
public sealed class GameViewAnchor : Stagehand
{
    const float Longest = 1.8277777f;

    (Rect Area, GameViewAnchorPos Place, Vector2 Screen, Vector3 Scale) last;

    public bool ConformX { get; set; } = true;
    public bool ConformY { get; set; } = true;

    /// <summary>The main camera unless told otherwise.</summary>
    public Camera? followCamera { get; set; }

    public GameViewAnchorPos anchorPostion { get; set; }

    public void Refresh()
    {
        var now = (SafeArea.Of(Longest), anchorPostion, GameScreen.Size, Object.LossyScale);
        if (now == last)
            return;
        followCamera ??= Camera.Main;
        if (followCamera == null)
            return;
        last = now;
        var (min, max) = SafeArea.Shares(last.Area, ConformX, ConformY, Object);
        Object.Position = followCamera.ViewportToWorld(min + (max - min) * Share(anchorPostion));
        Object.LocalPosition = Object.LocalPosition with { Z = 0 };
    }

    protected override void Update() => Refresh();

    static Vector2 Share(GameViewAnchorPos place) => place switch
    {
        GameViewAnchorPos.Top_Left => new(0, 1),
        GameViewAnchorPos.Top_Right => new(1, 1),
        GameViewAnchorPos.Top => new(.5f, 1),
        GameViewAnchorPos.Left => new(0, .5f),
        GameViewAnchorPos.Right => new(1, .5f),
        GameViewAnchorPos.Bottom => new(.5f, 0),
        GameViewAnchorPos.Bottom_Left => new(0, 0),
        GameViewAnchorPos.Bottom_Right => new(1, 0),
        _ => new(.5f, .5f),
    };
}
