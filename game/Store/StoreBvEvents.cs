using Casolet.State;

namespace Casolet.Store;

/// <summary>Query for the number of the page on which the store is opened, for analytics. 0 for pages without a store button.</summary>
public sealed class StyleStoreGetEnterValueQuery : Query<int>
{
    protected override int OnDo() => this.GetSystem<GameSystem>().Page is { HasStore: true, Number: var number } ? (int)number : 0;
}

/// <summary>
/// Query for the type of a pack, for analytics: 11 and 12 for packs sold for diamonds, 21 and 22 for packs earned with videos. The second digit
/// is 1 for furniture and 2 for clothes. 0 for an unknown pack.
/// </summary>
public sealed class StyleStoreGetStyleIdTypeQuery(int packId) : Query<int>
{
    protected override int OnDo() => (this.FindPack(packId)?.getType, this.SendQuery(new PackIsDressUpStylePackBoolQuery(packId))) switch
    {
        (null, _) => 0,
        (WayToObtain.Diamonds, var isDressUp) => isDressUp ? 12 : 11,
        (_, var isDressUp) => isDressUp ? 22 : 21,
    };
}

/// <summary>Analytics event for an action in the style store.</summary>
/// <param name="enterBehaviorType">
/// What the player did. 1: opened the store. 2: opened it at the furniture. 3: opened it at the outfits. 4: opened a pack's preview. 5: tapped the
/// button to buy one item. 6: bought the item. 7: tapped the button to buy a pack. 8: bought the pack. 9: watched a video for a pack. 10: received
/// a pack for watching videos.
/// </param>
public sealed class StyleStoreBvEvent(int enterBehaviorType, int styleId, string costDiamond = "") : IClBvEvent
{
    readonly int enterSource = Architecture.Current.SendQuery(new StyleStoreGetEnterValueQuery());

    public string GetEventName() => "suitStore";

    public object?[] GetParam()
    {
        if (enterBehaviorType is >= 1 and <= 3)
            return [$"{enterBehaviorType}", $"{enterSource}", "", ""];
        object?[] all =
            [$"{enterBehaviorType}", $"{enterSource}", Architecture.Current.SendQuery(new StyleStoreGetStyleIdTypeQuery(styleId)), $"{styleId}"];
        return enterBehaviorType is 6 or 8 ? [.. all, costDiamond] : all;
    }
}
