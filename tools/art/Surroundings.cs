using System.Numerics;
using Casolet.Content.Things;
using Casolet.Content.Things.Outdoors;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>
/// The garden in which the six rooms stand, under a morning sky: one picture that fills the main page's scene. It keeps
/// quiet, so that the eye stays in the rooms.
/// </summary>
public sealed class Surroundings
{
    const int Version = 5, Rays = 16;

    /// <summary>Pixels, at 100 to the world unit. The middle of the world is the picture's.</summary>
    const int Wide = 2800, High = 3200;

    /// <summary>Where the first room's back corner lies.</summary>
    static readonly SKPoint Corner = new(1100, 1480);

    /// <summary>Where the lawn ends under the trees.</summary>
    const float Horizon = 970;

    static readonly Camera Near = Camera.Room with { PixelsPerUnit = Camera.Room.PixelsPerUnit / 2 };
    static readonly SKColor Haze = Colour(0xD9F0FA);

    static readonly (float X, float Y)[] stones = [(100, 38), (107, 45), (112, 55), (115, 66), (118, 77), (121, 88), (125, 99), (130, 109), (136, 118), (143, 126), (151, 133), (160, 139)];

    readonly SKCanvas canvas;

    Surroundings(SKCanvas canvas) => this.canvas = canvas;

    /// <summary>The picture; its zero point is the first room's back corner, and it is half as fine as others.</summary>
    public static Picture Get(PictureStore store) =>
        store.Get(Digest(), () => new Dictionary<string, Picture> { ["surroundings"] = new(Draw(), Corner) })["surroundings"];

    /// <summary>Changes with the picture.</summary>
    public static string Digest()
    {
        using var recipe = new Recipe();
        return recipe.Add(Renderer.Version, Version).Add(Garden.Tree(24, 1, 0x8CCB8C).Solids).Add(Garden.Daisies(0xFFFFFF, 1).Solids).Add(Garden.Bush(9, 1, 0x84C482, 0xF5A9B6).Solids).Digest();
    }

    static SKBitmap Draw()
    {
        var picture = new SKBitmap(Wide, High);
        using var canvas = new SKCanvas(picture);
        var garden = new Surroundings(canvas);
        garden.Sky();
        garden.Trees();
        garden.Lawn();
        garden.Path();
        garden.Flowers();
        return picture;
    }

    void Sky()
    {
        using (var sky = Fade(0x7FC1F0, 0xE3F4FA, 0, Horizon))
            canvas.DrawPaint(sky);
        using (var sun = new SKPaint { Shader = SKShader.CreateRadialGradient(new(780, 520), 1300, [Colour(0xFFFCF2, 190), Colour(0xFFF6EE, 90), Colour(0xFFF6EE, 0)], [0, .4f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawPaint(sun);
        for (int i = 0; i < 11; i++)
        {
            float wide = 130 + 190 * Paint.Dice(i, 3);
            Drift(Garden.Cloud(30, i), new(Wide * (i + .2f + .6f * Paint.Dice(i, 1)) / 11, 260 + 560 * Paint.Dice(i, 2)), wide / 30, .7f + .25f * Paint.Dice(i, 4));
        }
        Drift(Garden.Balloon(), new(1110, 745), 3.2f, .92f);
        Drift(Garden.Balloon(), new(2290, 470), 2.4f, .75f);
    }

    void Drift(Thing thing, SKPoint at, float pixelsPerUnit, float strength)
    {
        var light = Light.Room with { Sun = Vector3.Normalize(new(-.6f, .55f, .9f)) };
        using var faint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(strength * 255)) };
        Put(new Renderer(thing.Solids, Camera.Looking(0, 6, pixelsPerUnit), light, Rays).Draw(), at, faint);
    }

    /// <summary>Three rows of crowns, the farther the paler.</summary>
    void Trees()
    {
        uint[] leaves = [0x8CCB8C, 0x86C98F, 0x93CF86, 0x9AD48E, 0xF7B9C6];
        for (int row = 0; row < 3; row++)
            for (int i = 0; i < 17 - row; i++)
            {
                float size = 24 + row * 4 + 6 * Paint.Dice(i, row, 1), far = .55f - row * .2f;
                int kind = (int)(Paint.Dice(i, row, 2) * 4.4f);
                using var hazy = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Haze.WithAlpha((byte)(far * 255)), SKBlendMode.SrcATop) };
                var tree = new Renderer(Garden.Tree(size, i + row * 31, leaves[kind]).Solids, Near, Light.Room, Rays).Draw();
                Put(tree, new(Wide * (i + .5f * (row % 2) + .3f * Paint.Dice(i, row, 3)) / (16 - row), Horizon - 36 + row * 34), hazy);
            }
    }

    void Lawn()
    {
        canvas.Save();
        using (var edge = new SKPathBuilder())
        {
            edge.MoveTo(0, High);
            for (int x = 0; x <= Wide; x += 20)
                edge.LineTo(x, Horizon + 14 * MathF.Sin(x * .006f) + 8 * MathF.Sin(x * .017f + 1));
            edge.LineTo(Wide, High);
            edge.Close();
            using var path = edge.Detach();
            canvas.ClipPath(path, antialias: true);
        }
        using (var grass = Fade(0xB3DA96, 0xD6ECBC, Horizon, High))
            canvas.DrawPaint(grass);
        // Mown to and fro, along the front of the house.
        using (var stripe = new SKPaint { IsAntialias = true, Color = Colour(0xA7D386, 70), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6) })
            for (int i = -12; i < 22; i++)
            {
                float y = Horizon + i * 132;
                using var band = new SKPathBuilder();
                band.AddPoly([new(-20, y), new(Wide + 20, y + Wide / 2f + 20), new(Wide + 20, y + Wide / 2f + 86), new(-20, y + 66)], close: true);
                using var path = band.Detach();
                canvas.DrawPath(path, stripe);
            }
        for (int i = 0; i < 420; i++)
        {
            var at = new SKPoint(Wide * Paint.Dice(i, 1), Horizon + 40 + (High - Horizon - 40) * Paint.Dice(i, 2));
            using var blade = new SKPaint { IsAntialias = true, Color = i % 2 == 0 ? Colour(0x93C877, 170) : Colour(0xE4F5CC, 170), Style = SKPaintStyle.Stroke, StrokeWidth = 2.2f, StrokeCap = SKStrokeCap.Round };
            foreach (float lean in new[] { -5f, 0, 5 })
                canvas.DrawLine(at.X + lean * .4f, at.Y, at.X + lean, at.Y - 8 + MathF.Abs(lean) * .5f, blade);
        }
        canvas.Restore();
    }

    /// <summary>Stones from the steps of the first room to the gate, and what waits beside them.</summary>
    void Path()
    {
        for (int i = 0; i < stones.Length; i++)
            Stand(Garden.SteppingStone(10, i), stones[i].X, stones[i].Y);
        Stand(Garden.Mailbox(), 116, 96);
        Stand(Garden.Fence(9), -34, 124);
        Stand(Garden.Fence(9), 10, 124);
        Stand(Cottage.PicnicBlanket, 78, 130);
        Stand(Cottage.PicnicBasket, 81, 136);
        Stand(Cottage.Melon, 94, 137);
    }

    static class Cottage
    {
        public static readonly Thing PicnicBlanket = Content.Things.Cottage.Picnic.PicnicBlanket();
        public static readonly Thing PicnicBasket = Content.Things.Cottage.Picnic.PicnicBasket();
        public static readonly Thing Melon = Content.Things.Cottage.Picnic.Melon();
    }

    void Flowers()
    {
        uint[] petals = [0xFFFFFF, 0xF9BCC8, 0xFFFFFF, 0xD2C2F4];
        uint?[] blossoms = [0xF5A9B6, null, 0xFFF6E8, 0xB9A6E6, null, 0xF7D27A];
        for (int i = 0; i < 90; i++)
        {
            var at = new SKPoint(Wide * Paint.Dice(i, 5), Horizon + 60 + (High - Horizon - 90) * (i + .5f) / 90);
            if (Array.Exists(stones, stone => SKPoint.Distance(OnLawn(stone.X, stone.Y), at) < 70))
                continue;
            var thing = i % 5 == 4 ? Garden.Bush(8 + Paint.Dice(i, 7) * 4, i, i % 2 == 0 ? 0x84C482u : 0x74B97Cu, blossoms[i % 6]) : Garden.Daisies(petals[i % 4], i);
            Stand(thing, at);
        }
    }

    void Stand(Thing thing, float x, float y) => Stand(thing, OnLawn(x, y));

    static SKPoint OnLawn(float x, float y) =>
        new(Corner.X + Cell.At(x, y).X, Corner.Y + Cell.At(x, y).Y + House.Foundation * Thing.CellsPerUnit * Cell.Rise);

    void Stand(Thing thing, SKPoint at)
    {
        var renderer = new Renderer(thing.Solids, Near, Light.Room, Rays, Grounds.Floor);
        // Grass takes less shadow than a floor.
        using var faint = new SKPaint { Color = SKColors.White.WithAlpha(150) };
        canvas.Save();
        canvas.Translate(at);
        renderer.Shadow().DrawAsShadow(canvas, faint);
        renderer.Draw().Draw(canvas);
        canvas.Restore();
    }

    void Put(Picture picture, SKPoint at, SKPaint paint) =>
        canvas.DrawBitmap(picture.Bitmap, at.X - picture.Bitmap.Width / 2f, at.Y - picture.Bitmap.Height / 2f, SKSamplingOptions.Default, paint);

    static SKColor Colour(uint rgb, byte alpha = 255) => new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb, alpha);

    static SKPaint Fade(uint above, uint below, float top, float bottom) => new()
    {
        Shader = SKShader.CreateLinearGradient(new(0, top), new(0, bottom), [Colour(above), Colour(below)], SKShaderTileMode.Clamp),
    };
}
