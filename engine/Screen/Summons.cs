using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Casolet.Engine;

/// <summary>
/// Brings the window to the player who has asked for it, also from another desktop. Where a program wants to come to the front by itself,
/// many systems only let it blink: it could disturb somebody who writes elsewhere.
/// </summary>
static unsafe partial class Summons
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
                // Nothing else brings back one that is minimised.
                SDL_HideWindow(window);
                SDL_ShowWindow(window);
                return;
            case "x11":
                ChooseLikeTaskBar(SDL_GetWindowProperties(window));
                break;
            default:
                if ((flags & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0)
                    SDL_RestoreWindow(window);
                break;
        }
        SDL_RaiseWindow(window);
    }

    // To restore it, SDL would wait until it is seen, and on another desktop it may never be.
    static void ChooseLikeTaskBar(SDL_PropertiesID properties)
    {
        const int byPlayer = 2;
        var display = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        var window = (nint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        if (FindDesktop(display, window) is { } desktop)
            Tell(display, XDefaultRootWindow(display), "_NET_CURRENT_DESKTOP", desktop);
        Tell(display, window, "_NET_ACTIVE_WINDOW", byPlayer);
    }

    // None where there is only one, or the window is on all.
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

    // All kinds of events take as much room.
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
