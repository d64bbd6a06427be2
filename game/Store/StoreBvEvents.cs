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

/// <summary>What the player does in the style store. Analytics receives the numbers of these values.</summary>
public enum StyleStoreAction
{
    OpenStore = 1, ShowFurniture, ShowOutfits, PreviewPack, PressBuyItem, BuyItem, PressBuyPack, BuyPack, WatchVideo, EarnPack,
}

/// <summary>Analytics event for an action in the style store.</summary>
public sealed class StyleStoreBvEvent(StyleStoreAction enterBehaviorType, int styleId, string costDiamond = "") : IClBvEvent
{
    readonly int enterSource = Architecture.Current.SendQuery(new StyleStoreGetEnterValueQuery());

    public string GetEventName() => "suitStore";

    public object?[] GetParam()
    {
        var type = $"{(int)enterBehaviorType}";
        if (enterBehaviorType is StyleStoreAction.OpenStore or StyleStoreAction.ShowFurniture or StyleStoreAction.ShowOutfits)
            return [type, $"{enterSource}", "", ""];
        object?[] all = [type, $"{enterSource}", Architecture.Current.SendQuery(new StyleStoreGetStyleIdTypeQuery(styleId)), $"{styleId}"];
        return enterBehaviorType is StyleStoreAction.BuyItem or StyleStoreAction.BuyPack ? [.. all, costDiamond] : all;
    }
}
