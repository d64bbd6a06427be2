using System.Diagnostics;
using Casolet.Benchmarks.Rooms;
using Casolet.Characters;
using Casolet.Config;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Benchmarks.Home;

/// <summary>
/// Measures a home with six full rooms, the player, the partner, three pets, visitors in the garden, heavy rain and a balloon. By default, OpenGL
/// calls do nothing, so that only our own code is measured. The argument "Window" enables drawing.
/// </summary>
sealed class LivelyHome : IBenchmark
{
    const int Seconds = 60, Searches = 300;

    /// <summary>
    /// How often the player has come home. Enough for visitors, pets and balloons
    /// to appear, but not for the window that later opens and covers the home.
    /// </summary>
    const int Returns = 5;

    static readonly GameCharacterName[] pets =
        [GameCharacterName.Pet_Garden_GingeCat, GameCharacterName.Pet_Garden_Rabbit01, GameCharacterName.Pet_Coffee_Capybara];

    static Architecture Game => Architecture.Current;

    public void Run(string[] arguments)
    {
        if (arguments is ["Window"])
            Window.Open(new WindowOptions("Lively home"));
        RunningGame.Start();
        Log.IsOn = false;
        Game.GetModel<GameModel>().BackMainSceneCount = Returns;
        RunningGame.Open(PageNumber.P001Main);
        MeasurePathfinding();
        RunningGame.Open(PageNumber.P003Casolet);
        FurnishedHome.Furnish();
        Console.WriteLine($"home opens in {RunningGame.Open(PageNumber.P001Main):0.00} s");
        foreach (var pet in pets)
            Game.SendCommand(new CreatePetSkeletonPutItemCommand(pet, PutItemTemplateByte.Instance!.Lis("").First(row => row.useKey == (int)pet)));
        if (Game.GetSystem<PopupSystem>().HasPopups)
            throw new InvalidOperationException("A popup is open on the home page");
        Game.GetSystem<WeatherSystem>().Weather.Value = WeatherType.HeavyRain;
        Game.SendEvent(new MainSceneAdCreateEvent(MainSceneAd.Ball01));
        RunningGame.Measure("home with pets and rain", static _ => { });
        RunningGame.CountFramesWithoutAllocation();
        RunningGame.MeasureFrameTimes("the same at 60 frames per second", Seconds * 60, static _ => { });
        Talk();
    }

    /// <summary>Measures the search for a path in the room of a new player. With 60 items in it, there would be no path.</summary>
    static void MeasurePathfinding()
    {
        var (ways, decor) = (Game.GetSystem<FindPathSystem>(), Game.GetSystem<DecorSystem>());
        var walker = decor.GetSkeletonItem(GameCharacterName.Main)!.Item;
        var taken = decor.GetSelectRoomAllItem().First(static item => item.Item is { Type: PutItemType.Furniture, Parent: null }).Item.Place;
        Time("finding a path through the room", () => walker.Room.FloorCellManager.RandomCanPutDownCell(walker.Place));
        Time("finding that there is no path", () => taken);

        void Time(string what, Func<PutItemData> goal)
        {
            var times = new double[Searches];
            for (var i = 0; i < Searches; i++)
            {
                var (x, y) = (goal().IndexX, goal().IndexY);
                var began = Stopwatch.GetTimestamp();
                ways.FindPath(walker, new(x, y));
                times[i] = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
            }
            Array.Sort(times);
            Console.WriteLine($"{what}: {times[Searches / 2]:0.00} ms, at most {times[^1]:0.00}");
        }
    }

    static void Talk() => RunningGame.MeasureFrameTimes("opening a dialogue", 60, static frame =>
    {
        if (frame == 0)
            Game.SendCommand(new DialogueShowCommand("PartnerStand_1"));
    });
}
