/*
 * Covers the helpers for references to assets, which are an ID, a path or both, and for encrypted
 * files. The tests call static methods without shared state, so their order doesn't matter.
 */
using System.Text;
using Casolet.Assets;

namespace Casolet.Library.Tests.Assets;

public sealed class AssetReferenceTests
{
    /// <summary>
    /// The mixed case matters: the ID also serves as a key below, and its lower-case form has to
    /// count as a different key.
    /// </summary>
    const string Id = "0123456789abcdef0123456789ABCDEF";

    [Theory]
    [InlineData($"&{Id}&Assets/a.png", "", PathState.Normal, Id, "Assets/a.png")]
    [InlineData(Id, "Assets/Game", PathState.Normal, Id, "")]
    [InlineData("a.png", "", PathState.Normal, "", "a.png")]
    [InlineData("a", "", PathState.ContentError, "a", "")]
    [InlineData("", "", PathState.ContentEmpty, "", "")]
    [InlineData("a.png", "Game/", PathState.PrefixError, "", "a.png")]
    public void Asset_reference_can_contain_an_id_a_path_or_both(string content, string prefix, PathState state, string id, string path)
    {
        Assert.Equal(state, PathAttributeTools.RefreshContent(content, prefix));
        // Splitting works independently of the state: "a" is a ContentError but still comes back
        // as an ID, and a path with the wrong prefix is still returned.
        PathAttributeTools.SplitContent(content, out var foundId, out var foundPath);
        Assert.Equal((id, path), (foundId, foundPath));
    }

    [Fact]
    public void Path_prefix_gets_a_trailing_slash_and_can_be_removed_from_a_path()
    {
        var prefix = new PathToObjectAttribute("Assets/Game").prefixStr;
        Assert.Equal("a.png", PathAttributeTools.GetPathWithoutPrefix(PathAttributeTools.GetPathByPrefix("a.png", prefix), prefix));
        Assert.Equal("Assets/Game/", prefix);
    }

    [Fact]
    public void Encrypted_data_can_be_decrypted_only_with_its_key_and_plain_data_stays_unchanged()
    {
        var plain = Encoding.UTF8.GetBytes(new string('a', 1000));
        var scrambled = BinaryFileEncryptHelper.EncryptData(plain, Id);
        // The encrypted data is three bytes longer than the plain data, and the flag is found at
        // position 1000, right behind the 1000 bytes of content.
        Assert.Equal((1003, true), (scrambled.Length, BinaryFileEncryptHelper.IsMatchingFlag(scrambled, 1000)));
        // The plain data repeats a single byte. Combining it with a repeated key of 32 characters
        // would give at most 32 different values, so 100 rules out such a simple pattern.
        Assert.InRange(scrambled.Distinct().Count(), 100, 256);
        Assert.Equal(plain, BinaryFileEncryptHelper.DecryptData(scrambled, Id));
        // A wrong key causes no exception, only different bytes.
        Assert.NotEqual(plain, BinaryFileEncryptHelper.DecryptData(scrambled, Id.ToLowerInvariant()));
        // Data without the flag is returned as the same array, not as a copy.
        Assert.Same(plain, BinaryFileEncryptHelper.DecryptData(plain, Id));
        Assert.Throws<ArgumentException>(() => BinaryFileEncryptHelper.EncryptData(plain, "short"));
    }
}
