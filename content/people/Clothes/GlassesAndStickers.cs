using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>Things that people wear on their faces: glasses, stickers and beards. They are invisible from behind.</summary>
static class GlassesAndStickers
{
    const float Y = FigureModel.EyeLine, EyeX = 63, Low = 10;

    /// <summary>Creates a pair of glasses.</summary>
    /// <param name="lens">The outline of the right lens, around (0, 0). It is mirrored for the left one.</param>
    /// <param name="glass">The color of the lower part of the lenses, with alpha.</param>
    /// <param name="deep">The color of the upper part of the lenses, with alpha.</param>
    public static IEnumerable<Slot> Frame(bool behind, SKPath lens, float rim, FigureMaterial material, uint glass, uint deep,
        float bridge = 0, Action<Part>? more = null)
    {
        if (behind)
            yield break;
        SKPath At(int side, float grow)
        {
            var path = new SKPath(lens);
            var scale = 1 + grow / 46;
            path.Transform(SKMatrix.CreateScale(side * scale, scale).PostConcat(SKMatrix.CreateTranslation(side * EyeX, Y + Low)));
            return path;
        }

        yield return new(Layer.Glasses, Bone.Head, canvas =>
        {
            foreach (var side in new[] { -1, 1 })
            {
                using var path = At(side, 0);
                using var paint = new SKPaint
                {
                    IsAntialias = true,
                    Shader = SKShader.CreateLinearGradient(new(0, Y - 34), new(0, Y + 54), [new(deep), new(glass)], SKShaderTileMode.Clamp),
                };
                canvas.DrawPath(path, paint);
                // Draws the reflection of a window on the lens.
                canvas.Save();
                canvas.ClipPath(path, antialias: true);
                using var shine = new SKPaint { IsAntialias = true, Color = new(0x58FFFFFF), Style = SKPaintStyle.Stroke, StrokeWidth = 9 };
                canvas.DrawLine(side * EyeX - 38, Y + 34, side * EyeX + 8, Y - 40, shine);
                shine.StrokeWidth = 4;
                canvas.DrawLine(side * EyeX - 22, Y + 40, side * EyeX + 24, Y - 34, shine);
                canvas.Restore();
            }
        });
        var part = new Part();
        foreach (var side in new[] { -1, 1 })
            part.Band(.7f, material, (side * (EyeX + 44), Y + 2, rim * .55f), (side * 120, Y - 2, rim * .2f)).Lift(2).Without(At(side, -1));
        part.Band(.8f, material, (-19, Y + 4 + bridge, rim * .55f), (0, Y - 3 + bridge, rim * .6f), (19, Y + 4 + bridge, rim * .55f)).Lift(4)
            .Without(At(-1, -1)).Without(At(1, -1));
        foreach (var side in new[] { -1, 1 })
            part.Cushion(At(side, rim).Op(At(side, -1), SKPathOp.Difference), .9f, material).Lift(6);
        more?.Invoke(part);
        yield return new(Layer.Glasses, Bone.Head, part.Render(), lift: 5);
    }

    /// <summary>Round glasses with a thin golden frame.</summary>
    public static IEnumerable<Slot> Round(bool behind) =>
        Frame(behind, Curves.Oval(0, 0, 44, 44), 4.4f, FigureMaterial.Shiny.In(0xE2AE62), 0x10FFFFFF, 0x20FFFFFF);

    /// <summary>Star-shaped party glasses.</summary>
    public static IEnumerable<Slot> Stars(bool behind) =>
        Frame(behind, Trims.Star(0, 2, 60, waist: .66f), 10, FigureMaterial.Shiny.In(0xF9C64E) with { Gloss = .4f }, 0xB8FFB070, 0xE8E0607E);

    /// <summary>Heart-shaped pink glasses.</summary>
    public static IEnumerable<Slot> Hearts(bool behind) => Frame(behind,
        // The notch is so flat that it covers the eyelids.
        Curves.Closed((0, 48), (0, 48), (-46, 4), (-50, -28), (-26, -48), (0, -38), (0, -38), (26, -48), (50, -28), (46, 4)),
        10, FigureMaterial.Shiny.In(0xEE5F78) with { Gloss = .4f }, 0xF4FFA9BC, 0xFAEC6486);

    /// <summary>Glasses with pointed corners and two small stones.</summary>
    public static IEnumerable<Slot> Wings(bool behind) => Frame(behind,
        Curves.Closed((-36, -8), (-14, -26), (22, -32), (52, -44), (52, -44), (48, -8), (34, 24), (0, 34), (-30, 20)),
        6.5f, FigureMaterial.Shiny.In(0x7CCBB5) with { Gloss = .35f }, 0x14FFFFFF, 0x30D8F4EC, more: static part =>
    {
        foreach (var side in new[] { -1, 1 })
            foreach (var (x, y) in new[] { (108f, -34f), (98f, -29f) })
                part.Cushion(Curves.Oval(side * x, Y + y, 3.4f, 3.4f), .9f, FigureMaterial.Shiny.In(0xFFF8F0)).Lift(20);
    });

    /// <summary>Thick square glasses.</summary>
    public static IEnumerable<Slot> Square(bool behind)
    {
        var lens = new SKPath();
        lens.AddRoundRect(new(-42, -34, 42, 36), 18, 18);
        return Frame(behind, lens, 7.5f, FigureMaterial.Shiny.In(0x30191E) with { Gloss = .4f }, 0x10FFFFFF, 0x24FFFFFF, -6);
    }

    /// <summary>Sunglasses with petals around the lenses.</summary>
    public static IEnumerable<Slot> Daisies(bool behind) => Frame(behind,
        Curves.Oval(0, 0, 35, 35), 4, FigureMaterial.Shiny.In(0xF9CB62), 0xB0B06A4A, 0xE07A4438, more: static part =>
    {
        foreach (var side in new[] { -1, 1 })
            for (var i = 0; i < 10; i++)
            {
                var (sin, cos) = MathF.SinCos(i * .6283f + .3f);
                part.Cushion(Curves.Oval(side * EyeX + cos * 49, Y + Low + sin * 49, 14, 11.5f, (i * .6283f + .3f) * 57.3f),
                    .6f, FigureMaterial.Felt.In(0xFFFDF8)).Lift(10 + i % 2 * 2);
            }
    });

    public static IEnumerable<Slot> Monocle(bool behind)
    {
        if (behind)
            yield break;
        yield return new(Layer.Glasses, Bone.Head, static canvas =>
        {
            using var glass = new SKPaint { IsAntialias = true, Color = new(0x22FFFFFF) };
            canvas.DrawCircle(EyeX, Y + Low, 45, glass);
            using var shine = new SKPaint
            {
                IsAntialias = true,
                Color = new(0x60FFFFFF),
                Style = SKPaintStyle.Stroke,
                StrokeWidth = 7,
                StrokeCap = SKStrokeCap.Round,
            };
            canvas.DrawLine(EyeX - 24, Y + Low + 10, EyeX + 6, Y + Low - 28, shine);
        });
        var part = new Part();
        var gold = FigureMaterial.Shiny.In(0xF0BE58);
        for (var i = 0; i < 13; i++)
        {
            var along = i / 12f;
            part.Cushion(Curves.Oval(EyeX + 40 + 26 * along + 10 * MathF.Sin(along * 3), Y + 40 + 92 * along, 3.2f, 3.8f), .9f, gold).Lift(2);
        }
        part.Cushion(Curves.Oval(EyeX, Y + Low, 50, 50).Op(Curves.Oval(EyeX, Y + Low, 43, 43), SKPathOp.Difference), .9f, gold).Lift(6);
        yield return new(Layer.Glasses, Bone.Head, part.Render(), lift: 5);
    }

    public static Slot Sticker(Part part, float lift = 2) => new(Layer.Face, Bone.Head, part.Render(), lift: lift) { Name = "sticker" };

    public static IEnumerable<Slot> Plaster(bool behind)
    {
        if (behind)
            yield break;
        var part = new Part();
        var strip = new SKPath();
        strip.AddRoundRect(new(-33, -12, 33, 12), 12, 12);
        strip.Transform(SKMatrix.CreateRotationDegrees(-14).PostConcat(SKMatrix.CreateTranslation(0, Y + 27)));
        part.Cushion(strip, .3f, FigureMaterial.Felt.In(0xF6C08A)).PrintPattern(ClothPatterns.Dots(0xE29A68, 5.4f, .9f));
        part.Cushion(Trims.Heart(0, Y + 27, 9), .3f, FigureMaterial.Felt.In(0xF0708A)).Lift(7);
        yield return Sticker(part);
    }

    public static IEnumerable<Slot> Sparkles(bool behind)
    {
        if (behind)
            yield break;
        var part = new Part();
        foreach (var (x, y, size, color) in new[]
        {
            (-94f, 45f, 16f, 0xF9C64Eu), (-70f, 60f, 10f, 0x7CCBE0u), (-106f, 68f, 8f, 0xF0798Du),
            (94f, 45f, 16f, 0xF9C64Eu), (70f, 60f, 10f, 0xF0798Du), (106f, 68f, 8f, 0x7CCBE0u),
        })
            part.Cushion(Trims.Star(x, Y + y, size, x * .2f), .5f, FigureMaterial.Shiny.In(color));
        yield return Sticker(part);
    }

    /// <summary>A butterfly on one cheek.</summary>
    public static IEnumerable<Slot> Butterfly(bool behind)
    {
        if (behind)
            yield break;
        var part = new Part();
        var turn = SKMatrix.CreateRotationDegrees(-24).PostConcat(SKMatrix.CreateTranslation(88, Y + 52));
        SKPath At(SKPath path)
        {
            path.Transform(turn);
            return path;
        }

        foreach (var side in new[] { -1, 1 })
        {
            part.Cushion(At(Curves.Closed(
                (0, 1), (side * 12, 3), (side * 18, 12), (side * 10, 19), (side * 2, 10))), .4f, FigureMaterial.Felt.In(0xC9A4F0));
            part.Cushion(At(Curves.Closed(
                (0, -1), (side * 8, -15), (side * 22, -20), (side * 27, -8), (side * 15, 3))), .4f, FigureMaterial.Felt.In(0xA98CE6)).Lift(2);
            part.Cushion(At(Curves.Oval(side * 17, -9, 4, 4)), .4f, FigureMaterial.Shiny.In(0xFFE9A8)).Drape(.6f);
        }
        part.Cushion(At(Curves.Oval(0, 0, 2.8f, 11)), .7f, FigureMaterial.Felt.In(0x6A4A8A)).Lift(12);
        yield return Sticker(part);
    }

    /// <summary>Painted cat whiskers.</summary>
    public static IEnumerable<Slot> Whiskers(bool behind)
    {
        if (behind)
            yield break;
        yield return new(Layer.Face, Bone.Head, static canvas =>
        {
            using var paint = new SKPaint
            {
                IsAntialias = true,
                Color = new(0xE0381418),
                Style = SKPaintStyle.Stroke,
                StrokeWidth = 4.2f,
                StrokeCap = SKStrokeCap.Round,
            };
            using var light = paint.Clone();
            light.Color = Face.SkinHighlight;
            foreach (var side in new[] { -1, 1 })
                for (var i = 0; i < 3; i++)
                {
                    using var whisker = Curves.Open((side * 68, Y + 50 + i * 9), (side * 88, Y + 46 + i * 11), (side * 110, Y + 44 + i * 15));
                    canvas.Translate(0, 3);
                    canvas.DrawPath(whisker, light);
                    canvas.Translate(0, -3);
                    canvas.DrawPath(whisker, paint);
                }
            using var nose = new SKPaint { IsAntialias = true, Color = new(0xFFEE6F80) };
            canvas.DrawPath(Curves.Closed((-10, Y + 34), (0, Y + 32), (10, Y + 34), (4, Y + 43), (0, Y + 46), (-4, Y + 43)), nose);
            using var shine = new SKPaint { IsAntialias = true, Color = new(0xA0FFFFFF) };
            canvas.DrawOval(-3, Y + 36, 3.4f, 1.7f, shine);
        })
        { Name = "sticker" };
    }

    public static IEnumerable<Slot> Moustache(bool behind)
    {
        if (behind)
            yield break;
        var part = new Part();
        foreach (var side in new[] { -1, 1 })
            part.Cushion(Curves.Closed(
                    (0, Y + 52), (side * 16, Y + 47), (side * 36, Y + 54), (side * 52, Y + 50), (side * 57, Y + 39), (side * 57, Y + 39),
                    (side * 62, Y + 54), (side * 48, Y + 67), (side * 24, Y + 67), (side * 2, Y + 60)), .6f, FigureMaterial.Felt.In(0x331C1C))
                .Crease(2, 2.4f, 1.4f, Curves.Open((side * 6, Y + 55), (side * 28, Y + 60), (side * 50, Y + 58)));
        yield return Sticker(part, 4);
    }

    /// <summary>A velvet mask with feathers.</summary>
    public static IEnumerable<Slot> Mask(bool behind)
    {
        if (behind)
            yield break;
        var part = new Part();
        foreach (var (turn, length, color) in new[] { (18f, 84f, 0xF7B3B9u), (42f, 74f, 0xFFF3DEu), (64f, 60f, 0x7CCBB5u) })
        {
            var feather = Curves.Closed((-3, 0), (-13, -length * .5f), (0, -length), (0, -length), (13, -length * .5f), (3, 0));
            feather.Transform(SKMatrix.CreateRotationDegrees(turn).PostConcat(SKMatrix.CreateTranslation(104, Y - 20)));
            part.Cushion(feather, .4f, FigureMaterial.Felt.In(color)).Lift(2);
        }
        var velvet = part.Cushion(Curves.Mirrored(
            (0, Y - 12), (30, Y - 36), (80, Y - 46), (128, Y - 44), (128, Y - 44), (124, Y - 4),
            (108, Y + 38), (66, Y + 54), (24, Y + 42), (0, Y + 26)), .35f, FigureMaterial.Felt.In(0x8E7CD0)).Lift(10);
        foreach (var side in new[] { -1, 1 })
        {
            velvet.Without(Curves.Oval(side * 65, Y + 8, 35, 37));
            for (var i = 0; i < 18; i++)
            {
                var (sin, cos) = MathF.SinCos(i * .349f);
                part.Cushion(Curves.Oval(side * 65 + cos * 37, Y + 8 + sin * 39, 3.4f, 3.4f), .8f, FigureMaterial.Shiny.In(0xF9CB62)).Lift(30);
            }
        }
        part.Cushion(Trims.Heart(0, Y - 2, 10), .6f, FigureMaterial.Shiny.In(0xF0708A)).Lift(30);
        yield return Sticker(part, 5);
    }

    public static IEnumerable<Slot> RedNose(bool behind)
    {
        if (behind)
            yield break;
        var part = new Part();
        part.Cushion(Curves.Oval(0, Y + 40, 17, 16), .9f, FigureMaterial.Shiny.In(0xE9483F) with { GlossPower = 30 });
        yield return Sticker(part, 5);
    }

    /// <summary>A full beard.</summary>
    public static IEnumerable<Slot> Beard(bool behind)
    {
        if (behind)
            yield break;
        var beard = new HairLocks();
        beard.AddBeard();
        foreach (var side in new[] { -1, 1 })
            beard.AddStrand(11, .7f, 4, 112, (side * 2, 53), (side * 22, 48), (side * 44, 53), (side * 62, 67));
        yield return new(Layer.Beard, Bone.Head, beard.Render(), lift: 4);
    }
}
