namespace Casolet.Rooms;

/// <summary>Makes the pictures of things.</summary>
public static class PutItemCreateFactory
{
    /// <summary>Each of the people and pets has a template of its own.</summary>
    public static BasePutItemController CreatePicture(PutItem item, Room room)
    {
        var template = item.Type == PutItemType.Creature ? item.Record.ScriptObjectPath : "PutItem";
        var picture = ResourceUtil.InstantiateDump($"Blueprints/Casolet/{template}.blueprint", room.itemRoot)!.Get<BasePutItemController>()!;
        picture.Object.Name = item.Record.ScriptObjectPath!;
        picture.InitItem(item, room);
        return picture;
    }
}
