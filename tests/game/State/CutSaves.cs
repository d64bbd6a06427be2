using Casolet.Platform;
using Casolet.State;
using Xunit;

namespace Casolet.Game.Tests.State;

/// <summary>Ends the program after every step that it takes on the disk, and looks at what the next start finds.</summary>
static class CutSaves
{
    /// <summary>All of it is there, or nothing; once it is there, it stays, and nothing that has changed was left out.</summary>
    /// <param name="describe">What of the saves in a folder belongs together.</param>
    public static void AssertWhole(Action work, Func<string, string> describe)
    {
        var (saves, cuts, count) = (ArchiveManager.RootPath, Directory.CreateTempSubdirectory("cuts").FullName, 0);
        ArchiveManager.Instance!.Finish();
        var before = describe(saves);
        ArchiveManager.Stepped = IOSystem.Stepped = () =>
        {
            var cut = Directory.CreateDirectory($"{cuts}/{count++}").FullName;
            foreach (var file in Directory.GetFiles(saves))
                File.Copy(file, Path.Combine(cut, Path.GetFileName(file)));
        };
        work();
        ArchiveManager.Instance!.Finish();
        ArchiveManager.Stepped = IOSystem.Stepped = null;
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
