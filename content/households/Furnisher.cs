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

    /// <summary>The place behind the steps outside. It stays free, so that people can come in.</summary>
    const int EntranceY = 36, EntranceEndY = 50, EntranceDepth = 18;

    // For variety, some items of these kinds are replaced with similar ones.
    static readonly HashSet<SubTab> swapped = [SubTab.Chair, SubTab.Lamp, SubTab.Plant, SubTab.Picture, SubTab.Carpet];

    // Wallpapers and floors that suit any room.
    static readonly IReadOnlyList<Paper> walls = FindWallpapersAndFloors(
        "PeachBlossoms MintBlossoms LilacStars ButterTiles SeasideBoards Scallops StrawberryStripes Sprinkles IvyTrellis SheetMusic VelvetRoses WhiteBricks BathTiles CafeTiles");
    static readonly IReadOnlyList<Paper> floors = FindWallpapersAndFloors(
        "PaleBoards Herringbone PeachTiles DriftwoodPlanks HoneyBoards CocoaTiles GardenTiles SpruceBoards Biscuits");

    readonly List<Placed> things = [];
    readonly IReadOnlyList<Model3D> favorites;
    RoomPlan plan;

    /// <param name="favorites">The neighbour's favorite items. They aren't replaced.</param>
    public Furnisher(RoomPlan plan, IReadOnlyList<Model3D> favorites)
    {
        (this.plan, this.favorites) = (plan, favorites);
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
    public void Swap(Random dice)
    {
        for (var i = 0; i < things.Count; i++)
        {
            var old = things[i];
            if (!swapped.Contains(old.Model.SubTab) || favorites.Contains(old.Model) || things.Exists(thing => thing.Host == old))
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
        // On the floor, items are most visible at the front ends of the walls.
        var placed = (loved.Small ? FindPlaceOnFurniture(loved) : null)
            ?? FindPlaceOnFloor(new(loved, 1, House.Size - loved.Length, 0, 3, null), new(loved, House.Size - loved.Length, 1, 0, 0, null));
        if (placed == null)
            return false;
        things.RemoveAll(GetReplaced(placed).ToList().Contains);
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
        foreach (var old in things.Where(BlocksEntrance).ToList())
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

    /// <summary>Finds a place for a small item on a table or a shelf. Ornaments take the place of other items if necessary.</summary>
    Placed? FindPlaceOnFurniture(Model3D thing)
    {
        var places =
            from host in things
            where host is { Host: null, Degree: 0 or 3 }
            from top in host.Model.TopSurfaces
            // If a piece of furniture is rotated, the area on top of it is rotated, too.
            let area = host.Degree == 0 ? top : new TopSurface(top.Y, host.Model.Length - top.EndX, top.EndY, host.Model.Length - top.X)
            from y in Enumerable.Range(area.Y, Math.Max(area.EndY - area.Y - thing.Depth + 1, 0))
            from x in Enumerable.Range(area.X, Math.Max(area.EndX - area.X - thing.Length + 1, 0))
            let place = new Placed(thing, host.X + x, host.Y + y, host.Up + host.Model.TopHeightInCells, 0, host)
            let replaced = GetReplaced(place).ToList()
            where replaced.Count == 0 || thing.SubTab == SubTab.Ornament && !replaced.Exists(other => favorites.Contains(other.Model))
            where !things.Exists(other => other != host && !replaced.Contains(other) && Hides(other, place))
            orderby replaced.Count
            select place;
        return places.FirstOrDefault();
    }

    /// <summary>Returns the items on a piece of furniture that are where the new item should be.</summary>
    IEnumerable<Placed> GetReplaced(Placed place) =>
        things.Where(other => other.Host != null && other.Host == place.Host && Overlaps(other, place.X, place.Y, place.EndX, place.EndY));

    /// <summary>
    /// Finds a free place on the floor near one of the given places, preferably where the item neither hides others nor is hidden.
    /// Returns null if there is no space.
    /// </summary>
    Placed? FindPlaceOnFloor(params Placed[] wanted)
    {
        const int gap = 1, hiddenItem = 40;
        var places =
            from start in wanted
            from y in Enumerable.Range(gap, House.Size)
            from x in Enumerable.Range(gap, House.Size)
            let place = start with { X = x, Y = y }
            where place.EndX < House.Size && place.EndY < House.Size && !BlocksEntrance(place)
                && IsFree(x - gap, y - gap, place.EndX + gap, place.EndY + gap)
            orderby Math.Abs(x - start.X) + Math.Abs(y - start.Y)
                + hiddenItem * things.Count(other => Hides(other, place) || Hides(place, other))
            select place;
        return places.FirstOrDefault();
    }

    /// <summary>Whether one item covers more than half of another one behind it.</summary>
    static bool Hides(Placed front, Placed back)
    {
        // On the screen, one cell towards the viewer looks like one cell down.
        int near = Math.Max(front.X - back.EndX, front.Y - back.EndY), far = Math.Min(front.EndX - back.X, front.EndY - back.Y);
        return near >= 0 && near < far && front.Model.Place == Place.Floor
            && front.Up + HeightOf(front.Model) - near > back.Up + HeightOf(back.Model) / 2;
    }

    static bool BlocksEntrance(Placed thing) =>
        thing is { Host: null, Model.Place: Place.Floor } && Overlaps(thing, House.Size - EntranceDepth, EntranceY, House.Size, EntranceEndY);

    bool IsFree(int x, int y, int endX, int endY) =>
        !things.Exists(other => other is { Host: null, Model.Place: Place.Floor } && Overlaps(other, x, y, endX, endY));

    static bool Overlaps(Placed other, int x, int y, int endX, int endY) => other.X < endX && x < other.EndX && other.Y < endY && y < other.EndY;
}
