using System.Globalization;
using System.Text.Json;

namespace Casolet.Core;

/// <summary>Analytics event for a sign-in reward that the player claims.</summary>
public sealed class CheckInBvEvent : IClBvEvent
{
    public int Behavior;
    public int CheckInType;
    public int CheckInCount;
    public int CheckInWay;

    public string GetEventName() => "checkIn";

    public object?[] GetParam() => [Behavior, CheckInType, CheckInCount, CheckInWay];
}

/// <summary>Analytics event for an action on the decorating page.</summary>
public sealed class DecorsBvEvent : IClBvEvent
{
    public int Type;
    public int Source;
    public string? RoomId;
    public string? BtnId;
    public string? ItemType;
    public string? ItemKey;
    public string? Items;

    public string GetEventName() => "decor";

    public object?[] GetParam() => [Type, Source, RoomId, BtnId, ItemType, ItemKey, Items];
}

/// <summary>Analytics event for items, diamonds, experience or tickets that the player receives.</summary>
public sealed class GetResourceBvEvent : IClBvEvent
{
    public int ResourceType;
    public string ResourceId = "";
    public int GetCount;
    public int CurrentCount;
    public RewardResourceSource SourceGet;
    public string SourceGetEx = "";

    /// <summary>Creates the analytics event for a piece of furniture, a garment or a pet that the player has received.</summary>
    public static GetResourceBvEvent Of(GetItemData item, RewardResourceSource source, bool isPet = false) => new()
    {
        ResourceType = (int)(isPet ? RewardResourceType.Pet : Common.GetRewardResourceType(item)),
        ResourceId = Common.GetRewardResourceId(item),
        GetCount = 1,
        CurrentCount = 1,
        SourceGet = source,
    };

    /// <summary>Creates the analytics event for diamonds or other resources that the player has received.</summary>
    /// <param name="now">The player's new total of this resource.</param>
    public static GetResourceBvEvent Of(RewardResourceType type, int count, int now, RewardResourceSource source, string id = "1") =>
        new() { ResourceType = (int)type, ResourceId = id, GetCount = count, CurrentCount = now, SourceGet = source };

    public string GetEventName() => "getResource";

    public object?[] GetParam() => [ResourceType, ResourceId, GetCount, CurrentCount, $"{SourceGet}", SourceGetEx];
}

/// <summary>Analytics event for a character that the player taps, drags or talks to.</summary>
public sealed class InteractBvEvent : IClBvEvent
{
    public int Behavior;
    public string? CharacterName;
    public string InteractId = "";
    public string ItemId = "";

    public string GetEventName() => "interact";

    public object?[] GetParam() => [Behavior, CharacterName, InteractId, ItemId];
}

public sealed class MainButtonBvEvent : IClBvEvent
{
    public int ButtonId;
    public int PackID;

    public string GetEventName() => "mainButton";

    public object?[] GetParam() => [ButtonId, PackID];
}

/// <summary>Analytics event for the end of a match task, in which the player furnishes a friend's room.</summary>
public sealed class MatchTaskEndBvEvent : IClBvEvent
{
    public string? Key;
    public int CostTime;
    public int EndType;
    public string? SelectItem;
    public string? SelectBubbleCount;
    public string? SelectItemCount;

    public string GetEventName() => "matchEnd";

    public object?[] GetParam() => [Key, CostTime, EndType, SelectItem, SelectBubbleCount, SelectItemCount];
}

/// <summary>Analytics event for pressing a button while furnishing a friend's room.</summary>
public sealed class MatchTaskBvEvent : IClBvEvent
{
    public string? Key;
    public int Type;
    public int Stage;

    public string GetEventName() => "matchTask";

    public object?[] GetParam() => [Key, Type, Stage];
}

public sealed class MatchTaskStartBvEvent : IClBvEvent
{
    public string? Key;
    public int Source;

    public string GetEventName() => "matchStart";

    public object?[] GetParam() => [Key, Source];
}

/// <summary>Analytics event for a tutorial step that is shown or completed.</summary>
public sealed class NewGuideBvEvent : IClBvEvent
{
    public int Behavior;
    public int GuideType;
    public string StepId = "";

    public string GetEventName() => "newGuide";

    public object?[] GetParam() => [Behavior, GuideType, StepId];
}

/// <summary>Analytics event for the gift box on the main page.</summary>
public sealed class OnlineRewardBvEvent : IClBvEvent
{
    public string? Behavior;
    public int GetCount;
    public int LoginGetCount;

    public string GetEventName() => "onlineReward";

    public object?[] GetParam() => [Behavior, GetCount, LoginGetCount];
}

/// <summary>Analytics event for a post that the player creates.</summary>
public sealed class PostBvEvent : IClBvEvent
{
    public int Behavior;
    public int PostSource;
    public int PostType;
    public int PostId;

    public string GetEventName() => "post";

    public object?[] GetParam() => [Behavior, PostSource, PostType, PostId];
}

/// <summary>Analytics event for diamonds or tickets that the player spends.</summary>
public sealed class UseResourceBvEvent : IClBvEvent
{
    public int ResourceType;
    public string ResourceId = "";
    public int UseCount;
    public int CurrentCount;
    public RewardResourceSource SourceUse;
    public string SourceUseEx = "";

    /// <param name="now">The amount that the player has left.</param>
    public static UseResourceBvEvent Of(RewardResourceType type, int count, int now, RewardResourceSource use, string id = "1") =>
        new() { ResourceType = (int)type, ResourceId = id, UseCount = count, CurrentCount = now, SourceUse = use };

    public string GetEventName() => "useResource";

    public object?[] GetParam() => [ResourceType, ResourceId, UseCount, CurrentCount, $"{SourceUse}", SourceUseEx];
}

/// <summary>Analytics event for an action in a contest.</summary>
public sealed class CompetitionBvEvent : IClBvEvent
{
    public int Behavior;
    public int AwardId;
    public int CompetitionType;
    public int CompetitionID;
    public int EnterSource;
    public string? CompetitionData;

    public string GetEventName() => "competition";

    public object?[] GetParam() =>
    [
        Behavior, AnalyticsNumberFormatter.FormatOrEmpty(AwardId), AnalyticsNumberFormatter.FormatOrEmpty(CompetitionType),
        AnalyticsNumberFormatter.FormatOrEmpty(CompetitionID), AnalyticsNumberFormatter.FormatOrEmpty(EnterSource), CompetitionData,
    ];
}

/// <summary>Analytics event for an action on the in-game phone.</summary>
public sealed class PhoneBvEvent : IClBvEvent
{
    public int Behavior;
    public int EnterSource;
    public int PostType;
    public int PostId;
    public string? StayTime;
    public string? LoadingTime;

    public string GetEventName() => "phone";

    public object?[] GetParam() =>
    [
        Behavior, AnalyticsNumberFormatter.FormatOrEmpty(EnterSource), AnalyticsNumberFormatter.FormatOrEmpty(PostType),
        AnalyticsNumberFormatter.FormatOrEmpty(PostId), StayTime, LoadingTime,
    ];
}

public sealed class TownMapBvEvent : IClBvEvent
{
    public int Behavior;
    public int NpcId;
    public int StayTime;
    public int EnterSource;
    public string? LoadingTime;

    public string GetEventName() => "townMap";

    public object?[] GetParam() =>
    [
        Behavior, AnalyticsNumberFormatter.FormatOrEmpty(NpcId), AnalyticsNumberFormatter.FormatOrEmpty(StayTime),
        AnalyticsNumberFormatter.FormatOrEmpty(EnterSource), LoadingTime,
    ];
}

public sealed class LevelUpBvEvent : IClBvEvent
{
    /// <summary>Total play time so far, in seconds.</summary>
    public float GameTime;
    public int CurrentDiamondCount;

    public string GetEventName() => "levelUp";

    public object?[] GetParam() => [GameTime.ToString(CultureInfo.InvariantCulture), CurrentDiamondCount];
}

/// <summary>Analytics event for daily tasks, for example when the player opens the list of tasks, completes a task or claims a reward.</summary>
public sealed class DailyTaskBvEvent(int enterBehaviorType, string taskId, int getRewardType) : IClBvEvent
{
    const int Opened = 1;

    public string GetEventName() => "task";

    public object?[] GetParam() => enterBehaviorType == Opened ? ["1", "", ""] : [$"{enterBehaviorType}", $"{getRewardType}", taskId];
}

static class AnalyticsNumberFormatter
{
    public static string FormatOrEmpty(int number) => number == 0 ? "" : number.ToString(CultureInfo.InvariantCulture);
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

public sealed class LoadingBvEvent : IClBvEvent
{
    public int LoadingTime;
    public int LoadingType;
    public int LoadingTime2;

    public string GetEventName() => "loading";

    public object?[] GetParam() => [LoadingTime, LoadingType, LoadingTime2];
}

public sealed class EnterBvEvent : IClBvEvent
{
    public PageNumber EnterPageNumber;
    public PageNumber ExitPageNumber;

    public string GetEventName() => "enter";

    public object?[] GetParam() => [$"{EnterPageNumber}", $"{ExitPageNumber}"];
}

public sealed class LeaveBvEvent : IClBvEvent
{
    public PageNumber EnterPageNumber;
    public string Time = "";

    public string GetEventName() => "leave";

    public object?[] GetParam() => [$"{EnterPageNumber}", Time];
}

public sealed class SettingBvEvent : IClBvEvent
{
    public int Behavior;
    public string UserName = "";
    public string State = "";
    public string Language = "";

    public string GetEventName() => "setting";

    public object?[] GetParam() => [Behavior, UserName, State, Language];
}
