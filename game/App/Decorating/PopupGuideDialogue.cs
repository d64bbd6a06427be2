using Casolet.Decor;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>
/// Tutorial that shows how to move items: the player's character explains it, and a hand demonstrates it. The
/// demonstration ends as soon as the player moves an item.
/// </summary>
public sealed class PopupGuideDialogue : AbstractDataStagehandBehaviourController
{
    const string FingerMotionId = "GuideFinger";
    const float VoiceDelaySeconds = .1f;

    public StageObject mFinger = null!;
    public CanvasGroup mFingerGroup = null!;
    public StageObject mDescription = null!;
    public Text mDescriptionText = null!;
    public StageObject? mRightName;
    public Text? mRightBoneweaveNameText;
    public StageObject? mNpcParent;

    /// <summary>How long the text stays visible after its last character has appeared, in seconds.</summary>
    public float descriptionShowAllSaveTime = 1;

    public float fingerDoFadeTime = .3f;
    public Ease fingerDoFadeEase = Ease.Linear;

    /// <summary>Start position of the animated hand that shows how to drag an item, relative to the item.</summary>
    public float fingerOffsetX, fingerOffsetY;

    /// <summary>Duration of one drag animation, in seconds.</summary>
    public float fingerOneLoopMoveCostTime = 1.5f;

    /// <summary>Horizontal and vertical distance that the animated hand moves to show how to drag an item.</summary>
    public float fingerXOffsetValue = -200, fingerYOffsetValue = 50;

    public Ease fingerMoveEase = Ease.Linear;

    public int fingerLoopTimes = 3;

    bool hasItemMoved;

    protected override void Enabled()
    {
        this.RegisterEvent<AheadFinishDecorsGuideThree>(_ => hasItemMoved = true).DisposeWhenDisabled(this);
        this.SendEvent(new SetCameraEnableEvent(false));
    }

    protected override void Disabled()
    {
        Motions.Kill(FingerMotionId);
        this.SendEvent(new SetCameraEnableEvent(true));
    }

    /// <param name="start">Position of the item that the tutorial's animated hand drags, in world coordinates.</param>
    public void OnInit(Vector3 start, string words)
    {
        mFinger.SetActive(false);
        mRightName?.SetActive(true);
        mRightBoneweaveNameText?.Value = this.GetModel<PlayerModel>().MainPlayerName.Value ?? "";
        if (ResourceUtil.InstantiateDump("Blueprints/DialogueNpc/Main.blueprint", mNpcParent) is { } speaker)
        {
            speaker.LocalPosition = Vector3.Zero;
            speaker.GetInChildren<SkeletonGraphic>()?.Skeleton?.Animations.Play("ani_Stand_Happy", loops: true);
        }
        Run(Show(start, words));
    }

    IEnumerator Show(Vector3 start, string words)
    {
        mDescription.SetActive(true);
        Object.DelayAction(VoiceDelaySeconds, static () => SoundManager.ExecuteEvent("VO_Alice_97"));
        yield return mDescriptionText.Write(words);
        yield return Wait.Seconds(descriptionShowAllSaveTime);
        mDescription.SetActive(false);
        this.SendCommand(new SendGuideBVCommand(GuideAction.End, GuideType.CasoletMoveGuide));
        this.SendCommand(new ReportGuideStartCommand(GuideType.CasoletMoveGuide2));
        var drag = Drag(start);
        yield return Wait.Until(() => hasItemMoved || drag.IsDone);
        this.SendCommand(new ReportGuideEndCommand(GuideType.CasoletMoveGuide2));
        this.SendCommand(new GuideFinishedCommand(GuideType.CasoletMoveGuide));
        this.SendCommand(new GuideFinishedCommand(GuideType.CasoletMoveGuide2));
        Object.Destroy();
    }

    Motion Drag(Vector3 start)
    {
        mFinger.SetActive(true);
        mFinger.Position = start with { Z = mFinger.Position.Z };
        var from = mFinger.LocalPosition += new Vector3(fingerOffsetX, fingerOffsetY, 0);
        mFingerGroup.Alpha = 0;
        var way = new Vector3(fingerXOffsetValue, fingerYOffsetValue, 0);
        return new Sequence()
            .Append(mFingerGroup.FadeTo(1, fingerDoFadeTime).With(fingerDoFadeEase))
            .Append(Tween.To(() => 0f, share => mFinger.LocalPosition = from + way * share, 1, fingerOneLoopMoveCostTime))
            .With(fingerMoveEase).Loops(fingerLoopTimes).Named(FingerMotionId).Of(Object);
    }
}

/// <summary>Starts the tutorial in which an animated hand shows how to move an item.</summary>
/// <param name="startPos">Position of the item in the UI, in world coordinates.</param>
/// <param name="descriptionVale">Text key of the explanation, or the text itself.</param>
public sealed class StartMoveGuideEvent(Vector3 startPos, string descriptionVale) : Command
{
    protected override void OnExecute() =>
        ResourceUtil.InstantiateDump("Blueprints/Popup/PopupGuideDialogue.blueprint", Engine.Pages.Find("PopupUI"))
            ?.Get<PopupGuideDialogue>()?.OnInit(startPos, this.GetSystem<LocaleSystem>().GetLocaleContent(descriptionVale));
}
