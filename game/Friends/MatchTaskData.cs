using Casolet.Progression;

namespace Casolet.Friends;

/// <summary>The furniture that a friend asks for, and the rewards for it.</summary>
public sealed class RequireData
{
    /// <summary>Text key of the friend's request.</summary>
    public string TaskDes { get; init; } = "";

    /// <summary>Three rewards. Players get the third one only if they place a special piece of furniture.</summary>
    public List<AwardItemData> AwardData { get; } = [];

    /// <summary>Numbers of requested and placed items, by sub-tab of the furniture catalogue.</summary>
    public Dictionary<string, NeedCreatItem> NeedCreatItemsDic { get; } = [];

    public List<BubbleData> BubbleItemData { get; } = [];

    /// <summary>
    /// Ids of furniture that earns the player an extra reward. Any item from the sub-tab <see cref="SpecialFurnitureRequireType"/> earns it, too.
    /// </summary>
    public List<int> SpecialItemId { get; init; } = [];
    public string SpecialFurnitureRequireType { get; init; } = "";
}

/// <summary>How many items of one type a friend wants, and how many of them the player has placed.</summary>
public readonly record struct NeedCreatItem(string ItemType, int NeedCreatCount, int AlreadyCreatCount);

/// <summary>A speech bubble with which a friend asks for furniture.</summary>
public readonly record struct BubbleData(string BelongTab, WallType WallType, int X, int Y)
{
    /// <summary>Returns the id of the speech bubble, such as "20018Floor95100".</summary>
    public string GetUid() => $"{BelongTab}{WallType}{X}{Y}";
}

/// <summary>The rewards that the player gets for furnishing a friend's room.</summary>
/// <param name="ExtraDiamondCount">Additional diamonds if the player watches a video.</param>
/// <param name="HasCompleteSpecialRequire">Whether the player has placed furniture that earns an extra reward.</param>
public readonly record struct ResultData(int ExtraDiamondCount, bool HasCompleteSpecialRequire, List<AwardItemData>? AwardData);

/// <summary>How many items the friend wants in total, and how many of these the player has placed.</summary>
/// <param name="Progress">The share of the wanted items that are placed, from 0 to 1.</param>
public readonly record struct ProgressDate(int NeedCreatCount, int AlreadyCreatCount, float Progress);

/// <summary>What the player did with one of the bubbles that ask for furniture in a friend's room. Used for analytics.</summary>
/// <param name="Key">Key of the item that was placed last. 0 for none.</param>
/// <param name="PosX">The bubble's x position in world coordinates.</param>
public readonly record struct MatchBvItemData(string Uid, int Key, float PosX, int ClickCount, int SelectItemTimes);

public readonly record struct MatchTaskProgressChangeEvent;

/// <summary>Raised when the player places furniture that earns an extra reward.</summary>
public readonly record struct CreatMatchTaskSpecialUIEffectEvent(Vector2 StartPos);

/// <summary>Hides the sign for an extra reward, because the friend's room contains no furniture that earns one.</summary>
public readonly record struct DeleteSpecialFurnitureEvent;

/// <summary>Tells the catalogue to open a sub-tab.</summary>
public readonly record struct OpenTabUIEvent(string BelongTab);

public readonly record struct CloseTabUIEvent;

/// <summary>Tells the camera to zoom. The normal size for a friend's room is 9. Smaller sizes zoom in.</summary>
public readonly record struct SetCameraSizeEvent(float CameraSize);
