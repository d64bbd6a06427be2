using Casolet.State;

namespace Casolet.DressUp;

/// <summary>Query for the player's default clothes. The character wears them wherever the player hasn't chosen anything else.</summary>
public sealed class DressUpBaseDataQuery : Query<DressUpData>
{
    protected override DressUpData OnDo() => new() { dressAsset = [.. DefaultOutfits.Player()] };
}

/// <summary>Query for the default clothes of the partner of the player's character.</summary>
public sealed class DressUpPartnerBaseDataQuery : Query<DressUpData>
{
    protected override DressUpData OnDo() => new() { dressAsset = [.. DefaultOutfits.Partner()] };
}

/// <summary>Query for the player's default clothes, by the id of their tab in the clothes catalogue.</summary>
public sealed class DressUpBaseDicDataQuery : Query<Dictionary<int, DressUpSystemInfo>>
{
    protected override Dictionary<int, DressUpSystemInfo> OnDo() => DefaultOutfits.Player().ToDictionary(static item => item.belongTabId);
}

public sealed class DressUpPartnerBaseDicDataQuery : Query<Dictionary<int, DressUpSystemInfo>>
{
    protected override Dictionary<int, DressUpSystemInfo> OnDo() => DefaultOutfits.Partner().ToDictionary(static item => item.belongTabId);
}

/// <summary>Query for the ids of all catalogue tabs that contain a garment of the default outfit.</summary>
public sealed class DressUpBaseDataHasSetQuery : Query<HashSet<int>>
{
    protected override HashSet<int> OnDo() => [.. DefaultOutfits.Player().Select(static item => item.belongTabId)];
}

/// <summary>Query that returns an empty outfit for each pet, by pet id.</summary>
public sealed class DressUpPetsDressUpQuery : Query<Dictionary<int, DressUpData>>
{
    protected override Dictionary<int, DressUpData> OnDo() =>
        DefaultOutfits.Pets().ToDictionary(static pet => pet, static _ => new DressUpData());
}
