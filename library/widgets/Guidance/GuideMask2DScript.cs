using System.Numerics;

namespace Casolet.Widgets;

/// <summary>Darkens the screen except for a hole over a UI object. Used in tutorials.</summary>
public sealed class GuideMask2DScript : GuideMask, IPointerClick
{
    public static Action? onClickTarget { get; set; }
    public static Action? onClickMask { get; set; }

    /// <summary>The UI object that is visible through the hole in the dark overlay. Null for no hole.</summary>
    public StageObject? Target { get; set => Set(ref field, value); }

    protected override Vector2 HalfScreen => Canvas!.Root.ReferenceResolution / 2;

    protected override Vector2 BorderScale => new(Target!.LocalScale.X, Target.LocalScale.Y);

    /// <summary>Moves the hole in the dark overlay gradually to another UI object.</summary>
    public void ChangeTargetAnimated(double duration, StageObject? newTarget, Sprite? newShape = null)
    {
        if (newShape != null)
            Shape = newShape;
        if (newTarget.Exists() && newTarget != Target)
            MoveHole(duration, () => Target = newTarget);
    }

    public void OnPointerClick(PointerEvent e)
    {
        var isHit = !clickThrough && Canvas is { } canvas && Target.Exists() && Target.Rect.Contains(canvas.ToLocal(Target, e.Position));
        (isHit ? onClickTarget : onClickMask)?.Invoke();
    }

    protected override void Created() => GuideUtility.active2DMask = this;

    protected override void Destroyed() => GuideUtility.Forget(this);

    protected override bool IsInTarget(Vector2 world)
    {
        if (!Target.Exists())
            return false;
        var local = Target.ToLocal(new(world, 0));
        return Target.Rect.Contains(new Vector2(local.X, local.Y));
    }

    protected override Rect? GetTargetRect()
    {
        if (!Target.Exists() || Canvas is not { } canvas || Target.Size is not { X: > 0, Y: > 0 } || Target.LocalScale is not { X: not 0, Y: not 0 })
            return null;
        Span<Vector3> corners = stackalloc Vector3[4];
        Target.GetWorldCorners(corners);
        var (low, high) = (canvas.Root.Object.ToLocal(corners[0]), canvas.Root.Object.ToLocal(corners[2]));
        return Rect.FromCorners(new(low.X, low.Y), new(high.X, high.Y));
    }
}
