using Casolet.Decor;
using Casolet.DressUp;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>A button that opens a tab or sub-tab. A click raises an event that makes all tab buttons update their appearance.</summary>
/// <param name="dressUpBehavior">The action that a click on the dress-up page reports to analytics.</param>
/// <param name="decorBehavior">The action that a click on any other page reports to analytics.</param>
public abstract class TabButtonController(DressUpAction dressUpBehavior, DecorAction decorBehavior) : BaseTabPartItemController
{
    protected override void Enabled()
    {
        base.Enabled();
        this.RegisterEvent<TabItemClickInfo>(clicked =>
        {
            // Tabs ignore clicks on sub-tabs, and vice versa.
            if (clicked.type == GetItemInfoInfoType())
                RefreshTab(clicked);
        }).DisposeWhenDisabled(this);
        this.RegisterEvent<SetTabAtActivity>(SetTabAtActivity).DisposeWhenDisabled(this);
    }

    public override void ClickEvent()
    {
        ClickBvEvent();
        this.SendEvent(new TabItemClickInfo(GetItemInfoAssId(), GetItemInfoInfoType(), 0));
    }

    public virtual void ClickBvEvent()
    {
        if (this.GetSystem<GameSystem>().Page.Catalogue == PageCatalogue.Clothes)
            this.Report(new DressUpBvEvent(dressUpBehavior) { btnId = GetItemInfoAssId() });
        else
            this.SendCommand(new SendDecorsBvCommand(decorBehavior, $"{GetItemInfoAssId()}"));
    }

    public abstract void RefreshTab(TabItemClickInfo clicked);

    /// <summary>Marks the button as selected and updates its images.</summary>
    public abstract void SetClickState();

    public abstract void SetSelectImage();

    public abstract void SetNormalImage();

    void SetTabAtActivity(SetTabAtActivity asked)
    {
        if (asked.tabId == GetItemInfoAssId())
            this.SendCommand(new SetDecorTabPosCommand(Object));
    }
}
