using Casolet.Engine;

namespace Casolet.Characters;

/// <summary>The gift can be had.</summary>
public readonly record struct MainOnlineGetItemEvent;

/// <summary>There is nothing left to give.</summary>
public readonly record struct MainOnlineGetAllEvent;

/// <summary>Gifts for players who stay. None are dealt yet: the box waits.</summary>
public sealed class MainOnlineSystem : AbstractSystem
{
    /// <summary>Seconds until the next one.</summary>
    public BindableProperty<int> MainOnlineDeltaTime { get; } = new();
}

/// <summary>What the next gifts are.</summary>
public sealed class MainOnlineGetItemQuery : Query<List<GetItemData>>
{
    protected override List<GetItemData> OnDo() => [];
}
