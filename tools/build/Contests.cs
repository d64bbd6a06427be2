using Casolet.Art;
using Casolet.Content.Contests;
using SkiaSharp;

namespace Casolet.Build;

/// <summary>Creates the pictures of contests, and of the outfits and homes that players vote on before there are other entries.</summary>
sealed class Contests(PictureStore pictures, Workshop workshop)
{
    const string Cards = "Atlas/Vote/ContestTexture/", Entries = "Atlas/Vote/InitVoteImage/";

    const int RibbonWide = 200, BannerWide = 540;

    readonly ContestStudio studio = new(pictures);

    public IEnumerable<Func<IEnumerable<Product>>> Work =>
    [
        .. ContestCards.All.Each(Make),
        .. Guests.Entries.Select((entry, i) => Picture($"Dress{i + 1:D3}", ContestStudio.EntriesDigest, () => studio.DrawEntry(entry))),
        .. Guests.Homes.Select((home, i) => Picture($"House{i + 1:D3}", ContestStudio.DigestOfHome(home), () => studio.DrawHome(home))),
    ];

    /// <summary>Creates the card of a contest, the ribbon for its name, and the banner on the page where players take part.</summary>
    IEnumerable<Product> Make(ContestCard card) =>
    [
        .. Keep(card.Name, ContestStudio.DigestOf(card), () => new(card.Name, studio.DrawCard(card))),
        .. Keep(card.Name + "_1", card.Tone + SceneStudio.GuestsDigest, () =>
            new(card.Tone, Draw(RibbonWide, 160, canvas => Ribbons.Ribbon(canvas, card.Tone, RibbonWide)), new(70, 0, 70, 0))),
        .. Keep(card.Name + "_2", "stretched" + card.Tone + SceneStudio.GuestsDigest, () =>
            new(card.Tone, Draw(BannerWide, 184, canvas => Ribbons.Banner(canvas, card.Tone, BannerWide)), new(180, 0, 180, 0))),
    ];

    IEnumerable<Product> Keep(string name, string recipe, Func<AtlasSprite> draw) =>
        workshop.Keep("contest", name + recipe, "contests", Cards + name, () => [draw()]);

    // Each picture has its own texture, because the game shows the whole texture.
    Func<IEnumerable<Product>> Picture(string name, string recipe, Func<SKBitmap> draw) =>
        () => workshop.Keep("contest", name + recipe, "contests", Entries + name, () => [new(name, draw())]);

    static SKBitmap Draw(int wide, int high, Action<SKCanvas> draw)
    {
        var picture = new SKBitmap(wide, high);
        using var canvas = new SKCanvas(picture);
        draw(canvas);
        return picture;
    }
}
