/*
 * Turns container lines into a tree of nodes and writes an asset text for each node that isn't a
 * folder, all within the constructor of SoundContainerParser. Add uses a stack of open containers
 * to find the parent of a line. After the last line, Write gives each node a fresh
 * SoundContainerOptions, and its helpers take options out of it, so that whatever is left at the
 * end is unknown. Mistakes don't stop the work: they go to the caller's fault list, which the
 * variable parser shares.
 */
using System.Text.RegularExpressions;

namespace Casolet.SoundProjects;

/// <summary>
/// Reads the sound containers, which choose and play audio clips, from a text. Each line is a container. Indented lines are
/// containers inside the one above.
/// </summary>
sealed partial class SoundContainerParser
{
    /// <summary>
    /// Type goes into the tree and the assets, Class starts the asset text. Add rejects kinds that
    /// aren't keys here, so lookups by node.Kind can't fail. A folder has no class because no asset
    /// is written for it.
    /// </summary>
    static readonly Dictionary<string, (string Type, string Class)> kinds = new()
    {
        ["folder"] = ("VirtualFolder", ""),
        ["mixer"] = ("ActorMixer", "MixerContainer"),
        ["switch"] = ("SwitchContainer", "SwitchContainer"),
        ["random"] = ("RandomContainer", "RandomContainer"),
        ["sequence"] = ("SequenceContainer", "SequenceContainer"),
        ["blend"] = ("BlendContainer", "BlendContainer"),
        ["sound"] = ("SoundSFX", "SoundSfxContainer"),
        ["voice"] = ("SoundVoice", "SoundVoiceContainer"),
        ["silence"] = ("SoundEmpty", "SoundEmptyContainer"),
        ["music"] = ("BGM", "BGMContainer"),
    };

    // Names that containers can't have, because other assets in the same folder use them.
    static readonly string[] reservedNames = ["TreeAsset", "EventListAsset", "MixerListAsset", "VTSoundResources", "Audio_Mixer", "Root", "all"];

    /// <summary>
    /// The position in this array is written to the asset as rtpcYAxisType, so the order is part of
    /// the output format. curveRanges must have the same order.
    /// </summary>
    static readonly string[] curveTargets = ["delay", "priority", "pan", "highpass", "lowpass", "pitch", "volume"];
    /// <summary>
    /// The range that a curve maps to 0..1 for each target. For volume, -96 becomes 0, 0 becomes
    /// 0.5 and 96 becomes 1.
    /// </summary>
    static readonly (double Min, double Max)[] curveRanges = [(-360, 360), (-256, 256), (-100, 100), (-100, 100), (-100, 100), (-3, 3), (-96, 96)];

    readonly Dictionary<string, Node> nodes = [];
    readonly SoundVariableParser variables;
    readonly IReadOnlySet<string> recordings;
    readonly List<string> faults;

    public SoundContainerParser(SoundProjectFile text, IReadOnlySet<string> recordings, List<string> faults)
    {
        (this.recordings, this.faults) = (recordings, faults);
        variables = new(faults);
        // The open containers, with the one read last on top. A line with a variable clears the
        // stack, so that indented lines after it don't become children of an earlier container.
        var above = new Stack<Node>();
        foreach (var line in text.Lines)
        {
            if (line.Words.Length < 2 || !Name().IsMatch(line.Words[0]))
                faults.Add($"{line.Place}: expected a name, a kind and options");
            else if (line.Indent == 0 && variables.TryRead(line))
                above.Clear();
            else
                Add(line, above);
        }
        foreach (var node in nodes.Values)
            Assets[node.Name] = "";
        // Writing has to wait for the whole text: only now are all children known, and an option
        // can name a variable that is declared further down. Folders stay in the tree, but their
        // options aren't checked.
        foreach (var node in nodes.Values)
            if (node.Kind == "folder")
                Assets.Remove(node.Name);
            else
                Assets[node.Name] = Write(node);
    }

    /// <summary>The contents of the generated asset files, by the name of the sound container.</summary>
    public SortedDictionary<string, string> Assets { get; } = new(StringComparer.Ordinal);

    public HashSet<string> UsedRecordings { get; } = [];

    public string GameSyncs => variables.Asset;

    /// <summary>
    /// An element has a depth but no reference to its parent, so the hierarchy shows only in the
    /// depth and the order. This relies on nodes enumerating in the order of the text, parents
    /// first.
    /// </summary>
    public string Tree =>
        "TreeAsset { treeElements=[{m_Name=Audio_Mixer}\n"
        + string.Concat(nodes.Values.Select(static node => $"{CreateTreeElement(node)}\n")) + "] }";

    static Fields CreateTreeElement(Node node) =>
        new Fields().Add("m_Name", node.Name).Add("m_Depth", node.Depth).Add("containerType", kinds[node.Kind].Type)
            .Add("uniqueIDBox", new Fields().Add("_uniqueID", SoundProject.IdOf(node.Name)));

    public SoundVariableParser VariableParser => variables;

    /// <summary>Returns the text that refers to a sound container in generated assets. Null if there is no container with this name.</summary>
    public string? GetReference(string name) => !nodes.TryGetValue(name, out var node) ? null
        : new Fields().Add("containerTreeElementUniqueID", SoundProject.IdOf(name)).Add("referenceName", name)
            .Add("containerType", kinds[node.Kind].Type).ToString();

    public string? KindOf(string name) => nodes.GetValueOrDefault(name)?.Kind;

    void Add(SoundProjectLine line, Stack<Node> above)
    {
        // Closes containers that can't be the parent. After indents 0, 2 and 4, a line with indent
        // 2 removes the last two and gets the one with indent 0 as its parent.
        while (above.TryPeek(out var last) && last.Indent >= line.Indent)
            above.Pop();
        above.TryPeek(out var parent);
        var node = new Node(line.Words[0], line.Words[1], line.Place, line.Indent, parent, [.. line.Words.Skip(2)]);
        // TryAdd runs last, so that a node with an unknown kind or a reserved name doesn't get
        // into nodes or occupy a name.
        if (!kinds.ContainsKey(node.Kind))
            faults.Add($"{line.Place}: unknown kind \"{node.Kind}\"; expected {string.Join(", ", kinds.Keys)}, states, switches or parameter");
        else if (reservedNames.Contains(node.Name) || !nodes.TryAdd(node.Name, node))
            faults.Add($"{line.Place}: the name {node.Name} is taken");
        else
            parent?.Children.Add(node);
        // Even a rejected node is pushed. The lines indented below it then have it as their
        // parent, instead of becoming children of a container further up.
        above.Push(node);
        if (parent is { IsLeaf: true })
            faults.Add($"{line.Place}: {parent.Name} is a {parent.Kind} and can't contain anything");
    }

    /// <summary>
    /// Taking an option removes it, so each can be read only once. An option that isn't read for
    /// this kind, such as shuffle in a sequence, is left over and reported.
    /// </summary>
    string Write(Node node)
    {
        var options = new SoundContainerOptions(node, faults);
        var source = new Fields();
        // A range gives its center and the offsets around it: volume=-6..-2 writes -4 and random
        // offsets from -2 to 2. A single number writes no offsets, because empty fields are left
        // out.
        if (options.TakeNumberRange("volume") is { } volume)
            source.Add("mVolume", volume.Center).Add("volumeAdd", volume.RandomOffsetFields);
        if (options.TakeNumberRange("pitch") is { } pitch)
            source.Add("mPitch", pitch.Center).Add("pitchAdd", pitch.RandomOffsetFields);
        source.Add("mDelay", options.TakeNumberRange("delay")?.Center);
        if (options.TakeNumberRange("priority") is { } priority)
            source.Add("priority", priority.Center).Add("priorityOverrideParent", true);
        source.Add("mAudioMixerGroupBox", new Fields().Add("audioGroupName", node.Group).Add("isNoParentMixer", node.Parent == null));
        source.Add("mAudioLimitBox", CreateInstanceLimit(node, options));
        source.Add("mAudioPassFilter",
            new Fields().Add("lpfPercent", options.TakeNumberRange("lowpass")?.Center)
                .Add("hpfPercent", options.TakeNumberRange("highpass")?.Center));
        var asset = new Fields().Add("mContainerType", kinds[node.Kind].Type).Add("mSoundSourceConfig", source);
        // Must run before the switch below. For a voice, AddClipSettings takes options that start
        // with a capital letter as languages, and would also take Wind:volume=-20..0.
        asset.Add("rtpcBox", new Fields().Add("curveDataList", CreateParameterCurves(options)))
            .Add("targetStates", new Fields().Add("groupData", CreateStateOffsets(options)));
        switch (node.Kind)
        {
            case "sound" or "music" or "voice":
                AddClipSettings(node, options, asset);
                break;
            case "silence":
                asset.Add("mEmptyLength", options.TakeNumberRange("length")?.Center);
                break;
            case "random":
                asset.Add("mRandomMode", options.TakeFlag("shuffle") ? "Shuffle" : null);
                if (options.TakeNumberRange("avoid") is { } others)
                    asset.Add("avoidRepeatingLast", true).Add("lastCount", others.Center);
                asset.Add("mPlayModeType", options.TakeFlag("continue") ? "Continue" : null).Add("mLoopModeBox", CreateLoopSettings(options));
                break;
            case "sequence":
                asset.Add("mSequenceMode", options.TakeFlag("reverse") ? "Reverse" : null);
                asset.Add("mPlayModeType", options.TakeFlag("continue") ? "Continue" : null).Add("mLoopModeBox", CreateLoopSettings(options));
                asset.Add("_sequencePlayListBox", new Fields().Add("playList", GetPlayOrder(node, options)));
                break;
            case "switch":
                AddSwitchContainerSettings(node, options, asset);
                break;
        }
        // The parent has already read these options of its children. Remove them, so that they aren't reported as unknown.
        if (node.Parent?.Kind == "switch")
            _ = (options.TakeText("when"), options.TakeFlag("first"), options.TakeFlag("keeps"));
        options.ReportUnknown();
        return $"{kinds[node.Kind].Class} {asset}";
    }

    // By default, only one instance of a music or voice container plays at a time.
    static Fields CreateInstanceLimit(Node node, SoundContainerOptions options)
    {
        var limit = new Fields().Add("ignoreParent", options.TakeFlag("alone"));
        // Taken even if there is no limit, because they would be reported as unknown otherwise.
        var (isNewest, isOldest) = (options.TakeFlag("newest"), options.TakeFlag("oldest"));
        var count = options.TakeNumberRange("limit")?.Center ?? (node.Kind is "music" or "voice" ? 1 : null as double?);
        // Music discards the newest instance unless it has the option oldest; other kinds do so
        // only with newest. If both are given, newest wins.
        return count == null ? limit
            : limit.Add("limitSound", true).Add("limitCount", count)
                .Add("discardType", isNewest || node.Kind == "music" && !isOldest ? "DiscardNewest" : null);
    }

    void AddClipSettings(Node node, SoundContainerOptions options, Fields asset)
    {
        var clip = new Fields().Add("startTime", options.TakeNumberRange("from")?.Center).Add("endTime", options.TakeNumberRange("to")?.Center)
            .Add("fadeInTime", options.TakeNumberRange("in")?.Center).Add("fadeOutTime", options.TakeNumberRange("out")?.Center)
            .Add("endBlankLength", options.TakeNumberRange("blank")?.Center);
        if (options.TakeNumberRange("ring") is { } ring)
            clip.Add("overrideWavLoopPoints", true).Add("loopStart", ring.From).Add("loopEnd", ring.To);
        // Music gets mIsLoop by default. Its loops option is read only together with once; without
        // once, it is left over and reported as unknown.
        var loops = node.Kind == "music" && !options.TakeFlag("once") ? new Fields().Add("mIsLoop", true) : CreateLoopSettings(options);
        asset.Add("mLoopModeBox", loops);
        // place=2..30 sets the minimum and maximum distance. The option spread is taken only here,
        // so it counts as unknown without place.
        if (options.TakeNumberRange("place") is { } place)
            asset.Add("mSoundSourceConfig3D", new Fields().Add("mIsSound3D", true)
                .Add("mMinDistance", place.From).Add("mMaxDistance", place.To).Add("mSpread", options.TakeNumberRange("spread")?.Center ?? 0));
        if (node.Kind != "voice")
        {
            asset.Add("mReferenceAudioClipBox", CreateClipReference(node, options.TakeText("clip") ?? node.Name, clip));
            return;
        }
        var languages = options.TakeMatching(static name => char.IsUpper(name[0]))
            .Select(spoken => new Fields().Add("language", spoken.Name).Add("infoBox", CreateClipReference(node, spoken.Value, clip))).ToArray();
        if (languages.Length == 0)
            faults.Add($"{node.Place}: {node.Name} has no recording; add one with English=NAME");
        asset.Add("mReferenceMultiAudioClipBox", new Fields().Add("clipInfoList", languages));
    }

    Fields CreateClipReference(Node node, string name, Fields times)
    {
        if (!recordings.Contains(name))
            faults.Add($"{node.Place}: there is no recording {name}");
        UsedRecordings.Add(name);
        var info = new Fields().Add("nameStr", name).Add("audioClipFullPath", $"{SoundProject.Root}{name}.wav").Add("audioClipInfo", times);
        return new Fields().Add("clipInfoList", [info]);
    }

    /// <summary>
    /// loops=3 writes a count, while the word loops alone writes only mIsLoop. With neither, the
    /// result is empty and Fields leaves it out.
    /// </summary>
    static Fields CreateLoopSettings(SoundContainerOptions options) =>
        options.TakeNumberRange("loops") is { } count
            ? new Fields().Add("mIsLoop", true).Add("mLoopsType", "NoOfLoops").Add("mLoopsCount", count.Center)
            : new Fields().Add("mIsLoop", options.TakeFlag("loops"));

    /// <summary>
    /// An order such as A+B+A can repeat or omit children. The default is every child once, in the
    /// order of the text. A name that isn't a direct child is reported, but still written.
    /// </summary>
    IEnumerable<string> GetPlayOrder(Node node, SoundContainerOptions options)
    {
        var names = options.TakeText("order")?.Split('+') ?? [.. node.Children.Select(static child => child.Name)];
        foreach (var name in names)
            if (node.Children.TrueForAll(child => child.Name != name))
                faults.Add($"{node.Place}: {name} isn't in {node.Name}");
        return names.Select(SoundProject.IdOf);
    }

    void AddSwitchContainerSettings(Node node, SoundContainerOptions options, Fields asset)
    {
        var (group, start) = (options.TakeText("follows") ?? "", options.TakeText("start"));
        if (variables.KindOf(group) is not ("State" or "Switch"))
        {
            faults.Add($"{node.Place}: {node.Name} needs follows=NAME with the name of states or switches");
            return;
        }
        asset.Add("mPlayModeType", options.TakeFlag("continue") ? "Continue" : null)
            .Add("selectElementType", variables.KindOf(group)).Add("selectGroupGuid", SoundProject.IdOf(group));
        if (start != null)
            asset.Add("selectMinUnitGuid", variables.GetValueId(node.Place, group, start));
        // These are copies of the children's options, with a fault list that is thrown away.
        // Taking from them doesn't change what a child's own Write reads and reports.
        var children = node.Children.Select(child => (Child: child, Options: new SoundContainerOptions(child, []))).ToArray();
        // A child can belong to several values. If rain has when=Wet+Cold and snow has when=Cold,
        // the lookup maps Wet to rain, and Cold to rain and snow. A child without when is assigned
        // to no value.
        var assigned = (from child in children
                        from value in (child.Options.TakeText("when") ?? "").Split('+', StringSplitOptions.RemoveEmptyEntries)
                        select (Value: value, child.Child)).ToLookup(static pair => pair.Value, static pair => pair.Child);
        asset.Add("assignedObjectsBox", new Fields().Add("assignedObjectsBoxData", assigned.Select(value => new Fields()
            .Add("switchOrStateGuid", variables.GetValueId(node.Place, group, value.Key))
            .Add("containerGuid", value.Select(static child => SoundProject.IdOf(child.Name))))));
        asset.Add("switchContainerChildStateBox", new Fields().Add("childStateBox", children.Select(static child => new Fields()
            .Add("childContainerUid", SoundProject.IdOf(child.Child.Name))
            .Add("playFirstOnly", child.Options.TakeFlag("first"))
            .Add("continuePlay", child.Options.TakeFlag("keeps")))));
    }

    // Example: Wind:volume=-20..0 changes the volume from -20 to 0 while the parameter Wind rises from its minimum to its maximum.
    IEnumerable<Fields> CreateParameterCurves(SoundContainerOptions options) =>
        options.TakeMatching(static name => name.Contains(':') && !name.Contains('.')).Select(curve =>
        {
            // For Wind:volume=-20..0, who is Wind and what is volume. The filter above sees only
            // the part before the equals sign, so the dots of a range don't turn a curve into a
            // state offset.
            var (who, what) = Split(curve.Name, ':');
            var target = Array.IndexOf(curveTargets, what);
            if (variables.KindOf(who) != "Parameter" || target < 0 || NumberRange.Read(curve.Value) is not { } ends)
            {
                faults.Add($"{options.Place}: {curve.Name}={curve.Value} should be PARAMETER:{string.Join('|', curveTargets)}=FROM..TO");
                return new Fields();
            }
            return new Fields().Add("xAxisUniqueID", SoundProject.IdOf(who)).Add("rtpcYAxisType", target)
                .Add("animationCurve", [Key(0, ends.From, ends.To), Key(1, ends.To, ends.From)]);

            // The slope depends on `other`, the value at the opposite end of the curve.
            Fields Key(int time, double value, double other)
            {
                var (min, max) = curveRanges[target];
                // Both keys get the same slope, the total change over a time of 1, so the curve is
                // a straight line.
                var slope = (time == 0 ? other - value : value - other) / (max - min);
                // For volume=-20..0, the values are 76 / 192 = 0.395833 and 96 / 192 = 0.5, and
                // the slope is 20 / 192 = 0.104167.
                return new Fields().Add("Time", time).Add("Value", (value - min) / (max - min)).Add("InSlope", slope).Add("OutSlope", slope);
            }
        }).ToArray();

    // Reads options that apply in one state of the game, such as Moment.Reward:volume=-8.
    IEnumerable<Fields> CreateStateOffsets(SoundContainerOptions options) =>
        options.TakeMatching(static name => name.Contains(':') && name.Contains('.')).Select(offset =>
        {
            var (state, what) = Split(offset.Name, ':');
            var (group, name) = Split(state, '.');
            if (variables.KindOf(group) != "State" || NumberRange.Read(offset.Value) is not { } value
                || what is not ("volume" or "pitch" or "lowpass" or "highpass"))
            {
                faults.Add($"{options.Place}: {offset.Name}={offset.Value} should be GROUP.STATE:volume|pitch|lowpass|highpass=NUMBER");
                // The default tuple has a null Group, which the Where below filters out.
                return default;
            }
            var field = what switch { "lowpass" => "lpf", "highpass" => "hpf", _ => what };
            // The offsets are then grouped by group and state, so Moment.Reward:volume=-8 and
            // Moment.Reward:pitch=1 end up in one entry with both fields.
            return (Group: group, State: variables.GetValueId(options.Place, group, name), Field: field, value.Center);
        }).Where(static offset => offset.Group != null).GroupBy(static offset => offset.Group).Select(static group => new Fields()
            .Add("stateGroupGuid", SoundProject.IdOf(group.Key))
            .Add("statesData", group.GroupBy(static offset => offset.State).Select(static state => state.Aggregate(
                new Fields().Add("stateElementGuid", state.Key), static (fields, offset) => fields.Add(offset.Field, offset.Center))))).ToArray();

    /// <summary>
    /// Splits at the first occurrence. The text must contain the separator, because IndexOf returns
    /// -1 otherwise and the range throws.
    /// </summary>
    static (string Before, string After) Split(string text, char at) => (text[..text.IndexOf(at)], text[(text.IndexOf(at) + 1)..]);

    [GeneratedRegex(@"^\w+$")]
    private static partial Regex Name();
}

/// <summary>
/// Parent is set even if that node was rejected, while Children holds only accepted nodes. Options
/// are the words after the name and the kind. They stay unchanged, because SoundContainerOptions
/// works on a copy.
/// </summary>
sealed record Node(string Name, string Kind, string Place, int Indent, Node? Parent, string[] Options)
{
    public List<Node> Children { get; } = [];

    /// <summary>
    /// Counts parents, not spaces: nested indents of 0, 4 and 8 give 1, 2 and 3.
    /// </summary>
    public int Depth => Parent == null ? 1 : Parent.Depth + 1;

    public bool IsLeaf => Kind is "sound" or "music" or "voice" or "silence";

    /// <summary>The mixer group of this node's sounds. A node without a group uses that of its parent.</summary>
    public string Group => Options.FirstOrDefault(static word => word.StartsWith("group=", StringComparison.Ordinal))?[6..] ?? Parent?.Group ?? "SFX";
}

/// <summary>The options of a container. Reading an option removes it, so that <see cref="ReportUnknown"/> can report unknown ones.</summary>
sealed class SoundContainerOptions(Node node, List<string> faults)
{
    static readonly string[] groups = ["Master", "BGM", "SFX", "VO"];

    readonly List<string> words = [.. node.Options];

    public string Place => node.Place;

    public bool TakeFlag(string word) => words.Remove(word);

    public string? TakeText(string name)
    {
        // The equals sign is part of the search, so that in doesn't match info=1. If an option
        // appears twice, the first one counts and the second is left over for ReportUnknown.
        var found = words.Find(word => word.StartsWith(name + "=", StringComparison.Ordinal));
        if (found == null)
            return null;
        words.Remove(found);
        return found[(name.Length + 1)..];
    }

    /// <summary>
    /// Null means that the option is absent, so callers can apply a default. An unreadable number
    /// adds a fault and gives 0, so that writing can continue.
    /// </summary>
    public NumberRange? TakeNumberRange(string name)
    {
        if (TakeText(name) is not { } text)
            return null;
        if (NumberRange.Read(text) is { } numbers)
            return numbers;
        faults.Add($"{Place}: {name} must be a number, not {text}");
        return new(0, 0);
    }

    public List<(string Name, string Value)> TakeMatching(Predicate<string> isWanted)
    {
        // Splits at the first equals sign. The condition split > 0 excludes flags, which have no
        // equals sign, and empty names. ToList runs the query before the words are removed; a
        // deferred query would no longer find them.
        var found = (from word in words
                     let split = word.IndexOf('=')
                     where split > 0 && isWanted(word[..split])
                     select (Name: word[..split], Value: word[(split + 1)..])).ToList();
        words.RemoveAll(word => found.Exists(one => word == $"{one.Name}={one.Value}"));
        return found;
    }

    public void ReportUnknown()
    {
        // Node.Group reads this option without removing it, so it is taken and checked here.
        if (TakeText("group") is { } group && !groups.Contains(group))
            faults.Add($"{Place}: there is no mixer group {group}; there are {string.Join(", ", groups)}");
        if (words.Count > 0)
            faults.Add($"{Place}: unknown options for {node.Kind}: {string.Join(' ', words)}");
    }
}
