using System.Numerics;
using Casolet.Content.Things;
using Casolet.Core;
using Casolet.Tables;

namespace Casolet.Build;

/// <summary>
/// Creates the wishes in decorating tasks, in which the player furnishes a friend's room. Items that are marked
/// as a wish in the plan of the room are left out, and a speech bubble at their place asks for them.
/// </summary>
static class FriendWishes
{
    /// <summary>Maximum distance, in cells, by which a speech bubble is moved so that it doesn't cover another one.</summary>
    const int MaxBubbleDistance = 14;

    // These constants convert world coordinates to pixels on a screen of 1080 x 1920 pixels.
    const float PixelsPerUnit = 1080 / 10.125f;
    static readonly Vector2 screenCenter = new(540, 960), cameraPosition = new(-3, -2.05f);

    /// <summary>Lengths in pixels. The vertical distance of two icons is multiplied by <c>VerticalDistanceWeight</c>.</summary>
    const float BubbleTailLength = 92, MinIconDistance = 138, VerticalDistanceWeight = .86f;

    /// <summary>The area of the screen where speech bubbles can appear. A button covers the lower left corner of this area.</summary>
    static readonly Vector2 iconAreaStart = new(78, 345), iconAreaEnd = new(1002, 1155), broomButtonCorner = new(250, 955);

    static readonly (int X, int Y)[] nearbyOffsets =
    [
        .. Enumerable.Range(-MaxBubbleDistance, 2 * MaxBubbleDistance + 1)
            .SelectMany(static x => Enumerable.Range(-MaxBubbleDistance, 2 * MaxBubbleDistance + 1).Select(y => (x, y)))
            .OrderBy(static step => step.x * step.x + step.y * step.y),
    ];

    /// <summary>Fills in the empty cells in the table of decorating tasks.</summary>
    public static void Complete(TableBuilder tables) => tables.FillEmptyCells("MatchTask", static task => new Dictionary<string, string>
    {
        ["normalFurnitureRequire"] = string.Join("; ", FormatBubblePositions(task)),
        ["specialFurnitureRequire"] = string.Join("; ", Rooms.PlanOf(task).Special.Select(static thing => thing.Key)),
        ["taskBelongTag"] = $"{GetWishes(task).First().Model.SubTab}",
    });

    /// <summary>Finds decorating tasks that a new player can't complete.</summary>
    public static IEnumerable<string> FindImpossibleTasks(TableBuilder tables)
    {
        const int most = 8, least = 3, choice = 4;
        var owned = tables.Rows("PutItem").Where(static row => row["getType"] == $"{(int)WayToObtain.Owned}")
            .ToDictionary(static row => row["useKey"], static row => row["belongTab"]);
        foreach (var task in tables.Rows("MatchTask"))
        {
            var wishes = GetWishes(task);
            var there = Rooms.PlanOf(task).Furniture.Where(static thing => !thing.IsYetToBePlaced)
                .Select(static thing => $"{thing.Model.Key}").ToHashSet();
            if (wishes.Count is < least or > most)
                yield return $"{task.Place}: {wishes.Count} wishes, but only {least} to {most} are allowed";
            foreach (var kind in wishes.GroupBy(static wish => wish.Model.SubTab))
                if (owned.Count(thing => thing.Value == $"{kind.Key}" && !there.Contains(thing.Key)) < Math.Max(choice, kind.Count()))
                    yield return $"{task.Place}: a new player owns too few items of the sub-tab {kind.Key}";
            if (!task.GetList("specialFurnitureRequire").Any(key =>
                !there.Contains(key) && owned.TryGetValue(key, out var kind) && wishes.Exists(wish => $"{wish.Model.SubTab}" == kind)))
                yield return $"{task.Place}: the special item must be owned by all players, match one of the wishes, and not be in the room yet";
            if (!Rooms.PlanOf(task).Special.Any(thing => CanPlace(Rooms.PlanOf(task), thing)))
                yield return $"{task.Place}: there is no free space for the special item";
        }
    }

    static bool CanPlace(RoomPlan room, Model3D thing)
    {
        if (thing.Place != Place.Floor)
            return true;
        var taken = room.Furniture.Where(static other => other is { IsYetToBePlaced: false, Host: null, Model.Place: Place.Floor }).ToList();
        return (from degree in new[] { 0, 1 }
                from x in Enumerable.Range(0, House.Size)
                from y in Enumerable.Range(0, House.Size)
                select new Placed(thing, x, y, 0, degree, null)).Any(placed => placed.EndX <= House.Size && placed.EndY <= House.Size
            && !taken.Exists(other => other.X < placed.EndX && placed.X < other.EndX && other.Y < placed.EndY && placed.Y < other.EndY));
    }

    static List<Placed> GetWishes(TableRow task) => [.. Rooms.PlanOf(task).Furniture.Where(static thing => thing.IsWishedFor)];

    // Returns the positions of the task's speech bubbles. No bubble covers another one.
    static IEnumerable<string> FormatBubblePositions(TableRow task)
    {
        var faces = new List<Vector2>();
        foreach (var wish in GetWishes(task))
        {
            var (surface, wall, x, y) = GetCenterCell(wish);
            var cells = nearbyOffsets.Select(step => (X: x + step.X, Y: y + step.Y)).Where(cell => IsOn(surface, cell.X, cell.Y));
            var free = cells.Where(cell =>
                GetBubbleIconPosition(surface, cell.X, cell.Y) is var face && IsIconVisible(face)
                && faces.TrueForAll(other => AreApart(face, other)));
            if (free.Take(1).ToArray() is not [var at])
                throw new InvalidDataException($"{task.Place}: the wish for {wish.Model.Name} can't be shown without covering another or a button");
            faces.Add(GetBubbleIconPosition(surface, at.X, at.Y));
            yield return $"{wish.Model.SubTab}:{(int)wall}:{at.X}:{at.Y}";
        }
    }

    static (NowState Surface, WallType Wall, int X, int Y) GetCenterCell(Placed wish)
    {
        var record = Rooms.ToRecord(wish);
        var (wall, x, y) = record.NowState switch
        {
            NowState.OnLeftWall => (WallType.LeftWall, 0, (wish.EndY - wish.Y) / 2),
            NowState.OnRightWall => (WallType.RightWall, (wish.EndX - wish.X) / 2, 0),
            _ => (wish.Model.Place == Place.Carpet ? WallType.Carpet : WallType.Floor, (wish.EndY - wish.Y) / 2, (wish.EndX - wish.X) / 2),
        };
        return (record.NowState, wall, record.IndexX + x, record.IndexY + y);
    }

    static bool IsOn(NowState surface, int x, int y) => surface switch
    {
        NowState.OnLeftWall => x is >= 0 and < House.WallCells && y is >= 0 and < House.Size,
        NowState.OnRightWall => x is >= 0 and < House.Size && y is >= 0 and < House.WallCells,
        _ => x is >= Rooms.FloorStartCellIndex and < Rooms.FloorEndCellIndex && y is >= Rooms.FloorStartCellIndex and < Rooms.FloorEndCellIndex,
    };

    static Vector2 GetBubbleIconPosition(NowState surface, int cellX, int cellY)
    {
        var tip = (Rooms.WorldPositionOf(surface, cellX, cellY) - cameraPosition) * PixelsPerUnit;
        return screenCenter + new Vector2(tip.X, -tip.Y - BubbleTailLength);
    }

    static bool IsIconVisible(Vector2 iconPosition) =>
        Vector2.Clamp(iconPosition, iconAreaStart, iconAreaEnd) == iconPosition
        && (iconPosition.X > broomButtonCorner.X || iconPosition.Y < broomButtonCorner.Y);

    static bool AreApart(Vector2 one, Vector2 other) => ((one - other) * new Vector2(1, VerticalDistanceWeight)).Length() >= MinIconDistance;
}
