using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>A button that opens its tab or sub-tab. Those of its strip tell from the click which of them is chosen.</summary>
/// <param name="dressUpDeed">What analytics calls a click on the dress-up page.</param>
/// <param name="decorDeed">What it calls one on all other pages.</param>
public abstract class TabButtonController(int dressUpDeed, int decorDeed) : BaseTabPartItemController
{
    protected override void Enabled()
    {
        base.Enabled();
        this.RegisterEvent<TabItemClickInfo>(clicked =>
        {
            // The strips know nothing of each other.
            if (clicked.type == GetItemInfoInfoType())
                RefreshTab(clicked);
        }).EndWhenDisabled(this);
        this.RegisterEvent<SetTabAtActivity>(SetTabAtActivity).EndWhenDisabled(this);
    }

    public override void ClickEvent()
    {
        ClickBvEvent();
        this.SendEvent(new TabItemClickInfo(GetItemInfoAssId(), GetItemInfoInfoType(), 0));
    }

    public virtual void ClickBvEvent()
    {
        if (this.GetSystem<GameSystem>().Page.Catalogue == PageCatalogue.Clothes)
            this.Report(new DressUpBvEvent(dressUpDeed) { btnId = GetItemInfoAssId() });
        else
            this.SendCommand(new SendDecorsBvCommand(decorDeed, $"{GetItemInfoAssId()}"));
    }

    public abstract void RefreshTab(TabItemClickInfo clicked);

    /// <summary>Makes it look chosen.</summary>
    public abstract void SetClickState();

    public abstract void SetSelectImage();

    public abstract void SetNormalImage();

    void SetTabAtActivity(SetTabAtActivity asked)
    {
        if (asked.tabId == GetItemInfoAssId())
            this.SendCommand(new SetDecorTabPosCommand(Object));
    }
}
