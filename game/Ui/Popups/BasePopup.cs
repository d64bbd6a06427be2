using Casolet.Base;

namespace Casolet.Ui;

public enum PopupWindowState { None, Opening, Opened, Paused, Closing, Closed }

/// <summary>
/// Base of all popups. A popup grows when it opens, is paused while another one is above it, and shrinks and is destroyed when it closes.
/// </summary>
public abstract class BasePopup : AbstractDataStagehandBehaviourController
{
    public const string CloseSound = "SFX_Common_UI_InterfaceOff";

    const float OpeningScale = .4f;

    /// <summary>The object that the opening and closing animations scale.</summary>
    public StageObject? container;
    public List<StageObject?> closeButton = [];
    public float frameScale = 1;
    /// <summary>Blocks input to this popup while it closes, or while another popup is above it.</summary>
    public StageObject? coverMask;
    /// <summary>This object disappears immediately when the popup starts to close.</summary>
    public StageObject? Mask;
    public float mOpenDuration = .3f;
    public float mCloseDuration = .2f;

    bool isClosing;

    public PopupWindowState mPopupWindowState { get; private set; }

    [DataIgnore]
    public Action? OnShowCompleteCallBack { get; set; }

    [DataIgnore]
    public Action? OnCloseCallBack { get; set; }

    protected override void Created()
    {
        coverMask?.SetActive(false);
        foreach (var button in closeButton)
            if (button.Exists())
                EventTriggerListener.Get(button).OnClick = (_, _) => Close(CloseSound);
        SuperAwake();
    }

    protected override void Destroyed()
    {
        this.GetSystem<PopupSystem>().Forget(this);
        if (container.Exists())
            Motions.KillAllOf(container);
        CleanOnDestroy();
    }

    protected virtual void SuperAwake() { }

    protected virtual void OnBeginShow() { }

    protected virtual void OnShowComplete() => OnShowCompleteCallBack?.Invoke();

    protected virtual void OnBeginHide() { }

    protected virtual void OnHideComplete() => OnCloseCallBack?.Invoke();

    protected virtual void CleanOnDestroy() { }

    /// <summary>Whether the buttons at the edges of the page slide out while this popup is open.</summary>
    public virtual bool IsUIMoveScreenOutWhenShowPopup() => true;

    public virtual void DialogButtonDisable()
    {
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

    /// <summary>Closes the popup. Does nothing if it is already closing.</summary>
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
        Run(AnimateClose());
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

    /// <summary>
    /// Called on the top popup when the player quits the game. Overrides do immediately what would otherwise happen after the popup has closed.
    /// </summary>
    public virtual void FinishBeforeQuit() { }

    public virtual bool CanCloseByEscapeButton() => mPopupWindowState == PopupWindowState.Opened;

    protected virtual IEnumerator ShowWindowByAnimation()
    {
        container!.LocalScale = new Vector3(OpeningScale);
        return ScaleTo(frameScale, mOpenDuration, "Animations/Curves/PopupScale.asset");
    }

    protected virtual IEnumerator HideWindowByAnimation() => ScaleTo(0, mCloseDuration, "Animations/Curves/CloseScale.asset");

    /// <summary>For popups that open or close immediately.</summary>
    protected static IEnumerator NoAnimation() => Array.Empty<object>().GetEnumerator();

    IEnumerator ScaleTo(float scale, float duration, string curve)
    {
        // Call KillAllOf before ScaleTo. Otherwise, it would stop the new animation, too.
        Motions.KillAllOf(container!);
        yield return container!.ScaleTo(scale, duration).With(AnimationCurveAsset.Load(curve));
    }

    IEnumerator Open()
    {
        yield return ShowWindowByAnimation();
        if (isClosing)
            yield break;
        mPopupWindowState = PopupWindowState.Opened;
        OnShowComplete();
    }

    IEnumerator AnimateClose()
    {
        yield return HideWindowByAnimation();
        mPopupWindowState = PopupWindowState.Closed;
        OnHideComplete();
        this.SendCommand(new PopupCloseCompleteCommand(this));
        Object.Destroy();
    }
}
