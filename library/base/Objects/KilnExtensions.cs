using System.Numerics;

namespace Casolet.Base;

public static class KilnExtensions
{
    const string ButtonTweenName = "common_button_rotate";
    const double ButtonPressSeconds = 0.1;
    const float PressedScale = 0.8f;

    public static T GetOrAddComponent<T>(this Component component) where T : Component, new() => component.Object.GetOrAdd<T>();

    /// <summary>Returns the object's path, for example "Root/Panel/Button" or "/Root/Panel/Button".</summary>
    public static string GetHierarchyPath(this StageObject thing, bool beginsWithSlash = false) => beginsWithSlash ? $"/{thing.Path}" : thing.Path;

    /// <summary>Finds an object on the active page by its path, which starts with the name of a root object.</summary>
    public static StageObject? FindByHierarchyPath(string path)
    {
        if (path.Length == 0)
            return null;
        var parts = path.Split('/', 2);
        var root = Pages.Active.Roots.Find(root => root.Name == parts[0]);
        return parts.Length == 1 ? root : root?.Find(parts[1]);
    }

    /// <summary>
    /// Sets a click handler that runs after the button's release animation. It doesn't run if another button's animation is still running.
    /// </summary>
    public static void OnUpClick(this StageObject go, EventTriggerListener.PointerEventHandler onClick, bool doScale = true) =>
        EventTriggerListener.Get(go).SetCommonClick(
            (_, _) =>
            {
                if (doScale)
                    go.ScaleTo(PressedScale, ButtonPressSeconds).With(Ease.InBack).Named(ButtonTweenName);
            },
            (_, e) => go.ScaleTo(1, ButtonPressSeconds).With(Ease.OutBack).After(ButtonPressSeconds).Named(ButtonTweenName).OnComplete(() =>
            {
                if (!Motions.IsRunning(ButtonTweenName))
                    onClick(go, e);
            }));

    /// <summary>Returns the overlap of two rectangles. Its size is negative if they don't overlap.</summary>
    public static Rect IntersectionWith(this Rect rect, Rect other) =>
        Rect.FromCorners(Vector2.Max(rect.Min, other.Min), Vector2.Min(rect.Max, other.Max));

    public static int CountCornersVisibleFrom(this StageObject rect, Camera camera)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        var count = 0;
        foreach (var corner in corners)
            if (new Rect(0, 0, GameScreen.Width, GameScreen.Height).Contains(camera.WorldToScreen(corner)))
                count++;
        return count;
    }

    public static bool IsFullyVisibleFrom(this StageObject rect, Camera camera) => rect.CountCornersVisibleFrom(camera) == 4;

    public static bool IsVisibleFrom(this StageObject rect, Camera camera) => rect.CountCornersVisibleFrom(camera) > 0;
}

public static class MyExtensions
{
    public static T GetOrAddComponent<T>(this StageObject thing) where T : Component, new() => thing.GetOrAdd<T>();

    public static bool HasComponent<T>(this StageObject thing) where T : class => thing.Get<T>() != null;
}

public static class MyVectors
{
    public static void ResetPosition(this StageObject thing) => thing.Position = Vector3.Zero;
}
