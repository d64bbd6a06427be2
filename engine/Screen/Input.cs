using System.Numerics;
using System.Runtime.InteropServices;

namespace Casolet.Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended }

public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position, Vector2 Delta);

public enum Key { None, Escape, Menu, Enter, Backspace, Delete, Left, Right, Home, End, Tab, Copy, Paste, Cut, SelectAll }

/// <summary>
/// The state of pointer, touches and keys in the current frame. The left mouse button counts as a touch. The first finger controls the
/// <see cref="Pointer"/>; further fingers are only available here.
/// </summary>
public static class Input
{
    static readonly HashSet<Key> down = [];
    static readonly HashSet<Key> up = [];
    static readonly List<(Key Key, bool Shift, string Text)> typed = [];
    static readonly List<(ulong Finger, Touch Touch)> others = [];
    static Touch? touch;
    static ulong? first;

    // The finger that controls the pointer while the first one rests beside the game screen.
    static ulong? substitute;
    static Vector2 lastPosition;
    static bool endsTouchNextFrame;

    /// <summary>
    /// Whether the first finger began beside the game screen, for example because the player's hand rests there. The mouse events that the system
    /// creates for this finger must be ignored.
    /// </summary>
    internal static bool IsFirstFingerOutside { get; private set; }

    public static int TouchCount => (touch == null ? 0 : 1) + others.Count;

    /// <summary>Returns a touch by index. The touch that controls the pointer comes first.</summary>
    public static Touch GetTouch(int index) => touch is not { } one ? others[index].Touch : index == 0 ? one : others[index - 1].Touch;

    /// <summary>In pixels of the game screen, from its lower left corner.</summary>
    public static Vector2 MousePosition { get; private set; }

    public static bool IsPressed => touch is { Phase: not TouchPhase.Ended };

    public static bool WasPressedThisFrame => touch is { Phase: TouchPhase.Began };

    public static bool WasReleasedThisFrame => touch is { Phase: TouchPhase.Ended };

    /// <summary>Whether the last press came from a finger instead of the mouse. A finger covers what is below it.</summary>
    public static bool WasPressedByFinger { get; private set; }

    /// <summary>Position of the last press. The pointer may have moved since, even within the same frame.</summary>
    public static Vector2 PressPosition { get; private set; }

    /// <summary>Notches of the mouse wheel in this frame; positive is up.</summary>
    public static float Wheel { get; private set; }

    /// <summary>The keys pressed and texts entered in this frame, in order, including repeats. Texts have the key <see cref="Key.None"/>.</summary>
    public static IReadOnlyList<(Key Key, bool Shift, string Text)> Typed => typed;

    /// <summary>The unfinished word of an input method, such as one for Japanese. Empty if there is none.</summary>
    public static string Composition { get; internal set; } = "";

    public static bool WasKeyPressed(Key key) => down.Contains(key);

    public static bool WasKeyReleased(Key key) => up.Contains(key);

    internal static void BeginFrame()
    {
        Wheel = 0;
        down.Clear();
        up.Clear();
        typed.Clear();
        if (touch is { Phase: TouchPhase.Ended })
            touch = null;
        else if (touch is { } held)
            touch = held with { Phase = endsTouchNextFrame ? TouchPhase.Ended : TouchPhase.Stationary, Delta = default };
        endsTouchNextFrame = false;
        lastPosition = MousePosition;
        others.RemoveAll(static other => other.Touch.Phase == TouchPhase.Ended);
        foreach (ref var other in CollectionsMarshal.AsSpan(others))
            other.Touch = other.Touch with { Phase = TouchPhase.Stationary, Delta = default };
    }

    internal static void Move(Vector2 to)
    {
        MousePosition = to;
        if (touch is { Phase: not TouchPhase.Ended } held)
            touch = MoveTouch(held, to, to - lastPosition);
        Pointer.Move(to);
    }

    /// <summary>Handles a press of the mouse or the first finger. Ignores presses beside the game screen.</summary>
    internal static void Press(Vector2 at, bool isFinger = false)
    {
        if (!GameScreen.Contains(at))
            return;
        WasPressedByFinger = isFinger;
        MousePosition = lastPosition = PressPosition = at;
        touch = new Touch(0, TouchPhase.Began, at, default);
        endsTouchNextFrame = false;
        Pointer.Press(at);
    }

    internal static void Release(Vector2 at)
    {
        MousePosition = at;
        EndTouch();
        Pointer.Release(at);
    }

    /// <summary>
    /// Handles the press of a finger. The first finger is only remembered, because the system also reports it as mouse events. Further fingers are
    /// tracked as separate touches. Fingers beside the game screen are ignored.
    /// </summary>
    internal static void PressFinger(ulong finger, Vector2 at)
    {
        var isOutside = !GameScreen.Contains(at);
        if (first == null)
            (first, IsFirstFingerOutside) = (finger, isOutside);
        else if (isOutside)
            return;
        else if (IsFirstFingerOutside && substitute == null)
        {
            substitute = finger;
            Press(at, isFinger: true);
        }
        else
            others.Add((finger, new Touch(others.Count == 0 ? 1 : others[^1].Touch.Id + 1, TouchPhase.Began, at, default)));
    }

    internal static void MoveFinger(ulong finger, Vector2 to)
    {
        if (substitute == finger)
            Move(to);
        foreach (ref var other in CollectionsMarshal.AsSpan(others))
            if (other.Finger == finger)
                other.Touch = MoveTouch(other.Touch, to, other.Touch.Delta + to - other.Touch.Position);
    }

    internal static void ReleaseFinger(ulong finger)
    {
        if (first == finger)
            (first, IsFirstFingerOutside) = (null, false);
        if (substitute == finger)
        {
            substitute = null;
            Release(MousePosition);
        }
        foreach (ref var other in CollectionsMarshal.AsSpan(others))
            if (other.Finger == finger)
                other.Touch = other.Touch with { Phase = TouchPhase.Ended };
    }

    /// <summary>
    /// Ends a touch that the system has cancelled, for example because it recognized a gesture. Drops the dragged item, but clicks nothing.
    /// </summary>
    internal static void CancelFinger(ulong finger)
    {
        var controlsPointer = finger == (substitute ?? first);
        ReleaseFinger(finger);
        if (controlsPointer)
            Pointer.CancelRelease(MousePosition);
    }

    /// <summary>
    /// Ends all touches when the window loses focus, because their release may not be reported. Drops dragged items, but clicks nothing.
    /// </summary>
    internal static void EndAllTouches()
    {
        (first, substitute, IsFirstFingerOutside) = (null, null, false);
        others.Clear();
        EndTouch();
        Pointer.Cancel(MousePosition);
    }

    internal static void Scroll(Vector2 notches)
    {
        if (!GameScreen.Contains(MousePosition))
            return;
        Wheel += notches.Y;
        Pointer.Scroll(MousePosition, notches);
    }

    internal static void Press(Key key, bool shift, bool isRepeat)
    {
        // Keys that edit or finish this word are only for the input method. On macOS, the game receives them as well.
        if (Composition.Length > 0)
            return;
        if (!isRepeat)
            down.Add(key);
        typed.Add((key, shift, ""));
    }

    internal static void Release(Key key) => up.Add(key);

    internal static void Write(string text)
    {
        Composition = "";
        typed.Add((Key.None, false, text));
    }

    static Touch MoveTouch(Touch held, Vector2 to, Vector2 delta) =>
        held with { Phase = held.Phase == TouchPhase.Began ? TouchPhase.Began : TouchPhase.Moved, Position = to, Delta = delta };

    static void EndTouch()
    {
        // If a touch begins and ends in the same frame, delay the end until the next frame.
        if (touch is { Phase: TouchPhase.Began })
            endsTouchNextFrame = true;
        else if (touch is { } held)
            touch = held with { Phase = TouchPhase.Ended, Position = MousePosition, Delta = MousePosition - lastPosition };
    }
}
