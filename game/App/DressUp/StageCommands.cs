using Casolet.Base;
using Casolet.Catalogue;
using Casolet.DressUp;
using Casolet.State;

namespace Casolet.App;

// Commands that create the parts of the dress-up page.

/// <summary>Creates the characters, the background and the buttons of the dress-up page.</summary>
public sealed class DressUpSceneCreatNpcCommand(StageObject? parent, StageObject? dressChangeUIParent, string blueprintPath) : Command
{
    static readonly Vector3 place = new(0, .66f, 0);

    protected override void OnExecute()
    {
        if (ResourceUtil.InstantiateDump(blueprintPath, parent) is { } people)
            people.LocalPosition = place;
        this.SendCommand(new DressUpSceneCreatDressUICommand(dressChangeUIParent, "Blueprints/DressUpBlueprints/DressUpTestBlueprint.blueprint"));
        if (ResourceUtil.InstantiateDump("Blueprints/DressUpBlueprints/BG.blueprint", parent) is { } surroundings)
            surroundings.LocalScale = new Vector3(1.5f);
    }
}

/// <summary>Creates the buttons of the dress-up page. If the outfit is for a contest or a post, another button replaces the save button.</summary>
public sealed class DressUpSceneCreatDressUICommand(StageObject? parent, string blueprintPath) : Command
{
    protected override void OnExecute()
    {
        var buttons = ResourceUtil.InstantiateDump(blueprintPath, parent)?.Get<DressUpChangeNpcController>();
        var source = this.GetSystem<GameSystem>().EnterSceneSource;
        if (source == EnterSceneSource.Vote)
        {
            buttons?.SetGameName();
            buttons?.ChangeSaveImage(BtnState.NotEntry);
        }
        else if (source == EnterSceneSource.Community)
            buttons?.ChangeSaveImage(BtnState.Post);
    }
}

/// <summary>Creates the object that will contain the pet on the dress-up page, as a child of <paramref name="parent"/>.</summary>
public sealed class DressUpSceneCreatPetCommand(StageObject? parent, string blueprintPath) : Command
{
    const float Size = .6f;

    protected override void OnExecute()
    {
        if (ResourceUtil.InstantiateDump(blueprintPath, parent) is not { } pets)
            return;
        pets.ResetPosition();
        pets.LocalScale = new Vector3(Size);
    }
}

/// <summary>Creates the clothes catalogue and opens one of its tabs.</summary>
/// <param name="tabId">Id of the tab or sub-tab to open. If it doesn't exist, the first tab is opened.</param>
public sealed class DressUpSceneCreatTabCommand(StageObject? parent, string blueprintPath, int tabId = -1) : Command
{
    protected override void OnExecute()
    {
        if (ResourceUtil.InstantiateDump(blueprintPath, parent)?.Get<BaseTabMainController>() is { } catalogue)
            catalogue.CreateBlueprints(catalogue.GetTabSystemItemsInfoData(), tabId);
    }
}
