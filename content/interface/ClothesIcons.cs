using Casolet.Content.People;
using Casolet.Figures;
using SkiaSharp;
using static Casolet.Figures.DrawingHelper;

namespace Casolet.Content.Interface;

/// <summary>Draws the icons of clothes on the dress-up page. An icon is called "Icon_", followed by the kind and the name of the piece.</summary>
public static class ClothesIcons
{
    const int Side = 256;

    // Arms and legs are slightly apart, so that sleeves, socks and shoes don't touch each other.
    static readonly Dictionary<Bone, float> pose = new() { [Bone.ArmL] = 14, [Bone.ArmR] = -14, [Bone.LegL] = .9f, [Bone.LegR] = -.9f };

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
        else if (piece.Kind == Kind.HairBehind)
            DrawHairFromBehind(canvas, piece);
        else
            DrawWithoutPerson(canvas, SKRect.Create(Side, Side), piece);
    }

    /// <summary>Draws a piece of clothing in the middle of the cell, without a person.</summary>
    internal static void DrawWithoutPerson(SKCanvas canvas, SKRect cell, Garment piece)
    {
        // The sprites have two pixels per unit of length. Shoes need them, because they are enlarged.
        const int wide = 560, high = 1100, foot = 1070, pixelsPerUnit = 2;
        var picture = new SKBitmap(wide * pixelsPerUnit, high * pixelsPerUnit);
        using (var drawing = new SKCanvas(picture))
        {
            drawing.Scale(pixelsPerUnit);
            drawing.Translate(wide / 2f, foot);
            if (piece.Kind == Kind.Hat)
                DrawHatLining(drawing, piece);
            else if (piece.Kind == Kind.Shoes)
            {
                // Low shoes are seen more from above than boots. Otherwise, their toes and openings would hardly be visible.
                var isLow = piece.Parts().All(static slot => slot.Sprite?.Bounds.Top > -72);
                if (isLow)
                    drawing.Scale(1, 1.35f);
                DrawShoeLining(drawing, piece, isLow);
            }
            new FigureModel
            {
                Slots = Outfit.ApplyDrawOrder([.. piece.Kind == Kind.Hairdo ? WigStand : [], .. piece.Parts()]),
                Pose = pose,
            }.Draw(drawing);
        }
        picture = new Picture(picture, default).Trimmed().Bitmap;
        var most = cell.Height / 112 / pixelsPerUnit
            * piece.Kind switch { Kind.Shoes => .96f, Kind.Socks => .8f, Kind.Bottom => .32f, Kind.Top => .38f, _ => .5f };
        var size = MathF.Min(MathF.Min(cell.Width * .88f / picture.Width, cell.Height * .88f / picture.Height), most);
        var at = SKRect.Create(
            cell.MidX - picture.Width * size / 2, cell.MidY - picture.Height * size / 2, picture.Width * size, picture.Height * size);
        using (var shadow = new SKPaint { ImageFilter = SKImageFilter.CreateDropShadowOnly(3, 8, 6, 6, Hex(0xA0624A, 80)) })
            canvas.DrawBitmap(picture, at, smooth, shadow);
        canvas.DrawBitmap(picture, at, smooth);
    }

    /// <summary>Draws the inside of a hat, as seen from below.</summary>
    static void DrawHatLining(SKCanvas canvas, Garment hat)
    {
        canvas.Save();
        // Above the opening, the back of a hat can be wider than its front.
        canvas.ClipRect(new(-Side, FigureModel.EyeLine - 130, Side, 0));
        DrawLining(canvas, 0xC79C96, hat.Parts(behind: true));
        canvas.Restore();
    }

    /// <summary>Draws the inside of shoes, as seen through their openings. Only low shoes show their insoles.</summary>
    static void DrawShoeLining(SKCanvas canvas, Garment shoes, bool isLow)
    {
        canvas.Save();
        canvas.Translate(0, isLow ? -9 : 0);
        DrawLining(canvas, 0xC8B0B8, shoes.Parts(behind: true));
        canvas.Restore();
        if (isLow)
            new FigureModel { Slots = [CreateInsole(Bone.FootL, -28), CreateInsole(Bone.FootR, 28)], Pose = pose }.Draw(canvas);
    }

    static Slot CreateInsole(Bone foot, float x) => new(Layer.Shoe, foot, canvas =>
    {
        using var outline = Curves.Closed((x - 12, -31), (x, -37), (x + 12, -31), (x + 19, -13), (x + 13, 0), (x - 13, 0), (x - 19, -13));
        using var leather = Fade(Hex(0xC9976F), Hex(0xF0CDA0), -37, 0);
        canvas.DrawPath(outline, leather);
    });

    /// <summary>Draws the back of a piece of clothing, darkened and mirrored, as its inside.</summary>
    static void DrawLining(SKCanvas canvas, uint shadow, IEnumerable<Slot> back)
    {
        using var dark = SKColorFilter.CreateBlendMode(Hex(shadow), SKBlendMode.Modulate);
        using var shade = new SKPaint { ColorFilter = dark };
        canvas.SaveLayer(shade);
        canvas.Scale(-1, 1);
        new FigureModel { Slots = Outfit.ApplyDrawOrder(back, behind: true), Pose = pose }.Draw(canvas);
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

    /// <summary>Draws hair on a person who is seen from behind. Without a neck and shoulders, nobody would recognize it.</summary>
    static void DrawHairFromBehind(SKCanvas canvas, Garment hair)
    {
        // The icon shows all of the hair, and the person at least down to the shoulder blades.
        var area = hair.Parts(behind: true).Select(static slot => slot.Sprite!.Bounds).Aggregate(SKRect.Union);
        area.Bottom = MathF.Max(area.Bottom + 50, -440);
        var person = new Outfit { Pieces = [(hair, null), Kind.Top.Named("Marine"), Kind.Bottom.Named("Dungarees", 0xF6C455)] };
        DrawOnCard(canvas, person.ToFigureModel(behind: true).Slots, 212 / MathF.Max(area.Width, area.Height),
            Hex(0xE3F1F6), Hex(0xCFE6EE), area.MidY);
    }

    static void DrawOnSkinColoredCard(SKCanvas canvas, IReadOnlyList<Slot> slots, float size) =>
        DrawOnCard(canvas, slots, size, Hex(0xFFE9DC), Hex(0xFFD8C2));

    static void DrawOnCard(SKCanvas canvas, IReadOnlyList<Slot> slots, float size, SKColor top, SKColor bottom,
        float middle = FigureModel.EyeLine + 22)
    {
        using var card = new SKRoundRect(SKRect.Create(14, 14, Side - 28, Side - 28), 32);
        using (var ground = Fade(top, bottom, 14, Side - 14))
            canvas.DrawRoundRect(card, ground);
        canvas.ClipRoundRect(card, antialias: true);
        DrawFigure(canvas, new() { Slots = slots }, size, middle, Side / 2f);
    }

    // A hand with a woollen cuff at the wrist. Its resolution is high, because it is enlarged.
    static readonly Lazy<Slot[]> hand = new(static () =>
    {
        const float x = -52;
        using var fine = Part.UseSamplesPerUnit(8);
        var wrist = new Part();
        var cuff = wrist.Cushion(Curves.Closed(
            (x - 18, -352), (x, -355), (x + 18, -352), (x + 19, -324), (x, -320), (x - 19, -324)), .8f, FigureMaterial.Felt.In(0x8FB8E8));
        for (var rib = -3; rib <= 3; rib++)
            cuff.Crease(1.6f, 1.6f, 1, Curves.Open((x + rib * 5.4f, -352), (x + rib * 5.6f, -322)));
        return
        [
            Body.Parts(FigurePart.White, HandShape.Wave).First(static slot => slot.Bone == Bone.HandL),
            new(Layer.Hand, Bone.HandL, LightFromLeft), new(Layer.Cuff, Bone.HandL, wrist.Render()),
        ];
    });

    // Hands are modelled hanging down, so the light on a raised hand comes from below. This brightens its left side and darkens its right side.
    static void LightFromLeft(SKCanvas canvas)
    {
        using var light = new SKPaint
        {
            BlendMode = SKBlendMode.SrcATop,
            Shader = SKShader.CreateLinearGradient(new(-30, -280), new(-76, -310),
                [new(0x30FFE4C8), new(0x00FFE4C8), new(0x009A4038), new(0x489A4038)], [0, .4f, .5f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(-120, -420, 140, 180, light);
    }

    /// <summary>Draws the icon of a skin color: a waving hand.</summary>
    static void Hand(SKCanvas canvas, uint skin)
    {
        canvas.Translate(84, 0);
        DrawFigure(canvas, new()
        {
            Slots = [.. hand.Value.Select(slot => slot.Dyed(skin))],
            Pose = new Dictionary<Bone, float> { [Bone.ForearmL] = 188, [Bone.HandL] = -14 },
        }, 2.2f, -548, 24);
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
