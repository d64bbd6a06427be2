/*
 * Drives one catalogue cell: its images, its selection mark and what a click does. SetInfoData
 * must run before SetImage, which reads the stored item. While enabled, the cell listens for
 * selection changes and closed reward videos. A click either uses the item through NormalClick or
 * starts a video, whose close event unlocks the item and then continues with NormalClick. Derived
 * cells supply the real click action by overriding that method.
 */
using Casolet.Platform;
using Casolet.Progression;
using Casolet.State;
using Casolet.Tabs;
using Casolet.Widgets;

namespace Casolet.Catalogue;

/// <summary>A cell that shows one item in a <see cref="BaseItemsController"/>.</summary>
public class BaseItemController : BaseStagehandBehaviourController
{
    public DynamicTextureHolder? image;
    public DynamicTextureHolder? selectImage;
    public DynamicTextureHolder? bgImage;
    public DynamicTextureHolder? adImage;
    public DragScrollRect? dragScrollRect;

    BaseTabSystemItemInfo? itemInfo;

    bool IsClothesCatalogue => this.GetSystem<GameSystem>().Page.Catalogue == PageCatalogue.Clothes;

    protected override void Enabled() => RegisterEvents();

    protected override void Disabled() => UnRegisterEvents();

    public virtual void SetScrollRect(ScrollView? scrollRect) => dragScrollRect?.SetScrollRect(scrollRect);

    public virtual void SetImage()
    {
        // Without a main image, the background and the small icons are skipped as well.
        if (image == null)
            return;
        image.LoadDynamicTexture(GetItemInfo().imagePath, GetItemInfo().imageName, autoSetNativeSize: true, isNullSet: true);
        SetBgImage();
        RefreshSmallImage();
    }

    public virtual void SetBgImage() =>
        bgImage?.LoadDynamicTexture(GetItemInfo().bgImagePath, GetItemInfo().bgImageName, autoSetNativeSize: true, isNullSet: true);

    public virtual void RefreshSmallImage()
    {
        // Video is tested before usability, so a usable video item also goes through SetAdsImage,
        // which hides the icon once the item is unlocked. An item that is neither keeps its icons
        // as they are.
        if (GetItemInfoGetType() == WayToObtain.Video)
            SetAdsImage(true);
        else if (GetItemInfo().IsUsable)
            SetNormalImage();
        RefreshOtherImage();
    }

    protected virtual void SetNormalImage()
    {
        SetVipImage(false);
        SetAdsImage(false);
    }

    protected virtual void SetVipImage(bool show) { }

    protected virtual void SetAdsImage(bool show) => adImage?.Object.SetActive(show && !IsUnlocked());

    protected virtual void RefreshOtherImage() { }

    public virtual void RegisterEvents()
    {
        // Each handler registered here needs its counterpart in UnRegisterEvents, because Enabled
        // runs this again each time.
        this.RegisterEvent<SelectAssetId>(SetSelectImage);
        this.RegisterEvent<UnSelectAllAssetId>(OnUnSelectAllAssetId);
        this.RegisterEvent<RewardedVideoCloseEvent>(OnRewardedVideoCloseEvent);
    }

    public virtual void UnRegisterEvents()
    {
        this.UnRegisterEvent<SelectAssetId>(SetSelectImage);
        this.UnRegisterEvent<UnSelectAllAssetId>(OnUnSelectAllAssetId);
        this.UnRegisterEvent<RewardedVideoCloseEvent>(OnRewardedVideoCloseEvent);
    }

    /// <summary>
    /// Every enabled cell gets this event, so selecting item 7 marks cell 7 and clears the mark on
    /// cell 8.
    /// </summary>
    public virtual void SetSelectImage(SelectAssetId selected) => SetSelectBgImage(selected.assetId == GetItemInfoAssId());

    public virtual void OnUnSelectAllAssetId(UnSelectAllAssetId e) => SetSelectBgImage(false);

    public virtual void SetSelectBgImage(bool active) => selectImage?.Object.SetActive(active);

    public virtual void ClickEvent() => ClickCommand();

    public virtual void ClickCommand()
    {
        // Usability comes first here, so a usable video item is used without playing a video. An
        // item that is neither ignores the click.
        if (GetItemInfo().IsUsable)
            NormalClick(GetItemInfoBelongTabId(), GetItemInfoAssId());
        else if (GetItemInfoGetType() == WayToObtain.Video)
            AdsClick(GetItemInfoBelongTabId(), GetItemInfoAssId());
    }

    /// <summary>
    /// The asset id travels as text, such as "42", and OnRewardedVideoCloseEvent compares it with
    /// the event's Source to find the cell that asked.
    /// </summary>
    public virtual void AdsClick(int belongTab, int assetId) => this.SendCommand(new RewardedVideoPlayCommand(
        IsClothesCatalogue ? RewardedVideoSource.UnlockDressUp : RewardedVideoSource.UnlockCasolet, $"{assetId}"));

    public virtual void OnRewardedVideoCloseEvent(RewardedVideoCloseEvent e)
    {
        // All enabled cells hear about the closed video; only the one with the matching video item
        // goes on, and only after full playback.
        if (!e.IsFullyPlayed || GetItemInfoGetType() != WayToObtain.Video || e.Source != $"{GetItemInfoAssId()}")
            return;
        if (this.GetSystem<GameSystem>().Page.Catalogue == PageCatalogue.Furniture)
            this.SendCommand(new UnlockDecorItemsCommand("Decor", GetItemInfoBelongTabId(), GetItemInfoAssId(), true));
        else if (IsClothesCatalogue)
            this.SendCommand(new UnlockDressItemCommand("Dress", GetItemInfoBelongTabId(), GetItemInfoAssId(), true));
        // The type is read again after the unlock command, so the item is used only if it now
        // counts as owned.
        if (GetItemInfoGetType() == WayToObtain.Owned)
            NormalClick(GetItemInfoBelongTabId(), GetItemInfoAssId());
        RefreshSmallImage();
    }

    public virtual void VipClick(int belongTab, int assetId) => this.LogError($"VipClick :  belongTab:{belongTab}    assetId :{assetId}");

    /// <summary>
    /// The base version only logs an error, so a cell whose items can be used must override it.
    /// </summary>
    public virtual void NormalClick(int belongTab, int assetId) => this.LogError($"NormalClick :  belongTab:{belongTab}    assetId :{assetId}");

    public virtual void SetInfoData(BaseTabSystemItemInfo info) => itemInfo = info;

    /// <summary>
    /// Never returns null: before SetInfoData, an empty item is created and kept.
    /// </summary>
    public BaseTabSystemItemInfo GetItemInfo() => itemInfo ??= new();

    public int GetItemInfoGetType() => GetItemInfo().getType;

    public int GetItemInfoBelongTabId() => GetItemInfo().belongTabIntId;

    public int GetItemInfoAssId() => GetItemInfo().id;

    public TabSystemInfoType GetItemInfoInfoType() => GetItemInfo().infoType;

    bool IsUnlocked()
    {
        var unlocked = this.GetSystem<UnlockedItemSystem>();
        // Every catalogue other than clothes is looked up as home decor.
        return IsClothesCatalogue ? unlocked.IsUnlockedDressUp(GetItemInfoAssId()) : unlocked.IsUnlockedHomeDecor(GetItemInfoAssId());
    }
}
