namespace Casolet.Content.Things;

/// <summary>What a thing stands on or hangs from.</summary>
public enum Place
{
    Floor,
    Wall,
    Carpet,
}

/// <summary>A spot of the top on which other things may stand, in cells of the floor plan.</summary>
public readonly record struct Top(int X, int Y, int EndX, int EndY);

/// <summary>Where a person or a pet sits or lies.</summary>
public readonly record struct Seat(Vector3 At, bool ForPet);

/// <summary>Where a lamp's light can go.</summary>
public enum Shade
{
    /// <summary>All round, as from a lantern.</summary>
    None,

    /// <summary>Mostly up and down; little comes through the cloth.</summary>
    Cloth,

    /// <summary>Up along the wall that it hangs on.</summary>
    Sconce,
}

/// <summary>A lamp that can be switched on.</summary>
/// <param name="Reach">How far one sees its glow by day, in cells. Its light reaches twice as far.</param>
public readonly record struct Shine(Vector3 At, uint Color, float Reach, Shade Shade);

/// <summary>
/// A thing to furnish with, as a list of solids. Its back stands at y = 0, its front looks along +y, x runs from its
/// left end (as one sees it standing before it) to its right, and z = 0 is the floor or its lower edge on the wall.
/// One unit is one cell of the room.
/// </summary>
public sealed class Thing
{
    readonly List<Solid> solids = [];
    readonly List<Top> tops = [];
    readonly List<Seat> seats = [];
    readonly List<Shine> lamps = [];

    /// <summary>The number under which saved rooms remember it; never changes, never comes back.</summary>
    public int Key { get; }

    public SubTab SubTab { get; }
    public Place Place { get; }

    /// <summary>Cells from left to right.</summary>
    public int Length { get; }

    /// <summary>Cells from back to front.</summary>
    public int Depth { get; }

    /// <summary>The method that describes it, and the folder it is in.</summary>
    public string Name { get; internal set; } = "";
    public string Style { get; internal set; } = "";

    /// <summary>How players come by it.</summary>
    public Way Won { get; internal set; }

    /// <summary>May also stand on tables and shelves.</summary>
    public bool Small { get; private init; }

    /// <summary>One picture does for all turns.</summary>
    public bool Round { get; private set; }

    /// <summary>The sound of playing it, one of the game's sound names.</summary>
    public string Sound { get; set; } = "";

    /// <summary>How it looks when it is dark outside, for what has a view. Where both differ, rain and snow are seen as well.</summary>
    public Thing? AtNight { get; set; }

    public IReadOnlyList<Solid> Solids => solids;
    public IReadOnlyList<Top> Tops => tops;
    public IReadOnlyList<Seat> Seats => seats;
    public IReadOnlyList<Shine> Lamps => lamps;

    /// <summary>How high, in units of the model, the surface lies on which other things stand.</summary>
    public float TopHeight { get; private set; }

    /// <summary>The same in the room's cells of height, which are a little lower than its other cells are wide.</summary>
    public int TopCells => TopHeight == 0 ? 0 : Math.Max((int)MathF.Round(TopHeight * CellsPerUnit), 1);

    /// <summary>Cells of height that the room counts for one unit.</summary>
    public const float CellsPerUnit = 1.2247449f;

    Thing(int key, SubTab subTab, Place place, int length, int depth) =>
        (Key, SubTab, Place, Length, Depth) = (key, subTab, place, length, depth);

    /// <summary>Furniture.</summary>
    public static Thing OnFloor(int key, SubTab subTab, int length, int depth) => new(key, subTab, Place.Floor, length, depth);

    /// <summary>Something small that stands on the floor as well as on tables, shelves and sills.</summary>
    public static Thing OnTables(int key, SubTab subTab, int length, int depth) => new(key, subTab, Place.Floor, length, depth) { Small = true };

    /// <summary>Something that hangs: the wall is y = 0.</summary>
    public static Thing OnWall(int key, SubTab subTab, int length, int depth) => new(key, subTab, Place.Wall, length, depth);

    /// <summary>A rug, flat enough to stand things on.</summary>
    public static Thing Rug(int key, int length, int depth) => new(key, SubTab.Carpet, Place.Carpet, length, depth);

    /// <summary>A part of things, without a place of its own in the catalogue.</summary>
    public static Thing Part(int length = 0, int depth = 0) => new(0, default, Place.Floor, length, depth);

    public Thing Add(Surface surface, params Shape[] shapes)
    {
        foreach (var shape in shapes)
            solids.Add(new(shape, surface));
        return this;
    }

    /// <summary>Looks the same from every side.</summary>
    public Thing AllRound()
    {
        Round = true;
        return this;
    }

    /// <summary>Takes in all solids of another thing, its zero point at the given place.</summary>
    /// <param name="turn">Degrees about the upright axis; 90 turns a front that looks along +y towards -x.</param>
    public Thing Put(Thing other, Vector3 at, double scale = 1, double turn = 0)
    {
        solids.AddRange(other.solids.Select(s => s.Put(at, scale, turn)));
        return this;
    }

    /// <summary>Things may stand on it at this height, anywhere or (called more than once) on these cells.</summary>
    public Thing Carry(double height, int x = 0, int y = 0, int endX = 0, int endY = 0)
    {
        TopHeight = (float)height;
        tops.Add(new(x, y, endX == 0 ? Length : endX, endY == 0 ? Depth : endY));
        return this;
    }

    /// <summary>Someone sits or lies with the middle of his seat here.</summary>
    public Thing Sit(double x, double y, double z)
    {
        seats.Add(new(V(x, y, z), ForPet: false));
        return this;
    }

    /// <summary>The same for a pet.</summary>
    public Thing SitPet(double x, double y, double z)
    {
        seats.Add(new(V(x, y, z), ForPet: true));
        return this;
    }

    /// <summary>Shines from here when switched on.</summary>
    public Thing Shine(double x, double y, double z, uint color = 0xFFDFA0, double reach = 26, Shade shade = Shade.None)
    {
        lamps.Add(new(V(x, y, z), color, (float)reach, shade));
        return this;
    }
}
