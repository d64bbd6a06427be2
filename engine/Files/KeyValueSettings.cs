using System.Text.Json;

namespace Casolet.Engine;

/// <summary>
/// Small values by name, in memory. They are written behind, by a new file that takes the old one's place: soon after a
/// change, and at once on request.
/// </summary>
public static class KeyValueSettings
{
    const int DelayMilliseconds = 200;

    static readonly Lock access = new();
    static readonly Lock writing = new();
    static Dictionary<string, object>? values;
    static bool isWaiting;

    static string FilePath => Path.Combine(Application.PersistentDataPath, "settings.json");

    public static int Get(string key, int fallback) => Find(key) is int number ? number : fallback;

    public static float Get(string key, float fallback) => Find(key) switch { float number => number, int number => number, _ => fallback };

    public static string Get(string key, string fallback) => Find(key) as string ?? fallback;

    public static bool Has(string key) => Find(key) != null;

    public static void Set(string key, int value) => Change(all => all[key] = value);

    public static void Set(string key, float value)
    {
        if (!float.IsFinite(value))
            throw new ArgumentException($"the setting \"{key}\" cannot be {value}");
        Change(all => all[key] = value);
    }

    public static void Set(string key, string value) => Change(all => all[key] = value);

    public static void Delete(string key) => Change(all => all.Remove(key));

    public static void DeleteAll()
    {
        Change(static all => all.Clear());
        Save();
    }

    /// <summary>Writes what has changed before it returns.</summary>
    public static void Save()
    {
        lock (writing)
        {
            byte[] bytes;
            lock (access)
            {
                if (!isWaiting)
                    return;
                isWaiting = false;
                bytes = Serialize(Values());
            }
            try
            {
                WholeFile.Write(FilePath, bytes);
            }
            catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
            {
                Log.Fault($"{FilePath} can't be written", problem);
            }
        }
    }

    /// <summary>Reads the file again the next time somebody asks: for tests, which change the folder.</summary>
    internal static void Forget()
    {
        lock (access)
            (values, isWaiting) = (null, false);
    }

    static object? Find(string key)
    {
        lock (access)
            return Values().GetValueOrDefault(key);
    }

    static void Change(Action<Dictionary<string, object>> change)
    {
        lock (access)
        {
            change(Values());
            if (isWaiting)
                return;
            isWaiting = true;
        }
        Task.Delay(DelayMilliseconds).ContinueWith(static _ => Save());
    }

    static Dictionary<string, object> Values() => values ??= Read();

    static Dictionary<string, object> Read()
    {
        var read = new Dictionary<string, object>();
        if (!File.Exists(FilePath))
            return read;
        try
        {
            using var json = JsonDocument.Parse(File.ReadAllBytes(FilePath));
            foreach (var member in json.RootElement.EnumerateObject())
                read[member.Name] = member.Value.ValueKind == JsonValueKind.String ? member.Value.GetString()!
                    : member.Value.TryGetInt32(out var whole) ? whole : (object)member.Value.GetSingle();
        }
        catch (Exception problem)
        {
            // Whatever is wrong with it, the next save must not write over it.
            Log.Fault($"{FilePath} can't be read and is put aside", problem);
            File.Move(FilePath, FilePath + ".damaged", overwrite: true);
        }
        return read;
    }

    static byte[] Serialize(Dictionary<string, object> all)
    {
        using var stream = new MemoryStream();
        using (var json = new Utf8JsonWriter(stream))
        {
            json.WriteStartObject();
            foreach (var (key, value) in all)
                if (value is int whole)
                    json.WriteNumber(key, whole);
                else if (value is float number)
                    json.WriteNumber(key, number);
                else
                    json.WriteString(key, (string)value);
            json.WriteEndObject();
        }
        return stream.ToArray();
    }
}
