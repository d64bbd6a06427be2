namespace Casolet.Content.Things;

/// <summary>The surface of a room on which an item can be placed.</summary>
public enum Place
{
    Floor,
    Wall,
    Carpet,
}

/// <summary>An area on a piece of furniture on which other items can stand, in cells from the furniture's back corner.</summary>
public readonly record struct TopSurface(int X, int Y, int EndX, int EndY);

/// <summary>The place on a piece of furniture at which a person or a pet sits or lies.</summary>
public readonly record struct Seat(Vector3 At, bool ForPet);

/// <summary>The directions in which a lamp shines.</summary>
public enum LampshadeType
{
    /// <summary>The lamp has no shade and shines in all directions.</summary>
    None,

    /// <summary>The lamp has a shade of cloth. Most of its light leaves the shade at the top and at the bottom.</summary>
    Cloth,

    /// <summary>The lamp hangs on a wall and shines upwards.</summary>
    Sconce,
}

/// <summary>How the light of a lamp looks in the evening.</summary>
public enum LightStyle
{
    Steady,

    /// <summary>The light slowly brightens and dims, like that of a fire or a candle.</summary>
    Fire,

    /// <summary>Ripples wander over the room, as around an aquarium.</summary>
    Water,

    /// <summary>The lamp throws small stars on the walls.</summary>
    Stars,

    /// <summary>The lamp throws the shadows of two hares on the walls.</summary>
    Hares,
}

/// <summary>How the weather changes the view through a window.</summary>
public enum WeatherView
{
    RainAndSnow,

    /// <summary>Only the light changes, as behind colored glass.</summary>
    Light,

    /// <summary>The view always looks the same, as in the deep sea.</summary>
    None,
}

/// <summary>The light of a lamp that can be switched on.</summary>
/// <param name="Reach">The radius of the visible glow around the lamp, in cells. The light itself reaches at least twice as far.</param>
public readonly record struct LightSource(Vector3 At, uint Color, float Reach, LampshadeType Shade, LightStyle Style);

/// <summary>
/// A piece of furniture or another item, modelled in 3D. Its back is at y = 0, and its front faces +y. x runs from left to right, as seen by a
/// person in front of it. z = 0 is the floor, or the lower edge of an item on a wall. One unit is the width of a cell of the room's grid.
/// </summary>
public sealed class Model3D
{
    readonly List<SolidBody> solids = [];
    readonly List<TopSurface> tops = [];
    readonly List<Seat> seats = [];
    readonly List<LightSource> lamps = [];
    readonly List<MovingPart> movingParts = [];

    /// <summary>The number by which saved rooms refer to the item. Never change it or use it for another item.</summary>
    public int Key { get; }

    public SubTab SubTab { get; }
    public Place Place { get; }

    /// <summary>The size of the item from left to right, in cells.</summary>
    public int Length { get; }

    /// <summary>The size of the item from back to front, in cells.</summary>
    public int Depth { get; }

    /// <summary>The item's name, which is also the name of the method that creates it.</summary>
    public string Name { get; internal set; } = "";
    public string Style { get; internal set; } = "";

    /// <summary>How players get the item.</summary>
    public WayToObtain WayToObtain { get; internal set; }

    /// <summary>Whether the item can also be placed on tables and shelves.</summary>
    public bool Small { get; private init; }

    /// <summary>Whether the item looks the same from all sides, so that one picture is enough for all rotations.</summary>
    public bool Round { get; private set; }

    /// <summary>The name of the sound that the item plays when it is tapped. Empty for none.</summary>
    public string Sound { get; set; } = "";

    /// <summary>The item's particle effect. Null for none. By default, notes rise from items that play music.</summary>
    public ItemEffect? Effect
    {
        get => field ?? (Sound == "" ? null : new("Music", V(Length / 2f, Depth / 2f, solids.Max(static solid => solid.Shape.High.Z) + .5), 1));
        private set;
    }

    /// <summary>Whether the effect and the moving parts never stop. By default, a tap switches them off and on. Meant for animals.</summary>
    public bool IsAlwaysOn { get; set; }

    /// <summary>
    /// If the item is a window: its model at night, with a dark view. Otherwise null. Rain and snow are drawn where the colors of the two models
    /// differ, so both need the same shapes in the same order.
    /// </summary>
    public Model3D? AtNight { get; set; }

    /// <summary>What players see of the weather, if the item is a window.</summary>
    public WeatherView Weather { get; set; }

    public IReadOnlyList<SolidBody> Solids => solids;
    public IReadOnlyList<TopSurface> TopSurfaces => tops;
    public IReadOnlyList<Seat> Seats => seats;
    public IReadOnlyList<LightSource> Lamps => lamps;
    public IReadOnlyList<MovingPart> MovingParts => movingParts;

    /// <summary>The height of the surface on which other items can stand, in units of the model. 0 for none.</summary>
    public float TopHeight { get; private set; }

    /// <summary>The height of the surface on which other items can stand, in cells. 0 for none.</summary>
    public int TopHeightInCells => TopHeight == 0 ? 0 : Math.Max((int)MathF.Round(TopHeight * CellsPerUnit), 1);

    /// <summary>Factor that converts a height from units of the model to cells. A cell is 1 unit wide, but only 0.82 units high.</summary>
    public const float CellsPerUnit = 1.2247449f;

    Model3D(int key, SubTab subTab, Place place, int length, int depth) =>
        (Key, SubTab, Place, Length, Depth) = (key, subTab, place, length, depth);

    /// <summary>Creates a piece of furniture for the floor.</summary>
    public static Model3D OnFloor(int key, SubTab subTab, int length, int depth) => new(key, subTab, Place.Floor, length, depth);

    /// <summary>Creates a small item that can stand on the floor, on tables and on shelves.</summary>
    public static Model3D OnTables(int key, SubTab subTab, int length, int depth) => new(key, subTab, Place.Floor, length, depth) { Small = true };

    /// <summary>Creates an item that hangs on a wall. The wall is at y = 0.</summary>
    public static Model3D OnWall(int key, SubTab subTab, int length, int depth) => new(key, subTab, Place.Wall, length, depth);

    /// <summary>Creates a rug. Furniture can be placed on it.</summary>
    public static Model3D Rug(int key, int length, int depth) => new(key, SubTab.Carpet, Place.Carpet, length, depth);

    /// <summary>Creates a part that other items contain. It isn't in the catalogue.</summary>
    public static Model3D Part(int length = 0, int depth = 0) => new(0, default, Place.Floor, length, depth);

    public Model3D Add(Surface surface, params Shape[] shapes)
    {
        foreach (var shape in shapes)
            solids.Add(new(shape, surface));
        return this;
    }

    /// <summary>Marks the item as looking the same from every side. One picture is then enough for all rotations.</summary>
    public Model3D MarkAsRound()
    {
        Round = true;
        return this;
    }

    /// <summary>Adds a copy of all shapes of another model. Its origin is placed at the given position.</summary>
    /// <param name="turn">The rotation around the vertical axis, in degrees. At 90, a front that faced +y faces -x.</param>
    public Model3D Put(Model3D other, Vector3 at, double scale = 1, double turn = 0)
    {
        solids.AddRange(other.solids.Select(s => s.Put(at, scale, turn)));
        return this;
    }

    /// <summary>Adds an area on which other items can stand. Its edges are in cells. By default, it covers the whole top.</summary>
    public Model3D AddTopSurface(double height, int x = 0, int y = 0, int endX = 0, int endY = 0)
    {
        TopHeight = (float)height;
        tops.Add(new(x, y, endX == 0 ? Length : endX, endY == 0 ? Depth : endY));
        return this;
    }

    /// <summary>Adds a seat for a person. The position is the middle of the seat.</summary>
    public Model3D Sit(double x, double y, double z)
    {
        seats.Add(new(V(x, y, z), ForPet: false));
        return this;
    }

    /// <summary>Adds a place where a pet can sit. The position is the middle of the seat.</summary>
    public Model3D AddPetSeat(double x, double y, double z)
    {
        seats.Add(new(V(x, y, z), ForPet: true));
        return this;
    }

    /// <summary>Adds a particle effect. An item can have only one. See <see cref="ItemEffect"/>.</summary>
    public Model3D AddEffect(string name, double x, double y, double z, double size = 1)
    {
        Effect = new(name, V(x, y, z), (float)size);
        return this;
    }

    /// <summary>
    /// Adds a part that moves. It is drawn in front of those that were added before. In stoves, fireplaces and candles, the moving parts are hidden
    /// while the light is off.
    /// </summary>
    public Model3D Add(MovingPart part)
    {
        if (movingParts.Count > 0 && part.Duration != movingParts[0].Duration)
            throw new ArgumentException($"All moving parts need loops of the same length, not {movingParts[0].Duration} and {part.Duration} s.");
        movingParts.Add(part);
        solids.AddRange(part.Rest);
        return this;
    }

    /// <summary>Adds the light of a lamp, which players can switch on and off.</summary>
    public Model3D AddLight(
        double x, double y, double z, uint color = 0xFFDFA0, double reach = 26, LampshadeType shade = default, LightStyle style = default)
    {
        lamps.Add(new(V(x, y, z), color, (float)reach, shade, style));
        return this;
    }
}
