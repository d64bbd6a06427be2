namespace Casolet.Rooms;

public static class PutItemCreateFactory
{
    /// <summary>Creates the visible object for an item or character in a room.</summary>
    public static BasePutItemController CreateController(PutItem item, Room room)
    {
        var template = item.Type == PutItemType.Creature ? item.Record.ScriptObjectPath : "PutItem";
        var picture = ResourceUtil.InstantiateDump($"Blueprints/Casolet/{template}.blueprint", room.itemRoot)!.Get<BasePutItemController>()!;
        picture.Object.Name = item.Record.ScriptObjectPath!;
        picture.InitItem(item, room);
        return picture;
    }
}
