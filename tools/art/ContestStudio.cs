using Casolet.Content.Contests;
using Casolet.Content.Scenes;
using Casolet.Content.Things;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Takes the pictures of contests, and those that are voted on first, as neighbours are photographed.</summary>
public sealed class ContestStudio(PictureStore store)
{
    /// <summary>Goes up whenever the same contests come out looking different.</summary>
    const int Version = 2;

    /// <summary>What guests take at most, in the measures of figures, and how fine they are drawn.</summary>
    const float Reach = 380, Height = 1150, Below = 40, Fine = .72f;

    readonly Lazy<IReadOnlyDictionary<string, Picture>> guests = new(() => store.Get($"ContestGuests-{SceneStudio.GuestsDigest}", static () =>
        Guests.Entries.Select(static entry => entry.Guest).Concat(ContestCards.All.Select(static card => card.Guest).OfType<Guest>())
            .AsParallel().ToDictionary(static guest => guest.Name, Draw)));

    // What is around the rooms is read once for all of them.
    readonly RoomPicture rooms = new(store);

    public static string EntriesDigest => $"{Version} {SceneStudio.GuestsDigest}{SceneStudio.Digest}";

    public static string DigestOfHome(string name) => $"{Version} {Surroundings.Digest} {SiteStudio.Digest} {RoomPicture.DigestOf(RoomOf(name))}";

    public static string DigestOf(ContestCard card) => $"{Version} {card.Tone} {card.Veil} {card.Place} "
        + (card.Room == null ? EntriesDigest : RoomPicture.DigestOfAlone(RoomOf(card.Room)));

    /// <summary>Whoever keeps pictures keeps these.</summary>
    public void DrawGuests() => _ = guests.Value;

    public SKBitmap DrawCard(ContestCard contest)
    {
        const int wide = ContestPictures.CardWide + 2 * ContestPictures.Air;
        const int high = ContestPictures.CardHigh + ContestPictures.Above + 2 * ContestPictures.Air;
        var place = contest.Room == null ? PlaceOf(contest.Place!) : DrawRoom(contest.Room);
        Action<SKCanvas>? drawGuest = contest.Guest is { } guest ? canvas => Stamp(canvas, guest) : null;
        return Draw(wide, high, canvas => ContestPictures.DrawCard(canvas, contest, place, drawGuest));
    }

    public SKBitmap DrawEntry((Guest Guest, string Place) entry) =>
        NeighbourStudio.DrawOnStage(entry.Place, store, canvas => Stamp(canvas, entry.Guest));

    public SKBitmap DrawHome(string name) => rooms.DrawPhoto([RoomOf(name)], NeighbourStudio.HomeSide);

    static SKBitmap Draw(int wide, int high, Action<SKCanvas> draw)
    {
        var picture = new SKBitmap(wide, high);
        using var canvas = new SKCanvas(picture);
        draw(canvas);
        return picture;
    }

    static Picture Draw(Guest guest) => new(Draw((int)(2 * Reach * Fine), (int)((Height + Below) * Fine), canvas =>
    {
        canvas.Scale(Fine);
        canvas.Translate(Reach, Height);
        guest.Draw(canvas);
    }), default);

    void Stamp(SKCanvas canvas, Guest guest) =>
        canvas.DrawBitmap(guests.Value[guest.Name].Bitmap, SKRect.Create(-Reach, -Height, 2 * Reach, Height + Below), Scaling.Smooth);

    static RoomPlan RoomOf(string name) => Catalogue.Rooms.Single(room => room.Name == name);

    SKBitmap DrawRoom(string name) => rooms.DrawAlone(RoomOf(name)).Bitmap;

    SKBitmap PlaceOf(string name) => SceneStudio.Get(SceneList.Backgrounds.Single(scene => scene.Name == name), store);
}
