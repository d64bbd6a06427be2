namespace Casolet.Content.Things;

/// <summary>A thing in its place. Cells count from the room's back corner: x along the right wall, y along the left one.</summary>
/// <param name="Up">Cells of height above the floor.</param>
/// <param name="Degree">Quarter turns: 0 looks to the lower left, 3 to the lower right.</param>
/// <param name="IsWish">A friend who lives here lacks it, and wishes for something of its kind in its place.</param>
public sealed record Placed(Thing Thing, int X, int Y, int Up, int Degree, Placed? Host, bool IsWish = false)
{
    /// <summary>It isn't there yet, or what it stands on isn't.</summary>
    public bool IsMissing => IsWish || Host is { IsMissing: true };

    bool IsTurned => Degree % 2 == 1;

    public int EndX => X + (IsTurned ? Thing.Depth : Thing.Length);
    public int EndY => Y + (IsTurned ? Thing.Length : Thing.Depth);
}

/// <summary>A furnished room, written as a list: README.md tells how.</summary>
public sealed class RoomPlan
{
    const string Wish = "wish";

    readonly List<Placed> things = [];

    public string Name { get; }
    public string Style { get; }
    public Paper Walls { get; }
    public Paper Floor { get; }

    /// <summary>What would please the friend who lives here most; any of these.</summary>
    public IReadOnlyList<Thing> Special { get; } = [];

    /// <summary>In the order in which they were placed; hosts come before what stands on them.</summary>
    public IReadOnlyList<Placed> Things => things;

    /// <param name="path">Style/Name.room</param>
    public RoomPlan(string path, string text)
    {
        (Style, Name) = (Path.GetDirectoryName(path)!, Path.GetFileNameWithoutExtension(path));
        Placed? host = null;
        foreach (var (number, line) in text.Split('\n').Index())
        {
            var words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            try
            {
                if (words is [] || line[0] == '#')
                    continue;
                if (words is ["walls", var walls])
                    Walls = FindPaper(walls, isFloor: false);
                else if (words is ["floor", var floor])
                    Floor = FindPaper(floor, isFloor: true);
                else if (words is ["special", .. var loved])
                    Special = [.. loved.Select(Catalogue.FindThing)];
                else if (char.IsWhiteSpace(line[0]))
                    things.Add(Read(words, host ?? throw new FormatException("nothing stands above it that could carry it")));
                else
                    things.Add(host = Read(words, null));
            }
            catch (FormatException problem)
            {
                throw new InvalidDataException($"content/things/{path}({number + 1}): {problem.Message}");
            }
        }
        if (Walls == null || Floor == null)
            throw new InvalidDataException($"content/things/{path}: it needs walls and a floor");
    }

    RoomPlan(RoomPlan like, Paper walls, Paper floor, IEnumerable<Placed> things) =>
        (Name, Style, Walls, Floor, this.things) = (like.Name, like.Style, walls, floor, [.. things]);

    /// <summary>The same room with other things in it.</summary>
    public RoomPlan With(IEnumerable<Placed> things) => new(this, Walls, Floor, things);

    public RoomPlan With(Paper walls, Paper floor) => new(this, walls, floor, things);

    static Paper FindPaper(string name, bool isFloor) => Catalogue.FindPaper(name) is var paper && paper.IsFloor == isFloor
        ? paper
        : throw new FormatException($"{name} is made for {(isFloor ? "walls" : "floors")}");

    static Placed Read(string[] words, Placed? host)
    {
        if (words[^1] == Wish)
            return Read(words[..^1], host) with { IsWish = true };
        var thing = Catalogue.FindThing(words[0]);
        return (thing.Place, words[1..]) switch
        {
            (Place.Wall, ["right", var x, var up]) => new(thing, int.Parse(x), 0, int.Parse(up), 0, null),
            (Place.Wall, ["left", var y, var up]) => new(thing, 0, int.Parse(y), int.Parse(up), 3, null),
            (not Place.Wall, [var x, var y, .. var turn]) => new(thing, (host?.X ?? 0) + int.Parse(x), (host?.Y ?? 0) + int.Parse(y),
                host == null ? 0 : host.Up + host.Thing.TopCells, turn is [var degree] ? int.Parse(degree) : 0, host),
            _ => throw new FormatException(thing.Place == Place.Wall
                ? "what hangs needs its wall, left or right, how far along and how high"
                : "what stands needs x and y, and its turn if it is turned"),
        };
    }
}
