using System.Diagnostics;
using System.Numerics;
using Casolet.Content.Things;
using Casolet.Solids;
using static Casolet.Solids.Shapes;

namespace Casolet.Art.Tests;

public class FurnitureAssetTests
{
    static readonly Surface clay = new(ColorMath.Rgb(0xEF9BAA));

    // A test item that fills its cells completely. The edges of its sprite must therefore match the edges of the cells.
    internal static Model3D Box() => Box(clay);

    static Model3D Box(Surface surface) =>
        Model3D.OnFloor(1, SubTab.Table, 12, 6).AddTopSurface(4.9, 0, 0, 12, 2).Add(surface, Block(V(0, 0, 0), V(12, 6, 4.9), .02));

    [Theory]
    [InlineData(0, 12, 6)]
    [InlineData(1, 6, 12)]
    [InlineData(2, 12, 6)]
    [InlineData(3, 6, 12)]
    public void Sprite_covers_exactly_its_cells_at_every_rotation(int degree, int length, int depth)
    {
        var game = new FurnitureAsset(RenderedFurniture.Render(Box(), "", rays: 1));
        var sprite = game.Sprites.Single(s => s.Name == $"_{degree}");

        // Edges of the visible sprite in pixels, relative to the center of the item's floor cells. Y points down.
        var (left, top, right, bottom) = GetVisibleBounds(sprite);
        float mirrored = degree % 2 == 1 ? -1 : 1;
        Assert.Equal((12, 6, 6), game.Size);
        Assert.Equal(-(length + depth) * 5.375f, left, 1.5f);
        Assert.Equal((length + depth) * 5.375f, right, 1.5f);
        Assert.Equal((length + depth) * 2.6875f, bottom, 1.5f);
        Assert.Equal(-(length + depth) * 2.6875f - 6 * 5.375f * 2, top, 1.5f);
        // The lowest point of the sprite must be at the front corner of the item's floor cells.
        // Sprites for 90 and 270 degrees are stored mirrored, because the game flips them.
        Assert.Equal(mirrored * (length - depth) * 5.375f, LowestX(sprite), 3f);
    }

    [Fact]
    public void Rendering_gives_the_same_pixels_on_one_core_as_on_all()
    {
        var together = Pixels();
        using var process = Process.GetCurrentProcess();
        if (!OperatingSystem.IsLinux() && !OperatingSystem.IsWindows())
            return;
        var cores = process.ProcessorAffinity;
        process.ProcessorAffinity = cores & -cores;
        try
        {
            Assert.Equal(together, Pixels());
        }
        finally
        {
            process.ProcessorAffinity = cores;
        }
        static byte[] Pixels() => FurnitureRenderer.Render(Box(), 0, 2).Picture.Bitmap.Bytes;
    }

    [Fact]
    public void Digest_changes_only_if_the_visible_shape_or_color_changes()
    {
        var digest = RenderedFurniture.DigestOf(Box());

        Assert.Equal(digest, RenderedFurniture.DigestOf(Box().Sit(1, 1, 1)));
        Assert.NotEqual(digest, RenderedFurniture.DigestOf(Box().Add(clay, Ball(V(6, 3, 5), .5))));
        Assert.NotEqual(digest, RenderedFurniture.DigestOf(Box(clay with { Color = ColorMath.Rgb(0xEF9BAC) })));
        Assert.NotEqual(digest, RenderedFurniture.DigestOf(Box(clay with
        {
            Pattern = static point => Vector3.Distance(point, V(6, 3, 4.9)) < 1 ? Vector3.One : clay.Color,
        })));
    }

    static (float Left, float Top, float Right, float Bottom) GetVisibleBounds(GameSprite sprite)
    {
        var points = Points(sprite).ToList();
        return (points.Min(p => p.X), points.Min(p => p.Y), points.Max(p => p.X) + 1, points.Max(p => p.Y) + 1);
    }

    static float LowestX(GameSprite sprite)
    {
        var points = Points(sprite).ToList();
        var low = points.Max(p => p.Y);
        return points.Where(p => p.Y == low).Average(p => p.X + .5f);
    }

    static IEnumerable<Vector2> Points(GameSprite sprite)
    {
        for (var y = 0; y < sprite.Bitmap.Height; y++)
            for (var x = 0; x < sprite.Bitmap.Width; x++)
                if (sprite.Bitmap.GetPixel(x, y).Alpha > 127)
                    yield return new Vector2(x, y) - sprite.Pivot;
    }
}
