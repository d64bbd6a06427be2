using Casolet.Community;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.App;

/// <summary>
/// Uploads the player's rooms and outfit if the server doesn't have them: because the player has changed to another server, the server has lost them,
/// or an earlier upload failed.
/// </summary>
public sealed class MoveToTownCommand : Command
{
    protected override void OnExecute() => this.GetSystem<TownMail>().FindLost(SendWaiting);

    void SendWaiting()
    {
        // The server may have answered late. If the player has left the main page, rooms or outfits may be changing: upload them on the next visit.
        if (this.GetSystem<GameSystem>().CurRunGameNumber != PageNumber.P001Main)
            return;
        var mail = this.GetSystem<TownMail>();
        if (TownMail.IsWaiting(TownMail.Home) && !mail.IsUnderWay(TownMail.Home))
            SendHome(this.GetModel<DecorModel>());
        if (TownMail.IsWaiting(TownMail.Outfit) && !mail.IsUnderWay(TownMail.Outfit))
            SendOutfit(showTips: false);
    }

    public static void SendHome(DecorModel rooms) => Architecture.Current.SendCommand(new UploadCasoletDataCommand(TownAddress.Name, rooms.Pack()));

    public static void SendOutfit(bool showTips)
    {
        var game = Architecture.Current;
        try
        {
            game.SendCommand(new UploadDressUpDataCommand(TownAddress.Name,
                game.SendQuery(new DressUpBytesDataQuery()), game.SendQuery(new LoadDressUpDynDataQuery()), showTips));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The skin can't be read for the town: {problem.Message}");
        }
    }
}
