using SkiaSharp;

namespace Casolet.Art;

/// <summary>The size of a cell of the grid on which items are placed, in pixels of the game. Pictures are drawn at twice this size.</summary>
static class Cell
{
    public const float Wide = 10.75f, High = 5.375f, VerticalStep = 5.375f;

    /// <summary>
    /// Returns the position of a point in the room, in pixels from the back corner of the floor. x runs along the right wall, y along the left one.
    /// </summary>
    public static SKPoint At(float x, float y, float high = 0) => new((x - y) * Wide / 2, (x + y) * High / 2 - high * VerticalStep);
}
