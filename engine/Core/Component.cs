using System.Collections;

namespace Casolet.Engine;

/// <summary>
/// A part of an object. Its callbacks are ordinary virtual methods: an override that doesn't call the base one replaces it.
/// </summary>
public abstract class Component : Destroyable
{
    bool isEnabled = true;

    /// <summary>The object it is part of, also after both are gone.</summary>
    public StageObject Object { get; internal set; } = null!;

    public override string Name { get => Object.Name; set => Object.Name = value; }

    public bool IsEnabled
    {
        get => isEnabled;
        set
        {
            if (isEnabled == value)
                return;
            isEnabled = value;
            if (WasCreated)
                RefreshLive();
        }
    }

    /// <summary>Enabled, on an active object, and not gone.</summary>
    public bool IsLive { get; private set; }

    /// <summary>Whether the player would notice if it moved now.</summary>
    protected internal virtual bool IsSeen => false;

    internal bool WasCreated { get; private set; }
    internal bool WasStarted { get; set; }

    /// <summary>Runs inside the call that brings the object to life, parents first; once.</summary>
    protected internal virtual void Created() { }

    /// <summary>Runs each time it becomes live, the first time right after <see cref="Created"/>.</summary>
    protected internal virtual void Enabled() { }

    protected internal virtual void Disabled() { }

    /// <summary>Runs before the object's children are taken down; a child moved elsewhere here survives.</summary>
    protected internal virtual void Destroyed() { }

    /// <summary>The rectangle's size or the parent's changed, or it moved to another parent.</summary>
    protected internal virtual void RectChanged() { }

    public T? Get<T>() where T : class => Object.Get<T>();
    public T Add<T>() where T : Component, new() => Object.Add<T>();

    /// <summary>Runs a routine that ends with this object. Its first step runs inside this call.</summary>
    public Routine Run(IEnumerator steps) => Routines.Run(steps, this);

    /// <summary>Takes the component off its object at the end of this frame.</summary>
    public void Destroy() => PendingDestroys.Add(this);

    public void DestroyNow()
    {
        if (IsGone)
            return;
        Object.Forget(this);
        TakeDown();
    }

    // The engine's own part in coming and going, which no override of a callback can replace.
    private protected virtual void WentLive() { }

    private protected virtual void WentDead() { }

    internal void Create()
    {
        if (WasCreated || IsGone)
            return;
        WasCreated = true;
        Guard.Call(this, nameof(Created), static c => c.Created());
        RefreshLive();
    }

    internal void RefreshLive()
    {
        var live = isEnabled && WasCreated && !IsGone && Object.IsActiveInTree;
        if (live == IsLive)
            return;
        if (!live)
        {
            SwitchOff();
            return;
        }
        IsLive = true;
        Callbacks.Add(this);
        WentLive();
        Guard.Call(this, nameof(Enabled), static c => c.Enabled());
    }

    internal void SwitchOff()
    {
        if (!IsLive)
            return;
        IsLive = false;
        Callbacks.Remove(this);
        WentDead();
        Guard.Call(this, nameof(Disabled), static c => c.Disabled());
        Lifetime.EndUse(this);
    }

    internal void TakeDown()
    {
        if (IsGone)
            return;
        SwitchOff();
        Routines.StopAllOf(this);
        if (WasCreated)
            Guard.Call(this, nameof(Destroyed), static c => c.Destroyed());
        IsGone = true;
        Lifetime.End(this);
    }
}

/// <summary>A component that takes part in every frame.</summary>
public abstract class Stagehand : Component
{
    /// <summary>Runs once, before the first update and before anything of the object is drawn. May be a routine, else gives null.</summary>
    protected internal virtual IEnumerator? Start() => null;

    protected internal virtual void Update() { }

    protected internal virtual void LateUpdate() { }

    protected internal virtual void ApplicationPaused(bool isPaused) { }

    protected internal virtual void ApplicationFocused(bool hasFocus) { }

    protected internal virtual void ApplicationQuit() { }
}
