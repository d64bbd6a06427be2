using Casolet.Content.People;
using Casolet.Figures;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>Draws the icons of clothes on the dress-up page. An icon is called "Icon_", followed by the kind and the name of the piece.</summary>
public static class ClothesIcons
{
    const int Side = 256;

    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>The icons of all clothes. Each tab of the dress-up page has one list, in the order in which the page shows it.</summary>
    public static IEnumerable<(string List, IEnumerable<UiSprite> Icons)> Lists =>
    [
        ("Skin", Collection.SkinColors.Select(static (skin, i) => new UiSprite($"Icon_Skin_{i + 1:00}", Side, Side, canvas => Hand(canvas, skin)))),
        .. Collection.All.GroupBy(static piece => piece.Kind).Select(static list => (
            $"{list.Key}",
            list.Select(static piece => new UiSprite($"Icon_{piece.Kind}_{piece.Name}", Side, Side, canvas => Draw(canvas, piece))))),
    ];

    static void Draw(SKCanvas canvas, Garment piece)
    {
        if (piece.Kind == Kind.Face)
            DrawOnSkinColoredCard(canvas, [.. piece.Parts()], .96f);
        else if (piece.Kind == Kind.Sticker)
            DrawOnFace(canvas, piece);
        else
            DrawWithoutPerson(canvas, SKRect.Create(Side, Side), piece);
    }

    /// <summary>Draws a piece of clothing in the middle of the cell, without a person.</summary>
    internal static void DrawWithoutPerson(SKCanvas canvas, SKRect cell, Garment piece)
    {
        const int wide = 560, high = 1100, foot = 1070;
        var behind = piece.Kind == Kind.HairBehind;
        var picture = new SKBitmap(wide, high);
        using (var drawing = new SKCanvas(picture))
        {
            drawing.Translate(wide / 2f, foot);
            if (piece.Kind is Kind.Hat or Kind.Shoes)
                DrawLining(drawing, piece);
            new FigureModel
            {
                Slots = Outfit.ApplyDrawOrder([.. piece.Kind == Kind.Hairdo ? WigStand : [], .. piece.Parts(behind)], behind),
                Pose = new Dictionary<Bone, float> { [Bone.ArmL] = 14, [Bone.ArmR] = -14 }
            }.Draw(drawing);
        }
        picture = new Picture(picture, default).Trimmed().Bitmap;
        var most = cell.Height / 112 * piece.Kind switch { Kind.Shoes => .96f, Kind.Socks => .8f, Kind.Bottom => .32f, Kind.Top => .38f, _ => .5f };
        var size = MathF.Min(MathF.Min(cell.Width * .88f / picture.Width, cell.Height * .88f / picture.Height), most);
        var at = SKRect.Create(
            cell.MidX - picture.Width * size / 2, cell.MidY - picture.Height * size / 2, picture.Width * size, picture.Height * size);
        using (var shadow = new SKPaint { ImageFilter = SKImageFilter.CreateDropShadowOnly(3, 8, 6, 6, Hex(0xA0624A, 80)) })
            canvas.DrawBitmap(picture, at, smooth, shadow);
        canvas.DrawBitmap(picture, at, smooth);
    }

    /// <summary>Draws the inside of a hat or shoe, as seen through its opening.</summary>
    static void DrawLining(SKCanvas canvas, Garment piece)
    {
        using var dark = SKColorFilter.CreateBlendMode(Hex(piece.Kind == Kind.Hat ? 0xC79C96u : 0xB4AEC8u), SKBlendMode.Modulate);
        using var shade = new SKPaint { ColorFilter = dark };
        canvas.SaveLayer(shade);
        canvas.Scale(-1, 1);
        new FigureModel { Slots = Outfit.ApplyDrawOrder(piece.Parts(behind: true), behind: true) }.Draw(canvas);
        canvas.Restore();
    }

    /// <summary>The cloth head on which complete hairdos are shown. Without it, the hair at the back would be visible in place of the face.</summary>
    static IEnumerable<Slot> WigStand => Body.Of(0xF9E6D6).Where(static slot => slot.Layer == Layer.Head);

    /// <summary>Draws a sticker or make-up as large as possible. If it isn't just on one cheek, it is on a face with closed eyes.</summary>
    static void DrawOnFace(SKCanvas canvas, Garment makeUp)
    {
        var face = Kind.Face.Named("Warm").Piece.Parts().Select(static slot => slot.Name == "eye" ? slot.AlternativeLooks[0].Slot : slot);
        var area = makeUp.Parts().Select(static slot => slot.Sprite?.Bounds ?? new(-120, -640, 120, -540)).Aggregate(SKRect.Union);
        var isOnCheek = area.Left > 0;
        DrawOnSkinColoredCard(canvas, [], Math.Min(180 / Math.Max(area.Width, area.Height), isOnCheek ? 3 : 2));
        // The canvas is now scaled, and the middle of the face is in the middle of the card. Move the sticker there.
        canvas.Translate(-area.MidX, FigureModel.EyeLine + 22 - area.MidY);
        new FigureModel { Slots = Outfit.ApplyDrawOrder([.. isOnCheek ? [] : face, .. makeUp.Parts()], behind: false) }.Draw(canvas);
    }

    static void DrawOnSkinColoredCard(SKCanvas canvas, IReadOnlyList<Slot> slots, float size) =>
        DrawOnCard(canvas, slots, size, Hex(0xFFE9DC), Hex(0xFFD8C2));

    static void DrawOnCard(SKCanvas canvas, IReadOnlyList<Slot> slots, float size, SKColor top, SKColor bottom)
    {
        using var card = new SKRoundRect(SKRect.Create(14, 14, Side - 28, Side - 28), 32);
        using (var ground = Fade(top, bottom, 14, Side - 14))
            canvas.DrawRoundRect(card, ground);
        canvas.ClipRoundRect(card, antialias: true);
        DrawFigure(canvas, new() { Slots = slots }, size, FigureModel.EyeLine + 22, Side / 2f);
    }

    /// <summary>Draws the icon of a skin color: a waving hand.</summary>
    static void Hand(SKCanvas canvas, uint skin)
    {
        using var card = new SKRoundRect(SKRect.Create(Side, Side), 36);
        canvas.ClipRoundRect(card, antialias: true);
        canvas.Translate(84, 0);
        DrawFigure(canvas, new()
        {
            Slots = [.. Body.Of(skin, HandShape.Wave).Where(static slot => slot.Bone is Bone.ForearmL or Bone.HandL)],
            Pose = new Dictionary<Bone, float> { [Bone.ForearmL] = 188, [Bone.HandL] = -14 },
        }, 1.8f, -548, 24);
    }

    /// <summary>Draws a figure on the icon, moved up or down so that a certain part of it, such as the face, is in view.</summary>
    /// <param name="level">The y coordinate on the figure that is moved to <paramref name="at"/>. The feet are at 0, and up is negative.</param>
    /// <param name="at">The y coordinate on the icon, in pixels from the top.</param>
    static void DrawFigure(SKCanvas canvas, FigureModel figure, float size, float level, float at)
    {
        canvas.Translate(Side / 2f, at);
        canvas.Scale(size);
        canvas.Translate(0, -level);
        figure.Draw(canvas);
    }
}
