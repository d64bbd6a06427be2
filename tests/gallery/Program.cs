using Casolet.Engine;
using Casolet.Gallery;

var entries = typeof(Entry).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Entry)) && !type.IsAbstract)
    .Select(type => (Entry)Activator.CreateInstance(type)!).OrderBy(entry => entry.Name).ToArray();
var wanted = args.FirstOrDefault() ?? "";

Stage.Run(new WindowOptions("Casolet gallery"), () =>
{
    var fonts = Environment.GetEnvironmentVariable("CASOLET_FONTS") ?? Path.Combine(AppContext.BaseDirectory, "fonts");
    FontChain.Default = new FontChain(Array.ConvertAll((string[])["Quicksand", "NotoSansArabic", "NotoSansThai", "NotoSansSC", "NotoSansKR"],
        name => new Font(File.ReadAllBytes(Path.Combine(fonts, name + "_700Bold.ttf")), name)));
    var world = new StageObject("World camera").Add<Camera>();
    world.Size = GameScreen.Height / 200;
    world.Background = Color.Parse("#DDF1FA");
    var ui = new StageObject("Interface camera").Add<Camera>();
    (ui.ViewLayers, ui.Depth, ui.Size) = (2, 1, 9.6f);
    var entry = entries.FirstOrDefault(one => one.Name.StartsWith(wanted, StringComparison.OrdinalIgnoreCase)) ?? entries[0];
    entry.Show(new StageObject(entry.Name));
});
