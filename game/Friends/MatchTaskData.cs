using Casolet.Progression;

namespace Casolet.Friends;

/// <summary>What a friend asks for, and what it pays.</summary>
public sealed class RequireData
{
    /// <summary>The key of the friend's words.</summary>
    public string TaskDes { get; init; } = "";

    /// <summary>All three awards: experience, diamonds, and the one for whoever finds the special thing.</summary>
    public List<AwardItemData> AwardData { get; } = [];

    /// <summary>By the catalogue's sub-tab.</summary>
    public Dictionary<string, NeedCreatItem> NeedCreatItemsDic { get; } = [];

    public List<BubbleData> BubbleItemData { get; } = [];

    /// <summary>Things, any of which is the special one. So is any of the sub-tab.</summary>
    public List<int> SpecialItemId { get; init; } = [];
    public string SpecialFurnitureRequireType { get; init; } = "";
}

/// <summary>So many things of a kind are wished for, and so many are there.</summary>
public readonly record struct NeedCreatItem(string ItemType, int NeedCreatCount, int AlreadyCreatCount);

/// <summary>A wish that floats over its place.</summary>
public readonly record struct BubbleData(string BelongTab, WallType WallType, int X, int Y)
{
    /// <summary>"20018Floor95100"</summary>
    public string GetUid() => $"{BelongTab}{WallType}{X}{Y}";
}

/// <param name="ExtraDiamondCount">What a video adds.</param>
/// <param name="AwardData">What the player gets: without the special thing only two awards.</param>
public readonly record struct ResultData(int ExtraDiamondCount, bool HasCompleteSpecialRequire, List<AwardItemData>? AwardData);

/// <param name="Progress">From 0 to 1.</param>
public readonly record struct ProgressDate(int NeedCreatCount, int AlreadyCreatCount, float Progress);

/// <summary>How the player dealt with a wish, for analytics.</summary>
/// <param name="Key">The thing that was tried last.</param>
/// <param name="PosX">Where its bubble is.</param>
public readonly record struct MatchBvItemData(string Uid, int Key, float PosX, int ClickCount, int SelectItemTimes);

public readonly record struct MatchTaskProgressChangeEvent;

/// <summary>The special thing is there.</summary>
public readonly record struct CreatMatchTaskSpecialUIEffectEvent(System.Numerics.Vector2 StartPos);

/// <summary>It isn't, or not any more.</summary>
public readonly record struct DeleteSpecialFurnitureEvent;

/// <summary>The catalogue shall show that sub-tab.</summary>
public readonly record struct OpenTabUIEvent(string BelongTab);

public readonly record struct CloseTabUIEvent;

/// <summary>9 is the size with which a friend's room is shown.</summary>
public readonly record struct SetCameraSizeEvent(float CameraSize);
