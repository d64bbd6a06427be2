/*
 * Checks the path of a table from its text source to the rows that the game reads. TableBuilder
 * collects CSV or indented text, validates it and writes bytes under the name of the table class,
 * whose ReloadByBytes then reads them. One test finds the table classes by reflection and compares
 * every column except current; others cover the text syntax, error messages, references between
 * tables and the real table files. Loaded tables are static, so tests that load one affect shared
 * state.
 */
using System.Collections;
using System.Reflection;
using Casolet.Config;
using Casolet.Tables;

namespace Casolet.Game.Tests.Config;

public sealed class TableBuildTests
{
    /// <summary>
    /// A new table class gets its own test case automatically, provided that its name ends in
    /// TemplateByte and its row class in Casolet.Config has the same name without Byte.
    /// </summary>
    public static IEnumerable<TheoryDataRow<string>> Tables() =>
        typeof(ExcelConfig).Assembly.GetTypes().Where(type => type.Name.EndsWith("TemplateByte"))
            .Select(type => new TheoryDataRow<string>(type.Name));

    static byte[] Write(string file, string text)
    {
        var build = new TableBuilder();
        build.Add(file, text);
        return build.Write()[Path.GetFileNameWithoutExtension(file) + "TemplateByte"];
    }

    [Theory]
    [MemberData(nameof(Tables))]
    public void The_game_reads_every_column_as_it_was_written(string tableClass)
    {
        // For example, PutItemTemplateByte gives the name PutItem, the row class PutItemTemplate
        // and the source file PutItem.csv.
        var name = tableClass.Replace("TemplateByte", "");
        var columns = typeof(ExcelConfig).Assembly.GetType($"Casolet.Config.{name}Template")!.GetProperties();
        var text = string.Join(',', columns.Select(column => column.Name)) + "\n"
            + string.Join(',', columns.Select(column => Cell(column, 1))) + "\n"
            + string.Join(',', columns.Select(column => Cell(column, 2))) + "\n";

        // The static members belong to the generic base class, and reflection on the derived class
        // would not return them without extra flags.
        var table = typeof(ExcelConfig).Assembly.GetType($"Casolet.Config.{tableClass}")!.BaseType!;
        // Remember the loaded table, because other tests need it.
        var inUse = table.GetField("_instance", BindingFlags.NonPublic | BindingFlags.Static)!;
        var before = inUse.GetValue(null);
        // A reload fills an existing table object, so without this the rows of the remembered
        // table would be replaced.
        inUse.SetValue(null, null);
        // Locale needs "all" here, because with a single language the other language columns are
        // not kept and the comparison would fail.
        var loaded = table.GetMethod("ReloadByBytes")!.Invoke(null, [Write(name + ".csv", text), name == "Locale" ? "all" : null]);
        inUse.SetValue(null, before);
        var rows = (IEnumerable)table.GetProperty("Data")!.GetValue(loaded)!;

        var number = 0;
        foreach (var row in rows)
        {
            number++;
            // The loader overwrites current with the text of a language, so it can't equal its own
            // cell.
            foreach (var column in columns.Where(column => column.Name != "current"))
                Assert.Equal(Cell(column, number), Text(column.GetValue(row)));
        }
        Assert.Equal(2, number);
    }

    // Returns a different value for each column, so that the test detects mixed-up columns.
    static string Cell(PropertyInfo column, int row)
    {
        // If the token's remainder is 12, the rows get 121 and 122. The factor 10 leaves room for
        // the row digit, so neighbouring columns don't share a number.
        var number = column.MetadataToken % 1000 * 10 + row;
        return column.PropertyType.Name switch
        {
            "Int32" => $"{-number}",
            "Single" => $"{number}.25",
            "Boolean" => row == 1 ? "yes" : "no",
            "Int32[]" => $"{number};{number + 1}",
            "String[]" => row == 1 ? "" : $"{column.Name};{number}",
            _ => $"{column.Name} {number}",
        };
    }

    /// <summary>
    /// The string case must come before IEnumerable, because a string is also a sequence and would
    /// be joined character by character with semicolons.
    /// </summary>
    static string Text(object? value) => value switch
    {
        bool isSet => isSet ? "yes" : "no",
        string text => text,
        IEnumerable items => string.Join(';', items.Cast<object>()),
        _ => $"{value}",
    };

    [Fact]
    public void Table_rows_can_be_written_in_CSV_files_or_indented_text_files()
    {
        // Both files feed the same table, since "more" is not part of the table name. The CSV part
        // covers a comment, a blank line, padding, doubled quotation marks and a missing last
        // cell, which becomes empty. In the text file, an unindented line is a key and the
        // indented lines below it are column and text.
        var build = new TableBuilder();
        build.Add("tables/RandomNameConfig.csv", """"
            // Names that suit any home.
            name,             key, Language
            "Anna, ""one""", 1, English

            Ben,              2
            """");
        build.Add("tables/RandomNameConfig.more.txt", """
            3
              Language  German
              name      Uwe Ärmel
            """);
        var table = RandomNameConfigTemplateByte.ReloadByBytes(build.Write()[nameof(RandomNameConfigTemplateByte)])!;
        Assert.Equal(
            ["1 Anna, \"one\" English", "2 Ben ", "3 Uwe Ärmel German"],
            table.Lis().Select(row => $"{row.key} {row.name} {row.Language}"));
    }

    [Fact]
    public void A_text_without_a_column_for_the_players_language_is_English()
    {
        // Every language column needs a text, because the builder rejects a row that lacks one.
        // Italian has no column, so the reader falls back to current, which the builder has filled
        // with the English text.
        var languages = typeof(LocaleTemplate).GetProperties().Select(column => column.Name).Except(["key", "current"]);
        var card = "Hello\n" + string.Join('\n', languages.Select(language => $"  {language}  Hello in\\n{language}"));
        var table = LocaleTemplateByte.ReloadByBytes(Write("Locale.txt", card), "Italian")!;
        Assert.Equal("Hello in\nEnglish", table.Tem("Hello")!.current);
    }

    [Theory]
    [InlineData("ParaConfig.csv", "key,para\n1,a\n\n1,b", "ParaConfig.csv(4): ParaConfig 1 is already defined in ParaConfig.csv(2)")]
    [InlineData("ParaConfig.csv", "key,para\n,a", "ParaConfig.csv(2): ParaConfig, a row without a key")]
    [InlineData("ParaConfig.csv", "key,para\n1,a,b", "ParaConfig.csv(2): 3 cells for 2 columns")]
    [InlineData("ParaConfig.csv", "key,para\n1,\"a", "ParaConfig.csv(2): a quotation mark is missing")]
    [InlineData("ParaConfig.csv", "key,param\n1,a", "ParaConfig.csv: ParaConfig has no column param")]
    [InlineData("ParaConfig.txt", "  para  a", "ParaConfig.txt(1): para has no key above it")]
    [InlineData("ParaConfigs.csv", "key", "ParaConfigs.csv: there is no table ParaConfigs")]
    [InlineData("PutItem.csv", "key,price\nchair,a lot",
        "PutItem.csv(2): PutItem chair, price: The input string 'a lot' was not in a correct format.")]
    [InlineData("PutItem.csv", "key,sole\nchair,1", "PutItem.csv(2): PutItem chair, sole: \"1\" is neither yes nor no")]
    [InlineData("DressUpTab.csv", "key,slot\nhat,a;;b", "DressUpTab.csv(2): DressUpTab hat, slot: \"a;;b\" has an empty item")]
    [InlineData("Locale.txt", "Hello\n  English  Hello", "Locale.txt(1): Locale Hello, Thai: the text is missing")]
    [InlineData("Locale.txt", "Day\n  English  Day {0}\n  German  Tag",
        "Locale.txt(1): Locale Day, German: the text must have the same placeholders as the English one, {0}")]
    public void Error_message_names_the_file_and_line_of_an_invalid_row(string file, string text, string told)
    {
        var problem = Assert.Throws<InvalidDataException>(() => Write(file, text));
        // A message can hold several problems, one per line. The expected text must equal one
        // whole line, and other lines are allowed.
        Assert.Contains(told, problem.Message.Split('\n'));
    }

    [Fact]
    public void References_to_missing_rows_are_reported()
    {
        var build = new TableBuilder();
        // The box has an empty belongTab, which counts as no reference. The reward 103800 is found
        // through the useKey of harp, not through its key, so just 103801 is missing.
        build.Add("PutItem.csv", "key,useKey,belongTab\nstool,103017,Chair\nharp,103800,Harps\nbox,103100,");
        build.Add("PutItemSubTab.csv", "key,id\nChair,20018");
        build.Add("DecorStoreConfig.csv", "key,rewards\nmusic,103800;103801");
        Assert.Equal(
            [
                "PutItem.csv(3): PutItem harp, belongTab: no row of PutItemSubTab has the key Harps",
                "DecorStoreConfig.csv(2): DecorStoreConfig music, rewards: no row of PutItem has the useKey 103801",
            ],
            build.FindMissingRows());
    }

    [Fact]
    public void Tables_of_the_game_are_valid_and_all_texts_are_translated()
    {
        var build = new TableBuilder();
        build.AddFolder(Path.Combine(AppContext.BaseDirectory, "tables"));
        // Without this check, a folder with no locale rows could pass unnoticed. Invalid rows make
        // the builder throw, which fails the test without a further assertion.
        Assert.NotEmpty(build.Rows("Locale"));
        build.Write();
    }
}
