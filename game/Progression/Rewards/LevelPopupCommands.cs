using Casolet.Engine;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>Returns the rewards for completing a level, in display order: a new room, then furniture or, if there is none, diamonds.</summary>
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

/// <summary>Opens the window for a new level. Its rewards have already been granted.</summary>
/// <param name="level">The level that the player has completed.</param>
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

/// <summary>Opens a window for each new level, one after the other.</summary>
/// <param name="from">The player's level before.</param>
/// <param name="to">The player's level now.</param>
/// <param name="shown">Called once, when the first window has opened.</param>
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

/// <summary>Shows the rewards that the player will receive for completing a level.</summary>
public sealed class PopupNextLevelAwardCommand(int level) : Command
{
    protected override void OnExecute()
    {
        var popup = PopupFactory.CreateAndPopup<PopupNextLevelAward>();
        popup.SetItemList(this.SendQuery(new LevelRewardsQuery(level)));
        popup.RefreshLevel(level + 1);
    }
}
