using Casolet.Community;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.App;

/// <summary>
/// Brings the town what it doesn't have of the player: all of it after a change of towns, what it has lost, and whatever couldn't
/// be sent when it was saved.
/// </summary>
public sealed class MoveToTownCommand : Command
{
    protected override void OnExecute() => this.GetSystem<TownMail>().FindLost(SendWaiting);

    void SendWaiting()
    {
        // The town may have answered late. Away from home rooms and outfits are being changed: they are sent at the next return.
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
