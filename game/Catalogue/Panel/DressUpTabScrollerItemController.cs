using Casolet.DressUp;
using Casolet.Engine;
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

    // Ignore a second tap within half a second. It would take the item off again, which the player hardly ever wants.
    public DressUpTabScrollerItemController() : base(doubleClickTime: .5) { }

    protected override RewardedVideoSource Video => RewardedVideoSource.UnlockDressUp;

    protected override RewardResourceType ResourceType => RewardResourceType.Clothes;

    protected override bool IsUnlocked(int thing) => this.GetSystem<UnlockedItemSystem>().IsUnlockedDressUp(thing);

    /// <summary>Removes the image, so that its atlas can be unloaded while the cell isn't visible.</summary>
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
            ShowThing(row, row.baseTabSystemItemInfo);
    }

    protected override void Disabled()
    {
        base.Disabled();
        SetAssetNull(image);
    }

    protected override void ShowThing(TabScrollItemDataInfo row, BaseTabSystemItemInfo thing)
    {
        image!.LoadDynamicTexture("Atlas/DressUp/Texture/" + thing.imagePath, thing.imageName, autoSetNativeSize: true, isNullSet: true);
        if (bgImage != null)
            bgImage.spriteName = thing.bgImageName;
        colorCanvasGroup?.CanvasGroupSetVisibility(
            thing.belongTabIntId != DressUpTabs.Skin && row is DressUpTabScrollItemDataInfo { canChangeColor: true });
    }

    protected override void ShowUse(TabScrollItemDataInfo row)
    {
        var isWorn = DressUpTabScrollAdaptor.CurrentChangeIsPlayer ? row.selected : row is DressUpTabScrollItemDataInfo { partnerselected: true };
        ShowFrame(isWorn);
        selectCurrentImageCanvasGroup?.CanvasGroupSetVisibility(isWorn);
    }

    // Start to load the textures on press. They are decoded on other threads, and are usually ready when the tap ends.
    protected override void Prepare()
    {
        if (Thing is not { } thing)
            return;
        foreach (var change in this.SendQuery(new DressUpConversionDataQuery(new(thing.belongTabIntId, thing.id, ""), isPlayer: true)))
        {
            SlotPictures.Load(change.imagePath);
            SlotPictures.Load(change.bgImagePath);
        }
    }

    protected override void Click()
    {
        qTanAnim?.PlayQTanAnim();
        this.SendCommand(new GuideFinishedDressUpCommand(GuideType.DressUpClickDress));
        base.Click();
    }

    protected override void NormalClick(BaseTabSystemItemInfo thing)
    {
        RemoveRedDot(thing);
        this.SendCommand(new DressUpSystemClickGetItemCommand(thing, randomColor: false, addChange: true));
    }

    protected override void Unlock(BaseTabSystemItemInfo thing)
    {
        if (this.GetSystem<GameSystem>().Page.Catalogue == PageCatalogue.Clothes)
            this.SendCommand(new UnlockDressItemCommand("Dress", thing.belongTabIntId, thing.id, save: true));
    }

    // If the item is already worn, don't call NormalClick, because it would take the item off.
    protected override void UseUnlocked(BaseTabSystemItemInfo thing)
    {
        if (!this.SendQuery(new UnlockClotheAndCurrentDressQuery(thing.id)))
        {
            NormalClick(thing);
            return;
        }
        RemoveRedDot(thing);
        this.SendCommand(new ClickCurrentDressClotheItemCommand(thing.belongTabIntId));
    }

    void RemoveRedDot(BaseTabSystemItemInfo thing) =>
        this.SendCommand(new RedDotDressUpItemOperatorCommand(RedDotItemOperatorType.Remove, thing.belongTabIntId, thing.id, save: true));
}
