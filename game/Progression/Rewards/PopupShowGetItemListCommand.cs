using Casolet.Engine;
using Casolet.State;
using Casolet.Tabs;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>
/// The road by which everything reaches the player: first it is the player's (<see cref="GiveItemsCommand"/>), then a window shows it.
/// Whoever gives something for a claim marks that claim within the same <see cref="ArchiveManager.SaveAsOne"/>.
/// </summary>
/// <param name="callBack">Called when the window and the level-ups that follow it have closed.</param>
/// <param name="titleText">The key of the title; empty for the usual one.</param>
/// <param name="onShowCompleteCallBack">Called once it is sure that the window, or that of a level-up, is open.</param>
public sealed class PopupShowGetItemListCommand(
    List<GetItemData> itemList, Action? callBack = null, string titleText = "", Action? onShowCompleteCallBack = null) : Command
{
    protected override void OnExecute()
    {
        this.SendCommand(new GiveItemsCommand(itemList));
        this.SendCommand(new PopupGivenItemListCommand(itemList, callBack, titleText, onShowCompleteCallBack));
    }
}

/// <summary>The second half of it: shows what has been given.</summary>
public sealed class PopupGivenItemListCommand(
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

/// <summary>Makes all of it the player's, levels that it lifts included, and saves it in one step.</summary>
public sealed class GiveItemsCommand(List<GetItemData> itemList) : Command
{
    protected override void OnExecute()
    {
        using (ArchiveManager.SaveAsOne())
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
            else if (item.AssetType is not ("Diamond" or "Experience" or "Ticket" or "Room"))
                Log.Fault($"There is no reward \"{item.AssetType}\": nothing is given for it");
        if (hasThings)
            this.SendEvent<RefreshTab>();
        if (hasNewThings)
            this.GetModel<UnlockedItemModel>().Save();
        if (Sum("Diamond") is > 0 and var diamonds)
        {
            Later("Diamond", diamonds);
            this.SendCommand(new DiamondAddCommand(diamonds));
        }
        if (Sum("Experience") is > 0 and var experience)
        {
            // The highest level shows no more of it.
            if (!this.GetSystem<UpgradeSystem>().IsMaxLevel())
                Later("Experience", experience);
            this.SendCommand(new ExperienceAddCommand(experience));
        }
        if (Sum("Ticket") is > 0 and var tickets)
        {
            Later("Ticket", tickets);
            this.SendCommand(new TicketAddCommand(tickets));
        }
    }

    void Later(string assetType, int count) => this.GetSystem<UnshownRewards>().Add(assetType, count);

    int Sum(string assetType) => itemList.Where(item => item.AssetType == assetType).Sum(static item => item.ItemCount);
}
