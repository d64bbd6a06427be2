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
        var whole = Draw();
        File.WriteAllBytes(Path.Combine(folder, "card" + end), []);
        Assert.Equal(whole, Draw());
    }

    [Fact]
    public void Half_size_pictures_contain_no_colors_of_other_pictures_in_the_same_file()
    {
        var pictures = new PictureStore(folder).HalfSize.Get("pair", static () =>
        {
            var (white, empty) = (new SKBitmap(29, 29), new SKBitmap(29, 29));
            white.Erase(SKColors.White);
            return new Dictionary<string, Picture> { ["item"] = new(white, default), ["item " + PictureStore.ShadowSuffix] = new(empty, default) };
        });

        Assert.All(pictures["item " + PictureStore.ShadowSuffix].Bitmap.Pixels, static pixel => Assert.Equal(0, pixel.Alpha));
    }

    [Fact]
    public void Image_that_kept_its_name_after_a_change_of_digests_is_found_and_not_deleted()
    {
        Draw();
        File.Move(Path.Combine(folder, "card.json"), Path.Combine(folder, "new digest.json"));
        for (var i = 0; i < 2; i++)
        {
            var store = new PictureStore(folder);
            Assert.Equal(8, store.Get("new digest", static () => throw new InvalidOperationException("The picture is rendered again."))["front"].Bitmap.Width);
            store.KeepOnlyRequestedPictures();
        }
    }

    SKColor Draw() => new PictureStore(folder).Get("card", static () =>
    {
        var bitmap = new SKBitmap(8, 8);
        bitmap.Erase(SKColors.Pink);
        return new Dictionary<string, Picture> { ["front"] = new(bitmap, default) };
    })["front"].Bitmap.GetPixel(4, 4);
}
