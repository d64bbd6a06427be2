using Casolet.Base;

namespace Casolet.Core;

/// <summary>Click handlers for buttons and cards, and helpers for tweens.</summary>
public static class Extensions
{
    const string Button = "[common_button_rotate]";
    const double ButtonPressSeconds = .1;
    const float PressedScale = .8f;

    /// <summary>
    /// Maximum distance that the pointer can move during a click, in pixels of the game screen. Buttons ignore it while the pointer is on them.
    /// </summary>
    const float MaxTapDistance = 50;

    /// <summary>
    /// Sets the click handler of a button. The button shrinks while it is pressed, and ignores input until it has its normal size again. The player
    /// can slide off the button to avoid the click.
    /// </summary>
    public static void OnUpOnceClick(this StageObject go, EventTriggerListener.PointerEventHandler onClick, bool doScale = true,
        string buttonSound = "SFX_Common_UI_Button", bool continueBreath = false)
    {
        if (!go.ContainsSavedLocalScale())
            go.SaveCurrentLocalScale();
        var rest = go.GetSavedLocalScale();
        var listener = EventTriggerListener.Get(go);
        listener.SetCommonClick(
            (_, _) =>
            {
                if (buttonSound.Length > 0)
                    SoundManager.ExecuteEvent(buttonSound);
                EffectUtil.StopBreathAction(go);
                if (doScale)
                    go.ScaleTo(rest * PressedScale, ButtonPressSeconds).Named(Id(go));
            },
            (_, e) =>
            {
                listener.IsEnabled = false;
                go.ScaleTo(doScale ? rest : go.LocalScale, ButtonPressSeconds).After(ButtonPressSeconds).Named(Id(go)).OnKill(Listen).OnComplete(() =>
                {
                    if (continueBreath)
                        EffectUtil.PlayBreathAction(go, 1.1f, 1, "Animations/Curves/ZeroHuxi.asset");
                    Listen();
                });
                // If a list uses the gesture for scrolling, the gesture is cancelled and isn't a click.
                if (!e.IsCancelled && !HasSlidOff(e))
                    onClick(go, e);
            });
        go.DoKillWhenStageObjectDestroyed();

        // Short distances don't count, because the pressed button shrinks, so that its edge can move away from the pointer.
        static bool HasSlidOff(PointerEvent e) => !e.EndedOnPressedObject && Vector2.Distance(e.PressPosition, e.Position) > MaxTapDistance;

        void Listen()
        {
            if (listener.Exists())
                listener.IsEnabled = true;
        }
    }

    /// <summary>Sets the click handler of a card in a list. Dragging the card doesn't count as a click.</summary>
    /// <param name="linkedObjects">Objects that shrink with the card while the player presses it.</param>
    public static void OnUpOnceExtensionClick(this StageObject go, EventTriggerListener.PointerEventHandler? onClick,
        IReadOnlyList<StageObject>? linkedObjects = null, bool doScale = true, string buttonSound = "SFX_Common_UI_Button",
        float dragThreshold = MaxTapDistance, float pressScale = PressedScale, float animationDuration = .1f)
    {
        var card = new PressedCardScaler(go, linkedObjects ?? [], animationDuration);
        var tracker = go.GetOrAdd<DragThresholdTrackerController>();
        tracker.dragThreshold = dragThreshold;
        tracker.ResetTracking();
        var trigger = EventTriggerListener.Get(go);
        trigger.OnDown += (_, e) =>
        {
            tracker.BeginTracking(e.Position);
            if (!doScale)
                return;
            card.Scale(pressScale, Ease.OutQuad);
            if (buttonSound.Length > 0)
                SoundManager.ExecuteEvent(buttonSound);
        };
        trigger.OnUp += (_, e) =>
        {
            tracker.EndTracking(e.Position);
            if (doScale)
                card.Scale(1, Ease.OutElastic);
            if (!tracker.IsDragExceeded && !e.IsCancelled)
                onClick?.Invoke(go, e);
        };
    }

    public static void EventTriggerListenerEnable(this StageObject go, bool enable) => EventTriggerListener.Get(go).IsEnabled = enable;

    public static void CanvasGroupSetVisibility(this CanvasGroup group, bool value) => group.Alpha = value ? 1 : 0;

    public static Motion FadeTo(this CanvasGroup group, float alpha, double duration) =>
        Tween.To(() => group.Alpha, value => group.Alpha = value, alpha, duration);

    /// <summary>Stops the tweens of an object when it is destroyed.</summary>
    public static void DoKillWhenStageObjectDestroyed(this StageObject? go) => GetOrAddTweenStopper(go)?.AddComponent(go!);

    /// <summary>Stops the tweens of a component when its object is destroyed.</summary>
    public static void DoKillWhenStageObjectDestroyed(this Component? component) => GetOrAddTweenStopper(component?.Object)?.AddComponent(component!);

    public static void DoKillWhenStageObjectDestroyed(this StageObject? go, string id) => GetOrAddTweenStopper(go)?.AddTweenkitId(id);

    public static void DoKillWhenStageObjectDestroyed(this Component? component, string id) =>
        GetOrAddTweenStopper(component?.Object)?.AddTweenkitId(id);

    internal static string Id(StageObject go) => $"{go.GetHashCode()}{Button}";

    static DoKillOnDestroyTrigger? GetOrAddTweenStopper(StageObject? go) => go.Exists() ? go.GetOrAdd<DoKillOnDestroyTrigger>() : null;

    /// <summary>Scales a card while it is pressed. The normal scale is read again at each press, because cards can be resized.</summary>
    sealed class PressedCardScaler(StageObject go, IReadOnlyList<StageObject> linked, float duration)
    {
        readonly Dictionary<StageObject, Vector3> rest = [];

        public void Scale(float factor, Ease ease)
        {
            if (factor != 1)
                foreach (var thing in linked.Prepend(go).Where(static thing => thing.Exists()))
                    if (!Motions.IsRunning(Id(thing)))
                        rest[thing] = thing.LocalScale;
            foreach (var (thing, scale) in rest)
            {
                if (!thing.Exists())
                    continue;
                Motions.KillAllOf(thing);
                thing.ScaleTo(scale * factor, duration).With(ease).Named(Id(thing));
            }
        }

        static string Id(StageObject thing) => $"{thing.GetHashCode()}UI_Click_Scale";
    }
}
