namespace Casolet.Gallery;

/// <summary>Creates what all pages of the gallery need: fonts, and cameras for the world and for the UI.</summary>
static class GallerySetup
{
    static readonly string[] fonts = ["Quicksand-Bold", "NotoSansArabic-Bold", "NotoSansThai-Bold", "SourceHanSansSC-Bold", "NotoSansKR-Bold"];

    public static void LoadFonts() =>
        FontChain.Default = new FontChain(Array.ConvertAll(fonts, static name => BuiltContent.Load<Font>($"Fonts/{name}.ttf")!));

    public static void AddCameras()
    {
        var world = new StageObject("World camera").Add<Camera>();
        (world.ViewLayers, world.Size) = (world.ViewLayers | 1u << Shown.World, GameScreen.Height / 200);
        world.Background = Color.Parse("#DDF1FA");
        var ui = new StageObject("Interface camera").Add<Camera>();
        (ui.ViewLayers, ui.Depth, ui.Size) = (2 | 1u << Shown.Interface, 1, GameScreen.Height / 200);
    }
}
