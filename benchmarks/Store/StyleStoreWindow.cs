using System.Diagnostics;
using System.Numerics;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Store;

namespace Casolet.Benchmarks.Store;

/// <summary>
/// The style store rolls its awning out over the furnished home, then both lists are flung through 50 packs and back. OpenGL's functions
/// are empty, so that the time is our own; with "Window" it is really drawn.
/// </summary>
sealed class StyleStoreWindow : IBenchmark
{
    const int Packs = 50;
    const int Opening = 150;
    const int Fling = 600;
    const float Speed = 6000;
    const double FrameTime = 1000 / 60.0;

    public void Run(string[] arguments)
    {
        if (arguments is ["Window"])
            Window.Open(new WindowOptions("Style store"));
        RunningGame.Start();
        Log.IsOn = false;
        RunningGame.Open(PageNumber.P001Main);
        Fill(Architecture.Current.GetSystem<DecorStyleStoreSystem>(), 5000);
        Fill(Architecture.Current.GetSystem<DressUpStyleStoreSystem>(), 6000);
        Measure("home", Opening, static _ => { });
        Measure("the store opens", Opening, static frame => Open(frame, isDressUp: true));
        foreach (var isDressUp in new[] { true, false })
        {
            Architecture.Current.SendEvent(new SelectionPack(isDressUp, 0));
            Measure(isDressUp ? "outfits come" : "furniture comes", Opening, static _ => { });
            var list = Architecture.Current.GetSystem<DressUpStyleStoreSystem>().scrollRect!;
            Measure("a first fling through them", Fling, frame => Push(list, frame));
            Measure("another", Fling, frame => Push(list, frame));
        }
    }

    static void Open(int frame, bool isDressUp)
    {
        if (frame == 0)
            PopUpStyleStorePacksController.Open(() => new(isDressUp, 0));
    }

    /// <summary>The packs of today again and again.</summary>
    static void Fill(StyleStoreSystem store, int id)
    {
        var packs = store.storeData.storeDataInfos;
        var today = packs.ToArray();
        while (packs.Count < Packs)
        {
            var (like, pack) = today[packs.Count % today.Length];
            if (store is DressUpStyleStoreSystem outfits)
            {
                outfits.dressUpPackId.Add(id);
                outfits.npcImagesData[id] = outfits.npcImagesData[like];
            }
            packs[id++] = pack;
        }
    }

    static void Push(ScrollView list, int frame) => list.Velocity = new Vector2(0, frame < Fling / 2 ? Speed : -Speed);

    static void Measure(string name, int frames, Action<int> change)
    {
        var times = new double[frames];
        for (var i = 0; i < frames; i++)
        {
            var began = Stopwatch.GetTimestamp();
            change(i);
            RunningGame.Frame();
            times[i] = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
            // Pictures are read beside the game, in the time that players would see go by.
            if (times[i] < FrameTime)
                Thread.Sleep(TimeSpan.FromMilliseconds(FrameTime - times[i]));
        }
        var worst = Array.IndexOf(times, times.Max());
        Array.Sort(times);
        Console.WriteLine($"{name}: {times.Average():0.0} ms a frame, {times[frames * 95 / 100]:0.0} at the 95th of 100, {times[^1]:0.0} at most (frame {worst})");
    }
}
