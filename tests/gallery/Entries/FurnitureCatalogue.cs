using System.Collections;
using Casolet.App;
using Casolet.Catalogue;
using Casolet.Core;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Gallery.Entries;

/// <summary>Demo of the game's furniture catalogue. Tapping an item only plays an animation, because the demo has no rooms to furnish.</summary>
sealed class FurnitureCatalogue : Entry
{
    public override void Show(StageObject root)
    {
        Engine.Assets.Source = BuiltContent.Load;
        root.Add<GameStart>().Ready = () =>
        {
            Architecture.Current.GetSystem<GameSystem>().Page = P003Casolet.Description;
            var catalogue = ResourceUtil.InstantiateDump("Blueprints/TabBlueprints/DecorsTabBlueprint/DecorsTab.blueprint",
                    Gallery.UiBuilder.Canvas(root))!
                .Get<BaseTabMainController>()!;
            catalogue.CreateBlueprints(catalogue.GetTabSystemItemsInfoData(), 0);
            Architecture.Current.SendEvent(new FinishLoadingEvent());
        };
    }
}

/// <summary>Starts the game's models and systems, and calls <see cref="Ready"/> when they are initialized.</summary>
sealed class GameStart : UpdatableComponent
{
    public Action? Ready { get; set; }

    protected override void Start() => Run(Load());

    IEnumerator Load()
    {
        _ = Casolet.Interface;
        yield return Wait.Until(static () => Casolet.isReady);
        Ready?.Invoke();
    }
}
