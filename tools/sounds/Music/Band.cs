using Casolet.Sounds.Audio;
using Casolet.Sounds.Instruments;

namespace Casolet.Sounds.Music;

/// <summary>
/// Plays a score with the small irregularities of human players: notes are slightly early or late, chords are rolled, and the tempo varies.
/// </summary>
sealed class Band(Tune tune)
{
    const double ReverbSeconds = 1.15;

    /// <summary>Number of notes that are synthesized together. A higher number needs more memory.</summary>
    const int Together = 64;

    /// <summary>The music begins with a short silence, because notes may start slightly early.</summary>
    const double LeadInSeconds = .05;

    public readonly MusicScore Score = new(tune);

    public double Seconds => Score.Beats * tune.BeatSeconds + tune.Ends;

    /// <summary>
    /// Returns the mix of all parts with their volumes and the reverb. Renders one part after
    /// another, because the sounds of long tunes need a lot of memory.
    /// </summary>
    public StereoSound Play()
    {
        var length = (int)Math.Round(Seconds * StereoSound.Rate);
        var (mix, sent) = (new StereoSound(length), new StereoSound(length));
        foreach (var part in tune.Parts)
        {
            var sound = Play(part);
            sound.Scale(Master.Gain(part.Loudness - 24 - Loudness.Of(sound)));
            sent.Add(sound, part.Room);
            mix.Add(sound);
        }
        mix.Add(Room.Answer(sent, ReverbSeconds));
        if (tune.From > 0) mix.Filter(Biquad.HighPass(tune.From));
        if (tune.To < 20000) mix.Filter(Biquad.LowPass(tune.To));
        return mix;
    }

    StereoSound Play(Part part)
    {
        var sound = new StereoSound((int)Math.Round(Seconds * StereoSound.Rate));
        var instrument = InstrumentList.Take(part.Instrument);
        var hands = new Random(part.Name.Sum(letter => letter));
        var touches = Score.Notes[part].SelectMany(note =>
        {
            var late = (hands.NextDouble() + hands.NextDouble() - 1) * .009;
            return note.Pitches.Select((pitch, voice) => (note, pitch, voice, late, luck: hands.Next()));
        }).ToArray();
        // Synthesize the notes in groups. All notes of a long tune together would need gigabytes.
        var sounds = touches.Chunk(Together).SelectMany(touches => touches.AsParallel().AsOrdered().Select(touch =>
        {
            var (note, pitch, voice, late, luck) = touch;
            var chance = new Random(luck);
            var turn = note.Upward ? note.Pitches.Length - 1 - voice : voice;
            var at = Time(note.Beat) + late + turn * (.011 + .006 * chance.NextDouble());
            var lasts = Time(note.End) - Time(note.Beat) + instrument.LingerSeconds;

            // The more notes a chord has, the softer each of them is.
            var force = note.Force * (1 - .05 * turn) * Math.Pow(note.Pitches.Length, -.3);
            var one = instrument.Play(pitch, force, lasts, chance);
            var other = instrument.Width > 0 ? instrument.Play(pitch, force, lasts, chance) : null;
            return (at, one, other, side: part.Side + instrument.Spread * (pitch - 69) / 12);
        }));
        foreach (var (at, one, other, side) in sounds)
        {
            sound.MixIn(one, at, side - instrument.Width);
            if (other is not null) sound.MixIn(other, at, side + instrument.Width);
        }
        sound.Filter(Biquad.HighPass(instrument.LowestHertz));
        return sound;
    }

    /// <summary>Converts beats to seconds. Swing delays the off-beats, and the tempo varies slightly over about eight bars.</summary>
    public double Time(double beat)
    {
        double whole = Math.Floor(beat), part = beat - whole;
        var swung = whole + (part < .5 ? part * 2 * tune.Swing : tune.Swing + (part - .5) * 2 * (1 - tune.Swing));
        var sways = Math.Max(1, Math.Round(Score.Beats / (tune.BeatsPerBar * 8)));
        var sway = .045 * Math.Sin(2 * Math.PI * beat * sways / Score.Beats);
        return LeadInSeconds + swung * tune.BeatSeconds + sway;
    }
}
