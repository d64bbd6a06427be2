using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Casolet.Sounds.Instruments;

namespace Casolet.Sounds.Music;

/// <summary>
/// A part of a tune: its instrument, its relative volume, its stereo position and its amount of reverb. If <c>IsMelody</c> is set,
/// the part carries the melody.
/// </summary>
sealed record Part(bool IsMelody, string Name, string Instrument, double Loudness, double Side, double Room);

/// <summary>A section of a tune, with a line of notes for each instrument.</summary>
sealed class TuneSection
{
    public const string Chords = "chords";
    public readonly Dictionary<string, List<string[]>> Lines = [];

    public int Bars => Lines.Values.Max(bars => bars.Count);

    public bool HasNotes => Lines.Any(line => line.Key != Chords && line.Value.Any(words => words.Any(word => word is not ("-" or "."))));

    /// <summary>Returns the notes and rests in one bar of a line, such as the melody. A line that is shorter than the section repeats.</summary>
    public string[] GetNotesInBar(string line, int bar) => Lines.TryGetValue(line, out var bars) ? bars[bar % bars.Count] : ["-"];

    public TuneSection Copy()
    {
        var copy = new TuneSection();
        foreach (var (name, bars) in Lines) copy.Lines[name] = [.. bars];
        return copy;
    }
}

/// <summary>A tune, read from a text file in content/sounds. The README there describes the format.</summary>
sealed partial class Tune
{
    public Key Key { get; private set; } = new("C");
    public int BeatsPerBar { get; private set; } = 4;
    public double Tempo { get; private set; } = 90;
    public double Swing { get; private set; } = .5;

    /// <summary>Length of a beat in seconds. Rounded to whole samples, so that tunes with the same tempo stay synchronized.</summary>
    public double BeatSeconds => Math.Round(60 / Tempo * Audio.StereoSound.Rate) / Audio.StereoSound.Rate;

    /// <summary>How long the last notes fade, in seconds. 0 for a tune that loops.</summary>
    public double Ends { get; private set; }

    /// <summary>The lowest frequency that remains audible, in hertz. Together with <see cref="To"/>, this imitates a gramophone.</summary>
    public double From { get; private set; }
    public double To { get; private set; } = 20000;

    public List<Part> Parts { get; } = [];
    public List<TuneSection> Form { get; } = [];

    /// <exception cref="InvalidDataException">The text has an error. The message contains the file and the line number.</exception>
    public static Tune Read(string name, string text)
    {
        var file = $"content/sounds/{name}.txt";
        var tune = new Tune();
        var sections = new Dictionary<string, TuneSection>();
        TuneSection? section = null;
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
                    section = names.Length > 1 ? Find(names[1]).Copy() : new TuneSection();
                    sections[names[0]] = section;
                }
                else if (Split(line) is ["form", .. var order]) tune.ReadSectionOrder(order, Find);
                else if (section is null) tune.ReadHeading(line);
                else tune.ReadLine(section, line);
            }
            catch (Exception error)
            {
                throw new InvalidDataException($"{file}({number}): {error.Message}");
            }
        }
        if (!tune.Form.Exists(static section => section.HasNotes))
            throw new InvalidDataException($"{file}({number}): The tune has no notes, or no form that lists its sections.");
        return tune;

        TuneSection Find(string name) =>
            sections.TryGetValue(name, out var found) ? found : throw new FormatException($"There is no section {name} above this line.");
    }

    void ReadHeading(string line)
    {
        var words = Split(line);
        if (words[0] is "sings" or "plays")
        {
            var (name, instrument) = (GetWordOrThrow(words, 1, "the part's name"), GetWordOrThrow(words, 2, "the part's instrument"));
            InstrumentList.Take(instrument);
            Parts.Add(new(words[0] == "sings", name, instrument,
                Number(words, 3, -60d, 20, "the part's volume"), Number(words, 4, -100d, 100, "the part's panning") / 100,
                Number(words, 5, 0d, 100, "the part's reverb") / 100));
            return;
        }
        for (var i = 0; i < words.Length; i += 2)
            switch (words[i])
            {
                case "key": Key = new(GetWordOrThrow(words, i + 1, "a note")); break;
                case "beats": BeatsPerBar = Number(words, i + 1, 1, 16); break;
                case "tempo": Tempo = Number(words, i + 1, 20d, 400); break;
                case "swing": Swing = Number(words, i + 1, 1d, 99) / 100; break;
                case "ends": Ends = Number(words, i + 1, 0d, 60); break;
                case "from": From = Number(words, i + 1, 0d, 20000); break;
                case "to": To = Number(words, i + 1, 20d, 20000); break;
                default: throw new FormatException($"Unknown setting {words[i]}.");
            }
    }

    void ReadSectionOrder(string[] names, Func<string, TuneSection> find)
    {
        foreach (var name in names)
        {
            var section = find(name);
            if (!section.Lines.ContainsKey(TuneSection.Chords)) throw new FormatException($"Section {name} has no chords.");
            if (Form.Count == 0 && section.GetNotesInBar(TuneSection.Chords, 0) is [] or [".", ..])
                throw new FormatException($"Section {name} comes first, so it must begin with a chord.");
            Form.Add(section);
        }
    }

    /// <summary>Reads the notes of one instrument: "lead c5 e | g" replaces the whole line, "lead@7 g5" only the bars from bar 7 on.</summary>
    void ReadLine(TuneSection section, string line)
    {
        var halves = line.Split([' ', '\t'], 2);
        var place = halves[0].Split('@', 2);
        var name = place[0];
        if (name != TuneSection.Chords && Parts.All(part => part.Name != name)) throw new FormatException($"There is no part {name}.");
        var written = GetWordOrThrow(halves, 1, "its notes or chords");
        var bar = place.Length > 1 ? Number(place, 1, 1, 999, "a bar number") - 1 : 0;
        if (place.Length == 1 || !section.Lines.TryGetValue(name, out var bars)) section.Lines[name] = bars = [];
        var pattern = bars.Count;
        if (pattern == 0 && bar > 0) throw new FormatException($"{name} has no bars yet, so it can't continue at bar {bar + 1}.");
        while (bars.Count < bar) bars.Add(bars[bars.Count % pattern]);
        foreach (var text in written.Trim(' ', '\t', '|').Split('|'))
        {
            var words = Split(text);
            foreach (var word in words) Check(word, isChord: name == TuneSection.Chords);
            if (bar < bars.Count) bars[bar] = words;
            else bars.Add(words);
            bar++;
        }
    }

    static void Check(string word, bool isChord)
    {
        if (isChord && word != ".") _ = new Chord(word);
        else if (!isChord && !Touch().IsMatch(word)) throw new FormatException($"Invalid note {word}.");
    }

    static string[] Split(string text) => text.Split([' ', '\t'], StringSplitOptions.RemoveEmptyEntries);

    static string GetWordOrThrow(string[] words, int place, string expected) =>
        place < words.Length ? words[place] : throw new FormatException($"\"{words[place - 1]}\" must be followed by {expected}.");

    static T Number<T>(string[] words, int place, T least, T most, string what = "a number") where T : INumber<T>
    {
        what += $" from {least} to {most}";
        var word = GetWordOrThrow(words, place, what);
        return T.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && number >= least && number <= most ? number
            : throw new FormatException($"\"{words[place - 1]}\" must be followed by {what}, not {word}.");
    }

    /// <summary>Matches a valid note, chord or rest in the line of a part. content/sounds/README.md explains the notation.</summary>
    [GeneratedRegex(@"^([-.]|~?([a-g]\d?(\+[a-g]\d?)*|[1-4](\+[1-4])*|[*^xoRTFN])[!?]?)$")]
    private static partial Regex Touch();
}
