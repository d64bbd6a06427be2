using Casolet.Community;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.App;

/// <summary>
/// Uploads the player's rooms and outfit if the server doesn't have them: because the player has changed to another server, the server has lost them,
/// or an earlier upload failed.
/// </summary>
public sealed class UploadMissingDataCommand : Command
{
    protected override void OnExecute() => this.GetSystem<CommunityUploadSystem>().CheckForLostData(UploadMissing);

    void UploadMissing()
    {
        // The server may have answered late. If the player has left the main page, rooms or outfits may be changing: upload them on the next visit.
        if (this.GetSystem<GameSystem>().CurRunGameNumber != PageNumber.P001Main)
            return;
        var uploads = this.GetSystem<CommunityUploadSystem>();
        if (CommunityUploadSystem.NeedsUpload(CommunityUploadSystem.Home) && !uploads.IsUploading(CommunityUploadSystem.Home))
            UploadHome(this.GetModel<DecorModel>());
        if (CommunityUploadSystem.NeedsUpload(CommunityUploadSystem.Outfit) && !uploads.IsUploading(CommunityUploadSystem.Outfit))
            UploadOutfit(showTips: false);
    }

    public static void UploadHome(DecorModel rooms) => Architecture.Current.SendCommand(new UploadCasoletDataCommand(CommunityAccount.Name, rooms.Pack()));

    public static void UploadOutfit(bool showTips)
    {
        var game = Architecture.Current;
        try
        {
            game.SendCommand(new UploadDressUpDataCommand(CommunityAccount.Name,
                game.SendQuery(new DressUpBytesDataQuery()), game.SendQuery(new LoadDressUpDynDataQuery()), showTips));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The skin can't be read for the town: {problem.Message}");
        }
    }
}
