/*
 * Checks the helpers of Casolet.Base by round trips and small examples: encryption, LZMA and zip
 * files, number parsing, collections, queued actions and saved settings. Tests that need files use
 * their own TestFolder, which Dispose releases. StepworkManager and KeyValueSettings are shared by
 * the whole process, so their tests control the state themselves: Stage.Step moves the queues on
 * by a frame, and Forget makes the settings load again.
 */
using System.Text;
using Casolet.Base;
using Casolet.Engine;
using Xunit;

namespace Casolet.Library.Tests.Base;

public sealed class BaseTests : IDisposable
{
    readonly TestFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Theory]
    [InlineData(EncryptType.C, "0123456789abcdef01234567", "12345678")]
    [InlineData(EncryptType.T, "0123456789abcdef", "fedcba9876543210")]
    [InlineData(EncryptType.N, "", "")]
    public void What_was_enciphered_can_be_read_again(EncryptType type, string key, string iv)
    {
        // The umlaut and the emoji take several bytes in UTF-8, so an encoding that loses
        // characters would show up here.
        const string text = "Zuhause ist's am schönsten 🏡";
        var secret = CryptUtils.Encrypt(text, key, iv, type);
        // Type N returns the text unchanged, while the other types must alter it.
        Assert.Equal(type == EncryptType.N, secret == text);
        Assert.Equal(text, CryptUtils.Decrypt(secret, key, iv, type));
    }

    [Fact]
    public void Packed_files_come_back_and_begin_as_their_readers_expect()
    {
        var bytes = Encoding.UTF8.GetBytes(string.Concat(Enumerable.Repeat("a small home ", 5000)));
        File.WriteAllBytes(folder["in"], bytes);
        CryptUtils.CompressFileLZMA(folder["in"], folder["packed"]);
        Assert.True(CryptUtils.IsLZMACompressFile(folder["packed"]));
        Assert.False(CryptUtils.IsLZMACompressFile(folder["in"]));
        CryptUtils.DecompressFileLZMA(folder["packed"], folder["out"]);
        Assert.Equal(bytes, File.ReadAllBytes(folder["out"]));
        // The first 40 bytes contain the whole 13-byte header but only 27 bytes of data, so the
        // failure comes during decompression. No partial output file may remain.
        File.WriteAllBytes(folder["broken"], File.ReadAllBytes(folder["packed"])[..40]);
        Assert.ThrowsAny<Exception>(() => CryptUtils.DecompressFileLZMA(folder["broken"], folder["none"]));
        Assert.False(File.Exists(folder["none"]));
    }

    [Fact]
    public void A_folder_survives_packing_and_nothing_is_unpacked_outside_its_place()
    {
        // The inner folder has the same name as the packed one. Entry names are relative to the
        // outer folder, so the inner "home" must survive in the path.
        Directory.CreateDirectory(folder["home/home/sub"]);
        File.WriteAllText(folder["home/home/a.txt"], "a");
        File.WriteAllText(folder["home/home/sub/b.txt"], "b");
        ZipHelper.CreateZip(folder["home"], folder["home.zip"]);
        ZipHelper.UnzipFile(folder["home.zip"], folder["out/"]);
        Assert.Equal("b", File.ReadAllText(folder["out/home/sub/b.txt"]));

        using var stream = new MemoryStream();
        // The valid entry comes first. Its absence afterwards shows that one bad name rejects the
        // whole archive, not only the entry concerned.
        ZipHelper.CreateZip("", [("ok.txt", new MemoryStream([1])), ("../../escaped.txt", new MemoryStream([1]))], stream);
        using var evil = new MemoryStream(stream.ToArray());
        Assert.Throws<InvalidDataException>(() => ZipHelper.UnzipStream(evil, folder["safe/in"]));
        Assert.False(File.Exists(folder["safe/in/ok.txt"]));
    }

    [Fact]
    public void Numbers_are_read_the_same_in_every_language() =>
        Assert.Equal([1.5f, -2], "1.5;-2".ToFloatArray(';'));

    [Fact]
    public void Access_order_moves_what_is_read_to_the_end()
    {
        var used = new Casolet.Base.OrderedDictionary<string, int>(accessOrder: true) { ["a"] = 1, ["b"] = 2, ["c"] = 3 };
        // Reading moves "b" behind "c", while "a" was not touched and therefore stays the eldest.
        _ = used["b"];
        Assert.Equal(["a", "c", "b"], used.Select(entry => entry.Key));
        Assert.Equal("a", used.Eldest.Key);
    }

    [Fact]
    public void A_key_that_changes_its_value_leaves_the_old_group()
    {
        var registry = new MultipleKeysDictionary<string, int> { ["a"] = 1, ["b"] = 1 };
        // Both keys start in the group of value 1 and move to that of value 2 one after the other.
        // The emptied group must disappear, or Assert.Single would find two entries.
        registry["a"] = 2;
        registry["b"] = 2;
        Assert.True(registry.TryGetValue("a", out var value) && value == 2);
        Assert.Equal(["b", "a"], Assert.Single(registry.Entry).Key.Order().Reverse());
    }

    [Fact]
    public void Weightless_elements_are_never_chosen()
    {
        // The choice is random, so it is repeated. Index 1 has the only positive weight, and -1 is
        // the answer if there is none.
        for (var i = 0; i < 200; i++)
            Assert.Equal(1, ((double[])[0, 2, 0, -1]).GetWeightedRandomIndex(weight => weight));
        Assert.Equal(-1, ((double[])[0, 0]).GetWeightedRandomIndex(weight => weight));
    }

    [Fact]
    public void Queues_advance_by_one_a_frame_and_the_immediate_one_runs_empty()
    {
        var told = new List<string>();
        var manager = StepworkManager.Instance;
        manager.QueueAction("x", () => told.Add("x1"));
        manager.QueueAction("x", () => told.Add("x2"));
        manager.QueueAction("y", () => told.Add("y1"));
        // The inner action is added while the outer one runs and must still run in the same step.
        // Queues "x" and "y" each give up one action per step, so "x2" has to wait for the second.
        manager.ImmediateAction(() => manager.ImmediateAction(() => told.Add("now")));
        Stage.Step(0.02);
        Assert.Equal(["now", "x1", "y1"], told);
        Stage.Step(0.02);
        Assert.Equal(["now", "x1", "y1", "x2"], told);
    }

    [Fact]
    public void Settings_survive_a_restart_and_damage()
    {
        KeyValueSettings.Set("volume", 0.5f);
        KeyValueSettings.Set("name", "Mina");
        KeyValueSettings.Set("count", 7);
        KeyValueSettings.Save();
        // Drops the values held in memory, so the following reads must come from the saved file.
        KeyValueSettings.Forget();
        Assert.Equal((0.5f, "Mina", 7), (KeyValueSettings.Get("volume", 1f), KeyValueSettings.Get("name", ""), KeyValueSettings.Get("count", 0)));
        // Incomplete JSON must lead to the default value, and the unreadable file is kept under
        // another name.
        File.WriteAllText(folder["settings.json"], "{ \"name\": ");
        KeyValueSettings.Forget();
        Assert.Equal("nobody", KeyValueSettings.Get("name", "nobody"));
        Assert.True(File.Exists(folder["settings.json.damaged"]));
    }
}
