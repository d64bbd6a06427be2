using Casolet.Assets;

namespace Casolet.Library.Tests.Assets;

public sealed class ManifestTests
{
    static MainManifest Make()
    {
        var tree = new BundleFileTree();
        tree.manifests.Add(new()
        {
            name = "art_assets",
            crc = 0xFFFFFFFF,
            size = 5_000_000_000,
            embedded = true,
            beforeGame = true,
            dependencies = ["fonts_assets"],
        });
        tree.manifests.Add(new() { name = "room_scenes", isScene = true, beforeCode = true });
        tree.AddTreeNode("Assets/Art/A.png", NodeData.Of("Assets/Art/A.png", "art_assets"), NodeType.File);
        tree.AddTreeNode("Assets/Pages/Main.kiln", NodeData.Of("Assets/Pages/Main.kiln", "room_scenes"), NodeType.Scene);
        tree.AddTreeNode("Assets/Lost.png", NodeData.Of("Assets/Lost.png", "nowhere"), NodeType.File);
        return new("0007") { ManifestTree = tree };
    }

    static MainManifest WriteAndRead(MainManifest manifest)
    {
        var stream = new MemoryStream();
        manifest.ToBytes(new BinaryWriter(stream));
        stream.Position = 0;
        var read = new MainManifest();
        read.FromBytes(new BinaryReader(stream));
        return read;
    }

    [Fact]
    public void Manifest_finds_its_assets_and_scenes_after_it_was_written_and_read()
    {
        var read = WriteAndRead(Make());
        Assert.Equal("0007", read.resourceVersion);
        Assert.Equivalent(Make().ManifestTree!.manifests, read.ManifestTree!.manifests);
        foreach (var path in new[] { @"Assets\Art\A.PNG", "assets/art/a.png", "assets/art/a", "assets/art/a" })
        {
            Assert.True(read.TryGetValueByAssetPathAndVariant(path, 0, out var value), path);
            Assert.Equal(("Assets/Art/A.png", "art_assets"), (value.assetPath, value.manifest.name));
        }
        Assert.True(read.TryGetManifestBySceneNameAndVariant("main", 0, out var group));
        Assert.True(group!.beforeCode);
        Assert.False(read.TryGetManifestByAssetPathAndVariant("assets/lost.png", 0, out _));
        Assert.False(read.ContainsAssetPath(0, "other/art/a.png"));
        Assert.True(read.TryGetManifestByName("room", out var assets, out var scenes));
        Assert.Null(assets);
        Assert.Equal("room_scenes", scenes!.name);
    }

    [Theory]
    [InlineData(0x11u, new uint[] { 0x00, 0x10, 0x11 }, 2)]
    [InlineData(0x21u, new uint[] { 0x00, 0x10, 0x11 }, 0)]
    [InlineData(0x00u, new uint[] { 0x10, 0x00 }, 0)]
    [InlineData(0x11u, new uint[] { 0x10, 0x00 }, 1)]
    [InlineData(0x11u, new uint[] { 0x12 }, -1)]
    public void Best_matching_variant_of_an_asset_is_chosen(uint wanted, uint[] keys, int expected)
    {
        var data = new NodeData();
        foreach (var key in keys)
            data.variants.Add(new(key, new($"{data.variants.Count}", "")));
        Assert.Equal(expected < 0 ? null : $"{expected}", data.TryGetVariantResult(wanted)?.assetPath);
    }

    [Fact]
    public void Damaged_manifest_throws_an_exception_instead_of_appearing_empty()
    {
        var stream = new MemoryStream();
        Make().ToBytes(new BinaryWriter(stream));
        var bytes = stream.ToArray()[..^9];
        var read = new MainManifest();
        read.FromBytes(new BinaryReader(new MemoryStream(bytes)));
        Assert.ThrowsAny<Exception>(() => read.IsTreeManifestValid);
        Assert.ThrowsAny<Exception>(() => read.IsTreeManifestValid);
    }
}
