using Casolet.DressUp;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Catalogue;

/// <summary>From which page the store was opened; 0 for those without an entrance.</summary>
public sealed class StyleStoreGetEnterValueQuery : Query<int>
{
    protected override int OnDo() => this.GetSystem<GameSystem>().Page is { HasStore: true, Number: var number } ? (int)number : 0;
}

/// <summary>How a pack is paid for, and whether it holds clothes. No packs are sold yet: 0 stands for those that nobody knows.</summary>
public sealed class StyleStoreGetStyleIdTypeQuery(int packId) : Query<int>
{
    protected override int OnDo()
    {
        this.LogInformation($"{packId} is not for sale");
        return 0;
    }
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
        object?[] all = [$"{enterBehaviorType}", $"{enterSource}", Architecture.Current.SendQuery(new StyleStoreGetStyleIdTypeQuery(styleId)), $"{styleId}"];
        return enterBehaviorType is 6 or 8 ? [.. all, costDiamond] : all;
    }
}

/// <summary>Why the dress-up page was opened, as analytics counts it.</summary>
public sealed class DressUpBvEventGetEnterSceneSource : Query<int>
{
    protected override int OnDo()
    {
        var run = this.GetSystem<GameSystem>();
        return run.IsFirstLaunchDressUp ? 1 : run.EnterSceneSource switch
        {
            EnterSceneSource.Community => 4,
            EnterSceneSource.Vote => 7,
            EnterSceneSource.DailyTask => 5,
            EnterSceneSource.FirstLoading => 1,
            EnterSceneSource.MainHead => 3,
            EnterSceneSource.OnlineReward => 6,
            _ => 2,
        };
    }
}

/// <summary>Who is being dressed: 0 the player, 1 the partner.</summary>
public sealed class DressUpBvEventGetCurrentChangePerson : Query<int>
{
    protected override int OnDo() => this.SendQuery(new DressUpCurrentChangeQuery()) ? 0 : 1;
}

/// <summary>Something was done on the dress-up page. What is told depends on what it was.</summary>
public sealed class DressUpBvEvent(int enterBehaviorType) : IClBvEvent
{
    public int personId;
    public int btnId;
    public string? dressTypeId;
    public string? dressAssetId;
    public string? dressupColorId;
    public string? petId;
    public string? jsonData;

    public string GetEventName() => "dressup";

    public object?[] GetParam()
    {
        var source = Architecture.Current.SendQuery(new DressUpBvEventGetEnterSceneSource());
        var person = Architecture.Current.SendQuery(new DressUpBvEventGetCurrentChangePerson());
        object?[] worn = [$"{enterBehaviorType}", source, $"{personId}", "", dressTypeId, dressAssetId, dressupColorId, petId];
        return enterBehaviorType switch
        {
            3 or 8 => [.. worn, jsonData],
            11 or 12 => worn,
            9 or 10 => [$"{enterBehaviorType}", source, person, $"{btnId}"],
            >= 1 and <= 7 => [$"{enterBehaviorType}", source, person],
            _ => [],
        };
    }
}
