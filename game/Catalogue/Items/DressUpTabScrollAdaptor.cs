using Casolet.DressUp;
using Casolet.Progression;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>The list of clothes. It marks what the current character wears.</summary>
public sealed class DressUpTabScrollAdaptor : TabScrollAdaptor
{
    // The tutorial ignores scrolling for this many frames, because the list first moves automatically.
    const int safeFrame = 2;

    int creatFrame;

    /// <summary>Whether the player is dressing the main character. False for the main character's partner.</summary>
    public static bool CurrentChangeIsPlayer { get; private set; } = true;

    public override bool IsDecorsTab => false;

    protected override void Enabled()
    {
        base.Enabled();
        this.RegisterEvent<SelectEvent>(DressUpNpcChange).DisposeWhenDisabled(this);
        CurrentChangeIsPlayer = this.SendQuery(new DressUpCurrentChangeQuery());
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        this.SendCommand(new TabItemSetGuideTransformCommand(null, false));
    }

    protected override void LimitClicks(bool canClick) => this.SendEvent(new EventSystemControlEvent(canClick));

    public override void ChangeSelectIcon(ChangeSelectIcon changed)
    {
        foreach (var row in Rows.OfType<DressUpTabScrollItemDataInfo>())
        {
            if (row.baseTabSystemItemInfo.id != changed.assetId)
                continue;
            var isOfPets = row.baseTabSystemItemInfo.belongTabIntId is DressUpTabs.Pets or DressUpTabs.PetOutfits;
            if (isOfPets || CurrentChangeIsPlayer)
                row.selected = changed.selected;
            if (isOfPets || !CurrentChangeIsPlayer)
                row.partnerselected = changed.selected;
            this.SendEvent(new RefreshItemSelect(changed.assetId));
        }
    }

    public override void OnTabAnimDone(TabAnimDone e)
    {
        if (this.GetSystem<GuideSystem>().IsGuideFinished(GuideType.DressUpClickDress))
            return;
        this.SendEvent<DressUpTabSetGuidePos>();
        if (mScrollView == null)
            return;
        this.SendEvent<DressUpGuidShow>();
        creatFrame = Clock.Frame;
        ListenToScrolling();
    }

    protected override void FinishGuide()
    {
        if (Clock.Frame - creatFrame >= safeFrame)
            this.SendCommand(new GuideFinishedDressUpCommand(GuideType.DressUpClickDress));
    }

    void DressUpNpcChange(SelectEvent selected)
    {
        CurrentChangeIsPlayer = selected.selectPlayer;
        // Update all rows, because this list isn't notified when the clothes of the other character change.
        var (player, partner) = this.SendQuery(new WornItemIdsQuery());
        foreach (var row in Rows.OfType<DressUpTabScrollItemDataInfo>())
        {
            var piece = row.baseTabSystemItemInfo.id;
            (row.selected, row.partnerselected) = (player.Contains(piece), partner.Contains(piece));
            this.SendEvent(new RefreshItemSelect(piece));
        }
    }
}
