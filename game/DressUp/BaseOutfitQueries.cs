using Casolet.Engine;
using Casolet.State;

namespace Casolet.DressUp;

/// <summary>What the player wears at first, and wherever nothing else is worn.</summary>
public sealed class DressUpBaseDataQuery : Query<DressUpData>
{
    protected override DressUpData OnDo() => new() { dressAsset = [.. BaseOutfit.Player()] };
}

/// <summary>The same of the partner.</summary>
public sealed class DressUpPartnerBaseDataQuery : Query<DressUpData>
{
    protected override DressUpData OnDo() => new() { dressAsset = [.. BaseOutfit.Partner()] };
}

/// <summary>The player's base pieces by tab.</summary>
public sealed class DressUpBaseDicDataQuery : Query<Dictionary<int, DressUpSystemInfo>>
{
    protected override Dictionary<int, DressUpSystemInfo> OnDo() => BaseOutfit.Player().ToDictionary(static item => item.belongTabId);
}

public sealed class DressUpPartnerBaseDicDataQuery : Query<Dictionary<int, DressUpSystemInfo>>
{
    protected override Dictionary<int, DressUpSystemInfo> OnDo() => BaseOutfit.Partner().ToDictionary(static item => item.belongTabId);
}

/// <summary>The tabs for which the player has a base piece.</summary>
public sealed class DressUpBaseDataHasSetQuery : Query<HashSet<int>>
{
    protected override HashSet<int> OnDo() => [.. BaseOutfit.Player().Select(static item => item.belongTabId)];
}

/// <summary>Every pet there is, in nothing.</summary>
public sealed class DressUpPetsDressUpQuery : Query<Dictionary<int, DressUpData>>
{
    protected override Dictionary<int, DressUpData> OnDo() =>
        BaseOutfit.Pets().ToDictionary(static pet => pet, static _ => new DressUpData());
}
