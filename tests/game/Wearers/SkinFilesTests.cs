/*
 * Simulates a power cut at each file change of a save and checks that the skins on disk are either
 * completely old or completely new. Save runs Begin, Write for each skin and CommitNewSkins, while
 * the static hook SkinFiles.BeforeFileChange throws after a given number of changes. End then
 * cleans up as it would after the interruption.
 */
using Casolet.Library.Tests;
using Casolet.Wearers;

namespace Casolet.Game.Tests.Wearers;

public sealed class SkinFilesTests : IDisposable
{
    sealed class PowerCut : Exception;

    static readonly string[] known = ["PlayerHead", "PartnerHead"], all = [.. known, "Pet_Free_Dog"];

    readonly TestFolder folder = new();

    public void Dispose()
    {
        SkinFiles.BeforeFileChange = null;
        folder.Dispose();
    }

    [Fact]
    public void Interrupted_save_leaves_all_old_or_all_new_skins()
    {
        var found = new SortedSet<string>();
        var (steps, isWhole) = (0, false);
        // Each round allows one more change than the last, until a save gets through. Each has its
        // own folder, so rounds don't influence each other.
        for (; !isWhole; steps++)
        {
            var place = Directory.CreateDirectory(folder[$"{steps}"]).FullName;
            var files = new SkinFiles(place);
            Assert.True(Save(files, known, "old", int.MaxValue));
            isWhole = Save(files, all, "new", steps);
            // Save has removed the hook by now, so End isn't interrupted.
            files.End(all);
            // Files of an interrupted save must not reappear after the next save.
            Save(files, known, "torn", steps % 9);
            files.End(all);
            var paths = all.SelectMany(static id => new[] { id + ".bytes", id + "_skin.bytes" }).Select(name => Path.Combine(place, name));
            found.Add(string.Join(' ', paths.Select(static path => File.Exists(path) ? File.ReadAllText(path) : "none")));
            Assert.DoesNotContain(Directory.GetFiles(place), static path => path.EndsWith(".lock") || path.Contains("_temp"));
        }
        // The last round allowed steps - 1 changes, so this demands at least 15. It would fail if
        // the hook were hardly called.
        Assert.True(steps > 15, $"a whole save took {steps} steps");
        // The pet has no old skin, hence "none". A mixture, or any "torn", would add another entry
        // to the set.
        Assert.Equal(["new new new new new new", "old old old old none none"], found);
    }

    [Fact]
    public void Old_skin_is_kept_if_the_new_one_cannot_be_written()
    {
        var files = new SkinFiles(folder["."]);
        Save(files, known, "old", int.MaxValue);
        files.Begin();
        Assert.False(files.Write("PlayerHead", static (_, info, _) =>
        {
            info.Write("half"u8);
            return false;
        }));
        Assert.True(files.Write("PartnerHead", Text("new")));
        // Both names are committed, although writing the first one failed. Its old file has to
        // survive that.
        files.CommitNewSkins(known);
        Assert.Equal(("old", "new"), (File.ReadAllText(folder["PlayerHead_skin.bytes"]), File.ReadAllText(folder["PartnerHead_skin.bytes"])));
    }

    static bool Save(SkinFiles files, string[] ids, string text, int steps)
    {
        SkinFiles.BeforeFileChange = () =>
        {
            // With steps = 2, two changes pass and the third throws. Afterwards the counter is
            // negative, so the hook doesn't throw again.
            if (steps-- == 0)
                throw new PowerCut();
        };
        try
        {
            files.Begin();
            foreach (var id in ids)
                files.Write(id, Text(text));
            files.CommitNewSkins(ids);
            return true;
        }
        catch (PowerCut)
        {
            return false;
        }
        finally
        {
            SkinFiles.BeforeFileChange = null;
        }
    }

    static Func<string, BinaryWriter, BinaryWriter, bool> Text(string text) => (_, info, atlas) =>
    {
        // Writing bytes adds no length prefix, as writing a string would, so the files contain
        // exactly the text that the tests compare.
        info.Write(System.Text.Encoding.UTF8.GetBytes(text));
        atlas.Write(System.Text.Encoding.UTF8.GetBytes(text));
        return true;
    };
}
