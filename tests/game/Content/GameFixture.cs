using System.Diagnostics;
using System.IO.Compression;
using Casolet.App;
using Casolet.Assets;
using Casolet.Config;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Launcher;
using Casolet.Library.Tests;
using Casolet.Platform;
using Casolet.State;
using Casolet.Wearers;

namespace Casolet.Game.Tests.Content;

/// <summary>Starts the game with its real content and the data of a new player.</summary>
public sealed class GameFixture : IDisposable
{
    static readonly TimeSpan timeout = TimeSpan.FromMinutes(5);

    readonly TestFolder player = new();
    readonly string originalCachePath = Application.CachePath;
    readonly Func<Type, string, Asset?> originalAssetSource = Engine.Assets.Source;
    readonly FontChain originalFont = FontChain.Default;
    readonly StageObject world = new("World");

    public GameFixture() : this("") { }

    /// <param name="saves">Path of a ZIP file with an existing player's data. Empty for a new player.</param>
    internal GameFixture(string saves)
    {
        if (!File.Exists($"{Constants.PackFolderPath}/{Constants.MAIN_MANIFEST_NAME}"))
            throw new InvalidOperationException("The game's content hasn't been built: run ./play first.");
        if (saves.Length > 0)
            ZipFile.ExtractToDirectory(saves, player.Path);
        Application.CachePath = player["cache"];
        // The game has no photo album in tests, so it saves photos to the current folder.
        Environment.CurrentDirectory = player.Path;
        Engine.Assets.Source = static (type, path) => AddressableHelper.LoadAssetAtPath(type, path);
        AssetFormats.Add(".rtb", static file => new RawTemplateBinaryAsset { DataBytes = file.Bytes.ToArray() });
        Architecture.Reset();
        VTNative.Instance.Start("test");
        var hasContent = false;
        Architecture.Current.RegisterEvent<LaunchEvents.SucceedEvent>(e => hasContent |= e.step == LaunchEvents.Step.Start);
        Architecture.Current.GetSystem<LaunchSystem>().Launch(hotUpdate: false, autoStart: true, forceUpdateCheck: false);
        StepUntil(() => hasContent);
        FontChain.Default = AddressableHelper.LoadAssetAtPath<FontChain>(TextFont.GetFontPathByLanguage(""))!;
        _ = Casolet.Interface;
        StepUntil(static () => Casolet.isReady);
        new StageObject("Camera", world).Add<Camera>().Size = 10;
        ScreenWatch.Start();
    }

    public static DecorSystem Decor => Architecture.Current.GetSystem<DecorSystem>();

    public static DecorModel Saves => Architecture.Current.GetModel<DecorModel>();

    /// <summary>Returns the contents of the player's room files, as hexadecimal text.</summary>
    public static string[] ReadRooms()
    {
        ArchiveManager.Instance!.Finish();
        return [.. GameConst.DecorModelFileName.Select(static key => Convert.ToHexString(File.ReadAllBytes(Saves.GetSavePath(key))))];
    }

    /// <summary>Saves all rooms in the current file format, and returns the contents of the files.</summary>
    public static string[] ResaveAndReadRooms()
    {
        Saves.ReLoad();
        Saves.Save();
        Saves.ReLoad();
        return ReadRooms();
    }

    /// <summary>Creates the six rooms of the player's home.</summary>
    public void BuildRooms(PageDescription? page = null)
    {
        Architecture.Current.GetSystem<GameSystem>().Page = page ?? P003Casolet.Description with { IsForMatchTask = true };
        Decor.ClearLastSceneData();
        Decor.RefreshNowPage();
        foreach (var old in world.Children.Where(static child => child.Name == "Rooms").ToArray())
            old.DestroyNow();
        var rooms = new StageObject("Rooms", world);
        var places = Enumerable.Range(0, 6)
            .Select(i => new StageObject($"Place{i}", rooms) { LocalPosition = new(i % 2 * 4.73f, i * 2.365f, 0) }).ToArray();
        Coroutines.Run(Decor.CreateRoom(rooms, places));
        StepUntil(static () => Decor.RoomCreatOver);
    }

    public void Dispose()
    {
        world.DestroyNow();
        // Close the error message that a test may have caused, because the game only shows one at a time.
        VTNative.Instance.Native_Callback($"0#$#{VTNativeAction.ACTION_RESULT_NO}#$#{VTNativeAction.ACTION_VOID_CALLBACK_DIALOG_CUSTOM_YES}");
        // Cancel running requests to the community server.
        Coroutines.StopUnowned();
        Architecture.Reset();
        // Unload the characters' clothes, because the next test uses different ones.
        foreach (var wearer in GameConst.SaveDynId)
            BoneweaveDynamicAtlas.UnloadSkinInfo(wearer);
        (Application.CachePath, Engine.Assets.Source, FontChain.Default) = (originalCachePath, originalAssetSource, originalFont);
        Environment.CurrentDirectory = AppContext.BaseDirectory;
        player.Dispose();
    }

    static void StepUntil(Func<bool> isDone)
    {
        for (var clock = Stopwatch.StartNew(); !isDone(); Thread.Sleep(0))
        {
            if (clock.Elapsed > timeout)
                throw new TimeoutException("The game is stuck");
            Stage.Step(1 / 60.0);
        }
    }
}
