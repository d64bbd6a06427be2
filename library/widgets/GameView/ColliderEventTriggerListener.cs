namespace Casolet.Widgets;

/// <summary>
/// Raises events when an object with a collider is pressed or released.
/// The page's <see cref="ColliderEventChecker"/> finds the object under the pointer.
/// </summary>
public sealed class ColliderEventTriggerListener : Component
{
    static ColliderEventChecker? mChecker;

    public event Action<StageObject>? OnClick, OnDown, OnUp;

    // Nothing raises these events, so disable the compiler's warning.
#pragma warning disable CS0067
    public event Action<StageObject>? OnEnter, OnExit, OnDragging;
#pragma warning restore CS0067

    public static ColliderEventTriggerListener Get(StageObject thing)
    {
        if (!mChecker.Exists())
            mChecker = Pages.GetAll<ColliderEventChecker>().FirstOrDefault() ?? new StageObject("Checker").Add<ColliderEventChecker>();
        return thing.GetOrAdd<ColliderEventTriggerListener>();
    }

    internal void Press()
    {
        OnClick?.Invoke(Object);
        OnDown?.Invoke(Object);
    }

    internal void Release() => OnUp?.Invoke(Object);
}

/// <summary>Notifies a <see cref="ColliderEventTriggerListener"/> when the player presses or releases its object.</summary>
public sealed class ColliderEventChecker : UpdatableComponent
{
    ColliderEventTriggerListener? mListener;

    protected override void Update()
    {
        if (Input.WasPressedThisFrame && !InputTool.CheckMouseOnUI())
        {
            var at = Camera.Main?.ScreenToWorld(Input.MousePosition) ?? default;
            mListener = InputTool.FindCollidersAt(at, uint.MaxValue).Select(static hit => hit.Get<ColliderEventTriggerListener>())
                .FirstOrDefault(static listener => listener != null);
            mListener?.Press();
        }
        if (!Input.WasReleasedThisFrame)
            return;
        if (mListener.Exists())
            mListener.Release();
        mListener = null;
    }
}
