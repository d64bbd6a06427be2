using Casolet.Content.Things.Outdoors;
using Casolet.Figures;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>Sprites for the game's main page, such as the sky and the weather.</summary>
static class HomeSprites
{
    const int ShadowMargin = 24;

    public static IEnumerable<UiSprite> All =>
    [
        new("Img_Main_Sky", SkyScrollDistance + 2 * WindowRadius, 2 * WindowRadius, static canvas => DrawDayAndNightSky(canvas)),
        new("Img_Main_Rain", 2 * WindowRadius, 2 * WindowRadius, static canvas => DrawBadWeather(canvas, 0x8FA5BC, 0xCBD8E2, 0xB9C6D4, canvas =>
        {
            using var drop = Line(Hex(0xF4FAFF, 235), 3.4f);
            foreach (var (x, y) in new[] { (-33f, 12f), (-17f, 25f), (-8f, 9f), (8f, 22f), (17f, 8f), (32f, 19f) })
                canvas.DrawLine(x, y, x - 2, y + 12, drop);
        })),
        new("Img_Main_Snow", 2 * WindowRadius, 2 * WindowRadius, static canvas => DrawBadWeather(canvas, 0xA9BFD6, 0xE3ECF4, 0xDCE5EE, canvas =>
        {
            using var flake = Fill(SKColors.White);
            foreach (var (x, y, size) in new[]
            {
                (-32f, 15f, 3.6f), (-17f, 29f, 4.2f), (-7f, 12f, 3f), (9f, 24f, 4f), (18f, 10f, 3.4f), (31f, 22f, 4.2f), (-2f, 40f, 3.2f)
            })
                canvas.DrawCircle(x, y, size, flake);
        })),
        new("Img_Main_Pane", 2 * WindowRadius, 2 * WindowRadius, static canvas =>
        {
            using var glass = Fill(SKColors.White);
            canvas.DrawCircle(WindowRadius, WindowRadius, WindowRadius, glass);
        }),
        new("Img_Main_Window", 2 * ShadowMargin + 132, 2 * ShadowMargin + 140, static canvas => DrawRoundWindow(canvas)),
        new("Img_Main_Talk", 150, 150, static canvas => Talk(canvas, Toys.HeartIcon(), 62)),
        new("Img_Main_Chat", 150, 150, static canvas => Talk(canvas, Toys.PaintRollerIcon(), 62)),
        new("Img_Main_Countdown", 2 * ShadowMargin + 164, 2 * ShadowMargin + 48,
            static canvas => Countdown(canvas, SKRect.Create(ShadowMargin, ShadowMargin, 164, 48))),
        new("Img_Main_Hand", 190, 230, static canvas =>
        {
            canvas.Translate(95, 34);
            var hand = Hand();
            // A white glove would be invisible on white cards.
            hand.DrawShadow(canvas, 0, 3, 4, Hex(0x8A3E4A, 210), SKBlendMode.SrcOver);
            hand.Draw(canvas, SKColors.White, SKColors.White);
        }),
        new("Icon_Common_Pet", 96, 96, static canvas =>
        {
            canvas.Scale(1.5f);
            Photos.DrawPaw(canvas);
        }),
        new("Img_Main_GiftBox", 190, 190, static canvas => UiSprites.DrawModel(canvas, Things.Candy.Sweets.RosePresent(), 118, new(95, 95))),
        new("Img_Sky_Leaf", 48, 48, static canvas => DrawLeaf(canvas)),
        // Each sprite contains several drops, so that heavy rain needs fewer particles. They are far apart, so that no groups can be seen.
        new("Img_Sky_Shower", 192, 288, static canvas =>
        {
            (float X, float Y, float Long, byte Strength)[] drops =
            [
                (21, 42, 46, 200), (60, 126, 34, 130), (93, 6, 52, 220), (124, 176, 44, 180),
                (156, 76, 30, 120), (182, 230, 52, 210), (36, 238, 40, 190)
            ];
            foreach (var (x, y, high, strength) in drops)
            {
                using var streak = Line(Hex(0xFFFFFF, strength), 2 + strength / 110f);
                canvas.DrawLine(x, y, x - high * .14f, y + high, streak);
            }
        }),
        new("Img_Sky_Splash", 48, 32, static canvas =>
        {
            using var ring = Line(Hex(0xFFFFFF, 220), 2.4f);
            canvas.DrawOval(24, 21, 17, 7, ring);
            using var spray = Fill(Hex(0xFFFFFF, 230));
            canvas.DrawCircle(15, 9, 2.2f, spray);
            canvas.DrawCircle(25, 5, 2.6f, spray);
            canvas.DrawCircle(34, 10, 2, spray);
        }),
        new("Img_Sky_Flakes", 240, 240, static canvas =>
        {
            (float X, float Y, float Size)[] flakes =
            [
                (33, 44, 7), (104, 16, 4), (176, 62, 9), (70, 116, 5), (142, 132, 7), (222, 148, 4.5f), (22, 190, 8), (110, 222, 5), (182, 214, 7)
            ];
            foreach (var (x, y, size) in flakes)
            {
                using var snow = Fill(SKColors.White, size / 4);
                canvas.DrawCircle(x, y, size, snow);
            }
        }),
        Balloon("Img_Main_Ball01", 0xF48FA3, 0xF9CB62),
        Balloon("Img_Main_Ball02", 0x7CCBB5, 0xF9CB62),
        Balloon("Img_Main_Ball03", 0x86B4E8, 0xF48FA3),
    ];

    static void DrawLeaf(SKCanvas canvas)
    {
        using var shape = Path(static pen =>
        {
            pen.MoveTo(10, 38);
            pen.CubicTo(4, 18, 18, 4, 43, 5);
            pen.CubicTo(45, 30, 30, 45, 10, 38);
        });
        using var paint = Fade(Hex(0xF6BE5C), Hex(0xDE7E3C), 4, 42);
        canvas.DrawPath(shape, paint);
        using var vein = Line(Hex(0xB25E30), 2.6f);
        canvas.DrawLine(4, 44, 34, 14, vein);
    }

    static UiSprite Balloon(string name, uint silk, uint band) =>
        new(name, 190, 330, canvas => UiSprites.DrawModel(canvas, Visits.GiftBalloon(silk, band), 64, new(95, 160)));

    /// <summary>
    /// The radius of the round window that shows the time of day, and the distance by which the sky behind it moves during a day, in pixels.
    /// </summary>
    const int WindowRadius = 50, SkyScrollDistance = 360;

    /// <summary>Draws the frame of a round window with transparent glass. The sky moves behind it.</summary>
    static void DrawRoundWindow(SKCanvas canvas)
    {
        canvas.Translate(ShadowMargin + 66, ShadowMargin + 66);
        using (var glass = Path(static pen => pen.AddCircle(0, 0, WindowRadius)))
        {
            canvas.Save();
            canvas.ClipPath(glass, SKClipOperation.Difference, antialias: true);
            using (var shadow = Fill(Hex(0x5A3A34, 66), 7))
                canvas.DrawCircle(0, 8, 63, shadow);
            using (var lip = Fill(Hex(0xE3C3AB)))
                canvas.DrawCircle(0, 6, 63, lip);
            using (var frame = Fade(SKColors.White, Hex(0xFFF1DE), -63, 63))
                canvas.DrawCircle(0, 0, 63, frame);
            canvas.Restore();
            // Draws the shadow that the frame casts on the glass.
            canvas.Save();
            canvas.ClipPath(glass, antialias: true);
            using var depth = Line(Hex(0x4A3A5A, 90), 9);
            depth.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4);
            canvas.DrawCircle(2, 4, WindowRadius + 4, depth);
            canvas.Restore();
        }
        using (var bars = Line(Hex(0xFFF9EF), 5))
        {
            canvas.DrawLine(0, -WindowRadius, 0, WindowRadius, bars);
            canvas.DrawLine(-WindowRadius, 0, WindowRadius, 0, bars);
        }
        using (var ring = Line(Hex(0xF0D9C2), 2.5f))
            canvas.DrawCircle(0, 0, WindowRadius + .5f, ring);
        using var gleam = Line(SKColors.White.WithAlpha(190), 5);
        canvas.DrawArc(new(-40, -40, 40, 40), 202, 38, false, gleam);
    }

    /// <summary>Draws the sky of a whole day, from the morning on the left to the night on the right.</summary>
    static void DrawDayAndNightSky(SKCanvas canvas)
    {
        const float dusk = .7f * SkyScrollDistance, soft = 30;
        canvas.Translate(WindowRadius, WindowRadius);
        for (var x = -WindowRadius; x < SkyScrollDistance + WindowRadius; x++)
        {
            var night = Math.Clamp((x - dusk) / soft + .5f, 0, 1);
            var glow = 4 * night * (1 - night);
            SKColor high = Mix(Mix(Hex(0x6DBBF2), Hex(0x27306E), night), Hex(0xA98BD8), glow * .6f),
                low = Mix(Mix(Hex(0xDDF3FC), Hex(0x6A66B4), night), Hex(0xFFC7A6), glow);
            using var air = Fade(high, low, -WindowRadius, WindowRadius);
            canvas.DrawRect(x, -WindowRadius, 1.5f, 2 * WindowRadius, air);
        }
        // One sun for the morning and one for the afternoon. Only a part of this sky is visible at a time.
        foreach (var (x, y) in new[] { (18f, -16f), (176f, -8f) })
        {
            using var glow = Fill(Hex(0xFFF2B8, 210), 9);
            canvas.DrawCircle(x, y, 25, glow);
            using var sun = Fade(Hex(0xFFE78F), Hex(0xFFC54F), y - 17, y + 19);
            canvas.DrawCircle(x, y, 17, sun);
        }
        foreach (var (x, y, size) in new[] { (-12f, 20f, 1.1f), (72f, 2f, 1f), (124f, 22f, 1.2f), (204f, 22f, 1f) })
            Cloud(canvas, x, y, size, SKColors.White, Hex(0xDDECF8));
        foreach (var (x, y, size) in new[]
        {
            (282f, -22f, 4.6f), (292f, 16f, 3.2f), (274f, 6f, 2.6f), (340f, 27f, 3.4f), (306f, -34f, 2.8f),
            (352f, 4f, 2.4f), (366f, -26f, 4), (384f, 14f, 3), (398f, -12f, 2.6f)
        })
            Star(canvas, x, y, size);
        using (var glow = Fill(Hex(0xFFF0C0, 110), 10))
            canvas.DrawCircle(324, -8, 24, glow);
        using var moon = Fade(Hex(0xFFF8DC), Hex(0xFFDF93), -30, 14);
        using var disc = Path(static pen => pen.AddCircle(324, -8, 19));
        using var bite = Path(static pen => pen.AddCircle(315, -15, 16));
        using var crescent = disc.Op(bite, SKPathOp.Difference);
        canvas.DrawPath(crescent, moon);
    }

    /// <summary>Draws two dark clouds with rain or snow below them.</summary>
    static void DrawBadWeather(SKCanvas canvas, uint high, uint low, uint shade, Action<SKCanvas> fall)
    {
        canvas.Translate(WindowRadius, WindowRadius);
        using (var air = Fade(Hex(high), Hex(low), -WindowRadius, WindowRadius))
            canvas.DrawPaint(air);
        fall(canvas);
        Cloud(canvas, 22, -20, 1.05f, Hex(0xE6EDF4), Hex(shade));
        Cloud(canvas, -14, -8, 1.15f, Hex(0xF6F9FC), Hex(shade));
    }

    static void Cloud(SKCanvas canvas, float x, float y, float size, SKColor light, SKColor shade)
    {
        using var puffs = Path(pen =>
        {
            foreach (var (dx, dy, radius) in new[] { (-22f, 2f, 10f), (-9f, -6f, 14f), (8f, -3f, 12f), (21f, 3f, 9f) })
                pen.AddCircle(x + dx * size, y + dy * size, radius * size);
            pen.AddRoundRect(new SKRoundRect(new(x - 32 * size, y, x + 30 * size, y + 12 * size), 6 * size));
        });
        using var whole = puffs.Simplify();
        using var cotton = Fade(light, shade, y - 14 * size, y + 14 * size);
        canvas.DrawPath(whole, cotton);
    }

    /// <summary>Draws a soft star with four points.</summary>
    internal static void Star(SKCanvas canvas, float x, float y, float size)
    {
        using var shape = Path(pen =>
        {
            pen.MoveTo(x, y - size);
            pen.QuadTo(x, y, x + size, y);
            pen.QuadTo(x, y, x, y + size);
            pen.QuadTo(x, y, x - size, y);
            pen.QuadTo(x, y, x, y - size);
            pen.Close();
        });
        using (var glow = Fill(Hex(0xFFF6D8, 90), size * .5f))
            canvas.DrawCircle(x, y, size * .55f, glow);
        using var light = Fill(Hex(0xFFFBEA));
        canvas.DrawPath(shape, light);
    }

    /// <summary>
    /// Draws the speech bubble above a visitor. It contains a heart if the visitor has a long story and a gift, and a paint roller if the visitor
    /// wants help with a room. The tip of the bubble's tail is the lower middle of the sprite.
    /// </summary>
    static void Talk(SKCanvas canvas, Things.Model3D icon, float size)
    {
        using var cloud = Path(static pen => pen.AddRoundRect(new SKRoundRect(new(23, 16, 127, 104), 42)));
        using var tail = Path(static pen =>
        {
            pen.MoveTo(60, 98);
            pen.QuadTo(68, 120, 75, 128);
            pen.QuadTo(80, 118, 92, 98);
            pen.Close();
        });
        using var whole = cloud.Op(tail, SKPathOp.Union);
        using (var shadow = Fill(Hex(0x5A3A34, 74), 7))
        {
            canvas.Save();
            canvas.Translate(0, 7);
            canvas.DrawPath(whole, shadow);
            canvas.Restore();
        }
        using (var paper = Fade(SKColors.White, Hex(0xFFF3E2), 16, 108))
            canvas.DrawPath(whole, paper);
        UiSprites.DrawModel(canvas, icon, size, new(75, 61));
    }

    static void Countdown(SKCanvas canvas, SKRect at)
    {
        using (var shadow = Fill(Hex(0x5A3A34, 70), 5))
            canvas.DrawRoundRect(at.Left, at.Top + 5, at.Width, at.Height, 24, 24, shadow);
        using (var paper = Fade(SKColors.White, Hex(0xFFF1DE), at.Top, at.Bottom))
            canvas.DrawRoundRect(at, 24, 24, paper);
        // Draws a clock with a pink rim beside the remaining time.
        var (x, y) = (at.Left + 25, at.MidY);
        using (var rim = Fill(Hex(0xF48FA3)))
            canvas.DrawCircle(x, y, 14, rim);
        using (var dial = Fill(SKColors.White))
            canvas.DrawCircle(x, y, 10, dial);
        using var hands = Line(Ink, 2.8f);
        canvas.DrawLine(x, y, x, y - 6.4f, hands);
        canvas.DrawLine(x, y, x + 4.6f, y + 1.6f, hands);
    }

    /// <summary>Creates the gloved hand that shows the player what to tap. The tip of its index finger is at (0, 0).</summary>
    static Sprite Hand()
    {
        var part = new Part();
        var glove = FigureMaterial.Felt.In(0xFFFBF4) with { Half = new(.99f, .90f, .88f), Shade = new(.86f, .68f, .70f) };
        part.Cushion(Curves.Closed((-24, 146), (8, 150), (48, 146), (56, 162), (54, 180), (14, 186), (-28, 180), (-30, 162)),
            .7f, FigureMaterial.Felt.In(0xF48FA3)).Lift(4)
            .Stitch(Curves.Open((-22, 168), (14, 174), (48, 168)), 0xFFF3E6, 7, 6, 2.6f);
        using var hand = Curves.Closed((-14, 92), (14, 74), (56, 92), (62, 122), (48, 150), (14, 156), (-20, 150), (-30, 122));
        Finger(31, (-2, 100), (0, 16));
        Finger(25, (-8, 138), (-36, 118), (-50, 92));
        Finger(26, (25, 96), (26, 64));
        Finger(24, (46, 100), (48, 74));
        Finger(21, (62, 112), (65, 92));
        part.Cushion(hand, .8f, glove)
            .Crease(4, 6, 3, Curves.Open((14, 58), (13, 96)), Curves.Open((37, 66), (36, 98)), Curves.Open((57, 78), (55, 106)));
        return part.Render();

        void Finger(float width, params (float X, float Y)[] along)
        {
            using var pen = new SKPaint
            {
                Style = SKPaintStyle.Stroke,
                StrokeWidth = width,
                StrokeCap = SKStrokeCap.Round,
                StrokeJoin = SKStrokeJoin.Round
            };
            using var line = Curves.Open(along);
            using var finger = pen.GetFillPath(line);
            hand.Op(finger, SKPathOp.Union, hand);
        }
    }
}
