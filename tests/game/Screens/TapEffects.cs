using System.Collections;
using System.Reflection;
using Casolet.App;
using Casolet.Core;
using Casolet.Sound;
using Casolet.State;

namespace Casolet.Game.Tests.Screens;

/// <summary>What a tap does besides changing the screen: the sounds and effects that the game plays, and the values that it saves.</summary>
sealed class TapEffects : IDisposable
{
    /// <summary>Longer lists of saved values are shortened.</summary>
    const int MaxValues = 4;

    const string ButtonSound = "Button";

    static readonly MethodInfo decoder = typeof(SaveFileIO).GetMethod(nameof(SaveFileIO.Decode))!;

    readonly Dictionary<Guid, string> sounds = [];
    readonly IDisposable soundListener, frameListener;
    readonly SortedSet<string> effects = new(StringComparer.Ordinal);
    readonly SaveFile[] filesBefore = FindFiles();
    readonly Dictionary<string, System.DateTime> skinsBefore = FindSkins();

    /// <summary>Starts to record sounds, effects and saves.</summary>
    public TapEffects()
    {
        soundListener = Events<AddSubEventUnit>.Register(sound =>
            sounds.TryAdd(sound.ChainArg.soundEventTempID, sound.SoundEventName.Replace("SFX_", "").Replace("Common_UI_", "")));
        string[] earlier = [.. FindEffects()];
        frameListener = Events<FrameEvent>.Register(_ =>
        {
            if (Clock.Frame % 6 == 0 && !LoadingScene.IsLoading)
                effects.UnionWith(FindEffects().Except(earlier));
        });
    }

    /// <summary>A save file, and the values that the game has in memory for it, in the same format.</summary>
    readonly record struct SaveFile(Type Record, System.DateTime Written, byte[] Content, byte[] Memory);

    public void Dispose()
    {
        soundListener.Dispose();
        frameListener.Dispose();
    }

    /// <summary>Returns an empty text if the game has only played the usual sound of buttons, and saved nothing.</summary>
    public override string ToString()
    {
        var heard = string.Join(' ', sounds.Values.GroupBy(static name => name).OrderBy(static group => group.Key, StringComparer.Ordinal)
            .Select(static group => group.Count() == 1 ? group.Key : $"{group.Key}×{group.Count()}"));
        return (heard == ButtonSound ? "" : $" ♪{(heard == "" ? "none" : heard)}")
            + (effects.Count == 0 ? "" : $" ✦{string.Join(' ', effects)}") + DescribeSaves() + DescribeSkins();
    }

    /// <summary>Returns the files with images of dressed characters, and when they were written.</summary>
    static Dictionary<string, System.DateTime> FindSkins() => Directory.GetFiles(Application.PersistentDataPath, "*.bytes")
        .ToDictionary(static file => Path.GetFileNameWithoutExtension(file), File.GetLastWriteTimeUtc);

    string DescribeSkins() => FindSkins().Except(skinsBefore).Select(static file => file.Key).Order(StringComparer.Ordinal).ToArray() is [_, ..] names
        ? $" (writes {string.Join(' ', names)})" : "";

    /// <summary>Returns the names of the particle effects that end by themselves, except the one that each tap has.</summary>
    static IEnumerable<string> FindEffects() => Engine.Pages.GetAll<ParticleSystem>().Where(static part => part.IsActiveAndEnabled && !part.Loops)
        .Select(static part => part.Object.Path.Split('/').FirstOrDefault(static name => name.StartsWith("Gfx_")) ?? part.Object.Name)
        .Where(static name => name != "Gfx_Common_Click").Select(static name => name.Replace("Gfx_", ""));

    string DescribeSaves()
    {
        var changes = new List<string>();
        foreach (var (before, after) in filesBefore.Zip(FindFiles()))
            if (before.Written != after.Written)
            {
                var lost = ListValues(before.Memory, before.Record).ToList();
                var added = ListValues(after.Content, after.Record).Where(value => !lost.Remove(value)).ToArray();
                changes.AddRange([.. added, .. lost.ExceptBy(added.Select(GetName), GetName).Select(static value => $"−{value}")]);
            }
        var groups = changes.GroupBy(GetName).Select(static group => group.Count() == 1 ? group.First() : $"{group.Key} ×{group.Count()}").ToArray();
        return groups.Length == 0 ? "" : $" (saves {string.Join(", ", groups.Take(MaxValues))}{(groups.Length > MaxValues ? ", …" : "")})";

        static string GetName(string value) => value.Split(' ')[0];
    }

    static SaveFile[] FindFiles()
    {
        var writer = ArchiveManager.Instance!;
        writer.Finish();
        var rooms = Architecture.Current.GetModel<DecorModel>();
        return [.. writer.GetAllModels().Item1.Where(static model => model.GetSerializer() != null)
            .Select(static model => Read(model.GetSavePath(), model.GetSerializer()!.GetType(), model.ToBytes())),
            // A friend's rooms can be in memory instead of the player's.
            .. GameConst.DecorModelFileName.Select(key => Read(rooms.GetSavePath(key), typeof(DecorRoomBinaryObject), memory: null))];

        static SaveFile Read(string path, Type record, byte[]? memory)
        {
            var content = File.Exists(path) ? File.ReadAllBytes(path) : [];
            return new(record, File.GetLastWriteTimeUtc(path), content, memory ?? content);
        }
    }

    static IEnumerable<string> ListValues(byte[] content, Type record) =>
        content.Length == 0 ? [] : ListValues(decoder.MakeGenericMethod(record).Invoke(null, [content]), "");

    static IEnumerable<string> ListValues(object? value, string name) => value switch
    {
        null => [],
        // The tests set the clock to the same local time. As a number, this time depends on the time zone.
        > 1_000_000_000 => [$"{name} time"],
        string or ValueType => [$"{name} {value}"],
        IDictionary map => map.Keys.Cast<object>().SelectMany(key => ListValues(map[key], $"{name}[{key}]")),
        IEnumerable list => list.Cast<object>().SelectMany(item => ListValues(item, name)),
        // Ignore the program's version, and the number of times that the player has left the home page.
        _ => value.GetType().GetProperties().Where(static field => field.Name is not ("AppVersion" or "ResourceVersion" or "BackMainSceneCount"))
            .SelectMany(field => ListValues(field.GetValue(value), field.Name)),
    };
}
