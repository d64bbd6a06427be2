using Casolet.Content.People;
using Casolet.Figures;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>Sprites above the homes on the map of the town: frames for players' pictures, and the heads of neighbours who have a request.</summary>
static class TownSigns
{
    /// <summary>The free space around a neighbour's round portrait, in pixels. It is needed for the shadow and for tall hats.</summary>
    const int ShadowMargin = 36;

    /// <summary>The neighbours, and the color behind the head of each. Sprite names contain the neighbour's position in this list.</summary>
    static readonly (string Name, uint Sky)[] heads =
    [
        ("Cocoa", 0xFCD9D2), ("Theo", 0xCDEADF), ("Eleanor", 0xE3DAF8), ("Daisy", 0xD5EFC8), ("Lain", 0xFBDCE2), ("Claire", 0xCBE6F7),
        ("Vivia", 0xFBE9BD), ("Naomi", 0xD3EDF5), ("Skyler", 0xFBE3B4), ("Thalia", 0xD9D2F7), ("DarkMoon", 0xD5E6F8), ("Tinker", 0xCFEBDD),
    ];

    public static IEnumerable<UiSprite> All =>
    [
        Frame("Img_TownMap_Bg002", 52, 7, 0xFFFFFF, 0xFFF3E2, 0xFBE9DB),
        Frame("Img_TownMap_Bg003", 52, 7, 0xFFFFFF, 0xFFF3E2, 0xD3EDF5),
        Frame("Img_TownMap_Bg004", 63, 9, 0xFFDF8C, 0xF6B94A, 0xFFF3DE),
        .. heads.Select(static (head, i) => Head($"Img_TownMap_Bg004_{i + 1}", OutfitOf(head.Name), head.Sky)),
        new("Img_TownMap_Done", 52, 56, static canvas => Done(canvas, new(26, 24))),
        // A disc that masks the players' pictures, and a rim that covers the edge of the disc.
        new("Img_TownMap_Round", 100, 100, static canvas => { using var face = Fill(SKColors.White); canvas.DrawCircle(50, 50, 47, face); }),
        new("Img_TownMap_Rim", 108, 108, static canvas =>
        {
            using var rim = Fade(Hex(0xFFFFFF), Hex(0xFFF3E2), 2, 126);
            (rim.Style, rim.StrokeWidth) = (SKPaintStyle.Stroke, 7);
            canvas.DrawCircle(54, 54, 48.5f, rim);
        }),
    ];

    static Outfit OutfitOf(string neighbour) => Neighbours.All.FirstOrDefault(one => one.Name == neighbour).Outfit
        ?? throw new InvalidDataException($"content/interface/TownSigns.cs: no neighbour is called {neighbour}");

    /// <summary>Draws the frame for a person's picture, with a tail that points at the person's home.</summary>
    static UiSprite Frame(string name, float radius, float rim, uint above, uint below, uint sky)
    {
        var side = (int)(2 * (radius + ShadowMargin));
        return new(name, side, side, canvas =>
        {
            var middle = new SKPoint(side / 2f, side / 2f);
            var tip = new SKPoint(middle.X, middle.Y + radius + 20);
            using var ring = Path(pen => pen.AddCircle(middle.X, middle.Y, radius));
            using var tail = Path(pen =>
            {
                pen.MoveTo(middle.X - 24, middle.Y + radius - 10);
                pen.QuadTo(tip.X - 8, tip.Y - 12, tip.X, tip.Y);
                pen.QuadTo(tip.X + 8, tip.Y - 12, middle.X + 24, middle.Y + radius - 10);
                pen.Close();
            });
            using var whole = ring.Op(tail, SKPathOp.Union);
            using (var soft = Fill(Hex(0x5A3A34, 90), 7))
            {
                canvas.Translate(2, 7);
                canvas.DrawPath(whole, soft);
                canvas.Translate(-2, -7);
            }
            using (var face = Fade(Hex(above), Hex(below), middle.Y - radius, tip.Y))
                canvas.DrawPath(whole, face);
            using var inside = Fade(Mix(Hex(sky), SKColors.White, .35f), Hex(sky), middle.Y - radius, middle.Y + radius);
            canvas.DrawCircle(middle, radius - rim, inside);
        });
    }

    /// <summary>Draws the head of a neighbour. Hair and hats may extend beyond the frame, but shoulders are clipped.</summary>
    static UiSprite Head(string name, Outfit outfit, uint sky) => new(name, 198, 198, canvas =>
    {
        var middle = new SKPoint(99, 99);
        const float inside = 54;
        using (var ground = Fade(Mix(Hex(sky), SKColors.White, .35f), Hex(sky), middle.Y - inside, middle.Y + inside))
            canvas.DrawCircle(middle, inside, ground);
        using var window = Path(pen => pen.AddCircle(middle.X, middle.Y, inside));
        var person = outfit.ToFigureModel();
        canvas.Save();
        // Long loose hair would cover the frame. Braids and ponytails may hang over it.
        if (outfit.Pieces.Any(static worn => worn.Piece is { Kind: Kind.Hairdo, Name: "Breeze" or "Princess" }))
        {
            using var aroundHead = Path(pen => pen.AddOval(new(middle.X - 62, middle.Y - 90, middle.X + 62, middle.Y + 52)));
            canvas.ClipPath(aroundHead, antialias: true);
        }
        DrawParts(person.Slots.Where(static slot => slot.Bone == Bone.Head));
        canvas.Restore();
        canvas.ClipPath(window, antialias: true);
        DrawParts(person.Slots);

        void DrawParts(IEnumerable<Slot> parts)
        {
            canvas.Save();
            canvas.Translate(middle.X, middle.Y + 6);
            canvas.Scale(.29f);
            canvas.Translate(0, -FigureModel.EyeLine);
            new FigureModel { Slots = [.. parts], Pose = person.Pose }.Draw(canvas);
            canvas.Restore();
        }
    });

    static void Done(SKCanvas canvas, SKPoint at)
    {
        using (var soft = Fill(Hex(0x5A3A34, 80), 3))
            canvas.DrawCircle(at.X, at.Y + 4, 20, soft);
        using (var rim = Fill(SKColors.White))
            canvas.DrawCircle(at, 20, rim);
        using (var green = Fade(Hex(0x8EDAA0), Hex(0x55B878), at.Y - 17, at.Y + 17))
            canvas.DrawCircle(at, 16.5f, green);
        using var tick = Path(pen =>
        {
            pen.MoveTo(at.X - 7, at.Y + 1);
            pen.LineTo(at.X - 2, at.Y + 6);
            pen.LineTo(at.X + 8, at.Y - 6);
        });
        using var white = Line(SKColors.White, 4.6f);
        canvas.DrawPath(tick, white);
    }
}
