using Casolet.Decor;
using Casolet.Engine;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.App;

/// <summary>Leaves the rooms without saving them, once the player is sure.</summary>
public sealed class AskToLeaveRoomsCommand(string question, Action leave) : Command
{
    protected override void OnExecute() => PopupCommonSure.Ask(question, Leave);

    void Leave()
    {
        this.SendCommand(new SendDecorsBvCommand(4));
        leave();
    }
}

/// <summary>Goes to the page that was left last; home if that was none where one can stay.</summary>
public sealed class GoBackCommand : Command
{
    protected override void OnExecute() => LoadingScene.GotoScene($"{this.GetSystem<GameSystem>().PageBefore}");
}
