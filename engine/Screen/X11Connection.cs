using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Casolet.Engine;

/// <summary>Saves the player's work when the X server ends, for example because the player logs out. Xlib then ends the program.</summary>
static unsafe partial class X11Connection
{
    public static void SaveWhenLost()
    {
        if (SDL_GetCurrentVideoDriver() == "x11")
            XSetIOErrorHandler(&OnLost);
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
