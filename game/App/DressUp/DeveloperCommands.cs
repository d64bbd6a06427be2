using Casolet.Catalogue;
using Casolet.Community;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.Rooms;
using Casolet.State;

namespace Casolet.App;

// What the developers' buttons of the dress-up page do. Players never see them.

/// <summary>Gives the player all clothes and goes home.</summary>
public sealed class DressUpTabItemAllUnLockCommand : Command
{
    protected override void OnExecute()
    {
        this.SendCommand(new DressUpTabCheatItemAllUnLockCommand());
        LoadingScene.GotoScene(nameof(PageNumber.P001Main));
    }
}

/// <summary>Saves what everybody wears at once, and sends it to the community as somebody else's.</summary>
/// <param name="id">The device that has sent it, as far as the community knows.</param>
public sealed class DressUpCheatUpCurrentDataCommand(string id) : Command
{
    protected override void OnExecute()
    {
        if (!DeveloperPanel.IsOn || id.Length == 0)
            return;
        this.GetSystem<DressUpSystem>().KeepOutfits();
        this.SendEvent(new CameraBackgroundCaptureEvent(CameraCaptureSource.DressUpBackGround));
        this.SendEvent(new NpcSaveCheat(() => this.SendCommand(new UploadDressUpDataCommand(id,
            this.SendQuery(new DressUpBytesDataQuery()), this.SendQuery(new LoadDressUpDynDataQuery()), showTips: true))));
    }
}

/// <summary>Dresses the person on the stage, and the pet, like another player. Each piece is a tap: what is worn already is taken off.</summary>
/// <param name="id">The other player's device.</param>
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
            // Nobody is dressed any more once the page was left, and other versions have other clothes.
            foreach (var item in items)
                if (dressing.CurrentOutfit is { } worn && this.SendQuery(new DressUpCheckHasAssetQuery(dressing, item.belongTabId, item.assetId)))
                    dressing.TryChangeDressAssetsData(worn, item);
        }
    }

    // Null when nothing was sent, or nothing that can be read.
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
