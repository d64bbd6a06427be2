/*
 * Start fills the UI from the visited home's data in OtherHomeModel and connects the buttons; the
 * model must therefore hold that data before Start runs. Each tap on the like button flips the
 * state held there and updates the icon and animation to match. The page from which the visit
 * began decides whether the button for another home appears and which analytics event is reported.
 */
using Casolet.Community;
using Casolet.Config;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>The UI during a visit: the owner's name, and buttons to like the home, to return, and to visit the next home.</summary>
public sealed class OtherHomeUIController : AbstractDataStagehandBehaviourController
{
    public StageObject? backBtn;
    public Text? playerName;
    public StageObject? likeBtn;
    public ElasticScaleAnimation? likeBtnAnimation;

    /// <summary>Shown if the player likes the home.</summary>
    public StageObject? likedIcon;

    /// <summary>Leads to the home of another random player.</summary>
    public StageObject? visitOtherBtn;

    /// <summary>
    /// Clock time when Start ran. GoBack subtracts it and drops the fraction, so a stay of 12.9 is
    /// reported as 12.
    /// </summary>
    double began;

    OtherHomeModel Visit => this.GetModel<OtherHomeModel>();

    EnterSceneSource Source => this.GetSystem<GameSystem>().EnterSceneSource;

    protected override void Start()
    {
        began = Clock.RealTime;
        var visited = Visit.GetOtherHomeData();
        likedIcon?.SetActive(visited.IsLike);
        // An id without a matching name leaves the text unchanged. The font is loaded for the
        // name's own language, which may differ from the player's.
        if (RandomNameConfigTemplateByte.Instance?.Tem(visited.PlayerNameId) is { } name && playerName.Exists())
        {
            playerName.Get<LocaleController>()?.ReloadFontResource(name.Language, force: true);
            playerName.Value = name.name ?? "";
        }
        visitOtherBtn?.SetActive(Source == EnterSceneSource.Community);
        visitOtherBtn?.OnUpOnceClick((_, _) => this.SendCommand(new RandomVisitPostCommand()), buttonSound: "");
        backBtn?.OnUpOnceClick((_, _) => GoBack());
        likeBtn?.OnUpOnceClick((_, _) => Like(), doScale: false);
        // Reads the like state when loading finishes, not when Start runs.
        this.RegisterEvent<LoadingSceneFinishedEvent>(_ => likeBtnAnimation?.PlayElasticScale(!Visit.GetOtherHomeData().IsLike, null, true))
            .DisposeWith(this);
    }

    void GoBack()
    {
        if (Source == EnterSceneSource.TownMap)
            this.Report(new TownMapBvEvent(
                Behavior: TownMapAction.LeaveHome,
                NpcId: Visit.GetOtherHomeData().PlayerId,
                StayTime: (int)(Clock.RealTime - began)));
        this.SendEvent<HomeBtnClickEvent>();
    }

    void Like()
    {
        var visited = Visit.GetOtherHomeData();
        var isLiked = !visited.IsLike;
        likedIcon?.SetActive(isLiked);
        Visit.LikedOtherHome(isLiked);
        // Only a like vibrates, counts for the daily task and makes the characters greet; an
        // unlike just restarts the button's breathing.
        if (isLiked)
        {
            this.SendCommand(new VibrateCommand());
            this.SendCommand(new DailyTaskCommand(TaskType.PraiseHome));
            if (likedIcon.Exists())
                ParticleUtil.PlayParticle("Particles/UI/Gfx_TownMap_Like.blueprint", likedIcon);
            this.SendEvent<OtherHomeLikedEvent>();
            likeBtnAnimation?.CancelBreathSequence();
        }
        else
            likeBtnAnimation?.CreateBreathSequence();
        // For visits from a post, PlayerId holds the post's id, so it is reported as PostId.
        if (Source == EnterSceneSource.Community)
            this.Report(new PhoneBvEvent(
                Behavior: isLiked ? PhoneAction.LikeHome : PhoneAction.UnlikeHome,
                PostType: (int)visited.PostType,
                PostId: visited.PlayerId));
        else if (Source == EnterSceneSource.TownMap)
            this.Report(new TownMapBvEvent(Behavior: isLiked ? TownMapAction.LikeHome : TownMapAction.UnlikeHome, NpcId: visited.PlayerId));
    }
}
