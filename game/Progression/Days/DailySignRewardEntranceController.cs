using Casolet.State;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>The main page's button for the sign-in rewards. Hidden once all rewards are claimed.</summary>
public sealed class DailySignRewardEntranceController : BaseStagehandBehaviourController
{
    public StageObject? mRedDot;

    protected override void Created()
    {
        var progress = this.GetModel<GameModel>();
        progress.LastSignTime.RegisterAndCallNow(_ => mRedDot?.SetActive(!this.GetSystem<GameSystem>().HasGetTodaySignReward)).DisposeWith(this);
        progress.SignDays.RegisterAndCallNow(days =>
        {
            if (days >= GameSystem.SignInDays)
                Object.SetActive(false);
        }).DisposeWith(this);
        this.RegisterEvent<SignNewDayComeEvent>(_ => mRedDot?.SetActive(true)).DisposeWith(this);
        Object.OnUpOnceClick((_, _) =>
        {
            this.Report(new MainButtonBvEvent(ButtonId: MainButton.SignIn));
            PopupFactory.CreateAndPopup<PopupDailySignRewardController>();
        });
    }
}
