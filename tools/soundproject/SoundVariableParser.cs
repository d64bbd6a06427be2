namespace Casolet.SoundProjects;

/// <summary>Reads the definitions of states, switches and parameters, with which the game controls its sounds.</summary>
sealed class SoundVariableParser(List<string> faults)
{
    readonly List<Fields> states = [], switches = [], parameters = [];
    readonly Dictionary<string, (string Kind, List<string> Values)> groups = [];

    public string Asset
    {
        get
        {
            return $"GameSyncsAsset {{ stateElements=[{List(states)}] switchElements=[{List(switches)}] "
                + $"gameParameterElements=[{List(parameters)}] }}";

            static string List(List<Fields> elements) => elements.Count == 0 ? "" : "{m_Name=Root}\n" + string.Join('\n', elements);
        }
    }

    /// <summary>Returns what a name in the sound project stands for: "State", "Switch" or "Parameter". Null if it isn't defined.</summary>
    public string? KindOf(string group) => groups.TryGetValue(group, out var found) ? found.Kind : null;

    public bool Has(string group, string value) => groups.TryGetValue(group, out var found) && found.Values.Contains(value);

    public string GetValueId(string place, string group, string value)
    {
        if (!Has(group, value))
            faults.Add($"{place}: {group} has no {value}");
        return SoundProject.IdOf($"{group}.{value}");
    }

    /// <summary>Reads a line. Returns false if it doesn't define states, switches or a parameter.</summary>
    public bool TryRead(SoundProjectLine line)
    {
        var (name, kind, words) = (line.Words[0], line.Words[1], line.Words[2..]);
        if (kind is not ("states" or "switches" or "parameter"))
            return false;
        List<string> values = kind == "parameter" ? []
            : [.. words.Where(static word => !word.Contains('>') && !word.StartsWith("follows=", StringComparison.Ordinal))
                .Select(static word => word.Split('=')[0])];
        if (!groups.TryAdd(name, (kind switch { "states" => "State", "switches" => "Switch", _ => "Parameter" }, values)))
            faults.Add($"{line.Place}: the name {name} is taken");
        else if (kind == "states")
            ReadStates(line, name, values, words);
        else if (kind == "switches")
            ReadSwitches(line, name, values, words);
        else
            ReadParameter(line, name, words);
        return true;
    }

    // Example: in "Moment states Reward None>Reward=.2", the change from None to Reward takes 0.2 seconds.
    void ReadStates(SoundProjectLine line, string name, List<string> values, string[] words)
    {
        var changes = new List<Fields>();
        foreach (var change in words.Where(static word => word.Contains('>')))
        {
            var parts = change.Split('>', '=');
            if (parts.Length != 3 || !NumberRange.TryParseNumber(parts[2], out var seconds) || !IsState(parts[0]) || !IsState(parts[1]))
                faults.Add($"{line.Place}: {change} should be STATE>STATE=SECONDS; None stands for no state");
            else
                changes.Add(new Fields().Add("fromName", parts[0]).Add("toName", parts[1]).Add("time", seconds));
        }
        states.Add(CreateGroupElement(name).Add("stateGroupTransition", new Fields().Add("transitionList", changes)));
        states.AddRange(values.Select(value => CreateValueElement(name, value)));

        bool IsState(string state) => state == "None" || values.Contains(state);
    }

    // Example: "Speed switches Slow=0..50 Fast=50..101 follows=Wind" selects Slow if Wind is below 50.
    void ReadSwitches(SoundProjectLine line, string name, List<string> values, string[] words)
    {
        var group = CreateGroupElement(name);
        if (Array.Find(words, static word => word.StartsWith("follows=", StringComparison.Ordinal))?[8..] is { } parameter)
        {
            if (KindOf(parameter) != "Parameter")
                faults.Add($"{line.Place}: there is no parameter {parameter} above");
            var areas = words.Where(static word => word.Contains("..")).Select(word =>
            {
                var (value, range) = (word.Split('=')[0], NumberRange.Read(word.Split('=')[^1]) ?? default);
                return new Fields().Add("switchGuid", SoundProject.IdOf($"{name}.{value}"))
                    .Add("valueArea", [$"{Fields.Format(range.From)},{Fields.Format(range.To)}"]);
            });
            group.Add("useGameParameter", true).Add("selectGameParameter", SoundProject.IdOf(parameter)).Add("useGameParameterData", areas);
        }
        switches.Add(group);
        switches.AddRange(values.Select(value => CreateValueElement(name, value)));
    }

    // Example: Wind parameter 0..100 start=50 rise=20 fall=40 (rise and fall define how slowly the value changes, from 0 to 100)
    void ReadParameter(SoundProjectLine line, string name, string[] words)
    {
        var axis = new Fields();
        var glides = false;
        foreach (var word in words)
        {
            var (key, value) = word.Split('=') is [var left, var right] ? (left, right) : ("", word);
            if (NumberRange.Read(value) is not { } numbers || key is not ("" or "start" or "rise" or "fall"))
            {
                faults.Add($"{line.Place}: unknown option for a parameter: {word}");
                continue;
            }
            if (key == "")
                axis.Add("minValue", numbers.From).Add("maxValue", numbers.To);
            else
                axis.Add(key switch { "start" => "defaultValue", "rise" => "slewRateAttack", _ => "slewRateRelease" }, numbers.Center);
            glides |= key is "rise" or "fall";
        }
        parameters.Add(CreateGroupElement(name).Add("xAxis", axis.Add("interpolationMode", glides ? "SlewRate" : null)));
    }

    static Fields CreateGroupElement(string name) =>
        new Fields().Add("m_Name", name).Add("m_Depth", 1).Add("ElementType", "Group").Add("_uniqueID", SoundProject.IdOf(name));

    static Fields CreateValueElement(string group, string name) =>
        new Fields().Add("m_Name", name).Add("m_Depth", 2).Add("ElementType", "MinUnit").Add("_uniqueID", SoundProject.IdOf($"{group}.{name}"));
}
