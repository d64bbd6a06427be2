/*
 * Times the granting, saving and display of rewards on the main page. Run collects items from the
 * level table and has Claim grant them again and again, then shows the same items in windows whose
 * opening and closing are measured as frame times. Claim and Time work on the game's global state,
 * which Claim sets back before each grant. The plain home is measured before the windows, as a
 * value to compare them with.
 */
using System.Diagnostics;
using Casolet.Core;
using Casolet.Progression;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Benchmarks.Home;

/// <summary>
/// Measures claiming rewards at home, and the windows that show them. By default, OpenGL calls
/// do nothing, so that only our own code is measured. The argument "Window" enables drawing.
/// </summary>
sealed class Rewards : IBenchmark
{
    const int Claims = 101, Things = 10, Levels = 2;
    const int Opening = 60, FlightFrames = 120;

    static Architecture Game => Architecture.Current;

    static GameModel Progress => Game.GetModel<GameModel>();

    public void Run(string[] arguments)
    {
        if (arguments is ["Window"])
            Window.Open(new WindowOptions("Rewards"));
        RunningGame.Start();
        Log.IsOn = false;
        RunningGame.Open(PageNumber.P001Main);
        var levels = Game.GetSystem<UpgradeSystem>();
        List<GetItemData> things = [.. levels.UpgradeConfigTemplates.SelectMany(levels.GetFurnitureRewards).Take(Things)];
        Claim(things);
        RunningGame.MeasureFrameTimes("home", Opening, static _ => { });
        for (var round = 1; round <= 3; round++)
        {
            List<GetItemData> all = [.. things, GetItemData.Diamonds(50), GetItemData.Experience(1), GetItemData.Tickets(2)];
            RunningGame.MeasureFrameTimes($"window {round} opens with {all.Count} rewards", Opening, frame =>
            {
                // Sent in frame 0 alone, so that the cost of opening falls within the measured
                // frames and the window is requested once.
                if (frame == 0)
                    Game.SendCommand(new PopupShowGetItemListCommand(all));
            });
            RunningGame.MeasureFrameTimes("three kinds of rewards flying", FlightFrames, static frame =>
            {
                if (frame == 0)
                    Game.SendCommand(new PopupBackKeyCommand());
            });
        }
    }

    static void Claim(List<GetItemData> things)
    {
        var (claims, saves) = (new double[Claims], new double[Claims]);
        // Adds up what the first two rows require, because each claim starts at level 1 without
        // experience.
        var experience = Game.GetSystem<UpgradeSystem>().UpgradeConfigTemplates.Take(Levels).Sum(static level => level.Experience);
        List<GetItemData> all = [.. things, GetItemData.Experience(experience)];
        for (var i = 0; i < Claims; i++)
        {
            // Without this reset, later claims would start with the items and levels of earlier
            // ones, and the median would mix different work.
            Game.GetModel<UnlockedItemModel>().UnlockedHomeDecorItem.Clear();
            Progress.Level.Value = 1;
            Progress.Experience.SetWithoutEvent(0);
            claims[i] = Time(() => Game.SendCommand(new GrantRewardsCommand(all)));
            // The claim's own timing has already waited for its writes, so this one covers just
            // the save.
            saves[i] = Time(static () => Progress.Save());
        }
        Console.WriteLine($"claiming {Things} items and gaining {Levels} levels: {Median(claims):0.00} ms; "
            + $"saving one model: {Median(saves):0.00} ms");

        static double Median(double[] times) => times.Order().ElementAt(Claims / 2);
    }

    /// <summary>Returns the time in milliseconds until all changes are written to the disk.</summary>
    static double Time(Action act)
    {
        var watch = Stopwatch.StartNew();
        act();
        ArchiveManager.Instance!.Finish();
        return watch.Elapsed.TotalMilliseconds;
    }
}
