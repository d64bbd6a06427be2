/*
 * Checks that a ball drawn just .2 outside another one covers it completely.
 */
using Casolet.Content.Things;
using Casolet.Solids;
using static Casolet.Solids.Shapes;

namespace Casolet.Art.Tests;

public class RendererTests
{
    [Fact]
    public void Thin_layer_hides_the_solid_behind_it()
    {
        var coated = Model3D.Part()
            .Add(new(ColorMath.Rgb(0x2040FF)), Ball(V(0, 0, 6), 5))
            .Add(new(ColorMath.Rgb(0xFF4020)), Ball(V(0, 0, 6), 5.2));
        // The outer color has red 255 and blue 32, the inner one red 32 and blue 255, so a pixel
        // with more blue than red shows the inner ball.
        var picture = FurnitureRenderer.CreateRenderer(coated, coated.Solids, degree: 0, rays: 1).Draw().Bitmap;
        Assert.DoesNotContain(picture.Pixels, static pixel => pixel.Blue > pixel.Red);
    }
}
