using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Casolet.Sounds.Instruments;

namespace Casolet.Sounds.Music;

/// <summary>
/// A part of the tune: who plays, how loud against the others,
/// where it sits, how much room it gets; singing parts carry the melody.
/// </summary>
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
                    section = names.Length > 1 ? Find(names[1]).Copy() : new Section();
                    sections[names[0]] = section;
                }
                else if (Split(line) is ["form", .. var order]) tune.ReadForm(order, Find);
                else if (section is null) tune.ReadHeading(line);
                else tune.ReadLine(section, line);
            }
            catch (Exception error)
            {
                throw new InvalidDataException($"{file}({number}): {error.Message}");
            }
        }
        if (!tune.Form.Exists(static section => section.HasNotes))
            throw new InvalidDataException($"{file}({number}): A tune needs notes, and a form that names its sections.");
        return tune;

        Section Find(string name) =>
            sections.TryGetValue(name, out var found) ? found : throw new FormatException($"No section above is called {name}.");
    }

    void ReadHeading(string line)
    {
        var words = Split(line);
        if (words[0] is "sings" or "plays")
        {
            var (name, instrument) = (Word(words, 1, "the name of a part"), Word(words, 2, "its instrument"));
            Shelf.Take(instrument);
            Parts.Add(new(words[0] == "sings", name, instrument,
                Number(words, 3, -60d, 20, "its loudness"), Number(words, 4, -100d, 100, "its side") / 100,
                Number(words, 5, 0d, 100, "its share of the room") / 100));
            return;
        }
        for (var i = 0; i < words.Length; i += 2)
            switch (words[i])
            {
                case "key": Key = new(Word(words, i + 1, "a tone")); break;
                case "beats": Beats = Number(words, i + 1, 1, 16); break;
                case "tempo": Tempo = Number(words, i + 1, 20d, 400); break;
                case "swing": Swing = Number(words, i + 1, 1d, 99) / 100; break;
                case "ends": Ends = Number(words, i + 1, 0d, 60); break;
                case "from": From = Number(words, i + 1, 0d, 20000); break;
                case "to": To = Number(words, i + 1, 20d, 20000); break;
                default: throw new FormatException($"What does {words[i]} mean?");
            }
    }

    void ReadForm(string[] names, Func<string, Section> find)
    {
        foreach (var name in names)
        {
            var section = find(name);
            if (!section.Lines.ContainsKey(Section.Chords)) throw new FormatException($"Section {name} has no chords.");
            if (Form.Count == 0 && section.Words(Section.Chords, 0) is [] or [".", ..])
                throw new FormatException($"Section {name} comes first and begins without a chord.");
            Form.Add(section);
        }
    }

    /// <summary>"lead c5 e | g" writes a line anew; "lead@7 g5" writes on from bar 7.</summary>
    void ReadLine(Section section, string line)
    {
        var halves = line.Split([' ', '\t'], 2);
        var place = halves[0].Split('@', 2);
        var name = place[0];
        if (name != Section.Chords && Parts.All(part => part.Name != name)) throw new FormatException($"No part is called {name}.");
        var written = Word(halves, 1, "what it plays");
        var bar = place.Length > 1 ? Number(place, 1, 1, 999, "the number of a bar,") - 1 : 0;
        if (place.Length == 1 || !section.Lines.TryGetValue(name, out var bars)) section.Lines[name] = bars = [];
        var pattern = bars.Count;
        if (pattern == 0 && bar > 0) throw new FormatException($"{name} has no bars yet that bar {bar + 1} could follow.");
        while (bars.Count < bar) bars.Add(bars[bars.Count % pattern]);
        foreach (var text in written.Trim(' ', '\t', '|').Split('|'))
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

    static string Word(string[] words, int place, string what) =>
        place < words.Length ? words[place] : throw new FormatException($"After {words[place - 1]} comes {what}.");

    static T Number<T>(string[] words, int place, T least, T most, string what = "a number") where T : INumber<T>
    {
        what += $" from {least} to {most}";
        var word = Word(words, place, what);
        return T.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && number >= least && number <= most ? number
            : throw new FormatException($"After {words[place - 1]} comes {what}, not {word}.");
    }

    /// <summary>All that a part can be asked for; the README explains it.</summary>
    [GeneratedRegex(@"^([-.]|~?([a-g]\d?(\+[a-g]\d?)*|[1-4](\+[1-4])*|[*^xoRTFN])[!?]?)$")]
    private static partial Regex Touch();
}
