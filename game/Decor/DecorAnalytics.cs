using Casolet.Rooms;

namespace Casolet.Decor;

/// <summary>An item that was added since the last save, as reported to analytics.</summary>
public readonly record struct BvItemData(string Type, string Key);

/// <summary>What the player does on the decorating page. Analytics receives the numbers of these values.</summary>
public enum DecorAction
{
    OpenPage = 1, OpenStore, PressHomeButton, LeaveWithoutSaving, TakePhoto, SavePhoto, Undo, DeleteAll, SaveRooms, SwitchRoom,
    OpenTab = 12, OpenSubTab, SelectItem, DeleteItem, RotateItem, AddItem,
}

/// <summary>Records which items the player uses, for analytics.</summary>
public sealed class DecorAnalytics : AbstractSystem
{
    public List<BvItemData> BvItems { get; } = [];

    /// <summary>Returns all added items as JSON, and clears the list.</summary>
    public string TakeItemsAsJson()
    {
        var items = DecorsBvJsonData.Write(BvItems.Select(static item => new DecorsBvJsonData(item.Type, item.Key)));
        BvItems.Clear();
        return items;
    }

    protected override void OnInit()
    {
        this.RegisterEvent<RoomItemChangedEvent>(Follow);
        this.RegisterEvent<WallpaperOrFlooringChangedEvent>(e =>
        {
            Remove(e.Before);
            Add(e.Now);
        });
        this.RegisterEvent<ItemSelectedEvent>(chosen =>
        {
            if (chosen.Item.Type != PutItemType.Creature)
                this.SendCommand(new SendDecorsBvCommand(DecorAction.SelectItem));
        });
    }

    void Follow(RoomItemChangedEvent e)
    {
        if (e is { ChangeType: ItemChangeType.Placed, Cause: ItemChangeCause.Furnishing, Item.Type: not PutItemType.Creature })
            Add(e.Item.Record.ConfigKey);
        else if (e.ChangeType == ItemChangeType.Removed)
            Remove(e.Item.Record.ConfigKey);
    }

    void Add(int key)
    {
        var tab = GetTabKey(key);
        BvItems.Add(new(tab, $"{key}"));
        this.SendCommand(new SendDecorsBvCommand(DecorAction.AddItem, itemType: tab, itemKey: $"{key}"));
        this.SendCommand(new SendDecorsBvCommand(DecorAction.SelectItem));
    }

    void Remove(int key) => BvItems.RemoveAll(new BvItemData(GetTabKey(key), $"{key}").Equals);

    string GetTabKey(int key) => this.GetSystem<DecorSystem>().GetPutItemConfig(key)?.belongTab ?? "";
}

/// <summary>Reports an action on the decorating page to analytics.</summary>
public sealed class SendDecorsBvCommand(DecorAction type, string btnId = "", string itemType = "", string itemKey = "") : Command
{
    protected override void OnExecute()
    {
        var system = this.GetSystem<DecorSystem>();
        if (system.BvSource == 0)
            return;
        var isSaved = type == DecorAction.SaveRooms;
        this.Report(new DecorsBvEvent(
            (int)type, system.BvSource, system.GetNowSelectRoomKey(), btnId,
            ItemType: isSaved ? null : itemType, ItemKey: isSaved ? null : itemKey,
            Items: isSaved ? this.GetSystem<DecorAnalytics>().TakeItemsAsJson() : null));
    }
}
