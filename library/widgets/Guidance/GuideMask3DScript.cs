using System.Numerics;

namespace Casolet.Widgets;

/// <summary>Darkens the screen except for a hole in the shape of a sprite in the world. Used in tutorials.</summary>
public sealed class GuideMask3DScript : GuideMask
{
    /// <summary>The sprite renderer that is visible through the hole in the dark overlay. The hole has the shape of its sprite.</summary>
    public SpriteRenderer? Target
    {
        get;
        set
        {
            Set(ref field, value);
            Shape = value.Exists() ? value.Sprite : null;
        }
    }

    public Camera? TargetCamera { get; set => Set(ref field, value); }

    protected override Vector2 HalfScreen => Canvas!.Root.Object.Rect.Size / 2;

    /// <summary>Moves the hole in the dark overlay gradually to another sprite renderer.</summary>
    public void ChangeTargetAnimated(double duration, SpriteRenderer? newTarget)
    {
        if (newTarget.Exists() && newTarget != Target)
            MoveHole(duration, () => Target = newTarget);
    }

    protected override void Created() => GuideUtility.active3DMask = this;

    protected override void Destroyed() => GuideUtility.Forget(this);

    protected override bool IsInTarget(Vector2 world) =>
        GetTargetRect() is { } hole && Canvas!.Root.Object.ToLocal(new(world, 0)) is var at && hole.Contains(new Vector2(at.X, at.Y));

    protected override Rect? GetTargetRect()
    {
        if (!Target.Exists() || !TargetCamera.Exists() || Canvas is not { } canvas || Target.WorldBounds is not { Width: > 0, Height: > 0 } bounds)
            return null;
        var (low, high) = (OnCanvas(new(bounds.X, bounds.Y)), OnCanvas(new(bounds.Right, bounds.Top)));
        return Rect.FromCorners(low, high);

        Vector2 OnCanvas(Vector2 world) =>
            (TargetCamera.WorldToScreen(new(world, 0)) / GameScreen.Size - new Vector2(.5f)) * canvas.Root.Object.Rect.Size;
    }
}
