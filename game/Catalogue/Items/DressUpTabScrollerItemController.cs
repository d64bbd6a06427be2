using Casolet.DressUp;
using Casolet.Progression;
using Casolet.State;
using Casolet.Tabs;
using Casolet.Wearers;
using Casolet.Widgets;

namespace Casolet.Catalogue;

/// <summary>A cell of the clothes catalogue. A tap puts the item on the current character, or takes it off.</summary>
public sealed class DressUpTabScrollerItemController : CatalogueCell
{
    /// <summary>Icon for items whose color can be changed.</summary>
    public CanvasGroup? colorCanvasGroup;

    protected override RewardedVideoSource Video => RewardedVideoSource.UnlockDressUp;

    protected override RewardResourceType ResourceType => RewardResourceType.Clothes;

    protected override bool IsUnlocked(int itemId) => this.GetSystem<UnlockedItemSystem>().IsUnlockedDressUp(itemId);

    /// <summary>Removes the image from a list cell that isn't visible, so that the image's atlas can be unloaded.</summary>
    public static void SetAssetNull(DynamicTextureHolder? holder)
    {
        if (!holder.Exists())
            return;
        holder.dynamicTextureAsset = null;
        holder.currentAdapter?.SetSprite(null, false);
    }

    public override void OnRecycled()
    {
        base.OnRecycled();
        SetAssetNull(image);
    }

    protected override void Enabled()
    {
        base.Enabled();
        if (image != null && ScrollData is { } row)
            ShowItem(row, row.baseTabSystemItemInfo);
    }

    protected override void Disabled()
    {
        base.Disabled();
        SetAssetNull(image);
    }

    protected override void ShowItem(TabScrollItemDataInfo row, BaseTabSystemItemInfo item)
    {
        image!.LoadDynamicTexture("Atlas/DressUp/Texture/" + item.imagePath, item.imageName, autoSetNativeSize: true, isNullSet: true);
        bgImage?.spriteName = item.bgImageName;
        colorCanvasGroup?.CanvasGroupSetVisibility(
            item.belongTabIntId != DressUpTabs.Skin && row is DressUpTabScrollItemDataInfo { canChangeColor: true });
    }

    protected override void ShowInUse(TabScrollItemDataInfo row) => ShowSelectionFrame(
        DressUpTabScrollAdaptor.CurrentChangeIsPlayer ? row.selected : row is DressUpTabScrollItemDataInfo { partnerselected: true });

    // Start to load the textures on press. They are decoded on other threads, and are usually ready when the tap ends.
    protected override void PreloadForTap()
    {
        if (Item is not { } item)
            return;
        foreach (var change in this.SendQuery(new DressUpConversionDataQuery(new(item.belongTabIntId, item.id, ""), isPlayer: true)))
        {
            GarmentSprites.Load(change.imagePath);
            GarmentSprites.Load(change.bgImagePath);
        }
    }

    protected override void Click()
    {
        qTanAnim?.PlayQTanAnim();
        this.SendCommand(new GuideFinishedDressUpCommand(GuideType.DressUpClickDress));
        base.Click();
    }

    protected override void NormalClick(BaseTabSystemItemInfo item)
    {
        RemoveRedDot(item);
        this.SendCommand(new DressUpSystemClickGetItemCommand(item, randomColor: false, addChange: true));
    }

    protected override void Unlock(BaseTabSystemItemInfo item)
    {
        if (this.GetSystem<GameSystem>().Page.Catalogue == PageCatalogue.Clothes)
            this.SendCommand(new UnlockDressItemCommand("Dress", item.belongTabIntId, item.id, save: true));
    }

    // If the item is already worn, don't call NormalClick, because it would take the item off.
    protected override void UseUnlockedItem(BaseTabSystemItemInfo item)
    {
        if (!this.SendQuery(new UnlockClotheAndCurrentDressQuery(item.id)))
        {
            NormalClick(item);
            return;
        }
        RemoveRedDot(item);
        this.SendCommand(new ClickCurrentDressClotheItemCommand(item.belongTabIntId));
    }

    void RemoveRedDot(BaseTabSystemItemInfo item) =>
        this.SendCommand(new RedDotDressUpItemOperatorCommand(RedDotItemOperatorType.Remove, item.belongTabIntId, item.id, save: true));
}
