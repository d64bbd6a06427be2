using System.Collections.Concurrent;
using Casolet.Content.Households;
using Casolet.Content.People;
using Casolet.Content.Scenes;
using Casolet.Content.Things;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Draws photos of the town's residents and of their homes, as the game's own cameras would take them.</summary>
public sealed class NeighbourStudio
{
    /// <summary>Increase these when the code draws the same photo differently, so that all photos are drawn again.</summary>
    const int Version = 1, VersionOfClothes = 2;

    public const int HomeSide = 640, Wide = 600, High = 800;

    // Layout of the game's dress-up page in pixels: visible width, first visible row, and position of the feet. Size is the scale of figures.
    const float Shown = 885, FirstLine = 240, Feet = 1112, Size = 1.03f;

    static readonly Figure body = FigureList.All.First(static figure => figure.Name == FigureList.Dressable);

    static readonly Lazy<string> around = new(static () => $"{Version} {HomeSide} {Surroundings.Digest} {SiteStudio.Digest}");

    readonly PictureStore store;
    readonly RoomPicture rooms;
    readonly ConcurrentDictionary<Thing, Rendered> things = [];

    public NeighbourStudio(PictureStore pictures)
    {
        // Many photos use the same pictures, so keep these in memory. Homes are small on photos, so half-size pictures are enough.
        store = pictures.Remembering();
        var furniture = pictures.Remembering(scale: .5f);
        rooms = new(thing => things.GetOrAdd(thing, _ => Rendered.Get(thing, furniture)), pictures, furniture);
    }

    /// <summary>Returns a digest of everything that is visible on the photo of a home.</summary>
    public static string DigestOfHome(Neighbour one) => string.Join(' ', [around.Value, .. one.Rooms.Select(RoomPicture.DigestOf)]);

    /// <summary>Returns a digest of everything that is visible on the photo of a resident.</summary>
    public static string DigestOfOutfit(Neighbour one) => string.Join(' ',
    [
        Version, VersionOfClothes, SceneStudio.Digest, SceneStudio.DigestOf(body), body.Motions, one.Pose, one.Behind, one.Skin,
        .. one.Clothes.Select(static worn => $"{SceneStudio.DigestOf(worn.Piece)} {worn.Dye ?? worn.Piece.Color}"),
    ]);

    public SKBitmap DrawHome(Neighbour one) => rooms.DrawPhoto(one.Rooms, HomeSide);

    /// <summary>Draws a photo of the whole figure in portrait format. Figures always have the same position.</summary>
    public SKBitmap DrawOutfit(Neighbour one)
    {
        var skin = Wearables.Skins[one.Skin];
        return DrawOnStage(one.Behind, store, canvas => new PosedFigure(body, store).Draw(canvas, one.Pose.Motion, one.Pose.Time, _ => skin,
            [.. one.Clothes.Select(worn => (ClothesStudio.Pictures(worn.Piece, store), worn.Dye ?? worn.Piece.Color))]));
    }

    /// <param name="draw">Draws the figure. The origin of the canvas is between the feet, and its scale is that of figures.</param>
    internal static SKBitmap DrawOnStage(string behind, PictureStore store, Action<SKCanvas> draw)
    {
        var photo = new SKBitmap(Wide, High);
        using var canvas = new SKCanvas(photo);
        var background = SceneStudio.Get(SceneList.Backgrounds.First(scene => scene.Name == behind), store);
        canvas.Scale(Wide / Shown);
        canvas.Translate((Shown - background.Width) / 2, 0);
        canvas.DrawBitmap(background, 0, -FirstLine, Scaling.Smooth);
        canvas.Translate(background.Width / 2f, Feet);
        canvas.Scale(Size);
        draw(canvas);
        return photo;
    }
}
