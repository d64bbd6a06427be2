using System.Security.Cryptography;
using System.Text;

namespace Casolet.SoundProjects;

/// <summary>The settings of all sounds in the game, generated from text files.</summary>
public sealed class SoundProject
{
    /// <summary>The folder that contains the audio clips and the project.</summary>
    internal const string Root = "Audio/";

    const string Mixer = "SoundMixer { groups=[{name=Master} {name=BGM parent=Master volume=-3} {name=SFX parent=Master} {name=VO parent=Master}] }";

    static readonly string[] mutes = ["MuteBGM", "UnMuteBGM", "MuteOther", "UnMuteOther", "MuteSFX", "UnMuteSFX", "MuteVO", "UnMuteVO"];

    readonly Dictionary<string, string> assets = [];

    /// <summary>The generated data assets as texts, by path.</summary>
    public IReadOnlyDictionary<string, string> Assets => assets;

    public required IReadOnlySet<string> Events { get; init; }

    public required IReadOnlySet<string> UsedRecordings { get; init; }

    /// <exception cref="InvalidDataException">The texts contain errors. The message lists all of them.</exception>
    public static SoundProject Read(SoundProjectFile containers, SoundProjectFile events, IReadOnlySet<string> recordings)
    {
        var faults = new List<string>();
        var tree = new SoundContainerParser(containers, recordings, faults);
        var list = new SoundEventParser(events, tree, faults);
        if (faults.Count > 0)
            throw new InvalidDataException(string.Join('\n', faults));
        var project = new SoundProject { Events = list.Assets.Keys.Concat(mutes).ToHashSet(), UsedRecordings = tree.UsedRecordings };
        project.Write(tree, list);
        return project;
    }

    /// <summary>Returns an id that is always the same for the same name.</summary>
    internal static string IdOf(string name) => new Guid(SHA256.HashData(Encoding.UTF8.GetBytes(name)).AsSpan(0, 16)).ToString();

    void Write(SoundContainerParser tree, SoundEventParser list)
    {
        var (containers, events) = ($"{Root}VTSound/Containers/", $"{Root}VTSound/Events/");
        foreach (var (name, text) in tree.Assets)
            assets[$"{containers}{name}.asset"] = text;
        foreach (var (name, text) in list.Assets)
            assets[$"{events}{name}.asset"] = text;
        foreach (var mute in mutes)
            assets[$"{events}{mute}.asset"] = $"SoundEvent {{ elementList=[{{executeSoundType={mute}}}] }}";
        assets[$"{Root}VTSound/AudioMixers/SoundMixer.mixer"] = Mixer;
        assets[$"{Root}VTSound/GameSyncs/GameSyncsAsset.asset"] = tree.GameSyncs;
        assets[$"{containers}TreeAsset.asset"] = tree.Tree;
        assets[$"{containers}MixerListAsset.asset"] =
            "MixerListAsset { mixerList=[{m_Name=SoundMixer audioMixerType=Root} {m_Name=Master m_Depth=1 audioMixerType=GroupMaster} "
            + string.Join(' ', new[] { "BGM", "SFX", "VO" }.Select(static name => $"{{m_Name={name} m_Depth=2 audioMixerType=Group}}")) + "] }";
        assets[$"{containers}EventListAsset.asset"] =
            "EventListAsset { soundEventList=[{m_Name=Event soundEventType=Root}\n"
            + string.Concat(list.Assets.Keys.Select(static name => $"{{m_Name={name} m_Depth=1 soundEventType=SoundEvent}}\n")) + "]\n"
            + $"noEnterTreeList=[{string.Join(' ', mutes.Select(mute => $"{events}{mute}.asset"))}] }}";
        assets[$"{containers}VTSoundResources.asset"] =
            $"VTSoundResources {{ mTreeAsset={containers}TreeAsset.asset mEventListAsset={containers}EventListAsset.asset "
            + $"mMixerListAsset={containers}MixerListAsset.asset }}";
    }
}

public sealed record SoundProjectFile(string File, string Text)
{
    /// <summary>All lines except for empty ones and comments, split into words. Comments begin with #.</summary>
    internal IEnumerable<SoundProjectLine> Lines =>
        from line in Text.Split('\n').Index()
        let said = line.Item.Split('#')[0].TrimEnd()
        where said.Length > 0
        select new SoundProjectLine($"{File}({line.Index + 1})", said.Length - said.TrimStart().Length,
            said.Replace(",", " , ").Split(' ', StringSplitOptions.RemoveEmptyEntries));
}

sealed record SoundProjectLine(string Place, int Indent, string[] Words);
