using System.Numerics;
using Casolet.Content.Things;
using Casolet.Core;
using Casolet.Tables;

namespace Casolet.Build;

/// <summary>What friends wish for: what is a wish in the plans of their rooms is left out there, and asked for in a bubble over its place.</summary>
static class Wishes
{
    /// <summary>Cells by which a bubble may miss its place, so that another one can be seen.</summary>
    const int Reach = 14;

    // The page of a friend's room on the lowest screen, in pixels from its upper left corner.
    const float PixelsPerUnit = 1080 / 10.125f;
    static readonly Vector2 middle = new(540, 960), look = new(-3, -2.05f);

    /// <summary>
    /// From the tip of a bubble's tail to the middle of its face, and how far those of two must lie apart:
    /// more, the more one stands over the other.
    /// </summary>
    const float Tail = 92, Apart = 138, Upright = .86f;

    /// <summary>Where a face may be: below the friend's words, above the catalogue, beside the broom.</summary>
    static readonly Vector2 first = new(78, 345), last = new(1002, 1155), broom = new(250, 955);

    static readonly (int X, int Y)[] around =
    [
        .. Enumerable.Range(-Reach, 2 * Reach + 1).SelectMany(static x => Enumerable.Range(-Reach, 2 * Reach + 1).Select(y => (x, y)))
            .OrderBy(static step => step.x * step.x + step.y * step.y),
    ];

    /// <summary>Completes the friends' tasks.</summary>
    public static void Complete(TableBuild tables) => tables.Complete("MatchTask", static task => new Dictionary<string, string>
    {
        ["normalFurnitureRequire"] = string.Join("; ", Float(task)),
        ["specialFurnitureRequire"] = string.Join("; ", Rooms.PlanOf(task).Special.Select(static thing => thing.Key)),
        ["taskBelongTag"] = $"{Of(task).First().Thing.SubTab}",
    });

    /// <summary>Every wish can be granted by a new player: there is a choice for each, and the special thing is everybody's and fits.</summary>
    public static IEnumerable<string> FindHopeless(TableBuild tables)
    {
        const int most = 8, least = 3, choice = 4;
        var owned = tables.Rows("PutItem").Where(static row => row["getType"] == $"{(int)Way.Owned}")
            .ToDictionary(static row => row["useKey"], static row => row["belongTab"]);
        foreach (var task in tables.Rows("MatchTask"))
        {
            var wishes = Of(task);
            var there = Rooms.PlanOf(task).Things.Where(static thing => !thing.IsMissing).Select(static thing => $"{thing.Thing.Key}").ToHashSet();
            if (wishes.Count is < least or > most)
                yield return $"{task.Place}: {wishes.Count} wishes; {least} to {most} are fun";
            foreach (var kind in wishes.GroupBy(static wish => wish.Thing.SubTab))
                if (owned.Count(thing => thing.Value == $"{kind.Key}" && !there.Contains(thing.Key)) < Math.Max(choice, kind.Count()))
                    yield return $"{task.Place}: a new player has too little choice of {kind.Key}";
            if (!task.Names("specialFurnitureRequire").Any(key =>
                !there.Contains(key) && owned.TryGetValue(key, out var kind) && wishes.Exists(wish => $"{wish.Thing.SubTab}" == kind)))
                yield return $"{task.Place}: nobody finds the special thing: it must be everybody's, of a kind that is wished for, and not there yet";
            if (!Rooms.PlanOf(task).Special.Any(thing => HasPlace(Rooms.PlanOf(task), thing)))
                yield return $"{task.Place}: there is no place left for the special thing";
        }
    }

    static bool HasPlace(RoomPlan room, Thing thing)
    {
        if (thing.Place != Place.Floor)
            return true;
        var taken = room.Things.Where(static other => other is { IsMissing: false, Host: null, Thing.Place: Place.Floor }).ToList();
        return (from degree in new[] { 0, 1 }
                from x in Enumerable.Range(0, House.Size)
                from y in Enumerable.Range(0, House.Size)
                select new Placed(thing, x, y, 0, degree, null)).Any(placed => placed.EndX <= House.Size && placed.EndY <= House.Size
            && !taken.Exists(other => other.X < placed.EndX && placed.X < other.EndX && other.Y < placed.EndY && placed.Y < other.EndY));
    }

    static List<Placed> Of(TableRow task) => [.. Rooms.PlanOf(task).Things.Where(static thing => thing.IsWish)];

    // Each over the middle of its place, or as near as can be without hiding another.
    static IEnumerable<string> Float(TableRow task)
    {
        var faces = new List<Vector2>();
        foreach (var wish in Of(task))
        {
            var (surface, wall, x, y) = MiddleOf(wish);
            var cells = around.Select(step => (X: x + step.X, Y: y + step.Y)).Where(cell => IsOn(surface, cell.X, cell.Y));
            var free = cells.Where(cell =>
                FaceOver(surface, cell.X, cell.Y) is var face && IsInSight(face) && faces.TrueForAll(other => IsApart(face, other)));
            if (free.Take(1).ToArray() is not [var at])
                throw new InvalidDataException($"{task.Place}: the wish for {wish.Thing.Name} hides another one, or lies under a button");
            faces.Add(FaceOver(surface, at.X, at.Y));
            yield return $"{wish.Thing.SubTab}:{(int)wall}:{at.X}:{at.Y}";
        }
    }

    static (NowState Surface, WallType Wall, int X, int Y) MiddleOf(Placed wish)
    {
        var record = Rooms.Save(wish);
        var (wall, x, y) = record.NowState switch
        {
            NowState.OnLeftWall => (WallType.LeftWall, 0, (wish.EndY - wish.Y) / 2),
            NowState.OnRightWall => (WallType.RightWall, (wish.EndX - wish.X) / 2, 0),
            _ => (wish.Thing.Place == Place.Carpet ? WallType.Carpet : WallType.Floor, (wish.EndY - wish.Y) / 2, (wish.EndX - wish.X) / 2),
        };
        return (record.NowState, wall, record.IndexX + x, record.IndexY + y);
    }

    static bool IsOn(NowState surface, int x, int y) => surface switch
    {
        NowState.OnLeftWall => x is >= 0 and < House.WallCells && y is >= 0 and < House.Size,
        NowState.OnRightWall => x is >= 0 and < House.Size && y is >= 0 and < House.WallCells,
        _ => x is >= Rooms.First and < Rooms.Last && y is >= Rooms.First and < Rooms.Last,
    };

    static Vector2 FaceOver(NowState surface, int x, int y)
    {
        var tip = (Rooms.AnchorOf(surface, x, y) - look) * PixelsPerUnit;
        return middle + new Vector2(tip.X, -tip.Y - Tail);
    }

    static bool IsInSight(Vector2 face) => Vector2.Clamp(face, first, last) == face && (face.X > broom.X || face.Y < broom.Y);

    static bool IsApart(Vector2 one, Vector2 other) => ((one - other) * new Vector2(1, Upright)).Length() >= Apart;
}
