using System.Diagnostics;
using Casolet.App;
using Casolet.Catalogue;
using Casolet.Core;
using Casolet.DressUp;
using Casolet.State;

namespace Casolet.Benchmarks.Wearers;

/// <summary>
/// Measures the wardrobe: the page at rest, the time from a tap on a new garment to the frame that shows it, and how long saving
/// delays the return home. By default, OpenGL calls do nothing, so that only our own code is measured. The argument "Window" enables drawing.
/// </summary>
sealed class DressUpPage : IBenchmark
{
    const int Tops = 111004, Bottoms = 111005, Dresses = 111006, Hats = 111008, Hairdos = 112001, Pets = 112006;

    /// <summary>How long a quick tap lasts.</summary>
    static readonly TimeSpan finger = TimeSpan.FromMilliseconds(60);

    public void Run(string[] arguments)
    {
        if (arguments is ["Window"])
            Window.Open(new WindowOptions("Dress-up"));
        RunningGame.Start();
        Log.IsOn = false;
        Console.WriteLine($"the page opens in {RunningGame.Open(PageNumber.P002DressUp):0.00} s");
        RunningGame.Measure("at rest", static _ => { });
        var wardrobe = Pages.GetAll<BaseTabMainController>()[0];
        foreach (var tab in (int[])[Tops, Bottoms, Dresses, Hats, Hairdos])
        {
            wardrobe.SetCurrentTabType(tab);
            for (var i = 0; i < 90; i++)
                RunningGame.Frame();
            Tap(tab, wardrobe);
        }
        RunningGame.Measure("at rest again", static _ => { });
        var pet = Architecture.Current.GetSystem<DressUpTabSystem>().GetSubTabData(Pets).subtabs![0];
        Architecture.Current.SendCommand(new DressUpSystemClickGetItemCommand(pet, randomColor: false, addChange: true));
        for (var i = 0; i < 30; i++)
            RunningGame.Frame();
        Save("for the first time");
        Save("again");
    }

    // Measures saving, which delays the return to the main page.
    static void Save(string when)
    {
        var (game, clock) = (Architecture.Current, Stopwatch.StartNew());
        game.SendEvent<NeedSaveClothData>();
        game.SendEvent<NpcSaveDny>();
        while (game.GetSystem<GameSystem>().LoadingSceneWaitFlag == PageChangeState.Waiting)
            RunningGame.Frame();
        Console.WriteLine($"saving four views and a pet: {clock.ElapsedMilliseconds} ms {when}");
    }

    static void Tap(int tab, BaseTabMainController wardrobe)
    {
        var dressing = Architecture.Current.GetSystem<DressUpSystem>();
        var times = new List<double>();
        foreach (var cell in wardrobe.itemsScrollRect!.Content!.GetAllInChildren<DressUpTabScrollerItemController>().ToArray())
        {
            var at = Camera.All[^1].WorldToScreen(cell.Object.Position);
            Pointer.Press(new(at.X, at.Y));
            RunningGame.Frame();
            Thread.Sleep(finger);
            var (clock, before) = (Stopwatch.StartNew(), dressing.dressUpChangeTimes.Value);
            Pointer.Release(new(at.X, at.Y));
            RunningGame.Frame();
            // Don't count taps on locked clothes. These offer a video instead of being put on.
            if (dressing.dressUpChangeTimes > before)
                times.Add(clock.Elapsed.TotalMilliseconds);
            for (var i = 0; i < 10; i++)
                RunningGame.Frame();
        }
        times.Sort();
        Console.WriteLine($"{tab}: {times.Count} garments, which appear {times[times.Count / 2]:0.0} ms after the tap, at most {times[^1]:0.0} ms");
    }
}
