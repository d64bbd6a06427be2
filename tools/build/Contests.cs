using Casolet.Art;
using Casolet.Content.Contests;
using SkiaSharp;

namespace Casolet.Build;

/// <summary>Creates the pictures for contests, in which players vote on outfits and homes.</summary>
sealed class Contests(PictureStore pictures, BuildCache cache)
{
    const string CardFolder = "Atlas/Vote/ContestTexture/", EntryFolder = "Atlas/Vote/InitVoteImage/";

    const int RibbonWidth = 200, BannerWidth = 540;

    readonly ContestRenderer renderer = new(pictures);

    public IEnumerable<Func<IEnumerable<BuiltFile>>> Work =>
    [
        .. ContestCards.All.ToSteps(Make),
        .. Guests.Entries.Select((entry, i) => MakePicture($"Dress{i + 1:D3}", ContestRenderer.EntriesDigest, () => renderer.DrawEntry(entry))),
        .. Guests.RoomNames.Select((home, i) => MakePicture($"House{i + 1:D3}", ContestRenderer.DigestOfHome(home), () => renderer.DrawHome(home))),
    ];

    /// <summary>Creates the card of a contest, the ribbon for its name, and the banner on the page where players take part.</summary>
    IEnumerable<BuiltFile> Make(ContestCard card) =>
    [
        .. GetAtlas(card.Name, ContestRenderer.DigestOf(card), () => new(card.Name, renderer.DrawCard(card))),
        .. GetAtlas(card.Name + "_1", card.ColorName + SceneRenderer.GuestsDigest, () =>
            new(card.ColorName, Bitmaps.Draw(RibbonWidth, 160, canvas => ContestRibbons.DrawRibbon(canvas, card.ColorName, RibbonWidth)),
                new(70, 0, 70, 0))),
        .. GetAtlas(card.Name + "_2", "stretched" + card.ColorName + SceneRenderer.GuestsDigest, () =>
            new(card.ColorName, Bitmaps.Draw(BannerWidth, 184, canvas => ContestRibbons.Banner(canvas, card.ColorName, BannerWidth)),
                new(180, 0, 180, 0))),
    ];

    IEnumerable<BuiltFile> GetAtlas(string name, string recipe, Func<AtlasSprite> draw) =>
        cache.GetAtlas("contest", name + recipe, "contests", CardFolder + name, () => [draw()]);

    // Each picture has its own texture, because the game shows whole textures here instead of sprites.
    Func<IEnumerable<BuiltFile>> MakePicture(string name, string recipe, Func<SKBitmap> draw) =>
        () => cache.GetAtlas("contest", name + recipe, "contests", EntryFolder + name, () => [new(name, draw())]);
}
