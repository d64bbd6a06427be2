using System.Collections;
using Casolet.Engine;
using Casolet.Ui;

namespace Casolet.Characters;

/// <summary>Shows what a friend says about the room that the player has furnished. The lines advance and the popup closes automatically.</summary>
public sealed class PopupTaskDialogue : TalkPopup
{
    const float AfterALine = .1f, AfterTheLast = 2;
    const string Motion = "ani_Stand_Show";

    // Placement of the speech bubble: height above the friend's feet, largest distance from the middle of the page, offset of the tail.
    const float WordsHeight = 410, MostAside = 262, Tip = 24;

    public StageObject mNpcPos = null!;
    public StageObject? mTail;
    public Text mDialogueText = null!;

    Routine? mPrintDialogueStepwork;

    /// <summary>Called when the popup has closed.</summary>
    [NotWired]
    public Action? OnDialogueComplete { get; set; }

    public override bool IsUIMoveScreenOutWhenShowPopup() => false;

    public override bool CanCloseByEscapeButton() => false;

    protected override void OnBeginShow()
    {
        base.OnBeginShow();
        mDialogueText.Value = "";
        this.RegisterEvent<DialogueContentChangeEvent>(e => Show(e.CurrentDialogueNode)).EndWhenDisabled(this);
        this.RegisterEvent<DialogueContentEndEvent>(_ => Object.DelayAction(AfterTheLast, () => Close(CloseSound))).EndWhenDisabled(this);
    }

    protected override void OnShowComplete()
    {
        base.OnShowComplete();
        this.SendCommand(new ShowFriendCommand(mNpcPos, Motion));
        if (this.GetSystem<DialogueSystem>().ImmediatelyShow)
            this.SendCommand(new DialogueLastContentCommand());
        else
            this.GetSystem<DialogueSystem>().Start();
    }

    protected override void OnBeginHide()
    {
        base.OnBeginHide();
        mPrintDialogueStepwork?.Stop();
    }

    protected override void OnHideComplete()
    {
        base.OnHideComplete();
        OnDialogueComplete?.Invoke();
    }

    // Keeps the speech bubble above the friend's head.
    protected override void LateUpdate()
    {
        var at = mNpcPos.LocalPosition;
        container!.LocalPosition = new(Math.Clamp(at.X, -MostAside, MostAside), at.Y + WordsHeight, 0);
        mTail?.LocalPosition = mTail.LocalPosition with { X = at.X - container.LocalPosition.X + Tip };
    }

    void Show(BaseDialogueNode node)
    {
        if (node is ButtonDialogueNode)
            this.SendCommand(new DialogueNextContentCommand());
        if (node is not ContentDialogueNode line)
            return;
        if (line.Say(mDialogueText) is { } words)
            mPrintDialogueStepwork = Run(Write(words));
    }

    IEnumerator Write(string words)
    {
        yield return mDialogueText.Write(words);
        yield return (double)AfterALine;
        this.SendCommand(new DialogueNextContentCommand());
    }
}
