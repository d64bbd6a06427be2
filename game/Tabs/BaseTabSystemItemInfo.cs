namespace Casolet.Tabs;

/// <summary>A tab, sub-tab or item of a catalogue.</summary>
public class BaseGameAsset
{
    public string assetId = "";
    public int id;
    /// <summary>The catalogue tab that contains this item, as text and as a number.</summary>
    public string belongTabId = "";
    public int belongTabIntId;
    /// <summary>A value of <see cref="WayToObtain"/>. 1 and 16 have the same meaning as <see cref="WayToObtain.Owned"/>.</summary>
    public int getType;
    public string imagePath = "";
    public string imageName = "";
    public string selectImagePath = "";
    public string selectImageName = "";
    public string bgImagePath = "";
    public string bgImageName = "";
    public string selectBgImagePath = "";
    public string selectBgImageName = "";
    /// <summary>Sort order within the same tab or sub-tab.</summary>
    public int index;

    /// <summary>Whether the player can use the item without watching a video or buying it.</summary>
    public bool IsUsable => getType is 1 or WayToObtain.Owned or 16;

    public void CheckGetType(HashSet<int> unlockedIds)
    {
        if (unlockedIds.Contains(id))
            getType = WayToObtain.Owned;
    }
}

/// <summary>
/// An entry of a catalogue (a tab, a sub-tab or an item) with its children. The first sub-tab of some tabs is "All". It contains the items of the
/// tab's other sub-tabs.
/// </summary>
public class BaseTabSystemItemInfo : BaseGameAsset
{
    public bool showRedPoint;

    public TabSystemInfoType infoType { get; set; }

    /// <summary>The children in display order: sub-tabs or items. Null for items, which have no children.</summary>
    public List<BaseTabSystemItemInfo>? subtabs { get; set; }
}
