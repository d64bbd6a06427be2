using System.Numerics;

namespace Casolet.Engine;

/// <summary>Turns what the pointer does into events of objects. One pointer: the left mouse button or the first finger.</summary>
public static class Pointer
{
    enum Deed { Press, Move, Release, Cancel, Scroll }

    readonly record struct Input(Deed Deed, Vector2 At, Vector2 Scroll = default);

    /// <summary>Seconds after a click within which a second one on its place belongs to it.</summary>
    const double DoubleClickTime = .5;

    /// <summary>How far the pointer wanders between them, in pixels of the game's screen.</summary>
    const float DoubleClickReach = 120;

    /// <summary>The same after a thing was dropped: its buttons mustn't go deaf where it lies.</summary>
    const float DropReach = 60;

    static readonly Queue<Input> inputs = new();
    static readonly List<PointerHit> hits = [];
    static readonly List<IHitSource> sources = [new UiHits(), new ColliderHits()];
    static PointerEvent? gesture;
    static (StageObject? Thing, Vector2 At, double Time, StageObject? Dropped) lastPress;
    static bool pressedUi;
    static bool isUnmeant;
    static bool isEnding;
    static bool isOn = true;
    static StageObject? hovered;
    static Vector2 position;
    static Vector2 lastHover = new(float.NaN);
    static int hoverVersion;

    /// <summary>How far the pointer must go, in pixels of the game's screen, before a press becomes a drag.</summary>
    public static float DragThreshold { get; set; } = 10;

    /// <summary>
    /// Whether the pages hear the pointer at all; the overlay always does. Switching it off ends a gesture as if something else had
    /// taken it.
    /// </summary>
    public static bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value)
                return;
            isOn = value;
            if (!isOn && gesture is { Hit: var hit } && !isEnding && !Overlay.Holds(hit))
                End(cancelled: true);
        }
    }

    public static Vector2 Position => position;

    /// <summary>The gesture that is going on.</summary>
    public static PointerEvent? Current => gesture;

    /// <summary>Ends the gesture as if something else had taken it: nothing is clicked.</summary>
    public static void Cancel()
    {
        if (gesture != null && !isEnding)
            End(cancelled: true);
    }

    /// <summary>Sources that come first lie in front.</summary>
    internal static void AddSource(IHitSource source, bool inFront = false) => sources.Insert(inFront ? 0 : sources.Count, source);

    /// <summary>Everything at a point, interface and colliders, front to back.</summary>
    public static void HitAll(Vector2 screenPoint, List<PointerHit> into)
    {
        foreach (var source in sources)
            source.Collect(screenPoint, into);
    }

    internal static void Press(Vector2 at) => inputs.Enqueue(new(Deed.Press, at));
    internal static void Move(Vector2 at) => inputs.Enqueue(new(Deed.Move, at));
    internal static void Release(Vector2 at) => inputs.Enqueue(new(Deed.Release, at));
    internal static void Cancel(Vector2 at) => inputs.Enqueue(new(Deed.Cancel, at));
    internal static void Scroll(Vector2 at, Vector2 notches) => inputs.Enqueue(new(Deed.Scroll, at, notches));

    internal static void Step()
    {
        var hasPressed = false;
        while (inputs.TryPeek(out var input))
        {
            // A press is seen for a frame at least, however short the tap.
            if (hasPressed && input.Deed is Deed.Release or Deed.Press)
                break;
            inputs.Dequeue();
            var delta = input.At - position;
            position = input.At;
            switch (input.Deed)
            {
                case Deed.Press:
                    hasPressed = true;
                    Begin();
                    break;
                case Deed.Move when gesture != null:
                    GoOn(delta);
                    break;
                case Deed.Release when gesture != null:
                    GoOn(delta);
                    if (gesture != null)
                        End(cancelled: false);
                    break;
                case Deed.Cancel:
                    Cancel();
                    break;
                case Deed.Scroll:
                    Turn(input.Scroll);
                    break;
            }
        }
        Hover();
    }

    static void Begin()
    {
        if (gesture != null)
            End(cancelled: true);
        if (Front(position) is not { } hit)
            return;
        var begun = gesture = new PointerEvent { Position = position, PressPosition = position, PressTime = (float)Clock.RealTime, Hit = hit.Object };
        (pressedUi, isUnmeant) = (hit.IsUi, false);
        begun.Dragged = Above(hit.Object, static component => component is IPointerDrag { IsGliding: true });
        if (begun.Dragged == null)
        {
            begun.Pressed = PressableAbove(hit);
            begun.Dragged = Above(hit.Object, static component => component is IPointerDrag { WantsDrags: true });
            isUnmeant = IsSecondClickOnAnother(begun.Pressed, hit.Object);
            if (!isUnmeant && begun.Pressed != null)
                lastPress = (begun.Pressed, position, Clock.UnscaledTime, null);
            // Things of the world can still be taken hold of.
            else if (pressedUi)
                begun.Pressed = null;
        }
        Tell<IPointerDown>(begun.Pressed, begun, static (handler, e) => handler.OnPointerDown(e));
        Tell<IPointerDrag>(begun.Dragged, begun, static (handler, e) => handler.OnPotentialDrag(e));
    }

    /// <summary>A window that opens under a double click, or leaves the page free, isn't meant by the second click.</summary>
    static bool IsSecondClickOnAnother(StageObject? thing, StageObject touched)
    {
        var (last, at, time, dropped) = lastPress;
        if (last == null || thing == last || LeadsOn(last) && LeadsOn(thing) || Clock.UnscaledTime - time >= DoubleClickTime)
            return false;
        if (Vector2.Distance(position, at) >= (dropped == null ? DoubleClickReach : DropReach))
            return false;
        // With a drop only windows come below the pointer, and the buttons of a thing that has gone back.
        if (dropped != null && !pressedUi && !IsOrBelow(touched, dropped))
            return false;
        // A button that was clicked rests for a moment, but lies there still: a click on it isn't for what holds it.
        return Front(at) is not { } hit || !IsOrBelow(hit.Object, last) || IsOrBelow(touched, last) && thing != null && IsOrBelow(last, thing);
    }

    static bool LeadsOn(StageObject? thing) => thing?.Get<IPointerClick>() is { LeadsOn: true };

    static void GoOn(Vector2 delta)
    {
        var going = gesture!;
        going.Position = position;
        going.Delta = delta;
        if (going.Dragged == null || delta == default)
            return;
        if (!going.IsDragging)
        {
            if (Vector2.Distance(position, going.PressPosition) < DragThreshold)
                return;
            going.IsDragging = true;
            if (going.Pressed != null && going.Pressed != going.Dragged)
                Cancel(going);
            Tell<IPointerDrag>(going.Dragged, going, static (handler, e) => handler.OnBeginDrag(e));
        }
        if (gesture == going)
            Tell<IPointerDrag>(going.Dragged, going, static (handler, e) => handler.OnDrag(e));
    }

    static void End(bool cancelled)
    {
        var ending = gesture!;
        isEnding = true;
        ending.Position = position;
        // Over the interface nothing new can come below the pointer.
        if (ending.Carried != null && Front(position) is not { IsUi: true })
            lastPress = (ending.Pressed, position, Clock.UnscaledTime, ending.Carried);
        // Whoever has pushed a list doesn't click twice.
        else if (Vector2.Distance(position, ending.PressPosition) >= DoubleClickReach)
            lastPress = default;
        else if (ending.Pressed != null && !isUnmeant)
            lastPress.Time = Clock.UnscaledTime;
        if (cancelled)
            Cancel(ending);
        else if (ending.Pressed is { } pressed)
        {
            var clicks = !isUnmeant && (pressedUi || !ending.IsDragging) && Front(position) is { } hit && IsOrBelow(hit.Object, pressed);
            Tell<IPointerUp>(pressed, ending, static (handler, e) => handler.OnPointerUp(e));
            if (clicks)
                Tell<IPointerClick>(pressed, ending, static (handler, e) => handler.OnPointerClick(e));
        }
        if (ending.IsDragging)
            Tell<IPointerDrag>(ending.Dragged, ending, static (handler, e) => handler.OnEndDrag(e));
        ending.IsDragging = false;
        isEnding = false;
        if (gesture == ending)
            gesture = null;
    }

    // The pressed object is let go without a click.
    static void Cancel(PointerEvent e)
    {
        e.IsCancelled = true;
        Tell<IPointerUp>(e.Pressed, e, static (handler, e) => handler.OnPointerUp(e));
        e.Pressed = null;
    }

    static void Turn(Vector2 notches)
    {
        if (Front(position) is not { } hit)
            return;
        var e = new PointerEvent { Position = position, PressPosition = position, Scroll = notches, Hit = hit.Object };
        Tell<IPointerScroll>(Above(hit.Object, static component => component is IPointerScroll), e, static (handler, e) => handler.OnScroll(e));
    }

    // Looks again only when the pointer or the tree has moved: a page at rest does nothing.
    static void Hover()
    {
        if (position == lastHover && hoverVersion == Tree.Version)
            return;
        lastHover = position;
        hoverVersion = Tree.Version;
        var over = Front(position) is { } hit ? Above(hit.Object, static component => component is IPointerEnter or IPointerExit) : null;
        if (over == hovered)
            return;
        var left = hovered;
        hovered = over;
        var e = new PointerEvent { Position = position, PressPosition = position, Hit = over };
        Tell<IPointerExit>(left, e, static (handler, e) => handler.OnPointerExit(e));
        Tell<IPointerEnter>(over, e, static (handler, e) => handler.OnPointerEnter(e));
    }

    static PointerHit? Front(Vector2 at)
    {
        hits.Clear();
        foreach (var source in sources)
        {
            source.Collect(at, hits);
            foreach (var hit in hits)
                if (isOn || Overlay.Holds(hit.Object))
                    return hit;
        }
        return null;
    }

    static StageObject? PressableAbove(PointerHit hit) =>
        Above(hit.Object, static component => component is IPointerDown or IPointerUp or IPointerClick);

    static StageObject? Above(StageObject? thing, Predicate<Component> handles)
    {
        for (; thing != null; thing = thing.Parent)
            foreach (var component in thing.Components)
                if (component.IsEnabled && handles(component))
                    return thing;
        return null;
    }

    static bool IsOrBelow(StageObject thing, StageObject above)
    {
        for (var at = thing; at != null; at = at.Parent)
            if (at == above)
                return true;
        return false;
    }

    // Hidden objects still hear how their gesture ends; components that are switched off or gone hear nothing.
    static void Tell<T>(StageObject? thing, PointerEvent e, Action<T, PointerEvent> tell) where T : class
    {
        if (!thing.Exists())
            return;
        for (var i = 0; i < thing.Components.Count; i++)
        {
            var component = thing.Components[i];
            if (component is not T handler || !component.IsEnabled || component.IsGone)
                continue;
            try
            {
                tell(handler, e);
            }
            catch (Exception problem)
            {
                Log.Fault(Guard.Describe(component, typeof(T).Name), problem);
            }
        }
    }

    /// <summary>Forgets all gestures and sources: for tests.</summary>
    internal static void Reset()
    {
        inputs.Clear();
        sources.Clear();
        sources.AddRange([new UiHits(), new ColliderHits()]);
        (gesture, hovered, isOn, isEnding, lastPress) = (null, null, true, false, default);
        lastHover = new Vector2(float.NaN);
    }
}
