/*
 * Checks the steps that turn content into files for the game: marking Thai words, finding faults
 * in templates, code, tables and tunes, packing atlases, and writing bundles and caches. Most
 * fault tests take a small piece of invalid input and the message it must cause. The tests that
 * write files work in a temporary folder, which xUnit's new instance for each test creates and
 * Dispose deletes. Those about bundles use Write to build and Files to compare the folder before
 * and after.
 */
using System.Text;
using Casolet.Art;
using Casolet.Assets;
using Casolet.Sounds.Music;
using Casolet.Tables;
using SkiaSharp;

namespace Casolet.Build.Tests;

public sealed class BuildTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("content").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The marks are zero-width spaces, shown here as | to make them visible. In the second case,
    /// the placeholder and the two characters \n must stay whole, and no mark is added where a
    /// space or \n already separates the words.
    /// </summary>
    [Theory]
    [InlineData("ยินดีต้อนรับกลับบ้าน", "ยินดี|ต้อนรับ|กลับ|บ้าน")]
    [InlineData(@"บ้าน {0}\nบ้านใหม่ Casolet", @"บ้าน {0}\nบ้าน|ใหม่ Casolet")]
    [InlineData("Home", "Home")]
    public void Thai_word_boundaries_are_marked_and_other_text_is_unchanged(string text, string expected) =>
        Assert.Equal(expected, ThaiWords.Mark(text).Replace('\u200B', '|'));

    [Theory]
    [InlineData("Card\n  + Image sprite=Lost.dyn#Icon", "a.blueprint(2): there is no Sprite at \"Lost.dyn#Icon\"")]
    [InlineData("Card\n\n  + Imagge", "a.blueprint(3): there is no component Imagge")]
    [InlineData("Card\n  + Text value=key=Lost", "a.blueprint(2): there is no text Lost")]
    [InlineData("Card\n  + Text value=SFX_Lost", "a.blueprint(2): there is no sound SFX_Lost")]
    [InlineData("Card\n  Again = Lost", "a.blueprint(2): there is no part or template \"Lost\"")]
    [InlineData("Card\n  + Image color=#FFFFFF", null)]
    public void Template_that_refers_to_something_missing_is_reported(string text, string? fault)
    {
        // The template has two paths that differ in case; faults must show the last one,
        // a.blueprint. The table builder is empty, so the text Lost can't exist.
        var faults = new TemplateChecks([new("", "A.blueprint", Encoding.UTF8.GetBytes(text), "a.blueprint")], new TableBuilder()).FindFaults();
        Assert.Equal(fault == null ? [] : [fault], faults);
    }

    /// <summary>
    /// Names in comments are ignored, but strings nested in an interpolated string are checked,
    /// which finds UI/Lost. A name with a gap, like Common_{number}, is accepted, as its full text
    /// isn't known. Members of PageNumber such as P009Lost need a page file of that name.
    /// </summary>
    [Theory]
    [InlineData("Load(\"Sounds/Lost.ogg\")", "a.cs(1): there is no file Sounds/Lost.ogg")]
    [InlineData("\n// \"Sounds/Lost.ogg\"", null)]
    [InlineData("Load($\"Blueprints/{(isOpen ? \"UI/Lost\" : \"UI/Hello\")}.blueprint\")", "a.cs(1): there is no file UI/Lost")]
    [InlineData("\nPlay(\"SFX_Lost\")", "a.cs(2): there is no sound SFX_Lost")]
    [InlineData("Play(\"SFX_Hello\"); Say(\"Common_Hello\"); Say($\"Common_{number}\")", null)]
    [InlineData("Say(\"Common_Lost\")", "a.cs(1): there is no text or row Common_Lost")]
    [InlineData("Put(103002)", "a.cs(1): there is no row of PutItem 103002")]
    [InlineData("enum PageNumber\n{\n    None = -1, P009Lost = 9,\n}", "a.cs(3): there is no file Pages/P009Lost.page")]
    public void Code_that_refers_to_something_missing_is_reported(string code, string? fault)
    {
        // These are the only names that exist for the checks: one text, one sound and one
        // blueprint. The files can be empty, because only their paths matter here.
        var tables = new TableBuilder();
        tables.Add("Locale.txt", "Common_Hello");
        var checks = new NameChecks([new("", "Audio/VTSound/Events/SFX_Hello.asset", []), new("", "Blueprints/UI/Hello.blueprint", [])], tables);

        Assert.Equal(fault == null ? [] : [fault], checks.FindMissing(CodeLiterals.Read("a.cs", code)));
    }

    /// <summary>
    /// Each case adds rows to tables that are valid without them. The rows must break exactly one
    /// rule, so everything else in them has to be valid. Some faults depend on the existing rows:
    /// level 72 is out of order because 71 would be next, and 104600 is a duplicate because Coffee
    /// already contains it. In the row with "1; 2", two difficulties meet a single doneTime.
    /// </summary>
    [Theory]
    [InlineData("PutItem", "key, useKey, getType, belongTab\nStool, 1, 3,", "PutItem Stool, has no belongTab, so it isn't in any sub-tab")]
    [InlineData("PutItem", "key, useKey, getType, belongTab\nStool, 1, 2, Chair",
        "PutItem Stool, can't be unlocked by a video, because useKey 1 is reserved for a place with videos")]
    [InlineData("PutItem", "key, useKey, getType, belongTab\nStool, 1, 5, Chair",
        "PutItem Stool, players can't get it: with getType 5, it must be the reward of a level or a contest")]
    [InlineData("PutItem", "key, useKey, getType, belongTab\nStool, 1, 3, Chair\nBench, 1, 3, Chair",
        "PutItem Bench, the useKey 1 is already used by another item")]
    [InlineData("PutItemSubTab", "key, id, belongTab\nSwing, 20500, Seats", "PutItemSubTab Swing, has the belongTab \"Seats\", but is a subTab of \"\"")]
    [InlineData("PutItemUpTab", "key, id, subTab\nSofas, 10500, Chair",
        "PutItemSubTab Chair, has the belongTab \"Seats\", but is a subTab of \"Seats Sofas\"")]
    [InlineData("PutItemUpTab", "key, id\nSofas, 20018", "PutItemSubTab Chair, the id 20018 is already used by another tab")]
    [InlineData("UpgradeConfig", "key, Experience\n72, 10", "UpgradeConfig 72, is out of order; expected level 71")]
    [InlineData("UpgradeConfig", "key, Experience, UnlockRoomKey\n71, 10, Room2", "UpgradeConfig: 2 levels instead of one unlock Room2")]
    [InlineData("DecorStoreConfig", "key, id, getType, price, discount, rewards\nNew, 501, 7, 3, 1, 104600",
        "contains 104600, which is also in Coffee: players would pay for it twice")]
    [InlineData("DecorStoreConfig", "key, id, getType, price, discount\nNew, 501, 7, 3, 1", "contains no items")]
    [InlineData("DecorStoreConfig", "key, id, getType, price, discount, rewards\nNew, 12, 7, 3, 1, 103000",
        "the id 12 is reserved for a place with videos")]
    [InlineData("DressUpStoreConfig", "key, id, getType, price, discount, rewards\nNew, 103001, 7, 3, 1, 200161",
        "the id 103001 is already used by an item")]
    [InlineData("DressUpStoreConfig", "key, id, getType, price, discount, rewards\nNew, 301, 7, 3, 1, 200161",
        "the id 301 is already used by Divination")]
    [InlineData("DressUpStoreConfig", "key, id, getType, price, discount, rewards\nNew, 501, 8, 100, 0.95, 200901",
        "contains 200901, which is also in CoffeeHouse: players would pay for it twice")]
    [InlineData("DecorStoreConfig", "key, id, getType, price, discount, rewards\nNew, 501, 8, , 1, 103000",
        "has no price: it would be free")]
    [InlineData("DecorStoreConfig", "key, id, getType, price, discount, rewards\nNew, 501, 8, -5, 1, 103000",
        "has the price -5: players would be paid for buying it")]
    [InlineData("DecorStoreConfig", "key, id, price, discount, rewards\nNew, 501, 3, 1, 103000", "needs a getType: 7 for videos, 8 for diamonds")]
    [InlineData("PutItem", "key, useKey, belongTab\nStool, 1, Chair",
        "PutItem Stool, has no getType, so it must be in the rewards of a row of DecorStoreConfig")]
    [InlineData("DailyTaskConfig", "key, taskIntId, difficulty, doneTime\n99, 99, 1, 1", "the code has no TaskType 99: players couldn't complete this task")]
    [InlineData("DailyTaskConfig", "key, taskIntId, difficulty, doneTime\n99, 1, 1; 2, 1", "needs a doneTime for each difficulty")]
    [InlineData("DailyTaskConfig", "key, taskIntId, difficulty, doneTime\n99, 1, 7, 1", "DailyTaskRewardConfig has no reward for difficulty 7")]
    [InlineData("ContestConfig", "key, type, styleType, rewardId1\n301, 1, 30, 77", "the reward 77 doesn't exist")]
    [InlineData("ContestConfig", "key, type, styleType\n301, 2, 1", "styleType 1 is already used by contests of another type")]
    [InlineData("MatchTask", "key\n4001", "must be listed in ParaConfig 10022: otherwise, others would repeat before it appears")]
    public void Invalid_table_rows_are_reported(string table, string rows, string fault)
    {
        var tables = Tables.Read(Path.Combine(AppContext.BaseDirectory, "tables"));
        // The tables must have no faults before the change; otherwise, the fault found below might
        // not come from the added rows.
        Assert.Empty(TableChecks.FindFaults(tables));
        tables.Add($"{table}.new.csv", rows);
        // Single makes sure that one mistake isn't reported twice or hidden among others. Only the
        // end is compared, so a case may leave out the table and key at the beginning.
        Assert.EndsWith(fault, Assert.Single(TableChecks.FindFaults(tables)));
    }

    [Fact]
    public void Store_outfit_without_a_mannequin_is_reported()
    {
        var tables = Tables.Read(Path.Combine(AppContext.BaseDirectory, "tables"));
        // The row has only a key and a background, which is enough to make it an outfit that needs
        // a mannequin. Other columns are left out because StorePackColumns is called directly,
        // without TableChecks.
        tables.Add("DressUpStoreConfig.new.csv", "key, packBgName\nNew, Img_Pack_Sky");
        Assert.EndsWith("add it to content/people/Mannequins.cs", Assert.Single(StorePackColumns.FindFaults(tables)));
    }

    [Fact]
    public void Neighbour_who_is_missing_from_one_of_the_lists_is_reported()
    {
        var tables = Tables.Read(Path.Combine(AppContext.BaseDirectory, "tables"));
        // All lists agree at first. The new row then names Npc_Iris in one table only, and the
        // places where she is missing must be combined into one fault.
        Assert.Empty(NeighbourChecks.FindFaults(tables));
        tables.Add("EventCharacterConfig.new.csv", "key, CharacterName\nNew, Npc_Iris");
        Assert.StartsWith("content/people/Talks.cs: Npc_Iris must also be added to content/people/Neighbours.cs, game/",
            Assert.Single(NeighbourChecks.FindFaults(tables)));
    }

    /// <summary>
    /// Some faults are reported where a section is used, not where it is written: a section without
    /// chords is reported at the line "form". Without that line, no section is played, so the tune
    /// has no notes even though section A has some. The same fault appears if the form plays only
    /// rests. Numbers must be whole and use no decimal comma, so 3.5 beats and a swing of 0,6 are
    /// rejected.
    /// </summary>
    [Theory]
    [InlineData("plays lead banjo 0 0 0", "(1): There is no instrument called banjo;")]
    [InlineData("plays lead harp 0 0 0\n[A]\nchords C\nlead c5 . | e zz\nform A", "(4): Invalid note zz.")]
    [InlineData("plays lead harp 0 0 0\n[A]\nchords C H7\nlead c5\nform A", "(3): There is no note H.")]
    [InlineData("plays lead harp 0 0 0\n[A]\nchords C\nlead c5", "(4): The tune has no notes")]
    [InlineData("plays lead harp 0 0 0\n[A]\nchords C\nlead - .\nform A", "(5): The tune has no notes")]
    [InlineData("plays lead harp 0 0 0\n[A]\nlead c5\nform A", "(4): Section A has no chords.")]
    [InlineData("plays lead harp 0 0 0\n[A]\nchords . C\nlead c5\nform A", "(5): Section A comes first, so it must begin with a chord.")]
    [InlineData("plays lead harp 0 0 0\n[A]\nchords C\nlead c5\nform A C", "(5): There is no section C above this line.")]
    [InlineData("plays lead harp 0 0 0\n[A]\nchords C\nlead@7 c5", "(4): lead has no bars yet, so it can't continue at bar 7.")]
    [InlineData("plays lead harp 0 0 0\n[A]\nlead@ c5", "(3): \"lead\" must be followed by a bar number from 1 to 999")]
    [InlineData("plays lead harp 0 0 0\n[A]\nlead", "(3): \"lead\" must be followed by its notes or chords.")]
    [InlineData("[A2 = A]", "(1): There is no section A above this line.")]
    [InlineData("[A]\nchords C/", "(2): There is no chord C/.")]
    [InlineData("sings lead", "(1): \"lead\" must be followed by the part's instrument.")]
    [InlineData("sings lead harp 0 10", "(1): \"10\" must be followed by the part's reverb from 0 to 100.")]
    [InlineData("sings lead harp 0 left 0", "(1): \"0\" must be followed by the part's panning from -100 to 100, not left.")]
    [InlineData("key Am", "(1): There is no note Am.")]
    [InlineData("key C tempo", "(1): \"tempo\" must be followed by a number from 20 to 400.")]
    [InlineData("tempo 0", "(1): \"tempo\" must be followed by a number from 20 to 400, not 0.")]
    [InlineData("swing 0,6", "(1): \"swing\" must be followed by a number from 1 to 99, not 0,6.")]
    [InlineData("beats 3.5", "(1): \"beats\" must be followed by a number from 1 to 16, not 3.5.")]
    public void Mistakes_in_a_tune_are_reported_with_their_line(string tune, string fault) =>
        Assert.StartsWith("content/sounds/BGM_New.txt" + fault, Assert.Throws<InvalidDataException>(() => Tune.Read("BGM_New", tune)).Message);

    /// <summary>
    /// Splitting "| C | F |" at its bar lines gives four pieces, of which the outer two are empty.
    /// Only the two between them are bars.
    /// </summary>
    [Fact]
    public void Bar_lines_at_both_ends_of_a_tune_line_add_no_bars() =>
        Assert.Equal(2, Tune.Read("BGM_New", "plays lead harp 0 0 0\n[A]\nchords | C | F |\nlead | c5 | f |\nform A").Form[0].Bars);

    [Fact]
    public void Sprites_of_an_exact_atlas_have_no_gaps_between_them()
    {
        // Two tiles of one color make gaps visible: padding between them, or any part of the sheet
        // that they don't cover, would have another color than pink.
        using var tile = new SKBitmap(8, 8);
        tile.Erase(SKColors.Pink);
        using var sheet = SKBitmap.Decode(Atlas.Pack("", "Walls", [new("Left", tile), new("Right", tile)], isExact: true)[0].Bytes);
        Assert.All(sheet.Pixels, static pixel => Assert.Equal(SKColors.Pink, pixel));
    }

    [Fact]
    public void Neighbours_are_written_even_if_the_servers_folder_does_not_exist_yet()
    {
        // This path is only put together, not created, so Write has to create the folder itself.
        var server = Path.Combine(folder, "server");
        new Neighbours(new PictureStore(folder, folder), new BuildCache(folder, folder), new TableBuilder()).Write(server);
        Assert.Single(Directory.GetFiles(server));
    }

    [Fact]
    public void Engine_version_changes_only_with_files_and_strings_that_updates_cannot_replace()
    {
        // The first argument is the bundle. The shader is in none and has a source path, the page
        // is in the bundle launch, and the rendered picture has no source path. Of the literals,
        // one is a path from the launcher and the other a number.
        BuiltFile shader = new("", "A.shader", [1], "A.shader"), page = new("launch", "A.page", [1], "A.page"), rendered = new("", "A.png", [1]);
        CodeLiteral path = new("AOT/Note.blueprint", "launcher/A.cs(1)"), number = new("7", "engine/A.cs(1)", IsNumber: true);
        var version = Get([shader], path);
        // Adding the page, the picture and the number must leave the version as it was. The next
        // two checks change the shader's bytes and the launcher's path, one at a time, and each
        // must give a new version.
        Assert.Equal(version, Get([shader, page, rendered], path, number));
        Assert.NotEqual(version, Get([shader with { Bytes = [2] }], path));
        Assert.NotEqual(version, Get([shader], path with { Text = "AOT/Question.blueprint" }));

        static string Get(BuiltFile[] files, params CodeLiteral[] literals) => EngineVersion.Get(CodeModules.Game, files, literals);
    }

    [Fact]
    public void Bundles_get_new_file_names_only_if_their_content_changes()
    {
        Write("one");
        var first = Files();
        Write("one");
        // Compares paths and contents in the whole folder, so writing the same text again must
        // neither rename, add nor change a file.
        Assert.Equal(first, Files());
        Write("two");
        // None of the old paths may be left, in the folder for updates either. A file that kept
        // its name despite new content would be found here, and so would an old one that wasn't
        // deleted.
        Assert.Empty(Files().Keys.Where(static path => path.Contains("texts_assets_")).Intersect(first.Keys));
        Assert.Single(Directory.GetFiles(Path.Combine(folder, Constants.ASSETBUNDLE_FOLDER_NAME), "texts_*"));
    }

    [Fact]
    public void Build_recreates_files_that_a_power_cut_has_emptied()
    {
        // The test fills the cache, writes a bundle and records the fingerprint, then empties
        // files and repeats the same steps. Text and keys stay the same, so only the empty files
        // show that work has to be done again.
        var cache = new BuildCache(Path.Combine(folder, "made"), Path.Combine(folder, "kept"));
        cache.Get("tune", "one", static () => [1]);
        Write("one");
        var stamp = new SourceFingerprint(Path.Combine(folder, "sources"), [], folder);
        stamp.Write();
        // Proves that the fingerprint is current before the damage, so that the check below can
        // only fail because of the emptied files.
        Assert.True(stamp.IsCurrent);
        var whole = Files();
        string[] emptied =
        [
            .. Directory.GetFiles(Path.Combine(folder, "made")),
            .. Directory.GetFiles(folder, "texts_*", SearchOption.AllDirectories),
        ];
        foreach (var file in emptied)
            File.WriteAllBytes(file, []);

        // A fingerprint that still counted as current would claim that the damaged output is
        // complete.
        Assert.False(stamp.IsCurrent);
        cache.Get("tune", "one", static () => [1]);
        Write("one");

        var again = Files();
        // The digests show that the files have their former content again, not just that they are
        // no longer empty. Only the emptied files are compared.
        Assert.All(emptied, file => Assert.Equal(whole[file], again[file]));
    }

    /// <summary>
    /// Each call creates a new Bundles, so a second build knows about the first only through the
    /// files in the folder.
    /// </summary>
    void Write(string text) => new Bundles(folder, folder + "/updates", "engine").Write([new("texts", "Hello.txt", Encoding.UTF8.GetBytes(text))]);

    /// <summary>
    /// Maps each path, including those in subfolders, to a digest of the file's content. Two equal
    /// results therefore mean the same files with the same content.
    /// </summary>
    Dictionary<string, string> Files() => Directory.GetFiles(folder, "*", SearchOption.AllDirectories)
        .ToDictionary(static path => path, static path => BuildCache.Digest(File.ReadAllBytes(path)));
}
