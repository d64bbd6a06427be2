using Casolet.Content.Things;

namespace Casolet.Art;

/// <summary>Sorts items from back to front, so that they can be drawn in this order.</summary>
static class DepthOrder
{
    public static IEnumerable<Placed> Sort(IEnumerable<Placed> things)
    {
        var waiting = things.OrderBy(t => t.X + t.EndX + t.Y + t.EndY).ToList();
        while (waiting.Count > 0)
        {
            // If items overlap in a cycle, so that each is behind another one, start with any of them.
            var next = waiting.Find(t => !waiting.Exists(other => other != t && IsBehind(other, t))) ?? waiting[0];
            waiting.Remove(next);
            yield return next;
        }
    }

    static bool IsBehind(Placed a, Placed b)
    {
        if (a.EndX <= b.X && b.EndX > a.X || a.EndY <= b.Y && b.EndY > a.Y)
            return !(b.EndX <= a.X || b.EndY <= a.Y);
        return a.Up < b.Up && a.X < b.EndX && b.X < a.EndX && a.Y < b.EndY && b.Y < a.EndY;
    }
}
