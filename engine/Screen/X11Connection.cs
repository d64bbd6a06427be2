using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Casolet.Engine;

/// <summary>The connection to the X server, which shows windows on many Linux systems.</summary>
static unsafe partial class X11Connection
{
    /// <summary>Saves the player's work when the X server ends, for example because the player logs out. Xlib then ends the program.</summary>
    public static void SaveWhenLost()
    {
        if (SDL_GetCurrentVideoDriver() == "x11")
            XSetIOErrorHandler(&OnLost);
    }

    /// <summary>Returns the handles of the connection and the window for Xlib's functions. Both are 0 on systems other than X11.</summary>
    public static (nint Display, nint Window) GetWindow(SDL_Window* window)
    {
        var properties = SDL_GetWindowProperties(window);
        // Pass the names as pointers, because SDL's other overloads allocate memory.
        fixed (byte* displayName = SDL_PROP_WINDOW_X11_DISPLAY_POINTER, windowName = SDL_PROP_WINDOW_X11_WINDOW_NUMBER)
            return (SDL_GetPointerProperty(properties, displayName, 0), (nint)SDL_GetNumberProperty(properties, windowName, 0));
    }

    [UnmanagedCallersOnly]
    static int OnLost(nint display)
    {
        Stage.SaveAndQuit();
        return 0;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetIOErrorHandler(delegate* unmanaged<nint, int> handler);
}
