using Casolet.Assets;
using Casolet.Launcher;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.State;

namespace Casolet.App;

/// <summary>Initializes the game and opens the welcome page.</summary>
public sealed class GameLaunchBlueprint : AbstractDataStagehandBehaviourController
{
    protected override void Start()
    {
        SoundManager.ResetVtSoundResources();
        Run(OpenFirstPage());
    }

    IEnumerator OpenFirstPage()
    {
        yield return InitSingleStepwork();
        // Opening the first page destroys this object and stops its routines, so this line is only reached after an error.
        HotUpdateUtil.ShowStartError();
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
        LoadingTime.Report(LoadingTime.LaunchLoadingType, HybridLauncherController.LaunchStartTime);

        var code = EErrorCode.None;
        yield return AddressableHelper.LoadSceneAsync(nameof(PageNumber.P000Welcome), ended => code = ended);
        if (code != EErrorCode.None)
            HotUpdateUtil.ShowHotUpdateError((int)code, false, null);
    }
}

/// <summary>
/// The first command that is sent when the game starts. It only exists to make <c>Casolet.Interface</c> initialize all models and systems.
/// </summary>
public sealed class LaunchCommand : Command
{
    protected override void OnExecute() => this.LogInformation(nameof(LaunchCommand));
}

/// <summary>Deletes all data of the player and quits the game. Only for developers.</summary>
public sealed class GameDataClearCommand : Command
{
    protected override void OnExecute()
    {
        Casolet.isReady = false;
        // Stop analytics first. Its background thread would otherwise write files again after the data was deleted.
        this.GetSystem<BrimvaleSystem>().SetSystemEnabled(false);
        PlayerDataFolder.DeletesDataOnExit = true;
        Stage.Quit();
    }
}
