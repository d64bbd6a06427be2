using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>Query for the rewards that the player gets for completing a level, such as furniture or diamonds.</summary>
public sealed class LevelRewardsQuery(int level) : Query<List<GetItemData>>
{
    protected override List<GetItemData> OnDo()
    {
        var row = this.GetSystem<UpgradeSystem>().GetUpgradeConfigTemplate(level);
        List<GetItemData> items = row.UnlockRoomKey != "" ? [GetItemData.Room] : [];
        if (row.Rewards.Length > 0)
            items.AddRange(this.GetSystem<UpgradeSystem>().GetFurnitureRewards(row));
        else if (row.DiamondNum > 0)
            items.Add(GetItemData.Diamonds(row.DiamondNum));
        return items;
    }
}

/// <summary>Opens the window that congratulates the player on a new level and shows the rewards, which have already been granted.</summary>
/// <param name="level">The previous level. The window shows the next one.</param>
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
/// <param name="oldLevel">The player's previous level.</param>
/// <param name="newLevel">The player's current level.</param>
/// <param name="onFirstShown">Called once, when the first window has opened.</param>
public sealed class ShowLevelUpWindowsCommand(int oldLevel, int newLevel, Action? onClosed, Action? onFirstShown) : Command
{
    protected override void OnExecute() => Show(oldLevel);

    void Show(int level) => this.SendCommand(new PopupUpgradeCongratulationGetCommand(level, () =>
    {
        if (level + 1 < newLevel)
            Show(level + 1);
        else
            onClosed?.Invoke();
    }, () =>
    {
        onFirstShown?.Invoke();
        onFirstShown = null;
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
