using System.Runtime.InteropServices;
using SDL;

namespace Casolet.Engine;

/// <summary>Finds out whether the window is on a virtual desktop (workspace) that isn't visible. SDL doesn't report this on X11.</summary>
static unsafe partial class X11Visibility
{
    const double CheckIntervalSeconds = .5;

    static double lastCheck;
    static bool isHidden;

    /// <summary>
    /// Whether the window is on a hidden virtual desktop. Queries a visible window only twice per second, because the X server may need a while to
    /// respond. Queries a hidden window in every frame, so that it is drawn as soon as it is visible again.
    /// </summary>
    public static bool IsOnHiddenDesktop(SDL_Window* window)
    {
        const int viewable = 2;
        if (!isHidden && Clock.RealTime - lastCheck < CheckIntervalSeconds)
            return false;
        lastCheck = Clock.RealTime;
        var (display, number) = X11Connection.GetWindow(window);
        return isHidden = display != 0 && XGetWindowAttributes(display, number, out var state) != 0 && state.MapState != viewable;
    }

    // Xlib's structure XWindowAttributes, with the only field that is used here.
    [StructLayout(LayoutKind.Explicit, Size = 136)]
    struct Attributes
    {
        [FieldOffset(92)] public int MapState;
    }

    [LibraryImport("libX11.so.6")]
    private static partial int XGetWindowAttributes(nint display, nint window, out Attributes state);
}
