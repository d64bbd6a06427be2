using static Casolet.Content.Things.House;

namespace Casolet.Content.Things;

/// <summary>
/// What covers a wall or the floor of a room, as solids. On a wall x runs along it from its left end, z up, and y = 0 is
/// its plane; one description serves both walls. On the floor x runs along the right wall and y along the left one.
/// </summary>
public sealed class Paper
{
    readonly List<Solid> solids = [];

    /// <summary>The same for both of a wallpaper's rows.</summary>
    public int Number { get; }
    public bool IsFloor { get; }
    public string Name { get; internal set; } = "";
    public IReadOnlyList<Solid> Solids => solids;

    /// <summary>The numbers under which saved rooms remember it.</summary>
    public int FloorKey => 100000 + Number;
    public int LeftWallKey => 100500 + Number;
    public int RightWallKey => 101000 + Number;

    Paper(int number, bool isFloor) => (Number, IsFloor) = (number, isFloor);

    public static Paper Wall(int number, Surface surface) => new Paper(number, isFloor: false)
        .Add(surface, Block(V(-WallThick, -WallThick, -3), V(Size + WallThick, 0, WallHigh), .1));

    public static Paper Floor(int number, Surface surface) => new Paper(number, isFloor: true)
        .Add(surface, Block(V(-3, -3, -3), V(Size + 3, Size + 3, 0), .1));

    public Paper Add(Surface surface, params Shape[] shapes)
    {
        foreach (var shape in shapes)
            solids.Add(new(shape, surface));
        return this;
    }
}
