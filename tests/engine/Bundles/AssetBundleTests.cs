/*
 * Checks that asset bundles load when intact, give null when damaged or missing, and do not keep
 * their file open. The constructor writes a small bundle to a temporary file for each test and
 * remembers its checksum, which the tests pass to LoadFromFile. The damage test overwrites that
 * file, and Dispose deletes it.
 */
using System.IO.Hashing;
using Casolet.Tests;

namespace Casolet.Engine.Tests.Bundles;

public sealed class AssetBundleTests : IDisposable
{
    readonly string path = Path.GetTempFileName();
    readonly uint crc;

    public AssetBundleTests()
    {
        using var picture = new MemoryStream(new Texture(2, 1, [255, 0, 0, 255, 0, 255, 0, 255]).EncodePng());
        var file = new MemoryStream();
        // Broken.png is stored correctly in the bundle but holds no image, so it fails only when
        // it is decoded as a texture.
        AssetBundle.Write(file, "sample",
            [("Art/Icon.png", picture.ToArray()), ("Words.txt", "hello"u8.ToArray()), ("Broken.png", "no picture"u8.ToArray())]);
        File.WriteAllBytes(path, file.ToArray());
        crc = Crc32.HashToUInt32(file.ToArray());
    }

    public void Dispose() => File.Delete(path);

    [Theory]
    [InlineData("another checksum")]
    [InlineData("cut short")]
    [InlineData("one wrong bit")]
    [InlineData("no bundle")]
    [InlineData("empty")]
    public void Damaged_bundle_file_loads_as_null_and_is_not_left_open(string fault)
    {
        var bytes = File.ReadAllBytes(path);
        var expected = crc;
        switch (fault)
        {
            case "another checksum":
                // The file stays intact here, so nothing but the comparison of checksums can
                // reject it.
                expected++;
                break;
            case "cut short":
                // Truncate the file, and give it the right checksum, so that only its length is wrong.
                expected = Crc32.HashToUInt32(bytes = bytes[..^1]);
                break;
            case "one wrong bit":
                // The expected checksum remains that of the intact file, so the changed bit has to
                // show up as a mismatch.
                bytes[^1] ^= 1;
                break;
            case "no bundle":
                // The checksum matches these bytes, so the loader has to notice from the content
                // that they are no bundle. The same goes for the empty file below.
                expected = Crc32.HashToUInt32(bytes = "something else"u8.ToArray());
                break;
            case "empty":
                expected = Crc32.HashToUInt32(bytes = []);
                break;
        }
        File.WriteAllBytes(path, bytes);
        Assert.Null(AssetBundle.LoadFromFile(path, expected));
        // FileShare.None makes this throw if the loader has left the file open.
        File.Open(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None).Dispose();
    }

    [Fact]
    public void Bundle_file_that_another_program_blocks_for_a_moment_is_loaded()
    {
        using var file = new BlockedFiles(path);
        Assert.NotNull(AssetBundle.LoadFromFile(path, crc));
    }

    [Fact]
    public void Missing_bundle_file_loads_as_null() => Assert.Null(AssetBundle.LoadFromFile(path + "x", 0));

    [Fact, ExpectsLoggedError]
    public void Asset_is_loaded_only_once_and_stays_valid_after_its_bundle_is_unloaded()
    {
        var bundle = AssetBundle.LoadFromFile(path, crc)!;
        var icon = bundle.Load<Texture>("Art/Icon.png")!;
        // Case and the kind of slash do not matter in asset names, and both spellings lead to the
        // same cached object.
        Assert.Same(icon, bundle.Load<Texture>(@"art\ICON.png"));
        Assert.Same(icon, bundle.Load<Asset>("Art/Icon.png"));
        // The sprite is a different object, but it wraps the texture that is already loaded.
        Assert.Same(icon, bundle.Load<Sprite>("Art/Icon.png")!.Texture);
        Assert.Null(bundle.Load<SoundClip>("Art/Icon.png"));
        Assert.Null(bundle.Load<Texture>("Broken.png"));
        Assert.Null(bundle.Load<Texture>("Lost.png"));
        bundle.Unload();
        Assert.True(icon.Exists());
        // Words.txt was not loaded before, so after Unload it can no longer be read, while the
        // icon lives on.
        Assert.Null(bundle.Load<TextAsset>("Words.txt"));
        File.Open(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None).Dispose();
    }
}
