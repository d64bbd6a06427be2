using Casolet.Content.Things;

namespace Casolet.Content.Households;

/// <summary>
/// Personalizes the plan of a room for a neighbour: adds the neighbour's favorite items, and replaces
/// others with similar ones at random. Afterwards, check <see cref="HasSpaceForTwoPeople"/>.
/// </summary>
sealed class Furnisher
{
    /// <summary>The side length of the free square of floor that a person needs, in cells.</summary>
    const int Person = 9;

    /// <summary>On average, one in this many items is replaced with a similar one.</summary>
    const int Keep = 3;

    // For variety, some items of these kinds are replaced with similar ones.
    static readonly HashSet<SubTab> swapped = [SubTab.Chair, SubTab.Lamp, SubTab.Plant, SubTab.Picture, SubTab.Carpet];

    // Wallpapers and floors that suit any room.
    static readonly IReadOnlyList<Paper> walls = FindWallpapersAndFloors(
        "PeachBlossoms MintBlossoms LilacStars ButterTiles SeasideBoards Scallops StrawberryStripes Sprinkles IvyTrellis SheetMusic VelvetRoses WhiteBricks BathTiles CafeTiles");
    static readonly IReadOnlyList<Paper> floors = FindWallpapersAndFloors(
        "PaleBoards Herringbone PeachTiles DriftwoodPlanks HoneyBoards CocoaTiles GardenTiles SpruceBoards Biscuits");

    readonly List<Placed> things = [];
    RoomPlan plan;

    public Furnisher(RoomPlan plan)
    {
        this.plan = plan;
        var own = new Dictionary<Placed, Placed>(ReferenceEqualityComparer.Instance);
        foreach (var thing in plan.Furniture)
            things.Add(own[thing] = thing with { IsWishedFor = false, Host = thing.Host == null ? null : own[thing.Host] });
    }

    public RoomPlan Room => plan.With(things);

    public bool HasSpaceForTwoPeople
    {
        get
        {
            var places = (from y in Enumerable.Range(0, House.Size - Person)
                          from x in Enumerable.Range(0, House.Size - Person)
                          where IsFree(x, y, x + Person, y + Person)
                          select (x, y)).ToList();
            return places.Count > 0 && places.Exists(place => Math.Abs(place.x - places[0].x) >= Person || Math.Abs(place.y - places[0].y) >= Person);
        }
    }

    /// <summary>Replaces some items with similar ones, chosen at random.</summary>
    /// <param name="wanted">The neighbour's favorite items. They aren't replaced.</param>
    public void Swap(Random dice, IReadOnlyList<Model3D> wanted)
    {
        for (var i = 0; i < things.Count; i++)
        {
            var old = things[i];
            if (!swapped.Contains(old.Model.SubTab) || wanted.Contains(old.Model) || things.Exists(thing => thing.Host == old))
                continue;
            var cousins = Catalogue.Furniture.Where(thing => IsSimilar(old.Model, thing) && !things.Exists(other => other.Model == thing)).ToList();
            if (cousins.Count > 0 && dice.Next(Keep) == 0)
                things[i] = CreateReplacement(old, cousins[dice.Next(cousins.Count)]);
        }
    }

    /// <summary>Gives the room a random wallpaper and floor, but keeps those that belong to its theme.</summary>
    public void Paper(Random dice)
    {
        plan = plan.With(Other(walls, plan.Walls), Other(floors, plan.Floor));

        Paper Other(IReadOnlyList<Paper> papers, Paper own) => papers.Contains(own) ? papers[dice.Next(papers.Count)] : own;
    }

    /// <summary>Adds an item if the room doesn't contain it yet. Returns false if there is no space for it.</summary>
    public bool Put(Model3D loved)
    {
        if (things.Exists(thing => thing.Model == loved))
            return true;
        var placed = (loved.Small ? FindPlaceOnFurniture(loved) : null) ?? OnFloor(loved);
        if (placed == null)
            return false;
        things.Add(placed);
        return true;
    }

    /// <summary>Swaps the left and the right side of the room.</summary>
    public void Mirror()
    {
        var mirrored = new Dictionary<Placed, Placed>(ReferenceEqualityComparer.Instance);
        foreach (var old in things)
        {
            var (x, y) = (old.Y, old.X);
            // Tops of furniture can be asymmetrical, so the items on them keep their places and turn with the furniture.
            if (old.Host is { } host)
                (x, y) = host.Degree is 0 or 2
                    ? (mirrored[host].X + old.Y - host.Y, mirrored[host].Y + host.EndX - old.EndX)
                    : (mirrored[host].X + host.EndY - old.EndY, mirrored[host].Y + old.X - host.X);
            mirrored[old] = old with { X = x, Y = y, Degree = 3 - old.Degree, Host = old.Host == null ? null : mirrored[old.Host] };
        }
        for (var i = 0; i < things.Count; i++)
            things[i] = mirrored[things[i]];
    }

    static Paper[] FindWallpapersAndFloors(string names) => [.. names.Split(' ').Select(Catalogue.FindPaper)];

    static bool IsSimilar(Model3D old, Model3D other) =>
        other != old && other.SubTab == old.SubTab && other.Place == old.Place
        && (old.Small == other.Small || other.Small) && old.Seats.Count <= other.Seats.Count
        && other.Length <= old.Length && other.Depth <= old.Depth && other.Length * other.Depth * 10 >= old.Length * old.Depth * 6
        && HeightOf(other) <= HeightOf(old) * (old.Place == Place.Wall ? 1 : 1.3f);

    static float HeightOf(Model3D thing) => thing.Solids.Max(static solid => solid.Shape.High.Z) * Model3D.CellsPerUnit;

    /// <summary>Places the new item so that its back is where the old item's back was.</summary>
    static Placed CreateReplacement(Placed old, Model3D thing)
    {
        var placed = old with { Model = thing };
        int x = (old.EndX - placed.EndX) / 2, y = (old.EndY - placed.EndY) / 2;
        return thing.Place == Place.Wall
            ? placed with
            {
                X = old.X + (old.Degree == 3 ? 0 : x),
                Y = old.Y + (old.Degree == 3 ? y : 0),
                Up = old.Up + (int)(HeightOf(old.Model) - HeightOf(thing)) / 2,
            }
            : placed with { X = old.X + (old.Degree == 3 ? 0 : x), Y = old.Y + (old.Degree == 0 ? 0 : y) };
    }

    Placed? FindPlaceOnFurniture(Model3D thing)
    {
        foreach (var host in things.Where(static host => host.Host == null && host.Degree is 0 or 3))
            foreach (var top in host.Model.TopSurfaces)
            {
                // If a piece of furniture is rotated, the area on top of it is rotated, too.
                var (x, y, endX, endY) = host.Degree == 0
                    ? top
                    : new TopSurface(top.Y, host.Model.Length - top.EndX, top.EndY, host.Model.Length - top.X);
                for (var atY = host.Y + y; atY + thing.Depth <= host.Y + endY; atY++)
                    for (var atX = host.X + x; atX + thing.Length <= host.X + endX; atX++)
                        if (!things.Exists(other => other.Host == host && Overlaps(other, atX, atY, atX + thing.Length, atY + thing.Depth)))
                            return new(thing, atX, atY, host.Up + host.Model.TopHeightInCells, 0, host);
            }
        return null;
    }

    /// <summary>Finds a free place on the floor, preferably along a wall. Returns null if there is no space.</summary>
    Placed? OnFloor(Model3D thing)
    {
        const int gap = 1;
        var alongWalls = Enumerable.Range(gap, House.Size)
            .SelectMany(along => new Placed[] { new(thing, along, gap, 0, 0, null), new(thing, gap, along, 0, 3, null) });
        var elsewhere = Enumerable.Range(gap, House.Size)
            .SelectMany(y => Enumerable.Range(gap, House.Size).Select(x => new Placed(thing, x, y, 0, 0, null)));
        foreach (var placed in alongWalls.Concat(elsewhere))
            if (placed.EndX < House.Size && placed.EndY < House.Size && IsFree(placed.X - gap, placed.Y - gap, placed.EndX + gap, placed.EndY + gap))
                return placed;
        return null;
    }

    bool IsFree(int x, int y, int endX, int endY) =>
        !things.Exists(other => other is { Host: null, Model.Place: Place.Floor } && Overlaps(other, x, y, endX, endY));

    static bool Overlaps(Placed other, int x, int y, int endX, int endY) => other.X < endX && x < other.EndX && other.Y < endY && y < other.EndY;
}
