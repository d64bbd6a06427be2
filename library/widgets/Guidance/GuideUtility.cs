using System.Numerics;

namespace Casolet.Widgets;

/// <summary>Gives access to the masks that darken the screen in tutorials: the last created one of each type.</summary>
public static class GuideUtility
{
    public static GuideMask2DScript? active2DMask { get; internal set; }
    public static GuideMask3DScript? active3DMask { get; internal set; }

    /// <summary>Whether a tutorial is running and lets the player tap this point.</summary>
    public static bool IsScreenPointValidInActiveMask(Vector2 screenPoint)
    {
        GuideMask? mask = active2DMask != null ? active2DMask : active3DMask;
        if (mask is not { IsActiveAndEnabled: true, Canvas: { } canvas })
            return false;
        var at = canvas.ToLocal(mask.Object, screenPoint);
        return !mask.Contains(at);
    }

    internal static void Forget(GuideMask mask)
    {
        if (active2DMask == mask)
            active2DMask = null;
        if (active3DMask == mask)
            active3DMask = null;
    }
}
