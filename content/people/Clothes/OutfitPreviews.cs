using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>Draws many combinations of clothes. Developers look at these pictures to find pieces that don't fit together.</summary>
public static class OutfitPreviews
{
    /// <summary>Pictures of every hat on every hairdo. Each list is for one hat.</summary>
    public static IEnumerable<IReadOnlyList<SKBitmap>> Hats => Collection.Of(Kind.Hat).Select(static (hat, row) =>
        Collection.Hairdos.Select((hairdo, column) => new Outfit
        {
            Skin = Collection.SkinColors[(column * 3 + row) % Collection.SkinColors.Count],
            Pieces =
            [
                (hairdo, null), (hat, null), (Collection.Faces[(column + row) % Collection.Faces.Count], null),
                (Collection.Tops[(column + row * 5) % Collection.Tops.Count], null), Kind.Bottom.Named("HeartJeans"),
            ],
        }).Select(static outfit => Take(outfit.ToFigureModel(), .36f, from: -470)).ToList());

    /// <summary>Returns pictures of people in random outfits. Some of them have their arms up. The same seed always gives the same outfits.</summary>
    public static IReadOnlyList<SKBitmap> DrawRandomOutfits(int seed)
    {
        var dice = new Random(seed);
        return [.. Enumerable.Range(0, 36).Select(_ => Any())];

        SKBitmap Any()
        {
            List<Garment> worn = [Of(Kind.Hairdo), Of(Kind.Face), Of(Kind.Socks), Of(Kind.Shoes)];
            worn.AddRange(dice.Next(3) == 0 ? [Of(Kind.Dress)] : [Of(Kind.Top), Of(Kind.Bottom)]);
            if (dice.Next(5) < 3)
                worn.Add(Of(Kind.Hat));
            if (dice.Next(4) == 0)
                worn.Add(Of(Kind.Glasses));
            if (dice.Next(4) == 0)
                worn.Add(Of(Kind.Sticker));
            var isUp = dice.Next(2) == 0;
            var outfit = new Outfit
            {
                Skin = Collection.SkinColors[dice.Next(Collection.SkinColors.Count)],
                Pieces = [.. worn.Select(piece => (piece, Dye(piece)))],
            };
            return Take(outfit.ToFigureModel(
                raised: isUp ? new HashSet<Bone> { Bone.ArmL, Bone.ForearmL, Bone.HandL, Bone.ArmR, Bone.ForearmR, Bone.HandR } : null,
                pose: new Dictionary<Bone, float>
                {
                    [Bone.Chest] = Swing(5),
                    [Bone.Head] = Swing(7),
                    [Bone.Skirt] = Swing(4),
                    [Bone.ArmL] = isUp ? 126 + Swing(14) : 30 + Swing(20),
                    [Bone.ForearmL] = isUp ? 24 + Swing(14) : -20 + Swing(20),
                    [Bone.ArmR] = isUp ? -126 + Swing(14) : -30 + Swing(20),
                    [Bone.ForearmR] = isUp ? -24 + Swing(14) : 20 + Swing(20),
                    [Bone.LegL] = 5 + Swing(8),
                    [Bone.ShinL] = Swing(14),
                    [Bone.LegR] = -5 + Swing(8),
                    [Bone.ShinR] = Swing(14),
                }), .5f);
        }

        float Swing(float by) => ((float)dice.NextDouble() * 2 - 1) * by;

        Garment Of(Kind kind)
        {
            var list = Collection.Of(kind);
            return list[dice.Next(list.Count)];
        }

        uint? Dye(Garment piece) => dice.Next(2) == 0 ? null : piece.Kind switch
        {
            Kind.Hairdo => Collection.HairDyes[dice.Next(Collection.HairDyes.Count)],
            Kind.Top or Kind.Bottom or Kind.Dress or Kind.Socks or Kind.Shoes => Collection.Dyes[dice.Next(Collection.Dyes.Count)],
            _ => null,
        };
    }

    /// <param name="from">The lower edge of the picture, as a y coordinate of the figure. The feet are at 0, and up is negative.</param>
    static SKBitmap Take(FigureModel figure, float size, float from = 40)
    {
        const int wide = 640, high = 1000;
        var picture = new SKBitmap((int)(wide * size), (int)((high + from) * size));
        using var canvas = new SKCanvas(picture);
        canvas.Scale(size);
        canvas.Translate(wide / 2f, high);
        figure.Draw(canvas);
        return new Picture(picture, default).Trimmed().Bitmap;
    }
}
