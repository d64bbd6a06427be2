using System.Numerics;
using Casolet.Core;
using Casolet.Store;

namespace Casolet.Benchmarks.Store;

/// <summary>
/// Measures opening the style store at home, and scrolling through 50 packs in both of its lists. By default, OpenGL calls do nothing, so that only
/// our own code is measured. The argument "Window" enables drawing.
/// </summary>
sealed class StyleStoreWindow : IBenchmark
{
    const int Packs = 50;
    const int Opening = 150;
    const int FlingFrames = 600;
    const float Speed = 6000;

    public void Run(string[] arguments)
    {
        if (arguments is ["Window"])
            Window.Open(new WindowOptions("Style store"));
        RunningGame.Start();
        Log.IsOn = false;
        RunningGame.Open(PageNumber.P001Main);
        Fill(Architecture.Current.GetSystem<DecorStyleStoreSystem>(), 5000);
        Fill(Architecture.Current.GetSystem<DressUpStyleStoreSystem>(), 6000);
        RunningGame.MeasureFrameTimes("home", Opening, static _ => { });
        RunningGame.MeasureFrameTimes("opening the store", Opening, static frame => Open(frame, isDressUp: true));
        foreach (var isDressUp in new[] { true, false })
        {
            Architecture.Current.SendEvent(new SelectionPack(isDressUp, 0));
            RunningGame.MeasureFrameTimes(isDressUp ? "loading outfits" : "loading furniture", Opening, static _ => { });
            var list = Architecture.Current.GetSystem<DressUpStyleStoreSystem>().scrollRect!;
            RunningGame.MeasureFrameTimes("first fling through the list", FlingFrames, frame => Push(list, frame));
            RunningGame.MeasureFrameTimes("second fling", FlingFrames, frame => Push(list, frame));
        }
    }

    static void Open(int frame, bool isDressUp)
    {
        if (frame == 0)
            PopUpStyleStorePacksController.Open(new(isDressUp, 0));
    }

    /// <summary>Fills the store with copies of the packs that are on sale.</summary>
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

    static void Push(ScrollView list, int frame) => list.Velocity = new Vector2(0, frame < FlingFrames / 2 ? Speed : -Speed);
}
