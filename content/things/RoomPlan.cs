namespace Casolet.Content.Things;

/// <summary>A piece of furniture and its position in a room.</summary>
/// <param name="X">The distance from the back corner along the right wall, in cells.</param>
/// <param name="Y">The distance from the back corner along the left wall, in cells.</param>
/// <param name="Up">The height above the floor, in cells.</param>
/// <param name="Degree">The rotation in quarter turns. With 0, the piece faces the lower left of the screen, with 3 the lower right.</param>
/// <param name="Host">The piece of furniture on which this one stands. Null for the floor or a wall.</param>
/// <param name="IsWishedFor">Whether the friend who lives in the room wishes for this piece. If so, it isn't in the room yet.</param>
public sealed record Placed(Model3D Model, int X, int Y, int Up, int Degree, Placed? Host, bool IsWishedFor = false)
{
    /// <summary>Whether the player still has to place this piece of furniture, or the one below it.</summary>
    public bool IsYetToBePlaced => IsWishedFor || Host is { IsYetToBePlaced: true };

    bool IsTurned => Degree % 2 == 1;

    public int EndX => X + (IsTurned ? Model.Depth : Model.Length);
    public int EndY => Y + (IsTurned ? Model.Length : Model.Depth);

    /// <summary>
    /// Whether this piece of furniture is in the way of people who come in. The steps outside reach from y = 32 to 54. Furniture may be at their
    /// sides, but not in the middle.
    /// </summary>
    public bool BlocksEntrance => this is { Host: null, Model.Place: Place.Floor, Y: < 50, EndY: > 36, EndX: > House.Size - 18 };
}

/// <summary>The plan of a furnished room, which is read from a .room file. README.md explains the format.</summary>
public sealed class RoomPlan
{
    const string WishKeyword = "wish";

    readonly List<Placed> things = [];

    public string Name { get; }
    public string Style { get; }
    public Paper Walls { get; }
    public Paper Floor { get; }

    /// <summary>Furniture that fulfils the special wish of the friend who lives in the room. One piece is enough.</summary>
    public IReadOnlyList<Model3D> Special { get; } = [];

    /// <summary>Tables and shelves come before the items that stand on them.</summary>
    public IReadOnlyList<Placed> Furniture => things;

    /// <summary>Reads the plan of a room.</summary>
    /// <param name="path">The path of the file in content/things, such as "Cottage/LivingRoom.room".</param>
    /// <param name="text">The content of the file.</param>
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
                    Special = [.. loved.Select(Catalogue.FindFurniture)];
                else if (char.IsWhiteSpace(line[0]))
                    things.Add(Read(words, host ?? throw new FormatException("an indented item needs an item above it to stand on")));
                else
                    things.Add(host = Read(words, null));
            }
            catch (FormatException problem)
            {
                throw new InvalidDataException($"content/things/{path}({number + 1}): {problem.Message}");
            }
        }
        if (Walls == null || Floor == null)
            throw new InvalidDataException($"content/things/{path}: the line \"walls\" or the line \"floor\" is missing");
    }

    RoomPlan(RoomPlan like, Paper walls, Paper floor, IEnumerable<Placed> things) =>
        (Name, Style, Walls, Floor, Special, this.things) = (like.Name, like.Style, walls, floor, like.Special, [.. things]);

    /// <summary>Returns a copy of the room with the given furniture.</summary>
    public RoomPlan With(IEnumerable<Placed> things) => new(this, Walls, Floor, things);

    public RoomPlan With(Paper walls, Paper floor) => new(this, walls, floor, things);

    static Paper FindPaper(string name, bool isFloor) => Catalogue.FindPaper(name) is var paper && paper.IsFloorCovering == isFloor
        ? paper
        : throw new FormatException($"{name} is a {(isFloor ? "wallpaper, not a floor" : "floor, not a wallpaper")}");

    static Placed Read(string[] words, Placed? host)
    {
        if (words[^1] == WishKeyword)
            return Read(words[..^1], host) with { IsWishedFor = true };
        var thing = Catalogue.FindFurniture(words[0]);
        return (thing.Place, words[1..]) switch
        {
            (Place.Wall, ["right", var x, var up]) => new(thing, int.Parse(x), 0, int.Parse(up), 0, null),
            (Place.Wall, ["left", var y, var up]) => new(thing, 0, int.Parse(y), int.Parse(up), 3, null),
            (not Place.Wall, [var x, var y, .. var turn]) => new(thing, (host?.X ?? 0) + int.Parse(x), (host?.Y ?? 0) + int.Parse(y),
                host == null ? 0 : host.Up + host.Model.TopHeightInCells, turn is [var degree] ? int.Parse(degree) : 0, host),
            _ => throw new FormatException(thing.Place == Place.Wall
                ? $"{thing.Name} needs \"left\" or \"right\", the distance along the wall, and the height"
                : $"{thing.Name} needs x and y, and optionally the rotation in quarter turns"),
        };
    }
}
