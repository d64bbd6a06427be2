using System.Runtime.CompilerServices;
using Casolet.Assets;
using Casolet.Config;
using Casolet.Engine;
using Casolet.Platform;
using Casolet.Program;
using Casolet.Widgets;
using DateTime = Casolet.Platform.Time.DateTime;

// The sky of the launch screen, there before anything has been loaded.
byte[] sky = [0xC4, 0xE5, 0xAA, 255, 0xFF, 0xE6, 0xD0, 255, 0xBC, 0xDC, 0xF8, 255, 0x8C, 0xC6, 0xF4, 255];

VTNative.Host = new NativeHost();
LocalServices.Connect();
Stage.Run(new WindowOptions("Casolet") { FirstPicture = (1, 4, sky) }, static () =>
{
    // Data names the types of this library before any code does.
    RuntimeHelpers.RunModuleConstructor(typeof(DynamicTexture).Module.ModuleHandle);
    AssetKinds.Add(".rtb", static file => new RawTemplateBinaryAsset { DataBytes = file.Bytes.ToArray() });
    TableFiles.BuiltIn = static path => Resources.Load<TextAsset>(path)?.Bytes;
    Assets.Source = static (type, path) => AddressableHelper.LoadAssetAtPath(type, path);
    Pages.FindTemplate = PageFiles.Find;
    if (Resources.Load<Blueprint>("Launcher") is not { } launcher)
    {
        Window.ShowSystemMessage("Casolet", "The game's content is missing. Please install it again.");
        Stage.Quit();
        return;
    }
    launcher.Instantiate();
    DateTime.InitLoader();
});
