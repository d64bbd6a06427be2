using Casolet.DressUp;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>Event that shows colors in the palette of the clothes catalogue, or hides the palette if there are none.</summary>
/// <param name="currentColor">The color that is marked as selected.</param>
/// <param name="colorValues">Minimum value of each color channel on the item, from 0 to 1. It keeps details visible in dark colors.</param>
public readonly record struct ShowColorPaletteInfo(string? currentColor, List<string>? colors, float colorValues);

/// <summary>Raised when the player has chosen a color in the palette.</summary>
public readonly record struct ColorChange(string color);

/// <summary>Event that marks the worn items in the current tab. Contains their ids.</summary>
public readonly record struct SelectAssetsId(List<int> assetId);

/// <summary>The clothes catalogue on the dress-up page, with a palette to change the color of a worn item.</summary>
public sealed class DressUpTabMainController : BaseTabMainController
{
    /// <summary>Objects that move when sub-tabs appear. The next two lists contain their positions with and without sub-tabs.</summary>
    public List<StageObject> movedParts = [];
    public List<Vector2> hasSubObjPosList = [];
    public List<Vector2> unHasSubObjPosList = [];
    public StageObject? colorChangeNode;
    public float paletteWidth;
    public float widthBesideSubTabs;

    // The worn item whose color the palette changes. This is the object in the outfit, not a copy.
    DressUpSystemInfo? currentCanChangeColorItemData;

    public override void RegisterEvents()
    {
        base.RegisterEvents();
        this.RegisterEvent<DressUpClothTabType>(ShowColorPalette).DisposeWhenDisabled(this);
        this.RegisterEvent<ColorChange>(ChangeCurrentClothColor).DisposeWhenDisabled(this);
        this.RegisterEvent<RefreshSelectItemInfo>(_ => RefreshCurrentTabItemsSelectState()).DisposeWhenDisabled(this);
        this.RegisterEvent<RefreshDressUpTabItemRefreshSelectState>(_ => RefreshDressUpTabItemRefreshSelectState()).DisposeWhenDisabled(this);
        this.RegisterEvent<BeginPhotoEvent>(_ => colorChangeNode?.SetActive(false)).DisposeWhenDisabled(this);
        this.RegisterEvent<EndPhotoEvent>(_ => colorChangeNode?.SetActive(true)).DisposeWhenDisabled(this);
    }

    public override void SetCurrentTabType(int tabType)
    {
        base.SetCurrentTabType(CheckTabIsMergeData(tabType) ? DressUpTabs.AllFaceAccessories : tabType);
        RefreshDressUpTabItemRefreshSelectState();
    }

    /// <summary>Does nothing, because the page creates the tabs.</summary>
    protected override void OnStart() { }

    public override void RefreshPos(bool hasSubTabs)
    {
        colorChangeNode?.Size = colorChangeNode.Size with { X = hasSubTabs ? widthBesideSubTabs : paletteWidth };
        foreach (var (part, place) in movedParts.Zip(hasSubTabs ? hasSubObjPosList : unHasSubObjPosList))
            part.AnchoredPosition = place;
    }

    public override BaseUpTabSystem? GetSelfTabSystem() => this.GetSystem<DressUpTabSystem>();

    protected override bool HasSubTabs(BaseTabSystemItemInfo tab) => !CheckTabIsMergeData(tab.id) && base.HasSubTabs(tab);

    /// <summary>Whether the items of all sub-tabs are shown in one list.</summary>
    static bool CheckTabIsMergeData(int tabId) => tabId == DressUpTabs.FaceAccessories;

    void ShowColorPalette(DressUpClothTabType changed)
    {
        var item = changed.dressUpSystemInfo;
        if (item.belongTabId != currentTabType)
            return;
        currentCanChangeColorItemData = changed.dress && !string.IsNullOrEmpty(item.color) ? item : null;
        if (currentCanChangeColorItemData == null || currentTabType == DressUpTabs.Skin)
        {
            this.SendEvent(new ShowColorPaletteInfo());
            return;
        }
        var palette = this.SendQuery(new DressUpGetSelectColorsQuery(new(item.belongTabId, item.assetId, item.color)));
        this.SendEvent(new ShowColorPaletteInfo(palette.color, palette.colors, palette.colorValues));
    }

    void ChangeCurrentClothColor(ColorChange chosen)
    {
        if (currentCanChangeColorItemData is not { } item)
            return;
        item.color = chosen.color;
        this.SendCommand(new DressUpChangeColorCommand(item));
    }

    void RefreshCurrentTabItemsSelectState() => this.SendEvent(new SelectAssetsId(this.SendQuery(new DressUpGetTabTypeAssetIdQuery(currentTabType))));

    void RefreshDressUpTabItemRefreshSelectState() => this.SendCommand(new DressUpTabItemRefreshSelectStateCommand(currentTabType));
}
