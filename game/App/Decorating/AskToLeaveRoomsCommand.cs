using Casolet.Decor;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>Asks the player to confirm, and then leaves the page without saving the rooms.</summary>
public sealed class AskToLeaveRoomsCommand(string question, Action leave) : Command
{
    protected override void OnExecute() => PopupCommonSure.Ask(question, Leave);

    void Leave()
    {
        this.SendCommand(new SendDecorsBvCommand(4));
        leave();
    }
}

/// <summary>Returns to the previous page, or to the main page if there is none.</summary>
public sealed class GoBackCommand : Command
{
    protected override void OnExecute() => LoadingScene.GotoScene($"{this.GetSystem<GameSystem>().BackButtonPage}");
}
