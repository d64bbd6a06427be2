using System.Numerics;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>What the palette offers; without colors it hides.</summary>
/// <param name="currentColor">The one to mark.</param>
/// <param name="colorValues">How strongly the piece takes its dye.</param>
public readonly record struct ShowColorPaletteInfo(string? currentColor, List<string>? colors, float colorValues);

/// <summary>Nothing is worn yet that can be dyed. So many colors will be there then.</summary>
public readonly record struct ShowEmptyPalette(int count);

/// <summary>The player has chosen a color of the palette.</summary>
public readonly record struct ColorChange(string color);

/// <summary>The pieces of the current tab that are worn.</summary>
public readonly record struct SelectAssetsId(List<int> assetId);

/// <summary>The wardrobe at the bottom of the dress-up page. What is worn of the current tab can be dyed there.</summary>
public sealed class DressUpTabMainController : BaseTabMainController
{
    /// <summary>Parts that move when sub-tabs come, and where each stands then and otherwise.</summary>
    public List<StageObject> movedParts = [];
    public List<Vector2> hasSubObjPosList = [];
    public List<Vector2> unHasSubObjPosList = [];
    public StageObject? colorChangeNode;
    public float paletteWidth;
    public float widthBesideSubTabs;
    /// <summary>How much higher the list begins where there are neither colors nor sub-tabs.</summary>
    public float paletteHeight;

    bool hasSubTabStrip;

    // The worn piece itself, no copy.
    DressUpSystemInfo? currentCanChangeColorItemData;

    // Skin has its colors in the list.
    int ColorsOfTab => currentTabType == DressUpTabs.Skin ? 0 : this.GetSystem<DressUpSystem>().ColorsIn(currentTabType);

    public override void RegisterEvents()
    {
        base.RegisterEvents();
        this.RegisterEvent<DressUpClothTabType>(ShowColorPalette).EndWhenDisabled(this);
        this.RegisterEvent<ColorChange>(ChangeCurrentClothColor).EndWhenDisabled(this);
        this.RegisterEvent<RefreshSelectItemInfo>(_ => RefreshCurrentTabItemsSelectState()).EndWhenDisabled(this);
        this.RegisterEvent<RefreshDressUpTabItemRefreshSelectState>(_ => RefreshDressUpTabItemRefreshSelectState()).EndWhenDisabled(this);
        this.RegisterEvent<BeginPhotoEvent>(_ => colorChangeNode?.SetActive(false)).EndWhenDisabled(this);
        this.RegisterEvent<EndPhotoEvent>(_ => colorChangeNode?.SetActive(true)).EndWhenDisabled(this);
    }

    public override void SetCurrentTabType(int tabType)
    {
        base.SetCurrentTabType(CheckTabIsMergeData(tabType) ? DressUpTabs.AllFaceAccessories : tabType);
        RefreshPos(hasSubTabStrip);
        RefreshDressUpTabItemRefreshSelectState();
    }

    /// <summary>The page builds the tabs.</summary>
    protected override void OnStart() { }

    public override void RefreshPos(bool hasSubTabs)
    {
        hasSubTabStrip = hasSubTabs;
        if (colorChangeNode != null)
            colorChangeNode.Size = colorChangeNode.Size with { X = hasSubTabs ? widthBesideSubTabs : paletteWidth };
        foreach (var (part, place) in movedParts.Zip(hasSubTabs ? hasSubObjPosList : unHasSubObjPosList))
            part.AnchoredPosition = place;
        // Not when a piece is put on: a list that moves lets the next tap miss.
        if (itemRoot != null && !hasSubTabs && ColorsOfTab == 0)
            itemRoot.AnchoredPosition += new Vector2(0, paletteHeight);
    }

    public override BaseUpTabSystem? GetSelfTabSystem() => this.GetSystem<DressUpTabSystem>();

    protected override bool HasSubTabs(BaseTabSystemItemInfo tab) => !CheckTabIsMergeData(tab.id) && base.HasSubTabs(tab);

    /// <summary>Whether all that its sub-tabs hold is shown in one list.</summary>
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
            if (ColorsOfTab is > 0 and var count)
                this.SendEvent(new ShowEmptyPalette(count));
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
