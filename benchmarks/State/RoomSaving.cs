using System.Diagnostics;
using Casolet.Core;
using Casolet.State;

namespace Casolet.Benchmarks.State;

/// <summary>Measures serializing, saving and loading six rooms with 60 items each. Loading is measured with and without checksums.</summary>
sealed class RoomSaving : IBenchmark
{
    const int Runs = 501;

    public void Run(string[] arguments)
    {
        Log.IsOn = false;
        // With the current versions set, loading doesn't save the rooms again.
        (Application.Version, AppEnvironment.ResourceVersion) = ("1.0", static () => "0001");
        Architecture.Current.Register(new ArchiveManager());
        var rooms = Architecture.Current.Register(new DecorModel());
        foreach (var key in GameConst.DecorModelFileName)
            rooms.GetRoomData(key).FloorBinaryObject!.ItemData = [.. Enumerable.Range(0, 60).Select(CreateItem)];
        Print("serializing six rooms", () => rooms.ToBytes(null));
        Print("saving six rooms", () => rooms.Save(null));
        Print("saving six rooms, until the files are written", () =>
        {
            rooms.Save(null);
            ArchiveManager.Instance!.Finish();
        });
        Print("loading six rooms", rooms.ReLoad);
        // Loading may have started to save corrected data on a background thread. Wait for that before deleting the checksums.
        ArchiveManager.Instance!.Finish();
        Directory.Delete(Path.Combine(ArchiveManager.RootPath, "spare"), recursive: true);
        Print("loading six rooms without checksums", rooms.ReLoad);
    }

    static void Print(string what, Action work)
    {
        var times = Enumerable.Range(0, Runs).Select(_ => Measure(work)).Order().ToArray();
        Console.WriteLine($"{what}: {times[Runs / 2]:0.00} ms (best {times[0]:0.00}, 99th percentile {times[^(Runs / 100)]:0.00})");
    }

    static double Measure(Action work)
    {
        var watch = Stopwatch.StartNew();
        work();
        return watch.Elapsed.TotalMilliseconds;
    }

    static PutItemBinaryObject CreateItem(int number) => new($"{103000 + number}_{number}_100", number, 100, 0, default)
    {
        ConfigKey = 103000 + number,
        ScriptObjectPath = "IsoObjects/Cottage/WovenArmchair",
        BelongTab = "Chair",
        Children = [],
    };
}
