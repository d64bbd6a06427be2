using Casolet.Engine;

namespace Casolet.Gallery;

/// <summary>What all entries stand on: fonts, and a camera each for the world and the interface.</summary>
static class Scenery
{
    static readonly string[] fonts = ["Quicksand-Bold", "NotoSansArabic-Bold", "NotoSansThai-Bold", "SourceHanSansSC-Bold", "NotoSansKR-Bold"];

    public static void LoadFonts()
    {
        // The file's name ends in its checksum.
        var file = Directory.GetFiles(Path.Combine(Application.StreamingAssetsPath, "AddressableAssetBundles"), "fonts_assets_*").Single();
        using var bundle = new Opened(AssetBundle.LoadFromFile(file, uint.Parse(file[(file.LastIndexOf('_') + 1)..]))!);
        FontChain.Default = new FontChain(Array.ConvertAll(fonts, name => bundle.Bundle.Load<Font>($"Assets/Casolet/Fonts/{name}.ttf")!));
    }

    readonly record struct Opened(AssetBundle Bundle) : IDisposable
    {
        public void Dispose() => Bundle.Unload();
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
