using Casolet.Config;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Widgets;

namespace Casolet.Decor;

/// <summary>Loads the assets of rooms before they are shown, so that their page opens faster.</summary>
public sealed class RoomPreloadSystem : AbstractSystem
{
    /// <summary>Seconds per frame for loading assets. Short enough to keep the loading page animated.</summary>
    const double MaxSecondsPerFrame = .03;

    static readonly WallType[] paperedSurfaces = [WallType.Floor, WallType.LeftWall, WallType.RightWall];

    // The images of the house itself: the edges of its rooms, and the plots and building sites of locked rooms.
    static readonly string[] houseImages = ["Atlas/Casolet/House", "Atlas/Casolet/Plots", "Atlas/Casolet/NextRoom"];

    // The assets of the rooms that will be shown next. They stay in memory until these rooms use them.
    List<Asset?> assets = [];

    // The assets of the player's house and rooms. They stay in memory on all pages.
    List<Asset?> home = [];

    /// <summary>The textures of the assets that were loaded.</summary>
    public IEnumerable<Texture> Textures => assets
        .Select(static asset => asset is DynamicTexture paper ? paper.texture : (asset as IsoObjectAsset)?.zeroDegree.normalSprite?.Texture)
        .OfType<Texture>().Distinct();

    /// <summary>Loads the assets of the given rooms, a few in each frame.</summary>
    public Routine Load(params IEnumerable<DecorRoomBinaryObject> rooms) => Load(assets = [], rooms);

    /// <summary>
    /// Keeps the assets of the player's house and rooms in memory until the next call, because loading them again for each visit takes long.
    /// </summary>
    public Routine KeepHome() => Load(
        home = [.. houseImages.Select(KilnEngineStageObjectExtension.GetDynamicTexture)], this.GetModel<DecorModel>().GetAllRoomData().Values);

    /// <summary>Releases the assets, except those of the player's rooms. Called when the next rooms exist and use them.</summary>
    public void Clear() => assets = [];

    Routine Load(List<Asset?> loaded, IEnumerable<DecorRoomBinaryObject> rooms)
    {
        var open = rooms.Where(static room => room.HasUnlock).ToArray();
        var papers = open.SelectMany(static room => paperedSurfaces.Select(room.GetWallpaperOrFlooringId)).Distinct()
            .Select(this.GetSystem<DecorSystem>().GetPutItemConfig).OfType<PutItemTemplate>().Select(static paper => paper.dataAssetPath);
        var items = open.SelectMany(static room => room.GetAllItems()).Select(PutItem.GetAssetPath).Distinct();
        return Engine.Timer.RunInSlices(
            [
                .. papers.Select(path => (Action)(() => loaded.Add(KilnEngineStageObjectExtension.GetDynamicTexture(path)))),
                .. items.Select(path => (Action)(() => loaded.Add(ResourceUtil.LoadAsset<IsoObjectAsset>(path)))),
            ], MaxSecondsPerFrame);
    }
}
