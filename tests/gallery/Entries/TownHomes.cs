using Casolet.App;
using Casolet.Community;

namespace Casolet.Gallery.Entries;

/// <summary>
/// Demonstrates the homes of the town map with the portraits of their owners: neighbours with open
/// or completed decorating tasks, and players without a picture.
/// </summary>
sealed class TownHomes : Entry
{
    const int Columns = 3, Neighbours = 12;

    public override void Show(StageObject root)
    {
        Engine.Assets.Source = BuiltContent.Load;
        root.Add<GameStart>().Ready = () =>
        {
            var home = BuiltContent.Load<Blueprint>("Blueprints/TownMap/Home.blueprint")!;
            foreach (var (i, plot) in BuiltContent.Load<Blueprint>("Blueprints/TownMap/Plots.blueprint")!.Instantiate(root).Children.Index())
            {
                (plot.LocalPosition, plot.LocalScale) = (new(i % Columns * 3.4f - 3.4f, 6 - i / Columns * 3f, i * -.1f), new(.66f));
                home.Instantiate(plot).Get<TownMapRoom>()!.SetNpcData(new()
                {
                    npcId = 15 + i,
                    npcType = i < Neighbours ? TownMapSystem.TaskNpcType : TownMapSystem.VisitableNpcType,
                    roomId = i + 1,
                    isTaskComplete = i % 4 == 3,
                });
            }
        };
    }
}
