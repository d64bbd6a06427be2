using Casolet.State;

namespace Casolet.Progression;

/// <summary>Claims the next daily reward, or the next two if the player has watched a video ad.</summary>
public sealed class DailySignRewardSetClaimCommand(bool mIsRv) : Command
{
    protected override void OnExecute()
    {
        var run = this.GetSystem<GameSystem>();
        // Today's reward may have been claimed since the window was opened.
        if (run.HasGetTodaySignReward || run.HasGetAllSignReward)
            return;
        var progress = this.GetModel<GameModel>();
        var claimed = progress.SignDays.Value;
        var count = Math.Min(mIsRv ? 2 : 1, GameSystem.SignInDays - claimed);
        var gifts = this.SendQuery(new SignInRewardsQuery()).Skip(claimed).Take(count).Select(static row => row.ToItem()).ToList();
        using (ArchiveManager.BeginCombinedSave())
        {
            progress.LastSignTime.Value = TimeUtil.GetYearMonthDay();
            for (var way = 1; way <= count; way++)
                this.Report(new CheckInBvEvent(Behavior: 1, CheckInType: 1, CheckInCount: claimed + way, CheckInWay: way));
            if (!mIsRv)
                this.SendCommand(new InterstitialPlayCommand(InterstitialSource.SignInGetRewardWithoutRV));
            progress.SignDays.Value = claimed + count;
            for (var i = 0; i < gifts.Count; i++)
                this.Report(GetResourceBvEvent.Of(gifts[i], i == 0 ? RewardResourceSource.LoginRewards : RewardResourceSource.AdLoginRewards));
            progress.Save();
            this.SendCommand(new PopupShowGetItemListCommand(gifts));
        }
    }
}
