using Casolet.Engine;

namespace Casolet.Config;

/// <summary>
/// A table that designers write: rows in file order, found by their key or by its beginning. Each table class
/// <typeparamref name="K"/> has one table object, which every load fills anew; rows handed out before stay as they were.
/// </summary>
public abstract class TableCollection<K, T> : IRawData
    where K : TableCollection<K, T>, new()
    where T : class, IRawData, IKey, new()
{
    static K? _instance;

    T[] data = [];

    // One row for each key: it stands where the key came first and is the one that had it last.
    T[] distinct = [];
    Dictionary<string, int> places = [];

    /// <summary>The loaded table. One that start-up didn't load comes from the built-in resources; null if it isn't there either.</summary>
    public static K? Instance
    {
        get
        {
            LoadDefault();
            return _instance;
        }
    }

    /// <summary>All rows, those with repeated keys too.</summary>
    public IReadOnlyList<T> Data => data;

    /// <summary>The rows by their keys, in a new map: whoever looks for one row asks <see cref="Tem(string)"/>.</summary>
    public Dictionary<string, T> msData => distinct.ToDictionary(static row => row.GetKey());

    /// <summary>The same under the name of its language.</summary>
    public Dictionary<string, Dictionary<string, T>> Dic => new() { ["english"] = msData };

    /// <summary>Under this name it lies in the built-in resources.</summary>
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
        if (TableFiles.BuiltIn(path) is { } bytes)
            return ReloadByBytes(bytes, language);
        Log.Error(path + " not be FOUND!");
        return null;
    }

    /// <exception cref="InvalidDataException">The bytes are no table file, or end too early; the table keeps its rows.</exception>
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

    /// <summary>Lets go of <see cref="Data"/>; rows are still found by their keys.</summary>
    public void Unload()
    {
        data = [];
        GC.Collect();
    }

    /// <summary>The row with exactly this key.</summary>
    public T? Tem(string? key) => key != null && places.TryGetValue(key, out var place) ? distinct[place] : null;

    /// <summary>The row whose key has these parts: 1 and 2 find 1:2.</summary>
    public T? Tem(params ReadOnlySpan<string> keys) => Tem(string.Join(':', keys));

    /// <summary>A new list of the rows whose key begins so, one for each key; of all rows without a beginning.</summary>
    public List<T> Lis(string? key) => [.. StartingWith(key, distinct)];

    /// <summary>Finds whole parts: 1 and 2 find 1:2:7, but neither 1:23:7 nor 1:2 itself.</summary>
    public List<T> Lis(params ReadOnlySpan<string> keys) => Lis(Prefix(keys));

    /// <summary>As <see cref="Lis(string)"/>, with all rows of a repeated key. Without a beginning it is the table's own array.</summary>
    public T[] Arr(string? key) => StartingWith(key, data);

    public T[] Arr(params ReadOnlySpan<string> keys) => Arr(Prefix(keys));

    public void WriteToStream(BinaryWriter writer)
    {
        writer.Write(data.Length);
        foreach (var row in data)
            row.WriteToStream(writer);
    }

    static string Prefix(ReadOnlySpan<string> keys) => string.Join(':', keys) + (keys.Length > 1 ? ":" : "");

    static T[] StartingWith(string? key, T[] rows) =>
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
