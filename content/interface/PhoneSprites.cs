using Casolet.Content.Scenes;
using Casolet.Content.Things;
using Casolet.Content.Town;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>Sprites for the game's phone, and for the players' posts on its screen.</summary>
static class PhoneSprites
{
    /// <summary>The margin around each sprite for its shadow, in pixels.</summary>
    const int Margin = 40;

    const int CaseRadius = 98, ScreenRadius = 64, ScreenWidth = 924, HeaderHeight = 312;

    internal const string Heart = "M24 42.5 C22.8 42.5 5 32.5 5 18.5 C5 11.5 10.2 6.5 16 6.5 C19.6 6.5 22.6 8.4 24 11.2 C25.4 8.4 28.4 6.5 32 6.5 C37.8 6.5 43 11.5 43 18.5 C43 32.5 25.2 42.5 24 42.5 Z";

    static readonly SKColor cream = Hex(0xFFFDF9), shadowColor = Hex(0xA0604E);

    public static IEnumerable<UiSprite> All =>
    [
        Sliced("Img_Phone_Case", CaseRadius, DrawCase),
        new("Img_Phone_Ear", 200, 24, static canvas =>
        {
            using (var slot = Fill(Hex(0x3E6FA6)))
            {
                canvas.DrawRoundRect(2, 4, 140, 16, 8, 8, slot);
                canvas.DrawCircle(178, 12, 11, slot);
            }
            using var glint = Fill(Hex(0xBFE0F8));
            canvas.DrawCircle(175, 9, 3.6f, glint);
        }),
        Sliced("Img_Phone_Screen", ScreenRadius, static (canvas, at) =>
        {
            using var paper = Fill(Hex(0xFEF5EA));
            canvas.DrawRoundRect(at, ScreenRadius, ScreenRadius, paper);
        }),
        new("Img_Phone_Header", ScreenWidth, HeaderHeight + 20, DrawHeader),
        Sliced("Img_Phone_Dock", ScreenRadius, static (canvas, at) =>
        {
            using (var soft = Fill(shadowColor.WithAlpha(60), 14))
            {
                canvas.Save();
                canvas.ClipRect(SKRect.Create(at.Left, 0, at.Width, at.MidY));
                canvas.DrawRoundRect(at.Left, at.Top - 4, at.Width, at.Height, 50, 50, soft);
                canvas.Restore();
            }
            using var paper = Fill(Hex(0xFFFAF2));
            canvas.DrawRoundRect(at, ScreenRadius, ScreenRadius, paper);
        }),
        new("Img_Phone_Charm", 130, 360, static canvas => DrawCharm(canvas, new(65, 296))),
        Sliced("Img_Phone_Groove", 48, static (canvas, at) =>
        {
            using var groove = Fill(Hex(0xF6E4D4));
            canvas.DrawRoundRect(at, 48, 48, groove);
        }),
        Sliced("Btn_Phone_Tab", 40, static (canvas, at) =>
        {
            UiSprites.Plain(canvas, at, 40, Hex(0xF48FA3), Hex(0xD96A82), 8);
            UiSprites.DrawHighlight(canvas, at, 40);
        }),
        Sliced("Btn_Phone_Visit", 29, static (canvas, at) =>
        {
            UiSprites.Plain(canvas, at, 29, Hex(0x7CCBB5), Hex(0x4FA58C), 6);
            UiSprites.DrawHighlight(canvas, at, 29);
        }),
        Sliced("Img_Phone_Card", 34, static (canvas, at) =>
        {
            using (var soft = Fill(Hex(0xA86E52, 52), 8))
                canvas.DrawRoundRect(at.Left, at.Top + 6, at.Width, at.Height, 34, 34, soft);
            using var paper = Fill(cream);
            canvas.DrawRoundRect(at, 34, 34, paper);
        }),
        // A frame that covers the corners of a photo, so that the photo has round corners.
        new("Img_Phone_Window", 64, 64, static canvas =>
        {
            using var window = new SKRoundRect(SKRect.Create(64, 64), 26);
            canvas.ClipRoundRect(window, SKClipOperation.Difference, antialias: true);
            canvas.Clear(cream);
        }, new(28, 28, 28, 28)),
        Sliced("Img_Phone_Name", 18, static (canvas, at) =>
        {
            using (var soft = Fill(Hex(0x5A3A34, 66), 3))
                canvas.DrawRoundRect(at.Left, at.Top + 3, at.Width, at.Height, 18, 18, soft);
            using var paper = Fill(Hex(0xFFFBF4));
            canvas.DrawRoundRect(at, 18, 18, paper);
        }),
        // The tail at the right edge of a speech bubble.
        new("Img_Phone_Tail", 56, 64, static canvas =>
        {
            using var tail = Path(static pen =>
            {
                pen.MoveTo(2, 10);
                pen.QuadTo(24, 22, 48, 30);
                pen.QuadTo(24, 40, 2, 50);
                pen.Close();
            });
            using (var lip = Fill(Hex(0xEBD3C4)))
            {
                canvas.Translate(0, 7);
                canvas.DrawPath(tail, lip);
                canvas.Translate(0, -7);
            }
            using var white = Fill(SKColors.White);
            canvas.DrawPath(tail, white);
        }),
        Sign("Icon_Phone_Heart", static canvas =>
        {
            using var full = Fade(Hex(0xFF8FA0), Hex(0xF2596F), 4, 44);
            using var heart = SKPath.ParseSvgPathData(Heart);
            canvas.DrawPath(heart, full);
            using var gleam = Fill(SKColors.White.WithAlpha(170));
            canvas.DrawOval(15, 16, 5, 3.6f, gleam);
        }),
        Sign("Icon_Phone_HeartRim", static canvas =>
        {
            using var rim = Line(Hex(0xD3A48F), 5);
            using var heart = SKPath.ParseSvgPathData(Heart);
            canvas.DrawPath(heart, rim);
        }),
        Sign("Icon_Phone_HeartSoft", static canvas =>
        {
            using var soft = Fill(Hex(0xEBCFBE));
            using var heart = SKPath.ParseSvgPathData(Heart);
            canvas.DrawPath(heart, soft);
        }),
        Sign("Icon_Phone_Plus", static canvas =>
        {
            using var plus = Line(SKColors.White, 9);
            canvas.DrawLine(24, 10, 24, 38, plus);
            canvas.DrawLine(10, 24, 38, 24, plus);
        }),
    ];

    static UiSprite Sign(string name, Action<SKCanvas> draw) => new(name, 56, 56, canvas =>
    {
        canvas.Translate(4, 4);
        draw(canvas);
    });

    static UiSprite Sliced(string name, int radius, Action<SKCanvas, SKRect> draw)
    {
        var side = radius + Margin;
        return new(name, 2 * side + 8, 2 * side + 8,
            canvas => draw(canvas, SKRect.Create(Margin, Margin, 2 * radius + 8, 2 * radius + 8)), new(side, side, side, side));
    }

    static void DrawCase(SKCanvas canvas, SKRect at)
    {
        using (var soft = Fill(Hex(0x3A4A5A, 120), 13))
            canvas.DrawRoundRect(at.Left, at.Top + 16, at.Width, at.Height, CaseRadius, CaseRadius, soft);
        using (var side = Fill(Hex(0x5D93D0)))
            canvas.DrawRoundRect(at, CaseRadius, CaseRadius, side);
        using (var face = Fade(Hex(0x9CCBEF), Hex(0x86B9E6), at.Top, at.Bottom))
            canvas.DrawRoundRect(at.Left + 3, at.Top + 3, at.Width - 6, at.Height - 12, CaseRadius - 4, CaseRadius - 4, face);
        using var gleam = Line(SKColors.White.WithAlpha(150), 5);
        canvas.DrawArc(SKRect.Create(at.Left + 13, at.Top + 13, 2 * CaseRadius - 26, 2 * CaseRadius - 26), 190, 64, false, gleam);
    }

    /// <summary>Draws the upper part of the phone's screen: a view of the town.</summary>
    static void DrawHeader(SKCanvas canvas)
    {
        var bar = SKRect.Create(ScreenWidth, HeaderHeight);
        using var round = Path(pen =>
        {
            pen.AddRoundRect(new SKRoundRect(SKRect.Create(ScreenWidth, HeaderHeight + ScreenRadius), ScreenRadius));
        });
        canvas.ClipPath(round, antialias: true);
        using (var soft = Fill(shadowColor.WithAlpha(56), 7))
            canvas.DrawRect(0, bar.Bottom - 14, ScreenWidth, 18, soft);
        canvas.ClipRect(bar);
        using (var paper = Fade(cream, Hex(0xFFF7EC), bar.Top, bar.Bottom))
            canvas.DrawRect(bar, paper);
        const float high = 250;
        canvas.ClipRect(SKRect.Create(ScreenWidth, high));
        using (var sky = Fade(Hex(0xBDE4F8), Hex(0xFFF6E8), 0, high))
            canvas.DrawRect(0, 0, ScreenWidth, high, sky);
        SkyScenery.Cloud(canvas, new(470, 56), 96, 3);
        SkyScenery.Cloud(canvas, new(880, 42), 120, 6);
        foreach (var (x, wide, tall, color) in new[] { (500f, 330f, 112f, 0xCDEBC0u), (850, 350, 142, 0xB7DFA8u) })
            using (var hill = Fill(Hex(color)))
                canvas.DrawOval(x, high, wide, tall, hill);
        foreach (var (house, x, y, size) in new[]
        {
            (Homes.Mushroom(), 520f, 128f, 132f),
            (Homes.TownHouse(0xFFF1DC, 0x6FB3D8, 0xF2798B, 0xFFF8EC, 0xF7A3B4), 660, 106, 144),
            (Homes.Cottage(0xFFF3DE, 0xF2798B, 0xF6C455, 0xF7A3B4), 814, 118, 156)
        })
        {
            using (var soft = Fill(Hex(0x4E7A4A, 110), 6))
                canvas.DrawOval(x + 12, y + size * .34f, size * .48f, size * .13f, soft);
            House(canvas, house, new(x, y), size);
        }
        using var mist = Fade(Hex(0xFFF9F0, 0), Hex(0xFFF9F0), high - 64, high);
        canvas.DrawRect(0, high - 64, ScreenWidth, 64, mist);
    }

    /// <summary>Draws a home of the town as a small icon.</summary>
    internal static void House(SKCanvas canvas, Model3D house, SKPoint middle, float size)
    {
        var view = Camera.FromAngles(24, 20, size / 40);
        var light = Light.Room with { SunDirection = Vector3.Normalize(view.Right * -.55f - view.Forward * .85f + Vector3.UnitZ * .75f) };
        var picture = new Renderer(house.Solids, view, light, 32).Draw();
        canvas.Stamp(picture.Bitmap, middle - new SKSize(picture.Bitmap.Width / 2f, picture.Bitmap.Height / 2f));
    }

    /// <summary>Draws a phone charm with beads, a star and a pompon.</summary>
    static void DrawCharm(SKCanvas canvas, SKPoint at)
    {
        var charm = Model3D.Part();
        charm.Add(Surfaces.Paper, BentRod(V(2.4, 0, 26), V(-.6, 0, 25), V(0, 0, 18), .28, .28), Rod(V(0, 0, 18), V(0, 0, 2), .28));
        charm.Add(Surfaces.China(0xF7C866), Ball(V(0, 0, 16.6), 1.3)).Add(Surfaces.China(0x8FD3C1), Ball(V(0, 0, 14.2), 1.3));
        charm.Add(Surfaces.Painted(0xFFD56B) with { Gloss = 1 }, Slab(Toys.Star(3.1f), 1.6f, .5f).Turn(Vector3.UnitY, 12).Move(0, 0, 9.8f));
        charm.Add(Surfaces.China(0xFFF6E8), Ball(V(0, 0, 5.6), 1.1));
        var fluff = new Shape[40];
        for (var i = 0; i < fluff.Length; i++)
        {
            var (up, turn) = (1 - (i + .5f) / 20, i * 2.4f);
            var flat = MathF.Sqrt(1 - up * up);
            fluff[i] = Ball(new Vector3(MathF.Cos(turn) * flat, MathF.Sin(turn) * flat, up) * 2.9f, .95f);
        }
        charm.Add(Cloth.Felt(0xF58CA0), fluff).Add(Cloth.Felt(0xF58CA0), Ball(V(0, 0, 0), 3.1));
        var view = Camera.FromAngles(0, 0, 11);
        var light = Light.Room with { SunDirection = Vector3.Normalize(view.Right * -.55f - view.Forward * .85f + Vector3.UnitZ * .75f) };
        var picture = new Renderer(charm.Solids, view, light, 32).Draw();
        using (var soft = new SKPaint { ImageFilter = SKImageFilter.CreateDropShadowOnly(3, 6, 4, 4, Hex(0x2A4A6A, 90)) })
            canvas.DrawBitmap(picture.Bitmap, at.X - picture.Origin.X, at.Y - picture.Origin.Y, SKSamplingOptions.Default, soft);
        canvas.Stamp(picture.Bitmap, at - new SKSize(picture.Origin.X, picture.Origin.Y));
    }
}
