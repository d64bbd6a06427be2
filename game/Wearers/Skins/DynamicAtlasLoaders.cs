namespace Casolet.Wearers;

/// <summary>
/// Loads a baked skin (a character's outfit in a single texture) and applies it to a character. The skin is in the player's folder, in the game's
/// assets or in downloaded data.
/// </summary>
public abstract class DynamicAtlasLoader : BaseStagehandBehaviourController
{
    enum Result { Failed, NotWorn, Worn }

    /// <summary>ID of the skin. This is the name of its files and its key in the cache.</summary>
    public string id = "";

    /// <summary>The material for the skin. A copy of it receives the skin's texture.</summary>
    public Material? material;

    /// <summary>ID of the character, from the enum <see cref="NpcSaveType"/>.</summary>
    public int mIntId;

    /// <summary>If true, a cached skin is used instead of the saved one, and loading fails if the skin doesn't fit the character.</summary>
    protected virtual bool RequiresMatchingSkin => false;

    protected internal abstract ISkeletonHost? Host { get; }

    public void InitId(string id, int intId) => (this.id, mIntId) = (id, intId);

    protected override void Start() => Run(WaitForSkeleton());

    IEnumerator WaitForSkeleton()
    {
        if (Host == null)
            yield break;
        yield return Wait.Until(() => Host.IsReady);
        OnSkeletonValid();
    }

    protected virtual void OnSkeletonValid() { }

    /// <param name="saveFolderPath">Null or empty for the player's folder.</param>
    public virtual bool LoadSkinFromFile(string? saveFolderPath) => Load(() =>
    {
        var folder = string.IsNullOrEmpty(saveFolderPath) ? Application.PersistentDataPath : saveFolderPath;
        var (info, atlas) = (Path.Combine(folder, id + "_skin.bytes"), Path.Combine(folder, id + ".bytes"));
        if (!File.Exists(info) || !File.Exists(atlas))
            return Result.Failed;
        using var infoFile = File.OpenRead(info);
        using var atlasFile = File.OpenRead(atlas);
        return Read(infoFile, atlasFile, "", isDownload: false);
    });

    /// <param name="atlas">The texture of the skin. It isn't destroyed together with the skin.</param>
    public virtual bool LoadSkinFromAsset(TextAsset textAsset, Texture atlas) => Load(() =>
        BoneweaveDynamicAtlas.DeserializeSkinInfo(id, new BinaryReader(new MemoryStream(textAsset.Bytes)), atlas, out var skin)
            ? ApplySkin(skin!)
            : Result.NotWorn);

    public virtual bool LoadSkinFromBytes(byte[] atlasBytes, byte[] infoBytes) =>
        Load(() => Read(new MemoryStream(infoBytes), new MemoryStream(atlasBytes), "", isDownload: false));

    /// <param name="dataVersion">Version of the game that baked the skin.</param>
    protected bool LoadSkinFromBytes(byte[] atlasBytes, byte[] infoBytes, string dataVersion) =>
        Load(() => Read(new MemoryStream(infoBytes), new MemoryStream(atlasBytes), dataVersion, isDownload: true));

    /// <summary>Applies the cached skin with this ID. Returns false if there is none.</summary>
    public bool TryGetAndSetSkin(string id)
    {
        if (!BoneweaveDynamicAtlas.TryGetSkinInfo(id, out var known))
            return false;
        ApplySkin(known!);
        return true;
    }

    bool Load(Func<Result> read)
    {
        try
        {
            if (RequiresMatchingSkin && TryGetAndSetSkin(id))
                return true;
            var result = read();
            return RequiresMatchingSkin ? result == Result.Worn : result != Result.Failed;
        }
        catch (Exception problem)
        {
            this.LogError($"{id}: {problem.Message}");
            return false;
        }
    }

    Result Read(Stream info, Stream atlas, string dataVersion, bool isDownload)
    {
        var isNewVersion = this.SendQuery(new CheckGameAppVersionPackDataIsCpuQuery(dataVersion, !isDownload, mIntId, isDownload));
        return BoneweaveDynamicAtlas.DeserializeSkinInfo(id, new BinaryReader(info), new BinaryReader(atlas), out var skin, isNewVersion)
            ? ApplySkin(skin!)
            : Result.NotWorn;
    }

    Result ApplySkin(SkinInfo skin) =>
        Host?.Skeleton is { } figure && BoneweaveDynamicAtlas.SetSkin(figure, material, id, skin) ? Result.Worn : Result.NotWorn;
}

/// <summary>Loads a baked skin (a character's outfit in a single texture) for a character in the user interface.</summary>
public class SkeletonGraphicDynamicAtlasLoader : DynamicAtlasLoader
{
    public SkeletonGraphic? skeletonGraphic;

    protected internal override ISkeletonHost? Host => skeletonGraphic;
}

/// <summary>Loads a baked skin (a character's outfit in a single texture) for a character in the world.</summary>
public class SkeletonRendererDynamicAtlasLoader : DynamicAtlasLoader
{
    public SkeletonRenderer? skeletonRenderer;

    protected internal override ISkeletonHost? Host => skeletonRenderer;
}
