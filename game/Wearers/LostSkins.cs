using System.Collections;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Wearers;

/// <summary>Raised when a missing skin has been baked again. Objects that show the character then load it.</summary>
/// <param name="IsKept">Whether the skin has been saved to the disk.</param>
public readonly record struct SkinMadeAnew(NpcSaveType Wearer, bool IsKept);

/// <summary>Bakes missing or damaged skins again, from the saved outfits.</summary>
public static class LostSkins
{
    static readonly List<NpcSaveType> lost = [];

    /// <summary>Whether all missing skins are baked. Pages wait for this, so that no character appears in the wrong outfit.</summary>
    public static bool AreMade => lost.Count == 0;

    /// <summary>
    /// Bakes the skin of a character again. Does nothing if the character wears its default outfit, whose skin comes with the game.
    /// </summary>
    public static void Make(NpcSaveType wearer)
    {
        if (lost.Contains(wearer) || OutfitOf(wearer) == null)
            return;
        var isFirst = AreMade;
        lost.AddRange(SidesOf(wearer));
        // Bake one skin at a time, because they are written to the same folder.
        if (isFirst)
            Routines.Run(MakeAll());
    }

    static IEnumerator MakeAll()
    {
        try
        {
            for (; lost.Count > 0; lost.RemoveAt(0))
                yield return Make(lost[0], OutfitOf(lost[0])!);
        }
        finally
        {
            lost.Clear();
        }
    }

    static IEnumerator Make(NpcSaveType wearer, DressUpData outfit)
    {
        var isBehind = wearer is NpcSaveType.PlayerBack or NpcSaveType.PartnerBack;
        var skeleton = isBehind ? "Boneweave/Main_B/Main_B.skeleton"
            : wearer is NpcSaveType.PlayerHead or NpcSaveType.PartnerHead ? "Boneweave/Main/Main.skeleton" : $"Boneweave/{wearer}/{wearer}.skeleton";
        var figure = new StageObject($"{wearer}");
        figure.KeepAcrossPages();
        figure.SetActive(false);
        try
        {
            var dresser = figure.Add<Dresser>();
            dresser.skeletonRenderer = figure.Add<SkeletonRenderer>();
            dresser.skeletonRenderer.Data = ResourceUtil.LoadAsset<SkeletonData>(skeleton);
            dresser.UpdateCacheBoneweaveInfo();
            DressUpNpcController.Dress(dresser, outfit.dressAsset, isBehind);
            yield return BoneweaveDynamicAtlas.PackSkin(dresser, $"{wearer}", BoneweaveDynamicAtlas.LargestSide, true, TextureFormat.Astc4x4);
            Architecture.Current.SendEvent(new SkinMadeAnew(wearer, Keep($"{wearer}")));
        }
        finally
        {
            figure.Destroy();
        }
    }

    // Saves a skin to the disk. If that fails, the next start of the game bakes it again from the outfits that are saved by then.
    static bool Keep(string id)
    {
        try
        {
            if (SkinFiles.AreOutfitsWaiting || !SkinFiles.Own.Write(id))
                return false;
            SkinFiles.Own.Commit([id]);
            return true;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The skin of {id} can't be written: {problem.Message}");
            return false;
        }
    }

    // Always bake the front and the back of a character together, so that they show the same outfit.
    static NpcSaveType[] SidesOf(NpcSaveType wearer) => wearer switch
    {
        NpcSaveType.PlayerHead or NpcSaveType.PlayerBack => [NpcSaveType.PlayerHead, NpcSaveType.PlayerBack],
        NpcSaveType.PartnerHead or NpcSaveType.PartnerBack => [NpcSaveType.PartnerHead, NpcSaveType.PartnerBack],
        _ => [wearer],
    };

    static DressUpData? OutfitOf(NpcSaveType wearer)
    {
        var game = Architecture.Current;
        var (tables, people, pets) = (game.GetModel<DressUpCacheDataModel>(), game.GetModel<PlayerModel>(), game.GetModel<PetModel>());
        var (worn, atFirst) = wearer switch
        {
            NpcSaveType.PlayerHead or NpcSaveType.PlayerBack => (people.PlayerDressUpData, tables.dressUpBaseData),
            NpcSaveType.PartnerHead or NpcSaveType.PartnerBack => (people.PartnerDressUpData, tables.dressUpPartnerBaseData),
            _ => (pets.PetsDressUpData.GetValueOrDefault((int)wearer - DressUpSystem.FirstPetWearer), new()),
        };
        return worn == null || Pieces(worn).SetEquals(Pieces(atFirst)) ? null : worn;
    }

    static HashSet<(int, string?)> Pieces(DressUpData outfit) => [.. outfit.dressAsset.Select(static item => (item.assetId, item.color))];

    /// <summary>Dresses a hidden figure. It raises no events, so no page reacts to it or waits for it.</summary>
    sealed class Dresser : DressUpSwitchController
    {
        protected override void Created() { }

        protected override void OnCachedBoneweaveInfoUpdated() { }
    }
}
