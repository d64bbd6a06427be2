using Casolet.Content.People;
using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.Interface;

/// <summary>Icons of pets and their clothes on the dress-up page.</summary>
public static class PetIcons
{
    const int Side = 256;

    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public static IEnumerable<UiSprite> All =>
    [
        .. Pets.All.Select(static pet => new UiSprite($"Icon_{pet.Name}", Side, Side, canvas => Draw(canvas, pet.Pet.Sitting(), .9f))),
        // Pet clothes have a picture for each pose. The icon only shows the one for sitting pets.
        .. PetOutfits.All.Select(static outfit => new UiSprite($"Icon_PetOutfit_{outfit.Name}", Side, Side, canvas => Draw(canvas, new()
        {
            Slots = [.. outfit.CreateSlots(false)
                .Where(static slot => slot.Name?.EndsWith("Standing") != true && slot.Name?.EndsWith("Lying") != true)],
        }, .74f))),
    ];

    /// <param name="most">The largest part of the icon's width and height that the drawing may fill, from 0 to 1.</param>
    static void Draw(SKCanvas canvas, FigureModel figure, float most)
    {
        const int wide = 500, high = 560, foot = 480;
        var picture = new SKBitmap(wide, high);
        using (var drawing = new SKCanvas(picture))
        {
            drawing.Translate(wide / 2f, foot);
            figure.Draw(drawing);
        }
        picture = new Picture(picture, default).Trimmed().Bitmap;
        var size = Math.Min(Side * most / Math.Max(picture.Width, picture.Height), 1.7f);
        var at = SKRect.Create((Side - picture.Width * size) / 2, (Side - picture.Height * size) / 2, picture.Width * size, picture.Height * size);
        using (var shadow = new SKPaint { ImageFilter = SKImageFilter.CreateDropShadowOnly(3, 8, 6, 6, DrawingHelper.Hex(0xA0624A, 80)) })
            canvas.DrawBitmap(picture, at, smooth, shadow);
        canvas.DrawBitmap(picture, at, smooth);
    }
}
