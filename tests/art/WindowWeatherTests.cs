/*
 * Checks that rain is drawn over a window's whole view, by counting the rain pixels of two
 * windows. They differ only in their night view, so both counts must be equal.
 */
using System.Numerics;
using Casolet.Content.Things;
using Casolet.Solids;
using static Casolet.Solids.Shapes;

namespace Casolet.Art.Tests;

public class WindowWeatherTests
{
    [Fact]
    public void Rain_covers_the_whole_view_also_where_day_and_night_have_the_same_color()
    {
        // Day is white and night is black here, so the two differ in the whole view, which gives
        // the count to compare with.
        var covered = CountPixelsWithRain(_ => Vector3.Zero);
        Assert.InRange(covered, 1, int.MaxValue);
        // In the left half, the night is as white as the day, like a white moon in front of a white cloud.
        Assert.Equal(covered, CountPixelsWithRain(point => point.X < 8 ? Vector3.One : Vector3.Zero));
    }

    static int CountPixelsWithRain(Func<Vector3, Vector3> night)
    {
        var window = Create(_ => Vector3.One);
        window.AtNight = Create(night);
        var rain = WindowWeather.Of(RenderedFurniture.Render(window, "", rays: 1), 0)!.Value.Rain;
        return rain.Bitmap.Pixels.Count(static pixel => pixel.Alpha > 127);
    }

    /// <summary>
    /// Only the first block, the view, has a pattern. The two bars stay white by day and by night,
    /// and the upright one, from 7 to 9, covers the border at X = 8.
    /// </summary>
    static Model3D Create(Func<Vector3, Vector3> view) => Model3D.OnWall(1, SubTab.Window, 16, 2)
        .Add(new Surface(Vector3.One) { Pattern = view }, Block(V(2, 0, 2), V(14, .4, 14), .1))
        .Add(new Surface(Vector3.One), Block(V(0, 0, 0), V(16, 2, 2), .1), Block(V(7, 0, 0), V(9, 2, 16), .1));
}
