using System.Numerics;
using Casolet.Content.Things;
using Casolet.Content.Things.Outdoors;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>
/// Draws the garden around the six rooms, which is the background of the main page. Its colors are soft, so that the rooms stand out.
/// </summary>
public sealed class GardenRenderer
{
    /// <summary>The name of the background picture with the sky, the hills and the lawn. The other objects are drawn on top of it.</summary>
    public const string LawnPicture = "surroundings";

    /// <summary>The names of the garden's pictures in rain and in snow.</summary>
    public const string RainPicture = "surroundingsInRain", SnowPicture = "surroundingsInSnow";

    /// <summary>The name of a transparent picture with the stars of the night sky.</summary>
    public const string StarsPicture = "stars";

    const int Version = 13, WeatherPicturesVersion = 3, RaysPerPixel = 16;

    /// <summary>The size of the garden's pictures, at 100 pixels per world unit. Their center is at the origin of the world.</summary>
    const int Wide = 2800, High = 3200;

    /// <summary>Position of the back corner of the player's first room in the garden's picture, in pixels.</summary>
    static readonly SKPoint corner = new(1100, 1480);

    /// <summary>The y coordinate where the lawn ends at the trees, in pixels.</summary>
    const float Horizon = 970;

    static readonly Camera near = Camera.Room with { PixelsPerUnit = Camera.Room.PixelsPerUnit / 2 };
    static readonly SKColor haze = Hex(0xD9F0FA);

    static readonly (float X, float Y)[] stones =
        [(100, 38), (107, 45), (112, 55), (115, 66), (118, 77), (121, 88), (125, 99), (130, 109), (136, 118), (143, 126), (151, 133), (160, 139)];

    /// <summary>The positions and widths of the clouds, in pixels.</summary>
    static readonly (float X, float Y, float Wide)[] clouds =
    [
        (765, 715, 250), (985, 615, 140), (1400, 715, 170), (1135, 765, 130), (625, 590, 120),
        (240, 520, 260), (420, 330, 180), (900, 380, 220), (1330, 300, 250), (1700, 440, 210), (1980, 600, 270),
        (2250, 330, 230), (2480, 640, 200), (2680, 470, 240), (90, 760, 180), (2130, 760, 150),
    ];

    /// <summary>Objects that people can walk behind. They have their own pictures; only their shadows are drawn on the lawn.</summary>
    static readonly (string Name, Model3D Thing, float X, float Y)[] standingModels =
    [
        ("mailbox", GardenObjects.Mailbox(), 116, 96), ("fenceAfar", GardenObjects.Fence(9), -34, 124),
        ("fenceNear", GardenObjects.Fence(9), 10, 124),
    ];

    public static IEnumerable<string> Names => standingModels.Select(static thing => thing.Name).Prepend(LawnPicture);

    /// <summary>The positions and widths of the puddles after rain, in pixels.</summary>
    static readonly (float X, float Y, float Wide)[] puddles =
    [
        (820, 2120, 150), (1010, 2235, 210), (1420, 2075, 130), (1505, 2260, 180), (640, 2300, 200), (330, 1990, 170),
        (1790, 1990, 190), (2150, 1830, 160), (1230, 2420, 240), (2330, 2260, 220), (240, 2560, 260), (1790, 2560, 230),
    ];

    readonly SKCanvas canvas;
    bool isSnowy;

    GardenRenderer(SKCanvas canvas) => this.canvas = canvas;

    /// <summary>
    /// Returns the pictures of the garden and of the objects in it, by name. Their origin is the back corner of the first room.
    /// They have half the resolution of the pictures of rooms.
    /// </summary>
    public static IReadOnlyDictionary<string, Picture> Get(PictureStore store) =>
        store.Get(ModelDigest, static () =>
        {
            var pictures = new Dictionary<string, Picture> { [LawnPicture] = new(Draw(static garden => garden.DrawClearDay()), corner) };
            foreach (var (name, thing, x, y) in standingModels)
            {
                var picture = CreateRenderer(thing).Draw();
                pictures[name] = picture with { Origin = picture.Origin + (corner - ToPicturePosition(x, y)) };
            }
            return pictures;
        }, "the garden");

    /// <summary>Returns the pictures of the garden in rain and in snow, and of the stars above it, by name.</summary>
    public static IReadOnlyDictionary<string, Picture> GetWeatherPictures(PictureStore store) => store.Get(WeatherPicturesDigest, static () =>
    {
        using var land = Draw(static garden => garden.DrawLand());
        return new Dictionary<string, Picture>
        {
            [RainPicture] = new(Draw(garden => garden.DrawRain(land)), corner),
            [SnowPicture] = new(Draw(static garden => garden.DrawSnow()), corner),
            [StarsPicture] = new(Draw(garden => garden.DrawStars(land)), corner),
        };
    }, "the garden's weather");

    public static string WeatherPicturesDigest => $"{ModelDigest}-weather-{WeatherPicturesVersion}";

    static readonly Lazy<string> modelDigest = new(ComputeModelDigest);

    /// <summary>A digest of the garden's 3D models. After changes to the drawing code, increase <see cref="Version"/>.</summary>
    public static string ModelDigest => modelDigest.Value;

    static string ComputeModelDigest()
    {
        var hasher = new ModelHasher().Add(Renderer.Version, Version);
        Model3D[] things =
        [
            GardenObjects.Tree(24, 1, 0x8CCB8C), GardenObjects.Daisies(0xFFFFFF, 1),
            GardenObjects.Bush(9, 1, 0x84C482, 0xF5A9B6), GardenObjects.Cloud(30, 1),
            GardenObjects.SteppingStone(10, 0), Cottage.PicnicBlanket, Cottage.PicnicBasket, Cottage.Melon,
            .. standingModels.Select(static thing => thing.Thing),
        ];
        foreach (var thing in things)
            hasher.Add(thing.Solids);
        return hasher.Digest();
    }

    static SKBitmap Draw(Action<GardenRenderer> weather) => Bitmaps.Draw(Wide, High, canvas => weather(new GardenRenderer(canvas)));

    void DrawClearDay()
    {
        DrawSky();
        DrawLand();
    }

    void DrawLand()
    {
        DrawHills();
        DrawTrees();
        DrawLawn();
        DrawSteppingStones();
        DrawFlowers();
    }

    void DrawRain(SKBitmap land)
    {
        DrawOvercastSky(0x8C9FB6, 0xD3DDE3, 0xA9B8C8);
        // Wet colors are darker, and the light is gray.
        using (var wet = CreateTintPaint(.62f, new(.74f, .82f, .86f), Vector3.Zero))
            canvas.DrawBitmap(land, 0, 0, SKSamplingOptions.Default, wet);
        foreach (var (x, y, wide) in puddles)
            DrawPuddle(new(x, y), wide);
    }

    void DrawSnow()
    {
        isSnowy = true;
        DrawOvercastSky(0xA9BCD3, 0xEEF2F6, 0xDCE5EE);
        using (var frosty = CreateTintPaint(.7f, new(.68f, .69f, .7f), new(.28f, .29f, .31f)))
            canvas.SaveLayer(frosty);
        DrawLand();
        canvas.Restore();
    }

    /// <summary>Draws the stars on a transparent picture, but not where clouds or the garden hide them.</summary>
    void DrawStars(SKBitmap land)
    {
        for (var i = 0; i < 420; i++)
        {
            var at = new SKPoint(Wide * ColorMath.HashNoise(i, 11), (Horizon - 60) * ColorMath.HashNoise(i, 12));
            var size = i % 9 == 0 ? 13 : 3 + 3 * ColorMath.HashNoise(i, 13);
            using var light = new SKPaint { IsAntialias = true, Color = Hex(0xFFF9DC, (byte)(140 + 115 * ColorMath.HashNoise(i, 14))) };
            if (i % 9 == 0)
                DrawStar(at, size, light);
            else
                canvas.DrawCircle(at, size / 2, light);
        }
        using var hidden = new SKPaint { BlendMode = SKBlendMode.DstOut };
        canvas.SaveLayer(hidden);
        DrawClouds();
        canvas.DrawBitmap(land, 0, 0, SKSamplingOptions.Default);
        canvas.Restore();
    }

    void DrawStar(SKPoint at, float size, SKPaint light)
    {
        using var star = new SKPathBuilder();
        star.MoveTo(at.X, at.Y - size);
        foreach (var (x, y) in new[] { (1f, 0f), (0, 1), (-1, 0), (0, -1) })
            star.QuadTo(at.X, at.Y, at.X + x * size, at.Y + y * size);
        using var path = star.Detach();
        canvas.DrawPath(path, light);
    }

    void DrawOvercastSky(uint above, uint below, uint cloud)
    {
        using (var sky = CreateGradientPaint(above, below, 0, Horizon - 60))
            canvas.DrawPaint(sky);
        using var grey = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Hex(cloud), SKBlendMode.Modulate) };
        canvas.SaveLayer(grey);
        DrawClouds(1.7f);
        canvas.Restore();
    }

    void DrawPuddle(SKPoint at, float wide)
    {
        using var outline = new SKPathBuilder();
        const int points = 90;
        for (var i = 0; i <= points; i++)
        {
            float turn = i % points * MathF.Tau / points,
                far = wide / 2 * (.84f + .1f * MathF.Sin(turn * 2 + at.X) + .06f * MathF.Sin(turn * 3 + at.Y));
            var edge = new SKPoint(at.X + far * MathF.Cos(turn), at.Y + far * .42f * MathF.Sin(turn));
            if (i == 0)
                outline.MoveTo(edge);
            else
                outline.LineTo(edge);
        }
        using var path = outline.Detach();
        using (var mud = CreateBlurredPaint(Hex(0x5E7A5C, 110), 5))
            canvas.DrawPath(path, mud);
        using (var water = CreateGradientPaint(0x9FB3C4, 0xD6E2E9, at.Y - wide * .2f, at.Y + wide * .2f))
        {
            water.IsAntialias = true;
            canvas.DrawPath(path, water);
        }
        using var gleam = CreateLinePaint(Hex(0xFFFFFF, 120), 3);
        canvas.DrawArc(SKRect.Create(at.X - wide * .3f, at.Y - wide * .12f, wide * .6f, wide * .24f), 200, 70, false, gleam);
    }

    /// <param name="colorful">How much of the saturation remains, from 0 to 1.</param>
    /// <param name="light">Factors for red, green and blue.</param>
    /// <param name="haze">Values that are added to red, green and blue.</param>
    static SKPaint CreateTintPaint(float colorful, Vector3 light, Vector3 haze)
    {
        const float red = .3f, green = .59f, blue = .11f;
        var grey = 1 - colorful;
        return new SKPaint
        {
            ColorFilter = SKColorFilter.CreateColorMatrix(
            [
                light.X * (grey * red + colorful), light.X * grey * green, light.X * grey * blue, 0, haze.X,
                light.Y * grey * red, light.Y * (grey * green + colorful), light.Y * grey * blue, 0, haze.Y,
                light.Z * grey * red, light.Z * grey * green, light.Z * (grey * blue + colorful), 0, haze.Z,
                0, 0, 0, 1, 0,
            ]),
        };
    }

    void DrawSky()
    {
        using (var sky = CreateGradientPaint(0x6DB8F0, 0xD6F0FB, 380, Horizon - 20))
            canvas.DrawPaint(sky);
        SKColor[] glow = [Hex(0xFFFCF2, 200), Hex(0xFFF6EE, 70), Hex(0xFFF6EE, 0)];
        using (var sun = new SKPaint { Shader = SKShader.CreateRadialGradient(new(560, 480), 900, glow, [0, .4f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawPaint(sun);
        DrawClouds();
    }

    void DrawClouds(float size = 1)
    {
        foreach (var (x, y, wide) in clouds)
            DrawCloud(GardenObjects.Cloud(30, (int)x), new(x, y), size * wide / 30, .75f + wide / 1600);
    }

    void DrawCloud(Model3D thing, SKPoint at, float pixelsPerUnit, float strength)
    {
        var light = Light.Room with { SunDirection = Vector3.Normalize(new(-.6f, .55f, .9f)) };
        using var faint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(strength * 255)) };
        DrawCentered(new Renderer(thing.Solids, Camera.FromAngles(0, 6, pixelsPerUnit), light, RaysPerPixel).Draw(), at, faint);
    }

    /// <summary>Returns the y coordinate of the lawn's far edge. Behind the house, the lawn is higher.</summary>
    static float GetLawnEdge(float x) =>
        Horizon + 14 * MathF.Sin(x * .006f) + 8 * MathF.Sin(x * .017f + 1) - 165 * BellCurve(x, 1600, 340);

    static float BellCurve(float x, float middle, float wide) => MathF.Exp(-(x - middle) * (x - middle) / (wide * wide));

    /// <summary>Draws several rows of hills. The more distant ones are paler.</summary>
    void DrawHills()
    {
        (uint Crest, uint Foot, float High, float Wave, float Shift)[] rows =
            [(0xC3E4EC, 0xD8F0EE, 150, 46, 0), (0xB9E3CC, 0xD3EFD2, 96, 40, 2.4f), (0xB4DFA8, 0xCBEBB6, 44, 26, 4.1f)];
        foreach (var (crest, foot, high, wave, shift) in rows)
        {
            float Top(float x) =>
                Horizon - high - wave * MathF.Sin(x * .0044f + shift) - wave * .4f * MathF.Sin(x * .0113f + shift * 2) - 90 * BellCurve(x, 1600, 520);
            using var ground = CreateGradientPaint(crest, foot, Horizon - high - wave * 1.4f, Horizon + 20);
            ground.IsAntialias = true;
            canvas.DrawPath(CreatePathBelow(Top), ground);
            if (isSnowy)
                DrawSnowOnHill(Top, 34 + high * .5f);
            // Small trees on the hills show how far away the hills are.
            for (var i = 0; i < 26 && high < 120; i++)
            {
                float x = Wide * (i + ColorMath.HashNoise(i, (int)high, 1)) / 26, size =
                    (high < 60 ? 9 : 6.5f) + 3 * ColorMath.HashNoise(i, (int)high, 2);
                if (ColorMath.HashNoise((int)(x / 170), (int)high, 3) < .45f || high < 60 && MathF.Abs(x - 990) < 90)
                    continue;
                using var hazy = CreateHazePaint(Hex(crest), high < 60 ? .353f : .59f);
                var tree = new Renderer(GardenObjects.Tree(size, i, i % 3 == 1 ? 0x9AD48Eu : 0x86C98Fu).Solids, near, Light.Room, RaysPerPixel)
                    .Draw();
                DrawCentered(tree, new(x, Top(x) + 2 + 16 * ColorMath.HashNoise(i, (int)high, 4)), hazy);
            }
        }
    }

    /// <summary>Draws snow along the top of a hill. <paramref name="deep"/> is its thickness in pixels.</summary>
    void DrawSnowOnHill(Func<float, float> top, float deep)
    {
        using var hill = CreatePathBelow(top);
        using var snow = new SKPaint
        {
            Color = Hex(0xFFFFFF, 240),
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 2 * deep,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, deep / 4),
        };
        canvas.Save();
        canvas.ClipPath(hill, antialias: true);
        canvas.DrawPath(hill, snow);
        canvas.Restore();
    }

    SKPaint CreateHazePaint(SKColor color, float strength)
    {
        var veil = isSnowy ? Hex(0xF4F8FB, (byte)(255 * MathF.Max(strength, .55f))) : color.WithAlpha((byte)(strength * 255));
        return new() { ColorFilter = SKColorFilter.CreateBlendMode(veil, SKBlendMode.SrcATop) };
    }

    static SKPath CreatePathBelow(Func<float, float> top)
    {
        using var edge = new SKPathBuilder();
        edge.MoveTo(0, High);
        for (var x = 0; x <= Wide; x += 10)
            edge.LineTo(x, top(x));
        edge.LineTo(Wide, High);
        edge.Close();
        return edge.Detach();
    }

    /// <summary>Draws groups of trees at the end of the lawn. Distant trees are paler, and the hill behind the house has none.</summary>
    void DrawTrees()
    {
        uint[] leaves = [0x8CCB8C, 0x86C98F, 0x93CF86, 0x9AD48E, 0xF7B9C6];
        for (var row = 0; row < 3; row++)
            for (var i = 0; i < 22; i++)
            {
                var x = Wide * (i + .5f * (row % 2) + .5f * ColorMath.HashNoise(i, row, 3)) / 21;
                if (ColorMath.HashNoise((int)(x / 230), 5) < .4f || BellCurve(x, 1600, 340) > .22f)
                    continue;
                float size = 13 + row * 3 + 6 * ColorMath.HashNoise(i, row, 1), far = .5f - row * .2f;
                var kind = (int)(ColorMath.HashNoise(i, row, 2) * 4.4f);
                // Pink trees get a pink haze. With the usual color, they would look gray.
                using var hazy = CreateHazePaint(kind == 4 ? Hex(0xFFE9EF) : haze, far);
                var tree = new Renderer(GardenObjects.Tree(size, i + row * 31, leaves[kind]).Solids, near, Light.Room, RaysPerPixel).Draw();
                DrawCentered(tree, new(x, GetLawnEdge(x) - 26 + row * 20), hazy);
            }
    }

    void DrawLawn()
    {
        canvas.Save();
        canvas.ClipPath(CreatePathBelow(GetLawnEdge), antialias: true);
        using (var grass = CreateGradientPaint(0xB3DA96, 0xD6ECBC, Horizon - 165, High))
            canvas.DrawPaint(grass);
        // Draw the stripes of a mown lawn, parallel to the front of the house.
        using (var stripe = CreateBlurredPaint(Hex(0xA7D386, 70), 6))
            for (var i = -12; i < 22; i++)
            {
                var y = Horizon + i * 132;
                using var band = new SKPathBuilder();
                band.AddPoly([new(-20, y), new(Wide + 20, y + Wide / 2f + 20), new(Wide + 20, y + Wide / 2f + 86), new(-20, y + 66)], close: true);
                using var path = band.Detach();
                canvas.DrawPath(path, stripe);
            }
        for (var i = 0; i < 420; i++)
        {
            var at = new SKPoint(Wide * ColorMath.HashNoise(i, 1), Horizon - 120 + (High - Horizon + 120) * ColorMath.HashNoise(i, 2));
            using var blade = CreateLinePaint(i % 2 == 0 ? Hex(0x93C877, 170) : Hex(0xE4F5CC, 170), 2.2f);
            foreach (var lean in new[] { -5f, 0, 5 })
                canvas.DrawLine(at.X + lean * .4f, at.Y, at.X + lean, at.Y - 8 + MathF.Abs(lean) * .5f, blade);
        }
        if (isSnowy)
            DrawSnowOnLawn();
        canvas.Restore();
    }

    /// <summary>Draws a thin layer of snow through which grass is visible, and thicker snow in some places.</summary>
    void DrawSnowOnLawn()
    {
        canvas.DrawColor(Hex(0xF4F8FC, 120), SKBlendMode.SrcOver);
        using var snow = new SKPaint { Color = Hex(0xFFFFFF, 140), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 24) };
        for (var i = 0; i < 190; i++)
        {
            float x = Wide * ColorMath.HashNoise(i, 21), wide = 60 + 170 * ColorMath.HashNoise(i, 23);
            var y = Horizon - 150 + (High - Horizon + 150) * (i + ColorMath.HashNoise(i, 22)) / 190;
            canvas.DrawOval(x, y, wide, wide * .3f, snow);
        }
    }

    /// <summary>Draws the garden's stepping stones, a picnic, and the shadows of the mailbox and the fences.</summary>
    void DrawSteppingStones()
    {
        for (var i = 0; i < stones.Length; i++)
            DrawModel(GardenObjects.SteppingStone(10, i), stones[i].X, stones[i].Y);
        foreach (var (_, thing, x, y) in standingModels)
            DrawShadow(CreateRenderer(thing), ToPicturePosition(x, y));
        DrawModel(Cottage.PicnicBlanket, 61, 118);
        DrawModel(Cottage.PicnicBasket, 64, 124);
        DrawModel(Cottage.Melon, 77, 125);
    }

    static class Cottage
    {
        public static readonly Model3D PicnicBlanket = Content.Things.Cottage.Picnic.PicnicBlanket();
        public static readonly Model3D PicnicBasket = Content.Things.Cottage.Picnic.PicnicBasket();
        public static readonly Model3D Melon = Content.Things.Cottage.Picnic.Melon();
    }

    void DrawFlowers()
    {
        uint[] petals = [0xFFFFFF, 0xF9BCC8, 0xFFFFFF, 0xD2C2F4];
        uint?[] blossoms = [0xF5A9B6, null, 0xFFF6E8, 0xB9A6E6, null, 0xF7D27A];
        for (var i = 0; i < 90; i++)
        {
            var at = new SKPoint(Wide * ColorMath.HashNoise(i, 5), Horizon + 60 + (High - Horizon - 90) * (i + .5f) / 90);
            if (IsCoveredByRoom(at) || IsBehindButton(at)
                || Array.Exists(stones, stone => SKPoint.Distance(ToPicturePosition(stone.X, stone.Y), at) < 70))
                continue;
            // Draw no bushes in the middle, because the game's main page has buttons there.
            var thing = i % 5 == 4 && MathF.Abs(at.X - corner.X) > 420
                ? GardenObjects.Bush(8 + ColorMath.HashNoise(i, 7) * 4, i, i % 2 == 0 ? 0x84C482u : 0x74B97Cu, blossoms[i % 6])
                : GardenObjects.Daisies(petals[i % 4], i);
            DrawModel(thing, at);
        }
    }

    static bool IsCoveredByRoom(SKPoint at)
    {
        var zero = ToPicturePosition(0, 0);
        float across = (at.X - zero.X) / Cell.Wide * 2, down = (at.Y - zero.Y) / Cell.High * 2;
        float x = (down + across) / 2, y = (down - across) / 2;
        return x is > -House.Size - 40 and < House.Size + 6 && y is > -2 * House.Size - 6 and < House.Size + 6;
    }

    /// <summary>Whether the large button of the main page would cover a plant at this point.</summary>
    static bool IsBehindButton(SKPoint at) => at.X is > 860 and < 1345 && at.Y is > 2090 and < 2330;

    void DrawModel(Model3D thing, float x, float y) => DrawModel(thing, ToPicturePosition(x, y));

    static SKPoint ToPicturePosition(float x, float y) =>
        new(corner.X + Cell.At(x, y).X, corner.Y + Cell.At(x, y).Y + House.FoundationHeight * Model3D.CellsPerUnit * Cell.VerticalStep);

    static Renderer CreateRenderer(Model3D thing) => new(thing.Solids, near, Light.Room, RaysPerPixel, ShadowReceivers.Floor);

    void DrawModel(Model3D thing, SKPoint at)
    {
        var renderer = CreateRenderer(thing);
        DrawShadow(renderer, at);
        canvas.Save();
        canvas.Translate(at);
        renderer.Draw().Draw(canvas);
        canvas.Restore();
    }

    void DrawShadow(Renderer renderer, SKPoint at)
    {
        // Shadows on grass are weaker than on a floor.
        using var faint = new SKPaint { Color = SKColors.White.WithAlpha(150) };
        canvas.Save();
        canvas.Translate(at);
        renderer.Shadow().DrawAsShadow(canvas, faint);
        canvas.Restore();
    }

    void DrawCentered(Picture picture, SKPoint at, SKPaint paint) =>
        canvas.DrawBitmap(picture.Bitmap, at.X - picture.Bitmap.Width / 2f, at.Y - picture.Bitmap.Height / 2f, SKSamplingOptions.Default, paint);

    static SKColor Hex(uint rgb, byte alpha = 255) => new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb, alpha);

    static SKPaint CreateLinePaint(SKColor color, float wide) =>
        new() { IsAntialias = true, Color = color, Style = SKPaintStyle.Stroke, StrokeWidth = wide, StrokeCap = SKStrokeCap.Round };

    /// <param name="rim">How far the edges are blurred, in pixels.</param>
    static SKPaint CreateBlurredPaint(SKColor color, float rim) =>
        new() { IsAntialias = true, Color = color, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, rim) };

    static SKPaint CreateGradientPaint(uint above, uint below, float top, float bottom) => new()
    {
        Shader = SKShader.CreateLinearGradient(new(0, top), new(0, bottom), [Hex(above), Hex(below)], SKShaderTileMode.Clamp),
    };
}
