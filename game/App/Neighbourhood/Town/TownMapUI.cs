using Casolet.Ui;

namespace Casolet.App;

/// <summary>The buttons of the town map: one returns to the main page, the other opens the in-game phone.</summary>
public sealed class TownMapUI : BaseStagehandBehaviourController
{
    public StageObject? backBtn;
    public StageObject? phoneBtn;

    protected override void Start()
    {
        backBtn?.OnUpOnceClick((_, _) => this.SendEvent<HomeBtnClickEvent>());
        phoneBtn?.OnUpOnceClick((_, _) =>
        {
            CommunityView.Open(source: 2);
            this.Report(new TownMapBvEvent(Behavior: TownMapAction.OpenPhone));
        }, buttonSound: "SFX_Common_UI_PhoneOn");
        CommunityView.TryReopen();
    }
}
