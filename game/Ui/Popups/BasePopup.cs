using System.Collections;
using System.Numerics;
using Casolet.Base;
using Casolet.Engine;

namespace Casolet.Ui;

public enum PopupWindowState { None, Opening, Opened, Paused, Closing, Closed }

/// <summary>A window over the page: it grows open, rests while another lies on it, shrinks closed and is gone.</summary>
public abstract class BasePopup : AbstractDataStagehandBehaviourController
{
    public const string CloseSound = "SFX_Common_UI_InterfaceOff";

    const float FirstScale = .4f;

    /// <summary>What grows and shrinks.</summary>
    public StageObject? container;
    public List<StageObject?> closeButton = [];
    public float frameScale = 1;
    /// <summary>Lies over the window while it can't be used.</summary>
    public StageObject? coverMask;
    /// <summary>Hidden as soon as the window closes.</summary>
    public StageObject? Mask;
    public float mOpenDuration = .3f;
    public float mCloseDuration = .2f;

    bool isClosing, isKeptOpen;

    public PopupWindowState mPopupWindowState { get; private set; }

    [NotWired]
    public Action? OnShowCompleteCallBack { get; set; }

    [NotWired]
    public Action? OnCloseCallBack { get; set; }

    protected override void Created()
    {
        coverMask?.SetActive(false);
        foreach (var button in closeButton)
            if (button.Exists())
            {
                EventTriggerListener.Get(button).OnClick = (_, _) => Close(CloseSound);
                button.EventTriggerListenerEnable(!IsAround(button));
            }
        SuperAwake();
    }

    protected override void Destroyed()
    {
        this.GetSystem<PopupSystem>().Forget(this);
        if (container.Exists())
            Motions.KillOf(container);
        CleanOnDestroy();
    }

    protected virtual void SuperAwake() { }

    protected virtual void OnBeginShow() { }

    protected virtual void OnShowComplete() => OnShowCompleteCallBack?.Invoke();

    protected virtual void OnBeginHide() { }

    protected virtual void OnHideComplete() => OnCloseCallBack?.Invoke();

    protected virtual void CleanOnDestroy() { }

    /// <summary>Whether the buttons at the page's edges make room for it.</summary>
    public virtual bool IsUIMoveScreenOutWhenShowPopup() => true;

    public virtual void DialogButtonDisable()
    {
        isKeptOpen = true;
        foreach (var button in closeButton)
            button?.EventTriggerListenerEnable(false);
    }

    public virtual void Show(string soundEvent)
    {
        mPopupWindowState = PopupWindowState.Opening;
        if (soundEvent.Length > 0)
            SoundManager.ExecuteEvent(soundEvent);
        Object.SetActive(true);
        this.GetSystem<PopupSystem>().PushPopup(this, IsUIMoveScreenOutWhenShowPopup());
        OnBeginShow();
        Run(Open());
    }

    /// <summary>A second call while it closes changes nothing.</summary>
    public virtual void Close(string soundEvent)
    {
        if (isClosing)
            return;
        isClosing = true;
        coverMask?.SetActive(true);
        Mask?.SetActive(false);
        mPopupWindowState = PopupWindowState.Closing;
        OnBeginHide();
        if (soundEvent.Length > 0)
            SoundManager.ExecuteEvent(soundEvent);
        Run(Leave());
    }

    public virtual void OnPause()
    {
        coverMask?.SetActive(true);
        mPopupWindowState = PopupWindowState.Paused;
    }

    public virtual void OnResume()
    {
        coverMask?.SetActive(false);
        mPopupWindowState = PopupWindowState.Opened;
    }

    /// <summary>The player ends the program: what still follows from what the window has told is done at once.</summary>
    public virtual void Conclude() { }

    public virtual bool CanCloseByEscapeButton() => mPopupWindowState == PopupWindowState.Opened;

    protected virtual IEnumerator ShowWindowByAnimation()
    {
        container!.LocalScale = new Vector3(FirstScale);
        return ScaleTo(frameScale, mOpenDuration, "Animations/Curves/PopupScale.asset");
    }

    protected virtual IEnumerator HideWindowByAnimation() => ScaleTo(0, mCloseDuration, "Animations/Curves/CloseScale.asset");

    /// <summary>What lies around the window closes only an open one: the second tap of a double click falls there.</summary>
    bool IsAround(StageObject button) => button.Parent == Object;

    IEnumerator ScaleTo(float scale, float duration, string curve)
    {
        // Not again at the end: a window that closes while it opens would lose its way out.
        Motions.KillOf(container!);
        yield return container!.ScaleTo(scale, duration).With(AnimationCurveAsset.Load(curve));
    }

    IEnumerator Open()
    {
        yield return ShowWindowByAnimation();
        if (isClosing)
            yield break;
        mPopupWindowState = PopupWindowState.Opened;
        foreach (var button in closeButton)
            if (button.Exists() && IsAround(button) && !isKeptOpen)
                button.EventTriggerListenerEnable(true);
        OnShowComplete();
    }

    IEnumerator Leave()
    {
        yield return HideWindowByAnimation();
        mPopupWindowState = PopupWindowState.Closed;
        OnHideComplete();
        this.SendCommand(new PopupCloseCompleteCommand(this));
        Object.Destroy();
    }
}
