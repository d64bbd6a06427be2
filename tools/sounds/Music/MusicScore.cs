namespace Casolet.Sounds.Music;

/// <summary>
/// A note or chord of one part. Start and length are in beats, pitches are MIDI numbers. <c>Upward</c> chords start with the highest note.
/// </summary>
sealed record Note(double Beat, double Beats, int[] Pitches, double Force, bool Upward)
{
    public double Beats { get; set; } = Beats;
    public double End => Beat + Beats;
}

/// <summary>The notes that each instrument plays in a tune.</summary>
sealed class MusicScore
{
    const int BassLow = 36, BassHigh = 50;

    readonly Tune tune;
    readonly List<(double Beat, Chord Chord, int[] Voices)> harmony = [];

    public Dictionary<Part, List<Note>> Notes { get; } = [];
    public double Beats { get; }

    public MusicScore(Tune tune)
    {
        this.tune = tune;
        Beats = tune.Form.Sum(section => section.Bars) * tune.BeatsPerBar;
        WriteHarmony();
        foreach (var part in tune.Parts) Notes[part] = Write(part);
    }

    /// <summary>The notes of all parts that carry the melody, sorted by time and without grace notes.</summary>
    public Note[] Melody =>
        [.. Notes.Where(line => line.Key.IsMelody).SelectMany(line => line.Value).Where(note => note.Beats > .15).OrderBy(note => note.Beat)];

    public IEnumerable<double> Changes => harmony.Select(change => change.Beat);

    public (Chord Chord, int[] Voices) Harmony(double beat)
    {
        var (_, chord, voices) = harmony.Last(change => change.Beat <= beat + .001);
        return (chord, voices);
    }

    double FindNextChordChange(double beat) => harmony.Select(change => change.Beat).FirstOrDefault(change => change > beat + .001, Beats);

    IEnumerable<(double Beat, double Length, string Word)> GetTimedNotes(string line)
    {
        double start = 0;
        foreach (var section in tune.Form)
            for (var bar = 0; bar < section.Bars; bar++, start += tune.BeatsPerBar)
            {
                var words = section.GetNotesInBar(line, bar);
                var length = (double)tune.BeatsPerBar / words.Length;
                for (var i = 0; i < words.Length; i++) yield return (start + i * length, length, words[i]);
            }
    }

    /// <summary>Chooses the middle voices of all chords. Runs twice, so that the last chord also leads smoothly back to the first.</summary>
    void WriteHarmony()
    {
        int[] last = [57, 60, 64, 67];
        for (var round = 0; round < 2; round++)
        {
            harmony.Clear();
            foreach (var (beat, _, symbol) in GetTimedNotes(TuneSection.Chords))
            {
                if (symbol == ".") continue;
                var chord = new Chord(symbol);
                last = chord.GetClosestVoicing(last);
                harmony.Add((beat, chord, last));
            }
        }
    }

    List<Note> Write(Part part)
    {
        var notes = new List<Note>();
        var chance = new Random(part.Name.Sum(letter => letter));
        var last = part.Instrument == "bass" ? 41 : 72;
        var sounding = false;
        foreach (var (beat, length, text) in GetTimedNotes(part.Name))
        {
            if (text == "-")
            {
                foreach (var note in notes.Where(note => note.End > beat)) note.Beats = beat - note.Beat;
                sounding = false;
            }
            else if (text == ".")
            {
                if (sounding) notes[^1].Beats = Math.Max(notes[^1].Beats, beat + length - notes[^1].Beat);
            }
            else
            {
                var word = text.Trim('~', '!', '?');
                var pitches = ParsePitches(word, beat, last);
                var force = GetNoteForce(beat, chance) + (text[^1] == '!' ? .18 : text[^1] == '?' ? -.2 : 0) - (word == "o" ? .22 : 0)
                    + (part.IsMelody ? (pitches[^1] - 76) * .006 : 0);
                if (text[0] == '~') notes.Add(new(beat - .11, .1, [tune.Key.Step(pitches[0], -1)], force * .5, false));

                // The notes of a chord last until the next chord starts.
                var rings = word[0] is '*' or '^' || char.IsDigit(word[0]);
                notes.Add(new(beat, rings ? FindNextChordChange(beat) - beat : length, pitches, Math.Clamp(force, .15, 1), word == "^"));
                last = pitches[^1];
                sounding = true;
            }
        }
        return notes;
    }

    /// <summary>Returns the notes that a word stands for: "e5" is one note, "*" is the current chord.</summary>
    int[] ParsePitches(string word, double beat, int last)
    {
        var (chord, voices) = Harmony(beat);
        switch (word[0])
        {
            case '*': return voices;
            case '^': return voices[1..];
            case 'x' or 'o': return [60];
            case >= '1' and <= '4': return [.. word.Split('+').Select(voice => voices[voice[0] - '1'])];
            case 'R': return [FindNearestBassNote(chord.Bottom, last)];

            // When the chord changes, the bass always plays the lowest note of the new chord.
            case 'T' or 'F' or 'N' when Changes.Any(change => Math.Abs(change - beat) < .01): return [FindNearestBassNote(chord.Bottom, last)];
            case 'T': return [FindNearestBassNote(chord.Third, last)];
            case 'F': return [FindNearestBassNote(chord.Fifth, last)];
            case 'N': return [GetBassNoteToNextChord(beat, last)];
            default: return [.. word.Split('+').Select(name => last = tune.Key.Pitch(name, last))];
        }
    }

    /// <summary>
    /// Returns the force of a note. Strong beats are louder, each phrase of four bars gets louder and softer again, and all notes vary randomly.
    /// </summary>
    double GetNoteForce(double beat, Random chance)
    {
        double inBar = beat % tune.BeatsPerBar, phrase = beat / (tune.BeatsPerBar * 4) % 1;
        var weight = inBar < .01 ? .07 : inBar == tune.BeatsPerBar / 2 ? .03 : inBar % 1 < .01 ? 0 : -.05;
        return .6 + weight + .07 * Math.Sin(Math.PI * phrase) + .1 * (chance.NextDouble() - .5);
    }

    static int FindNearestBassNote(int tone, int last) => Enumerable.Range(BassLow, BassHigh - BassLow)
        .Where(pitch => pitch % 12 == tone).MinBy(pitch => Math.Abs(pitch - last) + Math.Abs(pitch - 41) * .3);

    /// <summary>Returns a bass note that leads to the next chord: the note of the scale just above or below that chord's bass note.</summary>
    int GetBassNoteToNextChord(double beat, int bass)
    {
        var goal = FindNearestBassNote(Harmony(FindNextChordChange(beat) % Beats).Chord.Bottom, bass);
        return tune.Key.Step(goal, bass > goal ? 1 : -1);
    }
}
