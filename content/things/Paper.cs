using static Casolet.Content.Things.House;

namespace Casolet.Content.Things;

/// <summary>
/// A wallpaper or a floor covering, modelled in 3D. On walls, x runs along the wall from its left end, z points up, and the wall's surface is at
/// y = 0. Both walls use the same model. On floors, x runs along the right wall and y along the left one.
/// </summary>
public sealed class Paper
{
    readonly List<SolidBody> solids = [];

    /// <summary>The number of the wallpaper or floor. A wallpaper and a floor can have the same number.</summary>
    public int Number { get; }
    public bool IsFloorCovering { get; }
    public string Name { get; internal set; } = "";
    public IReadOnlyList<SolidBody> Solids => solids;

    /// <summary>Saved rooms use these keys for floor coverings and wallpapers.</summary>
    public int FloorKey => 100000 + Number;
    public int LeftWallpaperKey => 100500 + Number;
    public int RightWallpaperKey => 101000 + Number;

    Paper(int number, bool isFloor) => (Number, IsFloorCovering) = (number, isFloor);

    public static Paper Wall(int number, Surface surface) => new Paper(number, isFloor: false)
        .Add(surface, Block(V(-WallThickness, -WallThickness, -3), V(Size + WallThickness, 0, WallHeight), .1));

    public static Paper Floor(int number, Surface surface) => new Paper(number, isFloor: true)
        .Add(surface, Block(V(-3, -3, -3), V(Size + 3, Size + 3, 0), .1));

    public Paper Add(Surface surface, params Shape[] shapes)
    {
        foreach (var shape in shapes)
            solids.Add(new(shape, surface));
        return this;
    }
}
