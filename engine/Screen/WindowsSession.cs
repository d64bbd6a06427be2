using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Casolet.Engine;

/// <summary>The player's session on Windows. Its end isn't a signal there, but a message to the window.</summary>
static unsafe partial class WindowsSession
{
    const int WindowProcedure = -4;
    const uint EndSession = 0x16;

    static nint nextProcedure;

    /// <summary>Saves the player's work when the session ends, for example because the player logs out. Windows then ends the program.</summary>
    public static void SaveWhenEnded(SDL_Window* window)
    {
        if (!OperatingSystem.IsWindows())
            return;
        fixed (byte* handleName = SDL_PROP_WINDOW_WIN32_HWND_POINTER)
            nextProcedure = SetWindowLongPtrW(SDL_GetPointerProperty(SDL_GetWindowProperties(window), handleName, 0), WindowProcedure, &Receive);
    }

    [UnmanagedCallersOnly]
    static nint Receive(nint window, uint message, nint first, nint second)
    {
        if (message == EndSession && first != 0)
            Stage.SaveAndQuit();
        return CallWindowProcW(nextProcedure, window, message, first, second);
    }

    [LibraryImport("user32.dll")]
    private static partial nint SetWindowLongPtrW(nint window, int index, delegate* unmanaged<nint, uint, nint, nint, nint> procedure);

    [LibraryImport("user32.dll")]
    private static partial nint CallWindowProcW(nint procedure, nint window, uint message, nint first, nint second);
}
