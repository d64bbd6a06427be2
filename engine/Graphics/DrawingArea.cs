using System.Numerics;
using Silk.NET.OpenGL;

namespace Casolet.Engine;

/// <summary>
/// The part of the active framebuffer that is drawn to. In Mesa's software renderer, triangles that cross an edge of the viewport are slow. There,
/// the viewport is larger than this area, and the scissor test hides what is outside.
/// </summary>
static class DrawingArea
{
    // Must be a power of two, so that vertices keep their exact positions.
    const int EnlargedViewportScale = 4;
    const int MaxViewportSide = 16_384;

    static Rect area, scissor;
    static bool needsScissorTest;

    /// <summary>Size of the area, in pixels.</summary>
    public static Vector2 Size => area.Size;

    /// <summary>Size of OpenGL's viewport relative to this area. The vertex shader divides all positions by this value.</summary>
    public static int ViewportScale { get; private set; } = 1;

    /// <param name="isWholeTarget">Whether the area covers the whole framebuffer.</param>
    public static void Set(Rect newArea, bool isWholeTarget)
    {
        area = scissor = newArea;
        var isEnlarged = Gpu.IsMesaSoftware && Math.Max(area.Width, area.Height) * EnlargedViewportScale <= MaxViewportSide;
        ViewportScale = isEnlarged ? EnlargedViewportScale : 1;
        needsScissorTest = isEnlarged && !isWholeTarget;
        var margin = area.Size * (ViewportScale - 1) / 2;
        if (isEnlarged)
            // The margin can be a fraction of a pixel, which glViewport doesn't accept.
            Gpu.Gl.ViewportIndexed(0, area.X - margin.X, area.Y - margin.Y, area.Width * ViewportScale, area.Height * ViewportScale);
        else
            Gpu.Gl.Viewport((int)area.X, (int)area.Y, (uint)area.Width, (uint)area.Height);
    }

    /// <summary>Limits drawing to a part of the area until <see cref="Set"/> is called again.</summary>
    /// <param name="part">In pixels, from the lower left corner of the framebuffer.</param>
    public static void LimitTo(Rect part) => (scissor, needsScissorTest) = (part, true);

    /// <summary>Limits drawing to this area. Call this before drawing triangles, but not before clearing the window.</summary>
    public static void BeginClipping()
    {
        if (!needsScissorTest)
            return;
        Gpu.Gl.Enable(EnableCap.ScissorTest);
        Gpu.Gl.Scissor((int)scissor.X, (int)scissor.Y, (uint)scissor.Width, (uint)scissor.Height);
    }

    public static void EndClipping()
    {
        if (needsScissorTest)
            Gpu.Gl.Disable(EnableCap.ScissorTest);
    }
}
