using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;
using SDL;
using static SDL.SDL3;

namespace Casolet.Engine;

/// <summary>
/// Gets the unfinished syllable of a Korean word from input methods on X11. Some of them show it only in their own window, and discard it when the
/// player clicks a button.
/// </summary>
static unsafe partial class X11InputMethod
{
    const string Library = "libX11.so.6";

    // Most input methods answer within 20 ms.
    const double TimeoutSeconds = .1;

    /// <summary>Makes the input method finish its word, and returns the word. Empty if there is none, and on systems other than X11.</summary>
    public static string FinishWord(SDL_Window* window)
    {
        if (window == null || SDL_GetCurrentVideoDriver() != "x11" || !SDL_TextInputActive(window))
            return "";
        // When a key isn't a letter, Korean input methods finish the syllable and then forward the key. The game ignores the Pause key.
        PressPause(SDL_GetWindowProperties(window));
        var word = new StringBuilder();
        var clock = Stopwatch.StartNew();
        while (!HasPauseArrived() && clock.Elapsed.TotalSeconds < TimeoutSeconds)
        {
            SDL_Delay(1);
            SDL_PumpEvents();
        }
        SDL_Event e;
        while (Peep(&e, 1, SDL_EventAction.SDL_GETEVENT, SDL_EventType.SDL_EVENT_TEXT_INPUT) > 0)
            word.Append(Marshal.PtrToStringUTF8((nint)e.text.text));
        return word.ToString();
    }

    static void PressPause(SDL_PropertiesID properties)
    {
        const nint pause = 0xFF13;
        const int pressed = 2, released = 3, pressMask = 1, releaseMask = 2;
        var display = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        var window = (nint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        var key = new KeyEvent { Type = pressed, Window = window, KeyCode = XKeysymToKeycode(display, pause), IsSameScreen = 1 };
        XSendEvent(display, window, 0, pressMask, &key);
        key.Type = released;
        XSendEvent(display, window, 0, releaseMask, &key);
    }

    static bool HasPauseArrived()
    {
        const int maxCount = 64;
        var waiting = stackalloc SDL_Event[maxCount];
        var count = Peep(waiting, maxCount, SDL_EventAction.SDL_PEEKEVENT, SDL_EventType.SDL_EVENT_KEY_DOWN);
        for (var i = 0; i < count; i++)
            if (waiting[i].key.scancode == SDL_Scancode.SDL_SCANCODE_PAUSE)
                return true;
        return false;
    }

    static int Peep(SDL_Event* events, int maxCount, SDL_EventAction action, SDL_EventType type) =>
        SDL_PeepEvents(events, maxCount, action, (uint)type, (uint)type);

    // The XKeyEvent of X11, with the size of an XEvent, which XSendEvent expects.
    [StructLayout(LayoutKind.Sequential, Size = 192)]
    struct KeyEvent
    {
        public int Type;
        public nint Serial;
        public int IsSent;
        public nint Display, Window, Root, Child, Time;
        public int X, Y, XOnRoot, YOnRoot;
        public uint Modifiers, KeyCode;
        public int IsSameScreen;
    }

    [LibraryImport(Library)]
    private static partial byte XKeysymToKeycode(nint display, nint symbol);

    [LibraryImport(Library)]
    private static partial int XSendEvent(nint display, nint to, int propagates, nint mask, KeyEvent* key);
}
