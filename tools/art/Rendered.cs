using System.Runtime.CompilerServices;
using Casolet.Content.Things;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>A thing with all its pictures, those left out that would look like another: see <see cref="Degrees"/>.</summary>
/// <param name="Digest">Names what the pictures were made from; the same digest, the same pictures.</param>
public sealed record Rendered(Thing Thing, string Digest, IReadOnlyDictionary<int, Turn> Turns, SKBitmap Icon)
{
    /// <summary>How fine the pictures are; shadows are half as fine.</summary>
    public const int PixelsPerUnit = 200;

    /// <summary>The picture for a turn of the game.</summary>
    public Turn this[int degree] => Turns[Shown(degree)];

    /// <summary>The turn whose picture stands for this one.</summary>
    public int Shown(int degree) => Turns.ContainsKey(degree) ? degree : degree == 1 && Thing.Place == Place.Wall ? 3 : 0;

    /// <summary>Quarter turns that look different: a wall only knows its own side, and round things are alike all round.</summary>
    static int[] Degrees(Thing thing) => thing switch
    {
        { Place: Place.Wall } => [0, 3],
        { Round: true } => [0],
        _ => [0, 1, 2, 3],
    };

    static readonly ConditionalWeakTable<Thing, string> digests = [];

    public static string DigestOf(Thing thing) => digests.GetValue(thing, Describe);

    static string Describe(Thing thing)
    {
        var recipe = new Recipe();
        if (thing.Lamps.Count > 0)
            recipe.Add(Renderer.LampLight.X, Renderer.LampLight.Y, Renderer.LampLight.Z);
        return recipe
            .Add(Renderer.Version, Studio.Version, Studio.FinishedRays, Studio.Stretch(thing), (int)thing.Place, thing.Lamps.Count)
            .Add([.. Degrees(thing).Select(d => (double)d)])
            .Add(thing.Solids)
            .Add(thing.AtNight?.Solids ?? [])
            .Digest();
    }

    public static Rendered Get(Thing thing, PictureStore store)
    {
        var digest = DigestOf(thing);
        var pictures = store.Get(digest, () => Named(Make(thing, digest)), thing.Name);
        var turns = Degrees(thing).ToDictionary(d => d,
            d => new Turn(pictures[$"{d}"], pictures[$"{d} {PictureStore.Shadow}"], pictures.GetValueOrDefault($"{d} lit")));
        return new(thing, digest, turns, pictures["icon"].Bitmap);
    }

    internal static Rendered Make(Thing thing, string digest, int rays = Studio.FinishedRays)
    {
        var degrees = Degrees(thing);
        var taken = new Turn[degrees.Length];
        Parallel.For(0, degrees.Length, i => taken[i] = Studio.Take(thing, degrees[i], rays));
        var turns = degrees.Index().ToDictionary(d => d.Item, d => taken[d.Index]);
        return new(thing, digest, turns, Studio.TakeIcon(thing, turns[0].Picture, rays));
    }

    static Dictionary<string, Picture> Named(Rendered made)
    {
        var pictures = new Dictionary<string, Picture> { ["icon"] = new(made.Icon, default) };
        foreach (var (degree, turn) in made.Turns)
        {
            pictures[$"{degree}"] = turn.Picture;
            pictures[$"{degree} {PictureStore.Shadow}"] = turn.Shadow;
            if (turn.Lit is { } lit)
                pictures[$"{degree} lit"] = lit;
        }
        return pictures;
    }
}
