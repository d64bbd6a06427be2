using Casolet.Characters;
using Casolet.State;

namespace Casolet.App;

/// <summary>Records which page was opened, and resets the characters' states.</summary>
public sealed class SceneLoadedCommand(PageDescription page) : Command
{
    protected override void OnExecute()
    {
        this.GetSystem<GameSystem>().Page = page;
        this.GetSystem<CharacterFsmSystem>().ResetCharacter();
        this.GetSystem<MainRandomEventSystem>().ResetData();
    }
}

public sealed class SceneUnLoadedCommand(PageNumber pageNumber) : Command
{
    protected override void OnExecute() => this.GetSystem<GameSystem>().LastGameNumber = pageNumber;
}

/// <summary>Counts the visits to the main page. Sent when the player leaves the page, and when a new player sees it for the first time.</summary>
public sealed class MainSceneBackCountAddCommand : Command
{
    protected override void OnExecute()
    {
        if (this.GetSystem<GameSystem>().LastGameNumber == PageNumber.P000Welcome)
            return;
        var progress = this.GetModel<GameModel>();
        progress.BackMainSceneCount++;
        progress.Save();
    }
}
