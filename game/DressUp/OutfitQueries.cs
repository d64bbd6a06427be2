using Casolet.Progression;
using Casolet.State;

namespace Casolet.DressUp;

/// <summary>Query for the clothes of the character that is being dressed. The result is null while the dress-up page isn't open.</summary>
public sealed class DressUpCurrentChangeDataQuery : Query<DressUpData?>
{
    protected override DressUpData? OnDo() => this.GetSystem<DressUpSystem>().CurrentOutfit;
}

/// <summary>Checks whether the player is dressing the main character, not the main character's partner.</summary>
public sealed class DressUpCurrentChangeQuery : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DressUpSystem>().playerDressDataChange;
}

/// <summary>Query that checks who is being dressed: true for the player's own character, false for the partner.</summary>
public sealed class DressUpPlayerDressDataChangeValueQuery : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DressUpSystem>().playerDressDataChange;
}

public sealed class UnlockClotheAndCurrentDressQuery(int assetId) : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DressUpSystem>().CurrentOutfit?.dressAsset.Exists(item => item.assetId == assetId) == true;
}

/// <summary>Query for the ids of the items from a catalogue tab that are currently worn. For the tab with pets, returns the displayed pet.</summary>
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
        return [.. (dressing.CurrentOutfit?.dressAsset ?? []).Where(item => MatchesTab(item.belongTabId)).Select(static item => item.assetId)];
    }

    // All sub-tabs for face accessories count as the same tab.
    bool MatchesTab(int tab) => tabId is DressUpTabs.FaceAccessories or DressUpTabs.AllFaceAccessories
        ? GameConst.FaceAccessoriesSubTabIntId.Contains(tab)
        : tab == tabId;
}

/// <summary>Query for the ids of all clothes that the player's two characters and the current pet wear.</summary>
public sealed class WornItemIdsQuery : Query<(HashSet<int> Player, HashSet<int> Partner)>
{
    protected override (HashSet<int> Player, HashSet<int> Partner) OnDo()
    {
        var dressing = this.GetSystem<DressUpSystem>();
        var pet = dressing.currentPetId.Value;
        int[] ofPet = pet == 0 ? [] : [pet, .. GetItemIds(dressing.dressUpPetDataClone?.GetValueOrDefault(pet))];
        return ([.. GetItemIds(dressing.dressUpPlayerDataClone), .. ofPet], [.. GetItemIds(dressing.dressUpPartnerDataClone), .. ofPet]);
    }

    static IEnumerable<int> GetItemIds(DressUpData? outfit) => (outfit?.dressAsset ?? []).Select(static item => item.assetId);
}

/// <summary>Query that checks whether there are any clothes to remove. Default clothes can't be removed.</summary>
public sealed class DressUpDeleteChangeQuery : Query<bool>
{
    protected override bool OnDo() => this.GetSystem<DressUpSystem>().CanDelete();
}

/// <summary>Query for the images and colors that a garment needs in the slots of the character's skeleton.</summary>
public sealed class DressUpConversionDataQuery(DressUpSystemInfo? item, bool isPlayer) : Query<List<DressUpChangeData>>
{
    protected override List<DressUpChangeData> OnDo() => this.GetSystem<DressUpSystem>().ConversionDressUpData(item, isPlayer);
}

/// <summary>Query that checks whether the player can choose which character to dress.</summary>
public sealed class DressUpSelectShowQuery : Query<bool>
{
    protected override bool OnDo() =>
        this.GetSystem<GameSystem>().EnterSceneSource != EnterSceneSource.Vote
        && this.GetSystem<UnlockedItemSystem>().IsUnlockedCharacter(GameCharacterName.Follower);
}

/// <summary>Checks whether outfits can be uploaded: only after the player's first visit to the main page.</summary>
public sealed class DressCanUpDataQuery : Query<bool>
{
    protected override bool OnDo() => this.GetModel<GameModel>().BackMainSceneCount > 0;
}

/// <summary>Query for the player's saved outfits for an upload, by file name. The player's name is removed, because visitors don't see it.</summary>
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

/// <summary>Query for the player's clothes as JSON, for analytics.</summary>
public sealed class DressUpPlayerBvJsonQuery : Query<string>
{
    protected override string OnDo() => this.GetSystem<DressUpSystem>().dressUpPlayerDataClone?.dressAsset is { Count: > 0 } worn
        ? DressUpBvJsonData.Write(worn.Select(static item => new DressUpBvJsonData("1", $"{item.belongTabId}", $"{item.assetId}", item.color, "")))
        : "";
}

/// <summary>Query that checks whether this version of the game contains a garment that another player wears.</summary>
public sealed class DressUpCheckHasAssetQuery(DressUpSystem? dressing, int tabId, int assetId) : Query<bool>
{
    protected override bool OnDo() => dressing?.dressUpCacheDataModel.dressUpSlotAssetIdDic.GetValueOrDefault(tabId)?.Contains(assetId) == true;
}
