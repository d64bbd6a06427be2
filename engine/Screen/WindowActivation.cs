using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Casolet.Engine;

/// <summary>
/// Brings the window to the front when the player starts the game again while it is running, even from another virtual desktop. Many
/// systems don't let a program come to the front on its own and only flash its taskbar button, because the user may be typing elsewhere.
/// </summary>
static unsafe partial class WindowActivation
{
    const string X11 = "libX11.so.6";

    public static void Follow(SDL_Window* window)
    {
        var flags = SDL_GetWindowFlags(window);
        if ((flags & SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS) != 0)
            return;
        switch (SDL_GetCurrentVideoDriver())
        {
            case "wayland":
                // On Wayland, this is the only way to restore a minimised window.
                SDL_HideWindow(window);
                SDL_ShowWindow(window);
                return;
            case "x11":
                ActivateLikeTaskBar(window);
                break;
            default:
                if ((flags & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0)
                    SDL_RestoreWindow(window);
                break;
        }
        SDL_RaiseWindow(window);
    }

    // Activates the window like a taskbar does. SDL_RestoreWindow could wait forever if the window is on another virtual desktop.
    static void ActivateLikeTaskBar(SDL_Window* target)
    {
        const int byPlayer = 2;
        var (display, window) = X11Connection.GetWindow(target);
        if (FindDesktop(display, window) is { } desktop)
            Tell(display, XDefaultRootWindow(display), "_NET_CURRENT_DESKTOP", desktop);
        Tell(display, window, "_NET_ACTIVE_WINDOW", byPlayer);
    }

    // Returns the number of the window's virtual desktop, or null if there is only one or the window is on all of them.
    static nint? FindDesktop(nint display, nint window)
    {
        const int number = 6;
        nint* found;
        XGetWindowProperty(display, window, XInternAtom(display, "_NET_WM_DESKTOP", 0), 0, 1, 0, number, out _, out _, out var count, out _, &found);
        nint? desktop = count > 0 && (int)*found >= 0 ? *found : null;
        XFree(found);
        return desktop;
    }

    static void Tell(nint display, nint about, string what, nint value)
    {
        const int clientMessage = 33;
        const nint windowManager = 3 << 19;
        var message = new Message { Type = clientMessage, Window = about, Name = XInternAtom(display, what, 0), Format = 32, Value = value };
        XSendEvent(display, XDefaultRootWindow(display), 0, windowManager, &message);
    }

    // An X11 event (XEvent). All types of events have the same size.
    [StructLayout(LayoutKind.Sequential, Size = 192)]
    struct Message
    {
        public int Type;
        public nint Serial;
        public int IsSent;
        public nint Display, Window, Name;
        public int Format;
        public nint Value;
    }

    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfThere);

    [LibraryImport(X11)]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport(X11)]
    private static partial int XGetWindowProperty(nint display, nint window, nint name, nint first, nint most, int takesAway, nint kind,
        out nint foundKind, out int format, out nint count, out nint left, nint** found);

    [LibraryImport(X11)]
    private static partial int XSendEvent(nint display, nint to, int propagates, nint mask, Message* message);

    [LibraryImport(X11)]
    private static partial int XFree(void* data);
}
