namespace Casolet.Engine;

/// <summary>
/// Shows objects above all pages, such as system dialogs and adverts. The overlay remains when pages change, is drawn last, and receives
/// pointer input even if <see cref="Pointer.IsOn"/> is false. Its animations should use real time, because game time may be stopped.
/// </summary>
public static class Overlay
{
    /// <summary>View layer for everything that is drawn above the pages, such as system dialogs.</summary>
    public const int ViewLayer = 31;

    static StageObject? root;

    /// <summary>The overlay's canvas. Objects that are added to it appear above all pages. Created on first access.</summary>
    public static StageObject Root => root.Exists() ? root : root = Make();

    /// <summary>Whether the overlay shows anything. If so, pages must ignore the keyboard.</summary>
    public static bool IsVisible => root.Exists() && root.Children.Any(static child => child.IsActive);

    internal static bool Contains(StageObject? thing)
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
