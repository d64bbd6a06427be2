using System.Numerics;

namespace Casolet.Engine;

/// <summary>
/// Sends pointer input to the objects under the pointer. There is only one pointer: the mouse with its left button, or the first finger.
/// </summary>
public static class Pointer
{
    enum InputKind { Press, Move, Release, Cancel, Scroll }

    readonly record struct Input(InputKind Kind, Vector2 At, Vector2 Scroll = default);

    /// <summary>The drag threshold for objects that the user can move precisely with the mouse, in pixels of the game screen.</summary>
    public const float PreciseDragThreshold = 10;

    /// <summary>The drag threshold for the mouse, and for fingers in large windows, in pixels of the game screen.</summary>
    const float MinDragThreshold = 20;

    /// <summary>How far a finger can move during a tap, in window pixels.</summary>
    const float FingerTolerance = 14;

    /// <summary>Maximum time between the two clicks of a double click, in seconds.</summary>
    const double DoubleClickSeconds = .5;

    /// <summary>Maximum distance between the two clicks of a double click, in pixels of the game screen.</summary>
    const float MaxDoubleClickDistance = 120;

    /// <summary>Quick clicks this close to a dropped item are ignored, because its buttons may have just appeared.</summary>
    const float MaxDoubleClickDistanceAfterDrop = 60;

    static readonly Queue<Input> inputs = new();
    static readonly List<PointerHit> hits = [];
    static readonly List<IPointerHitSource> sources = [new UiHitSource(), new ColliderHitSource()];
    static PointerEvent? gesture;
    static (StageObject? Thing, Vector2 At, double Time, StageObject? Dropped) lastPress;
    static bool isPressOnUi;
    static float dragThreshold;
    static bool isAccidentalPress;
    static bool isEndingGesture;
    static bool isEnabled = true;
    static bool isWaitingForFrame;
    static StageObject? hovered;
    static Vector2 position;
    static Vector2 lastHoverPosition = new(float.NaN);
    static int lastHoverTreeVersion;

    /// <summary>Whether pages receive pointer input. The <see cref="Overlay"/> always does. Turning this off cancels a gesture on a page.</summary>
    public static bool IsOn
    {
        get => isEnabled;
        set
        {
            if (isEnabled == value)
                return;
            isEnabled = value;
            if (!isEnabled && gesture is { Hit: var hit } && !isEndingGesture && !Overlay.Contains(hit))
                End(cancelled: true);
        }
    }

    /// <summary>
    /// How far the pointer must move before a press becomes a drag, in pixels of the game screen. Fingers also move a little during a tap. In a small
    /// window, the threshold for them is higher, because the same movement covers more pixels of the game screen.
    /// </summary>
    public static float DragThreshold =>
        Engine.Input.WasPressedByFinger ? Math.Max(MinDragThreshold, FingerTolerance / GameScreen.Scale) : MinDragThreshold;

    /// <summary>The gesture in progress, or null if nothing is pressed.</summary>
    public static PointerEvent? Current => gesture;

    /// <summary>Cancels the gesture in progress, so that nothing is clicked.</summary>
    public static void Cancel()
    {
        if (gesture != null && !isEndingGesture)
            End(cancelled: true);
    }

    /// <summary>
    /// Ignores the pointer and the keyboard until the next frame is drawn. The first frame of a page can take long, and until then the user sees the
    /// previous page.
    /// </summary>
    public static void IgnoreUntilNextFrame() => isWaitingForFrame = true;

    /// <summary>Adds a source that finds the objects under the pointer, behind those from all earlier sources.</summary>
    internal static void AddSource(IPointerHitSource source) => sources.Add(source);

    /// <summary>Collects all objects at a point, from front to back. Finds nothing at points beside the game screen.</summary>
    public static void CollectHits(Vector2 screenPoint, List<PointerHit> into)
    {
        if (!GameScreen.Contains(screenPoint))
            return;
        foreach (var source in sources)
            source.Collect(screenPoint, into);
    }

    /// <summary>Releases objects of a closed page that were under the pointer. Otherwise, the whole page would stay in memory.</summary>
    internal static void ForgetDestroyedObjects()
    {
        hits.Clear();
        if (lastPress.Thing is { IsDestroyed: true } || lastPress.Dropped is { IsDestroyed: true })
            lastPress = default;
    }

    internal static void Press(Vector2 at) => inputs.Enqueue(new(InputKind.Press, at));
    internal static void Move(Vector2 at) => inputs.Enqueue(new(InputKind.Move, at));
    internal static void Release(Vector2 at) => inputs.Enqueue(new(InputKind.Release, at));
    internal static void Cancel(Vector2 at) => inputs.Enqueue(new(InputKind.Cancel, at));

    /// <summary>Turns the last release into a cancellation. The system reports a cancelled touch first as a release of the mouse button.</summary>
    internal static void CancelRelease(Vector2 at)
    {
        var pending = inputs.ToArray();
        var last = Array.FindLastIndex(pending, static input => input.Kind == InputKind.Release);
        if (last < 0)
        {
            Cancel(at);
            return;
        }
        pending[last] = pending[last] with { Kind = InputKind.Cancel };
        inputs.Clear();
        foreach (var input in pending)
            inputs.Enqueue(input);
    }

    internal static void Scroll(Vector2 at, Vector2 notches) => inputs.Enqueue(new(InputKind.Scroll, at, notches));

    internal static void Step()
    {
        if (isWaitingForFrame)
        {
            Cancel();
            inputs.Clear();
            Engine.Input.BeginFrame();
            isWaitingForFrame = false;
        }
        var hasPressed = false;
        while (inputs.TryPeek(out var input))
        {
            // Handle a release one frame after the press, so that even a short tap shows a pressed button.
            if (hasPressed && input.Kind is InputKind.Release or InputKind.Press)
                break;
            inputs.Dequeue();
            var delta = input.At - position;
            position = input.At;
            switch (input.Kind)
            {
                case InputKind.Press:
                    hasPressed = true;
                    Begin();
                    break;
                case InputKind.Move when gesture != null:
                    ContinueGesture(delta);
                    break;
                case InputKind.Release when gesture != null:
                    ContinueGesture(delta);
                    if (gesture != null)
                        End(cancelled: false);
                    break;
                case InputKind.Cancel:
                    Cancel();
                    break;
                case InputKind.Scroll:
                    SendScroll(input.Scroll);
                    break;
            }
        }
        UpdateHovered();
    }

    static void Begin()
    {
        if (gesture != null)
            End(cancelled: true);
        if (FindFrontmostHit(position) is not { } hit)
            return;
        var begun = gesture = new PointerEvent { Position = position, PressPosition = position, PressTime = (float)Clock.RealTime, Hit = hit.Object };
        (isPressOnUi, isAccidentalPress) = (hit.IsUi, false);
        begun.Dragged = FindInParents(hit.Object, static component => component is IPointerDrag { IsGliding: true });
        if (begun.Dragged == null)
        {
            begun.PressedObject = FindPressableInParents(hit);
            begun.Dragged = FindInParents(hit.Object, static component => component is IPointerDrag { WantsDrags: true });
            isAccidentalPress = IsSecondClickOnOtherObject(begun.PressedObject, hit.Object);
            if (!isAccidentalPress && begun.PressedObject != null)
                lastPress = (begun.PressedObject, position, Clock.UnscaledTime, null);
            // Ignore an accidental second click, but only on the UI. Elsewhere, the press can start a drag.
            else if (isPressOnUi)
                begun.PressedObject = null;
        }
        dragThreshold = begun.Dragged?.Components.OfType<IPointerDrag>().Min(static handler => handler.DragThreshold) ?? DragThreshold;
        CallHandlers<IPointerDown>(begun.PressedObject, begun, static (handler, e) => handler.OnPointerDown(e));
        CallHandlers<IPointerDrag>(begun.Dragged, begun, static (handler, e) => handler.OnPotentialDrag(e));
    }

    /// <summary>
    /// Whether a press is accidental: the second click of a double click that hits another object, such as a window that has just opened.
    /// </summary>
    static bool IsSecondClickOnOtherObject(StageObject? thing, StageObject touched)
    {
        var (last, at, time, dropped) = lastPress;
        if (last == null || thing == last || AllowsRapidClicks(last) && AllowsRapidClicks(thing) || Clock.UnscaledTime - time >= DoubleClickSeconds)
            return false;
        if (Vector2.Distance(position, at) >= (dropped == null ? MaxDoubleClickDistance : MaxDoubleClickDistanceAfterDrop))
            return false;
        // Players can quickly press another item after dropping one, so such a press isn't accidental.
        if (dropped != null && !isPressOnUi && !IsSameOrDescendant(touched, dropped))
            return false;
        // A quick second click is accidental if the object that was clicked first is gone, covered or disabled.
        return FindFrontmostHit(at) is not { } hit || !IsSameOrDescendant(hit.Object, last)
            || IsSameOrDescendant(touched, last) && thing != null && IsSameOrDescendant(last, thing);
    }

    static bool AllowsRapidClicks(StageObject? thing) => thing?.Get<IPointerClick>() is { AllowsRapidClicks: true };

    static void ContinueGesture(Vector2 delta)
    {
        var going = gesture!;
        going.Position = position;
        going.Delta = delta;
        if (going.Dragged == null || delta == default)
            return;
        if (!going.IsDragging)
        {
            if (Vector2.Distance(position, going.PressPosition) < dragThreshold)
                return;
            going.IsDragging = true;
            if (going.PressedObject != null && going.PressedObject != going.Dragged)
                ReleaseWithoutClick(going);
            CallHandlers<IPointerDrag>(going.Dragged, going, static (handler, e) => handler.OnBeginDrag(e));
        }
        if (gesture == going)
            CallHandlers<IPointerDrag>(going.Dragged, going, static (handler, e) => handler.OnDrag(e));
    }

    static void End(bool cancelled)
    {
        var ending = gesture!;
        isEndingGesture = true;
        ending.Position = position;
        // Remember where the item was dropped, to ignore a quick click on a button that appears there.
        if (ending.DraggedItem != null && FindFrontmostHit(position) is not { IsUi: true })
            lastPress = (ending.PressedObject, position, Clock.UnscaledTime, ending.DraggedItem);
        // After a long drag, such as scrolling a list, the next press isn't part of a double click.
        else if (Vector2.Distance(position, ending.PressPosition) >= MaxDoubleClickDistance)
            lastPress = default;
        else if (ending.PressedObject != null && !isAccidentalPress)
            lastPress.Time = Clock.UnscaledTime;
        if (cancelled)
            ReleaseWithoutClick(ending);
        else if (ending.PressedObject is { } pressed)
        {
            ending.EndedOnPressedObject = FindFrontmostHit(position) is { } hit && IsSameOrDescendant(hit.Object, pressed);
            var clicks = !isAccidentalPress && (isPressOnUi || !ending.IsDragging) && ending.EndedOnPressedObject;
            CallHandlers<IPointerUp>(pressed, ending, static (handler, e) => handler.OnPointerUp(e));
            if (clicks)
                CallHandlers<IPointerClick>(pressed, ending, static (handler, e) => handler.OnPointerClick(e));
        }
        if (ending.IsDragging)
            CallHandlers<IPointerDrag>(ending.Dragged, ending, static (handler, e) => handler.OnEndDrag(e));
        ending.IsDragging = false;
        isEndingGesture = false;
        if (gesture == ending)
            gesture = null;
    }

    static void ReleaseWithoutClick(PointerEvent e)
    {
        e.IsCancelled = true;
        CallHandlers<IPointerUp>(e.PressedObject, e, static (handler, e) => handler.OnPointerUp(e));
        e.PressedObject = null;
    }

    static void SendScroll(Vector2 notches)
    {
        if (FindFrontmostHit(position) is not { } hit)
            return;
        var e = new PointerEvent { Position = position, PressPosition = position, Scroll = notches, Hit = hit.Object };
        var scrolled = FindInParents(hit.Object, static component => component is IPointerScroll);
        CallHandlers<IPointerScroll>(scrolled, e, static (handler, e) => handler.OnScroll(e));
    }

    // Only searches for the object under the pointer if the pointer has moved or the object tree has changed.
    static void UpdateHovered()
    {
        if (position == lastHoverPosition && lastHoverTreeVersion == Tree.Version)
            return;
        lastHoverPosition = position;
        lastHoverTreeVersion = Tree.Version;
        var over = FindInParents(FindFrontmostHit(position)?.Object, static component => component is IPointerEnter or IPointerExit);
        if (over == hovered)
            return;
        var left = hovered;
        hovered = over;
        var e = new PointerEvent { Position = position, PressPosition = position, Hit = over };
        CallHandlers<IPointerExit>(left, e, static (handler, e) => handler.OnPointerExit(e));
        CallHandlers<IPointerEnter>(over, e, static (handler, e) => handler.OnPointerEnter(e));
    }

    static PointerHit? FindFrontmostHit(Vector2 at)
    {
        if (!GameScreen.Contains(at))
            return null;
        hits.Clear();
        foreach (var source in sources)
        {
            source.Collect(at, hits);
            foreach (var hit in hits)
                if (isEnabled || Overlay.Contains(hit.Object))
                    return hit;
        }
        return null;
    }

    static StageObject? FindPressableInParents(PointerHit hit) =>
        FindInParents(hit.Object, static component => component is IPointerDown or IPointerUp or IPointerClick);

    static StageObject? FindInParents(StageObject? thing, Predicate<Component> handles)
    {
        for (; thing != null; thing = thing.Parent)
            foreach (var component in thing.Components)
                if (component.IsEnabled && handles(component))
                    return thing;
        return null;
    }

    static bool IsSameOrDescendant(StageObject thing, StageObject ancestor)
    {
        for (var at = thing; at != null; at = at.Parent)
            if (at == ancestor)
                return true;
        return false;
    }

    // Calls the handlers on an object. Inactive objects are included, so that they receive the end of a gesture.
    static void CallHandlers<T>(StageObject? thing, PointerEvent e, Action<T, PointerEvent> call) where T : class
    {
        if (!thing.Exists())
            return;
        for (var i = 0; i < thing.Components.Count; i++)
        {
            var component = thing.Components[i];
            if (component is not T handler || !component.IsEnabled || component.IsDestroyed)
                continue;
            try
            {
                call(handler, e);
            }
            catch (Exception problem)
            {
                Log.UnexpectedError(ExceptionGuard.Describe(component, typeof(T).Name), problem);
            }
        }
    }

    /// <summary>Resets the pointer's state between tests.</summary>
    internal static void Reset()
    {
        inputs.Clear();
        sources.Clear();
        sources.AddRange([new UiHitSource(), new ColliderHitSource()]);
        (gesture, hovered, isEnabled, isEndingGesture, lastPress) = (null, null, true, false, default);
        lastHoverPosition = new Vector2(float.NaN);
    }
}
