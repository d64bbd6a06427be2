using System.Buffers.Binary;
using Casolet.DressUp;
using Casolet.State;

namespace Casolet.Wearers;

/// <summary>Raised when the player leaves another player's home.</summary>
public readonly record struct DressUpClearSkin;

/// <summary>
/// Shows another player's character in its downloaded skin, a texture of the whole outfit. If the skin can't be used, puts on the clothes one by one.
/// </summary>
public sealed class DressUpOtherPlayerShowSceneController : BaseStagehandBehaviourController
{
    public DressUpSkeletonRendererDynamicAtlasLoader? skeletonRendererDynamicAtlasLoader;
    public DressUpOtherPlayerShowSceneSwitchDressController? dressUpOtherPlayerShowSceneSwitchDressController;

    DressUpData dressUpData = new();
    byte[] atlasBytes = [];
    byte[] infoBytes = [];
    string id = "";
    string downloadDataVersion = "";
    bool useDyn;

    /// <param name="dataVersion">Version of the game that baked the skin.</param>
    public void DataSet(DressUpData dressUpData, byte[] atlasBytes, byte[] infoBytes, string id, string dataVersion)
    {
        (this.dressUpData, this.atlasBytes, this.infoBytes, this.id, downloadDataVersion) = (dressUpData, atlasBytes, infoBytes, id, dataVersion);
        useDyn = false;
        if (atlasBytes.Length < sizeof(int) || infoBytes.Length == 0)
            return;
        var format = (TextureFormat)BinaryPrimitives.ReadInt32LittleEndian(atlasBytes);
        useDyn = format is TextureFormat.Rgba32 or TextureFormat.Astc4x4;
        if (!useDyn)
            this.LogError($"不支持的图片格式：{format}");
    }

    protected override void Enabled()
    {
        this.RegisterEvent<ChangeOtherPlayerDress>(_ => Dress()).DisposeWhenDisabled(this);
        this.RegisterEvent<DressUpChangeData>(ApplyChange).DisposeWhenDisabled(this);
        this.RegisterEvent<DressUpClearSkin>(_ => UnloadSkin()).DisposeWhenDisabled(this);
    }

    void Dress()
    {
        if (useDyn && skeletonRendererDynamicAtlasLoader is { } loader)
        {
            loader.InitId(id, 0);
            if (loader.LoadSkinFromDownloadBytes(atlasBytes, infoBytes, downloadDataVersion))
                return;
        }
        useDyn = false;
        this.SendCommand(new DressUpAtTownChangeCommand(dressUpData));
    }

    // Shows a changed garment on the other player's character.
    void ApplyChange(DressUpChangeData change)
    {
        if (!useDyn && dressUpOtherPlayerShowSceneSwitchDressController is { } figure && change.slot is not ("BG" or "Effect"))
            DressUpNpcController.ShowGarment(figure, change, change.imagePath);
    }

    void UnloadSkin()
    {
        if (useDyn)
            BoneweaveDynamicAtlas.UnloadSkinInfo(id);
    }
}
