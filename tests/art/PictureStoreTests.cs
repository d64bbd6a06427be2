/*
 * Checks how PictureStore keeps pictures in its folder: it must replace emptied files, keep colors
 * of pictures apart, and keep image names stable. xUnit creates a new instance of the class for
 * each test, so each test has its own temporary folder, which Dispose deletes.
 */
using Casolet.Solids;
using SkiaSharp;

namespace Casolet.Art.Tests;

public sealed class PictureStoreTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("pictures").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData(".webp")]
    [InlineData(".json")]
    public void Picture_is_rendered_again_if_its_cached_file_is_empty(string end)
    {
        // The first call fills the cache. The second uses a new store on the same folder, so it
        // can only learn from the files that one of them is empty.
        var whole = Draw();
        File.WriteAllBytes(Path.Combine(folder, "card" + end), []);
        Assert.Equal(whole, Draw());
    }

    [Fact]
    public void Half_size_pictures_contain_no_colors_of_other_pictures_in_the_same_file()
    {
        // The width 29 is odd, so half of it, 14.5, ends within a pixel. Any white that is mixed
        // in across the border would give the empty picture an alpha above 0.
        var pictures = new PictureStore(folder).HalfSize.Get("pair", static () =>
        {
            var (white, empty) = (new SKBitmap(29, 29), new SKBitmap(29, 29));
            white.Erase(SKColors.White);
            return new Dictionary<string, Picture> { ["item"] = new(white, default), ["item " + PictureStore.ShadowSuffix] = new(empty, default) };
        });

        Assert.All(pictures["item " + PictureStore.ShadowSuffix].Bitmap.Pixels, static pixel => Assert.Equal(0, pixel.Alpha));
    }

    [Fact]
    public void Image_keeps_its_name_if_only_the_digest_of_its_sources_changes()
    {
        var drafts = Path.Combine(folder, "drafts");
        // The first round creates old.json and old.webp. The second draws the same pixels under
        // another digest, so only the .json file is replaced. The third repeats that digest, and
        // the image must still survive the cleanup.
        foreach (var digest in (string[])["old", "new", "new"])
        {
            var store = new PictureStore(folder, drafts);
            Draw(store, digest);
            store.KeepOnlyRequestedPictures();
            Assert.Equal([$"{digest}.json", "old.webp"], Directory.GetFiles(folder).Select(Path.GetFileName).Order(StringComparer.Ordinal));
        }
    }

    SKColor Draw() => Draw(new(folder), "card");

    static SKColor Draw(PictureStore store, string digest) => store.Get(digest, static () =>
    {
        var bitmap = new SKBitmap(8, 8);
        bitmap.Erase(SKColors.Pink);
        return new Dictionary<string, Picture> { ["front"] = new(bitmap, default) };
    })["front"].Bitmap.GetPixel(4, 4);
}
