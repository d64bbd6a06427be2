using Casolet.Catalogue;
using Casolet.Community;
using Casolet.DressUp;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.App;

// Commands for the developer buttons of the dress-up page. Players never see these buttons.

/// <summary>For testing: unlocks all clothes and returns to the main page.</summary>
public sealed class DressUpTabItemAllUnLockCommand : Command
{
    protected override void OnExecute()
    {
        this.SendCommand(new DressUpTabCheatItemAllUnLockCommand());
        LoadingScene.GotoScene(nameof(PageNumber.P001Main));
    }
}

/// <summary>For developers: saves the current outfits and uploads them to the server.</summary>
/// <param name="id">The device id under which the server stores the outfits.</param>
public sealed class DressUpCheatUpCurrentDataCommand(string id) : Command
{
    protected override void OnExecute()
    {
        if (!DeveloperPanel.IsOn || id.Length == 0)
            return;
        this.GetSystem<DressUpSystem>().SaveOutfits();
        this.SendEvent(new CameraBackgroundCaptureEvent(CameraCaptureSource.DressUpBackGround));
        this.SendEvent(new NpcSaveCheat(() => this.SendCommand(new UploadDressUpDataCommand(id,
            this.SendQuery(new DressUpBytesDataQuery()), this.SendQuery(new LoadDressUpDynDataQuery()), showTips: true))));
    }
}

/// <summary>
/// Downloads the outfit of another player and puts it on the current character and pet. Each item is applied like a tap in the catalogue, so
/// items that are already worn are taken off.
/// </summary>
/// <param name="id">The other player's device id.</param>
public sealed class DressUpGetIdDressUpDataCommand(string id) : Command
{
    protected override void OnExecute()
    {
        if (DeveloperPanel.IsOn && id.Length > 0)
            this.GetSystem<HttpServerSystem>().GetSpecialPlayerData(id, null, null, Dress);
    }

    internal void Dress(bool isThere, ResponseOnlyOnePlayerData? answer)
    {
        if (!isThere)
        {
            this.LogError("获取失败");
            return;
        }
        if (Read(answer?.data?.dressingData) is not var (clothes, petsClothes))
            return;
        var dressing = this.GetSystem<DressUpSystem>();
        if (dressing.dressUpPlayerDataClone is { } own
            && !own.dressAsset.Select(static item => item.assetId).ToHashSet().SetEquals(clothes.Select(static item => item.assetId)))
            PutOn(clothes);
        PutOn(petsClothes);

        void PutOn(List<DressUpSystemInfo> items)
        {
            // CurrentOutfit is null if the player has left the page.
            foreach (var item in items)
                if (dressing.CurrentOutfit is { } worn && this.SendQuery(new DressUpCheckHasAssetQuery(dressing, item.belongTabId, item.assetId)))
                    dressing.TryChangeDressAssetsData(worn, item);
        }
    }

    // Decodes the downloaded outfits. Returns null if they are missing or invalid.
    (List<DressUpSystemInfo> Person, List<DressUpSystemInfo> Pet)? Read(string? sent)
    {
        try
        {
            if (this.GetSystem<WebDataSystem>().DecryptGameData(sent) is not { } files
                || !files.TryGetValue("PlayerDressUpModel", out var person) || !files.TryGetValue("PetDressUpModel", out var pet))
                return null;
            var pets = this.GetModel<PetModel>().FromBytesData(pet);
            return (this.GetModel<PlayerModel>().FromBytesData(person).playerDressUpData?.dressAsset ?? [],
                pets.petsDressUpData?.GetValueOrDefault(pets.currentPetId)?.dressAsset ?? []);
        }
        catch (Exception problem)
        {
            this.LogError($"获取失败: {problem.Message}");
            return null;
        }
    }
}
