using Casolet.State;

namespace Casolet.Game.Tests.State;

/// <summary>Simulates a crash after every change on the disk, and checks which data the next start finds.</summary>
static class CrashSimulator
{
    /// <summary>Asserts that a crash during an action leaves either all of its changes on the disk or none.</summary>
    /// <param name="describe">Reads the save files in a folder, and returns their values as text.</param>
    public static void AssertAllOrNothingSaved(Action work, Func<string, string> describe)
    {
        var (saves, cuts, count) = (ArchiveManager.RootPath, Directory.CreateTempSubdirectory("cuts").FullName, 0);
        ArchiveManager.Instance!.Finish();
        var before = describe(saves);
        FileRetry.AfterFileChange = () =>
        {
            var cut = Directory.CreateDirectory($"{cuts}/{count++}").FullName;
            foreach (var file in Directory.GetFiles(saves))
                File.Copy(file, Path.Combine(cut, Path.GetFileName(file)));
        };
        work();
        ArchiveManager.Instance!.Finish();
        FileRetry.AfterFileChange = null;
        var after = describe(saves);
        ArchiveManager.Instance.Save(null, null, immediately: true);
        ArchiveManager.Instance.Finish();
        Assert.Equal(describe(saves), after);

        var found = Enumerable.Range(0, count).Select(cut =>
        {
            ArchiveManager.pathProvider = new Saves($"{cuts}/{cut}/");
            new ArchiveManager().CheckAndHandleLastSave();
            return describe($"{cuts}/{cut}/");
        }).ToList();
        ArchiveManager.pathProvider = new();
        Directory.Delete(cuts, recursive: true);
        Assert.Equal([before, after], found.Distinct());
        Assert.Equal(found.OrderBy(state => state == after), found);
    }

    sealed class Saves(string folder) : ArchivePathProvider
    {
        public override string GetSavePath() => folder;
    }
}
