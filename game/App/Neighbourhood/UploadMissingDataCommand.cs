using Casolet.Community;
using Casolet.DressUp;
using Casolet.State;

namespace Casolet.App;

/// <summary>
/// Uploads the player's rooms and outfit if the server doesn't have them. This is the case after a change to another server, after a failed upload,
/// or when the server has lost its data.
/// </summary>
public sealed class UploadMissingDataCommand : Command
{
    protected override void OnExecute() => this.GetSystem<CommunityUploadSystem>().CheckForLostData(UploadMissing);

    void UploadMissing()
    {
        // Don't upload while the player is on another page and may be changing the rooms or outfits.
        if (this.GetSystem<GameSystem>().CurRunGameNumber != PageNumber.P001Main)
            return;
        var uploads = this.GetSystem<CommunityUploadSystem>();
        if (ShouldUpload(Screenshots.Home))
            UploadHome(this.GetModel<DecorModel>());
        if (ShouldUpload(Screenshots.Outfit))
            UploadOutfit();

        bool ShouldUpload(string picture) => CommunityUploadSystem.NeedsUpload(picture) && !uploads.IsUploading(picture);
    }

    public static void UploadHome(DecorModel rooms) =>
        Architecture.Current.SendCommand(new UploadCasoletDataCommand(CommunityAccount.Name, rooms.Pack()));

    public static void UploadOutfit()
    {
        var game = Architecture.Current;
        try
        {
            game.SendCommand(new UploadDressUpDataCommand(CommunityAccount.Name,
                game.SendQuery(new DressUpBytesDataQuery()), game.SendQuery(new LoadDressUpDynDataQuery()), showTips: false));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The player's outfit can't be read for the upload: {problem.Message}");
        }
    }
}
