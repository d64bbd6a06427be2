using Casolet.Launcher;

namespace Casolet.Ui;

/// <summary>Scales a canvas to fit tablets, and logs the size of the screen.</summary>
public sealed class IpadScreen : LaunchIpadScreen
{
    protected override void Created()
    {
        base.Created();
        Log.Information($"IpadScreen:{GameScreen.Height},{GameScreen.Width}");
    }
}
