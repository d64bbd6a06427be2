using System.Numerics;

namespace Casolet.Widgets;

/// <summary>Checks whether the pointer is over the UI, and finds the objects in the world at a point.</summary>
public static class InputTool
{
    static readonly List<PointerHit> hits = [];

    /// <summary>Whether to treat all touches as touches of the UI.</summary>
    public static bool isOnUI { get; set; }

    public static bool CheckMouseOnUI() => isOnUI || CheckMouseOnGlasspane();

    public static bool CheckMouseOnGlasspane()
    {
        hits.Clear();
        Pointer.CollectHits(Input.MousePosition, hits);
        return hits.Exists(static hit => hit.IsUi);
    }

    /// <summary>Returns the colliders at a point, front-most first. <paramref name="layers"/> is a bit mask of view layers.</summary>
    internal static List<Collider2D> FindCollidersAt(Vector3 point, uint layers)
    {
        var found = new List<Collider2D>();
        Colliders.At(new Vector2(point.X, point.Y), found);
        return Within(found, layers);
    }

    internal static List<Collider2D> Within(List<Collider2D> found, uint layers)
    {
        found.RemoveAll(collider => (layers >> collider.Object.ViewLayer & 1) == 0);
        return found;
    }
}
