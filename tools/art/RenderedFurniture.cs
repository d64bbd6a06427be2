using System.Runtime.CompilerServices;
using Casolet.Content.Things;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>A piece of furniture with its pictures. Rotations that look the same share a picture: see <see cref="GetDistinctRotations"/>.</summary>
/// <param name="Digest">A digest of everything that determines how the pictures look.</param>
public sealed record RenderedFurniture(Model3D Model, string Digest, IReadOnlyDictionary<int, RotationPictures> PicturesByRotation, SKBitmap Icon)
{
    /// <summary>The resolution of pictures, in pixels per world unit. Shadows have half this resolution.</summary>
    public const int PixelsPerUnit = 200;

    /// <summary>The pictures of the item after the player has rotated it by the given number of quarter turns.</summary>
    public RotationPictures this[int degree] => PicturesByRotation[GetPictureRotation(degree)];

    /// <summary>Returns the rotation whose picture is shown for the given rotation. Rotations that look the same share a picture.</summary>
    public int GetPictureRotation(int degree) =>
        PicturesByRotation.ContainsKey(degree) ? degree : degree == 1 && PicturesByRotation.ContainsKey(3) ? 3 : 0;

    /// <summary>
    /// Returns the rotations that need their own pictures, in quarter turns. Items on walls need one for each wall, and round items only one.
    /// Lamps never show their back, because the game switches off the light of items that do.
    /// </summary>
    public static int[] GetDistinctRotations(Model3D thing) => thing switch
    {
        { Place: Place.Wall } => [0, 3],
        { Round: true } => [0],
        { SubTab: SubTab.Lamp } => [0, 3],
        _ => [0, 1, 2, 3],
    };

    static readonly ConditionalWeakTable<Model3D, string> digests = [];

    public static string DigestOf(Model3D thing) => digests.GetValue(thing, ComputeDigest);

    static string ComputeDigest(Model3D thing)
    {
        var hasher = new ModelHasher();
        if (thing.Lamps.Count > 0)
            hasher.Add(Renderer.LampLight.X, Renderer.LampLight.Y, Renderer.LampLight.Z);
        return hasher
            .Add(Renderer.Version, FurnitureRenderer.Version, FurnitureRenderer.RaysPerPixel,
                FurnitureRenderer.HeightScaleOf(thing), (int)thing.Place, thing.Lamps.Count)
            .Add([.. GetDistinctRotations(thing).Select(d => (double)d)])
            .Add(thing.Solids)
            .Add(thing.AtNight?.Solids ?? [])
            .Digest();
    }

    public static RenderedFurniture Get(Model3D thing, PictureStore store)
    {
        var digest = DigestOf(thing);
        var pictures = store.Get(digest, () => ToPictures(Render(thing, digest)), thing.Name);
        var turns = GetDistinctRotations(thing).ToDictionary(d => d,
            d => new RotationPictures(pictures[$"{d}"], pictures[$"{d} {PictureStore.ShadowSuffix}"], pictures.GetValueOrDefault($"{d} lit")));
        return new(thing, digest, turns, pictures["icon"].Bitmap);
    }

    internal static RenderedFurniture Render(Model3D thing, string digest, int rays = FurnitureRenderer.RaysPerPixel)
    {
        var degrees = GetDistinctRotations(thing);
        var taken = new RotationPictures[degrees.Length];
        Parallel.For(0, degrees.Length, i => taken[i] = FurnitureRenderer.Render(thing, degrees[i], rays));
        var turns = degrees.Index().ToDictionary(d => d.Item, d => taken[d.Index]);
        return new(thing, digest, turns, FurnitureRenderer.RenderIcon(thing, turns[0].Picture, rays));
    }

    static Dictionary<string, Picture> ToPictures(RenderedFurniture made)
    {
        var pictures = new Dictionary<string, Picture> { ["icon"] = new(made.Icon, default) };
        foreach (var (degree, turn) in made.PicturesByRotation)
        {
            pictures[$"{degree}"] = turn.Picture;
            pictures[$"{degree} {PictureStore.ShadowSuffix}"] = turn.Shadow;
            if (turn.Lit is { } lit)
                pictures[$"{degree} lit"] = lit;
        }
        return pictures;
    }
}
