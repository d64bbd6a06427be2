using Casolet.State;

namespace Casolet.App;

/// <summary>Returns to the previous page, or to the main page if there is none.</summary>
public sealed class GoBackCommand : Command
{
    protected override void OnExecute() => LoadingScene.GotoScene($"{this.GetSystem<GameSystem>().BackButtonPage}");
}
