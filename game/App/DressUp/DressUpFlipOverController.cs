using Casolet.DressUp;
using Casolet.Wearers;

namespace Casolet.App;

/// <summary>
/// Shows the player's character or the partner, from the front or from behind. There is a separate figure for each of these four views. The visible
/// one is in the middle of the page; the others are placed off the screen.
/// </summary>
public sealed class DressUpFlipOverController : BaseStagehandBehaviourController
{
    public DressUpSwitchController? headNpc;
    public DressUpSwitchController? headPartnerNpc;
    public DressUpSwitchController? backNpc;
    public DressUpSwitchController? backPartnerNpc;
    public Vector3 baseScale = new(.7f, .7f, 1);
    public Vector3 photoScale = new(.7f, .7f, 1);
    /// <summary>Position of the character that the player currently sees. The other characters are off the screen.</summary>
    public Vector3 baseCount = new(0, -1.43f, 0);
    /// <summary>Position outside the screen for the characters that aren't shown.</summary>
    public Vector3 outCount = new(10, 10, 10);

    readonly IdleAnimator idleAnimator = new(GameConst.frontAnimations);
    DressUpSwitchController? shown;
    Routine? loadingStepwork;

    /// <summary>Whether the character is shown from the front. A change restarts the random sequence of animations.</summary>
    [DataIgnore]
    public bool IsFrontSide
    {
        get;
        set
        {
            if (field != value)
                idleAnimator.Forget();
            field = value;
        }
    } = true;

    /// <summary>Whether the skins of all characters are currently being saved.</summary>
    public static bool AtSaveStage { get; set; }

    protected override void Enabled()
    {
        AtSaveStage = false;
        SetScale(baseScale);
        this.RegisterEvent<NpcFlipShow>(wanted => ChangeNpcShow(wanted.isPlayer, wanted.head)).DisposeWhenDisabled(this);
        this.RegisterEvent<ChangeCurrentShowNpcAnim>(_ => Move()).DisposeWhenDisabled(this);
        this.RegisterEvent<NpcScaleChange>(_ => SetScale(photoScale)).DisposeWhenDisabled(this);
        this.RegisterEvent<NpcScaleReset>(_ => SetScale(baseScale)).DisposeWhenDisabled(this);
        this.RegisterEvent<NpcSaveCheat>(wanted => SaveSkins(wanted.actionCallBack)).DisposeWhenDisabled(this);
        this.RegisterEvent<DressUpChangeRotation>(turned => Object.LocalEuler = new(0, turned.angle, 0)).DisposeWhenDisabled(this);
    }

    protected override void Disabled()
    {
        AtSaveStage = false;
        loadingStepwork?.Stop();
        idleAnimator.Figure = null;
    }

    void ChangeNpcShow(bool isPlayer, bool head)
    {
        DressUpSwitchController?[] people = [headNpc, headPartnerNpc, backNpc, backPartnerNpc];
        if (!Array.Exists(people, static person => person.Exists()))
            return;
        shown = (isPlayer, head) switch
        {
            (true, true) => headNpc,
            (false, true) => headPartnerNpc,
            (true, false) => backNpc,
            (false, false) => backPartnerNpc,
        };
        foreach (var person in people)
            person?.Object.LocalPosition = person == shown ? baseCount : outCount;
        IsFrontSide = head;
        Move();
    }

    // Plays a random animation, or only the idle animation if the figure is seen from behind.
    void Move()
    {
        if (shown?.Skeleton is not { } figure)
            return;
        idleAnimator.Figure = IsFrontSide ? figure : null;
        if (IsFrontSide)
            idleAnimator.Show();
        else
            figure.Animations.Play(GameConst.IdleAnimName, loops: true);
    }

    void SaveSkins(Action? saved)
    {
        loadingStepwork?.Stop();
        loadingStepwork = Run(Work());

        IEnumerator Work()
        {
            foreach (var person in new[] { headPartnerNpc, backNpc, backPartnerNpc, headNpc }.OfType<DressUpSwitchController>())
                yield return DressUpSkinSaveController.SaveSkin(person, static () => { });
            saved?.Invoke();
        }
    }

    void SetScale(Vector3 scale)
    {
        foreach (var person in (DressUpSwitchController?[])[headNpc, headPartnerNpc])
            person?.Object.LocalScale = scale;
    }
}

/// <summary>The button that turns the character around.</summary>
public sealed class DressUpFlipOverBtnController : BaseStagehandBehaviourController
{
    public StageObject? flipBtn;

    protected override void Enabled() => flipBtn?.OnUpOnceClick((_, _) => this.SendCommand(new DressUpChangeFlipOver()));
}
