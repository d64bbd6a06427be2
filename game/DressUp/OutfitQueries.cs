using Casolet.Engine;
using Casolet.Progression;
using Casolet.State;

namespace Casolet.DressUp;

/// <summary>What the person who is being dressed wears; null while the page isn't open.</summary>
public sealed class DressUpCurrentChangeDataQuery : Query<DressUpData?>
{
    protected override DressUpData? OnDo() => this.GetSystem<DressUpSystem>().CurrentOutfit;
}

/// <summary>Whether the player is being dressed, not the partner.</summary>
public sealed class DressUpCurrentChangeQuery : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DressUpSystem>().playerDressDataChange;
}

/// <summary>The same, for the buttons with the heads.</summary>
public sealed class DressUpPlayerDressDataChangeValueQuery : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DressUpSystem>().playerDressDataChange;
}

public sealed class UnlockClotheAndCurrentDressQuery(int assetId) : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DressUpSystem>().CurrentOutfit?.dressAsset.Exists(item => item.assetId == assetId) == true;
}

/// <summary>What is worn of a tab: by the pet in its tabs, else by the person who is being dressed.</summary>
public sealed class DressUpGetTabTypeAssetIdQuery(int tabId) : Query<List<int>>
{
    protected override List<int> OnDo()
    {
        var dressing = this.GetSystem<DressUpSystem>();
        var pet = dressing.currentPetId.Value;
        if (pet != 0 && tabId is DressUpTabs.Pets or DressUpTabs.PetOutfits)
        {
            if (dressing.dressUpPetDataClone is not { } outfits)
                return [];
            if (tabId == DressUpTabs.Pets)
                return [pet];
            return outfits.GetValueOrDefault(pet)?.dressAsset is [var first, ..] ? [first.assetId] : [];
        }
        return [.. (dressing.CurrentOutfit?.dressAsset ?? []).Where(item => IsOf(item.belongTabId)).Select(static item => item.assetId)];
    }

    // The list of all things on the face has a number of its own, too.
    bool IsOf(int tab) => tabId is DressUpTabs.FaceAccessories or DressUpTabs.AllFaceAccessories
        ? GameConst.FaceAccessoriesSubTabIntId.Contains(tab)
        : tab == tabId;
}

/// <summary>All that the player and the partner wear, or seem to wear. The pet that is shown, and what it wears, count for both.</summary>
public sealed class EverybodysClothesQuery : Query<(HashSet<int> Player, HashSet<int> Partner)>
{
    protected override (HashSet<int> Player, HashSet<int> Partner) OnDo()
    {
        var dressing = this.GetSystem<DressUpSystem>();
        var pet = dressing.currentPetId.Value;
        int[] ofPet = pet == 0 ? [] : [pet, .. Pieces(dressing.dressUpPetDataClone?.GetValueOrDefault(pet))];
        return ([.. Pieces(dressing.dressUpPlayerDataClone), .. Hairdo(true), .. ofPet],
            [.. Pieces(dressing.dressUpPartnerDataClone), .. Hairdo(false), .. ofPet]);

        int[] Hairdo(bool isPlayer) => dressing.FirstHairdo(isPlayer) is { } seeming ? [seeming.assetId] : [];
    }

    static IEnumerable<int> Pieces(DressUpData? outfit) => (outfit?.dressAsset ?? []).Select(static item => item.assetId);
}

/// <summary>Whether there is something to take off.</summary>
public sealed class DressUpDeleteChangeQuery : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DressUpSystem>().CanDelete();
}

/// <summary>What a piece shows in each of its places.</summary>
public sealed class DressUpConversionDataQuery(DressUpSystemInfo? item, bool isPlayer) : Query<List<DressUpChangeData>>
{
    protected override List<DressUpChangeData> OnDo() => this.GetSystem<DressUpSystem>().ConversionDressUpData(item, isPlayer);
}

/// <summary>Whether one can choose whom to dress: not for a contest, nor before the partner has come.</summary>
public sealed class DressUpSelectShowQuery : Query<bool>
{
    protected override bool OnDo() =>
        this.GetSystem<GameSystem>().EnterSceneSource != EnterSceneSource.Vote
        && this.GetSystem<UnlockedItemSystem>().IsUnlockedCharacter(GameCharacterName.Follower);
}

/// <summary>Outfits are shown to others only when the player has come back home once.</summary>
public sealed class DressCanUpDataQuery : Query<bool>
{
    protected override bool OnDo() => this.GetModel<GameModel>().BackMainSceneCount > 0;
}

/// <summary>The saved outfits, under the names by which a visit finds them. The player's own name stays here: nobody shows it there.</summary>
public sealed class DressUpBytesDataQuery : Query<Dictionary<string, byte[]>>
{
    protected override Dictionary<string, byte[]> OnDo()
    {
        var player = this.GetModel<PlayerModel>().ToBytes().DeserializeToPlayerModelBinaryObject();
        player.MainPlayerName = "";
        return new()
        {
            ["PlayerDressUpModel"] = player.SerializeFast(),
            ["PetDressUpModel"] = this.GetModel<PetModel>().ToBytes(),
        };
    }
}

/// <summary>What the player wears, for analytics.</summary>
public sealed class DressUpPlayerBvJsonQuery : Query<string>
{
    protected override string OnDo() => this.GetSystem<DressUpSystem>().dressUpPlayerDataClone?.dressAsset is { Count: > 0 } worn
        ? DressUpBvJsonData.Write(worn.Select(static item => new DressUpBvJsonData("1", $"{item.belongTabId}", $"{item.assetId}", item.color, "")))
        : "";
}

/// <summary>Whether this version of the game has a piece that somebody else wears.</summary>
public sealed class DressUpCheckHasAssetQuery(DressUpSystem? dressing, int tabId, int assetId) : Query<bool>
{
    protected override bool OnDo() => dressing?.dressUpCacheDataModel.dressUpSlotAssetIdDic.GetValueOrDefault(tabId)?.Contains(assetId) == true;
}
