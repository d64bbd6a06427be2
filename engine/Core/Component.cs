using System.Collections;

namespace Casolet.Engine;

/// <summary>Base class of components, which give an object its behavior and appearance.</summary>
public abstract class Component : Destroyable
{
    /// <summary>The object that this component belongs to. Still set after both are destroyed.</summary>
    public StageObject Object { get; internal set; } = null!;

    public override string Name { get => Object.Name; set => Object.Name = value; }

    public bool IsEnabled
    {
        get;
        set
        {
            if (TryChange(ref field, value) && WasCreated)
                RefreshIsActiveAndEnabled();
        }
    } = true;

    /// <summary>Whether the component is enabled and not destroyed, and its object and all ancestors of that object are active.</summary>
    public bool IsActiveAndEnabled { get; private set; }

    /// <summary>Whether the image on the screen changes when the object moves. If not, no new frame is drawn.</summary>
    protected internal virtual bool IsVisibleOnScreen => false;

    internal bool WasCreated { get; private set; }
    internal bool WasStarted { get; set; }

    /// <summary>Called once, as soon as the object is active, even if the component isn't enabled. Parents are called before children.</summary>
    protected internal virtual void Created() { }

    /// <summary>Called each time <see cref="IsActiveAndEnabled"/> becomes true. The first call always follows <see cref="Created"/>.</summary>
    protected internal virtual void Enabled() { }

    protected internal virtual void Disabled() { }

    /// <summary>Called before the object's children are destroyed. Children that this method moves to another parent survive.</summary>
    protected internal virtual void Destroyed() { }

    /// <summary>Called after changes to the object's anchors, pivot, anchored position, size or parent, but not when the parent is resized.</summary>
    protected internal virtual void RectChanged() { }

    public T? Get<T>() where T : class => Object.Get<T>();
    public T Add<T>() where T : Component, new() => Object.Add<T>();

    /// <summary>Starts a coroutine that is stopped when this object is deactivated or destroyed. Its first step runs inside this call.</summary>
    public Routine Run(IEnumerator steps) => Coroutines.Run(steps, this);

    /// <summary>Removes the component from its object at the end of this frame.</summary>
    public void Destroy() => DestroyQueue.Add(this);

    public void DestroyNow()
    {
        if (IsDestroyed)
            return;
        Object.Forget(this);
        DestroyCore();
    }

    // Only for classes of the engine. Game code overrides Enabled and Disabled instead.
    private protected virtual void OnEnabledCore() { }

    private protected virtual void OnDisabledCore() { }

    internal void Create()
    {
        if (WasCreated || IsDestroyed)
            return;
        WasCreated = true;
        ExceptionGuard.Call(this, nameof(Created), static c => c.Created());
        RefreshIsActiveAndEnabled();
    }

    internal void RefreshIsActiveAndEnabled()
    {
        var live = IsEnabled && WasCreated && !IsDestroyed && Object.IsActiveInTree;
        if (live == IsActiveAndEnabled)
            return;
        if (!live)
        {
            Deactivate();
            return;
        }
        IsActiveAndEnabled = true;
        Callbacks.Add(this);
        OnEnabledCore();
        ExceptionGuard.Call(this, nameof(Enabled), static c => c.Enabled());
    }

    internal void Deactivate()
    {
        if (!IsActiveAndEnabled)
            return;
        IsActiveAndEnabled = false;
        Callbacks.Remove(this);
        OnDisabledCore();
        ExceptionGuard.Call(this, nameof(Disabled), static c => c.Disabled());
        AutomaticDisposal.OnDisabled(this);
    }

    internal void DestroyCore()
    {
        if (IsDestroyed)
            return;
        Deactivate();
        Coroutines.StopAllOf(this);
        if (WasCreated)
            ExceptionGuard.Call(this, nameof(Destroyed), static c => c.Destroyed());
        IsDestroyed = true;
        AutomaticDisposal.End(this);
    }
}

/// <summary>A component with callbacks for every frame and for application events.</summary>
public abstract class UpdatableComponent : Component
{
    /// <summary>Called once, before the object is first updated and drawn.</summary>
    protected internal virtual void Start() { }

    protected internal virtual void Update() { }

    protected internal virtual void LateUpdate() { }

    protected internal virtual void OnApplicationPaused(bool isPaused) { }

    protected internal virtual void OnApplicationFocused(bool hasFocus) { }

    protected internal virtual void OnApplicationQuit() { }
}
