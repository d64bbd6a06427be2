/*
 * Gathers small commands through which pages change settings, counters and the state of the run,
 * with the events some of them send and a query for the time played. The commands work in three
 * ways: they change a model and save it, hand the work to a system, or send an event for listeners
 * to act on. Where a model is saved, the change must come first, or the stored data would lack it.
 * The page commands depend on each other through GameSystem: unloading a page records it as the
 * last one, which the count of returns to the main page reads later.
 */
using Casolet.Base;
using Casolet.Characters;
using Casolet.Engine;
using Casolet.Launcher;
using Casolet.Platform;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>
/// Carries no language. LanguageChangedCommand sends it after storing the choice, so listeners can
/// read it from SettingModel.
/// </summary>
public readonly record struct LanguageChangedEvent;

/// <summary>Lets all buttons and lists hear the pointer, or none.</summary>
public readonly record struct EventSystemControlEvent(bool Enable);

public readonly record struct SetCameraEnableEvent(bool Enable);

public readonly record struct CameraSizeEvent(float Size);

public sealed class LanguageChangedCommand(VTLanguage language) : Command
{
    protected override void OnExecute()
    {
        var settings = this.GetModel<SettingModel>();
        settings.Language.Value = $"{language}";
        settings.Save();
        // A second copy under its own key, besides the one in SettingModel. Both must be written
        // together, or they would name different languages.
        KeyValueSettings.Set("GameLanguage", $"{language}");
        // The program's own questions and tips follow too.
        this.GetSystem<LaunchLocaleSystem>().LoadLocaleConfig();
        // Sent last, so that listeners find the new language stored and the launcher's texts
        // reloaded.
        this.SendEvent<LanguageChangedEvent>();
    }
}

public sealed class MainPlayerNameChangedCommand(string newName) : Command
{
    protected override void OnExecute()
    {
        var player = this.GetModel<PlayerModel>();
        player.MainPlayerName.Value = newName;
        player.Save();
    }
}

/// <summary>Turns a setting round and keeps it.</summary>
public abstract class SettingSwitchCommand(Func<SettingModel, BindableProperty<bool>> setting) : Command
{
    /// <summary>
    /// The function picks the property itself and not its current value, so the assignment below
    /// reaches the model. Subclasses differ only in the property they pick.
    /// </summary>
    protected override void OnExecute()
    {
        var settings = this.GetModel<SettingModel>();
        var value = setting(settings);
        value.Value = !value.Value;
        settings.Save();
    }
}

public sealed class SoundMusicChangedCommand() : SettingSwitchCommand(static settings => settings.IsOnMusic);

public sealed class SoundSfxChangedCommand() : SettingSwitchCommand(static settings => settings.IsOnSound);

public sealed class ShakeChangedCommand() : SettingSwitchCommand(static settings => settings.IsOnShake);

/// <summary>A short pulse that the hand feels, if the settings allow it.</summary>
public sealed class VibrateCommand(int type) : Command
{
    /// <summary>
    /// Uses feedback type 2 if the caller names none.
    /// </summary>
    public VibrateCommand() : this(2) { }

    protected override void OnExecute()
    {
        if (this.GetModel<SettingModel>().IsOnShake)
            VTNative.Instance.PlayUIImpactFeedback(type);
    }
}

/// <summary>Why a video is played.</summary>
public enum RewardedVideoSource
{
    /// <summary>
    /// The order matters, because RewardedVideoPlayCommand passes the position on as text:
    /// DailySign is "5". A new source belongs at the end, since one in between would shift the
    /// numbers after it.
    /// </summary>
    None, UnlockDressUp, UnlockCasolet, MainAd, MainOnline, DailySign, PetGet,
    MarchTaskGetAward, FreeDiamond, VoteTicket, AdsDiamond, DressUpStoreAds, DecorStoreAds,
}

public sealed class RewardedVideoPlayCommand(RewardedVideoSource source, string? itemKey = null) : Command
{
    protected override void OnExecute() => this.GetSystem<AdsSystem>().ShowRewardedVideo($"{(int)source}", itemKey);
}

public sealed class RewardedVideoNotReadyCommand : Command
{
    protected override void OnExecute() => this.SendCommand(new CommonTipCommand("Common_Network004"));
}

/// <summary>Counts the videos of a source, day by day.</summary>
public sealed class RewardAdCountTodayAddCommand(string rewardedVideoSource) : Command
{
    protected override void OnExecute()
    {
        var progress = this.GetModel<GameModel>();
        // Creates the table on first use and stores it in the saved data, so that the count below
        // isn't lost.
        var counts = progress.SerializerData.GetFreeCountPerDay ??= [];
        // The day is part of the key, so a new day begins at 0 without a reset. Entries of earlier
        // days aren't removed here.
        var key = $"{rewardedVideoSource}_{TimeUtil.GetYearMonthDay()}";
        counts[key] = counts.GetValueOrDefault(key) + 1;
        progress.Save();
    }
}

/// <summary>Counts how often the player came back from the main page.</summary>
public sealed class MainSceneBackCountAddCommand : Command
{
    protected override void OnExecute()
    {
        // Coming from the welcome page is the start of the game and not a return, so it isn't
        // counted.
        if (this.GetSystem<GameSystem>().LastGameNumber == PageNumber.P000Welcome)
            return;
        var progress = this.GetModel<GameModel>();
        progress.SerializerData.BackMainSceneCount++;
        progress.Save();
    }
}

/// <summary>A page has begun.</summary>
public sealed class SceneLoadedCommand(PageNumber pageNumber) : Command
{
    protected override void OnExecute()
    {
        // Set before the two resets, so that code they run already sees the new page as the
        // current one.
        this.GetSystem<GameSystem>().CurRunGameNumber = pageNumber;
        this.GetSystem<CharacterFsmSystem>().ResetCharacter();
        this.GetSystem<MainRandomEventSystem>().ResetData();
    }
}

public sealed class SceneUnLoadedCommand(PageNumber pageNumber) : Command
{
    /// <summary>
    /// Must run before MainSceneBackCountAddCommand, which would otherwise judge by an older page.
    /// </summary>
    protected override void OnExecute() => this.GetSystem<GameSystem>().LastGameNumber = pageNumber;
}

public sealed class SetCameraSizeCommand(float size) : Command
{
    protected override void OnExecute() => this.SendEvent(new CameraSizeEvent(size));
}

public sealed class SetCameraStateCommand(bool enable) : Command
{
    protected override void OnExecute() => this.SendEvent(new SetCameraEnableEvent(enable));
}

public sealed class SetTriggerStateCommand(bool enable) : Command
{
    protected override void OnExecute()
    {
        // Both events carry the same flag, so pointer input and camera are switched together.
        // SetCameraStateCommand switches the camera alone.
        this.SendEvent(new EventSystemControlEvent(enable));
        this.SendEvent(new SetCameraEnableEvent(enable));
    }
}

/// <summary>A spark where the player has tapped.</summary>
public sealed class ScreenClickParticlePlayCommand(Camera camera, StageObject? particleParent) : Command
{
    protected override void OnExecute()
    {
        // Falls back to the object "NetworkUI" if no parent is given, and shows nothing if that is
        // missing too. Z is set to 0 because the converted pointer position may have another
        // depth.
        if ((particleParent ?? Engine.Pages.Find("NetworkUI")) is { } parent)
            ParticleUtil.PlayParticle("Particles/UI/Common/Gfx_Common_Click.blueprint", parent, false, camera.ScreenToWorld(Input.MousePosition) with { Z = 0 });
    }
}

/// <summary>Adds to the time that the player has spent in the game.</summary>
public sealed class GameTimeAddCommand(float seconds) : Command
{
    /// <summary>
    /// Shared with GamePlayTimeQuery, so that reading and writing use the same key.
    /// </summary>
    internal const string StoredTime = "GamePlayTime";

    /// <summary>
    /// Expects the seconds since the last call and not a total: with 120 stored, 30 gives 150. The
    /// first call starts from 0.
    /// </summary>
    protected override void OnExecute() => KeyValueSettings.Set(StoredTime, KeyValueSettings.Get(StoredTime, 0f) + seconds);
}

/// <summary>Seconds.</summary>
public sealed class GamePlayTimeQuery : Query<float>
{
    protected override float OnDo() => KeyValueSettings.Get(GameTimeAddCommand.StoredTime, 0f);
}

/// <summary>The main page's gift begins to wait again.</summary>
public sealed class MainOnlineResetTimeCommand : Command
{
    protected override void OnExecute()
    {
        var progress = this.GetModel<GameModel>();
        // Stores the present moment as the new start of the wait, and saves it so that the wait
        // outlasts a restart.
        progress.SerializerData.LastMainOnlineTime = TimeUtil.GetTimeStamp();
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
        // Raises two counts: one under today's date, and LoginOnlineRewardCount, which has no
        // date.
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
