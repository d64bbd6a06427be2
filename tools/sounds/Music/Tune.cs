using System.Globalization;
using System.Text.RegularExpressions;
using Casolet.Sounds.Instruments;

namespace Casolet.Sounds.Music;

/// <summary>A part of the tune: who plays, how loud against the others, where it sits, how much room it gets; singing parts carry the melody.</summary>
sealed record Part(bool Sings, string Name, string Instrument, double Loudness, double Side, double Room);

/// <summary>A stretch of bars; every line holds bars, every bar holds words that share it evenly.</summary>
sealed class Section
{
    public const string Chords = "chords";
    public readonly Dictionary<string, List<string[]>> Lines = [];

    public int Bars => Lines.Values.Max(bars => bars.Count);

    public bool HasNotes => Lines.Any(line => line.Key != Chords && line.Value.Any(words => words.Any(word => word is not ("-" or "."))));

    /// <summary>The words of a part in a bar; a short line starts again until the section ends.</summary>
    public string[] Words(string line, int bar) => Lines.TryGetValue(line, out var bars) ? bars[bar % bars.Count] : ["-"];

    public Section Copy()
    {
        var copy = new Section();
        foreach (var (name, bars) in Lines) copy.Lines[name] = [.. bars];
        return copy;
    }
}

/// <summary>A tune as written down in one of the text files; their README explains the writing.</summary>
sealed partial class Tune
{
    public Key Key { get; private set; } = new("C");
    public int Beats { get; private set; } = 4;
    public double Tempo { get; private set; } = 90;
    public double Swing { get; private set; } = .5;

    /// <summary>Seconds; always whole samples, so that tunes of the same tempo keep step for hours.</summary>
    public double Beat => Math.Round(60 / Tempo * Audio.Tape.Rate) / Audio.Tape.Rate;

    /// <summary>Seconds in which the last tones die away; 0 for a ring, which goes round and round.</summary>
    public double Ends { get; private set; }

    /// <summary>Only tones between these two pass, as through the horn of a gramophone.</summary>
    public double From { get; private set; }
    public double To { get; private set; } = 20000;

    public List<Part> Parts { get; } = [];
    public List<Section> Form { get; } = [];

    /// <exception cref="InvalidDataException">With the place of whatever can't be played.</exception>
    public static Tune Read(string name, string text)
    {
        var file = $"content/sounds/{name}.txt";
        var tune = new Tune();
        var sections = new Dictionary<string, Section>();
        Section? section = null;
        var number = 0;
        foreach (var raw in text.Split('\n'))
        {
            number++;
            var line = raw.Trim();
            if (line.Length == 0 || line[0] == '#') continue;
            try
            {
                if (line[0] == '[')
                {
                    var names = line.Trim('[', ']').Split('=', StringSplitOptions.TrimEntries);
                    section = names.Length > 1 ? sections[names[1]].Copy() : new Section();
                    sections[names[0]] = section;
                }
                else if (line.StartsWith("form ")) tune.Form.AddRange(Split(line)[1..].Select(name => sections[name]));
                else if (section is null) tune.ReadHeading(line);
                else tune.ReadLine(section, line);
            }
            catch (Exception error)
            {
                throw new InvalidDataException($"{file}({number}): {error.Message}");
            }
        }
        if (!tune.Form.Exists(static section => section.HasNotes) || !tune.Form.TrueForAll(static section => section.Lines.ContainsKey(Section.Chords)))
            throw new InvalidDataException($"{file}({number}): A tune needs notes, chords in each section, and a form that names its sections.");
        return tune;
    }

    void ReadHeading(string line)
    {
        var words = Split(line);
        if (words[0] is "sings" or "plays")
        {
            Shelf.Take(words[2]);
            Parts.Add(new(words[0] == "sings", words[1], words[2], Value(words[3]), Value(words[4]) / 100, Value(words[5]) / 100));
            return;
        }
        for (var i = 0; i + 1 < words.Length; i += 2)
            switch (words[i])
            {
                case "key": Key = new(words[i + 1]); break;
                case "beats": Beats = (int)Value(words[i + 1]); break;
                case "tempo": Tempo = Value(words[i + 1]); break;
                case "swing": Swing = Value(words[i + 1]) / 100; break;
                case "ends": Ends = Value(words[i + 1]); break;
                case "from": From = Value(words[i + 1]); break;
                case "to": To = Value(words[i + 1]); break;
                default: throw new FormatException($"What does {words[i]} mean?");
            }
    }

    /// <summary>"lead c5 e | g" writes a line anew; "lead@7 g5" writes on from bar 7.</summary>
    void ReadLine(Section section, string line)
    {
        var halves = line.Split([' ', '\t'], 2);
        var place = halves[0].Split('@');
        var name = place[0];
        if (name != Section.Chords && Parts.All(part => part.Name != name)) throw new FormatException($"No part is called {name}.");
        var bar = place.Length > 1 ? int.Parse(place[1]) - 1 : 0;
        if (place.Length == 1 || !section.Lines.TryGetValue(name, out var bars)) section.Lines[name] = bars = [];
        var pattern = bars.Count;
        while (bars.Count < bar) bars.Add(bars[bars.Count % pattern]);
        foreach (var text in halves[1].Split('|'))
        {
            var words = Split(text);
            foreach (var word in words) Check(word, isChord: name == Section.Chords);
            if (bar < bars.Count) bars[bar] = words;
            else bars.Add(words);
            bar++;
        }
    }

    static void Check(string word, bool isChord)
    {
        if (isChord && word != ".") _ = new Chord(word);
        else if (!isChord && !Touch().IsMatch(word)) throw new FormatException($"What does {word} mean?");
    }

    static string[] Split(string text) => text.Split([' ', '\t'], StringSplitOptions.RemoveEmptyEntries);

    static double Value(string word) => double.Parse(word, CultureInfo.InvariantCulture);

    /// <summary>All that a part can be asked for; the README explains it.</summary>
    [GeneratedRegex(@"^([-.]|~?([a-g]\d?(\+[a-g]\d?)*|[1-4](\+[1-4])*|[*^xoRTFN])[!?]?)$")]
    private static partial Regex Touch();
}
