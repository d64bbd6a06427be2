using SkiaSharp;

namespace Casolet.Art;

/// <summary>The room's measures in pixels; pictures are drawn at twice these.</summary>
static class Cell
{
    public const float Wide = 10.75f, High = 5.375f, Rise = 5.375f;

    /// <summary>A point of the floor plan, counted from the back corner: x runs along the right wall, y along the left.</summary>
    public static SKPoint At(float x, float y, float high = 0) => new((x - y) * Wide / 2, (x + y) * High / 2 - high * Rise);
}
