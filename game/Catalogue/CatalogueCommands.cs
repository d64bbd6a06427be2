using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>Lets the furniture catalogue open with a tab or sub-tab.</summary>
/// <param name="thing">Shown in it, wherever it lies there.</param>
public sealed class DecorSetJumpTabIdCommand(int jumpTabId, int thing = 0) : Command
{
    protected override void OnExecute() => (this.GetSystem<DecorSystem>().jumpTab, this.GetSystem<DecorSystem>().JumpThing) = (jumpTabId, thing);
}

/// <summary>Lets the wardrobe open with a tab or sub-tab.</summary>
/// <inheritdoc cref="DecorSetJumpTabIdCommand"/>
public sealed class DressUpSetJumpTabIdCommand(int jumpTabId, int thing = 0) : Command
{
    protected override void OnExecute() =>
        (this.GetSystem<DressUpTabSystem>().jumpTab, this.GetSystem<DressUpTabSystem>().JumpThing) = (jumpTabId, thing);
}

/// <summary>Remembers the things whose cells appear one after another: those that the list shows at first.</summary>
public sealed class SetAnimDataCommand(List<TabScrollItemDataInfo> dataList) : Command
{
    const int Shown = 30;

    protected override void OnExecute() =>
        OpenCatalogue.Tabs.SetAnimIdData([.. dataList.Take(Shown).Select(static row => row.baseTabSystemItemInfo.id)]);
}

public sealed class SetDecorTabItemPosCommand(StageObject? obj) : Command
{
    protected override void OnExecute() => this.GetSystem<DecorSystem>().needCacheingItemObj = obj;
}

public sealed class SetDecorTabPosCommand(StageObject? obj) : Command
{
    protected override void OnExecute() => this.GetSystem<DecorSystem>().needCacheingTabObj = obj;
}

public sealed class TabItemSetGuideTransformCommand(StageObject? transform, bool isDecorsTab) : Command
{
    protected override void OnExecute()
    {
        BaseUpTabSystem tabs = isDecorsTab ? this.GetSystem<DecorSystem>() : this.GetSystem<DressUpTabSystem>();
        tabs.SetGuidTransform(transform);
    }
}

/// <summary>Opens a tab, or a sub-tab inside its own.</summary>
public sealed class TabUIChangeCommand(int tabIntId) : Command
{
    protected override void OnExecute() => this.SendEvent(OpenCatalogue.Tabs.tabIdDic.TryGetValue(tabIntId, out var tab)
        ? new TabItemClickInfo(tab, TabSystemInfoType.Tab, tabIntId)
        : new TabItemClickInfo(tabIntId, TabSystemInfoType.Tab, 0));
}

/// <summary>Gives the player all clothes.</summary>
public sealed class DressUpTabCheatItemAllUnLockCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpTabSystem>().UnLockAllData();
}
