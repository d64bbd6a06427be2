using Casolet.Engine;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>What leaving a level brings, in the order in which windows show it: the room, then its things, or else its diamonds.</summary>
public sealed class LevelRewardsQuery(int level) : Query<List<GetItemData>>
{
    protected override List<GetItemData> OnDo()
    {
        var row = this.GetSystem<UpgradeSystem>().GetUpgradeConfigTemplate(level);
        List<GetItemData> items = row.UnlockRoomKey != "" ? [GetItemData.Room] : [];
        if (row.Rewards.Length > 0)
            items.AddRange(this.GetSystem<UpgradeSystem>().FurnitureOf(row));
        else if (row.DiamondNum > 0)
            items.Add(GetItemData.Diamonds(row.DiamondNum));
        return items;
    }
}

/// <summary>Shows a level that was gained. What it brings is the player's already.</summary>
/// <param name="level">The one that was left.</param>
public sealed class PopupUpgradeCongratulationGetCommand(int level, Action? callBack, Action? onShowCompleteCallBack) : Command
{
    protected override void OnExecute()
    {
        var popup = PopupFactory.CreateAndPopup<PopupUpgradeCongratulationGet>();
        popup.SetItemList(this.SendQuery(new LevelRewardsQuery(level)));
        popup.RefreshLevel(level + 1);
        popup.OnCloseCallBack = callBack;
        popup.OnShowCompleteCallBack = onShowCompleteCallBack;
    }
}

/// <summary>Shows all levels that were gained, one after the other.</summary>
/// <param name="from">The one that was left first.</param>
/// <param name="to">The one that was reached.</param>
/// <param name="shown">Called once, with the first window that has opened.</param>
public sealed class PopupLevelUpsCommand(int from, int to, Action? closed, Action? shown) : Command
{
    protected override void OnExecute() => Show(from);

    void Show(int level) => this.SendCommand(new PopupUpgradeCongratulationGetCommand(level, () =>
    {
        if (level + 1 < to)
            Show(level + 1);
        else
            closed?.Invoke();
    }, () =>
    {
        shown?.Invoke();
        shown = null;
    }));
}

/// <summary>Shows what the player will get for leaving this level.</summary>
public sealed class PopupNextLevelAwardCommand(int level) : Command
{
    protected override void OnExecute()
    {
        var popup = PopupFactory.CreateAndPopup<PopupNextLevelAward>();
        popup.SetItemList(this.SendQuery(new LevelRewardsQuery(level)));
        popup.RefreshLevel(level + 1);
    }
}
