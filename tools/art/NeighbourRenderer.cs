using Casolet.Content.Households;
using Casolet.Content.People;
using Casolet.Content.Scenes;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Draws photos of the town's residents and of their homes.</summary>
public sealed class NeighbourRenderer
{
    /// <summary>Increase <c>Version</c> to draw all stored photos again, or <c>ClothesVersion</c> for only the photos of people.</summary>
    const int Version = 2, ClothesVersion = 2;

    public const int HomePhotoSize = 640, Wide = 600, High = 800;

    // Photos of residents have the same layout as the game's dress-up page. Lengths are in pixels of that page.
    const float VisibleWidth = 885, FirstVisibleRow = 240, FeetY = 1112, FigureScale = 1.03f;

    const float PhotoScale = Wide / VisibleWidth;

    static readonly Figure body = FigureList.All.First(static figure => figure.Name == FigureList.DressableFigureName);

    static readonly Lazy<string> surroundingsDigest = new(static () =>
        $"{Version} {HomePhotoSize} {GardenRenderer.ModelDigest} {LockedRoomRenderer.ModelDigest}");

    readonly PictureStore store;
    readonly RoomRenderer rooms;

    public NeighbourRenderer(PictureStore pictures) => (store, rooms) = (CreateStore(pictures), new(pictures, pictures.HalfSize));

    /// <summary>Returns a store with the pictures of people and backgrounds at the size that they have in photos.</summary>
    internal static PictureStore CreateStore(PictureStore pictures) => pictures.CreateCachingStore(PhotoScale);

    /// <summary>Returns a digest of everything that is visible in the photo of a home.</summary>
    public static string DigestOfHome(Neighbour neighbour) =>
        string.Join(' ', [surroundingsDigest.Value, .. neighbour.Rooms.Select(RoomRenderer.DigestOf)]);

    /// <summary>Returns a text that changes whenever the photo of the neighbour's outfit has to be drawn again.</summary>
    public static string DigestOfOutfit(Neighbour neighbour) => string.Join(' ',
    [
        Version, ClothesVersion, SceneRenderer.SourceDigest, SceneRenderer.DigestOf(body), body.MotionsText,
        neighbour.Pose, neighbour.PortraitBackground, neighbour.Skin,
        .. neighbour.Clothes.Select(static worn => $"{SceneRenderer.DigestOf(worn.Piece)} {worn.Dye ?? worn.Piece.Color}"),
    ]);

    public SKBitmap DrawHome(Neighbour neighbour) => rooms.DrawPhoto(neighbour.Rooms, HomePhotoSize);

    /// <summary>Draws a full-length photo of a resident in portrait format. All residents stand at the same position.</summary>
    public SKBitmap DrawOutfit(Neighbour neighbour)
    {
        var skin = Wearables.SkinColors[neighbour.Skin];
        return DrawOnBackground(neighbour.PortraitBackground, store, canvas => new PosedFigure(body, store).Draw(canvas, neighbour.Pose.Motion,
            neighbour.Pose.Time, _ => skin,
            [.. neighbour.Clothes.Select(worn => (ClothesRenderer.GetPictures(worn.Piece, store), worn.Dye ?? worn.Piece.Color))]));
    }

    /// <param name="store">Contains the background at the size that <see cref="CreateStore"/> uses.</param>
    /// <param name="draw">Draws the character at its original size, with the feet at the origin of the canvas.</param>
    internal static SKBitmap DrawOnBackground(string behind, PictureStore store, Action<SKCanvas> draw) => Bitmaps.Draw(Wide, High, canvas =>
    {
        var background = SceneRenderer.Get(SceneList.Backgrounds.First(scene => scene.Name == behind), store);
        canvas.DrawBitmap(background, (Wide - background.Width) / 2, -FirstVisibleRow * PhotoScale, SKSamplingOptions.Default);
        canvas.Translate(Wide / 2f, FeetY * PhotoScale);
        canvas.Scale(FigureScale * PhotoScale);
        draw(canvas);
    });
}
