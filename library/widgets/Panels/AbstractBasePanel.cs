using System.Collections;
using Casolet.Base;

namespace Casolet.Widgets;

/// <summary>Base class of the data that is passed to a panel when it opens.</summary>
public class BasePanelData;

public class UINode;

public readonly record struct PanelShowEvent(AbstractBasePanel Panel);

public readonly record struct PanelCloseEvent(AbstractBasePanel Panel);

/// <summary>Base class of the UI panels of an <see cref="AbstractUISystem"/>. A panel counts as open until its closing animation has ended.</summary>
public abstract class AbstractBasePanel : UpdatableComponent, IModelAndSystemUser
{
    [DataInclude] protected bool playVisualEffectOnOpen = true;
    [DataInclude] protected bool playVisualEffectOnClose = true;
    protected BasePanelData? _panelData;

    [DataInclude] bool hideOnClose;

    Canvas? _panelCanvas;
    Action? _onOpenCallBack, _onCloseCallBack;
    Routine? closing;
    bool isOpen;

    internal bool IsClosing => closing is { IsDone: false };

    public virtual UINode? GetNode() => null;

    public virtual void InitWithPanelData(BasePanelData? data) { }

    /// <summary>Opens the panel. If it is currently being closed, the closing is cancelled.</summary>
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

    /// <summary>Sets the drawing order of the panel. Panels with higher values are in front.</summary>
    public void SetSortingOrder(int order)
    {
        _panelCanvas ??= Get<Canvas>();
        if (_panelCanvas != null)
            (_panelCanvas.OverridesSorting, _panelCanvas.OrderInLayer) = (true, order);
    }

    public int GetSortingOrder() => (_panelCanvas ??= Get<Canvas>())?.OrderInLayer ?? 0;

    /// <summary>Whether the panel is only hidden when it closes, so that it can be reused.</summary>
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
        // The event or the callback may have opened the panel again.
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
