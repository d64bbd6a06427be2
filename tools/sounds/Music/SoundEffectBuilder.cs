using Casolet.Sounds.Audio;
using Casolet.Sounds.Instruments;

namespace Casolet.Sounds.Music;

/// <summary>Builds a short sound effect from notes of the instruments that also play the music.</summary>
sealed class SoundEffectBuilder(int seed)
{
    readonly StereoSound drySound = new(StereoSound.Rate * 6), sent = new(StereoSound.Rate * 6);
    readonly Random chance = new(seed);

    /// <summary>Plays notes such as "g5 c6" at intervals of <paramref name="step"/> seconds. If that is 0, they start simultaneously.</summary>
    public SoundEffectBuilder Play(Instrument instrument, string notes, double at = 0, double step = 0, double force = .6, double level = 1,
        double holds = .5, double side = 0, double room = .25)
    {
        foreach (var note in notes.Split(' '))
        {
            var sound = instrument.Play(Pitch(note), force * (.95 + .1 * chance.NextDouble()), holds, chance);
            drySound.MixIn(sound, at + .002, side, level);
            sent.MixIn(sound, at + .002, side, level * room);
            at += step * (.97 + .06 * chance.NextDouble());
        }
        return this;
    }

    /// <summary>Plays random notes from a list, like glitter: dense at first, then sparser and softer.</summary>
    public SoundEffectBuilder PlayRandomNotes(Instrument instrument, string notes, int count, double at, double seconds, double level)
    {
        var choice = notes.Split(' ');
        for (var i = 0; i < count; i++)
        {
            var part = (double)i / count;
            Play(instrument, choice[(i * 3 + chance.Next(2)) % choice.Length], at + seconds * part * (.6 + .4 * part), force: .5 - .25 * part,
                level: level * (1 - .6 * part), side: chance.NextDouble() * 1.2 - .6, room: .5);
        }
        return this;
    }

    public StereoSound Finish(double peakDecibels)
    {
        drySound.Add(Room.Answer(sent, .7));
        return Master.Effect(drySound, peakDecibels);
    }

    /// <param name="loudness">The loudest moment of the sound gets this loudness, in LUFS.</param>
    public StereoSound FinishWithLoudness(double loudness)
    {
        var sound = Finish(-12);
        sound.Scale(Master.Gain(loudness - Loudness.MeasureLoudestMoment(sound)));
        return sound;
    }

    static double Pitch(string note) => Chord.Root(note[..1]) + 12 * (note[1] - '0' + 1);
}
