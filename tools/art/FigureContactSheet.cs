using Casolet.Content.People;
using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Draws people and pets side by side, to check them by eye. They are assembled from their parts as in the game.</summary>
public static class FigureContactSheet
{
    const float Scale = .5f;

    // Each row contains the colors of skin, hair, clothes and hat. Null keeps the default color.
    static readonly uint?[][] dyes =
    [
        [null, null, null, null],
        [0xFFE6D4, 0xF3CF7A, 0xF2A2B0, 0x8FD3C1],
        [0xD9A07A, 0x5A3A34, 0x86B4E8, 0xFFF6E8],
        [0x8E5A3E, 0x3C2A2E, 0xF9D36E, 0xF0798D],
        [0xF3C29E, 0xB9AFC9, 0xFFF8F0, 0x9C7BB8],
    ];

    /// <summary>Draws an overview of all people and pets, to check them by eye.</summary>
    public static SKBitmap Draw(PictureStore store)
    {
        var all = FigureList.Cast.Concat(FigureList.All.Where(static figure => !figure.Name.StartsWith(FigureList.DressableFigureName)))
            .ToLookup(static figure => figure.Name switch { ['M', 'a', 'i', 'n', ..] => figure.Name, ['P', 'e', 't', ..] => "pets", _ => "people" });
        return ContactSheet.Draw(all.Select(row => row.AsParallel().AsOrdered()
            .SelectMany(figure => (row.Key == figure.Name ? dyes : dyes[..1]).Select(dye => DrawPose(new(figure, store), "ani_Stand_Idle", dye)))
            .ToList()));
    }

    /// <summary>Draws a row for each figure, with all its animations.</summary>
    public static SKBitmap DrawMotions(IEnumerable<Figure> figures, PictureStore store) =>
        ContactSheet.Draw(figures.AsParallel().AsOrdered().Select(figure =>
        {
            var posed = new PosedFigure(figure, store);
            return posed.Motions.Select(motion => DrawPose(posed, motion, dyes[0])).ToList();
        }));

    /// <summary>Draws pets in each of their outfits, standing, walking and sleeping, because outfits look different in each pose.</summary>
    public static SKBitmap DrawOutfits(PictureStore store) =>
        ContactSheet.Draw(FigureList.DressedPets.Chunk(4).Select(row => row.AsParallel().AsOrdered().SelectMany(figure =>
        {
            var posed = new PosedFigure(figure, store);
            return new[] { "ani_Stand_Idle", "ani_Stand_Walk", "ani_Sit_Sleep" }.Select(motion => DrawPose(posed, motion, dyes[0]));
        }).ToList()));

    /// <summary>Animations are drawn as they look after this number of seconds, when most movements are at their peak.</summary>
    const float PoseTimeSeconds = .6f;

    static SKBitmap DrawPose(PosedFigure figure, string motion, uint?[] dye)
    {
        // All figures fit into this size, even when they lie down or jump.
        const int side = 1000;
        var bitmap = new SKBitmap(side, side);
        using var canvas = new SKCanvas(bitmap);
        canvas.Translate(side / 2f, side * .7f);
        canvas.Scale(Scale);
        figure.Draw(canvas, motion, PoseTimeSeconds, part => part.Tint != FigurePart.White && dye[DyeIndexOf(part)] is { } other ? other : part.Tint);
        return new Solids.Picture(bitmap, default).Trimmed().Bitmap;
    }

    static int DyeIndexOf(SkeletonPart part) => part.Name switch
    {
        "tou" or "er" or "shenti" or ['s', 'b', ..] or ['t', 'u', 'i', ..] => 0,
        ['f', 'a', 'H' or 'Q' or 'L' or 'M', ..] => 1,
        ['h', 'a', 't', ..] => 3,
        _ => 2,
    };
}
