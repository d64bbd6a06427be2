namespace Casolet.Content.Things;

/// <summary>A thing in its place. Cells count from the room's back corner: x along the right wall, y along the left one.</summary>
/// <param name="Up">Cells of height above the floor.</param>
/// <param name="Degree">Quarter turns: 0 looks to the lower left, 3 to the lower right.</param>
public sealed record Placed(Thing Thing, int X, int Y, int Up, int Degree, Placed? Host)
{
    bool IsTurned => Degree % 2 == 1;

    public int EndX => X + (IsTurned ? Thing.Depth : Thing.Length);
    public int EndY => Y + (IsTurned ? Thing.Length : Thing.Depth);
}

/// <summary>A furnished room.</summary>
public sealed class RoomPlan(Func<Paper> walls, Func<Paper> floor)
{
    readonly List<Placed> things = [];

    public string Name { get; internal set; } = "";
    public string Style { get; internal set; } = "";
    public Paper Walls { get; } = Catalogue.Find(walls);
    public Paper Floor { get; } = Catalogue.Find(floor);

    /// <summary>In the order in which they were placed; hosts come before what stands on them.</summary>
    public IReadOnlyList<Placed> Things => things;

    /// <summary>Stands furniture on the floor, or lays a rug.</summary>
    public Placed Stand(Func<Thing> thing, int x, int y, int degree = 0) => Place(thing, x, y, 0, degree, null);

    /// <summary>Hangs a thing on the right wall, its lower edge so many cells above the floor.</summary>
    public Placed HangRight(Func<Thing> thing, int x, int up) => Place(thing, x, 0, up, 0, null);

    public Placed HangLeft(Func<Thing> thing, int y, int up) => Place(thing, 0, y, up, 3, null);

    /// <summary>Puts a thing on top of another one; x and y count from that one's back corner.</summary>
    public Placed Top(Placed host, Func<Thing> thing, int x, int y, int degree = 0) =>
        Place(thing, host.X + x, host.Y + y, host.Up + host.Thing.TopCells, degree, host);

    Placed Place(Func<Thing> thing, int x, int y, int up, int degree, Placed? host)
    {
        var placed = new Placed(Catalogue.Find(thing), x, y, up, degree, host);
        things.Add(placed);
        return placed;
    }
}
