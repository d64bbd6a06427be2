using Casolet.Assets;
using Casolet.Core;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Widgets;

namespace Casolet.Game.Tests.Content;

public sealed class StartingRoomTests : IDisposable
{
    readonly Func<Type, string, Asset?> before = Engine.Assets.Source;
    readonly List<AssetBundle> bundles = [];
    readonly MainManifest manifest = new();

    public StartingRoomTests()
    {
        manifest.FromBytes(new BinaryReader(File.OpenRead(Path.Combine(Constants.PackFolderPath, Constants.MAIN_MANIFEST_NAME))));
        foreach (var group in manifest.ManifestTree!.manifests.Where(AssetBundleUtility.IsPacked))
            bundles.Add(AssetBundle.LoadFromFile(Path.Combine(Constants.PackFolderPath, AssetBundleUtility.GetFileName(group)), group.crc)!);
        Engine.Assets.Source = Load;
    }

    public void Dispose()
    {
        Engine.Assets.Source = before;
        bundles.ForEach(static bundle => bundle.Unload());
    }

    Asset? Load(Type type, string path) => manifest.TryGetValueByAssetPathAndVariant("Assets/Casolet/" + path, 0, out var found)
        ? bundles.Find(bundle => bundle.Name == found.manifest.name)!.Load(type, found.assetPath)
        : null;

    [Fact]
    public void All_items_in_the_starting_room_have_sprites_and_do_not_overlap()
    {
        var room = Engine.Assets.Load<TextAsset>("MatchTaskSaveData/Room1.bytes")!.Bytes.DeserializeToDecorRoomBinaryObject();
        Assert.NotNull(Engine.Assets.Load<DynamicTexture>(room.WallLeftBinaryObject!.WallpaperAssetPath! + ".dyn")!.RectAt(0));
        Check(room.FloorBinaryObject!.ItemData!, 88, 88, 88, 88);
        Check(room.CarpetBinaryObject!.ItemData!, 88, 88, 88, 88);
        Check(room.WallRightBinaryObject!.ItemData!, 0, 0, 88, 64);
        Check(room.WallLeftBinaryObject!.ItemData!, 0, 0, 64, 88);
    }

    static void Check(List<PutItemBinaryObject> items, int x, int y, int width, int height)
    {
        Assert.NotEmpty(items);
        var taken = new Dictionary<(int, int), string>();
        foreach (var item in items)
        {
            var asset = Engine.Assets.Load<IsoObjectAsset>(item.ScriptObjectPath!)!;
            var data = asset.GetRotationData(item.Degree);
            Assert.NotNull(data.normalSprite);
            var size = item.NowState switch
            {
                NowState.OnRightWall => (X: data.size.X, Y: data.size.Z),
                NowState.OnLeftWall => (X: data.size.Z, Y: data.size.Y),
                _ => (X: data.size.Y, Y: data.size.X),
            };
            for (var i = item.IndexX; i < item.IndexX + size.X; i++)
                for (var j = item.IndexY; j < item.IndexY + size.Y; j++)
                {
                    Assert.True(i >= x && j >= y && i < x + width && j < y + height, $"{asset.Name} extends beyond the room at {i},{j}");
                    Assert.True(taken.TryAdd((i, j), asset.Name), $"{asset.Name} stands on {taken[(i, j)]} at {i},{j}");
                }
            if (item.Children is { Count: > 0 } children)
                Check(children, item.IndexX + data.size.Z, item.IndexY + data.size.Z, size.X, size.Y);
        }
    }
}
