using Casolet.Content.Things;
using SkiaSharp;
using static Casolet.Figures.Brush;

namespace Casolet.Content.Interface;

/// <summary>The clipboard of the daily tasks, what is on it, and the box for those who do them all.</summary>
static class DailyTaskPieces
{
    const int Air = 24;

    static readonly Camera front = Camera.Looking(0, 7, 10);
    static readonly Light light = Light.Room with { Sun = Vector3.Normalize(new(-.42f, .8f, .75f)) };
    static readonly SKColor shade = Hex(0x8A4A44);

    public static IEnumerable<KitSprite> All =>
    [
        new("Img_DailyTask_Board", 1040, 700, static canvas => Board(canvas, SKRect.Create(16, 12, 1008, 660)), new(0, 150, 0, 150)),
        new("Img_DailyTask_Clip", 420, 180, static canvas => Stamp(canvas, Clip(), 37, new(210, 84))),
        Card("Img_DailyTask_Row", SKColors.White, null, .2f), Card("Img_DailyTask_RowReady", Hex(0xE2F6EE), Hex(0x7CCBB5), .2f), Card("Img_DailyTask_RowDone", Hex(0xF9EEE3), null, .1f),
        Bar("ProBar_DailyTask_Bg003", 32, static (canvas, at) => Groove(canvas, at)),
        Bar("ProBar_DailyTask_Bg003_01", 24, static (canvas, at) => Filling(canvas, at, 0xF9CB62)), Bar("ProBar_DailyTask_Done", 24, static (canvas, at) => Filling(canvas, at, 0x7CCBB5)),
        Bar("ProBar_DailyTask_All", 50, static (canvas, at) => Groove(canvas, at)), Bar("ProBar_DailyTask_All_01", 42, static (canvas, at) => Filling(canvas, at, 0xF48FA3)),
        Bar("Img_DailyTask_Time", 54, static (canvas, at) => { using var paper = Fill(Hex(0xFBE6D6)); canvas.DrawRoundRect(at, 27, 27, paper); }),
        Button("Btn_DailyTask_Get", 0x7CCBB5, 0x4FA58C), Button("Btn_Common_Cancel001", 0xF9CB62, 0xDB9F35),
        new("Btn_Common_Purchased001", 8, 8, static _ => { }),
        new("Img_DailyTask_Tick", 76, 76, static canvas => Tick(canvas, new(38, 38), 36)),
        new("Icon_DailyTask_Bg004", 230, 230, static canvas => Box(canvas, Present(isOpen: false), 114)),
        // Its lid leans to the left.
        new("Icon_DailyTask_Bg004_01", 230, 230, static canvas => Box(canvas, Present(isOpen: true), 126)),
        new("Img_DailyTask_Clock", 32, 32, static canvas => Clock(canvas, new(16, 16), 13, Hex(0xB5765E), 4.5f)),
    ];

    public static void Clock(SKCanvas canvas, SKPoint at, float radius, SKColor color, float wide)
    {
        using var pen = Line(color, wide);
        canvas.DrawCircle(at, radius - wide / 2, pen);
        canvas.DrawLine(at.X, at.Y, at.X, at.Y - radius * .5f, pen);
        canvas.DrawLine(at.X, at.Y, at.X + radius * .35f, at.Y + radius * .2f, pen);
    }

    public static void Tick(SKCanvas canvas, SKPoint at, float radius)
    {
        using (var disc = Fade(Mix(Hex(0x7CCBB5), SKColors.White, .2f), Hex(0x7CCBB5), at.Y - radius, at.Y + radius))
            canvas.DrawCircle(at, radius, disc);
        using var pen = Line(SKColors.White, radius * .26f);
        using var sign = Path(pen => { pen.MoveTo(at.X - radius * .42f, at.Y + radius * .02f); pen.LineTo(at.X - radius * .1f, at.Y + radius * .34f); pen.LineTo(at.X + radius * .46f, at.Y - radius * .32f); });
        canvas.DrawPath(sign, pen);
    }

    static void Box(SKCanvas canvas, Thing box, float middle)
    {
        using (var soft = Fill(Hex(0xA0624A, 110), 9))
            canvas.DrawOval(middle + 4, 200, 82, 14, soft);
        Stamp(canvas, box, 16.8f, new(middle, 112), Toys.Draw);
    }

    static void Stamp(SKCanvas canvas, Thing thing, float pixelsPerUnit, SKPoint middle, Func<Thing, float, int, Picture>? draw = null)
    {
        var picture = draw?.Invoke(thing, pixelsPerUnit * 10, 32) ?? new Renderer(thing.Solids, front with { PixelsPerUnit = pixelsPerUnit }, light, 32).Draw();
        canvas.Stamp(picture.Bitmap, middle - picture.Origin);
    }

    /// <summary>A board of pale wood with a sheet of paper on it.</summary>
    static void Board(SKCanvas canvas, SKRect at)
    {
        using (var soft = Fill(shade.WithAlpha(90), 11))
            canvas.DrawRoundRect(at.Left, at.Top + 14, at.Width, at.Height - 4, 70, 70, soft);
        var calm = Wood.Of(0xE3B17F, 0xD59E69);
        var board = Thing.Part(1, 1).Add(calm with { Pattern = p => calm.At(new(p.Z * .5f, p.Y, p.X * .8f)) }, Rounded(at.Width / 20, at.Height / 20, 7.6f, 2.6f, .9f));
        Stamp(canvas, board, 10, new(at.MidX, at.MidY));
        var paper = new SKRect(at.Left + 38, at.Top + 54, at.Right - 38, at.Bottom - 40);
        using (var soft = Fill(shade.WithAlpha(76), 5))
            canvas.DrawRoundRect(paper.Left, paper.Top + 6, paper.Width, paper.Height, 40, 40, soft);
        using var sheet = Fade(Hex(0xFFFDF8), Hex(0xFFF5E8), paper.Top, paper.Bottom);
        canvas.DrawRoundRect(paper, 40, 40, sheet);
    }

    /// <summary>A standing board with round corners and a round edge.</summary>
    static Shape Rounded(float halfWide, float halfTall, float corner, float thick, float edge) => new(p =>
    {
        float x = MathF.Abs(p.X) - halfWide + corner, z = MathF.Abs(p.Z) - halfTall + corner;
        float flat = new Vector2(MathF.Max(x, 0), MathF.Max(z, 0)).Length() + MathF.Min(MathF.Max(x, z), 0) - corner + edge, deep = MathF.Abs(p.Y) - thick / 2 + edge;
        return MathF.Min(MathF.Max(flat, deep), 0) + new Vector2(MathF.Max(flat, 0), MathF.Max(deep, 0)).Length() - edge;
    }, V(-halfWide, -thick / 2, -halfTall), V(halfWide, thick / 2, halfTall));

    /// <summary>Brass, with a round back that one presses to open it.</summary>
    static Thing Clip()
    {
        var clip = Thing.Part(10, 10);
        clip.Add(Stuff.Painted(0xEFA94A) with { Gloss = 1.3f, Rough = .28f }, Blend(.7f, Block(V(-5, -.6f, -1.5f), V(5, .8f, .5f), .55f), Rod(V(-2.6f, .1f, .9f), V(2.6f, .1f, .9f), 1.15f)));
        clip.Add(Stuff.Painted(0xE09A3A) with { Gloss = 1 }, Rod(V(-3.1f, .2f, .9f), V(3.1f, .2f, .9f), .5f));
        clip.Add(Stuff.Painted(0xFFF3D6) with { Gloss = 1 }, Slab(Toys.Star(.62f), .5f, .14f).Move(0, 1.2f, .95f));
        foreach (var x in new[] { -4, 4f })
            clip.Add(Stuff.Painted(0xFFF3D6) with { Gloss = 1.5f }, Egg(V(x, .8f, -.5f), V(.42f, .25f, .42f)));
        return clip;
    }

    /// <summary>A box in dotted paper under a broad ribbon; opened, its lid leans against it and only glitter is left.</summary>
    /// <param name="bow">The ribbon.</param>
    internal static Thing Present(bool isOpen, uint paperColor = 0xF6A9B7, uint lidColor = 0xF48FA3, uint bow = 0xF9CB62)
    {
        var present = Thing.Part(10, 10);
        var (paper, lid) = (Stuff.Painted(paperColor) with { Bright = .1f, Pattern = Dots(paperColor, 0xFFF6EA) }, Stuff.Painted(lidColor));
        var band = Stuff.Painted(bow) with { Gloss = .9f, Rough = .3f };
        present.Add(paper, isOpen ? Cut(Block(V(-3.9f, -3.9f, -5), V(3.9f, 3.9f, 1), .45f), Block(V(-3.2f, -3.2f, -4), V(3.2f, 3.2f, 4), .2f), .1f) : Block(V(-3.9f, -3.9f, -5), V(3.9f, 3.9f, 1), .45f));
        if (isOpen)
        {
            present.Add(band, Block(V(-1, 3.7f, -5), V(1, 4, 1), .2f), Block(V(3.7f, -1, -5), V(4, 1, 1), .2f));
            present.Add(lid, Block(V(-4.4f, -.95f, -4.4f), V(4.4f, .95f, 4.4f), .5f).Turn(Vector3.UnitX, 20).Move(-1, -4.6f, -.2f));
            return present;
        }
        present.Add(lid, Block(V(-4.4f, -4.4f, .5f), V(4.4f, 4.4f, 2.4f), .5f));
        present.Add(band,
            Block(V(-1, -4, -5), V(1, 4, 1), .2f), Block(V(-4, -1, -5), V(4, 1, 1), .2f),
            Block(V(-1.05f, -4.55f, .4f), V(1.05f, 4.55f, 2.55f), .3f), Block(V(-4.55f, -1.05f, .4f), V(4.55f, 1.05f, 2.55f), .3f));
        foreach (var side in new[] { -1, 1 })
            present.Add(band, Loop().Turn(Vector3.UnitY, side * 38).Move(side * 1.5f, .4f, 3.7f),
                Block(V(-.75f, -.16f, -1.5f), V(.75f, .16f, 1.5f), .14f).Turn(Vector3.UnitX, -58).Turn(Vector3.UnitZ, side * -34).Move(side * 1.1f, 1.7f, 2.9f));
        present.Add(band, Egg(V(0, .5f, 3.1f), V(.85f, .85f, .75f)));
        return present;
    }

    /// <summary>A flattened ring of ribbon.</summary>
    static Shape Loop() => new(static p =>
    {
        float away = MathF.Sqrt(p.X * p.X / 1.5f + p.Z * p.Z) - 1.15f, wide = MathF.Abs(p.Y) - .85f;
        return (new Vector2(MathF.Max(MathF.Abs(away) - .1f, 0), MathF.Max(wide, 0)).Length() - .14f) * .8f;
    }, V(-1.8f, -1.05f, -1.5f), V(1.8f, 1.05f, 1.5f));

    static Func<Vector3, Vector3> Dots(uint ground, uint dot)
    {
        var (plain, spot) = (Rgb(ground), Rgb(dot));
        return p =>
        {
            var at = MathF.Abs(p.X) > MathF.Abs(p.Y) ? new Vector2(p.Y, p.Z) : new Vector2(p.X, p.Z);
            var row = (int)MathF.Floor(at.Y / 1.5f);
            var x = at.X / 1.7f + row % 2 * .5f;
            return new Vector2((x - MathF.Floor(x) - .5f) * 1.7f, at.Y - (row + .5f) * 1.5f).Length() < .36f ? spot : plain;
        };
    }

    static KitSprite Card(string name, SKColor color, SKColor? rim, float shadow)
    {
        const int radius = 38, side = 2 * radius + 12, border = radius + Air;
        return new(name, side + 2 * Air, side + 2 * Air, canvas =>
        {
            var at = SKRect.Create(Air, Air, side, side);
            using (var soft = Fill(shade.WithAlpha((byte)(255 * shadow)), 5))
                canvas.DrawRoundRect(at.Left, at.Top + 6, at.Width, at.Height, radius, radius, soft);
            using (var paper = Fill(color))
                canvas.DrawRoundRect(at, radius, radius, paper);
            if (rim is not { } ring)
                return;
            using var pen = Line(ring, 6);
            canvas.DrawRoundRect(SKRect.Inflate(at, -3, -3), radius - 3, radius - 3, pen);
        }, new(border, border, border, border));
    }

    internal static KitSprite Bar(string name, int high, Action<SKCanvas, SKRect> draw) => new(name, high + 12, high, canvas => draw(canvas, SKRect.Create(0, 0, high + 12, high)), new(high / 2f + 2, 0, high / 2f + 2, 0));

    internal static void Groove(SKCanvas canvas, SKRect at)
    {
        using var groove = Fade(Hex(0xDFC2AB), Hex(0xEBD3BF), at.Top, at.Bottom);
        canvas.DrawRoundRect(at, at.Height / 2, at.Height / 2, groove);
    }

    internal static void Filling(SKCanvas canvas, SKRect at, uint color)
    {
        using (var fill = Fade(Mix(Hex(color), SKColors.White, .3f), Hex(color), at.Top, at.Bottom))
            canvas.DrawRoundRect(at, at.Height / 2, at.Height / 2, fill);
        using var gleam = Fill(SKColors.White.WithAlpha(130));
        canvas.DrawRoundRect(at.Left + at.Height / 2 - 2, at.Top + 4, at.Width - at.Height + 4, 4, 2, 2, gleam);
    }

    static KitSprite Button(string name, uint face, uint lip) => new(name, 88 + 2 * Air + 8, 88 + 2 * Air + 8, canvas =>
    {
        var at = SKRect.Create(Air, Air, 96, 88);
        Kit.Plain(canvas, at, 44, Hex(face), Hex(lip), 8);
        Kit.Shine(canvas, at, 44);
    }, new(44 + Air, 44 + Air + 6, 44 + Air, 40 + Air));
}
