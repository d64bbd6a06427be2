using System.Collections;

namespace Casolet.Platform;

public enum MainlandIPCheckStatus { NotChecked, Pass, NotPass, Checking }

public readonly record struct CheckNetworkAvailableStartEvent;

public readonly record struct CheckNetworkAvailableEndEvent(bool isNetworkAvailable);

/// <summary>Uses web requests to check whether the network is available and in which region the device is.</summary>
public sealed class NetworkSystem : AbstractSystem
{
    const int ProbeTimeoutSeconds = 5;
    const int RegionRequestTimeoutSeconds = 10;
    const int BaseRetrySeconds = 30;

    readonly Queue<Action<bool>> checkIsNetworkAvailableCallbacks = new();
    bool isCheckingLocalNetwork;

    public bool isCheckingNetworkAvailable { get; private set; }
    public MainlandIPCheckStatus mainlandIPCheckStatus { get; private set; }
    public bool isStartCheckMainlandIP { get; private set; }
    public int mainlandIPCheckTimes { get; private set; }
    public bool isLocalAreaNetwork { get; private set; }

    protected override void OnReset() => checkIsNetworkAvailableCallbacks.Clear();

    public static IEnumerator TryConnect(string url, Action<bool> onFinished)
    {
        using var request = WebRequest.Get(url, ProbeTimeoutSeconds);
        yield return request.Send();
        onFinished(request.IsSuccess);
    }

    /// <summary>
    /// Checks the network connection. If a check is already running, waits for its result. Callbacks run in the order of the calls.
    /// </summary>
    public IEnumerator CheckIsNetworkAvailable(Action<bool>? onFinished)
    {
        if (onFinished != null)
            checkIsNetworkAvailableCallbacks.Enqueue(onFinished);
        if (isCheckingNetworkAvailable)
        {
            yield return Wait.Until(() => !isCheckingNetworkAvailable);
            yield break;
        }
        isCheckingNetworkAvailable = true;
        this.SendEvent<CheckNetworkAvailableStartEvent>();
        yield return TryConnect(NetworkSettings.Instance.probeUrl, isAvailable =>
        {
            this.SendEvent(new CheckNetworkAvailableEndEvent(isAvailable));
            while (checkIsNetworkAvailableCallbacks.TryDequeue(out var callback))
                callback(isAvailable);
        });
        isCheckingNetworkAvailable = false;
    }

    public IEnumerator CheckIsLocalAreaNetwork()
    {
        if (isCheckingLocalNetwork)
        {
            yield return Wait.Until(() => !isCheckingLocalNetwork);
            yield break;
        }
        isCheckingLocalNetwork = true;
        var isAvailable = false;
        yield return CheckIsNetworkAvailable(answer => isAvailable = answer);
        if (isAvailable)
            yield return TryConnect(NetworkSettings.Instance.localAreaUrl, answer => isLocalAreaNetwork = answer);
        isCheckingLocalNetwork = false;
    }

    public IEnumerator CheckMainlandIP4GooglePlay(bool mainlandForceQuitGame)
    {
        isStartCheckMainlandIP = true;
        if (mainlandIPCheckStatus == MainlandIPCheckStatus.Checking)
        {
            yield return Wait.Until(() => mainlandIPCheckStatus != MainlandIPCheckStatus.Checking);
            yield break;
        }
        if (VTNative.Instance.GetChannelName() != "GOOGLE_PLAY")
        {
            mainlandIPCheckStatus = MainlandIPCheckStatus.Pass;
            yield break;
        }
        if (mainlandIPCheckStatus != MainlandIPCheckStatus.NotChecked)
            yield break;
        mainlandIPCheckStatus = MainlandIPCheckStatus.Checking;
        using var request = WebRequest.Get(NetworkSettings.Instance.regionUrl, RegionRequestTimeoutSeconds);
        yield return request.Send();
        if (request.IsSuccess)
        {
            this.LogInformation($"Mainland IP Checker Success : {request.Text}");
            mainlandIPCheckStatus = request.Text == "2" ? MainlandIPCheckStatus.NotPass : MainlandIPCheckStatus.Pass;
            if (mainlandForceQuitGame && mainlandIPCheckStatus == MainlandIPCheckStatus.NotPass)
                VTNative.Instance.CallAction_Void_Callback(VTNativeAction.ACTION_VOID_CALLBACK_DIALOG_OK, -1,
                    "错误|本应用暂不支持在中国大陆地区使用", static (_, _) => Stage.Quit());
            yield break;
        }
        this.LogInformation($"Mainland IP Checker Failed : {request.Error ?? "No Error Info"}");
        mainlandIPCheckStatus = MainlandIPCheckStatus.NotChecked;
        Coroutines.Run(Retry(mainlandForceQuitGame));
    }

    IEnumerator Retry(bool mainlandForceQuitGame)
    {
        mainlandIPCheckTimes++;
        yield return Wait.Seconds(BaseRetrySeconds * Math.Pow(2, mainlandIPCheckTimes));
        yield return CheckMainlandIP4GooglePlay(mainlandForceQuitGame);
    }
}

public sealed class CheckNetworkAvailableCommand : Command
{
    protected override void OnExecute() => Coroutines.Run(this.GetSystem<NetworkSystem>().CheckIsNetworkAvailable(null));
}

/// <summary>Checks whether the player is in mainland China. Does nothing if the check has already started.</summary>
public sealed class CheckMainlandIP4GooglePlayCommand(bool mainlandForceQuitGame) : Command
{
    protected override void OnExecute()
    {
        var network = this.GetSystem<NetworkSystem>();
        if (!network.isStartCheckMainlandIP)
            Coroutines.Run(network.CheckMainlandIP4GooglePlay(mainlandForceQuitGame));
    }
}
