/*
 * Keeps a world object at a fixed place of the screen's usable area by converting a viewport point
 * to a world position. Update calls Refresh each frame, which does this work only when the safe
 * area, anchor, screen size or object's world scale differs from the values it last used.
 */
using System.Numerics;

namespace Casolet.Widgets;

public enum GameViewAnchorPos { Top_Left, Top_Right, Top, Left, Right, Bottom, Bottom_Left, Bottom_Right, Center }

/// <summary>Places an object of the game world at a corner, an edge or the center of the screen.</summary>
public sealed class GameViewAnchor : UpdatableComponent
{
    const float MaxAspectRatio = 1.8277777f;

    (Rect Area, GameViewAnchorPos Place, Vector2 Screen, Vector3 Scale) last;

    public bool ConformX { get; set; } = true;
    public bool ConformY { get; set; } = true;

    /// <summary>The camera in whose view this object keeps its place. If null, the main camera.</summary>
    public Camera? followCamera { get; set; }

    public GameViewAnchorPos anchorPostion { get; set; }

    public void Refresh()
    {
        var now = (SafeArea.Of(MaxAspectRatio), anchorPostion, GameScreen.Size, Object.WorldScale);
        if (now == last)
            return;
        followCamera ??= Camera.Main;
        if (followCamera == null)
            return;
        // Stored only once a camera is found, so that without one the next frame tries again.
        last = now;
        var (min, max) = SafeArea.ToScreenFractions(last.Area, ConformX, ConformY, Object);
        // With an area from (0, .1) to (1, .9), Top_Left has the fraction (0, 1) and gives the
        // viewport point (0, .9).
        Object.Position = followCamera.ViewportToWorld(min + (max - min) * GetAnchorFraction(anchorPostion));
        // Drops the depth that results from the conversion, relative to the parent.
        Object.LocalPosition = Object.LocalPosition with { Z = 0 };
    }

    protected override void Update() => Refresh();

    static Vector2 GetAnchorFraction(GameViewAnchorPos place) => place switch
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
