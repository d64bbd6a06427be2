using Casolet.Config;
using Casolet.Gallery;

namespace Casolet.Benchmarks.Progression;

/// <summary>
/// Simulates eight weeks of play, half an hour a day, with the tables that were built last. One player watches no videos, the other watches all
/// except those that give unlimited diamonds. An argument sets the number of days.
/// </summary>
sealed class ProgressionSimulation : IBenchmark
{
    const int Days = 56;

    public void Run(string[] arguments)
    {
        TableFiles.ReadBundled = static path => BuiltContent.Load<TextAsset>(path)?.Bytes;
        foreach (var load in ExcelConfig.GetActionList())
            load();
        var days = arguments is [var wanted] ? int.Parse(wanted) : Days;
        var (patient, watcher) = (new Player(watchesVideos: false), new Player(watchesVideos: true));
        for (var day = 1; day <= days; day++)
        {
            var (own, other) = (patient.Live(day), watcher.Live(day));
            Console.WriteLine($"day {day,2}: level {own.Level,2}, {own.Diamonds,4} diamonds, {own.Saved,5} saved; {own.News}");
            Console.WriteLine($"        videos: level {other.Level,2}, {other.Diamonds,4} diamonds, {other.Saved,5} saved; {other.News}");
        }
        var packs = Player.Packs.Where(static pack => pack.IsForDiamonds).ToList();
        Console.WriteLine($"{packs.Count} packs cost {packs.Sum(static pack => pack.Price)} diamonds; the player earned {patient.EarnedDiamonds}, "
            + $"{watcher.EarnedDiamonds} with videos: {(double)watcher.EarnedDiamonds / patient.EarnedDiamonds:0.00} times as many");
    }
}
