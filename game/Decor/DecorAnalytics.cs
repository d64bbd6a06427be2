using Casolet.Engine;
using Casolet.Rooms;

namespace Casolet.Decor;

/// <summary>A thing that was added from the catalogue since the last save, for analytics.</summary>
public readonly record struct BvItemData(string Type, string Key);

/// <summary>Notes for analytics what the player furnishes with.</summary>
public sealed class DecorAnalytics : AbstractSystem
{
    const int Used = 17, Chosen = 14;

    public List<BvItemData> BvItems { get; } = [];

    /// <summary>All that was added, as analytics writes it. From now on it is counted anew.</summary>
    public string TakeItems()
    {
        var items = DecorsBvJsonData.Write(BvItems.Select(static item => new DecorsBvJsonData(item.Type, item.Key)));
        BvItems.Clear();
        return items;
    }

    protected override void OnInit()
    {
        this.RegisterEvent<ItemFact>(Follow);
        this.RegisterEvent<PaperFact>(fact =>
        {
            Remove(fact.Before);
            Add(fact.Now);
        });
        this.RegisterEvent<ItemSelectedEvent>(chosen =>
        {
            if (chosen.Item.Type != PutItemType.Creature)
                this.SendCommand(new SendDecorsBvCommand(Chosen));
        });
    }

    void Follow(ItemFact fact)
    {
        if (fact is { Deed: Deed.Placed, Cause: Cause.Furnishing, Item.Type: not PutItemType.Creature })
            Add(fact.Item.Record.ConfigKey);
        else if (fact.Deed == Deed.Removed)
            Remove(fact.Item.Record.ConfigKey);
    }

    void Add(int key)
    {
        var tab = TabOf(key);
        BvItems.Add(new(tab, $"{key}"));
        this.SendCommand(new SendDecorsBvCommand(Used, itemType: tab, itemKey: $"{key}"));
        this.SendCommand(new SendDecorsBvCommand(Chosen));
    }

    void Remove(int key) => BvItems.RemoveAll(new BvItemData(TabOf(key), $"{key}").Equals);

    string TabOf(int key) => this.GetSystem<DecorSystem>().GetPutItemConfig(key)?.belongTab ?? "";
}

/// <summary>Tells analytics what was done while decorating.</summary>
public sealed class SendDecorsBvCommand(int type, string btnId = "", string itemType = "", string itemKey = "") : Command
{
    const int Saved = 9;

    protected override void OnExecute()
    {
        var system = this.GetSystem<DecorSystem>();
        if (system.BvSource == 0)
            return;
        var told = new DecorsBvEvent { Type = type, Source = system.BvSource, RoomId = system.GetNowSelectRoomKey(), BtnId = btnId };
        if (type == Saved)
            told.Items = this.GetSystem<DecorAnalytics>().TakeItems();
        else
            (told.ItemType, told.ItemKey) = (itemType, itemKey);
        this.Report(told);
    }
}
