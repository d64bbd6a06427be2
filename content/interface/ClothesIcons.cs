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
        ("Skin", Collection.SkinColors.Select(static (skin, i) => new UiSprite($"Icon_Skin_{i + 1:00}", Side, Side, canvas => Arm(canvas, skin)))),
        .. Collection.All.GroupBy(static piece => piece.Kind).Select(static list => (
            $"{list.Key}",
            list.Select(static piece => new UiSprite($"Icon_{piece.Kind}_{piece.Name}", Side, Side, canvas => Draw(canvas, piece))))),
    ];

    static void Draw(SKCanvas canvas, Garment piece)
    {
        if (piece.Kind == Kind.Face)
        {
            DrawSkinColoredCard(canvas);
            DrawFigure(canvas, [.. piece.Parts()], .96f, FigureModel.EyeLine + 22);
        }
        else if (piece.Kind == Kind.Sticker)
            DrawSticker(canvas, piece);
        else if (piece.Kind == Kind.HairBehind)
            DrawHairFromBehind(canvas, piece);
        else
            DrawWithoutPerson(canvas, SKRect.Create(Side, Side), piece);
    }

    /// <summary>Draws a piece of clothing in the middle of the cell, without a person.</summary>
    internal static void DrawWithoutPerson(SKCanvas canvas, SKRect cell, Garment piece)
    {
        // Shoes need two pixels per unit of length, because they are enlarged.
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
                piece = piece.Fine();
                // Low shoes are seen more from above than boots. Otherwise, their toes and openings would hardly be visible.
                var isLow = piece.Parts(behind: true).All(static slot => slot.Sprite?.Bounds.Top > -60);
                if (isLow)
                    drawing.Scale(1, 1.35f);
                DrawShoeLining(drawing, piece, isLow);
            }
            new FigureModel
            {
                Slots = Outfit.ApplyDrawOrder([.. piece.Kind is Kind.Hairdo or Kind.Fringe ? DollHead : [], .. piece.Parts()]),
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

    /// <summary>Draws the inside of shoes, as seen through their openings. Low shoes show their insoles and a low rim at the heel.</summary>
    static void DrawShoeLining(SKCanvas canvas, Garment shoes, bool isLow)
    {
        const uint shadow = 0xC8B0B8;
        var back = shoes.Parts(behind: true).ToList();
        if (!isLow)
        {
            DrawLining(canvas, shadow, back);
            return;
        }
        var top = MathF.Min(back.Min(static slot => slot.Sprite!.Bounds.Top), -40);
        foreach (var x in new[] { -33f, 33 })
        {
            using var heel = Curves.Closed(
                (x - 20, top + 6), (x - 13, top - 3), (x, top - 6), (x + 13, top - 3), (x + 20, top + 6), (x + 24, 0), (x - 24, 0));
            canvas.Save();
            canvas.ClipPath(heel, antialias: true);
            canvas.Translate(0, -8);
            DrawLining(canvas, shadow, back);
            canvas.Restore();
            using var insole = Curves.Closed(
                (x - 15, top + 12), (x - 10, top + 4), (x, top + 1), (x + 10, top + 4), (x + 15, top + 12),
                (x + 20, -16), (x + 19, 0), (x - 19, 0), (x - 20, -16));
            using var leather = Fade(Hex(0xC9976F), Hex(0xF0CDA0), top, 0);
            canvas.DrawPath(insole, leather);
        }
    }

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

    /// <summary>The doll's head on which hairdos and fringes are shown. Its face is plain, so that it doesn't distract from the hair.</summary>
    static IEnumerable<Slot> DollHead =>
        // The face has the place of a sticker, which is under the fringe.
        [.. Body.Of(0xF9E6D6).Where(static slot => slot.Layer == Layer.Head), new(Layer.Face, Bone.Head, DrawDollFace) { Name = "sticker" }];

    static void DrawDollFace(SKCanvas canvas)
    {
        using var eye = Fill(Ink);
        foreach (var x in new[] { -50, 50 })
            canvas.DrawOval(x, FigureModel.EyeLine + 22, 10, 13, eye);
        using var mouth = Line(Ink, 6);
        using var smile = Curves.Open((-17, FigureModel.EyeLine + 58), (0, FigureModel.EyeLine + 68), (17, FigureModel.EyeLine + 58));
        canvas.DrawPath(smile, mouth);
    }

    static IEnumerable<Slot> FaceWithClosedEyes =>
        Kind.Face.Named("Warm").Piece.Parts().Select(static slot => slot.Name == "eye" ? slot.AlternativeLooks[0].Slot : slot);

    /// <summary>Draws a sticker or make-up as large as possible. If it isn't just on one cheek, it is on a face.</summary>
    static void DrawSticker(SKCanvas canvas, Garment sticker)
    {
        var area = sticker.Parts().Select(static slot => slot.Sprite?.Bounds ?? new(-120, -640, 120, -540)).Aggregate(SKRect.Union);
        var isOnCheek = area.Left > 0;
        var size = Math.Min(180 / Math.Max(area.Width, area.Height), isOnCheek ? 3 : 2);
        DrawSkinColoredCard(canvas);
        canvas.Translate(-area.MidX * size, 0);
        DrawFigure(canvas, Outfit.ApplyDrawOrder([.. isOnCheek ? [] : FaceWithClosedEyes, .. sticker.Parts()]), size, area.MidY);
    }

    /// <summary>Draws hair on a person who is seen from behind. Without a neck and shoulders, nobody would recognize it.</summary>
    static void DrawHairFromBehind(SKCanvas canvas, Garment hair)
    {
        // The icon shows all of the hair, and the person at least down to the shoulder blades.
        var area = hair.Parts(behind: true).Select(static slot => slot.Sprite!.Bounds).Aggregate(SKRect.Union);
        area.Bottom = MathF.Max(area.Bottom + 50, -440);
        var person = new Outfit { Pieces = [(hair, null), Kind.Top.Named("Marine"), Kind.Bottom.Named("Dungarees", 0xF6C455)] };
        DrawCard(canvas);
        DrawFigure(canvas, person.ToFigureModel(behind: true).Slots, 212 / MathF.Max(area.Width, area.Height), area.MidY,
            new() { [Bone.ArmL] = 48, [Bone.ArmR] = -48 });
    }

    static void DrawSkinColoredCard(SKCanvas canvas) => DrawCard(canvas, 0xFFE9DC, 0xFFD8C2);

    /// <summary>Draws a card. Whatever is drawn after it doesn't extend past its edges.</summary>
    static void DrawCard(SKCanvas canvas, uint top = 0xE3F1F6, uint bottom = 0xCFE6EE)
    {
        using var card = new SKRoundRect(SKRect.Create(14, 14, Side - 28, Side - 28), 32);
        using (var ground = Fade(Hex(top), Hex(bottom), 14, Side - 14))
            canvas.DrawRoundRect(card, ground);
        canvas.ClipRoundRect(card, antialias: true);
    }

    // An arm with a sleeve. Its resolution is high, because it is enlarged.
    static readonly Lazy<Slot[]> arm = new(static () =>
    {
        const float x = -52;
        using var fine = Part.UseSamplesPerUnit(8);
        var sleeve = new Part();
        sleeve.Band(.8f, FigureMaterial.Felt.In(0xF6C455), (x - 16, -352, 10), (x, -349, 10), (x + 16, -352, 10));
        return
        [
            .. Body.Parts(FigurePart.White, HandShape.Wave).Where(static slot => slot.Bone is Bone.ForearmL or Bone.HandL),
            new(Layer.Hand, Bone.HandL, LightFromLeft), new(Layer.Cuff, Bone.ForearmL, sleeve.Render()),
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

    /// <summary>Draws the icon of a skin color: somebody waves from below the card.</summary>
    static void Arm(SKCanvas canvas, uint skin)
    {
        DrawCard(canvas);
        // The light must only fall on the arm, not on the card.
        canvas.SaveLayer();
        canvas.Translate(88, 0);
        DrawFigure(canvas, [.. arm.Value.Select(slot => slot.Dyed(skin))], 2.3f, -503,
            new Dictionary<Bone, float> { [Bone.ForearmL] = 188, [Bone.HandL] = -6 });
        canvas.Restore();
    }

    /// <summary>Draws a figure on the icon, moved up or down so that a certain part of it, such as the face, is in view.</summary>
    /// <param name="middle">The y coordinate on the figure that is in the middle of the icon. The feet are at 0, and up is negative.</param>
    /// <param name="angles">The angles of bones, in degrees. Null for the rest pose.</param>
    static void DrawFigure(SKCanvas canvas, IReadOnlyList<Slot> slots, float size, float middle, Dictionary<Bone, float>? angles = null)
    {
        canvas.Translate(Side / 2f, Side / 2f);
        canvas.Scale(size);
        canvas.Translate(0, -middle);
        new FigureModel { Slots = slots, Pose = angles ?? [] }.Draw(canvas);
    }
}
