using System.Numerics;
using Casolet.Base;
using Casolet.Engine;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.Tabs;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Catalogue;

/// <summary>Raised when the list has scrolled to the item for which the catalogue was opened.</summary>
public readonly record struct ThingPresented(int Thing);

/// <summary>A cell of a catalogue's list. A tap uses the item, or plays a rewarded video to unlock it.</summary>
public abstract class CatalogueCell : ScrollItemControllerBaseGeneric<TabScrollItemDataInfo>
{
    const float Reach = 100;
    const float OutOfSight = 1000;

    public DynamicTextureHolder? image;
    public DynamicTextureHolder? selectImage;
    public DynamicTextureHolder? bgImage;
    public CanvasGroup? selectImageCanvasGroup;
    public CanvasGroup? selectCurrentImageCanvasGroup;
    public CanvasGroup? adImageCanvasGroup;
    public CanvasGroup? redCanvasGroup;
    public DragScrollRect? dragScrollRect;
    public QTanAnim? qTanAnim;
    public StageObject? effectParent;
    public ItemShowAnimController? ItemShowAnimController;

    readonly Taps taps;
    readonly Action endAppearing;
    EventTriggerListener? eventTriggerListener;
    Vector3 basePosValue;
    (string Of, string Name) frame = ("", "");
    /// <summary>Whether the cell waits off the screen for its opening animation, or is playing it.</summary>
    bool yValueChange;

    protected CatalogueCell(double doubleClickTime = Taps.DoubleClickTime)
    {
        taps = new(Reach, Click, Prepare, doubleClickTime);
        endAppearing = () => yValueChange = false;
    }

    protected BaseTabSystemItemInfo? Thing => ScrollData?.baseTabSystemItemInfo;

    protected abstract RewardedVideoSource Video { get; }

    protected abstract bool IsUnlocked(int thing);

    protected abstract void ShowThing(TabScrollItemDataInfo row, BaseTabSystemItemInfo thing);

    /// <summary>Shows whether the item is in use.</summary>
    protected abstract void ShowUse(TabScrollItemDataInfo row);

    /// <summary>Removes the item's red mark and uses the item.</summary>
    protected abstract void NormalClick(BaseTabSystemItemInfo thing);

    /// <summary>Unlocks the item, if the open page supports that.</summary>
    protected abstract void Unlock(BaseTabSystemItemInfo thing);

    /// <summary>Type of the items in analytics.</summary>
    protected abstract RewardResourceType ResourceType { get; }

    protected override void Enabled()
    {
        // A cell without an item stays off the screen.
        if (Thing != null)
            Object.LocalPosition = basePosValue;
        RegisterEvents();
    }

    protected override void Disabled()
    {
        if (!yValueChange)
            return;
        StopAppearing();
        Object.LocalPosition = basePosValue;
        Object.LocalScale = new Vector3(ItemShowAnimController?._originalScale ?? 1);
    }

    protected virtual void RegisterEvents()
    {
        this.RegisterEvent<RefreshRed>(ReFreshRed).EndWhenDisabled(this);
        this.RegisterEvent<RefreshItemSelect>(SetSelectImage).EndWhenDisabled(this);
        this.RegisterEvent<RewardedVideoCloseEvent>(OnRewardedVideoCloseEvent).EndWhenDisabled(this);
        this.RegisterEvent<ItemShowAnim>(ItemShowAnim).EndWhenDisabled(this);
        this.RegisterEvent<ThingPresented>(e =>
        {
            if (Thing?.id == e.Thing)
                Shine();
        }).EndWhenDisabled(this);
    }

    /// <summary>Sets the list that scrolls when the player drags the cell. Cells are pooled, so their list can change.</summary>
    public void SetScrollRect(ScrollView? scrollRect) => dragScrollRect?.SetScrollRect(scrollRect);

    public override void Refresh()
    {
        if (image != null && ScrollData is { baseTabSystemItemInfo: { } shown } row)
        {
            ShowThing(row, shown);
            ReFreshRed(new(false, shown.id, shown.showRedPoint));
            RefreshSmallImage();
            ShowUse(row);
        }
        basePosValue = Object.LocalPosition;
        if (TabScrollAdaptor.onNewShowItemsAnim && Thing is { } thing && this.SendQuery(new TabCheckNeedMoveOutQuery(thing.id)))
        {
            Object.LocalPosition = new Vector3(basePosValue.X, basePosValue.Y + OutOfSight, 0);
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
            StopAppearing();
    }

    public override void OnListGone()
    {
        SetScrollRect(null);
        image?.Clear();
    }

    protected void ShowFrame(bool isShown)
    {
        selectImageCanvasGroup?.CanvasGroupSetVisibility(isShown);
        if (!isShown || selectImage == null || Thing is not { } thing)
            return;
        if (frame.Of != thing.bgImageName)
            frame = (thing.bgImageName, thing.bgImageName + "_s");
        selectImage.spriteName = frame.Name;
    }

    /// <summary>Called when the player presses the cell. Derived classes start to load what the tap will need.</summary>
    protected virtual void Prepare() { }

    /// <summary>Handles a tap: uses the item, or plays a rewarded video to unlock it.</summary>
    protected virtual void Click()
    {
        if (Thing is not { } thing)
            return;
        if (thing.IsUsable)
            NormalClick(thing);
        else if (thing.getType == 2)
            this.SendCommand(new RewardedVideoPlayCommand(Video, $"{thing.id}"));
    }

    /// <summary>Uses an item that was just unlocked.</summary>
    protected virtual void UseUnlocked(BaseTabSystemItemInfo thing) => NormalClick(thing);

    void RefreshSmallImage()
    {
        if (Thing?.getType == 2)
            SetAdsImage(true);
        else if (Thing?.IsUsable == true)
            SetAdsImage(false);
    }

    void SetAdsImage(bool show) => adImageCanvasGroup?.CanvasGroupSetVisibility(show && !IsUnlocked(Thing!.id));

    void ReFreshRed(RefreshRed mark)
    {
        if (mark.isTabId || Thing is not { } thing || thing.id != mark.assetId || redCanvasGroup == null)
            return;
        redCanvasGroup.CanvasGroupSetVisibility(mark.show);
        thing.showRedPoint = mark.show;
    }

    void SetSelectImage(RefreshItemSelect changed)
    {
        if (ScrollData is { } row && row.baseTabSystemItemInfo.id == changed.assetId)
            ShowUse(row);
    }

    void OnRewardedVideoCloseEvent(RewardedVideoCloseEvent e)
    {
        // Videos with another purpose also have a number as their source, which can be equal to the id of a pet. Therefore, check getType as well.
        if (!e.IsFullyPlayed || Thing is not { getType: 2 } thing || e.Source != $"{thing.id}")
            return;
        Unlock(thing);
        if (thing.getType == 3)
        {
            this.Report(GetResourceBvEvent.Of(ResourceType, 1, 1, RewardResourceSource.ListAdSubmit, e.Source));
            UseUnlocked(thing);
            SoundManager.ExecuteEvent("SFX_P005HomeDecor_Rv");
            Shine();
        }
        RefreshSmallImage();
    }

    void Shine()
    {
        if (effectParent != null)
            ParticleUtil.PlayParticle(
                "Particles/UI/Common/Gfx_Common_Unlock.blueprint", effectParent, position: Vector3.One, sortingLayerName: "GameUI");
        qTanAnim?.PlayQTanAnim();
    }

    void ItemShowAnim(ItemShowAnim shown)
    {
        if (Thing?.id != shown.assetId)
            return;
        yValueChange = true;
        ItemShowAnimController?.PlayConcurrent(endAppearing);
        Object.LocalPosition = basePosValue;
    }

    void StopAppearing()
    {
        ItemShowAnimController?.StopAllAnim();
        ItemShowAnimController?.SetAlpha(1);
        yValueChange = false;
    }
}
