using System.Numerics;
using Casolet.Launcher;

namespace Casolet.Program;

/// <summary>A message or question in a window above all pages, such as an error message.</summary>
sealed class MessageBox : UpdatableComponent, IModelAndSystemUser
{
    const string Note = "AOT/Note.blueprint";
    const string QuestionBlueprintPath = "AOT/Question.blueprint";
    const string DiscardQuestionBlueprintPath = "AOT/DiscardQuestion.blueprint";
    const float Room = 740;
    // Height of the window without the message.
    const float Around = 296;

    [DataInclude] public StageObject window = null!;
    [DataInclude] public Text title = null!;
    [DataInclude] public Text message = null!;
    [DataInclude] public StageObject yes = null!;
    [DataInclude] public Text yesText = null!;
    // The second button. Null for messages that can only be confirmed.
    public StageObject? no;
    public Text? noText;

    static MessageBox? open;

    Action<bool>? answer;

    /// <summary>Asks the question with this text key, in the player's language. Does nothing while another message box is open.</summary>
    public static void Ask(string key, Action<bool> answer) => Ask(key, "Common_Tips_Title", "Common_Confirm", "Common_Cancel", answer);

    /// <summary>Like Ask, but both buttons look the same, so that neither answer is suggested.</summary>
    public static void AskWithoutSuggestedAnswer(string key, string title, string yes, string no, Action<bool> answer)
    {
        if (Ask(key, title, yes, no, answer) is not { no: { } other } made)
            return;
        other.Children[0].Get<Image>()!.Sprite = made.yes.Children[0].Get<Image>()!.Sprite;
        (made.noText!.TextMaterial, made.noText.Color) = (made.yesText.TextMaterial, made.yesText.Color);
    }

    static MessageBox? Ask(string key, string title, string yes, string no, Action<bool> answer)
    {
        var words = Architecture.Current.GetSystem<LaunchLocaleSystem>();
        return open.Exists() ? null : Show(words.GetLocaleContent(title), words.GetLocaleContent(key),
            words.GetLocaleContent(yes), words.GetLocaleContent(no), answer);
    }

    /// <param name="confirm">Text of the first button. Null or empty for the default text.</param>
    /// <param name="cancel">Text of the second button. Empty for the default text, null for a message without a second button.</param>
    /// <param name="discardsWork">Whether the first button discards the player's work. Shows a bin on it.</param>
    public static MessageBox? Show(string title, string message, string? confirm, string? cancel, Action<bool> answer, bool discardsWork = false)
    {
        var template = cancel == null ? Note : discardsWork ? DiscardQuestionBlueprintPath : QuestionBlueprintPath;
        var made = LaunchResourceUtil.InstantiateDump(template, Overlay.Root)?.Get<MessageBox>();
        if (made == null)
        {
            Window.ShowSystemMessage(title, message);
            // The system's message box has only one button. Treat messages as confirmed and questions as declined.
            answer(cancel == null);
            return null;
        }
        made.Object.Fill();
        made.Fill(title, message, confirm, cancel);
        made.answer = answer;
        return open = made;
    }

    protected override void Update()
    {
        if (no != null && Input.WasKeyPressed(Key.Escape))
            Close(false);
    }

    void Fill(string title, string message, string? confirm, string? cancel)
    {
        var words = this.GetSystem<LaunchLocaleSystem>();
        this.title.Value = title;
        this.message.Value = message;
        yesText.Value = string.IsNullOrEmpty(confirm) ? words.GetLocaleContent("Common_Confirm") : confirm;
        noText?.Value = string.IsNullOrEmpty(cancel) ? words.GetLocaleContent("Common_Cancel") : cancel;
        foreach (var text in (Text?[])[this.title, this.message, yesText, noText])
            if (text != null)
                new TextFont(text).Change(LaunchLocaleSystem.CurrentLanguage);
        var height = this.message.GetPreferredSize(Room).Y;
        this.message.Object.Size = new Vector2(Room, height);
        window.Size = window.Size with { Y = height + Around };
        yes.OnPress(() => Close(true));
        no?.OnPress(() => Close(false));
        window.LocalScale = new Vector3(.7f, .7f, 1);
        window.ScaleTo(1, .25).With(Ease.OutBack).InRealTime();
    }

    void Close(bool isSure)
    {
        if (answer == null)
            return;
        var callback = answer;
        answer = null;
        window.ScaleTo(0, .15).With(Ease.InBack).InRealTime().OnComplete(Object.Destroy);
        callback(isSure);
    }
}
