namespace Casolet.Tabs;

/// <summary>A tab or a thing of a catalogue.</summary>
public class BaseGameAsset
{
    internal const int Owned = 3;

    public string assetId = "";
    public int id;
    /// <summary>The tab or sub-tab under which it hangs; empty and 0 for tabs.</summary>
    public string belongTabId = "";
    public int belongTabIntId;
    /// <summary>1 and 16 free, 2 for one video, 3 owned, 7 and 8 in packs; others show once they are owned.</summary>
    public int getType;
    public string imagePath = "";
    public string imageName = "";
    public string selectImagePath = "";
    public string selectImageName = "";
    public string bgImagePath = "";
    public string bgImageName = "";
    public string selectBgImagePath = "";
    public string selectBgImageName = "";
    /// <summary>Its place among its neighbours.</summary>
    public int index;

    /// <summary>The player can use it at once.</summary>
    public bool IsUsable => getType is 1 or Owned or 16;

    public void CheckGetType(HashSet<int> unlockedIds)
    {
        if (unlockedIds.Contains(id))
            getType = Owned;
    }
}

/// <summary>One node of a catalogue's tree. Things hang under their sub-tab and under that of the whole tab at once.</summary>
public class BaseTabSystemItemInfo : BaseGameAsset
{
    public bool showRedPoint;

    public TabSystemInfoType infoType { get; set; }

    /// <summary>In the order in which they are shown. Things have none.</summary>
    public List<BaseTabSystemItemInfo>? subtabs { get; set; }
}
