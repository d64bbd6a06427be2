using Casolet.Sounds.Music;

namespace Casolet.Sounds.Check;

/// <summary>Checks a piece of music against common rules of harmony.</summary>
static class Reader
{
    public static string Read(Tune tune, MusicScore score)
    {
        var melody = score.Melody;
        if (melody.Length < 2) return "no part has a melody";
        var bass = score.Notes.Where(line => line.Key.Instrument == "bass").SelectMany(line => line.Value).ToArray();

        var tones = score.Notes.Where(line => line.Key.Instrument is not ("woodblock" or "shaker" or "brush" or "drum" or "waves" or "dust"))
            .SelectMany(line => line.Value.Select(note => (line.Key.Name, note))).ToArray();
        var foreign = tones.Sum(tone => tone.note.Pitches.Count(pitch => !tune.Key.Contains(pitch)));

        // A long note on the beat shouldn't be a semitone away from a note of the chord.
        var rubs = tones.Where(tone => tone.note.Beat % 1 < .01 && tone.note.Beats >= .9)
            .SelectMany(tone => tone.note.Pitches.Select(pitch => (tone.Name, tone.note.Beat, pitch)))
            .Where(tone => score.Harmony(tone.Beat).Chord.Tones is var chord && !chord.Contains(tone.pitch % 12)
                && chord.Any(other => (tone.pitch - other + 12) % 12 is 1 or 11))
            .Select(tone => $"{tone.Name} {tone.Beat / tune.BeatsPerBar + 1:0.0} {MelodyChecker.Name(tone.pitch)}");

        // Melody and bass shouldn't move in parallel fifths or octaves.
        var outer = score.Changes.Select(beat => (beat, high: At(melody, beat), low: At(bass, beat))).ToArray();
        var parallels = outer.Zip(outer.Skip(1))
            .Where(pair => pair.First.high > 0 && pair.Second.high > 0 && pair.First.low != pair.Second.low && pair.First.high != pair.Second.high
                && (pair.First.high - pair.First.low) % 12 == (pair.Second.high - pair.Second.low) % 12
                && (pair.Second.high - pair.Second.low) % 12 is 0 or 7)
            .Select(pair => $"{pair.Second.beat / tune.BeatsPerBar + 1:0.0}");
        var leaps = melody.Zip(melody.Skip(1), (one, two) => Math.Abs(two.Pitches[^1] - one.Pitches[^1])).ToArray();
        var seconds = score.Beats * tune.BeatSeconds;
        return $"notes outside the key: {foreign}; dissonances: {string.Join(", ", rubs)}; parallels with the bass: {string.Join(" ", parallels)}; "
            + $"range {MelodyChecker.Name(melody.Min(note => note.Pitches[^1]))}-{MelodyChecker.Name(melody.Max(note => note.Pitches[^1]))}, "
            + $"steps {100 * leaps.Count(leap => leap <= 2) / leaps.Length}%, widest leap {leaps.Max()}, notes per second "
            + $"{melody.Length / seconds:0.0} melody, {score.Notes.Values.Sum(notes => notes.Count) / seconds:0.0} all";
    }

    static int At(Note[] notes, double beat) =>
        notes.LastOrDefault(note => note.Beat <= beat + .01 && note.End > beat + .01)?.Pitches[^1] ?? 0;
}
