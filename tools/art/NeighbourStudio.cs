using System.Collections.Concurrent;
using Casolet.Content.Households;
using Casolet.Content.People;
using Casolet.Content.Scenes;
using Casolet.Content.Things;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Photographs those who live in the town, and their homes, as the game's own cameras do it.</summary>
public sealed class NeighbourStudio
{
    /// <summary>Goes up whenever the same people come out looking different.</summary>
    const int Version = 1, VersionOfClothes = 2;

    public const int HomeSide = 640, Wide = 600, High = 800;

    // On the dress-up page: what the photo shows, and how large people stand on the stage.
    const float Shown = 885, FirstLine = 240, Feet = 1112, Size = 1.03f;

    static readonly Figure body = FigureList.All.First(static figure => figure.Name == FigureList.Dressable);

    static readonly Lazy<string> around = new(static () => $"{Version} {HomeSide} {Surroundings.Digest} {SiteStudio.Digest}");

    readonly PictureStore store;
    readonly RoomPicture rooms;
    readonly ConcurrentDictionary<Thing, Rendered> things = [];

    public NeighbourStudio(PictureStore pictures)
    {
        // What one needs, others need as well. Homes are small on their photos.
        store = pictures.Remembering();
        var furniture = pictures.Remembering(scale: .5f);
        rooms = new(thing => things.GetOrAdd(thing, _ => Rendered.Get(thing, furniture)), pictures, furniture);
    }

    /// <summary>Stands for all that the photo of a home shows.</summary>
    public static string DigestOfHome(Neighbour one) => string.Join(' ', [around.Value, .. one.Rooms.Select(RoomPicture.DigestOf)]);

    /// <summary>The same for the photo of its owner.</summary>
    public static string DigestOfOutfit(Neighbour one) => string.Join(' ',
    [
        Version, VersionOfClothes, SceneStudio.Digest, SceneStudio.DigestOf(body), body.Motions, one.Pose, one.Behind, one.Skin,
        .. one.Clothes.Select(static worn => $"{SceneStudio.DigestOf(worn.Piece)} {worn.Dye ?? worn.Piece.Color}"),
    ]);

    public SKBitmap DrawHome(Neighbour one) => rooms.DrawPhoto(one.Rooms, HomeSide);

    /// <summary>Upright, the whole figure, always at the same place.</summary>
    public SKBitmap DrawOutfit(Neighbour one)
    {
        var skin = Wearables.Skins[one.Skin];
        return DrawOnStage(one.Behind, store, canvas => new PosedFigure(body, store).Draw(canvas, one.Pose.Motion, one.Pose.Time, _ => skin,
            [.. one.Clothes.Select(worn => (ClothesStudio.Pictures(worn.Piece, store), worn.Dye ?? worn.Piece.Color))]));
    }

    /// <param name="draw">Gets a canvas whose zero point lies between the feet, at the size of figures.</param>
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
