namespace Casolet.State;

/// <summary>Adds to the time that the player has spent in the game.</summary>
public sealed class GameTimeAddCommand(float seconds) : Command
{
    internal const string PlayTimeKey = "GamePlayTime";

    protected override void OnExecute() => KeyValueSettings.Set(PlayTimeKey, KeyValueSettings.Get(PlayTimeKey, 0f) + seconds);
}

/// <summary>Query for the total time that the player has spent in the game, in seconds.</summary>
public sealed class GamePlayTimeQuery : Query<float>
{
    protected override float OnDo() => KeyValueSettings.Get(GameTimeAddCommand.PlayTimeKey, 0f);
}

/// <summary>Restarts the countdown to the next gift on the main page.</summary>
public sealed class MainOnlineResetTimeCommand : Command
{
    protected override void OnExecute()
    {
        var progress = this.GetModel<GameModel>();
        progress.LastMainOnlineTime = TimeUtil.GetTimeStamp();
        progress.Save();
    }
}

public sealed class MainSceneOnlineGetCountAddCommand : Command
{
    protected override void OnExecute() => this.GetSystem<GameSystem>().AddMainSceneOnlineGetCount();
}

public sealed class MainSceneOnlineGetCountCurrentDayAddCommand : Command
{
    protected override void OnExecute()
    {
        var run = this.GetSystem<GameSystem>();
        run.AddOnlineRewardCount(TimeUtil.GetYearMonthDay());
        run.LoginOnlineRewardCount++;
    }
}

public sealed class WillShowUnlockRoomKeyAddCommand(string roomKey) : Command
{
    protected override void OnExecute() => this.GetSystem<GameSystem>().AddWillShowUnlockRoomKey(roomKey);
}

public sealed class WillShowUnlockRoomKeyRemoveCommand(string roomKey) : Command
{
    protected override void OnExecute() => this.GetSystem<GameSystem>().RemoveWillShowUnlockRoomKey(roomKey);
}
