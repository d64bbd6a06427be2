/*
 * Shows one thing of the furniture catalogue and turns taps into commands. Refresh fills the cell
 * from ScrollData, notes its resting place and binds the taps; OnRecycled unbinds them, so that
 * the cell can be filled again with another thing. Events reach every enabled cell, and each
 * compares the number with its own thing before it acts. A new thing may first wait above its
 * place until an ItemShowAnim event lets it appear; yValueChange is true from the wait to the end
 * of that entrance.
 */
using System.Numerics;
using Casolet.Base;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Platform;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.Catalogue;

/// <summary>A cell of the furniture catalogue. A tap puts its thing into the room, after a video if the player hasn't got it yet.</summary>
public sealed class TabScrollItemController : ScrollItemControllerBaseGeneric<TabScrollItemDataInfo>
{
    const float Reach = 100;
    /// <summary>
    /// Added to Y while the cell waits, so a resting Y of -50 becomes 950.
    /// </summary>
    const float OutOfSight = 1000;
    // Icons of the left wall are those of the right one, seen in a mirror.
    const int MirroredTab = 20012;

    public DynamicTextureHolder? image;
    public StageObject? imageRectTransform;
    /// <summary>What a guide points at.</summary>
    public StageObject? guidRectTransform;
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
    /// <summary>It waits out of sight, or is just appearing.</summary>
    bool yValueChange;

    public TabScrollItemController()
    {
        taps = new(Reach, Click);
        // Made once and handed to every entrance, so that a reused cell needs no new delegate each
        // time.
        endAppearing = () => yValueChange = false;
    }

    BaseTabSystemItemInfo? Thing => ScrollData?.baseTabSystemItemInfo;

    protected override void Enabled()
    {
        Object.LocalPosition = basePosValue;
        RegisterEvents();
    }

    /// <summary>
    /// A cell hidden while it waits or grows gets its full alpha, place and scale back, or it would
    /// return still moved away or half grown. Without an animator the scale is 1.
    /// </summary>
    protected override void Disabled()
    {
        if (!yValueChange)
            return;
        StopAppearing();
        Object.LocalPosition = basePosValue;
        Object.LocalScale = new Vector3(ItemShowAnimController?._originalScale ?? 1);
    }

    /// <summary>
    /// Called at each Enabled and undone at each disabling, so hidden cells don't react and none is
    /// registered twice.
    /// </summary>
    void RegisterEvents()
    {
        this.RegisterEvent<RefreshRed>(ReFreshRed).EndWhenDisabled(this);
        this.RegisterEvent<RefreshCurrentSelect>(_ => SetCurrentSelectBgImage()).EndWhenDisabled(this);
        this.RegisterEvent<RefreshItemSelect>(SetSelectImage).EndWhenDisabled(this);
        this.RegisterEvent<RewardedVideoCloseEvent>(OnRewardedVideoCloseEvent).EndWhenDisabled(this);
        this.RegisterEvent<SetTabActivityItemPos>(SetTabActivityItemPos).EndWhenDisabled(this);
        this.RegisterEvent<ItemShowAnim>(ItemShowAnim).EndWhenDisabled(this);
    }

    /// <summary>Cells go from page to page, and so from list to list.</summary>
    public void SetScrollRect(ScrollView? scrollRect) => dragScrollRect?.SetScrollRect(scrollRect);

    public override void Refresh()
    {
        SetImage();
        // Read before the cell is moved away; afterwards the offset would become part of the
        // resting place.
        basePosValue = Object.LocalPosition;
        // Waiting needs both the adaptor's flag and a query that says yes for this thing. The flag
        // is tested first, so ordinary scrolling sends no query.
        if (TabScrollAdaptor.onNewShowItemsAnim && Thing is { } thing && this.SendQuery(new TabCheckNeedMoveOutQuery(thing.id)))
        {
            Object.LocalPosition = new Vector3(basePosValue.X, basePosValue.Y + OutOfSight, 0);
            Object.LocalScale = new Vector3(ItemShowAnimController?.baseScale ?? 1);
            yValueChange = true;
        }
        // The listener is looked up once, but the taps are bound at each Refresh, because
        // OnRecycled unbinds them.
        taps.Bind(eventTriggerListener ??= EventTriggerListener.Get(Object));
    }

    public override void OnRecycled()
    {
        if (eventTriggerListener != null)
            taps.Unbind(eventTriggerListener);
        if (yValueChange)
            StopAppearing();
    }

    void SetImage()
    {
        if (image == null || ScrollData is not { baseTabSystemItemInfo: { } thing } row)
            return;
        image.LoadDynamicTexture(thing.imagePath, thing.imageName, autoSetNativeSize: true, isNullSet: true);
        // The 0 matters as much as the -180: a reused cell may still be turned from a thing of the
        // left wall.
        if (imageRectTransform != null)
            imageRectTransform.LocalEuler = imageRectTransform.LocalEuler with { Y = thing.belongTabIntId == MirroredTab ? -180 : 0 };
        if (bgImage != null)
            bgImage.spriteName = thing.bgImageName;
        // Takes the same way as a mark that arrives by event, with the cell's own number so that
        // it passes the checks there.
        ReFreshRed(new(false, thing.id, thing.showRedPoint));
        RefreshSmallImage();
        SetSelectBgImage(row.selected);
        SetCurrentSelectBgImage();
    }

    void RefreshSmallImage()
    {
        if (Thing?.getType == 2)
            SetAdsImage(true);
        else if (Thing?.IsUsable == true)
            SetAdsImage(false);
    }

    /// <summary>
    /// Thing can't be null here, since RefreshSmallImage has just read its getType. The system is
    /// asked only when the mark is to be shown.
    /// </summary>
    void SetAdsImage(bool show) => adImageCanvasGroup?.CanvasGroupSetVisibility(show && !this.GetSystem<UnlockedItemSystem>().IsUnlockedHomeDecor(Thing!.id));

    void ReFreshRed(RefreshRed mark)
    {
        // Tabs are marked by the same event, so isTabId keeps a tab's number from being taken for
        // a thing's.
        if (mark.isTabId || Thing is not { } thing || thing.id != mark.assetId || redCanvasGroup == null)
            return;
        redCanvasGroup.CanvasGroupSetVisibility(mark.show);
        // Kept in the data too, so that the next cell filled with this thing shows the same mark.
        thing.showRedPoint = mark.show;
    }

    /// <summary>
    /// Only the number is taken from the event. The state is read from the row, so whoever sends it
    /// must change row.selected beforehand.
    /// </summary>
    void SetSelectImage(RefreshItemSelect changed)
    {
        if (ScrollData is { } row && row.baseTabSystemItemInfo.id == changed.assetId)
            SetSelectBgImage(row.selected);
    }

    void SetSelectBgImage(bool active) => selectCurrentImageCanvasGroup?.CanvasGroupSetVisibility(active);

    /// <summary>Frames the thing that is selected in the room, and the papers of that room.</summary>
    void SetCurrentSelectBgImage()
    {
        if (Thing is not { } thing)
            return;
        var rooms = this.GetSystem<DecorSystem>();
        // Up to four things can be framed at once: the selected item, the floor and the two walls.
        var isCurrent = thing.id == rooms.SelectItemId || thing.id == rooms.SelectFloorItemId
            || thing.id == rooms.SelectLeftWallItemId || thing.id == rooms.SelectRightWallItemId;
        selectImageCanvasGroup?.CanvasGroupSetVisibility(isCurrent);
        if (!isCurrent || selectImage == null)
            return;
        // Joins the name only when the background changes: "Bg" gives "Bg_s", which is kept for
        // later calls.
        if (frame.Of != thing.bgImageName)
            frame = (thing.bgImageName, thing.bgImageName + "_s");
        selectImage.spriteName = frame.Name;
    }

    /// <summary>
    /// A usable thing is placed at once. One with getType 2 starts a video that carries its number
    /// as text, by which the cell knows it again when the video closes. Any other thing only plays
    /// the animation, and that only if its row isn't selected.
    /// </summary>
    void Click()
    {
        if (ScrollData is not { } row)
            return;
        if (!row.selected)
            qTanAnim?.PlayQTanAnim();
        var thing = row.baseTabSystemItemInfo;
        if (thing.IsUsable)
            NormalClick(thing);
        else if (thing.getType == 2)
            this.SendCommand(new RewardedVideoPlayCommand(RewardedVideoSource.UnlockCasolet, $"{thing.id}"));
    }

    void NormalClick(BaseTabSystemItemInfo thing)
    {
        this.SendCommand(new RedDotHomeDecorItemOperatorCommand(RedDotItemOperatorType.Remove, thing.belongTabIntId, thing.id, true));
        this.SendCommand(new ClickDecorsUICommand(thing.id));
    }

    void OnRewardedVideoCloseEvent(RewardedVideoCloseEvent e)
    {
        // Videos that unlock nothing name their purpose by a number too, and pets have small ones.
        if (!e.IsFullyPlayed || Thing is not { getType: 2 } thing || e.Source != $"{thing.id}")
            return;
        // Only on these three pages does the cell unlock the thing and report the gain.
        if (this.GetSystem<GameSystem>().CurRunGameNumber is PageNumber.P003Casolet or PageNumber.P004MatchTask or PageNumber.P008RoomRandom)
        {
            this.SendCommand(new UnlockDecorItemsCommand("Decor", thing.belongTabIntId, thing.id, true));
            this.SendEvent<IClBvEvent>(new GetResourceBvEvent
            {
                ResourceType = (int)RewardResourceType.Furniture,
                ResourceId = e.Source,
                GetCount = 1,
                CurrentCount = 1,
                SourceGet = "ListAdSubmit",
            });
        }
        // It was 2 at the top, so 3 means that the data changed while the commands above ran. Only
        // then is the thing placed, with effect and sound.
        if (thing.getType == 3)
        {
            NormalClick(thing);
            if (effectParent != null)
                ParticleUtil.PlayParticle("Particles/UI/Common/Gfx_Common_Unlock.blueprint", effectParent, position: Vector3.One, sortingLayerName: "GameUI");
            SoundManager.ExecuteEvent("SFX_P005HomeDecor_Rv");
            qTanAnim?.PlayQTanAnim();
        }
        RefreshSmallImage();
    }

    void SetTabActivityItemPos(SetTabActivityItemPos asked)
    {
        if (Thing?.id == asked.assetId)
            this.SendCommand(new SetDecorTabItemPosCommand(Object));
    }

    void ItemShowAnim(ItemShowAnim shown)
    {
        if (Thing?.id != shown.assetId)
            return;
        yValueChange = true;
        ItemShowAnimController?.PlayConcurrent(endAppearing);
        // Comes back after PlayConcurrent has set the starting alpha, so it isn't seen at full
        // strength first.
        Object.LocalPosition = basePosValue;
    }

    /// <summary>
    /// Kills before it sets the alpha, as a running fade would overwrite it. The flag is cleared by
    /// hand, without waiting for endAppearing. Place and scale are left to the caller.
    /// </summary>
    void StopAppearing()
    {
        ItemShowAnimController?.StopAllAnim();
        ItemShowAnimController?.SetAlpha(1);
        yValueChange = false;
    }
}
