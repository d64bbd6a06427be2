using Casolet.Content.Things;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>The pictures of an item with moving parts in one rotation: the item without these parts, and each part in all its poses.</summary>
/// <param name="StillLit">The item without the parts while its lamps are on. Null if it has none.</param>
/// <param name="Poses">The poses of each part, with the resolution of <see cref="GetCoarseness"/>.</param>
public sealed record MovingPartPictures(Picture Still, Picture? StillLit, IReadOnlyList<IReadOnlyList<Picture>> Poses)
{
    /// <summary>
    /// Returns the size of a pixel of the poses, in pixels of the other pictures. Moving parts are small, so half the resolution is enough. If the
    /// whole item moves, it is as sharp as others.
    /// </summary>
    public static int GetCoarseness(Model3D thing) => GetStillSolids(thing).Length == 0 ? 1 : 2;

    /// <summary>Returns a digest of everything that determines how the pictures look.</summary>
    public static string DigestOf(Model3D thing)
    {
        var hasher = new ModelHasher().Add(Renderer.Version, FurnitureRenderer.Version, FurnitureRenderer.RaysPerPixel,
            FurnitureRenderer.HeightScaleOf(thing), (int)thing.Place, thing.Solids.Count, thing.Lamps.Count, GetCoarseness(thing));
        hasher.Add(thing.Solids);
        foreach (var part in thing.MovingParts)
        {
            hasher.Add(part.Poses.Count, part.CastsShadow ? 1 : 0);
            foreach (var pose in part.Poses)
                hasher.Add(pose);
        }
        return hasher.Digest();
    }

    /// <summary>Returns the pictures for each rotation. Empty for items without moving parts.</summary>
    public static IReadOnlyDictionary<int, MovingPartPictures> Get(RenderedFurniture rendered, PictureStore store) =>
        rendered.Model.MovingParts.Count == 0 ? [] : rendered.PicturesByRotation.Keys.ToDictionary(degree => degree, degree =>
        {
            // Each rotation has its own file, because a file with all pictures could exceed the maximum width of an image.
            var pictures = store.Get($"{DigestOf(rendered.Model)}-{degree}", () => Render(rendered.Model, degree), rendered.Model.Name);
            return new MovingPartPictures(pictures["still"], pictures.GetValueOrDefault("lit"),
                [.. rendered.Model.MovingParts.Select((part, i) => part.Poses.Select((_, pose) => pictures[$"{i} {pose}"]).ToList())]);
        });

    /// <summary>Draws the item in several moments of its loop, to check the movement by eye.</summary>
    /// <param name="rays">Rays per pixel, or 0 for those of finished pictures.</param>
    internal static List<SKBitmap> DrawMoments(Model3D thing, int degree, int rays)
    {
        const int count = 16;
        return [.. Enumerable.Range(0, count).Select(i => thing.MovingParts.SelectMany(part =>
                part.Poses[part.Frames.Last(frame => frame.Start <= part.Duration * i / count).Pose]))
            .Select(parts => FurnitureRenderer.CreateRenderer(thing, [.. GetStillSolids(thing), .. parts], degree,
                rays > 0 ? rays : FurnitureRenderer.RaysPerPixel).Draw().Bitmap)];
    }

    static SolidBody[] GetStillSolids(Model3D thing) => [.. thing.Solids.Except(thing.MovingParts.SelectMany(static part => part.Rest))];

    static Dictionary<string, Picture> Render(Model3D thing, int degree)
    {
        var still = GetStillSolids(thing);
        SolidBody[] parts = [.. thing.MovingParts.Where(static part => part.CastsShadow).SelectMany(static part => part.Rest)];
        var pictures = new Dictionary<string, Picture> { ["still"] = Draw(still, lampsOn: false, shading: parts) };
        if (thing.Lamps.Count > 0)
            pictures["lit"] = Draw(still, lampsOn: true, shading: parts);
        foreach (var (i, part) in thing.MovingParts.Index())
            foreach (var (pose, solids) in part.Poses.Index())
            {
                var picture = Draw(solids, lampsOn: thing.Lamps.Count > 0, hiding: still);
                pictures[$"{i} {pose}"] = GetCoarseness(thing) == 1 ? picture : Halve(picture);
            }
        return pictures;

        Picture Draw(
            IReadOnlyList<SolidBody> solids, bool lampsOn, IReadOnlyList<SolidBody>? hiding = null, IReadOnlyList<SolidBody>? shading = null) =>
            // If the whole item moves, nothing is left of it.
            solids.Count == 0 ? new(new SKBitmap(2, 2), default)
                : FurnitureRenderer.CreateRenderer(thing, solids, degree, hiding: hiding, shading: shading, lampsOn: lampsOn).Draw();
    }

    static Picture Halve(Picture picture)
    {
        // The item's origin must be between two pixels of the smaller picture. Otherwise, the part would tremble.
        var (left, top) = ((int)picture.Origin.X & 1, (int)picture.Origin.Y & 1);
        var half = new SKBitmap(picture.Bitmap.Info.WithSize((picture.Bitmap.Width + left + 1) / 2, (picture.Bitmap.Height + top + 1) / 2));
        using var canvas = new SKCanvas(half);
        canvas.Scale(.5f);
        canvas.DrawBitmap(picture.Bitmap, left, top, Scaling.Smooth);
        return new(half, new((picture.Origin.X + left) / 2, (picture.Origin.Y + top) / 2));
    }
}
