using System.Runtime.CompilerServices;
using Casolet.Assets;
using Casolet.Base;
using Casolet.Config;
using Casolet.Launcher;
using Casolet.Light;
using Casolet.Platform;
using Casolet.Program;
using Casolet.Widgets;
using DateTime = Casolet.Platform.Time.DateTime;

// Window colors while the game starts, from bottom to top. Each color has 4 bytes (RGBA).
byte[] morning =
[
    0xDC, 0xF0, 0xC3, 255, 0xD2, 0xEC, 0xB8, 255, 0xD8, 0xE8, 0xB4, 255, 0xC4, 0xE4, 0x9C, 255,
    0xEC, 0xF3, 0xE0, 255, 0xFA, 0xE4, 0xE8, 255, 0xBC, 0xDB, 0xF6, 255, 0x8F, 0xC7, 0xF4, 255,
];

VTNative.Host = new DesktopPlatformServices();
using var folder = new PlayerDataFolder(Window.BringToFront);
var state = folder.Claim();
if (state == FolderClaimResult.InUse)
    return;
if (state != FolderClaimResult.Claimed)
{
    HybridLauncherController.FatalError = state == FolderClaimResult.NotResponding ? FatalErrorMessages.NotResponding : FatalErrorMessages.Folder;
    // Without a writable data folder, the program couldn't even show the error message. Use a temporary folder instead.
    Application.PersistentDataPath = Directory.CreateTempSubdirectory(Application.Name).FullName;
}
// Start the local server on a background thread while the window opens.
var connecting = Task.Run(ServerConnection.Connect);
try
{
    Stage.Run(new WindowOptions("Casolet") { SplashImage = (1, 8, morning) }, Begin);
}
catch (NoWindowException problem)
{
    Log.UnexpectedError(problem.Message);
    Window.ShowSystemMessage(FatalErrorMessages.Title, FatalErrorMessages.Graphics);
    Environment.ExitCode = 1;
}
if (PlayerDataFolder.DeletesDataOnExit)
{
    folder.Dispose();
    PlayerDataFolder.Clear(Application.PersistentDataPath, Application.CachePath);
}
else if (state != FolderClaimResult.Claimed)
    PlayerDataFolder.Clear(Application.PersistentDataPath);

void Begin()
{
    // On Windows, the window has the icon of Casolet.exe, which is sharp in all sizes.
    if (!OperatingSystem.IsWindows())
        Window.SetIcon(Path.Combine(Resources.Folder, "Icon.png"));
    // If the content hasn't been built, StreamingAssetsPath is the folder with its source files.
    if (File.Exists(Path.Combine(Application.StreamingAssetsPath, "Casolet.Content.csproj")))
        Log.UnexpectedError("The game's content hasn't been built. Run ./play, or see README.md for Windows and macOS.");
    connecting.Wait();
    // Register the types in these assemblies now, because asset files refer to them before any code uses them.
    RuntimeHelpers.RunModuleConstructor(typeof(DynamicTexture).Module.ModuleHandle);
    RuntimeHelpers.RunModuleConstructor(typeof(Light2DRenderFeature).Module.ModuleHandle);
    AssetFormats.Add(".rtb", static file => new RawTemplateBinaryAsset { DataBytes = file.Bytes.ToArray() });
    TableFiles.ReadBuiltIn = static path => Resources.Load<TextAsset>(path)?.Bytes;
    Assets.Source = static (type, path) => AddressableHelper.LoadAssetAtPath(type, path);
    Pages.FindTemplate = PageTemplates.Find;
    if (Resources.Load<Blueprint>("Launcher")?.Instantiate().Get<HybridLauncherController>() == null)
    {
        Window.ShowSystemMessage(FatalErrorMessages.Title, FatalErrorMessages.Damaged);
        Stage.Quit();
        return;
    }
    Coroutines.Run(Consent.AskOnFirstPage());
    Initializer.InitLoader();
    DateTime.InitLoader();
}
