using Casolet.DressUp;
using Casolet.State;

namespace Casolet.Wearers;

/// <summary>Raised when a missing skin has been recreated, so that all objects that show the character load it.</summary>
/// <param name="IsSaved">Whether the skin has been saved to the disk.</param>
public readonly record struct SkinRebakedEvent(NpcSaveType Character, bool IsSaved);

/// <summary>Recreates the missing or damaged skin files of characters from their saved outfits.</summary>
public static class MissingSkinRestorer
{
    static readonly List<NpcSaveType> lost = [];

    /// <summary>False while missing images of the characters' outfits are being created.</summary>
    public static bool IsFinished => lost.Count == 0;

    /// <summary>Starts to create the missing images of a character's outfit.</summary>
    public static void Bake(NpcSaveType character)
    {
        if (lost.Contains(character) || FindChangedOutfit(character) == null)
            return;
        var isFirst = IsFinished;
        lost.AddRange(GetFrontAndBack(character));
        // If skins are already being baked, BakeAll continues with the added ones.
        if (isFirst)
            Coroutines.Run(BakeAll());
    }

    static IEnumerator BakeAll()
    {
        try
        {
            for (; lost.Count > 0; lost.RemoveAt(0))
                yield return Bake(lost[0], FindChangedOutfit(lost[0])!);
        }
        finally
        {
            lost.Clear();
        }
    }

    static IEnumerator Bake(NpcSaveType character, DressUpData outfit)
    {
        var figure = new StageObject($"{character}");
        figure.KeepAcrossPages();
        figure.SetActive(false);
        try
        {
            var dresser = AddDressedCharacter(figure, character, outfit);
            yield return BoneweaveDynamicAtlas.PackSkin(dresser, $"{character}", BoneweaveDynamicAtlas.MaxAtlasSize, true, TextureFormat.Astc4x4);
            Architecture.Current.SendEvent(new SkinRebakedEvent(character, Save($"{character}")));
        }
        finally
        {
            figure.Destroy();
        }
    }

    /// <summary>Adds a character in the given outfit to an inactive object. Pages ignore this character, because it raises no events.</summary>
    public static DressUpSwitchController AddDressedCharacter(StageObject figure, NpcSaveType character, DressUpData outfit)
    {
        var isBehind = character is NpcSaveType.PlayerBack or NpcSaveType.PartnerBack;
        var skeleton = isBehind ? "Boneweave/Main_B/Main_B.skeleton"
            : character is NpcSaveType.PlayerHead or NpcSaveType.PartnerHead ? "Boneweave/Main/Main.skeleton"
            : $"Boneweave/{character}/{character}.skeleton";
        var dresser = figure.Add<HiddenDressUpController>();
        dresser.skeletonRenderer = figure.Add<SkeletonRenderer>();
        dresser.skeletonRenderer.Data = ResourceUtil.LoadAsset<SkeletonData>(skeleton);
        dresser.CreateCustomSkin();
        DressUpNpcController.Dress(dresser, outfit.dressAsset, isBehind);
        return dresser;
    }

    // Saves a skin to the disk. If that fails, the game recreates the skin after the next start.
    static bool Save(string id)
    {
        try
        {
            if (SkinFiles.HasUnwrittenOutfits || !SkinFiles.Own.Write(id))
                return false;
            SkinFiles.Own.CommitNewSkins([id]);
            return true;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The skin of {id} can't be written: {problem.Message}");
            return false;
        }
    }

    // Always bake the front and the back of a character together, so that they show the same outfit.
    static NpcSaveType[] GetFrontAndBack(NpcSaveType character) => character switch
    {
        NpcSaveType.PlayerHead or NpcSaveType.PlayerBack => [NpcSaveType.PlayerHead, NpcSaveType.PlayerBack],
        NpcSaveType.PartnerHead or NpcSaveType.PartnerBack => [NpcSaveType.PartnerHead, NpcSaveType.PartnerBack],
        _ => [character],
    };

    static DressUpData? FindChangedOutfit(NpcSaveType character)
    {
        var game = Architecture.Current;
        var (tables, people, pets) = (game.GetModel<DressUpCacheDataModel>(), game.GetModel<PlayerModel>(), game.GetModel<PetModel>());
        var (worn, atFirst) = character switch
        {
            NpcSaveType.PlayerHead or NpcSaveType.PlayerBack => (people.PlayerDressUpData, tables.dressUpBaseData),
            NpcSaveType.PartnerHead or NpcSaveType.PartnerBack => (people.PartnerDressUpData, tables.dressUpPartnerBaseData),
            _ => (pets.PetsDressUpData.GetValueOrDefault((int)character - DressUpSystem.PetIdToSaveTypeOffset), new()),
        };
        return worn == null || GetItemsAndColors(worn).SetEquals(GetItemsAndColors(atFirst)) ? null : worn;
    }

    static HashSet<(int, string?)> GetItemsAndColors(DressUpData outfit) => [.. outfit.dressAsset.Select(static item => (item.assetId, item.color))];

    /// <summary>Dresses a hidden character without raising events.</summary>
    sealed class HiddenDressUpController : DressUpSwitchController
    {
        protected override void Created() { }

        protected override void OnCachedBoneweaveInfoUpdated() { }
    }
}
