using Casolet.Base;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.Tabs;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Catalogue;

/// <summary>A catalogue cell, which shows one item. A tap places the item or puts it on, or plays a rewarded video to unlock it.</summary>
public abstract class CatalogueCell : ScrollItemControllerBaseGeneric<TabScrollItemDataInfo>
{
    const float DragThreshold = 100;
    const float OffscreenOffset = 1000;

    public DynamicTextureHolder? image;
    public DynamicTextureHolder? selectImage;
    public DynamicTextureHolder? bgImage;
    public CanvasGroup? selectImageCanvasGroup;
    public CanvasGroup? adImageCanvasGroup;
    public CanvasGroup? redCanvasGroup;
    public DragScrollRect? dragScrollRect;
    public QTanAnim? qTanAnim;
    public StageObject? effectParent;
    public ItemShowAnimController? ItemShowAnimController;

    readonly Taps taps;
    EventTriggerListener? eventTriggerListener;
    Vector3 basePosValue;
    /// <summary>Whether the cell's opening animation is playing or about to start.</summary>
    bool yValueChange;

    protected CatalogueCell() => taps = new(DragThreshold, Click, PreloadForTap);

    protected BaseTabSystemItemInfo? Item => ScrollData?.baseTabSystemItemInfo;

    protected abstract RewardedVideoSource Video { get; }

    protected abstract bool IsUnlocked(int itemId);

    protected abstract void ShowItem(TabScrollItemDataInfo row, BaseTabSystemItemInfo item);

    /// <summary>Updates the marks on the cell that show whether the item is placed or worn.</summary>
    protected abstract void ShowInUse(TabScrollItemDataInfo row);

    /// <summary>Handles a tap on an unlocked item: removes its red dot, and places the item or changes the outfit.</summary>
    protected abstract void NormalClick(BaseTabSystemItemInfo item);

    /// <summary>Unlocks the item. Does nothing if the open page doesn't have this catalogue.</summary>
    protected abstract void Unlock(BaseTabSystemItemInfo item);

    /// <summary>Type of this catalogue's items, as reported to analytics.</summary>
    protected abstract RewardResourceType ResourceType { get; }

    protected override void Enabled()
    {
        // A pooled cell that shows no item stays off the screen.
        if (Item != null)
            Object.LocalPosition = basePosValue;
        RegisterEvents();
    }

    protected override void Disabled()
    {
        if (!yValueChange)
            return;
        StopAppearAnimation();
        Object.LocalPosition = basePosValue;
        Object.LocalScale = new Vector3(ItemShowAnimController?._originalScale ?? 1);
    }

    protected virtual void RegisterEvents()
    {
        this.RegisterEvent<RefreshRed>(ReFreshRed).DisposeWhenDisabled(this);
        this.RegisterEvent<RefreshItemSelect>(SetSelectImage).DisposeWhenDisabled(this);
        this.RegisterEvent<RewardedVideoCloseEvent>(OnRewardedVideoCloseEvent).DisposeWhenDisabled(this);
        this.RegisterEvent<ItemShowAnim>(ItemShowAnim).DisposeWhenDisabled(this);
    }

    /// <summary>Sets the list that scrolls when the player drags the cell. Cells are pooled, so their list can change.</summary>
    public void SetScrollRect(ScrollView? scrollRect) => dragScrollRect?.SetScrollRect(scrollRect);

    public override void Refresh()
    {
        if (image != null && ScrollData is { baseTabSystemItemInfo: { } shown } row)
        {
            ShowItem(row, shown);
            ReFreshRed(new(false, shown.id, shown.showRedPoint));
            RefreshSmallImage();
            ShowInUse(row);
        }
        basePosValue = Object.LocalPosition;
        if (TabScrollAdaptor.onNewShowItemsAnim && Item is { } item && this.SendQuery(new TabCheckNeedMoveOutQuery(item.id)))
        {
            Object.LocalPosition = new Vector3(basePosValue.X, basePosValue.Y + OffscreenOffset, 0);
            Object.LocalScale = new Vector3(ItemShowAnimController?.baseScale ?? 1);
            yValueChange = true;
        }
        taps.Bind(eventTriggerListener ??= EventTriggerListener.Get(Object));
    }

    public override void OnRecycled()
    {
        if (eventTriggerListener != null)
            taps.Unbind(eventTriggerListener);
        if (yValueChange)
            StopAppearAnimation();
    }

    public override void OnListDestroyed()
    {
        SetScrollRect(null);
        image?.Clear();
    }

    protected void ShowSelectionFrame(bool isShown)
    {
        selectImageCanvasGroup?.CanvasGroupSetVisibility(isShown);
        if (isShown && selectImage != null && Item is { } item)
            selectImage.spriteName = item.bgImageName + "_s";
    }

    /// <summary>Called when the player presses the cell. Derived classes start to load what the tap will need.</summary>
    protected virtual void PreloadForTap() { }

    /// <summary>Handles a tap on the cell. If the item is locked, plays the rewarded video that unlocks it.</summary>
    protected virtual void Click()
    {
        if (Item is not { } item)
            return;
        if (item.IsUsable)
            NormalClick(item);
        else if (item.getType == WayToObtain.Video)
            this.SendCommand(new RewardedVideoPlayCommand(Video, $"{item.id}"));
    }

    /// <summary>Uses an item that the player has just unlocked: furniture appears in the room, and clothes on the character.</summary>
    protected virtual void UseUnlockedItem(BaseTabSystemItemInfo item) => NormalClick(item);

    void RefreshSmallImage()
    {
        if (Item?.getType == WayToObtain.Video)
            SetAdsImage(true);
        else if (Item?.IsUsable == true)
            SetAdsImage(false);
    }

    void SetAdsImage(bool show) => adImageCanvasGroup?.CanvasGroupSetVisibility(show && !IsUnlocked(Item!.id));

    void ReFreshRed(RefreshRed mark)
    {
        if (mark.isTabId || Item is not { } item || item.id != mark.assetId || redCanvasGroup == null)
            return;
        redCanvasGroup.CanvasGroupSetVisibility(mark.show);
        item.showRedPoint = mark.show;
    }

    void SetSelectImage(RefreshItemSelect changed)
    {
        if (ScrollData is { } row && row.baseTabSystemItemInfo.id == changed.assetId)
            ShowInUse(row);
    }

    void OnRewardedVideoCloseEvent(RewardedVideoCloseEvent e)
    {
        // Also check how the item is unlocked, because the source of another rewarded video can be the same number as its id.
        if (!e.IsFullyPlayed || Item is not { getType: WayToObtain.Video } item || e.Source != $"{item.id}")
            return;
        Unlock(item);
        if (item.getType == WayToObtain.Owned)
        {
            this.Report(GetResourceBvEvent.Of(ResourceType, 1, 1, RewardResourceSource.ListAdSubmit, e.Source));
            UseUnlockedItem(item);
            SoundManager.ExecuteEvent("SFX_P005HomeDecor_Rv");
            if (effectParent != null)
                ParticleUtil.PlayParticle(
                    "Particles/UI/Common/Gfx_Common_Unlock.blueprint", effectParent, position: Vector3.One, sortingLayerName: "GameUI");
            qTanAnim?.PlayQTanAnim();
        }
        RefreshSmallImage();
    }

    void ItemShowAnim(ItemShowAnim shown)
    {
        if (Item?.id != shown.assetId)
            return;
        yValueChange = true;
        ItemShowAnimController?.PlayConcurrent(() => yValueChange = false);
        Object.LocalPosition = basePosValue;
    }

    void StopAppearAnimation()
    {
        ItemShowAnimController?.StopAllAnim();
        ItemShowAnimController?.SetAlpha(1);
        yValueChange = false;
    }
}
