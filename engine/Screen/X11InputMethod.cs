using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using SDL;
using static SDL.SDL3;

namespace Casolet.Engine;

/// <summary>
/// Gets the word that the player is still typing with an input method (as for Korean) on X11. Some input methods show this word only in their own
/// window, and discard it when the player clicks a button.
/// </summary>
static unsafe partial class X11InputMethod
{
    const string Library = "libX11.so.6";
    const int KeyPressed = 2;
    const nint Pause = 0xFF13, Return = 0xFF0D;

    // Most input methods answer within 20 ms, but they can take longer while the system is busy.
    const double TimeoutSeconds = .5;

    // SDL ignores text input while one of these keys is pressed.
    const SDL_Keymod TextBlockers = SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_ALT;

    // Whether FinishWord has timed out before its simulated key presses arrived. They can still arrive later.
    static bool areKeysLate;

    // The keys that AcceptTextWithCtrlKey hides from SDL during the current event.
    static SDL_Keymod hiddenModifiers;

    /// <summary>Makes the input method finish its word, and returns the word. Empty if there is none, and on systems other than X11.</summary>
    public static string FinishWord(SDL_Window* window)
    {
        if (!IsActive(window) || areKeysLate)
            return "";
        // The Return key finishes the word. The Pause key does nothing, but when it arrives, the input method has handled both keys.
        RemoveSimulatedKeys();
        SimulateKey(window, Return);
        SimulateKey(window, Pause);
        var clock = Stopwatch.StartNew();
        while (!HasPauseArrived() && clock.Elapsed.TotalSeconds < TimeoutSeconds)
        {
            SDL_Delay(1);
            SDL_PumpEvents();
        }
        areKeysLate = !HasPauseArrived();
        RemoveSimulatedKeys();
        var word = new StringBuilder();
        SDL_Event e;
        while (Peep(&e, 1, SDL_EventAction.SDL_GETEVENT, SDL_EventType.SDL_EVENT_TEXT_INPUT) > 0)
            word.Append(Marshal.PtrToStringUTF8((nint)e.text.text));
        // Discard the events of the unfinished word. Otherwise, the text field would show it a second time.
        SDL_FlushEvent((uint)SDL_EventType.SDL_EVENT_TEXT_EDITING);
        Input.Composition = "";
        return word.ToString();
    }

    /// <summary>
    /// Whether this is the simulated Return key of <see cref="FinishWord"/>, arriving after the timeout. It must not confirm the player's input.
    /// </summary>
    public static bool IsLateReturn(SDL_Scancode key)
    {
        if (!areKeysLate || key is not (SDL_Scancode.SDL_SCANCODE_PAUSE or SDL_Scancode.SDL_SCANCODE_RETURN))
            return false;
        areKeysLate = false;
        return key == SDL_Scancode.SDL_SCANCODE_RETURN;
    }

    /// <summary>Prepares the input method for a new text field.</summary>
    public static void Begin(SDL_Window* window)
    {
        if (!IsActive(window))
            return;
        SDL_SetX11EventHook(&AcceptTextWithCtrlKey, 0);
        // If the last text input ended while the player held a key, libX11 doesn't pass the next key to the input method. Simulate a key that the
        // game ignores, so that this doesn't affect the first letter of the new text.
        SimulateKey(window, Pause);
    }

    // Called before SDL handles an X11 event. SDL ignores text input while the Ctrl key is pressed. But when the player presses Ctrl+A, input methods
    // finish the current word and send it to the game. These events are key presses without a key code. During them, hide the Ctrl key from SDL.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool AcceptTextWithCtrlKey(nint data, nint x11Event)
    {
        SDL_SetModState(SDL_GetModState() | hiddenModifiers);
        var e = (KeyEvent*)x11Event;
        hiddenModifiers = e->Type == KeyPressed && e->KeyCode == 0 ? SDL_GetModState() & TextBlockers : 0;
        SDL_SetModState(SDL_GetModState() & ~hiddenModifiers);
        return true;
    }

    static bool IsActive(SDL_Window* window) => window != null && SDL_GetCurrentVideoDriver() == "x11" && SDL_TextInputActive(window);

    static void SimulateKey(SDL_Window* target, nint symbol)
    {
        const int released = 3, pressMask = 1, releaseMask = 2;
        var (display, window) = X11Connection.GetWindow(target);
        var key = new KeyEvent { Type = KeyPressed, Window = window, KeyCode = XKeysymToKeycode(display, symbol), IsSameScreen = 1 };
        XSendEvent(display, window, 0, pressMask, &key);
        key.Type = released;
        XSendEvent(display, window, 0, releaseMask, &key);
    }

    // Removes the simulated keys from SDL's queue. Otherwise, the game would react to the Return key.
    static void RemoveSimulatedKeys() => SDL_FilterEvents(&IsFromPlayer, 0);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool IsFromPlayer(nint data, SDL_Event* e) => e->Type is not (SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP)
        || e->key.scancode is not (SDL_Scancode.SDL_SCANCODE_PAUSE or SDL_Scancode.SDL_SCANCODE_RETURN);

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
