using Casolet.Content.Things;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>The pictures of an item with a <see cref="MovingPart"/> in one rotation: the item without this part, and the part in each pose.</summary>
/// <param name="StillLit">The item without the part while its lamps are on. Null if it has none.</param>
public sealed record MotionPictures(Picture Still, Picture? StillLit, IReadOnlyList<Picture> Poses)
{
    /// <summary>Returns a digest of everything that determines how the pictures look. Empty for items without a moving part.</summary>
    public static string DigestOf(Model3D thing)
    {
        if (thing.MovingPart is not { } part)
            return "";
        var hasher = new ModelHasher().Add(Renderer.Version, FurnitureRenderer.Version, FurnitureRenderer.RaysPerPixel,
            FurnitureRenderer.HeightScaleOf(thing), (int)thing.Place, thing.Solids.Count, part.Rest.Count, thing.Lamps.Count);
        hasher.Add(thing.Solids);
        foreach (var pose in part.Poses)
            hasher.Add(pose);
        return hasher.Digest();
    }

    /// <summary>Returns null for items without a moving part.</summary>
    public static MotionPictures? Get(Model3D thing, int degree, PictureStore store)
    {
        if (thing.MovingPart is not { } part)
            return null;
        // Each rotation has its own file, because a file with all pictures could exceed the maximum width of an image.
        var pictures = store.Get($"{DigestOf(thing)}-{degree}", () => Render(thing, part, degree), thing.Name);
        return new(pictures["still"], pictures.GetValueOrDefault("lit"), [.. part.Poses.Select((_, pose) => pictures[$"{pose}"])]);
    }

    static Dictionary<string, Picture> Render(Model3D thing, MovingPart part, int degree)
    {
        SolidBody[] still = [.. thing.Solids.Except(part.Rest)];
        var pictures = new Dictionary<string, Picture> { ["still"] = FurnitureRenderer.CreateRenderer(thing, still, degree).Draw() };
        var hasLight = thing.Lamps.Count > 0;
        if (hasLight)
            pictures["lit"] = FurnitureRenderer.CreateRenderer(thing, still, degree, lampsOn: true).Draw();
        foreach (var (pose, solids) in part.Poses.Index())
            pictures[$"{pose}"] = Align(FurnitureRenderer.CreateRenderer(thing, solids, degree, hiding: still, lampsOn: hasLight).Draw());
        return pictures;
    }

    // Pictures are stored in the game at half their size. If they didn't begin and end at even pixels, the part would tremble.
    static Picture Align(Picture picture)
    {
        var (left, top) = ((int)picture.Origin.X & 1, (int)picture.Origin.Y & 1);
        var aligned = new SKBitmap(picture.Bitmap.Info.WithSize((picture.Bitmap.Width + left + 1) & ~1, (picture.Bitmap.Height + top + 1) & ~1));
        using var canvas = new SKCanvas(aligned);
        canvas.DrawBitmap(picture.Bitmap, left, top, SKSamplingOptions.Default);
        return new(aligned, new(picture.Origin.X + left, picture.Origin.Y + top));
    }
}
