/*
 * Checks how KeyValueSettings stores, reads, repairs and backs up its JSON file. The settings and
 * their data path are static, so the constructor points them to a temporary folder and Dispose
 * points them back. Calling Save and then Forget stands for a restart, because the next Get has to
 * read the file again.
 */
using System.Text;
using Casolet.Tests;

namespace Casolet.Engine.Tests.Files;

public sealed class KeyValueSettingsTests : IDisposable
{
    readonly string before = Application.PersistentDataPath;
    readonly string folder = Directory.CreateTempSubdirectory("casolet").FullName;

    string FilePath => Path.Combine(folder, "settings.json");

    public KeyValueSettingsTests()
    {
        // Unsaved values belong to the old folder, so they are written before the path changes.
        // Forget comes last, so that the next access loads from the new folder.
        KeyValueSettings.Save();
        Application.PersistentDataPath = folder;
        KeyValueSettings.Forget();
    }

    public void Dispose()
    {
        // Saving while the path still leads to the temporary folder keeps test values out of the
        // previous one.
        KeyValueSettings.Save();
        Application.PersistentDataPath = before;
        KeyValueSettings.Forget();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Values_survive_a_restart()
    {
        KeyValueSettings.Set("volume", 0.1f);
        KeyValueSettings.Set("whole", 2f);
        KeyValueSettings.Set("name", "Mina \"Mi\" 🏡");
        KeyValueSettings.Set("count", int.MinValue);
        KeyValueSettings.Set("gone", 1);
        KeyValueSettings.Delete("gone");
        Restart();
        Assert.Equal((0.1f, 2f), (KeyValueSettings.Get("volume", 1f), KeyValueSettings.Get("whole", 1f)));
        Assert.Equal("Mina \"Mi\" 🏡", KeyValueSettings.Get("name", ""));
        Assert.Equal(int.MinValue, KeyValueSettings.Get("count", 0));
        Assert.Equal(0, KeyValueSettings.Get("gone", 0));
    }

    [Theory]
    [InlineData("""{ "Panel": 1, "Share": 0.5, "Url": "https://a.example", }""")]
    [InlineData("""
        {
            // For friends
            "Panel": true, /* or false */
            "Share": "0.5",
            "Url": "https://a.example"
        }
        """)]
    [InlineData("""{ "Panel": "1", "Share": 5e-1, "Url": "https://a.example", "Wrong": [1], "None": null, "Much": 1e99 }""")]
    [InlineData("""{ "Panel": 1.0, "Share": 0.5, "Url": "https://a.example", "Panel": "true" }""")]
    public void Settings_file_edited_by_hand_can_have_loose_syntax_and_any_encoding(string written)
    {
        // The first encoding writes no byte order mark and the other four do, so the reader must
        // cope with both.
        foreach (var encoding in (Encoding[])[new UTF8Encoding(false), Encoding.UTF8, Encoding.Unicode, Encoding.BigEndianUnicode, Encoding.UTF32])
        {
            File.WriteAllText(FilePath, written, encoding);
            KeyValueSettings.Forget();
            Assert.Equal((1, .5f, "https://a.example"),
                (KeyValueSettings.Get("Panel", 0), KeyValueSettings.Get("Share", 0f), KeyValueSettings.Get("Url", "")));
            // An array, a null, a number too large for a float (1e99) and a missing key all give
            // the caller's default.
            Assert.Equal((7, 7f, "none"),
                (KeyValueSettings.Get("Wrong", 7), KeyValueSettings.Get("Much", 7f), KeyValueSettings.Get("None", "none")));
            // No rounding or guessing: the text of a URL and the fraction 0.5 are not whole
            // numbers, so both give 7.
            Assert.Equal((7, 7), (KeyValueSettings.Get("Url", 7), KeyValueSettings.Get("Share", 7)));
            KeyValueSettings.Set("Url", "https://b.example");
            Restart();
            Assert.Equal((1, "https://b.example"), (KeyValueSettings.Get("Panel", 0), KeyValueSettings.Get("Url", "")));
        }
    }

    [Fact]
    public void Settings_file_in_Latin1_is_read_and_numbers_can_be_read_as_text()
    {
        // In Latin-1 the ü is the single byte 0xFC, which is not valid UTF-8, so the file can't be
        // read as UTF-8 alone.
        File.WriteAllText(FilePath, """{ "Url": "https://müller.example", "Key": 12345 }""", Encoding.Latin1);
        Assert.Equal(("https://müller.example", "12345"), (KeyValueSettings.Get("Url", ""), KeyValueSettings.Get("Key", "")));
    }

    [Theory, ExpectsLoggedError]
    [InlineData("{ \"name\": ")]
    [InlineData("{ \"name\": \"Mina\" \"Panel\": 1 }")]
    [InlineData("[1]")]
    [InlineData("")]
    public void Damaged_settings_file_is_kept_as_a_copy_and_replaced_by_the_last_backup(string damaged)
    {
        KeyValueSettings.Set("name", "Mina");
        KeyValueSettings.Save();
        File.WriteAllText(FilePath, damaged);
        // The second start finds the same damaged file, since nothing was saved in between, and
        // must recover the same way.
        for (var start = 0; start < 2; start++)
        {
            KeyValueSettings.Forget();
            Assert.Equal(("Mina", true), (KeyValueSettings.Get("name", "nobody"), KeyValueSettings.WasFileDamaged));
        }
        // The save after this change writes an intact file again, so the damage is no longer
        // reported, while the damaged text stays in its copy.
        KeyValueSettings.Set("level", 2);
        Restart();
        Assert.Equal(("Mina", 2, false), (KeyValueSettings.Get("name", "nobody"), KeyValueSettings.Get("level", 0), KeyValueSettings.WasFileDamaged));
        Assert.Equal(damaged, File.ReadAllText(FilePath + ".damaged"));
    }

    [Theory, ExpectsLoggedError]
    [InlineData("damaged", "intact", "Mina")]
    [InlineData("damaged", "deleted", "nobody")]
    [InlineData("damaged", "damaged", "nobody")]
    [InlineData("damaged", "blocked", "error")]
    [InlineData("blocked", "intact", "Mina")]
    [InlineData("blocked", "deleted", "error")]
    [InlineData("blocked", "damaged", "error")]
    [InlineData("blocked", "blocked", "error")]
    public void Settings_are_only_reset_if_both_files_are_damaged(string file, string backup, string expected)
    {
        KeyValueSettings.Set("name", "Mina");
        KeyValueSettings.Save();
        KeyValueSettings.Forget();
        // A damaged file can be read but has no usable content, while a blocked one may still hold
        // good values. So "nobody" is expected only if no file is blocked and none is intact.
        foreach (var (path, state) in new[] { (FilePath, file), (FilePath + ".spare", backup) })
            if (state == "deleted")
                File.Delete(path);
            else if (state == "damaged")
                File.WriteAllText(path, "");
            else if (state == "blocked")
                BlockedFiles.Block(path);
        if (expected == "error")
            Assert.Throws<IOException>(KeyValueSettings.Load);
        else
            Assert.Equal(expected, KeyValueSettings.Get("name", "nobody"));
    }

    [Fact]
    public void Settings_are_not_reset_if_another_program_blocks_their_files_for_a_moment()
    {
        KeyValueSettings.Set("name", "Mina");
        KeyValueSettings.Save();
        KeyValueSettings.Forget();
        using var files = new BlockedFiles(FilePath, FilePath + ".spare");
        Assert.Equal("Mina", KeyValueSettings.Get("name", "nobody"));
    }

    [Theory, ExpectsLoggedError]
    [InlineData("settings.json.part")]
    [InlineData("settings.json.spare.part")]
    public void Saving_settings_is_retried_after_a_failed_write(string left)
    {
        // This link to a missing folder simulates a file that can be deleted but not written.
        File.CreateSymbolicLink(Path.Combine(folder, left), Path.Combine(folder, "none/none"));
        // Save is not called here: setting the value must lead to a save by itself, and that save
        // must be tried again after the link made it fail.
        KeyValueSettings.Set("level", 3);
        Assert.True(SpinWait.SpinUntil(() => File.Exists(FilePath + ".spare"), TimeSpan.FromMinutes(5)));
        KeyValueSettings.Forget();
        Assert.Equal(3, KeyValueSettings.Get("level", 0));
    }

    [Fact]
    public void Setting_a_value_to_NaN_throws_and_other_settings_are_still_saved()
    {
        KeyValueSettings.Set("level", 3);
        // JSON has no NaN, so the value must be refused here, before it can spoil the save of
        // "level".
        Assert.Throws<ArgumentException>(() => KeyValueSettings.Set("share", float.NaN));
        Restart();
        Assert.Equal(3, KeyValueSettings.Get("level", 0));
    }

    static void Restart()
    {
        // Forget before Save would lose the values that are not yet in the file.
        KeyValueSettings.Save();
        KeyValueSettings.Forget();
    }
}
