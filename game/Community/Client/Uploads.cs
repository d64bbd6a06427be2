using System.Text;

namespace Casolet.Community;

/// <summary>Uploads the player's rooms and the latest screenshot of them.</summary>
/// <param name="mCasoletData">Saved data of the rooms, by room key.</param>
public sealed class UploadCasoletDataCommand(
    string mDeviceId, Dictionary<string, byte[]> mCasoletData, Action<bool, string>? callBack = null) : Command
{
    protected override void OnExecute()
    {
        if (mCasoletData.Count == 0)
        {
            this.LogError("Casolet data is empty ");
            return;
        }
        if (this.GetSystem<CommunityUploadSystem>().ReadScreenshot(Screenshots.Home) is not { } picture)
            return;
        var packer = this.GetSystem<WebDataSystem>();
        Coroutines.Run(this.GetSystem<CommunityUploadSystem>().Send(Screenshots.Home,
            [() => packer.EncryptData(mCasoletData), () => Base64Utility.Encode(picture)],
            (packed, handleResponse) => this.GetSystem<HttpServerSystem>().UploadCasoletData(mDeviceId, packed[0], packed[1], handleResponse),
            callBack));
    }
}

/// <summary>Uploads the player's outfit and the latest screenshot of it.</summary>
/// <param name="mMainDynamicAtlasData">Texture atlas of the dressed character. Empty if there is none.</param>
public sealed class UploadDressUpDataCommand(
    string mDeviceId, Dictionary<string, byte[]> mDressUpData, Dictionary<string, byte[]> mMainDynamicAtlasData, bool showTips) : Command
{
    readonly bool isOutfitEmpty = !TryAddAppVersions(mDressUpData);

    protected override void OnExecute()
    {
        if (isOutfitEmpty)
        {
            this.LogError("DressUp data is empty ");
            return;
        }
        if (this.GetSystem<CommunityUploadSystem>().ReadScreenshot(Screenshots.Outfit) is not { } picture)
            return;
        var packer = this.GetSystem<WebDataSystem>();
        Coroutines.Run(this.GetSystem<CommunityUploadSystem>().Send(Screenshots.Outfit,
            [
                () => packer.EncryptData(mDressUpData),
                () => Base64Utility.Encode(picture),
                () => mMainDynamicAtlasData.Count == 0 ? "" : packer.EncryptData(mMainDynamicAtlasData),
            ],
            (packed, handleResponse) =>
                this.GetSystem<HttpServerSystem>().UploadDressUpsData(mDeviceId, packed[0], packed[1], "", packed[2], handleResponse),
            showTips ? ShowTip : null));
    }

    /// <summary>Adds version numbers to the outfit data. Returns false if the data was empty.</summary>
    static bool TryAddAppVersions(Dictionary<string, byte[]> outfit)
    {
        var isDressed = outfit.Count > 0;
        outfit["AppVersion"] = Encoding.UTF8.GetBytes(AppEnvironment.AppVersion);
        outfit["ResourceVersion"] = Encoding.UTF8.GetBytes(AppEnvironment.ResourceVersion());
        return isDressed;
    }

    void ShowTip(bool isStored, string answer) => this.SendCommand(new Ui.CommonTipCommand(isStored ? "上传成功" : "上传失败"));
}
