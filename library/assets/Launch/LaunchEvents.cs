namespace Casolet.Assets;

public static class LaunchEvents
{
    public enum Step { Awake, Start }

    public enum Detail
    {
        CheckAvailableSpace,
        LoadLocalMainManifests,
        LoadAwakeAssetBundles,
        AppVersionUpdateCheck,
        VerifyWithServer,
        LoadDheDlls,
        LoadStartAssetBundles,
    }

    public readonly record struct DetailFinishEvent(Detail detail);

    public readonly record struct SucceedEvent(Step step);

    public readonly record struct ProgressEvent(Step step, float progress);

    public readonly record struct FailedEvent(EErrorCode errorCode, bool retryable, Action? retryAction);

    public readonly record struct OptionalUpdateEvent(Action continueAction, string updateBonusText);

    public readonly record struct ForceUpdateEvent(string updateBonusText);
}
