using Casolet.Engine;

namespace Casolet.Ui;

/// <summary>Fills the screen: as long as it is shown, nobody sees the world behind it, and that costs nothing.</summary>
public class PageCover : BaseStagehandBehaviourController
{
    Camera? world;

    protected override void Enabled()
    {
        world = Camera.Main;
        if (world != null)
            world.Covers++;
    }

    protected override void Disabled()
    {
        if (world.Exists())
            world.Covers--;
    }
}
