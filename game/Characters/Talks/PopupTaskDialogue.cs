using Casolet.Decor;
using Casolet.Ui;

namespace Casolet.Characters;

/// <summary>Popup with a friend's comments on the room that the player has furnished. The text advances and the popup closes automatically.</summary>
public sealed class PopupTaskDialogue : BaseDialoguePopup
{
    const float LineDelaySeconds = .1f, CloseDelaySeconds = 2;
    const string FriendAnimation = "ani_Stand_Show";

    // Position of the speech bubble above the friend, and of the bubble's tail.
    const float BubbleOffsetY = 410, MaxBubbleX = 262, TailOffsetX = 24;

    public StageObject mNpcPos = null!;
    public StageObject? mTail;
    public Text mDialogueText = null!;

    Routine? mPrintDialogueStepwork;

    /// <summary>Called when the popup has closed.</summary>
    [DataIgnore]
    public Action? OnDialogueComplete { get; set; }

    public override bool IsUIMoveScreenOutWhenShowPopup() => false;

    public override bool CanCloseByEscapeButton() => false;

    protected override void OnBeginShow()
    {
        mDialogueText.Value = "";
        this.RegisterEvent<DialogueContentChangeEvent>(e => Show(e.CurrentDialogueNode)).DisposeWhenDisabled(this);
        this.RegisterEvent<DialogueContentEndEvent>(_ => Object.DelayAction(CloseDelaySeconds, () => Close(CloseSound))).DisposeWhenDisabled(this);
    }

    protected override void OnShowComplete()
    {
        base.OnShowComplete();
        this.SendCommand(new ShowFriendCommand(mNpcPos, FriendAnimation));
        if (this.GetSystem<DialogueSystem>().ImmediatelyShow)
            this.SendCommand(new DialogueLastContentCommand());
        else
            this.GetSystem<DialogueSystem>().Start();
    }

    protected override void OnBeginHide() => mPrintDialogueStepwork?.Stop();

    protected override void OnHideComplete()
    {
        base.OnHideComplete();
        OnDialogueComplete?.Invoke();
    }

    // Keeps the speech bubble above the friend's head.
    protected override void LateUpdate()
    {
        mNpcPos.Get<FreeFloorAnchor>()?.FollowCamera();
        var at = mNpcPos.LocalPosition;
        container!.LocalPosition = new(Math.Clamp(at.X, -MaxBubbleX, MaxBubbleX), at.Y + BubbleOffsetY, 0);
        mTail?.LocalPosition = mTail.LocalPosition with { X = at.X - container.LocalPosition.X + TailOffsetX };
    }

    void Show(BaseDialogueNode node)
    {
        if (node is ButtonDialogueNode)
            this.SendCommand(new DialogueNextContentCommand());
        if (node is not ContentDialogueNode line)
            return;
        mNpcPos.GetInChildren<SkeletonGraphic>()?.Skeleton?.Animations.Play(FriendAnimation, loops: true);
        if (line.PlayVoiceAndGetText(mDialogueText) is { } words)
            mPrintDialogueStepwork = Run(Write(words));
    }

    IEnumerator Write(string words)
    {
        yield return mDialogueText.Write(words);
        yield return Wait.Seconds(LineDelaySeconds);
        this.SendCommand(new DialogueNextContentCommand());
    }
}
