using System.Numerics;
using Casolet.Base;

namespace Casolet.Library.Tests.Base;

public sealed class PictureTests
{
    [Theory]
    [InlineData(1, 0, 0, 1, 90)]
    [InlineData(0, 1, 1, 0, -90)]
    [InlineData(1, 0, -1, 0, -180)]
    [InlineData(0, 0, 1, 0, 0)]
    public void Angles_are_positive_counter_clockwise(float x1, float y1, float x2, float y2, float angle) =>
        Assert.Equal(angle, KilnHelper.CalcIncludedAngle(new Vector2(x1, y1), new(x2, y2)), 0.001f);

    [Theory]
    [InlineData(3, 4, true, 3, 0, 4)]
    [InlineData(-3, 4, false, 0, 0, 5)]
    [InlineData(13, 4, false, 10, 0, 5)]
    public void Closest_point_on_a_line_is_never_beyond_its_ends(float x, float y, bool isBetween, float nearestX, float nearestY, float distance)
    {
        Assert.Equal(isBetween, KilnHelper.ClosestPointOnLine(Vector2.Zero, new(10, 0), new(x, y), out var nearest, out var d));
        Assert.Equal((new Vector2(nearestX, nearestY), distance), (nearest, d));
    }

    [Fact]
    public void Polygon_corners_on_a_straight_side_are_removed()
    {
        Vector2[] square = [new(0, 0), new(1, 0), new(2, 0), new(2, 2), new(0, 2)];
        KilnHelper.OptimizePolygon(square, out var corners, 0.01f);
        Assert.Equal([new(0, 0), new(2, 0), new(2, 2), new(0, 2)], corners!);
        // The result is the same if the polygon starts in the middle of a side.
        KilnHelper.OptimizePolygon([.. square[1..], square[0]], out corners, 0.01f);
        Assert.Equal([new(0, 0), new(2, 0), new(2, 2), new(0, 2)], corners!);
        KilnHelper.OptimizePolygon([new(0, 0), new(1, 0), new(2, 0)], out corners, 0.01f);
        Assert.Null(corners);
        Assert.True(KilnHelper.IsPointInPoly(new(1, 1), square));
        Assert.False(KilnHelper.IsPointInPoly(new(3, 1), square));
    }

    [Theory]
    [InlineData(5, 5)]
    [InlineData(20, 15)]
    [InlineData(-100, -5)]
    public void Elastic_clamp_exceeds_its_range_by_no_more_than_the_buffer(float value, float clamped) =>
        Assert.Equal(clamped, KilnHelper.Clamp(value, 0, 10, 0.5f, 1), 0.001f);

    [Fact]
    public void Fast_sine_uses_whole_degrees_and_hue_conversion_is_reversible()
    {
        Assert.Equal((0.5f, -0.5f, 1f), (KilnHelper.HighPerformanceSin(30.9f), KilnHelper.HighPerformanceSin(-30), KilnHelper.HighPerformanceCos(0)));
        for (var hue = 0; hue < 360; hue += 25)
            Assert.Equal(hue, KilnHelper.RGB2Hue(KilnHelper.Hue2RGB(hue)), 0.01f);
        Assert.Equal(KilnHelper.Hue2RGB(30), KilnHelper.Hue2RGB(-30));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(4, 1.99662f)]
    public void Fast_square_root_is_slightly_too_small(float number, float root) => Assert.Equal(root, KilnHelper.Sqrt(number), 0.00001f);

    [Fact]
    public void Texture_can_be_trimmed_to_its_visible_pixels()
    {
        var picture = new Texture(5, 4) { Name = "dot", HasStraightAlpha = true };
        picture.Pixels[(1 * 5 + 3) * 4 + 3] = 255;
        Assert.Equal((2, 1, 3, 1), TextureExtensions.GetTrimMaxValue(picture));
        var cut = TextureExtensions.TrimCustom(picture, -1, -1, -1, -1);
        Assert.Equal((1, 1, 255, "dot", true), (cut.Width, cut.Height, cut.Pixels[3], cut.Name, cut.HasStraightAlpha));
        // Beyond the edge of the atlas, the last column is repeated.
        var part = TextureExtensions.CreateTextureFromAtlas(picture, new Rect(3, 1, 4, 1), 5, 4)!;
        Assert.Equal([255, 0, 0, 0], part.Pixels.Where((_, i) => i % 4 == 3));
        Assert.Null(TextureExtensions.CreateTextureFromAtlas(picture, new Rect(0, 0, -1, 1), 5, 4));
        Assert.Same(picture, TextureExtensions.Scale(picture, 1));
    }

    [Fact]
    public void Texture_keeps_its_colors_when_it_is_scaled_down()
    {
        Window.Open(new WindowOptions("tests", 270, 480) { IsHidden = true });
        try
        {
            var lowerHalf = Enumerable.Repeat<byte[]>([255, 0, 0, 255], 32).SelectMany(static pixel => pixel);
            var upperHalf = Enumerable.Repeat<byte[]>([0, 0, 255, 255], 32).SelectMany(static pixel => pixel);
            var small = TextureExtensions.Scale(new Texture(8, 8, [.. lowerHalf, .. upperHalf]) { Name = "flag" }, 0.25f)!;
            Assert.Equal((2, 2, "flag"), (small.Width, small.Height, small.Name));
            Assert.Equal([255, 0, 0, 255, 255, 0, 0, 255, 0, 0, 255, 255, 0, 0, 255, 255], small.Pixels);
        }
        finally
        {
            Window.Close();
        }
    }

    [Theory]
    [InlineData(100, 100, 1, false, 0, 25, 100, 50)]
    [InlineData(100, 100, 0.5f, true, 37.5f, 25, 25, 50)]
    public void Texture_is_centered_in_a_box_and_keeps_its_aspect_ratio(float width, float height, float scale, bool isRotated,
        float x, float y, float fittedWidth, float fittedHeight) =>
        Assert.Equal(new Rect(x, y, fittedWidth, fittedHeight), TextureExtensions.BestFit(new Texture(40, 20), width, height, scale, isRotated));
}
