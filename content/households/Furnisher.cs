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
    const int Keep = 2;

    /// <summary>Rooms with this many tables don't get another one for the favorite items.</summary>
    const int MaxTables = 3;

    // For variety, some items of these kinds are replaced with similar ones.
    static readonly HashSet<SubTab> swapped = [SubTab.Chair, SubTab.Lamp, SubTab.Plant, SubTab.Picture, SubTab.Carpet];

    // Wallpapers and floors that suit any room.
    static readonly IReadOnlyList<Paper> walls = FindWallpapersAndFloors(
        "PeachBlossoms MintBlossoms LilacStars ButterTiles SeasideBoards Scallops StrawberryStripes Sprinkles IvyTrellis SheetMusic VelvetRoses WhiteBricks BathTiles CafeTiles");
    static readonly IReadOnlyList<Paper> floors = FindWallpapersAndFloors(
        "PaleBoards Herringbone PeachTiles DriftwoodPlanks HoneyBoards CocoaTiles GardenTiles SpruceBoards Biscuits");

    // Tables and stools that suit any room. Favorite items can stand on them.
    static readonly IReadOnlyList<Model3D> tables =
        [.. "LowTable DiningTable BistroTable GlazedTable StumpTable CreamStool MintStool RoseStool".Split(' ').Select(Catalogue.FindFurniture)];

    // These rugs have a face, so no furniture should stand on them.
    static readonly IReadOnlyList<Model3D> faces = [Catalogue.FindFurniture("BearHugRug"), Catalogue.FindFurniture("CloudRug")];

    static readonly IReadOnlyDictionary<Model3D, float> heights = Catalogue.Furniture
        .ToDictionary(static thing => thing, static thing => thing.Solids.Max(static solid => solid.Shape.High.Z) * Model3D.CellsPerUnit);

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
            var obstacles = FindObstacles();
            var places = (from y in Enumerable.Range(0, House.Size - Person)
                          from x in Enumerable.Range(0, House.Size - Person)
                          where !obstacles.Exists(other => Overlaps(other, x, y, x + Person, y + Person))
                          select (x, y)).ToList();
            return places.Count > 0 && places.Exists(place => Math.Abs(place.x - places[0].x) >= Person || Math.Abs(place.y - places[0].y) >= Person);
        }
    }

    /// <summary>Replaces some items with similar ones, chosen at random.</summary>
    /// <param name="wanted">The neighbour's favorite items. They aren't replaced.</param>
    public void Swap(Random dice, IReadOnlyList<Model3D> wanted)
    {
        // Rooms with a wallpaper of their own only get items in styles that they already contain.
        var isThemed = !walls.Contains(plan.Walls);
        for (var i = 0; i < things.Count; i++)
        {
            var old = things[i];
            if (!swapped.Contains(old.Model.SubTab) || wanted.Contains(old.Model) || things.Exists(thing => thing.Host == old))
                continue;
            var cousins = Catalogue.Furniture.Where(thing => IsSimilar(old.Model, thing) && !things.Exists(other => other.Model == thing)
                && (!isThemed || things.Exists(other => other.Model.Style == thing.Style))
                && !(faces.Contains(thing) && things.Exists(other => other.Model.Place == Place.Floor && Overlaps(other, old)))).ToList();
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
    public bool Put(Model3D loved, Random dice)
    {
        if (things.Exists(thing => thing.Model == loved))
            return true;
        if (BelongsOnFurniture(loved) && FindPlaceOnFurniture(loved) == null)
            AddTable(loved, dice);
        var placed = (loved.Small ? FindPlaceOnFurniture(loved) : null) ?? FindPlaceAtWall(loved);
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

    /// <summary>Moves furniture that stands in front of the entrance to the nearest suitable place.</summary>
    public void ClearEntrance()
    {
        foreach (var old in things.Where(static thing => thing.BlocksEntrance).ToList())
        {
            var place = things.IndexOf(old);
            things.RemoveAt(place);
            var moved = FindPlaceOnFloor(old) ?? old;
            things.Insert(place, moved);
            for (var i = 0; i < things.Count; i++)
                if (things[i].Host == old)
                    things[i] = things[i] with { X = things[i].X + moved.X - old.X, Y = things[i].Y + moved.Y - old.Y, Host = moved };
        }
    }

    static Paper[] FindWallpapersAndFloors(string names) => [.. names.Split(' ').Select(Catalogue.FindPaper)];

    static bool IsSimilar(Model3D old, Model3D other) =>
        other != old && other.SubTab == old.SubTab && other.Place == old.Place
        && (old.Small == other.Small || other.Small) && old.Seats.Count <= other.Seats.Count
        && other.Length <= old.Length && other.Depth <= old.Depth && other.Length * other.Depth * 10 >= old.Length * old.Depth * 6
        && heights[other] <= heights[old] * (old.Place == Place.Wall ? 1 : 1.3f);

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
                Up = old.Up + (int)(heights[old.Model] - heights[thing]) / 2,
            }
            : placed with { X = old.X + (old.Degree == 3 ? 0 : x), Y = old.Y + (old.Degree == 0 ? 0 : y) };
    }

    /// <summary>Whether an item looks out of place on the floor, such as a teapot.</summary>
    static bool BelongsOnFurniture(Model3D thing) => thing.Small && thing.SubTab is not (SubTab.Toy or SubTab.Plant or SubTab.PetObj);

    /// <summary>Adds a table or a stool for an item, unless the room would become too full.</summary>
    void AddTable(Model3D loved, Random dice)
    {
        if (things.Count(static thing => thing.Model.SubTab == SubTab.Table) >= MaxTables)
            return;
        foreach (var table in tables.Where(table => !things.Exists(thing => thing.Model == table)).OrderBy(_ => dice.Next()))
        {
            if (FindPlaceAtWall(table) is not { } placed || placed.BlocksEntrance || CountCovered(placed) > 0)
                continue;
            things.Add(placed);
            if (HasSpaceForTwoPeople && FindPlaceOnFurniture(loved) != null)
                return;
            things.Remove(placed);
        }
    }

    /// <summary>Finds a free and visible place for a small item on a table or a shelf.</summary>
    Placed? FindPlaceOnFurniture(Model3D thing)
    {
        // If a piece of furniture is rotated, the area on top of it is rotated, too.
        var places =
            from host in things
            where host is { Host: null, Degree: 0 or 3 }
            from top in host.Model.TopSurfaces
            let area = host.Degree == 0 ? top : new TopSurface(top.Y, host.Model.Length - top.EndX, top.EndY, host.Model.Length - top.X)
            from y in Enumerable.Range(area.Y, area.EndY - area.Y)
            from x in Enumerable.Range(area.X, area.EndX - area.X)
            let place = new Placed(thing, host.X + x, host.Y + y, host.Up + host.Model.TopHeightInCells, host.Degree, host)
            where place.EndX <= host.X + area.EndX && place.EndY <= host.Y + area.EndY
                && !things.Exists(other => other.Host == host && Overlaps(other, place) || other != host && Hides(other, place))
            select place;
        return places.FirstOrDefault();
    }

    /// <summary>Finds a place on the floor, preferably at the front end of a wall, where items are most visible.</summary>
    Placed? FindPlaceAtWall(Model3D thing) =>
        FindPlaceOnFloor(new(thing, 1, House.Size - thing.Length, 0, 3, null), new(thing, House.Size - thing.Length, 1, 0, 0, null));

    /// <summary>
    /// Finds a free place on the floor near one of the given places, preferably where the item neither hides others nor is hidden,
    /// and where the rugs stay visible. Returns null if there is no space.
    /// </summary>
    Placed? FindPlaceOnFloor(params Placed[] wanted)
    {
        const int gap = 1;
        var obstacles = FindObstacles();
        var places =
            from start in wanted
            let length = start.EndX - start.X
            let depth = start.EndY - start.Y
            from y in Enumerable.Range(gap, House.Size - depth - gap)
            from x in Enumerable.Range(gap, House.Size - length - gap)
            where !obstacles.Exists(other => Overlaps(other, x - gap, y - gap, x + length + gap, y + depth + gap))
            let place = start with { X = x, Y = y }
            orderby Math.Abs(x - start.X) + Math.Abs(y - start.Y)
            select place;
        var nearest = places.ToList();
        return nearest.Find(place => !place.BlocksEntrance && CountCovered(place) == 0)
            ?? nearest.MinBy(place => (place.BlocksEntrance, CountCovered(place)));
    }

    /// <summary>Returns how many items the given one would hide, be hidden by, or stand on.</summary>
    int CountCovered(Placed place) => things.Count(other =>
        Hides(other, place) || Hides(place, other) || other.Model.Place == Place.Carpet && Overlaps(other, place));

    /// <summary>Whether one item covers more than half of another one behind it.</summary>
    static bool Hides(Placed front, Placed back)
    {
        // On the screen, x - y runs to the right, and one cell towards the viewer looks like one cell down.
        var distance = Math.Max(front.X - back.EndX, front.Y - back.EndY);
        var shared = Math.Min(front.EndX - front.Y, back.EndX - back.Y) - Math.Max(front.X - front.EndY, back.X - back.EndY);
        return distance >= 0 && front.Model.Place == Place.Floor && shared * 2 > back.EndX - back.X + back.EndY - back.Y
            && front.Up + heights[front.Model] - distance > back.Up + heights[back.Model] / 2;
    }

    List<Placed> FindObstacles() => things.FindAll(static thing => thing is { Host: null, Model.Place: Place.Floor });

    static bool Overlaps(Placed one, Placed other) => Overlaps(one, other.X, other.Y, other.EndX, other.EndY);

    static bool Overlaps(Placed other, int x, int y, int endX, int endY) => other.X < endX && x < other.EndX && other.Y < endY && y < other.EndY;
}
