using System.Text.Json;
using Casolet.Base;
using Casolet.Platform.Time;

namespace Casolet.State;

public enum UIState { MoveIn, MoveOut }

/// <summary>Raised every second.</summary>
public readonly record struct PastSecondEvent;

/// <summary>Raised every second while today's sign-in reward can be claimed.</summary>
public readonly record struct SignNewDayComeEvent;

/// <summary>State of the running game that isn't saved, such as the open page, and queries about the player's progress.</summary>
public sealed class GameSystem : AbstractSystem
{
    public const int SignInDays = 7;

    // Characters that a player's name must not contain: space, punctuation (also full-width), double dash and double ellipsis.
    static readonly string[] symbols =
    [
        .. " !\"#$%&'()*+,-./:;<=>?@[\\]^_`{|}~\u3000\u00A5\u00B7\u2019\u201D\u3001\u3002\u300A\u300B\u3010\u3011".Select(static sign => $"{sign}"),
        "\u2014\u2014", "\u2026\u2026",
        .. "\uFF01\uFF03\uFF05\uFF06\uFF08\uFF09\uFF0A\uFF0B\uFF0C\uFF0D\uFF0F\uFF1A\uFF1B\uFF1D\uFF1F\uFF20\uFF5B\uFF5C\uFF5D\uFF5E\uFFE5"
            .Select(static sign => $"{sign}"),
    ];

    TimerTask? mRepeatTask;
    string? _lastPopupSignRewardTime;
    List<string> mDirtyWords = [];

    /// <summary>The previous value of <see cref="EnterSceneSource"/>.</summary>
    public EnterSceneSource LastEnterSceneSource { get; private set; }

    public EnterSceneSource EnterSceneSource
    {
        get;
        set => (LastEnterSceneSource, field) = (field, value);
    }

    /// <summary>Restores the previous value of <see cref="EnterSceneSource"/>. Called when a page couldn't be opened.</summary>
    public void RestoreEnterSceneSource() => EnterSceneSource = LastEnterSceneSource;

    public PageNumber LastGameNumber { get; set; } = PageNumber.None;

    public PageDescription Page { get; set; } = PageDescription.None;

    public PageNumber CurRunGameNumber => Page.Number;

    /// <summary>The page to which the back button leads: the previous page, or the main page if there is none or it was the welcome page.</summary>
    public PageNumber BackButtonPage => LastGameNumber is PageNumber.None or PageNumber.P000Welcome ? PageNumber.P001Main : LastGameNumber;

    /// <summary>Whether the game is changing to another page.</summary>
    public bool IsLoading { get; set; }

    /// <summary>Change this with <c>LoadingScene.SetPageChangeWaitFlag</c>, which also logs the new value.</summary>
    public PageChangeState LoadingSceneWaitFlag { get; set; } = PageChangeState.Ready;

    public BindableProperty<UIState> MainUIState { get; } = new();

    public BindableProperty<UIState> MainLeftTopUIState { get; } = new();

    public GameCharacterName MatchGameCharacterName { get; set; } = GameCharacterName.Npc_Claire;

    /// <summary>Text key of a message that the next page shows when it opens. Null for none.</summary>
    public string? CashTipStr { get; set; }

    public int LoginOnlineRewardCount { get; set; }

    public bool HasShowSignReward { get; set; }

    public bool IsFirstLaunchDressUp { get; set; }

    /// <summary>Words that a player's name must not contain.</summary>
    public IReadOnlyList<string> DirtyWords => mDirtyWords;

    public IReadOnlyList<string> mSpecialSymbol => symbols;

    GameModel Progress => this.GetModel<GameModel>();

    /// <summary>Despite its name, true until the player is asked to rate the game for the first time.</summary>
    public bool HasShowFirstTimeRating => Progress.ShowFirstTimeRating == 0;

    public bool HasGetAllSignReward => Progress.SignDays >= SignInDays;

    public bool HasGetTodaySignReward => Progress.LastSignTime.Value == TimeUtil.GetYearMonthDay();

    public static bool IsNpc(GameCharacterName npcName) => npcName is GameCharacterName.Main or GameCharacterName.Follower;

    public static bool IsPet(GameCharacterName npcName) => GameConst.PetList.Contains(npcName);

    public static bool IsPet(string? npcName) => Enum.TryParse<GameCharacterName>(npcName, out var name) && IsPet(name);

    public void UpdateLastPageNumber() => LastGameNumber = CurRunGameNumber;

    public bool IsUnlockedRoom(string roomKey) => Progress.UnlockedRoomKey?.Contains(roomKey) == true;

    public int GetOnlineRewardCount(string ymd) => Progress.OnlineRewardCount?.GetValueOrDefault(ymd) ?? 0;

    public void AddOnlineRewardCount(string ymd)
    {
        var counts = Progress.OnlineRewardCount ??= [];
        counts[ymd] = counts.GetValueOrDefault(ymd) + 1;
        Progress.Save();
    }

    /// <summary>
    /// Counts the gifts that the player collects on the main page in one day, except the first one. The higher the count, the longer the next one
    /// takes.
    /// </summary>
    public void AddMainSceneOnlineGetCount()
    {
        var progress = Progress;
        if (progress.IsGetFirstSceneOnline)
            progress.MainSceneOnlineGetCount++;
        var today = TimeUtil.GetYearMonthDay();
        if (progress.MainSceneOnlineLastTime != today)
            (progress.MainSceneOnlineLastTime, progress.MainSceneOnlineGetCount) = (today, 0);
        progress.IsGetFirstSceneOnline = true;
        progress.Save();
    }

    public bool ContainWillShowUnlockRoomKey(string roomKey) => Progress.WillShowUnlockRoomKey?.Contains(roomKey) == true;

    public void AddWillShowUnlockRoomKey(string roomKey)
    {
        if (ContainWillShowUnlockRoomKey(roomKey))
            return;
        (Progress.WillShowUnlockRoomKey ??= []).Add(roomKey);
        Progress.Save();
    }

    public void RemoveWillShowUnlockRoomKey(string roomKey)
    {
        if (Progress.WillShowUnlockRoomKey?.Remove(roomKey) == true)
            Progress.Save();
    }

    protected override void OnInit()
    {
        mRepeatTask = Engine.Timer.Every(1, NotifyIfDailyRewardIsDue);
        BindSettings(this.GetModel<SettingModel>());
        mDirtyWords = ParseDirtyWords(ResourceUtil.LoadAsset<TextAsset>("Common/dirtywords.json")?.Text);
        StepworkManager.Instance.DoAction(SendEventEverySecond());
    }

    protected override void OnReset() => mRepeatTask?.Cancel();

    void BindSettings(SettingModel settings)
    {
        settings.IsOnMusic.RegisterAndCallNow(static isOn => SoundManager.ExecuteEvent(isOn ? "UnMuteBGM" : "MuteBGM"));
        settings.IsOnSound.RegisterAndCallNow(static isOn => SoundManager.ExecuteEvent(isOn ? "UnMuteOther" : "MuteOther"));
        settings.IsOnMusic.Register(isOn => this.Report(new SettingBvEvent(Behavior: SettingAction.SwitchMusic, State: isOn ? "1" : "0")));
        settings.IsOnSound.Register(isOn => this.Report(new SettingBvEvent(Behavior: SettingAction.SwitchSound, State: isOn ? "1" : "0")));
        settings.IsOnShake.Register(isOn => this.Report(new SettingBvEvent(Behavior: SettingAction.SwitchVibration, State: isOn ? "1" : "0")));
        settings.Language.Register(language => this.Report(new SettingBvEvent(Behavior: SettingAction.ChangeLanguage, Language: language ?? "")));
    }

    void NotifyIfDailyRewardIsDue()
    {
        // Wait for the time server, because the device's date may be wrong.
        if (!ServerTime.IsDateReady || HasGetAllSignReward || HasGetTodaySignReward)
            return;
        var today = TimeUtil.GetYearMonthDay();
        if (today != _lastPopupSignRewardTime)
        {
            _lastPopupSignRewardTime = today;
            HasShowSignReward = false;
        }
        this.SendEvent<SignNewDayComeEvent>();
    }

    IEnumerator SendEventEverySecond()
    {
        while (true)
        {
            this.SendEvent<PastSecondEvent>();
            yield return G.OneSecond;
        }
    }

    static List<string> ParseDirtyWords(string? json)
    {
        try
        {
            return json == null ? [] : JsonSerializer.Deserialize<List<string>>(json) ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }
}
