using Casolet.Decor;
using Casolet.Engine;
using Casolet.Progression;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>A cell of the furniture catalogue. A tap places the item in the room.</summary>
public sealed class TabScrollItemController : CatalogueCell
{
    public StageObject? imageRectTransform;
    /// <summary>The object at which a tutorial points.</summary>
    public StageObject? guidRectTransform;

    protected override RewardedVideoSource Video => RewardedVideoSource.UnlockCasolet;

    protected override RewardResourceType ResourceType => RewardResourceType.Furniture;

    protected override void RegisterEvents()
    {
        base.RegisterEvents();
        this.RegisterEvent<RefreshCurrentSelect>(_ => SetCurrentSelectBgImage()).EndWhenDisabled(this);
        this.RegisterEvent<SetTabActivityItemPos>(SetTabActivityItemPos).EndWhenDisabled(this);
    }

    protected override bool IsUnlocked(int thing) => this.GetSystem<UnlockedItemSystem>().IsUnlockedHomeDecor(thing);

    protected override void ShowThing(TabScrollItemDataInfo row, BaseTabSystemItemInfo thing)
    {
        image!.LoadDynamicTexture(thing.imagePath, thing.imageName, autoSetNativeSize: true, isNullSet: true);
        if (imageRectTransform != null)
            imageRectTransform.LocalEuler = imageRectTransform.LocalEuler with { Y = thing.belongTabIntId == DecorTabs.LeftWallpapers ? -180 : 0 };
        if (bgImage != null)
            bgImage.spriteName = thing.bgImageName;
        SetCurrentSelectBgImage();
    }

    protected override void ShowUse(TabScrollItemDataInfo row) => selectCurrentImageCanvasGroup?.CanvasGroupSetVisibility(row.selected);

    /// <summary>Marks the item as not in use.</summary>
    public void OnUnSelectAllAssetId()
    {
        if (ScrollData is not { } row)
            return;
        row.selected = false;
        ShowUse(row);
    }

    protected override void Click()
    {
        if (ScrollData?.selected == false)
            qTanAnim?.PlayQTanAnim();
        base.Click();
    }

    protected override void NormalClick(BaseTabSystemItemInfo thing)
    {
        this.SendCommand(new RedDotHomeDecorItemOperatorCommand(RedDotItemOperatorType.Remove, thing.belongTabIntId, thing.id, true));
        this.SendCommand(new ClickDecorsUICommand(thing.id));
    }

    protected override void Unlock(BaseTabSystemItemInfo thing)
    {
        if (this.GetSystem<GameSystem>().Page.Catalogue == PageCatalogue.Furniture)
            this.SendCommand(new UnlockDecorItemsCommand("Decor", thing.belongTabIntId, thing.id, true));
    }

    /// <summary>Shows the frame if the item is selected in the room, or is one of the room's wallpapers or its flooring.</summary>
    void SetCurrentSelectBgImage()
    {
        if (Thing is not { } thing)
            return;
        var rooms = this.GetSystem<DecorSystem>();
        ShowFrame(thing.id == rooms.SelectItemId || thing.id == rooms.SelectFloorItemId
            || thing.id == rooms.SelectLeftWallItemId || thing.id == rooms.SelectRightWallItemId);
    }

    void SetTabActivityItemPos(SetTabActivityItemPos asked)
    {
        if (Thing?.id == asked.assetId)
            this.SendCommand(new SetDecorTabItemPosCommand(Object));
    }
}
