using Casolet.Engine;
using Casolet.State;

namespace Casolet.Store;

/// <summary>From which page the store was opened; 0 for those without an entrance.</summary>
public sealed class StyleStoreGetEnterValueQuery : Query<int>
{
    protected override int OnDo() => this.GetSystem<GameSystem>().Page is { HasStore: true, Number: var number } ? (int)number : 0;
}

/// <summary>How a pack is paid for, and whether it holds clothes; 0 for one that nobody knows.</summary>
public sealed class StyleStoreGetStyleIdTypeQuery(int packId) : Query<int>
{
    protected override int OnDo() => (this.FindPack(packId)?.getType, this.SendQuery(new PackIsDressUpStylePackBoolQuery(packId))) switch
    {
        (null, _) => 0,
        (PackKind.Diamonds, var isDressUp) => isDressUp ? 12 : 11,
        (_, var isDressUp) => isDressUp ? 22 : 21,
    };
}

/// <summary>Something was done in the style store.</summary>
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
