using System.Collections;
using Casolet.Engine;

namespace Casolet.Wearers;

/// <summary>Puts a baked skin on a figure: from the player's folder, from the game's own assets, or from bytes that somebody sent.</summary>
public abstract class DynamicAtlasLoader : BaseStagehandBehaviourController
{
    enum Result { Failed, NotWorn, Worn }

    /// <summary>Whose skin it is: the name of its files, and of what is known already.</summary>
    public string id = "";

    /// <summary>Draws the skin; a copy of it gets the texture.</summary>
    public Material? material;

    /// <summary>The wearer's number, see <see cref="NpcSaveType"/>.</summary>
    public int mIntId;

    /// <summary>
    /// Whether a skin that is known already is taken before any file, and the answer says whether the figure wears it. Else the answer
    /// only says that there was something to read.
    /// </summary>
    protected virtual bool IsExact => false;

    protected abstract ISkeletonHost? Host { get; }

    public void InitId(string id, int intId) => (this.id, mIntId) = (id, intId);

    protected override IEnumerator? Start()
    {
        if (Host == null)
            yield break;
        yield return Wait.Until(() => Host.IsReady);
        OnSkeletonValid();
    }

    protected virtual void OnSkeletonValid() { }

    /// <param name="saveFolderPath">The player's own folder unless given.</param>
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

    /// <param name="atlas">Stays the caller's.</param>
    public virtual bool LoadSkinFromAsset(TextAsset textAsset, Texture atlas) => Load(() =>
        BoneweaveDynamicAtlas.DeserializeSkinInfo(id, new BinaryReader(new MemoryStream(textAsset.Bytes)), atlas, out var skin)
            ? Wear(skin!)
            : Result.NotWorn);

    public virtual bool LoadSkinFromBytes(byte[] atlasBytes, byte[] infoBytes) =>
        Load(() => Read(new MemoryStream(infoBytes), new MemoryStream(atlasBytes), "", isDownload: false));

    /// <param name="dataVersion">Of the program that baked it.</param>
    protected bool LoadSkinFromBytes(byte[] atlasBytes, byte[] infoBytes, string dataVersion) =>
        Load(() => Read(new MemoryStream(infoBytes), new MemoryStream(atlasBytes), dataVersion, isDownload: true));

    /// <summary>Whether there was a skin of that name already.</summary>
    public bool TryGetAndSetSkin(string id)
    {
        if (!BoneweaveDynamicAtlas.TryGetSkinInfo(id, out var known))
            return false;
        Wear(known!);
        return true;
    }

    bool Load(Func<Result> read)
    {
        try
        {
            if (IsExact && TryGetAndSetSkin(id))
                return true;
            var result = read();
            return IsExact ? result == Result.Worn : result != Result.Failed;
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
            ? Wear(skin!)
            : Result.NotWorn;
    }

    Result Wear(SkinInfo skin) =>
        Host?.Skeleton is { } figure && BoneweaveDynamicAtlas.SetSkin(figure, material, id, skin) ? Result.Worn : Result.NotWorn;
}

/// <summary>For figures of the interface.</summary>
public class SkeletonGraphicDynamicAtlasLoader : DynamicAtlasLoader
{
    public SkeletonGraphic? skeletonGraphic;

    protected override ISkeletonHost? Host => skeletonGraphic;
}

/// <summary>For figures of the world.</summary>
public class SkeletonRendererDynamicAtlasLoader : DynamicAtlasLoader
{
    public SkeletonRenderer? skeletonRenderer;

    protected override ISkeletonHost? Host => skeletonRenderer;
}
