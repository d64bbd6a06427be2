using System.Collections;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Wearers;

/// <summary>A skin was lost and is there again: whoever shows the wearer puts it on.</summary>
/// <param name="IsKept">It is also on the disk.</param>
public readonly record struct SkinMadeAnew(NpcSaveType Wearer, bool IsKept);

/// <summary>Bakes skins anew that are missing or can't be used, from the outfits that were saved.</summary>
public static class LostSkins
{
    static readonly List<NpcSaveType> lost = [];

    /// <summary>Pages wait for it, so that nobody is seen in what they don't wear.</summary>
    public static bool AreMade => lost.Count == 0;

    /// <summary>Does nothing for somebody who wears what comes with the game.</summary>
    public static void Make(NpcSaveType wearer)
    {
        if (lost.Contains(wearer) || OutfitOf(wearer) == null)
            return;
        var isFirst = AreMade;
        lost.AddRange(SidesOf(wearer));
        // One after the other: they are written to the same folder.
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

    // Only what is written stays: the next start makes the others, from what it finds.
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

    // Nobody is to turn round in other clothes.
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

    /// <summary>Nobody waits for it to be dressed.</summary>
    sealed class Dresser : DressUpSwitchController
    {
        protected override void Created() { }

        protected override void OnCachedBoneweaveInfoUpdated() { }
    }
}
