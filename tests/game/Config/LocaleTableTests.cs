/*
 * Checks how the locale table picks one language while it reads a file. File writes rows to the
 * binary format in memory, ReloadByBytes reads them for a language name, and the chosen text ends
 * up in current. The tests share the greetings bytes, which they don't change.
 */
using System.Text;
using Casolet.Config;

namespace Casolet.Game.Tests.Config;

public sealed class LocaleTableTests
{
    static byte[] File(params LocaleTemplate[] rows)
    {
        var file = new MemoryStream();
        var writer = new BinaryWriter(file);
        writer.Write(rows.Length);
        foreach (var row in rows)
            row.WriteToStream(writer);
        return file.ToArray();
    }

    static readonly byte[] greetings = File(
        new LocaleTemplate { key = "Hello", current = "Hello!", English = "Hello", German = "Hallo", Japanese = "こんにちは", French = "Salut" },
        new LocaleTemplate { key = "Bye", current = "Bye!", English = @"Bye\nbye", German = "", French = "Salut" });

    /// <summary>
    /// An unset or empty text gives "", while a name that matches no column, such as german in
    /// lower case, keeps the default text in current.
    /// </summary>
    [Theory]
    [InlineData("German", "Hallo", "")]
    [InlineData("Japanese", "こんにちは", "")]
    [InlineData("English", "Hello", "Bye\nbye")]
    [InlineData("all", "Salut", "Salut")]
    [InlineData("ChineseSimplified", "Hello!", "Bye!")]
    [InlineData("german", "Hello!", "Bye!")]
    public void Each_row_contains_the_text_of_the_requested_language(string language, string hello, string bye)
    {
        var table = LocaleTemplateByte.ReloadByBytes(greetings, language)!;
        Assert.Equal(hello, table.Tem("Hello")!.current);
        Assert.Equal(bye, table.Tem("Bye")!.current);
        Assert.Equal(language is "German" or "all" ? "Hallo" : null, table.Tem("Hello")!.German);
    }

    [Fact]
    public void Default_text_is_used_if_the_file_lacks_the_requested_language()
    {
        var text = Encoding.Latin1.GetString(greetings);
        // Both names have six letters, so length prefixes stay right, and Latin-1 turns each byte
        // into one character and back.
        var file = Encoding.Latin1.GetBytes(text.Replace("French", "Klingo"));
        var table = LocaleTemplateByte.ReloadByBytes(file, "French")!;
        Assert.Equal("Hello!", table.Tem("Hello")!.current);
        Assert.Equal("Bye!", table.Tem("Bye")!.current);
    }

    [Fact]
    public void Loading_another_language_does_not_change_rows_already_in_use()
    {
        // A reload reuses the table object, so this row must be a separate object to keep its
        // text.
        var english = LocaleTemplateByte.ReloadByBytes(greetings, "English")!.Tem("Hello")!;
        var japanese = LocaleTemplateByte.ReloadByBytes(greetings, "Japanese")!.Tem("Hello")!;
        Assert.Equal(("Hello", "こんにちは"), (english.current, japanese.current));
    }
}
