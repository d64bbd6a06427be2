using Casolet.Content.Contests;
using Casolet.Content.Scenes;
using Casolet.Content.Things;
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art;

/// <summary>
/// Draws the pictures for contests, in which players vote on outfits and homes: a card for each contest, and the first entries to vote on.
/// </summary>
public sealed class ContestRenderer(PictureStore store)
{
    /// <summary>Increase this after changes to the drawing code, so that all stored contest pictures are drawn again.</summary>
    const int Version = 2;

    /// <summary>The size of a contest guest's picture, measured from the feet. <c>GuestScale</c> converts the values to pixels.</summary>
    const float GuestHalfWidth = 380, GuestHeight = 1150, SpaceBelowFeet = 40, GuestScale = .72f;

    readonly Lazy<IReadOnlyDictionary<string, Picture>> guests = new(() => store.Get($"ContestGuests-{SceneRenderer.GuestsDigest}", static () =>
        Guests.Entries.Select(static entry => entry.Guest).Concat(ContestCards.All.Select(static card => card.Guest).OfType<Guest>())
            .AsParallel().ToDictionary(static guest => guest.Name, Draw)));

    readonly PictureStore photoStore = NeighbourRenderer.CreateStore(store);

    // Shared by all pictures, so that the garden around the rooms is only loaded once.
    readonly RoomRenderer rooms = new(store, store.HalfSize);

    public static string EntriesDigest => $"{Version} {SceneRenderer.GuestsDigest}{SceneRenderer.SourceDigest}";

    public static string DigestOfHome(string name) =>
        $"{Version} {GardenRenderer.ModelDigest} {LockedRoomRenderer.ModelDigest} {RoomRenderer.DigestOf(RoomOf(name))}";

    public static string DigestOf(ContestCard card) =>
        $"{Version} {card.ColorName} {card.OverlayColor} {card.Place} {card.Guest?.Name} {card.IsRaining} "
        + (card.Room == null ? EntriesDigest : RoomRenderer.DigestWithoutGarden(RoomOf(card.Room)));

    /// <summary>Marks the pictures of all contest guests as used, so that the build doesn't delete them.</summary>
    public void RequestGuests() => _ = guests.Value;

    public SKBitmap DrawCard(ContestCard contest)
    {
        const int wide = ContestPictures.CardWidth + 2 * ContestPictures.ShadowMargin;
        const int high = ContestPictures.CardHeight + ContestPictures.Above + 2 * ContestPictures.ShadowMargin;
        var place = contest.Room == null ? GetBackground(contest.Place!) : DrawRoom(contest.Room);
        Action<SKCanvas>? drawGuest = contest.Guest is { } guest ? canvas => DrawGuest(canvas, guest) : null;
        return Bitmaps.Draw(wide, high, canvas => ContestPictures.DrawCard(canvas, contest, place, drawGuest));
    }

    public SKBitmap DrawEntry((Guest Guest, string Place) entry) =>
        NeighbourRenderer.DrawOnBackground(entry.Place, photoStore, canvas => DrawGuest(canvas, entry.Guest));

    public SKBitmap DrawHome(string name) => rooms.DrawPhoto([RoomOf(name)], NeighbourRenderer.HomePhotoSize);

    static Picture Draw(Guest guest) => new(Bitmaps.Draw((int)(2 * GuestHalfWidth * GuestScale), (int)((GuestHeight + SpaceBelowFeet) * GuestScale), canvas =>
    {
        canvas.Scale(GuestScale);
        canvas.Translate(GuestHalfWidth, GuestHeight);
        guest.Draw(canvas);
    }), default);

    void DrawGuest(SKCanvas canvas, Guest guest) =>
        canvas.DrawBitmap(guests.Value[guest.Name].Bitmap,
            SKRect.Create(-GuestHalfWidth, -GuestHeight, 2 * GuestHalfWidth, GuestHeight + SpaceBelowFeet), Scaling.Smooth);

    static RoomPlan RoomOf(string name) => Catalogue.Rooms.Single(room => room.Name == name);

    SKBitmap DrawRoom(string name) => rooms.DrawWithoutGarden(RoomOf(name)).Bitmap;

    SKBitmap GetBackground(string name) => SceneRenderer.Get(SceneList.Backgrounds.Single(scene => scene.Name == name), store);
}
