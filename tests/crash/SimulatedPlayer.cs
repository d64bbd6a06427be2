using System.Diagnostics;
using System.Text;
using Casolet.Core;
using Casolet.State;
using Casolet.Wearers;

/// <summary>
/// Simulates a player who changes clothes, earns diamonds and replaces floors until the process is killed. Each save writes
/// the same number to all its files. Each run first checks that the numbers in the files of the previous run match.
/// </summary>
static class SimulatedPlayer
{
    // Key of the default flooring.
    const int First = 100017;

    static readonly string[] wearers = ["PlayerHead", "PartnerBack", "Pet_Free_Dog"];

    static GameModel Progress => Architecture.Current.GetModel<GameModel>();

    static UnlockedItemModel Owned => Architecture.Current.GetModel<UnlockedItemModel>();

    static PlayerModel Player => Architecture.Current.GetModel<PlayerModel>();

    static PetModel Pets => Architecture.Current.GetModel<PetModel>();

    static DecorModel Rooms => Architecture.Current.GetModel<DecorModel>();

    /// <summary>Checks the files that earlier runs have saved, and then saves new data until the process is killed.</summary>
    /// <param name="known">Number of saves that earlier runs have reported as complete.</param>
    /// <param name="milliseconds">Time until the process is killed. It begins after the first three saves, which are slow.</param>
    public static int Run(int known, int milliseconds)
    {
        AppEnvironment.ResourceVersion = static () => "0001";
        var game = Architecture.Current;
        game.Register(new ArchiveManager());
        game.Register(new DecorModel());
        game.Register(new GameModel());
        game.Register(new PlayerModel());
        game.Register(new PetModel());
        game.Register(new UnlockedItemModel());
        game.Register(new CheckDressUpDataSystem());
        ArchiveManager.Instance!.Finish();

        int[][] found = [[Worn(Player.PlayerDressUpData), Worn(Pets.PetsDressUpData.GetValueOrDefault(1)), .. wearers.Select(Skin)],
            [Progress.Diamond, Owned.SerializerData.UnlockedDressUpItem?.FirstOrDefault() ?? 0], [.. GameConst.DecorModelFileName.Select(Paper)]];
        var aside = Directory.GetFiles(Application.PersistentDataPath, "*.kept*", SearchOption.AllDirectories);
        var saved = found.Sum(static part => part[0]);
        if (found.Any(static part => part.Distinct().Count() > 1) || aside.Length > 0 || saved < known || saved > known + 1)
        {
            var parts = found.Select(static part => string.Join(' ', part));
            Console.Error.WriteLine($"{known} times saved, found {string.Join(" | ", parts)} {string.Join(' ', aside)}");
            return 1;
        }
        Console.WriteLine(saved);
        Action<int>[] deeds = [Dress, EarnDiamonds, SelectFlooring];
        for (var done = 0; ; done++)
        {
            // After the first saves, start a timer that kills this process, to simulate a crash.
            if (done == deeds.Length)
                new Thread(() =>
                {
                    Thread.Sleep(milliseconds);
                    Process.GetCurrentProcess().Kill();
                }).Start();
            deeds[saved % deeds.Length](saved / deeds.Length + 1);
            ArchiveManager.Instance.Finish();
            Console.WriteLine(++saved);
        }
    }

    static void Dress(int number)
    {
        var files = SkinFiles.Own;
        files.Begin();
        foreach (var id in wearers)
            files.Write(id, (_, info, atlas) =>
            {
                info.Write(Encoding.ASCII.GetBytes($"{number}"));
                atlas.Write(Encoding.ASCII.GetBytes($"{number}"));
                return true;
            });
        var saving = Coroutines.Run(files.CommitNewSkins(wearers, () =>
        {
            Player.PlayerDressUpData = Outfit(number);
            Pets.PetsDressUpData = new() { [1] = Outfit(number) };
            Player.Save([Player, Pets]);
        }));
        while (!saving.IsDone)
            Stage.Step(.01);
    }

    static void EarnDiamonds(int number)
    {
        using var saving = ArchiveManager.BeginCombinedSave();
        Progress.Diamond.Value = number;
        Progress.Save();
        Owned.SerializerData.UnlockedDressUpItem = [number];
        Owned.Save();
    }

    static void SelectFlooring(int number)
    {
        foreach (var key in GameConst.DecorModelFileName)
            Rooms.GetRoomData(key).FloorBinaryObject!.PaperUesKey = First + number;
        Rooms.Save(null);
    }

    static int Paper(string room) => Rooms.GetPaperUseKey(room, WallType.Floor) - First;

    static int Worn(DressUpData? outfit) => outfit?.dressAsset.FirstOrDefault()?.assetId ?? 0;

    static DressUpData Outfit(int number) => new() { dressAsset = [new(DressUpTabs.Dresses, number, "")] };

    static int Skin(string id)
    {
        var path = Path.Combine(Application.PersistentDataPath, id);
        string[] files = [path + ".bytes", path + "_skin.bytes"];
        var texts = files.Select(static path => File.Exists(path) ? File.ReadAllText(path) : "0").Distinct().ToArray();
        return texts is [var text] ? int.Parse(text) : -1;
    }
}
