using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Darkens the screen except for a hole over a UI object. Used in tutorials.</summary>
public sealed class GuideMask2DScript : GuideMask, IPointerClick
{
    StageObject? target;

    public static Action? onClickTarget { get; set; }
    public static Action? onClickMask { get; set; }

    /// <summary>The UI object that is visible through the hole in the dark overlay. Null for no hole.</summary>
    public StageObject? Target { get => target; set => Set(ref target, value); }

    protected override Vector2 HalfScreen => Canvas!.Root.ReferenceResolution / 2;

    protected override Vector2 BorderScale => new(target!.LocalScale.X, target.LocalScale.Y);

    /// <summary>Moves the hole in the dark overlay gradually to another UI object.</summary>
    public void ChangeTargetAnimated(double duration, StageObject? newTarget, Sprite? newShape = null)
    {
        if (newShape != null)
            Shape = newShape;
        if (!newTarget.Exists() || newTarget == target)
            return;
        var from = GetCurrentHole();
        Target = newTarget;
        if (from is { } hole)
            AnimateHoleFrom(hole, duration);
    }

    public void OnPointerClick(PointerEvent e)
    {
        var isHit = !clickThrough && Canvas is { } canvas && target.Exists() && target.Rect.Contains(canvas.ToLocal(target, e.Position));
        (isHit ? onClickTarget : onClickMask)?.Invoke();
    }

    protected override void Created() => GuideUtility.active2DMask = this;

    protected override void Destroyed() => GuideUtility.Forget(this);

    protected override bool IsInTarget(Vector2 world)
    {
        if (!target.Exists())
            return false;
        var local = target.ToLocal(new(world, 0));
        return target.Rect.Contains(new Vector2(local.X, local.Y));
    }

    protected override Rect? GetTargetRect()
    {
        if (!target.Exists() || Canvas is not { } canvas || target.Size is not { X: > 0, Y: > 0 } || target.LocalScale is not { X: not 0, Y: not 0 })
            return null;
        Span<Vector3> corners = stackalloc Vector3[4];
        target.GetWorldCorners(corners);
        var (low, high) = (canvas.Root.Object.ToLocal(corners[0]), canvas.Root.Object.ToLocal(corners[2]));
        return Rect.FromCorners(new(low.X, low.Y), new(high.X, high.Y));
    }
}
