using Casolet.Community;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.App;

/// <summary>Brings the town what it doesn't have yet of the player: all of it after a change of towns, and whatever couldn't be sent when it was saved.</summary>
public sealed class MoveToTownCommand : Command
{
    protected override void OnExecute()
    {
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
            game.SendCommand(new UploadDressUpDataCommand(TownAddress.Name, game.SendQuery(new DressUpBytesDataQuery()), game.SendQuery(new LoadDressUpDynDataQuery()), showTips));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The skin can't be read for the town: {problem.Message}");
        }
    }
}
