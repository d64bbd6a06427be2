using Casolet.Config;
using Casolet.Progression;
using Casolet.State;

namespace Casolet.Votes;

/// <summary>Gives the player the rewards of contests and reward boxes: items, experience and diamonds.</summary>
static class Prizes
{
    public static IEnumerable<int> Of(ContestConfigTemplate row) =>
        RemoveZeros(row.rewardId1, row.rewardId2, row.rewardId3, row.rewardId4, row.rewardId5);

    public static IEnumerable<int> Of(ContestVoteConfigTemplate row) =>
        RemoveZeros(row.rewardId1, row.rewardId2, row.rewardId3, row.rewardId4, row.rewardId5);

    /// <summary>Gives the player rewards. Returns an action that shows all of them in a popup, or null if there are none.</summary>
    /// <param name="source">Where the rewards come from, for analytics.</param>
    public static Action? Give(
        IEnumerable<int> itemIds, int diamonds, int experience, RewardResourceSource source, Action? onClosed, string title = "")
    {
        var game = Architecture.Current;
        var items = itemIds.Select(Find).OfType<GetItemData>().ToList();
        foreach (var item in items)
            game.Report(GetResourceBvEvent.Of(item, source));
        if (experience > 0)
            items.Add(GetItemData.Experience(experience));
        if (diamonds > 0)
            items.Add(GetItemData.Diamonds(diamonds));
        if (items.Count == 0)
            return null;
        game.SendCommand(new GrantRewardsCommand(items));
        var progress = game.GetModel<GameModel>();
        if (diamonds > 0)
            game.Report(GetResourceBvEvent.Of(RewardResourceType.Currency, diamonds, progress.Diamond, source));
        if (experience > 0)
            game.Report(GetResourceBvEvent.Of(RewardResourceType.UserData, experience, progress.Experience, source));
        return () => game.SendCommand(new ShowGrantedRewardsCommand(items, onClosed, title));
    }

    static IEnumerable<int> RemoveZeros(params int[] ids) => ids.Where(static id => id != 0);

    /// <summary>Returns a piece of furniture or clothing by its ID.</summary>
    static GetItemData? Find(int id) =>
        PutItemTemplateByte.Instance?.Lis("").Find(row => row.useKey == id)?.ToItem()
        ?? DressAssetsTemplateByte.Instance?.Lis("").Find(row => row.id == id)?.ToItem();
}
