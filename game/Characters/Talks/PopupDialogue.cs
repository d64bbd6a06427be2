using Casolet.Base;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Characters;

/// <summary>Popup that shows a dialogue in close-up: both speakers, the current line, and buttons for the player's answers.</summary>
public sealed class PopupDialogue : BaseDialoguePopup
{
    const double MistFadeSeconds = .3;

    static readonly string[] petTricks = ["ani_Stand_Show001", "ani_Stand_Show002"];

    /// <summary>Area that receives taps outside the buttons.</summary>
    public StageObject? mClickTouch;

    public StageObject? mLeftNpcName, mRightNpcName;
    public StageObject? mButtonParent, mDialogueParent;

    /// <summary>Pale layer in front of the garden. It is hidden while the player chooses an answer.</summary>
    public CanvasGroup mMist = null!;

    public List<StageObject> mButtonList = [];

    /// <summary>Icon on the player's first answer in a dialogue, shown if the answer starts a video.</summary>
    public StageObject? mGetFreeIcon;

    /// <summary>Icon on the button with the player's first answer in a dialogue.</summary>
    public DynamicTextureHolder? mButtonIcon;

    public StageObject mNpcParent = null!;

    /// <summary>Empty objects that mark the drawing order: the speaker is drawn in front of the listener.</summary>
    public StageObject mNpcBottomMask = null!, mNpcTopMask = null!;

    public StageObject mLeftNpcPos = null!, mRightNpcPos = null!, mLeftPetPos = null!, mRightPetPos = null!;

    /// <summary>Places for the small and the large picture of a pet that the player can adopt.</summary>
    public StageObject? RightGetPetPos, GetPetContext;

    public StageObject? Light;

    public Text mLeftNpcNameText = null!, mRightNpcNameText = null!, mDialogueText = null!;

    StageObject? mLeftNpc, mRightNpc, mLeftGetPet;
    Routine? mPrintDialogueStepwork;
    string mPrintingDialogueContent = "";
    bool mIsCompletePrintDialogue = true;

    /// <summary>The video that the player must watch to adopt a pet. 0 for no video.</summary>
    [DataIgnore]
    public int mRewardedVideoSource { get; set; }

    /// <summary>Whether the tutorial guides the player through the dialogue.</summary>
    [DataIgnore]
    public bool IsNewGuide { get; set; }

    DialogueSystem Dialogues => this.GetSystem<DialogueSystem>();

    public void ShowIcon(string atlasPath, string spriteName)
    {
        if (!mButtonIcon.Exists())
            return;
        mButtonIcon.Object.SetActive(true);
        mButtonIcon.LoadDynamicTexture(atlasPath, spriteName, autoSetNativeSize: true);
    }

    public void ShowGetFreeIcon() => mGetFreeIcon?.SetActive(true);

    /// <summary>Shows the pet that the player can adopt in this dialogue.</summary>
    public void CreateGetPet(string template)
    {
        if (mLeftGetPet != null || RightGetPetPos == null || ResourceUtil.InstantiateDump(template, mNpcParent) is not { } pet)
            return;
        (pet.Position, mLeftGetPet) = (RightGetPetPos.Position, pet);
        PlayPetTricks(pet);
        if (ResourceUtil.InstantiateDump(template, GetPetContext) is { } large)
        {
            (large.LocalPosition, large.LocalScale) = (new Vector3(0, -192, 0), new Vector3(1.5f));
            PlayPetTricks(large);
        }
        EffectUtil.RotateLightRays(Light);
    }

    public override bool IsUIMoveScreenOutWhenShowPopup() => false;

    public override bool CanCloseByEscapeButton() => false;

    protected override void SuperAwake()
    {
        mGetFreeIcon?.SetActive(false);
        mButtonIcon?.Object.SetActive(false);
        GetPetContext?.SetActive(false);
    }

    protected override void OnBeginShow()
    {
        this.SendEvent<NpcCameraShowEvent>();
        mDialogueText.Value = "";
        mLeftNpcName?.SetActive(false);
        mRightNpcName?.SetActive(false);
        SetChoicesVisible(false);
        this.RegisterEvent<DialogueContentChangeEvent>(e => Show(e.CurrentDialogueNode)).DisposeWhenDisabled(this);
        this.RegisterEvent<DialogueContentEndEvent>(OnEnd).DisposeWhenDisabled(this);
        this.RegisterEvent<RewardedVideoCloseEvent>(OnVideoClosed).DisposeWhenDisabled(this);
        this.RegisterEvent<GuideStepUpdateEvent>(OnGuideStep).DisposeWhenDisabled(this);
        this.RegisterEvent<GuideEndEvent>(e => { if (e.Type == GuideType.MainSceneToMatchTask) Choose(0); }).DisposeWhenDisabled(this);
        var talk = Dialogues.mCurrentDialogueData!;
        mLeftNpc = CreateSpeaker(talk.LeftSpeaker, mLeftNpcPos, mLeftPetPos, isMirrored: true);
        mRightNpc = CreateSpeaker(talk.RightSpeaker, mRightNpcPos, mRightPetPos, isMirrored: false);
        mLeftNpcNameText.Value = GetDisplayName(talk.LeftSpeaker);
        mRightNpcNameText.Value = GetDisplayName(talk.RightSpeaker);
        // Unlike OnUpOnceClick, this doesn't ignore quick taps.
        if (mClickTouch.Exists())
            EventTriggerListener.Get(mClickTouch).OnClick = (_, _) => OnTap();
        if (Dialogues.ImmediatelyShow)
            this.SendCommand(new DialogueLastContentCommand());
        else
            Dialogues.Start();
    }

    protected override void OnBeginHide()
    {
        foreach (var button in mButtonList)
            Motions.KillAllOf(button);
        mPrintDialogueStepwork?.Stop();
    }

    protected override void OnHideComplete()
    {
        base.OnHideComplete();
        this.SendEvent<NpcCameraHideEvent>();
    }

    void Show(BaseDialogueNode node)
    {
        if (node is ContentDialogueNode line)
            ShowLine(line);
        else if (node is BranchDialogNode branch)
            ShowBranch(branch);
        else
            this.SendCommand(new DialogueNextContentCommand());
    }

    void ShowLine(ContentDialogueNode line)
    {
        SetChoicesVisible(false);
        var isLeft = line.PositionType == DialoguePositionType.Left;
        mLeftNpcName?.SetActive(isLeft);
        mRightNpcName?.SetActive(!isLeft);
        Place(isLeft ? mRightNpc : mLeftNpc, mNpcBottomMask);
        Place(isLeft ? mLeftNpc : mRightNpc, mNpcTopMask);
        PlayAnimation(isLeft ? mLeftNpc : mRightNpc, line.AnimationName);
        // The other person has finished speaking.
        PlayAnimation(isLeft ? mRightNpc : mLeftNpc, GameConst.IdleAnimName);
        mPrintDialogueStepwork?.Stop();
        if (line.PlayVoiceAndGetText(mDialogueText) is { } words)
            mPrintDialogueStepwork = Run(Write(words));
    }

    IEnumerator Write(string words)
    {
        (mPrintingDialogueContent, mIsCompletePrintDialogue) = (words, false);
        yield return mDialogueText.Write(words);
        mIsCompletePrintDialogue = true;
    }

    // The first tap completes the line, the second one continues the dialogue. While answers are shown, only their buttons react.
    void OnTap()
    {
        if (mButtonParent is { IsActive: true })
            return;
        if (!mIsCompletePrintDialogue)
        {
            mPrintDialogueStepwork?.Stop();
            (mDialogueText.Value, mIsCompletePrintDialogue) = (mPrintingDialogueContent, true);
            return;
        }
        SoundManager.ExecuteEvent("VO_All_Stop");
        this.SendCommand(new DialogueNextContentCommand());
    }

    void ShowBranch(BranchDialogNode branch)
    {
        SetChoicesVisible(true);
        EffectUtil.PlayBreathAction(mButtonList[0], 1.02f);
        for (var i = 0; i < mButtonList.Count; i++)
        {
            var (choice, button) = (i, mButtonList[i]);
            button.SetActive(i < branch.Nodes.Count);
            if (i >= branch.Nodes.Count)
                continue;
            if (button.GetInChildren<Text>() is { } label)
                label.Value = branch.Nodes[i] is ButtonDialogueNode answer ? this.GetSystem<LocaleSystem>().GetLocaleContent(answer.Content) : "";
            button.OnUpOnceClick((_, _) => Choose(choice));
        }
        if (IsNewGuide)
            this.SendCommand(new GuideNextCommand());
    }

    // In the tutorial, highlights the first answer, which accepts the friend's request.
    void OnGuideStep(GuideStepUpdateEvent e)
    {
        if (e is not { Type: GuideType.MainSceneToMatchTask, StepId: 3 })
            return;
        var answer = mButtonList[0];
        this.SendCommand(new GuideUpdateMaskTargetCommand(e.Type, MaskType.Ellipse, () => answer.Exists() ? answer.Position : null, 1));
        this.SendEvent(new RefreshEllipseSizeEvent(960, 200));
    }

    void Choose(int index)
    {
        Dialogues.SetBranchNodeSelectedIndex(index);
        if (index == 0 && mRewardedVideoSource > 0)
            this.SendCommand(new RewardedVideoPlayCommand((RewardedVideoSource)mRewardedVideoSource));
        else
            this.SendCommand(new DialogueNextContentCommand());
    }

    void OnVideoClosed(RewardedVideoCloseEvent e)
    {
        if (e.IsFullyPlayed && e.Source == $"{mRewardedVideoSource}")
            this.SendCommand(new DialogueNextContentCommand());
    }

    void OnEnd(DialogueContentEndEvent e)
    {
        if (e.CurrentDialogueEvent is RandomEventDialogueNode end)
            this.SendCommand(new RandomEventFinishedCommand(end.SelectedTask));
        Close(CloseSound);
    }

    // Shows either the dialogue's text and characters, or the answers for the player.
    void SetChoicesVisible(bool areVisible)
    {
        if (mButtonParent?.IsActive != areVisible)
            mMist.FadeTo(areVisible ? 0 : 1, MistFadeSeconds).Of(mMist.Object);
        mButtonParent?.SetActive(areVisible);
        mDialogueParent?.SetActive(!areVisible);
        GetPetContext?.SetActive(areVisible && mLeftGetPet != null);
    }

    StageObject? CreateSpeaker(SpeakerInfo speaker, StageObject person, StageObject pet, bool isMirrored)
    {
        if (speaker.IsEmpty || ResourceUtil.InstantiateDump(speaker.Blueprint, mNpcParent) is not { } figure)
            return null;
        figure.LocalScale = new Vector3(isMirrored ? -speaker.Scale : speaker.Scale, speaker.Scale, 1);
        figure.Position = (Path.GetFileName(speaker.Blueprint).StartsWith("Pet_", StringComparison.Ordinal) ? pet : person).Position;
        PlayAnimation(figure, GameConst.IdleAnimName);
        return figure;
    }

    string GetDisplayName(SpeakerInfo speaker) =>
        speaker.IsAdaptorName ? this.GetSystem<LocaleSystem>().GetLocaleContent(speaker.Name) : speaker.Name;

    // If the animation is already playing, it continues without a jump.
    static void PlayAnimation(StageObject? figure, string name)
    {
        if (figure?.GetInChildren<SkeletonGraphic>()?.Skeleton is { } skeleton && skeleton.Data.FindAnimation(name) != null
            && skeleton.Animations.Current?.Animation.Name != name)
            skeleton.Animations.Play(name, loops: true);
    }

    static void Place(StageObject? figure, StageObject mask) => figure?.SiblingIndex = mask.SiblingIndex;

    // Alternates between two animations for as long as the pet exists.
    static void PlayPetTricks(StageObject pet)
    {
        if (pet.GetInChildren<SkeletonGraphic>()?.Skeleton is not { } skeleton)
            return;
        var next = Random.Shared.Next(petTricks.Length);
        skeleton.Animations.Completed += _ => Play();
        Play();

        void Play()
        {
            skeleton.Animations.Play(petTricks[next]);
            next = 1 - next;
        }
    }
}
