using Casolet.Content.Contests;
using Casolet.Content.Scenes;
using Casolet.Content.Things;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Takes the pictures of contests, and those that are voted on first.</summary>
public sealed class ContestStudio(PictureStore store)
{
    /// <summary>Goes up whenever the same contests come out looking different.</summary>
    const int Version = 1;

    public static string EntriesDigest => $"{Version} {SceneStudio.GuestsDigest}{SceneStudio.Digest}";

    public static string HomesDigest => $"{Version} " + string.Join(' ', Guests.Homes.Select(static home => RoomPicture.DigestOf(RoomOf(home))));

    public static string DigestOf(ContestCard card) => card.Room == null ? card.Name + EntriesDigest : $"{Version} {card.Tone} {card.Veil} {RoomPicture.DigestOf(RoomOf(card.Room))}";

    public SKBitmap DrawCard(ContestCard contest) => Draw(ContestPictures.CardWide + 2 * ContestPictures.Air, ContestPictures.CardHigh + ContestPictures.Above + 2 * ContestPictures.Air,
        canvas => ContestPictures.DrawCard(canvas, contest, contest.Room == null ? PlaceOf(contest.Place!) : DrawRoom(contest.Room)));

    public SKBitmap DrawEntry((Guest Guest, string Place) entry) =>
        Draw(ContestPictures.EntryWide, ContestPictures.EntryHigh, canvas => ContestPictures.DrawEntry(canvas, entry.Guest, PlaceOf(entry.Place)));

    public SKBitmap DrawHome(string name) => Draw(ContestPictures.HomeSide, ContestPictures.HomeSide, canvas => ContestPictures.DrawHome(canvas, DrawRoom(name)));

    static SKBitmap Draw(int wide, int high, Action<SKCanvas> draw)
    {
        var picture = new SKBitmap(wide, high);
        using var canvas = new SKCanvas(picture);
        draw(canvas);
        return picture;
    }

    static RoomPlan RoomOf(string name) => Catalogue.Rooms.Single(room => room.Name == name);

    SKBitmap DrawRoom(string name) => new RoomPicture(thing => Rendered.Get(thing, store), store).DrawAlone(RoomOf(name)).Bitmap;

    SKBitmap PlaceOf(string name) => SceneStudio.Get(SceneList.Backgrounds.Single(scene => scene.Name == name), store);
}
