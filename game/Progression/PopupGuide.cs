using Casolet.Config;
using Casolet.State;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Progression;

/// <summary>
/// The overlay of a tutorial. It darkens the page, except for a hole around the target, and shows a text. The overlay receives all taps. When the
/// player taps the hole, the overlay notifies the page, which then reacts as if the target itself had been tapped.
/// </summary>
public sealed class PopupGuide : AbstractDataStagehandBehaviourController
{
    /// <summary>
    /// Time until a tutorial is aborted because its target is missing, in seconds. Items in a list are missing briefly while the list refreshes.
    /// </summary>
    const float MissingTargetTimeoutSeconds = .6f;

    /// <summary>Distance between the tutorial's text and the highlighted area, in canvas units.</summary>
    const float OverlayHoleTextDistance = 60;

    const float HandLength = 200;

    public GuideMask2DScript mUnMask = null!;
    public Sprite mCircleShape = null!, mRectangleShape = null!, mEllipseShape = null!;

    /// <summary>Frames around the hole in the overlay, one for each shape. The hole has the position and size of the active frame.</summary>
    public StageObject mCircle = null!, mRectangle = null!, mEllipse = null!;

    public StageObject mCircleOut1 = null!, mCircleOut2 = null!;

    /// <summary>Images of a hand that points at what the player should tap. Which one is used depends on the shape of the highlighted area.</summary>
    public StageObject? mCircleFinger, mRectangleFinger, mEllipseFinger;

    public StageObject mDescription = null!;
    public Text mDescriptionText = null!;
    public StageObject mLeftName = null!, mRightName = null!;
    public Text mLeftBoneweaveNameText = null!, mRightBoneweaveNameText = null!;

    /// <summary>The area that shows the speaking character.</summary>
    public StageObject mSpeaker = null!;

    public StageObject mLeftNpcParent = null!, mRightNpcParent = null!;

    GuideType mGuideType;
    GuideConfigTemplate mStep = new();
    int mStepId;
    Vector2 mCircleTargetOriginRect, mCircleOutTargetOriginRect, mRectangleTargetOriginRect, mEllipseTargetOriginRect;
    StageObject? frame, mFinger, mNpc;
    Func<Vector3?>? target;
    bool mCanClick = true, mIsCompletePrintDialogue;
    Routine? mPrintDialogueStepwork;
    string mPrintingDialogueContent = "";
    float targetMissingSeconds;

    GuideSystem Guides => this.GetSystem<GuideSystem>();

    StageObject?[] Fingers => [mCircleFinger, mRectangleFinger, mEllipseFinger];

    protected override void Created()
    {
        (mCircleTargetOriginRect, mCircleOutTargetOriginRect, mRectangleTargetOriginRect, mEllipseTargetOriginRect) =
            (mCircle.Size, mCircleOut1.Size, mRectangle.Size, mEllipse.Size);
        ShowHighlightFrame(null, null);
        mUnMask.Shape = mCircleShape;
        // Taps on the text are handled like taps on the rest of the overlay.
        mDescription.GetAllInChildren<Graphic>().ForEach(static part => part.IsHitTarget = false);
        mDescription.SetActive(false);
        this.RegisterEvent<GuideUpdateMaskTargetEvent>(OnTargetChanged).DisposeWith(this);
        this.RegisterEvent<GuideStartEvent>(e => mGuideType = e.Type).DisposeWith(this);
        this.RegisterEvent<GuideStepUpdateEvent>(e => { if (e.Type == mGuideType) ShowStep(); }).DisposeWith(this);
        this.RegisterEvent<GuideEndEvent>(e => { if (e.Type == mGuideType) Finish(); }).DisposeWith(this);
        this.RegisterEvent<GuideAbortEvent>(_ => CloseOverlay()).DisposeWith(this);
        this.RegisterEvent<GuideVisibleEvent>(e => Object.SetActive(e.Visible)).DisposeWith(this);
        this.RegisterEvent<GuideClickEnableEvent>(e => mCanClick = e.Enable).DisposeWith(this);
        this.RegisterEvent<RefreshRectangleSizeEvent>(e => mRectangle.Size = new(e.width, e.height)).DisposeWith(this);
        this.RegisterEvent<RefreshEllipseSizeEvent>(e => mEllipse.Size = new(e.width, e.height)).DisposeWith(this);
        GuideMask2DScript.onClickTarget += OnClickTarget;
        GuideMask2DScript.onClickMask += OnClickMask;
    }

    protected override void Destroyed()
    {
        GuideMask2DScript.onClickTarget -= OnClickTarget;
        GuideMask2DScript.onClickMask -= OnClickMask;
        // If the page closes during a tutorial, the tutorial is aborted.
        Guides.Drop();
    }

    // Follows the object that the tutorial points at. Aborts the tutorial if the object is missing.
    protected override void Update()
    {
        if (target?.Invoke() is { } at)
        {
            targetMissingSeconds = 0;
            Follow(at);
            return;
        }
        targetMissingSeconds += Clock.Delta;
        if (targetMissingSeconds > MissingTargetTimeoutSeconds)
            Guides.AbortForMissingTarget();
    }

    void Follow(Vector3 targetPosition)
    {
        if (!frame.Exists())
            return;
        if (frame.Position != targetPosition)
            frame.Position = targetPosition;
        mUnMask.Target = frame;
        PlaceHand(frame);
        MoveTextAwayFrom(frame);
    }

    // Shows the tutorial's current step, unless it is already shown.
    void ShowStep()
    {
        if (Guides.CurrentStep is { } step && step != mStep)
            UpdateGuideStep(step);
    }

    void UpdateGuideStep(GuideConfigTemplate step)
    {
        Object.SetActive(true);
        mPrintDialogueStepwork?.Stop();
        SoundManager.ExecuteEvent("VO_All_Stop");
        (mStep, mStepId, mPrintingDialogueContent, targetMissingSeconds) = (step, GuideSystem.GetStepNumber(step), "", 0);
        // Ignore taps until the page has prepared this tutorial step.
        target = null;
        ShowHighlightFrame(null, null);
        Report(GuideAction.Start);
        UpdateBoneweaveName();
        CreateNpc();
        mDescription.SetActive(step.IsShowDescription);
        mSpeaker.SetActive(true);
        if (!step.IsShowDescription)
            return;
        mDescription.LocalPosition = ParsePosition(step.DescriptionLocalPosition);
        mPrintingDialogueContent = this.GetSystem<LocaleSystem>().GetLocaleContent(step.DescriptionTextKey ?? "");
        if (step.SoundEvent is { Length: > 0 } voice && mPrintingDialogueContent.Length > 0)
            SoundManager.ExecuteEvent(voice);
        mPrintDialogueStepwork = Run(PrintDialogueContentText());
    }

    IEnumerator PrintDialogueContentText()
    {
        mIsCompletePrintDialogue = false;
        yield return mDescriptionText.Write(mPrintingDialogueContent);
        mIsCompletePrintDialogue = true;
    }

    void UpdateBoneweaveName()
    {
        var name = mStep.CharacterName == "MainPlayerName"
            ? this.GetModel<PlayerModel>().MainPlayerName.Value
            : this.GetSystem<LocaleSystem>().GetLocaleContent(mStep.CharacterName ?? "");
        var isNamed = !string.IsNullOrEmpty(mStep.CharacterName);
        mLeftName.SetActive(isNamed && mStep.CharacterPosition == 1);
        mRightName.SetActive(isNamed && mStep.CharacterPosition == 0);
        mLeftBoneweaveNameText.Value = mRightBoneweaveNameText.Value = name ?? "";
    }

    void CreateNpc()
    {
        if (mNpc.Exists())
            mNpc.Destroy();
        mNpc = null;
        if (mStep.CharacterBlueprint is not { Length: > 0 } template)
            return;
        mNpc = ResourceUtil.InstantiateDump(template, mStep.CharacterPosition == 0 ? mRightNpcParent : mLeftNpcParent);
        if (mNpc == null)
            return;
        var scale = mStep.CharacterScale;
        (mNpc.LocalPosition, mNpc.LocalScale) = (Vector3.Zero, new Vector3(mStep.CharacterPosition == 1 ? -scale : scale, scale, scale));
        if (mNpc.GetInChildren<SkeletonGraphic>()?.Skeleton is { } speaker && speaker.Data.FindAnimation(mStep.AniName ?? "") != null)
            speaker.Animations.Play(mStep.AniName!, loops: true);
    }

    void OnTargetChanged(GuideUpdateMaskTargetEvent e)
    {
        if (e.Type != mGuideType)
            return;
        ShowStep();
        (target, targetMissingSeconds) = (e.TargetPosition, 0);
        switch (e.MaskType)
        {
            case MaskType.Circle:
                mCircle.Size = mCircleTargetOriginRect * e.Scale;
                mCircleOut1.Size = mCircleOut2.Size = mCircleOutTargetOriginRect * e.Scale;
                ShowHighlightFrame(mCircle, mCircleFinger);
                mUnMask.Shape = mCircleShape;
                break;
            case MaskType.Rectangle:
                mRectangle.Size = mRectangleTargetOriginRect * e.Scale;
                ShowHighlightFrame(mRectangle, mRectangleFinger);
                mUnMask.Shape = mRectangleShape;
                break;
            case MaskType.Ellipse:
                mEllipse.Size = mEllipseTargetOriginRect * e.Scale;
                ShowHighlightFrame(mEllipse, mEllipseFinger);
                mUnMask.Shape = mEllipseShape;
                break;
            case MaskType.None:
                ShowHighlightFrame(null, null);
                break;
        }
        mUnMask.UseBorder = e.MaskType != MaskType.Circle;
        if (target() is { } at)
            Follow(at);
    }

    void ShowHighlightFrame(StageObject? shown, StageObject? finger)
    {
        (frame, mFinger) = (shown, finger);
        foreach (var one in (StageObject[])[mCircle, mRectangle, mEllipse])
            one.SetActive(one == shown);
        foreach (var one in Fingers)
            one?.SetActive(one == finger && mStep.IsShowFinger);
        // The hole appears once the position of the target is known. Until then, the frame may still be where the previous step needed it.
        mUnMask.Target = null;
    }

    /// <summary>Places the tutorial's hand to the right of the hole in the dark overlay, or to the left if there isn't enough space.</summary>
    void PlaceHand(StageObject hole)
    {
        if (!mFinger.Exists() || !mFinger.IsActive)
            return;
        var (at, place) = (Object.ToLocal(hole.Position).X, ParsePosition(mStep.FingerLocalPosition));
        var side = at + place.X + HandLength > Object.Size.X / 2 ? -1 : 1;
        (mFinger.LocalPosition, mFinger.LocalEuler) = (place with { X = place.X * side }, new Vector3(0, 0, mStep.FingerRotation * side));
    }

    /// <summary>Moves the tutorial's text away from the hole in the dark overlay. Hides the speaking character if it still covers the hole.</summary>
    void MoveTextAwayFrom(StageObject hole)
    {
        if (!mDescription.IsActive)
            return;
        var (at, reach, half) = (mDescription.Parent!.ToLocal(hole.Position).Y, hole.Size.Y / 2 + OverlayHoleTextDistance, mDescription.Size.Y / 2);
        var wished = ParsePosition(mStep.DescriptionLocalPosition);
        if (MathF.Abs(wished.Y - at) < reach + half)
            wished.Y = wished.Y < at ? at - reach - half : at + reach + half;
        var edge = mDescription.Parent.Size.Y / 2 - half - OverlayHoleTextDistance;
        if (MathF.Abs(wished.Y) > edge)
            wished.Y = wished.Y > 0 ? at - reach - half : at + reach + half;
        if (mDescription.LocalPosition != wished)
            mDescription.LocalPosition = wished;
        var isInSight = at + reach < wished.Y || at - reach > wished.Y + half + mSpeaker.Size.Y;
        if (mSpeaker.IsActive != isInSight)
            mSpeaker.SetActive(isInSight);
    }

    void OnClickTarget()
    {
        if (!mCanClick)
            return;
        Object.SetActive(false);
        SoundManager.ExecuteEvent("SFX_Common_UI_Button");
        Report(GuideAction.End);
        var next = mStep.IsAutoNextStep;
        this.SendCommand(new GuideClickCommand(mGuideType, mStepId, mStep));
        if (next)
            this.SendCommand(new GuideNextCommand());
    }

    // The first tap on the tutorial's dark overlay shows the whole text. The next one continues, but only if no object is highlighted.
    void OnClickMask()
    {
        if (!mCanClick)
            return;
        if (!mIsCompletePrintDialogue)
        {
            mPrintDialogueStepwork?.Stop();
            (mDescriptionText.Value, mIsCompletePrintDialogue) = (mPrintingDialogueContent, true);
            return;
        }
        SoundManager.ExecuteEvent("SFX_Common_UI_Button");
        if (target == null || frame.Exists())
            return;
        Report(GuideAction.End);
        if (mStep.IsAutoNextStep)
            this.SendCommand(new GuideNextCommand());
        else
            this.SendCommand(new GuideClickCommand(mGuideType, mStepId, mStep));
    }

    void Finish()
    {
        this.SendCommand(new GuideFinishedCommand(mGuideType));
        CloseOverlay();
    }

    void CloseOverlay()
    {
        SoundManager.ExecuteEvent("VO_All_Stop");
        // Destroy the object immediately, because the next tutorial may start in the same frame.
        Object.DestroyNow();
    }

    void Report(GuideAction behavior) => this.Report(new NewGuideBvEvent(Behavior: behavior, GuideType: (int)mGuideType, StepId: $"{mStepId}"));

    static Vector3 ParsePosition(int[]? coordinates) => coordinates is [var x, var y, ..] ? new(x, y, 0) : Vector3.Zero;
}
