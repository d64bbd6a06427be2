using Casolet.Sounds.Audio;
using Casolet.Sounds.Instruments;

namespace Casolet.Sounds.Music;

/// <summary>A short sound, put together from touches of the same instruments that play the music.</summary>
sealed class Sketch(int seed)
{
    readonly Tape dry = new(Tape.Rate * 6), sent = new(Tape.Rate * 6);
    readonly Random chance = new(seed);

    /// <summary>Plays notes such as "g5 c6" one after the other, a step apart; all at once when the step is nought.</summary>
    public Sketch Play(Instrument instrument, string notes, double at = 0, double step = 0, double force = .6, double level = 1,
        double holds = .5, double side = 0, double room = .25)
    {
        foreach (var note in notes.Split(' '))
        {
            var sound = instrument.Play(Pitch(note), force * (.95 + .1 * chance.NextDouble()), holds, chance);
            dry.Lay(sound, at + .002, side, level);
            sent.Lay(sound, at + .002, side, level * room);
            at += step * (.97 + .06 * chance.NextDouble());
        }
        return this;
    }

    /// <summary>Scatters high notes like glitter, thick at first, then thinner and softer.</summary>
    public Sketch Glitter(Instrument instrument, string notes, int count, double at, double seconds, double level)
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

    public Tape Finish(double peakDecibels)
    {
        dry.Add(Room.Answer(sent, .7));
        return Master.Effect(dry, peakDecibels);
    }

    /// <param name="loudness">In LUFS, at the loudest moment.</param>
    public Tape FinishAt(double loudness)
    {
        var tape = Finish(-12);
        tape.Scale(Master.Gain(loudness - Loudness.OfMoment(tape)));
        return tape;
    }

    static double Pitch(string note) => Chord.Root(note[..1]) + 12 * (note[1] - '0' + 1);
}
