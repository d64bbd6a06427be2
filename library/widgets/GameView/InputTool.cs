using System.Numerics;
using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>Tells touches of the interface from those of the world, and what of the world lies under one.</summary>
public static class InputTool
{
    static readonly List<PointerHit> hits = [];

    /// <summary>Set while the interface takes all touches, wherever they are.</summary>
    public static bool isOnUI { get; set; }

    public static bool CheckMouseOnUI() => isOnUI || CheckMouseOnGlasspane();

    public static bool CheckMouseOnGlasspane()
    {
        hits.Clear();
        Pointer.HitAll(Input.MousePosition, hits);
        return hits.Exists(static hit => hit.IsUi);
    }

    /// <summary>The colliders of the named view layers that contain the point, the front-most first.</summary>
    internal static List<Collider2D> CollidersAt(Vector3 point, uint layers)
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
