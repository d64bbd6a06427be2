namespace Casolet.Ui;

/// <summary>Asks the player to confirm an action.</summary>
public sealed class PopupCommonSure : BasePopup
{
    public Text? titleText;
    public Text? contentText;
    public StageObject? sureBtn;
    public StageObject? cancelBtn;
    public StageObject? closeBtn;

    Action? _sureCallBack;

    /// <param name="question">Localization key of the question.</param>
    public static void Ask(string question, Action sureCallBack) => PopupFactory.CreateAndPopup<PopupCommonSure>()
        .InitPopup(sureCallBack, title: "", Architecture.Current.GetSystem<LocaleSystem>().GetLocaleContent(question));

    /// <param name="title">Ignored. All questions have the same title.</param>
    /// <param name="content">The question in the player's language.</param>
    public void InitPopup(Action sureCallBack, string title, string content)
    {
        _sureCallBack = sureCallBack;
        titleText?.Value = this.GetSystem<LocaleSystem>().GetLocaleContent("Common_Tips_Title");
        contentText?.Value = content;
    }

    protected override void OnBeginShow()
    {
        sureBtn?.OnUpOnceClick((_, _) =>
        {
            _sureCallBack?.Invoke();
            Close(CloseSound);
        });
        cancelBtn?.OnUpOnceClick((_, _) => Close(CloseSound));
        closeBtn?.OnUpOnceClick((_, _) => Close(CloseSound));
    }
}

/// <summary>A popup with a question and two buttons, to confirm or to cancel. The caller sets the question and the actions.</summary>
public sealed class PopupCommonDialog : BasePopup
{
    public StageObject? sureBtn;
    public StageObject? cancelBtn;
    public Text? descriptionLabel;

    Action? _sureCallBack;
    Action? _cancelCallBack;

    public void SetCallBack(Action? sureCallBack, Action? cancelCallBack = null, Action? closeCallBack = null)
    {
        (_sureCallBack, _cancelCallBack) = (sureCallBack, cancelCallBack);
        OnCloseCallBack = closeCallBack;
    }

    public void SetDescriptionLocale(string textId) => descriptionLabel?.Get<LocaleController>()?.LocaleKey = textId;

    /// <summary>Sets a fixed text, which doesn't change with the language.</summary>
    public void SetDescription(string text)
    {
        SetDescriptionLocale("");
        descriptionLabel?.Value = text;
    }

    protected override void Start()
    {
        sureBtn?.OnUpOnceClick((_, _) => Answer(_sureCallBack), doScale: false);
        cancelBtn?.OnUpOnceClick((_, _) => Answer(_cancelCallBack), doScale: false);
    }

    void Answer(Action? callBack)
    {
        callBack?.Invoke();
        Close(CloseSound);
    }
}
