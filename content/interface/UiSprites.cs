using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>A sprite of the interface, such as a button. If it has a border, the game can stretch it.</summary>
/// <param name="Border">The widths of the borders that aren't stretched, in pixels: left, bottom, right, top.</param>
public sealed record UiSprite(string Name, int Width, int Height, Action<SKCanvas> Draw, Vector4 Border = default);

/// <summary>
/// Draws the sprites that most pages use: panels, buttons, tabs, counters and signs. They look like felt, with a seam and a soft shadow.
/// </summary>
public static class UiSprites
{
    /// <summary>The margin around each sprite for its shadow, in pixels.</summary>
    const int ShadowMargin = 24;

    static readonly SKColor shadowColor = Hex(0x5A3A34), edge = Hex(0xE7C8B2), ink = Hex(0x4A2C2A), white = SKColors.White;

    /// <summary>The colors of a button: its face and the darker edge below.</summary>
    readonly record struct ButtonColors(uint Face, uint BottomEdge);

    static readonly ButtonColors pink = new(0xF48FA3, 0xD96A82), mint = new(0x7CCBB5, 0x4FA58C), butter = new(0xF9CB62, 0xDB9F35),
        sand = new(0xF1DCC8, 0xD9BCA2), paper = new(0xFFFBF4, 0xE0BBA4);

    /// <summary>The sprites of each atlas, with the path from which the game loads the atlas.</summary>
    public static IReadOnlyList<(string Path, Func<IEnumerable<UiSprite>> Sprites)> Atlases { get; } =
    [
        ("Atlas/Common/Common", static () => Common),
        ("Atlas/DressUp/Texture/DressUp_Common", static () => Tabs),
        ("Atlas/MatchTask/UIMarchTask", static () => MatchTask.All),
        ("Atlas/SignReward/SignReward_UI", static () => SignInRewardSprites.All),
        ("Atlas/Photo/Photo", static () => Photos.All),
        ("Atlas/DailyTask/DailyTask_UI", static () => DailyTaskSprites.All),
        ("Atlas/Store/Store_UI", static () => DiamondStore.All),
        ("Atlas/Main/Main_UI", static () => HomeButtons.All),
        ("Atlas/Common/Festive", static () => CelebrationSprites.All),
        ("Atlas/SuitStore/SuitStore_Bg", static () => RewardPictures.Fields),
        ("Atlas/SuitStore/SuitStore_UI", static () => StyleStore.All),
        ("Atlas/Vote/Vote_UI", static () => VoteSprites.All),
        ("Atlas/TownMap/UITexture/TownMapAtlas", static () => TownSigns.All),
        ("Atlas/Community/Phone", static () => PhoneSprites.All),
        ("Atlas/Community/Visit", static () => VisitSprites.All),
        (GuideShapes.Path, static () => GuideShapes.All),
    ];

    static IEnumerable<UiSprite> Common =>
    [
        Sliced("Img_Common_Panel", 64, 12, canvas => Panel(canvas, GetShapeBounds(64, 12), 64)),
        new("Img_Common_Stitch", 35, 8, static canvas => { using var thread = Fill(white); canvas.DrawRoundRect(0, 0, 35, 8, 4, 4, thread); }),
        Sliced("Img_Common_Card", 40, 6, canvas => Plain(canvas, GetShapeBounds(40, 6), 40, Hex(0xFFFDF9), Hex(0xEFDCCB), 6)),
        Sliced("Img_Common_Field", 42, 0, canvas => DrawGroove(canvas, GetShapeBounds(42, 0), 42, Hex(0xF0DDCC), Hex(0xFBF0E4))),
        Sliced("Img_Common_Frame", 42, 0, static canvas =>
        {
            using var ring = Line(Hex(mint.Face), 6);
            canvas.DrawRoundRect(SKRect.Inflate(GetShapeBounds(42, 0), -3, -3), 39, 39, ring);
        }),
        Sliced("Img_Common_Bar", 37, 8, canvas => Bar(canvas, GetShapeBounds(37, 8))),
        new("Img_Common_BarFill", 56, 56, static canvas => DrawPill(canvas, new(0, 0, 56, 56), Hex(0xFFDE86), Hex(0xF6B743)), new(28, 0, 28, 0)),
        Sliced("Img_Common_Bubble", 46, 8, canvas => Plain(canvas, GetShapeBounds(46, 8), 46, white, Hex(0xEBD3C4), 8)),
        CreateLabel("Img_Common_Title", pink), CreateLabel("Img_Common_Title_Mint", mint), CreateLabel("Img_Common_Title_Butter", butter),
        new("Img_Decor_Panel", 2 * (56 + ShadowMargin) + 8, 56 + ShadowMargin + 40, static canvas => Sheet(canvas),
            new(56 + ShadowMargin, 16, 56 + ShadowMargin, 56 + ShadowMargin)),
        Cell("Img_Decor_Cell", Hex(0xFFFDF9), isFramed: false), Cell("Img_Decor_Cell_s", Hex(0xFFEDEF), isFramed: true),
        new("Img_Decor_Edge", 8, 16, static canvas =>
        {
            using var mist = Fade(white, white.WithAlpha(0), 0, 16);
            canvas.DrawRect(0, 0, 8, 16, mist);
        }),
        new("Img_Decor_New", 32, 32, static canvas =>
        {
            using var rim = Fill(white);
            canvas.DrawCircle(16, 16, 15, rim);
            using var red = Fill(Hex(0xF2596F));
            canvas.DrawCircle(16, 16, 11, red);
        }),
        new("Img_Decor_InUse", 44, 44, static canvas => DrawCheckMark(canvas)),
        new("Img_Decor_Film", 60, 46, static canvas => DrawVideoBadge(canvas)),
        Button("Btn_Common_Pink", pink), Button("Btn_Common_Mint", mint), Button("Btn_Common_Butter", butter),
        Button("Btn_Common_Violet", new(0xA594E0, 0x7A68C2)), Button("Btn_Common_Sand", sand), Button("Btn_Common_Paper", paper),
        new("Btn_Common_Start", 2 * (92 + ShadowMargin + 20), 184 + 2 * ShadowMargin + 13,
            static canvas => DrawLargeButton(canvas, new(ShadowMargin, ShadowMargin, 2 * (92 + 20) + ShadowMargin, 184 + ShadowMargin)),
            new(92 + ShadowMargin, 0, 92 + ShadowMargin, 0)),
        new("Btn_Setting_Open", 180, 84, static canvas => Switch(canvas, isOn: true)),
        new("Btn_Setting_Close", 180, 84, static canvas => Switch(canvas, isOn: false)),
        new("Img_Common_Halo", 260, 260, static canvas =>
        {
            using var light = Fill(white);
            canvas.DrawRoundRect(0, 0, 260, 260, 120, 120, light);
        }, new(120, 120, 120, 120)),
        new("Img_Common_Veil", 48, 64, static canvas =>
        {
            using var dusk = Fade(Hex(0x8972C6), Hex(0xC283C4), 0, 64);
            canvas.DrawRect(0, 0, 48, 64, dusk);
        }, new(16, 0, 16, 0)),
        new("Img_Common_Mist", 48, 128, static canvas =>
        {
            using var mist = Fade(Hex(0xFFF6EC, 70), Hex(0xFFF1E4), 0, 82);
            canvas.DrawRect(0, 0, 48, 128, mist);
        }, new(16, 0, 16, 0)),
        new("Img_Common_Spark", 64, 64, static canvas =>
        {
            using var glow = Fill(white, 5);
            canvas.DrawCircle(32, 32, 16, glow);
            using var core = Fill(white);
            canvas.DrawCircle(32, 32, 9, core);
        }),
        new("Img_Common_Ring", 88, 88, static canvas =>
        {
            using var ring = Line(white, 14);
            canvas.DrawCircle(44, 44, 37, ring);
        }),
        new("Img_Common_Badge", 56, 56, static canvas => DrawBadge(canvas)),
        new("Img_Common_Shadow", 256, 128, static canvas =>
        {
            using var soft = Fill(shadowColor.WithAlpha(96), 7);
            canvas.DrawOval(128, 64, 44, 18, soft);
            using var near = Fill(shadowColor.WithAlpha(110), 4);
            canvas.DrawOval(123, 63, 28, 10, near);
        }),
        .. Round("Btn_Common_Close", paper, "M14 14 L34 34 M34 14 L14 34", 0xD9788A),
        .. EdgeButtons.All,
        .. Round("Btn_Common_Reset", sand, "M12 18 C16 10 28 8 35 16 C42 24 38 38 26 40 C18 41 12 36 10 30 M11 8 L11 19 L22 19", 0x8A6A58),
        .. Round("Btn_Common_Back", butter, "M29 9 L14 24 L29 39", 0xFFFFFF),
        .. Round("Btn_Common_Next", butter, "M19 9 L34 24 L19 39", 0xFFFFFF),
        .. Round("Btn_Common_Add", mint, "M24 10 L24 38 M10 24 L38 24", 0xFFFFFF),
        .. Round("Btn_Common_Settings", paper, Gear, 0x4A2C2A),
        CreateModelIcon("Icon_Common_Diamond01", Diamonds.Gem), CreateModelIcon("Icon_common_LevelNum", Toys.LevelStarIcon),
        CreateModelIcon("Icon_Common_Lock", Toys.Padlock), CreateModelIcon("Icon_Common_Love", Toys.HeartIcon),
        CreateModelIcon("Icon_Setting_Music", Signs.MusicNotesIcon),
        CreateModelIcon("Icon_Setting_Sound", Signs.TrumpetIcon), CreateModelIcon("Icon_Setting_Shake", Signs.VibrationIcon),
        CreateModelIcon("Icon_Setting_Language", Signs.Globe), CreateModelIcon("Icon_Common_Pencil", Signs.Pencil),
        .. RoomButtons.All,
        CreateModelIcon("Icon_Main_Phone", Toys.Phone), CreateModelIcon("Icon_Main_Vote", Toys.Vote),
        CreateModelIcon("Icon_Main_Store", Toys.Store),
        CreateModelIcon("Icon_Main_Dress", Toys.Dress), CreateModelIcon("Icon_Main_Decorate", Toys.ArmchairIcon),
        CreateModelIcon("Icon_Common_Go", static () => Toys.PaintRollerIcon()),
        .. HomeSprites.All,
        .. DressUpButtons.All, .. ParticleSprites.All,
    ];

    /// <summary>
    /// The tabs of the dress-up page: their background, which is only visible for the selected tab, and their icons. Sub-tabs have no background,
    /// so their icons for the selected state include one.
    /// </summary>
    static IEnumerable<UiSprite> Tabs =>
    [
        new("Btn_Common_Tab", 4, 4, static _ => { }),
        new("Btn_Common_Tab_s", 108 + 2 * ShadowMargin, 104 + 2 * ShadowMargin, static canvas =>
        {
            var at = SKRect.Create(ShadowMargin, ShadowMargin - 4, 108, 104);
            Plain(canvas, at, 38, Hex(pink.Face), Hex(pink.BottomEdge), 8);
            DrawHighlight(canvas, at, 38);
        }),
        .. TabIconPaths.DressUp.SelectMany(static tab => new[]
        {
            new UiSprite($"Icon_DressUp_{tab}", 100, 100, canvas => TabIconPaths.Draw(canvas, tab, new(50, 50), 58, Hex(0xB57F69))),
            new UiSprite($"Icon_DressUp_{tab}_s", 100, 100, canvas => TabIconPaths.Draw(canvas, tab, new(50, 50), 66, white)),
        }),
        .. TabIconPaths.DressUpSubTabs.Select(static tab => new UiSprite($"Icon_DressUp_{tab}_sub_s", 100, 100, canvas =>
        {
            using (var disc = Fill(Hex(0xE86F88)))
                canvas.DrawCircle(50, 50, 35, disc);
            TabIconPaths.Draw(canvas, tab, new(50, 50), 46, white);
        })),
    ];

    /// <summary>The outline of a gear with eight teeth, as SVG path data.</summary>
    static string Gear => "M24 13.5 A10.5 10.5 0 1 1 23.9 13.5 Z" + string.Concat(Enumerable.Range(0, 8).Select(static tooth =>
    {
        var (sin, cos) = MathF.SinCos(tooth * MathF.PI / 4);
        return FormattableString.Invariant($" M{24 + 13 * cos:0.##} {24 + 13 * sin:0.##} L{24 + 17.5f * cos:0.##} {24 + 17.5f * sin:0.##}");
    }));

    static UiSprite Sliced(string name, int radius, int lip, Action<SKCanvas> draw)
    {
        var side = radius + ShadowMargin;
        return new(name, side * 2 + 8, side * 2 + 8 + lip, draw, new(side, side + lip, side, side));
    }

    static UiSprite CreateLabel(string name, ButtonColors tone) =>
        Sliced(name, 44, 8, canvas => Plain(canvas, GetShapeBounds(44, 8), 44, Hex(tone.Face), Hex(tone.BottomEdge), 8));

    static UiSprite Button(string name, ButtonColors tone) => Sliced(name, 48, 8, canvas =>
    {
        var at = GetShapeBounds(48, 8);
        Plain(canvas, at, 48, Hex(tone.Face), Hex(tone.BottomEdge), 8);
        DrawHighlight(canvas, at, 48);
    });

    // Creates two sprites for a round button: one for the normal state and one for the pressed state.
    static IEnumerable<UiSprite> Round(string name, ButtonColors tone, string sign, uint color)
    {
        foreach (var isPressed in new[] { false, true })
            yield return new(isPressed ? name + "_s" : name, 136, 144, canvas =>
            {
                var at = SKRect.Create(24, isPressed ? 28 : 22, 88, 88);
                Plain(canvas, at, 44, isPressed ? Mix(Hex(tone.Face), shadowColor, .08f) : Hex(tone.Face), Hex(tone.BottomEdge), isPressed ? 3 : 8);
                DrawHighlight(canvas, at, 44);
                canvas.Translate(at.MidX - 24, at.MidY - 24);
                using var path = SKPath.ParseSvgPathData(sign);
                using var pen = Line(Hex(color), 6.5f);
                canvas.DrawPath(path, pen);
            });
    }

    static UiSprite CreateModelIcon(string name, Func<Things.Model3D> thing) =>
        new(name, 160, 160, canvas => DrawModel(canvas, thing(), 118, new(80, 80)));

    /// <summary>Draws a 3D model with its middle at the given point, and a shadow on the surface behind it.</summary>
    /// <param name="size">The scale, in pixels per 10 units of the model.</param>
    internal static void DrawModel(SKCanvas canvas, Things.Model3D thing, float size, SKPoint middle)
    {
        var picture = Toys.Draw(thing, size, 32);
        var at = new SKPoint(middle.X - picture.Bitmap.Width / 2f, middle.Y - picture.Bitmap.Height / 2f);
        using (var soft = new SKPaint
        {
            ColorFilter = SKColorFilter.CreateBlendMode(ink.WithAlpha(80), SKBlendMode.SrcIn),
            ImageFilter = SKImageFilter.CreateBlur(4, 4)
        })
            canvas.Stamp(picture.Bitmap, at + new SKSize(2, 6), soft);
        canvas.Stamp(picture.Bitmap, at);
    }

    static SKRect GetShapeBounds(int radius, int bottomEdge) => SKRect.Create(ShadowMargin, ShadowMargin, radius * 2 + 8, radius * 2 + 8);

    static UiSprite Cell(string name, SKColor color, bool isFramed) => Sliced(name, 34, 0, canvas =>
    {
        var at = GetShapeBounds(34, 0);
        using (var soft = Fill(Hex(0xA86E52, 48), 7))
            canvas.DrawRoundRect(Down(at, 5), 34, 34, soft);
        using (var paper = Fill(color))
            canvas.DrawRoundRect(at, 34, 34, paper);
        if (!isFramed)
            return;
        using var ring = Line(Hex(pink.Face), 6);
        canvas.DrawRoundRect(SKRect.Inflate(at, -3, -3), 31, 31, ring);
    });

    // Draws the upper end of a sheet of paper, for panels that extend below the screen. It is white, because the game tints it.
    static void Sheet(SKCanvas canvas)
    {
        var at = SKRect.Create(ShadowMargin, ShadowMargin, 56 * 2 + 8, 400);
        using (var soft = Fill(Hex(0xA0604E, 64), 12))
            canvas.DrawRoundRect(at, 56, 56, soft);
        using var paper = Fill(white);
        canvas.DrawRoundRect(at, 56, 56, paper);
    }

    static void DrawCheckMark(SKCanvas canvas)
    {
        using var disc = Fill(Hex(pink.Face));
        canvas.DrawCircle(22, 22, 20, disc);
        using var tick = Line(white, 3.6f);
        using var path = SKPath.ParseSvgPathData("M13.8 22.6 L19.7 28.4 L30.8 16.1");
        canvas.DrawPath(path, tick);
    }

    static void DrawVideoBadge(SKCanvas canvas)
    {
        using var badge = Fill(Hex(0x8E7CD0));
        canvas.DrawRoundRect(2, 2, 56, 42, 14, 14, badge);
        using var sign = Line(white, 3);
        sign.Style = SKPaintStyle.StrokeAndFill;
        using var path = SKPath.ParseSvgPathData("M26.5 16.5 L35.5 23 L26.5 29.5 Z");
        canvas.DrawPath(path, sign);
    }

    static void Panel(SKCanvas canvas, SKRect at, float radius)
    {
        Drop(canvas, at, radius, 16, .34f);
        using (var lip = Fill(edge))
            canvas.DrawRoundRect(Down(at, 12), radius, radius, lip);
        using (var face = Fill(Hex(0xFFF9F0)))
            canvas.DrawRoundRect(at, radius, radius, face);
    }

    internal static void Plain(SKCanvas canvas, SKRect at, float radius, SKColor color, SKColor lip, float depth)
    {
        Drop(canvas, at, radius, 9, .26f);
        using (var side = Fill(lip))
            canvas.DrawRoundRect(Down(at, depth), radius, radius, side);
        using var face = Fade(Mix(color, white, .18f), color, at.Top, at.Bottom);
        canvas.DrawRoundRect(at, radius, radius, face);
    }

    internal static void DrawHighlight(SKCanvas canvas, SKRect at, float radius)
    {
        using var light = Line(white.WithAlpha(120), 3.5f);
        canvas.Save();
        canvas.ClipRect(new(at.Left, at.Top, at.Right, at.Top + at.Height * .42f));
        canvas.DrawRoundRect(SKRect.Inflate(at, -5, -5), radius - 5, radius - 5, light);
        canvas.Restore();
    }

    static void DrawGroove(SKCanvas canvas, SKRect at, float radius, SKColor above, SKColor below)
    {
        using var fill = Fade(above, below, at.Top, at.Bottom);
        canvas.DrawRoundRect(at, radius, radius, fill);
    }

    static void Bar(SKCanvas canvas, SKRect at)
    {
        Plain(canvas, at, 37, Hex(0xFFFBF4), Hex(0xE7C8B2), 8);
        DrawGroove(canvas, SKRect.Inflate(at, -9, -9), 28, Hex(0xE9CDB8), Hex(0xF6E4D5));
    }

    public static void DrawPill(SKCanvas canvas, SKRect at, SKColor above, SKColor below)
    {
        using var fill = Fade(above, below, at.Top, at.Bottom);
        canvas.DrawRoundRect(at, at.Height / 2, at.Height / 2, fill);
    }

    static void DrawLargeButton(SKCanvas canvas, SKRect at)
    {
        var color = Hex(0xF08C78);
        Drop(canvas, at, 92, 12, .34f);
        using (var lip = Fill(Mix(color, shadowColor, .38f)))
            canvas.DrawRoundRect(Down(at, 13), 92, 92, lip);
        using (var cloth = Fade(Mix(color, white, .3f), color, at.Top, at.Bottom))
            canvas.DrawRoundRect(at, 92, 92, cloth);
        using var rim = Line(white.WithAlpha(110), 5);
        canvas.DrawRoundRect(SKRect.Inflate(at, -5, -5), 87, 87, rim);
    }

    static void Switch(SKCanvas canvas, bool isOn)
    {
        DrawGroove(canvas, new(0, 0, 180, 84), 42, Hex(isOn ? 0x5DB39Cu : 0xCDB4A6u), Hex(isOn ? 0x7CCBB5u : 0xE0CBBEu));
        var x = isOn ? 138f : 42;
        using (var soft = Fill(shadowColor.WithAlpha(90), 4))
            canvas.DrawCircle(x, 46, 35, soft);
        using var knob = Fade(white, Hex(0xFFF1E4), 6, 78);
        canvas.DrawCircle(x, 42, 36, knob);
    }

    static void DrawBadge(SKCanvas canvas)
    {
        using (var rim = Fill(white))
            canvas.DrawCircle(28, 28, 26, rim);
        using var red = Fade(Hex(0xF98A8A), Hex(0xE65F68), 6, 50);
        canvas.DrawCircle(28, 28, 21, red);
    }

    static void Drop(SKCanvas canvas, SKRect at, float radius, float blur, float strength)
    {
        using var soft = Fill(shadowColor.WithAlpha((byte)(255 * strength)), blur * .6f);
        canvas.DrawRoundRect(Down(at, blur * .7f), radius, radius, soft);
    }

    static SKRect Down(SKRect at, float by)
    {
        at.Offset(0, by);
        return at;
    }
}
