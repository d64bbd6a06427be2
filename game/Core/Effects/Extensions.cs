using System.Numerics;
using Casolet.Base;
using Casolet.Engine;

namespace Casolet.Core;

/// <summary>How buttons and cards answer the finger.</summary>
public static class Extensions
{
    const string Button = "[common_button_rotate]";
    const double PressTime = .1;
    const float Pressed = .8f;

    /// <summary>Binds a button: it shrinks when pressed, calls once at its release, and is deaf until it has sprung back.</summary>
    public static void OnUpOnceClick(this StageObject go, EventTriggerListener.VoidDelegate onClick, bool doScale = true,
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
                    go.ScaleTo(rest * Pressed, PressTime).Named(Id(go));
            },
            (_, e) =>
            {
                listener.IsEnabled = false;
                go.ScaleTo(doScale ? rest : go.LocalScale, PressTime).After(PressTime).Named(Id(go)).OnKill(Listen).OnComplete(() =>
                {
                    if (continueBreath)
                        EffectUtil.PlayBreathAction(go, 1.1f, 1, "Animations/Curves/ZeroHuxi.asset");
                    Listen();
                });
                // A list has taken the gesture: that was no press of the button.
                if (!e.IsCancelled)
                    onClick(go, e);
            });
        go.DoKillWhenStageObjectDestroyed();

        void Listen()
        {
            if (listener.Exists())
                listener.IsEnabled = true;
        }
    }

    /// <summary>Binds a card in a list. A press that becomes a drag isn't a click.</summary>
    /// <param name="linkedObjects">What shrinks together with it.</param>
    public static void OnUpOnceExtensionClick(this StageObject go, EventTriggerListener.VoidDelegate? onClick,
        IReadOnlyList<StageObject>? linkedObjects = null, bool doScale = true, string buttonSound = "SFX_Common_UI_Button",
        float dragThreshold = 50, float pressScale = Pressed, float animationDuration = .1f)
    {
        var card = new PressedCard(go, linkedObjects ?? [], animationDuration);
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

    /// <summary>Ends the object's tweens with it.</summary>
    public static void DoKillWhenStageObjectDestroyed(this StageObject? go) => KillerOf(go)?.AddComponent(go!);

    /// <summary>The same for tweens of a component.</summary>
    public static void DoKillWhenStageObjectDestroyed(this Component? component) => KillerOf(component?.Object)?.AddComponent(component!);

    public static void DoKillWhenStageObjectDestroyed(this StageObject? go, string id) => KillerOf(go)?.AddTweenkitId(id);

    public static void DoKillWhenStageObjectDestroyed(this Component? component, string id) => KillerOf(component?.Object)?.AddTweenkitId(id);

    internal static string Id(StageObject go) => $"{go.GetHashCode()}{Button}";

    static DoKillOnDestroyTrigger? KillerOf(StageObject? go) => go.Exists() ? go.GetOrAdd<DoKillOnDestroyTrigger>() : null;

    /// <summary>Scales are taken at each press, so that a card that was moved or resized springs back to what it was.</summary>
    sealed class PressedCard(StageObject go, IReadOnlyList<StageObject> linked, float duration)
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
                Motions.KillOf(thing);
                thing.ScaleTo(scale * factor, duration).With(ease).Named(Id(thing));
            }
        }

        static string Id(StageObject thing) => $"{thing.GetHashCode()}UI_Click_Scale";
    }
}

/// <summary>Ends tweens with its object.</summary>
public sealed class DoKillOnDestroyTrigger : Component
{
    readonly HashSet<Destroyable> targets = [];
    readonly HashSet<string> ids = [];

    public void AddComponent(Destroyable target) => targets.Add(target);

    public void AddTweenkitId(string? id)
    {
        if (!string.IsNullOrEmpty(id))
            ids.Add(id);
    }

    protected override void Destroyed()
    {
        foreach (var target in targets)
            Motions.KillOf(target);
        foreach (var id in ids)
            Motions.Kill(id);
    }
}

/// <summary>Tells a press from a drag by how far the finger went. It looks for itself: whoever handles drags would take them from lists.</summary>
public sealed class DragThresholdTrackerController : BaseStagehandBehaviourController
{
    public float dragThreshold = 50;

    Vector2 startPosition;
    bool isTracking;

    /// <summary>Stays until the next press, also when the finger comes back.</summary>
    public bool IsDragExceeded { get; private set; }

    public void BeginTracking(Vector2 position)
    {
        startPosition = position;
        isTracking = true;
        IsDragExceeded = false;
    }

    public void EndTracking(Vector2 position)
    {
        UpdateTracking(position);
        isTracking = false;
    }

    public void UpdateTracking(Vector2 position) => IsDragExceeded |= Vector2.Distance(startPosition, position) > dragThreshold;

    public void ResetTracking() => IsDragExceeded = false;

    protected override void Update()
    {
        if (isTracking)
            UpdateTracking(Input.MousePosition);
    }
}
