namespace Casolet.Engine;

/// <summary>
/// What the host shows over all pages: its dialogs, and adverts. It outlives pages, is drawn last, and hears the pointer also while
/// <see cref="Pointer.IsOn"/> is off. Its motions should run in real time: the game may stand still below it.
/// </summary>
public static class Overlay
{
    /// <summary>A view layer of its own, so that no camera of a page draws it.</summary>
    public const int ViewLayer = 31;

    static StageObject? root;

    /// <summary>The canvas to put things on; there since it was first asked for.</summary>
    public static StageObject Root => root.Exists() ? root : root = Make();

    /// <summary>Whether something lies over the pages now: keys are then for that.</summary>
    public static bool IsCovering => root.Exists() && root.Children.Any(static child => child.IsActive);

    internal static bool Holds(StageObject? thing)
    {
        for (; thing != null; thing = thing.Parent)
            if (thing == root)
                return true;
        return false;
    }

    static StageObject Make()
    {
        var eye = new StageObject("Overlay camera").Add<Camera>();
        (eye.ViewLayers, eye.Depth, eye.Size) = (1u << ViewLayer, int.MaxValue, GameScreen.Height / 200);
        eye.Object.KeepAcrossPages();
        var canvas = new StageObject("Overlay") { ViewLayer = ViewLayer };
        canvas.Add<Canvas>().WorldCamera = eye;
        canvas.KeepAcrossPages();
        return canvas;
    }
}
