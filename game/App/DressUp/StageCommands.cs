using System.Numerics;
using Casolet.Base;
using Casolet.Catalogue;
using Casolet.DressUp;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.App;

// What the dress-up page is built of.

/// <summary>The people, what is behind them, and the buttons.</summary>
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

/// <summary>The buttons. Contests and posts end in others than the save button.</summary>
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

/// <summary>The place of the pet.</summary>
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

/// <summary>The catalogue of clothes.</summary>
/// <param name="tabId">The tab or sub-tab that it opens.</param>
public sealed class DressUpSceneCreatTabCommand(StageObject? parent, string blueprintPath, int tabId = -1) : Command
{
    protected override void OnExecute()
    {
        if (ResourceUtil.InstantiateDump(blueprintPath, parent)?.Get<BaseTabMainController>() is { } catalogue)
            catalogue.CreateBlueprints(catalogue.GetTabSystemItemsInfoData(), tabId);
    }
}
