using Casolet.Content.Contests;
using Casolet.Content.Scenes;
using Casolet.Content.Things;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>Draws the cards of contests, and the first entries that players can vote on. The entries look like photos of neighbours.</summary>
public sealed class ContestStudio(PictureStore store)
{
    /// <summary>Increase this when the code draws the same contest differently, so that all contest pictures are drawn again.</summary>
    const int Version = 2;

    /// <summary>
    /// The size of a guest's picture in figure units, measured from the feet: to each side, upwards
    /// and downwards. <c>Fine</c> is the resolution in pixels per unit.
    /// </summary>
    const float Reach = 380, Height = 1150, Below = 40, Fine = .72f;

    readonly Lazy<IReadOnlyDictionary<string, Picture>> guests = new(() => store.Get($"ContestGuests-{SceneStudio.GuestsDigest}", static () =>
        Guests.Entries.Select(static entry => entry.Guest).Concat(ContestCards.All.Select(static card => card.Guest).OfType<Guest>())
            .AsParallel().ToDictionary(static guest => guest.Name, Draw)));

    // Shared by all pictures, so that the surroundings of the rooms are only loaded once.
    readonly RoomPicture rooms = new(store);

    public static string EntriesDigest => $"{Version} {SceneStudio.GuestsDigest}{SceneStudio.Digest}";

    public static string DigestOfHome(string name) => $"{Version} {Surroundings.Digest} {SiteStudio.Digest} {RoomPicture.DigestOf(RoomOf(name))}";

    public static string DigestOf(ContestCard card) => $"{Version} {card.Tone} {card.Veil} {card.Place} "
        + (card.Room == null ? EntriesDigest : RoomPicture.DigestOfAlone(RoomOf(card.Room)));

    /// <summary>Requests the pictures of all guests, so that <see cref="PictureStore.Keep"/> doesn't delete them.</summary>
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
