using System.Diagnostics;
using System.Numerics;
using Casolet.App;
using Casolet.Assets;
using Casolet.Core;
using Casolet.Game.Tests.Content;
using Casolet.State;
using Casolet.Ui;
using Casolet.Votes;

namespace Casolet.Game.Tests.Pages;

/// <summary>Opens a page of the game and simulates the player's input.</summary>
sealed class PageDriver : IDisposable
{
    static readonly TimeSpan timeout = TimeSpan.FromMinutes(5);

    readonly Func<string, Blueprint?> originalTemplateFinder = Engine.Pages.FindTemplate;

    /// <param name="isGuided">Whether the page shows tutorials. By default, the player has finished all of them.</param>
    public PageDriver(PageNumber page, bool isGuided = false)
    {
        if (!isGuided)
            Architecture.Current.GetModel<GameModel>().GuideTypes = [.. Enum.GetValues<GuideType>()];
        // The game remembers the previous value, which a second None would overwrite.
        if (Architecture.Current.GetSystem<GameSystem>() is { EnterSceneSource: not EnterSceneSource.None } run)
            run.EnterSceneSource = EnterSceneSource.None;
        // Prevents the contest page from scrolling to the contest that the player joined last.
        Architecture.Current.GetSystem<VoteSystem>().JoinContestId = 0;
        // Other tests may have left popups and cameras.
        Architecture.Current.SendCommand(new PopupStackClearCommand());
        foreach (var camera in Camera.All.ToArray())
            camera.Object.DestroyNow();
        Engine.Pages.FindTemplate = static name => AddressableHelper.TryGetManifestBySceneName(name, out var group) && group != null
            ? AssetBundleUtility.LoadWithDependencies(AddressableHelper.MainManifest!, group)
                ?.Load<Blueprint>($"{Constants.PrefixPath}/Pages/{name}.page")
            : null;
        // Pending saves would change how many frames the page takes to open.
        ArchiveManager.Instance!.Finish();
        GameFixture.Saves.ReLoad();
        LoadingScene.IsLoading = true;
        Coroutines.Run(AddressableHelper.LoadSceneAsync($"{page}", null));
        while (LoadingScene.IsLoading)
            Frame();
        Wait(1);
    }

    public static Vector3 CameraPosition => Camera.Main!.Object.Position;

    public void Dispose()
    {
        // A page that is still loading would open during the next test. Like the game, wait until pets are saved before unloading the wardrobe.
        Until(static () => !LoadingScene.IsLoading && !DressUpPetsController.IsSaving);
        foreach (var name in Engine.Pages.All.Select(static page => page.Name).Where(static name => name.StartsWith('P')).ToArray())
            Engine.Pages.Unload(name);
        Wait(.1);
        Engine.Pages.FindTemplate = originalTemplateFinder;
    }

    public static void WaitForPage()
    {
        Until(static () => !LoadingScene.IsLoading);
        Wait(.2);
    }

    /// <summary>Runs the game until a condition is true.</summary>
    public static void Until(Func<bool> isDone)
    {
        for (var clock = Stopwatch.StartNew(); !isDone(); Thread.Sleep(0))
        {
            Assert.True(clock.Elapsed < timeout, "timed out");
            Frame();
        }
    }

    public static void Frame(Action? input = null)
    {
        Input.BeginFrame();
        input?.Invoke();
        Stage.Step(1 / 60.0);
    }

    public static void Wait(double seconds)
    {
        for (var passed = 0.0; passed < seconds; passed += 1 / 60.0)
            Frame();
    }

    /// <summary>Drags the pointer. The movement takes one frame per step.</summary>
    public static void Drag(Vector2 from, Vector2 way, int steps = 10, bool letsGo = true)
    {
        for (var i = 1; i <= steps; i++)
            Frame(() =>
            {
                if (i == 1)
                    Input.Press(from);
                if (way != default)
                    Input.Move(from + way * i / steps);
            });
        if (letsGo)
            Frame(() => Input.Release(from + way));
    }

    public static void Tap(Vector2 at) => Drag(at, default);

    public static void Tap(StageObject part) => Tap(part.GetInParents<Canvas>()!.WorldCamera!.WorldToScreen(part.Position));

    public static void Escape() => Frame(static () => Input.Press(Key.Escape, shift: false, isRepeat: false));
}
