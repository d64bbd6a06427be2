using Casolet.Decor;
using Casolet.Progression;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>A cell of the furniture catalogue. A tap places the item in the room.</summary>
public sealed class TabScrollItemController : CatalogueCell
{
    public StageObject? imageRectTransform;
    /// <summary>Mark on items that are in a room.</summary>
    public CanvasGroup? selectCurrentImageCanvasGroup;
    /// <summary>The object at which the tutorial's hand points.</summary>
    public StageObject? guidRectTransform;

    protected override RewardedVideoSource Video => RewardedVideoSource.UnlockCasolet;

    protected override RewardResourceType ResourceType => RewardResourceType.Furniture;

    protected override void RegisterEvents()
    {
        base.RegisterEvents();
        this.RegisterEvent<RefreshCurrentSelect>(_ => SetCurrentSelectBgImage()).DisposeWhenDisabled(this);
        this.RegisterEvent<SetTabActivityItemPos>(SetTabActivityItemPos).DisposeWhenDisabled(this);
    }

    protected override bool IsUnlocked(int itemId) => this.GetSystem<UnlockedItemSystem>().IsUnlockedHomeDecor(itemId);

    protected override void ShowItem(TabScrollItemDataInfo row, BaseTabSystemItemInfo item)
    {
        image!.LoadDynamicTexture(item.imagePath, item.imageName, autoSetNativeSize: true, isNullSet: true);
        imageRectTransform?.LocalEuler = imageRectTransform.LocalEuler with { Y = item.belongTabIntId == DecorTabs.LeftWallpapers ? -180 : 0 };
        bgImage?.spriteName = item.bgImageName;
        SetCurrentSelectBgImage();
    }

    protected override void ShowInUse(TabScrollItemDataInfo row) => selectCurrentImageCanvasGroup?.CanvasGroupSetVisibility(row.selected);

    /// <summary>Marks the item as not placed in the room.</summary>
    public void OnUnSelectAllAssetId()
    {
        if (ScrollData is not { } row)
            return;
        row.selected = false;
        ShowInUse(row);
    }

    protected override void Click()
    {
        if (ScrollData?.selected == false)
            qTanAnim?.PlayQTanAnim();
        base.Click();
    }

    protected override void NormalClick(BaseTabSystemItemInfo item)
    {
        this.SendCommand(new RedDotHomeDecorItemOperatorCommand(RedDotItemOperatorType.Remove, item.belongTabIntId, item.id, true));
        this.SendCommand(new ClickDecorsUICommand(item.id));
    }

    protected override void Unlock(BaseTabSystemItemInfo item)
    {
        if (this.GetSystem<GameSystem>().Page.Catalogue == PageCatalogue.Furniture)
            this.SendCommand(new UnlockDecorItemsCommand("Decor", item.belongTabIntId, item.id, true));
    }

    /// <summary>Shows the selection frame if the item is selected in the room, or if it is the room's current wallpaper or flooring.</summary>
    void SetCurrentSelectBgImage()
    {
        if (Item is not { } item)
            return;
        var rooms = this.GetSystem<DecorSystem>();
        ShowSelectionFrame(item.id == rooms.SelectItemId || item.id == rooms.SelectFloorItemId
            || item.id == rooms.SelectLeftWallItemId || item.id == rooms.SelectRightWallItemId);
    }

    void SetTabActivityItemPos(SetTabActivityItemPos asked)
    {
        if (Item?.id == asked.assetId)
            this.SendCommand(new SetDecorTabItemPosCommand(Object));
    }
}
