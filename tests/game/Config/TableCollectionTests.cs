/*
 * Checks the generic table class through two small tables whose rows are a key and a one-letter
 * value. File builds the binary format, and Load passes it to the static ReloadByBytes, which
 * replaces the content of the one table object of that type. The tests therefore share PairTable,
 * and those that use it load their own rows first. The remaining test needs a table that has not
 * been loaded yet, so it has LateTable to itself.
 */
using Casolet.Config;

namespace Casolet.Game.Tests.Config;

public sealed class TableCollectionTests
{
    sealed class PairTable : TableCollection<PairTable, Pair>;

    /// <summary>
    /// Must not be used by another test, because the first access to Instance is what its test
    /// observes.
    /// </summary>
    sealed class LateTable : TableCollection<LateTable, Pair>;

    sealed class Pair : IRawData, IKey
    {
        string key = "";
        string value = "";

        public string GetKey() => key;

        /// <summary>
        /// The tuple is evaluated from left to right, so the key is read first, in the order in
        /// which WriteToStream writes it.
        /// </summary>
        public void UpdateFromStream(BinaryReader reader) => (key, value) = (reader.ReadString(), reader.ReadString());

        public void WriteToStream(BinaryWriter writer)
        {
            writer.Write(key);
            writer.Write(value);
        }

        public override string ToString() => key + value;
    }

    static byte[] File(params string[] pairs)
    {
        var file = new MemoryStream();
        var writer = new BinaryWriter(file);
        writer.Write(pairs.Length);
        foreach (var pair in pairs)
        {
            // The last character is the value and the rest is the key: "1:2d" becomes key "1:2"
            // and value "d".
            writer.Write(pair[..^1]);
            writer.Write(pair[^1..]);
        }
        return file.ToArray();
    }

    static PairTable Load(params string[] pairs) => PairTable.ReloadByBytes(File(pairs))!;

    static string Text(IEnumerable<Pair> rows) => string.Join(' ', rows);

    /// <summary>
    /// Parts match whole segments between colons, so "1" finds 1:2 but not 10, and "1|2" doesn't
    /// find 1:23:7. A single part also finds the row with exactly that key, whereas several parts
    /// find just longer keys: "1|2" leaves out 1:2 itself. An empty part finds all rows.
    /// </summary>
    [Theory]
    [InlineData("", "1a 10b 2c 1:2d 1:2:7e 1:23:7f")]
    [InlineData("1", "1a 10b 1:2d 1:2:7e 1:23:7f")]
    [InlineData("1|2", "1:2:7e")]
    [InlineData("1|23", "1:23:7f")]
    [InlineData("1|2|7", "")]
    [InlineData("3", "")]
    public void Rows_are_found_by_the_beginning_of_their_keys(string parts, string found)
    {
        var table = Load("1a", "10b", "2c", "1:2d", "1:2:7e", "1:23:7f");
        var keys = parts.Split('|');
        Assert.Equal(found, Text(keys.Length == 1 ? table.Lis(keys[0]) : table.Lis(keys)));
        Assert.Equal(found, Text(keys.Length == 1 ? table.Arr(keys[0]) : table.Arr(keys)));
    }

    [Fact]
    public void A_row_is_found_by_its_whole_key_or_by_all_parts_of_it()
    {
        var table = Load("1a", "1:2b", "1:2:7c");
        Assert.Equal("1a", table.Tem("1")?.ToString());
        Assert.Equal("1:2b", table.Tem("1", "2")?.ToString());
        Assert.Equal("1:2:7c", table.Tem("1", "2", "7")?.ToString());
        Assert.Null(table.Tem("7"));
        Assert.Null(table.Tem("1:"));
    }

    [Fact]
    public void Last_row_with_a_repeated_key_takes_the_place_of_the_first()
    {
        var table = Load("7a", "8b", "7c");
        Assert.Equal("7c", table.Tem("7")?.ToString());
        Assert.Equal("7c 8b", Text(table.Lis()));
        // Lis holds one row per key, but Arr keeps the repeated ones in file order. Unload empties
        // Arr and leaves Lis usable.
        Assert.Equal("7a 8b 7c", Text(table.Arr()));
        table.Unload();
        Assert.Equal(("", "7c 8b"), (Text(table.Arr()), Text(table.Lis())));
    }

    [Fact]
    public void Reloading_replaces_all_rows_but_keeps_the_same_table_object()
    {
        var table = Load("1a", "2b");
        var kept = table.Tem("2");
        Assert.Same(table, Load("1c"));
        Assert.Equal("1c", Text(table.Lis()));
        // A row that a caller still holds keeps its text after the reload, because new rows are
        // new objects.
        Assert.Equal("2b", kept?.ToString());
        Assert.Empty(Load().Lis());
    }

    [Fact]
    public void Table_keeps_its_rows_if_it_is_reloaded_without_data()
    {
        using var log = new LogWatch();
        var table = Load("1a");
        Assert.Null(PairTable.ReloadByBytes([]));
        Assert.Null(PairTable.ReloadByBytes(null));
        Assert.Equal(["Error bytes data!", "Error bytes data!"], log.Lines);
        Assert.Equal("1a", Text(table.Lis()));
    }

    /// <summary>
    /// The value overwrites the row count at the start of the file: a negative count, one far
    /// beyond the file's size, and 3 for a file with two rows, where reading fails at the third.
    /// </summary>
    [Theory]
    [InlineData(0, -1, "-1 items")]
    [InlineData(0, int.MaxValue, "2147483647 items")]
    [InlineData(0, 3, "row 3")]
    public void Damaged_file_causes_an_error_and_leaves_the_table_unchanged(int at, int value, string told)
    {
        var table = Load("1a");
        var file = File("5x", "6y");
        BitConverter.TryWriteBytes(file.AsSpan(at), value);
        var problem = Assert.Throws<InvalidDataException>(() => PairTable.ReloadByBytes(file));
        Assert.Contains(told, problem.Message);
        Assert.Contains("PairTable", problem.Message);
        Assert.Equal("1a", Text(table.Lis()));
    }

    [Fact]
    public void Table_not_loaded_at_startup_is_loaded_once_from_the_built_in_resources()
    {
        using var log = new LogWatch();
        var asked = new List<string>();
        var builtIn = TableFiles.ReadBuiltIn;
        TableFiles.ReadBuiltIn = path =>
        {
            asked.Add(path);
            // The first request fails, so Instance stays null and the next access asks again.
            // After that the table is kept, which is why three accesses cause two requests.
            return asked.Count == 1 ? null : File("1a");
        };
        try
        {
            Assert.Null(LateTable.Instance);
            Assert.Equal("1a", Text(LateTable.Instance!.Lis()));
            Assert.NotNull(LateTable.Instance);
        }
        finally
        {
            TableFiles.ReadBuiltIn = builtIn;
        }
        Assert.Equal(["Config/LateTable", "Config/LateTable"], asked);
        Assert.Equal(["Config/LateTable not be FOUND!"], log.Lines);
    }
}
