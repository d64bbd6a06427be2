using Casolet.Engine;

namespace Casolet.Community;

/// <summary>Sends what the player wears to the community. There is none yet.</summary>
public sealed class UploadDressUpDataCommand(string deviceId, Dictionary<string, byte[]> dressUpData, Dictionary<string, byte[]> mainDynamicAtlasData, bool showTips) : Command
{
    protected override void OnExecute() =>
        this.LogInformation($"nobody to send to: {deviceId}, {dressUpData.Count} outfits, {mainDynamicAtlasData.Count} files{(showTips ? ", with tips" : "")}");
}
