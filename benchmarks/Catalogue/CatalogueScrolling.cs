using System.Diagnostics;
using System.Numerics;
using Casolet.App;
using Casolet.Catalogue;
using Casolet.Core;
using Casolet.State;
using Casolet.Tabs;

namespace Casolet.Benchmarks.Catalogue;

/// <summary>
/// Measures scrolling through the furniture catalogue and back, with 20 and with 2,000 items. By default,
/// OpenGL calls do nothing, so that only our own code is measured. The argument "Window" enables drawing.
/// </summary>
sealed class CatalogueScrolling : IBenchmark
{
    const int Frames = 3000;
    const float Speed = 4000;

    // How far to scroll, in canvas units. Enough to show every picture of the catalogue.
    const float MaxScrollDistance = 20000;

    public void Run(string[] arguments)
    {
        if (arguments is ["Window"])
            Window.Open(new WindowOptions("Catalogue"));
        var panel = Open();
        var things = Architecture.Current.GetSystem<Decor.DecorSystem>().assetsDic.Values.SelectMany(static tab => tab.Values).ToList();
        foreach (var count in new[] { 20, 2000 })
        {
            var list = panel.itemsScrollRect!.Get<TabScrollAdaptor>()!;
            list.ResetListData([.. Enumerable.Range(0, count).Select(i => new TabScrollItemDataInfo(i % 7 == 0, things[i % things.Count]))]);
            list.ScrollTo(0);
            Measure($"{count} items, shown for the first time", panel.itemsScrollRect);
            Measure($"{count} items", panel.itemsScrollRect);
        }
    }

    static BaseTabMainController Open()
    {
        RunningGame.Start();
        Architecture.Current.GetSystem<GameSystem>().Page = P003Casolet.Description;
        new StageObject("camera").Add<Camera>();
        var canvas = new StageObject("canvas");
        canvas.Add<Canvas>();
        var panel = ResourceUtil.InstantiateDump("Blueprints/TabBlueprints/DecorsTabBlueprint/DecorsTab.blueprint", canvas)!
            .Get<BaseTabMainController>()!;
        panel.CreateBlueprints(panel.GetTabSystemItemsInfoData(), 0);
        for (var i = 0; i < 60; i++)
            Stage.Step(1 / 60.0);
        return panel;
    }

    static void Measure(string name, ScrollView list)
    {
        var times = new double[Frames];
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        ScrollBackAndForth(list, Frames, times);
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Array.Sort(times);
        Console.WriteLine($"{name}: {times.Average():0.000} ms per frame, {times[^(Frames / 100)]:0.000} at the 99th percentile, "
            + $"{times[^1]:0.000} at most, {allocated / (double)Frames:0.#} bytes allocated per frame");
    }

    static void ScrollBackAndForth(ScrollView list, int frames, double[] times)
    {
        var speed = Speed;
        for (var i = 0; i < frames; i++)
        {
            var at = list.Content!.AnchoredPosition.Y;
            speed = at <= 0 ? Speed : at >= Math.Min(list.Content.Size.Y - list.Object.Size.Y, MaxScrollDistance) ? -Speed : speed;
            list.Velocity = new Vector2(0, speed);
            var began = Stopwatch.GetTimestamp();
            Stage.Step(1 / 60.0);
            Window.Draw();
            times[i] = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        }
    }
}
