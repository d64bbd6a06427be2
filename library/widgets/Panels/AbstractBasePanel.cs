using System.Collections;
using Casolet.Base;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>What a panel is opened with.</summary>
public class BasePanelData;

public class UINode;

public readonly record struct PanelShowEvent(AbstractBasePanel Panel);

public readonly record struct PanelCloseEvent(AbstractBasePanel Panel);

/// <summary>One window of an interface, in the stack of an <see cref="AbstractUISystem"/>. It is open until its close effect has ended.</summary>
public abstract class AbstractBasePanel : Stagehand, IArchitectureMember
{
    [Wired] protected bool playVisualEffectOnOpen = true;
    [Wired] protected bool playVisualEffectOnClose = true;
    protected BasePanelData? _panelData;

    [Wired] bool hideOnClose;

    Canvas? _panelCanvas;
    Action? _onOpenCallBack, _onCloseCallBack;
    Routine? closing;
    bool isOpen;

    internal bool IsClosing => closing is { IsDone: false };

    public virtual UINode? GetNode() => null;

    public virtual void InitWithPanelData(BasePanelData? data) { }

    /// <summary>Also ends a closing that has begun.</summary>
    public void Open(Action? onOpenCallBack = null)
    {
        closing?.Stop();
        (closing, _onCloseCallBack, isOpen) = (null, null, true);
        Object.SetActive(true);
        _onOpenCallBack = onOpenCallBack;
        OnResume();
        if (playVisualEffectOnOpen)
            ShowEffectsOnOpen();
        this.SendEvent(new PanelShowEvent(this));
        CallOnce(ref _onOpenCallBack);
    }

    public void Close(Action? onCloseCallBack = null)
    {
        _onCloseCallBack += onCloseCallBack;
        if (IsClosing)
            return;
        OnClose();
        if (playVisualEffectOnClose)
            closing = StepworkManager.Instance.DoAction(CloseAfterEffects());
        else
            FinishClosing();
    }

    /// <summary>Higher ones lie in front.</summary>
    public void SetSortingOrder(int order)
    {
        _panelCanvas ??= Get<Canvas>();
        if (_panelCanvas != null)
            (_panelCanvas.OverridesSorting, _panelCanvas.OrderInLayer) = (true, order);
    }

    public int GetSortingOrder() => (_panelCanvas ??= Get<Canvas>())?.OrderInLayer ?? 0;

    /// <summary>Whether it is kept for the next time.</summary>
    public bool IsHideOnClose() => hideOnClose;

    public void SetDestroyOnClose() => hideOnClose = false;

    protected internal virtual void OnPause() { }

    protected internal virtual void OnResume() { }

    protected virtual void ShowEffectsOnOpen() { }

    protected virtual IEnumerator ShowEffectsOnClose()
    {
        yield return null;
    }

    protected virtual void OnClose() { }

    protected virtual void ClearOnHide() { }

    IEnumerator CloseAfterEffects()
    {
        yield return ShowEffectsOnClose();
        FinishClosing();
    }

    void FinishClosing()
    {
        (closing, isOpen) = (null, false);
        if (!this.Exists())
            return;
        this.SendEvent(new PanelCloseEvent(this));
        CallOnce(ref _onCloseCallBack);
        // Whoever was told may have opened it again.
        if (isOpen)
            return;
        if (!hideOnClose)
        {
            Object.Destroy();
            return;
        }
        Object.SetActive(false);
        ClearOnHide();
    }

    static void CallOnce(ref Action? callback)
    {
        var call = callback;
        callback = null;
        call?.Invoke();
    }
}
