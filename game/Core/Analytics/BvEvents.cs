using System.Globalization;
using System.Text.Json;

namespace Casolet.Core;

/// <summary>Analytics event for a sign-in reward that the player claims.</summary>
public sealed record CheckInBvEvent(int Behavior, int CheckInType, int CheckInCount, int CheckInWay)
    : BvEvent("checkIn", Behavior, CheckInType, CheckInCount, CheckInWay);

/// <summary>Analytics event for an action on the decorating page.</summary>
public sealed record DecorsBvEvent(int Type, int Source, string? RoomId, string? BtnId, string? ItemType, string? ItemKey, string? Items)
    : BvEvent("decor", Type, Source, RoomId, BtnId, ItemType, ItemKey, Items);

/// <summary>Analytics event for items, diamonds, experience or tickets that the player receives.</summary>
public sealed record GetResourceBvEvent(
    int ResourceType, string ResourceId, int GetCount, int CurrentCount, RewardResourceSource SourceGet, string SourceGetEx)
    : BvEvent("getResource", ResourceType, ResourceId, GetCount, CurrentCount, $"{SourceGet}", SourceGetEx)
{
    /// <summary>Creates the analytics event for a piece of furniture, a garment or a pet that the player has received.</summary>
    public static GetResourceBvEvent Of(GetItemData item, RewardResourceSource source, bool isPet = false, string sourceDetails = "") =>
        Of(isPet ? RewardResourceType.Pet : Common.GetRewardResourceType(item), 1, 1, source, Common.GetRewardResourceId(item), sourceDetails);

    /// <summary>Creates the analytics event for diamonds or other resources that the player has received.</summary>
    /// <param name="now">The player's new total of this resource.</param>
    public static GetResourceBvEvent Of(
        RewardResourceType type, int count, int now, RewardResourceSource source, string id = "1", string sourceDetails = "") =>
        new((int)type, id, count, now, source, sourceDetails);
}

/// <summary>Analytics event for a character that the player taps, drags or talks to.</summary>
public sealed record InteractBvEvent(CharacterAction Behavior, string? CharacterName, string InteractId = "", string ItemId = "")
    : BvEvent("interact", (int)Behavior, CharacterName, InteractId, ItemId);

public sealed record MainButtonBvEvent(MainButton ButtonId, int PackID = 0) : BvEvent("mainButton", (int)ButtonId, PackID);

/// <summary>Analytics event for the end of a match task, in which the player furnishes a friend's room.</summary>
public sealed record MatchTaskEndBvEvent(
    string? Key, int CostTime, int EndType = 0, string? SelectItem = null, string? SelectBubbleCount = null, string? SelectItemCount = null)
    : BvEvent("matchEnd", Key, CostTime, EndType, SelectItem, SelectBubbleCount, SelectItemCount);

/// <summary>Analytics event for pressing a button while furnishing a friend's room.</summary>
public sealed record MatchTaskBvEvent(string? Key, MatchTaskAction Type, int Stage) : BvEvent("matchTask", Key, (int)Type, Stage);

public sealed record MatchTaskStartBvEvent(string? Key, int Source) : BvEvent("matchStart", Key, Source);

/// <summary>Analytics event for a tutorial step that is shown or completed.</summary>
public sealed record NewGuideBvEvent(GuideAction Behavior, int GuideType, string StepId = "")
    : BvEvent("newGuide", (int)Behavior, GuideType, StepId);

/// <summary>Analytics event for the gift box on the main page.</summary>
public sealed record OnlineRewardBvEvent(string? Behavior, int GetCount, int LoginGetCount)
    : BvEvent("onlineReward", Behavior, GetCount, LoginGetCount);

/// <summary>Analytics event for a post that the player creates.</summary>
public sealed record PostBvEvent(int Behavior, int PostSource, int PostType, int PostId)
    : BvEvent("post", Behavior, PostSource, PostType, PostId);

/// <summary>Analytics event for diamonds or tickets that the player spends.</summary>
public sealed record UseResourceBvEvent(
    int ResourceType, string ResourceId, int UseCount, int CurrentCount, RewardResourceSource SourceUse, string SourceUseEx = "")
    : BvEvent("useResource", ResourceType, ResourceId, UseCount, CurrentCount, $"{SourceUse}", SourceUseEx)
{
    /// <param name="now">The amount that the player has left.</param>
    public static UseResourceBvEvent Of(RewardResourceType type, int count, int now, RewardResourceSource use, string id = "1") =>
        new((int)type, id, count, now, use);
}

/// <summary>Analytics event for an action in a contest.</summary>
public sealed record CompetitionBvEvent(
    ContestAction Behavior, int AwardId = 0, int CompetitionType = 0, int CompetitionID = 0, int EnterSource = 0, string? CompetitionData = null)
    : BvEvent("competition", (int)Behavior, FormatOrEmpty(AwardId), FormatOrEmpty(CompetitionType), FormatOrEmpty(CompetitionID),
        FormatOrEmpty(EnterSource), CompetitionData);

/// <summary>Analytics event for an action on the in-game phone.</summary>
public sealed record PhoneBvEvent(
    PhoneAction Behavior, int EnterSource = 0, int PostType = 0, int PostId = 0, string? StayTime = null, string? LoadingTime = null)
    : BvEvent("phone", (int)Behavior, FormatOrEmpty(EnterSource), FormatOrEmpty(PostType), FormatOrEmpty(PostId), StayTime, LoadingTime);

public sealed record TownMapBvEvent(TownMapAction Behavior, int NpcId = 0, int StayTime = 0, int EnterSource = 0, string? LoadingTime = null)
    : BvEvent("townMap", (int)Behavior, FormatOrEmpty(NpcId), FormatOrEmpty(StayTime), FormatOrEmpty(EnterSource), LoadingTime);

/// <param name="GameTime">Total play time so far, in seconds.</param>
public sealed record LevelUpBvEvent(float GameTime, int CurrentDiamondCount)
    : BvEvent("levelUp", GameTime.ToString(CultureInfo.InvariantCulture), CurrentDiamondCount);

/// <summary>Analytics event for daily tasks, for example when the player opens the list of tasks, completes a task or claims a reward.</summary>
public sealed class DailyTaskBvEvent(DailyTaskAction enterBehaviorType, string taskId, int getRewardType) : IClBvEvent
{
    public string GetEventName() => "task";

    public object?[] GetParam() =>
        enterBehaviorType == DailyTaskAction.OpenList ? ["1", "", ""] : [$"{(int)enterBehaviorType}", $"{getRewardType}", taskId];
}

/// <summary>An entry in the item list of the analytics event "decor": the item's type and key.</summary>
public sealed record DecorsBvJsonData(string? v5, string? v6)
{
    public static string Write(IEnumerable<DecorsBvJsonData> items) => JsonSerializer.Serialize(items);
}

/// <summary>An entry in the clothes list of the analytics event "dressup": character, type, key, color and pet.</summary>
public sealed record DressUpBvJsonData(string? v3, string? v5, string? v6, string? v7, string? v8)
{
    public static string Write(IEnumerable<DressUpBvJsonData> items) => JsonSerializer.Serialize(items);
}

public sealed record LoadingBvEvent(int LoadingTime, int LoadingType, int LoadingTime2)
    : BvEvent("loading", LoadingTime, LoadingType, LoadingTime2);

public sealed record EnterBvEvent(PageNumber EnterPageNumber, PageNumber ExitPageNumber)
    : BvEvent("enter", $"{EnterPageNumber}", $"{ExitPageNumber}");

public sealed record LeaveBvEvent(PageNumber EnterPageNumber, string Time) : BvEvent("leave", $"{EnterPageNumber}", Time);

public sealed record SettingBvEvent(SettingAction Behavior, string UserName = "", string State = "", string Language = "")
    : BvEvent("setting", (int)Behavior, UserName, State, Language);
