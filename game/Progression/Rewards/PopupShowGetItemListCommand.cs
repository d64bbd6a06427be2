using Casolet.State;
using Casolet.Tabs;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>Grants rewards, and then shows them in a window.</summary>
/// <remarks>Use <see cref="ArchiveManager.BeginCombinedSave"/> to grant rewards and mark them as claimed in one step.</remarks>
/// <param name="callBack">Called when all reward windows have closed.</param>
/// <param name="titleText">Text key of the title. Empty for the default title.</param>
/// <param name="onShowCompleteCallBack">Called when a window shows received experience. If there is a new level, it is called twice.</param>
public sealed class PopupShowGetItemListCommand(
    List<GetItemData> itemList, Action? callBack = null, string titleText = "", Action? onShowCompleteCallBack = null) : Command
{
    protected override void OnExecute()
    {
        this.SendCommand(new GrantRewardsCommand(itemList));
        this.SendCommand(new ShowGrantedRewardsCommand(itemList, callBack, titleText, onShowCompleteCallBack));
    }
}

/// <summary>Shows rewards that have already been granted.</summary>
public sealed class ShowGrantedRewardsCommand(
    List<GetItemData> itemList, Action? callBack, string titleText, Action? onShowCompleteCallBack = null) : Command
{
    protected override void OnExecute()
    {
        var popup = PopupFactory.CreateAndPopup<PopupGetListRewards>();
        popup.SetItemList(itemList);
        popup.OnCloseCallBack = callBack;
        popup.OnShowCompleteCallBack = popup._selfOnHideCompleteAction = onShowCompleteCallBack;
        if (titleText.Length > 0)
            popup.SetTitleLocaleKey(titleText);
    }
}

/// <summary>Grants rewards, including those for new levels, and saves everything in one step.</summary>
public sealed class GrantRewardsCommand(List<GetItemData> itemList) : Command
{
    protected override void OnExecute()
    {
        using (ArchiveManager.BeginCombinedSave())
            Give();
    }

    void Give()
    {
        var (hasThings, hasNewThings) = (false, false);
        foreach (var item in itemList)
            if (item.AssetType is "Decor" or "Dress")
            {
                hasThings = true;
                hasNewThings |= this.Unlock(item);
            }
        if (hasThings)
            this.SendEvent<RefreshTab>();
        if (hasNewThings)
            this.GetModel<UnlockedItemModel>().Save();
        if (Sum("Diamond") is > 0 and var diamonds)
            this.SendCommand(new DiamondAddCommand(diamonds));
        if (Sum("Experience") is > 0 and var experience)
            this.SendCommand(new ExperienceAddCommand(experience));
        if (Sum("Ticket") is > 0 and var tickets)
            this.SendCommand(new TicketAddCommand(tickets));
    }

    int Sum(string assetType) => itemList.Where(item => item.AssetType == assetType).Sum(static item => item.ItemCount);
}
