using Casolet.Platform;

namespace Casolet.Library.Tests.Platform;

public sealed class AdvertTests : IPlatformServices, IDisposable
{
    string isReady = "";

    public AdvertTests() => VTNative.Host = this;

    public void Dispose() => VTNative.Host = null;

    void IPlatformServices.Send(int action, string parameter)
    {
        if (action == VTNativeAction.ACTION_VOID_REWARDEDVIDEO_PLAY)
            Engine.Timer.RunInNextFrame(static () =>
            {
                VTNative.Instance.Native_Callback($"1#$#Films#$#{VTNativeAction._ACTION_VOID_CALLBACK_REWARDEDVIDEO_REWARD}");
                VTNative.Instance.Native_Callback($"1#$#Films#$#{VTNativeAction._ACTION_VOID_CALLBACK_REWARDEDVIDEO_STOP}");
            });
    }

    string IPlatformServices.Ask(int action, string parameter) => action == VTNativeAction.ACTION_RETSTR_REWARDEDVIDEO_IS_READY ? isReady : "";

    void IPlatformServices.SendWithCallback(int action, int callbackTag, string parameter) { }

    [Theory]
    [InlineData("1", true, AdsFailReason.None)]
    [InlineData("0", false, AdsFailReason.NotReady)]
    public void Rewarded_video_ends_with_its_reward_if_one_is_ready(string ready, bool isRewarded, AdsFailReason problem)
    {
        isReady = ready;
        var ends = new List<RewardedVideoCloseEvent>();
        using var end = Architecture.Current.RegisterEvent<RewardedVideoCloseEvent>(ends.Add);
        Architecture.Current.GetSystem<AdsSystem>().ShowRewardedVideo("Gift");
        Stage.Step(.1);
        Stage.Step(.1);
        Assert.Equal([new("Gift", isRewarded, problem)], ends);
    }
}
