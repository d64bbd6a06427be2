using SkiaSharp;

namespace Casolet.Art;

/// <summary>The size of the grid cells on which furniture is placed, in pixels of the game. Pictures of rooms are drawn at twice this size.</summary>
static class Cell
{
    public const float Wide = 10.75f, High = 5.375f, VerticalStep = 5.375f;

    /// <summary>
    /// Converts a position in a room from cells to pixels, relative to the back corner of the floor.
    /// x runs along the right wall, y along the left one, and <paramref name="high"/> is the height above the floor.
    /// </summary>
    public static SKPoint At(float x, float y, float high = 0) => new((x - y) * Wide / 2, (x + y) * High / 2 - high * VerticalStep);
}
