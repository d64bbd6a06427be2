using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Tabs;

namespace Casolet.Catalogue;

/// <summary>Sets the tab or sub-tab that the furniture catalogue shows when it is opened next.</summary>
public sealed class DecorSetJumpTabIdCommand(int jumpTabId) : Command
{
    protected override void OnExecute() => this.GetSystem<DecorSystem>().jumpTab = jumpTabId;
}

/// <summary>Sets the tab or sub-tab that the clothes catalogue shows when it is opened next.</summary>
public sealed class DressUpSetJumpTabIdCommand(int jumpTabId) : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpTabSystem>().jumpTab = jumpTabId;
}

/// <summary>Makes the first items of a list appear one after another when the list opens. The other items appear immediately.</summary>
public sealed class SetAnimDataCommand(List<TabScrollItemDataInfo> dataList) : Command
{
    const int Shown = 30;

    protected override void OnExecute() =>
        CurrentPageCatalogue.Tabs.SetAnimIdData([.. dataList.Take(Shown).Select(static row => row.baseTabSystemItemInfo.id)]);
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

/// <summary>Opens a tab or sub-tab. For a sub-tab, its tab is opened too.</summary>
public sealed class TabUIChangeCommand(int tabIntId) : Command
{
    protected override void OnExecute() => this.SendEvent(CurrentPageCatalogue.Tabs.tabIdDic.TryGetValue(tabIntId, out var tab)
        ? new TabItemClickInfo(tab, TabSystemInfoType.Tab, tabIntId)
        : new TabItemClickInfo(tabIntId, TabSystemInfoType.Tab, 0));
}

/// <summary>Unlocks all clothes.</summary>
public sealed class DressUpTabCheatItemAllUnLockCommand : Command
{
    protected override void OnExecute() => this.GetSystem<DressUpTabSystem>().UnLockAllData();
}
