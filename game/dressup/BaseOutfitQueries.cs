using Casolet.Engine;
using Casolet.State;

namespace Casolet.DressUp;

// There are no clothes yet. Null says so; an empty outfit would be saved and kept for good.

/// <summary>What the player wears at first.</summary>
public sealed class DressUpBaseDataQuery : Query<DressUpData?>
{
    protected override DressUpData? OnDo() => null;
}

/// <summary>What the partner wears at first.</summary>
public sealed class DressUpPartnerBaseDataQuery : Query<DressUpData?>
{
    protected override DressUpData? OnDo() => null;
}

/// <summary>What every pet wears at first.</summary>
public sealed class DressUpPetsDressUpQuery : Query<Dictionary<int, DressUpData>?>
{
    protected override Dictionary<int, DressUpData>? OnDo() => null;
}
