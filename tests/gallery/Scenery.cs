using Casolet.Engine;

namespace Casolet.Gallery;

/// <summary>What all entries stand on: fonts, and a camera each for the world and the interface.</summary>
static class Scenery
{
    static readonly string[] fonts = ["Quicksand", "NotoSansArabic", "NotoSansThai", "NotoSansSC", "NotoSansKR"];

    public static void LoadFonts()
    {
        var folder = Environment.GetEnvironmentVariable("CASOLET_FONTS") ?? Path.Combine(AppContext.BaseDirectory, "fonts");
        FontChain.Default = new FontChain(Array.ConvertAll(fonts, name => new Font(File.ReadAllBytes(Path.Combine(folder, name + "_700Bold.ttf")), name)));
    }

    public static void AddCameras()
    {
        var world = new StageObject("World camera").Add<Camera>();
        world.Size = GameScreen.Height / 200;
        world.Background = Color.Parse("#DDF1FA");
        var ui = new StageObject("Interface camera").Add<Camera>();
        (ui.ViewLayers, ui.Depth, ui.Size) = (2, 1, GameScreen.Height / 200);
    }
}
