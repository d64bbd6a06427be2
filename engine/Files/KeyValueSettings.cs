using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.Unicode;

namespace Casolet.Engine;

/// <summary>Values that are stored by key in settings.json. Changes are written after a short delay.</summary>
public static class KeyValueSettings
{
    const int SaveDelayMilliseconds = 200, RetryDelayMilliseconds = 1000;

    static readonly Lock access = new();
    static readonly Lock writing = new();
    static Dictionary<string, object>? values;
    static bool isSavePending, hasSaveFailed;

    /// <summary>Whether the settings file was unreadable. If so, it was copied to settings.json.damaged, and the backup copy is used.</summary>
    public static bool WasFileDamaged { get; private set; }

    static string FilePath => Path.Combine(Application.PersistentDataPath, "settings.json");

    // Backup copy, used if the player has made the settings file invalid.
    static string BackupPath => FilePath + ".spare";

    /// <summary>Reads the settings file now instead of on first use, so that the program can handle errors when it starts.</summary>
    /// <exception cref="IOException">The files exist, but can't be read.</exception>
    public static void Load()
    {
        lock (access)
            Values();
    }

    public static int Get(string key, int fallback) => FindNumber(key) is { } number && number == (int)number ? (int)number : fallback;

    public static float Get(string key, float fallback) => (float?)FindNumber(key) ?? fallback;

    public static string Get(string key, string fallback) => Find(key) switch { string text => text, int number => $"{number}", _ => fallback };

    public static string[] GetKeysWithPrefix(string prefix)
    {
        lock (access)
            return [.. Values().Keys.Where(key => key.StartsWith(prefix, StringComparison.Ordinal))];
    }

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

    /// <summary>Writes pending changes to the file before returning. If that fails, it is retried automatically after a second.</summary>
    public static void Save()
    {
        lock (writing)
        {
            byte[] bytes;
            lock (access)
            {
                if (!isSavePending)
                    return;
                isSavePending = false;
                bytes = Serialize(Values());
            }
            try
            {
                AtomicFile.Write(FilePath, bytes);
                AtomicFile.WriteWithoutFlush(BackupPath, bytes);
                hasSaveFailed = false;
            }
            catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
            {
                if (!hasSaveFailed)
                    Log.UnexpectedError($"{FilePath} can't be written", problem);
                hasSaveFailed = true;
                lock (access)
                    ScheduleSave(RetryDelayMilliseconds);
            }
        }
    }

    /// <summary>Clears the cached settings, so that the next access reads the file again. For tests, which change the folder.</summary>
    internal static void Forget()
    {
        lock (access)
            (values, isSavePending, WasFileDamaged) = (null, false, false);
    }

    static object? Find(string key)
    {
        lock (access)
            return Values().GetValueOrDefault(key);
    }

    static double? FindNumber(string key) => Find(key) switch
    {
        int number => number,
        float number => number,
        string text when double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            && float.IsFinite((float)number) => number,
        string text when bool.TryParse(text, out var isSo) => isSo ? 1 : 0,
        _ => null,
    };

    static void Change(Action<Dictionary<string, object>> change)
    {
        lock (access)
        {
            change(Values());
            ScheduleSave(SaveDelayMilliseconds);
        }
    }

    static void ScheduleSave(int milliseconds)
    {
        if (isSavePending)
            return;
        isSavePending = true;
        Task.Delay(milliseconds).ContinueWith(static _ => Save());
    }

    static Dictionary<string, object> Values() => values ??= Read();

    // Reads the settings file or, if that isn't possible, its backup copy. Throws if a file that may contain the settings can't be read.
    static Dictionary<string, object> Read()
    {
        Exception? unreadable = null;
        foreach (var path in (string[])[FilePath, BackupPath])
            try
            {
                if (!File.Exists(path))
                    break;
                return Parse(FileRetry.Do(() => File.ReadAllBytes(path)));
            }
            catch (Exception problem)
            {
                Log.UnexpectedError($"{path} can't be read: {problem.Message}");
                if (problem is IOException or UnauthorizedAccessException)
                    unreadable = problem;
                else if (path == FilePath)
                    CopyDamagedFile();
            }
        return unreadable == null ? [] : throw unreadable;
    }

    // Copies the damaged settings file before the next save overwrites it.
    static void CopyDamagedFile() => FileRetry.DoOnce(() =>
    {
        File.Copy(FilePath, FilePath + ".damaged", overwrite: true);
        WasFileDamaged = true;
    }, problem => Log.UnexpectedError($"{FilePath} can't be copied to a .damaged file", problem));

    static Dictionary<string, object> Parse(byte[] bytes)
    {
        // Old text editors save files in Latin-1 instead of UTF-8.
        using var file = new StreamReader(new MemoryStream(bytes), Utf8.IsValid(bytes) ? Encoding.UTF8 : Encoding.Latin1);
        using var json = JsonDocument.Parse(file.ReadToEnd(), new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip });
        var read = new Dictionary<string, object>();
        foreach (var member in json.RootElement.EnumerateObject())
            if (ConvertJsonValue(member.Value) is { } value)
                read[member.Name] = value;
            else
                Log.Error($"\"{member.Name}\" in {FilePath} is ignored, because it is neither a string nor a number");
        return read;
    }

    static object? ConvertJsonValue(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.String => value.GetString(),
        JsonValueKind.True => 1,
        JsonValueKind.False => 0,
        JsonValueKind.Number when value.TryGetInt32(out var whole) => whole,
        JsonValueKind.Number when value.TryGetSingle(out var number) && float.IsFinite(number) => number,
        _ => null,
    };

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
