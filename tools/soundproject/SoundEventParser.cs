namespace Casolet.SoundProjects;

/// <summary>
/// Reads the sound events from a text. A line is a name, followed by actions separated by commas. Indented lines continue the event above.
/// </summary>
sealed class SoundEventParser
{
    // Maps the action names in the text file of sound events to the names that the game uses.
    static readonly Dictionary<string, (string Action, bool HasValue)> actions = new()
    {
        ["play"] = ("Play", false),
        ["stop"] = ("Stop", false),
        ["pause"] = ("Pause", false),
        ["resume"] = ("Resume", false),
        ["break"] = ("Break", false),
        ["mute"] = ("Mute", false),
        ["unmute"] = ("UnMute", false),
        ["volume"] = ("SetVolume", true),
        ["pitch"] = ("SetPitch", true),
        ["lowpass"] = ("SetLPF", true),
        ["highpass"] = ("SetHPF", true),
    };

    static readonly Dictionary<string, string> resets = new()
    {
        ["volume"] = "ResetVolume",
        ["pitch"] = "ResetPitch",
        ["lowpass"] = "ResetLPF",
        ["highpass"] = "ResetHPF",
    };

    static readonly string[] actionsForAllContainers = ["Stop", "Pause", "Resume", "UnMute", .. resets.Values];

    readonly SoundContainerParser containers;
    readonly List<string> faults;

    public SoundEventParser(SoundProjectFile text, SoundContainerParser containers, List<string> faults)
    {
        (this.containers, this.faults) = (containers, faults);
        var events = new List<(string Place, string Name, List<(string Place, string[] Words)> Actions)>();
        foreach (var line in text.Lines)
        {
            if (line.Indent == 0)
                events.Add((line.Place, line.Words[0], []));
            else if (events.Count == 0)
            {
                faults.Add($"{line.Place}: an indented line needs an event above it");
                continue;
            }
            events[^1].Actions.AddRange(Split(line.Indent == 0 ? line.Words[1..] : line.Words).Select(words => (line.Place, words)));
        }
        foreach (var (place, name, actions) in events)
        {
            var written = actions.SelectMany(action => new Reader(this, action.Place, action.Words).Read()).ToArray();
            if (actions.Count == 0)
                faults.Add($"{place}: {name} has no actions");
            if (!Assets.TryAdd(name, $"SoundEvent {{ elementList=[{string.Join('\n', written)}] }}"))
                faults.Add($"{place}: there is already an event {name}");
        }
    }

    /// <summary>The text of the generated asset for each sound event. The keys are the names of the events.</summary>
    public SortedDictionary<string, string> Assets { get; } = new(StringComparer.Ordinal);

    static IEnumerable<string[]> Split(string[] words)
    {
        for (var rest = words; rest.Length > 0;)
        {
            var end = Array.IndexOf(rest, ",");
            if (end != 0)
                yield return end < 0 ? rest : rest[..end];
            rest = end < 0 ? [] : rest[(end + 1)..];
        }
    }

    /// <summary>Reads one action of a sound event. For example, "stop Harp over 1" fades out the sound "Harp" in one second.</summary>
    sealed class Reader(SoundEventParser parser, string place, string[] words)
    {
        static readonly string[] optionNames = ["over", "after", "chance", "unless", "except"];

        int at;

        string? Next => at < words.Length ? words[at] : null;

        public IEnumerable<Fields> Read()
        {
            var verb = words[at++];
            var isReset = verb == "reset";
            if (isReset && Next is { } what && resets.ContainsKey(what))
                return ReadContainers(resets[words[at++]], hasValue: false);
            return verb switch
            {
                "state" => ReadStateOrSwitch("SetState", "State"),
                "switch" => ReadStateOrSwitch("SetSwitch", "Switch"),
                "set" => ReadParameter("SetGameParameter"),
                "reset" => ReadParameter("ResetGameParameter"),
                "follow" => ReadContainers("EnableState", hasValue: false),
                "ignore" => ReadContainers("DisableState", hasValue: false),
                _ when actions.TryGetValue(verb, out var known) => ReadContainers(known.Action, known.HasValue),
                _ => AddFault($"there is no action \"{verb}\""),
            };
        }

        IEnumerable<Fields> ReadContainers(string action, bool hasValue)
        {
            var targets = new List<string>();
            while (Next is { } name && !optionNames.Contains(name) && name != "by" && !NumberRange.TryParseNumber(name, out _))
            {
                at++;
                targets.Add(name);
            }
            var common = new Fields();
            if (hasValue)
            {
                var isRelative = Next == "by";
                if (isRelative)
                    at++;
                if (!NumberRange.TryParseNumber(Next ?? "", out var value))
                    return AddFault("expected a number");
                at++;
                common.Add("mSetData", value).Add("valueType", isRelative ? "Relative" : "Absolute");
            }
            if (!ReadOptions(common))
                return [];
            if (targets is ["all"])
                return actionsForAllContainers.Contains(action)
                    ? [new Fields().Add("executeSoundType", action + "All").Add(common)]
                    : AddFault($"{action} needs a container");
            if (targets.Count == 0)
                return AddFault("expected the name of a container");
            if (targets.Find(name => parser.containers.GetReference(name) == null) is { } unknown)
                return AddFault($"there is no container {unknown}");
            if (action == "Play" && targets.Find(name => parser.containers.KindOf(name) is "mixer" or "folder") is { } group)
                return AddFault($"{group} is a {parser.containers.KindOf(group)} and can't play");
            return targets.Select(name => new Fields().Add("executeSoundType", action)
                .Add("referenceContainerBox", parser.containers.GetReference(name)).Add(common)).ToArray();
        }

        IEnumerable<Fields> ReadStateOrSwitch(string action, string kind)
        {
            var (group, value) = (Next ?? "", at + 1 < words.Length ? words[at + 1] : "");
            at += 2;
            if (parser.containers.VariableParser.KindOf(group) != kind
                || !parser.containers.VariableParser.Has(group, value) && !(kind == "State" && value == "None"))
                return AddFault($"there is no {kind.ToLowerInvariant()} {group} {value}");
            return Write(action, new Fields().Add("groupName", group).Add("minUnitName", value), new());
        }

        IEnumerable<Fields> ReadParameter(string action)
        {
            var name = Next ?? "";
            at++;
            if (parser.containers.VariableParser.KindOf(name) != "Parameter")
                return AddFault($"there is no parameter {name}");
            var value = new Fields();
            if (action == "SetGameParameter")
            {
                var isRelative = Next == "by";
                if (isRelative)
                    at++;
                if (!NumberRange.TryParseNumber(Next ?? "", out var number))
                    return AddFault("expected a number");
                at++;
                value.Add("mSetData", number).Add("valueType", isRelative ? "Relative" : "Absolute");
            }
            return Write(action, new Fields().Add("groupName", name), value);
        }

        IEnumerable<Fields> Write(string action, Fields sync, Fields value) =>
            ReadOptions(value) ? [new Fields().Add("executeSoundType", action).Add("selectGameSyncsElementBox", sync).Add(value)] : [];

        /// <summary>Reads the options of an action, such as "over 1" for a fade of one second. Returns false if an option is invalid.</summary>
        bool ReadOptions(Fields fields)
        {
            var (mutexes, ignored) = (new List<Fields>(), new List<Fields>());
            while (Next is { } word)
            {
                at++;
                var value = Next ?? "";
                at++;
                if (word is "over" or "after" && NumberRange.Read(value) is { } seconds)
                    fields.Add(word == "over" ? "mFade" : "mSubEventDelay", seconds.Center)
                        .Add(word == "over" ? "fadeAdd" : "delayAdd", seconds.RandomOffsetFields);
                else if (word == "chance" && NumberRange.TryParseNumber(value, out var percent))
                    fields.Add("mProbability", percent);
                else if (word is "unless" or "except" && parser.containers.GetReference(value) is { } container)
                {
                    var entry = new Fields().Add("referenceContainerBox", container);
                    if (word == "unless" && NumberRange.TryParseNumber(Next ?? "", out var length))
                    {
                        at++;
                        entry.Add("mutexLength", length);
                    }
                    (word == "unless" ? mutexes : ignored).Add(entry);
                }
                else
                {
                    AddFault($"\"{word} {value}\" is not a valid option");
                    return false;
                }
            }
            fields.Add("mMutexList", mutexes).Add("mIgnoreList", ignored);
            return true;
        }

        Fields[] AddFault(string problem)
        {
            parser.faults.Add($"{place}: {problem}");
            return [];
        }
    }
}
