using Casolet.Engine;
using Casolet.Gallery;

namespace Casolet.Benchmarks;

/// <summary>The game with the content that was built last, a new player, and no page.</summary>
static class RunningGame
{
    public static void Start()
    {
        Application.PersistentDataPath = Directory.CreateTempSubdirectory("casolet").FullName;
        global::Casolet.Engine.Assets.Source = BuiltContent.Load;
        Pages.FindTemplate = static name => BuiltContent.Load<Blueprint>($"Pages/{name}.page");
        FontChain.Default = BuiltContent.Load<FontChain>("Fonts/SourceHanSansSC-Bold SDF.asset")!;
        _ = Casolet.Interface;
        while (!Casolet.isReady)
            Stage.Step(1 / 60.0);
    }
}
