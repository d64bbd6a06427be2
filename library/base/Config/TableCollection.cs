namespace Casolet.Config;

/// <summary>
/// A table of game data. Its rows keep their order and can be found by their key or by the beginning of their key. Each table
/// class <typeparamref name="K"/> has one instance. Loading replaces its rows, but doesn't change the old row objects.
/// </summary>
public abstract class TableCollection<K, T> : IRawData
    where K : TableCollection<K, T>, new()
    where T : class, IRawData, IKey, new()
{
    static K? _instance;

    T[] data = [];

    // One row per key, in the order in which the keys first appear. For duplicate keys, the last row is used.
    T[] distinct = [];
    Dictionary<string, int> places = [];

    /// <summary>The configuration table, which is loaded on first use. Null if its file is missing.</summary>
    public static K? Instance
    {
        get
        {
            LoadDefault();
            return _instance;
        }
    }

    /// <summary>All rows, including those with duplicate keys.</summary>
    public IReadOnlyList<T> Data => data;

    /// <summary>All rows of the table by key. Each access creates a new dictionary, so use <see cref="Tem(string)"/> to find a single row.</summary>
    public Dictionary<string, T> msData => distinct.ToDictionary(static row => row.GetKey());

    /// <summary>All rows by key. They are always under "english", whatever the player's language is.</summary>
    public Dictionary<string, Dictionary<string, T>> Dic => new() { ["english"] = msData };

    /// <summary>Name of the table's file in the built-in resources.</summary>
    protected virtual string FileName => typeof(K).Name;

    public static void LoadDefault()
    {
        if (_instance == null)
            Reload("Config/" + new K().FileName);
    }

    public static K? Reload(string? path, string? language = null)
    {
        if (string.IsNullOrEmpty(path))
        {
            Log.Error("Error Empty Path");
            return null;
        }
        if (TableFiles.ReadBuiltIn(path) is { } bytes)
            return ReloadByBytes(bytes, language);
        Log.Error(path + " not be FOUND!");
        return null;
    }

    /// <exception cref="InvalidDataException">The bytes aren't a valid table file. The table keeps its old rows.</exception>
    public static K? ReloadByBytes(byte[]? bytes, string? language = null)
    {
        if (bytes is null or [])
        {
            Log.Error("Error bytes data!");
            return null;
        }
        var table = _instance ??= new K();
        table.Fill(new BinaryReader(new MemoryStream(bytes)), language);
        return table;
    }

    /// <summary>Frees the list of all rows. Single rows can still be found by their key.</summary>
    public void Unload()
    {
        data = [];
        GC.Collect();
    }

    /// <summary>Returns the row with exactly this key, or null.</summary>
    public T? Tem(string? key) => key != null && places.TryGetValue(key, out var place) ? distinct[place] : null;

    /// <summary>Returns the row whose key consists of these parts, separated by colons: "1" and "2" find "1:2".</summary>
    public T? Tem(params ReadOnlySpan<string> keys) => Tem(string.Join(':', keys));

    /// <summary>
    /// Returns the rows whose key starts with this text, or all rows for null. If several rows have the same key, only the last one is included.
    /// </summary>
    public List<T> Lis(string? key) => [.. FindRowsStartingWith(key, distinct)];

    /// <summary>Returns the rows whose key starts with these parts: "1" and "2" find "1:2:7", but not "1:23:7" or "1:2".</summary>
    public List<T> Lis(params ReadOnlySpan<string> keys) => Lis(Prefix(keys));

    /// <summary>
    /// Returns all rows whose key starts with this text, even if several have the same key. For null, returns the table's own array: don't change it.
    /// </summary>
    public T[] Arr(string? key) => FindRowsStartingWith(key, data);

    public T[] Arr(params ReadOnlySpan<string> keys) => Arr(Prefix(keys));

    public void WriteToStream(BinaryWriter writer)
    {
        writer.Write(data.Length);
        foreach (var row in data)
            row.WriteToStream(writer);
    }

    static string Prefix(ReadOnlySpan<string> keys) => string.Join(':', keys) + (keys.Length > 1 ? ":" : "");

    static T[] FindRowsStartingWith(string? key, T[] rows) =>
        string.IsNullOrEmpty(key) ? rows : Array.FindAll(rows, row => row.GetKey().StartsWith(key, StringComparison.Ordinal));

    void Fill(BinaryReader reader, string? language)
    {
        var number = 0;
        try
        {
            var rows = new T[reader.ReadCount()];
            var first = new T[rows.Length];
            var index = new Dictionary<string, int>(rows.Length);
            for (; number < rows.Length; number++)
            {
                var row = rows[number] = new T();
                if (string.IsNullOrEmpty(language))
                    row.UpdateFromStream(reader);
                else
                    row.UpdateFromStreamUseLanguage(reader, language);
                var key = row.GetKey();
                index.TryAdd(key, index.Count);
                first[index[key]] = row;
            }
            Array.Resize(ref first, index.Count);
            (data, distinct, places) = (rows, first, index);
        }
        catch (Exception problem)
        {
            throw new InvalidDataException($"{typeof(K).Name}, row {number + 1}: {problem.Message}", problem);
        }
    }
}
