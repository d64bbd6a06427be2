using System.Collections;
using Casolet.Assets;
using Casolet.Engine;
using Casolet.Launcher;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.State;

namespace Casolet.App;

/// <summary>Builds the game and opens its first page.</summary>
public sealed class GameLaunchBlueprint : AbstractDataStagehandBehaviourController
{
    protected override IEnumerator? Start()
    {
        SoundManager.ResetVtSoundResources();
        yield return InitSingleStepwork();
    }

    public IEnumerator InitSingleStepwork()
    {
        VTNative.Instance.Start(Common.GetPackageName());
        Casolet.Interface.SendCommand(new LaunchCommand());
        yield return Wait.Until(static () => Casolet.isReady);
        VTNative.Instance.StartBanner();
        this.GetSystem<GameSystem>().LastGameNumber = PageNumber.None;
        this.SendCommand(new DailyTaskCommand(TaskType.LoginGame));
        this.GetSystem<AdsSystem>().SetAsFamilyProject();
        LoadingTime.Report(LoadingTime.Launch, HybridLauncherController.LaunchStartTime);

        var code = EErrorCode.None;
        yield return AddressableHelper.LoadSceneAsync(nameof(PageNumber.P000Welcome), ended => code = ended);
        if (code != EErrorCode.None)
            HotUpdateUtil.ShowHotUpdateError((int)code, false, null);
    }
}

/// <summary>The first one to be sent: it brings the container to life.</summary>
public sealed class LaunchCommand : Command
{
    protected override void OnExecute() => this.LogInformation(nameof(LaunchCommand));
}

/// <summary>Takes back all that is stored and ends the program: for developers.</summary>
public sealed class GameDataClearCommand : Command
{
    protected override void OnExecute()
    {
        Casolet.isReady = false;
        // It writes beside the game, until the very end.
        this.GetSystem<BrimvaleSystem>().SetSystemEnabled(false);
        PlayerFolder.ClearsAtEnd = true;
        Stage.Quit();
    }
}
