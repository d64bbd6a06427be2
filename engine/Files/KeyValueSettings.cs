using System.Text.Json;
using System.Text.Json.Nodes;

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

    public static void Set(string key, float value) => Change(all => all[key] = value);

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
                var unfinished = FilePath + ".temp";
                File.WriteAllBytes(unfinished, bytes);
                File.Move(unfinished, FilePath, overwrite: true);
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

    static Dictionary<string, object> Values()
    {
        if (values != null)
            return values;
        values = [];
        if (!File.Exists(FilePath))
            return values;
        try
        {
            foreach (var (key, node) in JsonNode.Parse(File.ReadAllBytes(FilePath))!.AsObject())
                values[key] = node!.GetValueKind() == JsonValueKind.String ? node.GetValue<string>()
                    : node.ToJsonString().AsSpan().IndexOfAny('.', 'E') < 0 ? node.GetValue<int>() : (object)node.GetValue<float>();
        }
        catch (Exception problem) when (problem is JsonException or InvalidOperationException or FormatException or NullReferenceException)
        {
            Log.Fault($"{FilePath} is damaged and was put aside", problem);
            File.Move(FilePath, FilePath + ".damaged", overwrite: true);
        }
        return values;
    }

    static byte[] Serialize(Dictionary<string, object> all)
    {
        using var stream = new MemoryStream();
        using (var json = new Utf8JsonWriter(stream))
        {
            json.WriteStartObject();
            foreach (var (key, value) in all)
                switch (value)
                {
                    case int number:
                        json.WriteNumber(key, number);
                        break;
                    case float number:
                        // A point keeps whole floats apart from integers.
                        json.WritePropertyName(key);
                        var text = number.ToString("R");
                        json.WriteRawValue(text.AsSpan().IndexOfAny('.', 'E') < 0 ? text + ".0" : text);
                        break;
                    case string text2:
                        json.WriteString(key, text2);
                        break;
                }
            json.WriteEndObject();
        }
        return stream.ToArray();
    }
}
