namespace Casolet.Sounds.Instruments;

/// <summary>All instruments, by the names that tunes use.</summary>
static class InstrumentList
{
    public static readonly Mallet Kalimba = new()
    {
        LingerSeconds = .7,
        Spread = .3,
        Partials = [new(1, 1, 1), new(2, .2, .45), new(3.01, .08, .3), new(5.9, .3, .14), new(10.4, .12, .06)],
        Sustain = 2.1,
        ContactMilliseconds = .2,
        KnockVolume = .09,
        KnockHertz = 2200,
        Body = .16,
        BodyHertz = 196,
    };
    public static readonly Mallet Marimba = new()
    {
        LingerSeconds = .7,
        Spread = .3,
        Partials = [new(1, 1, 1), new(2, .07, .5), new(3.98, .55, .3), new(9.6, .3, .1)],
        Sustain = 1.15,
        ContactMilliseconds = .34,
        KnockVolume = .1,
        KnockHertz = 900,
        Body = .08,
        BodyHertz = 180,
    };
    public static readonly Mallet Celesta = new()
    {
        LingerSeconds = .5,
        Spread = .3,
        Partials = [new(1, 1, 1), new(2, .2, .7), new(2.76, .06, .3), new(4.04, .25, .35), new(7.1, .1, .12)],
        Sustain = 2.8,
        ContactMilliseconds = .22,
        KnockVolume = .035,
        KnockHertz = 1200,
        LossPerOctave = .3,
    };
    public static readonly Mallet Vibraphone = new()
    {
        LingerSeconds = .3,
        Spread = .3,
        Partials = [new(1, 1, 1), new(2, .08, .7), new(4.0, .4, .35), new(10.1, .2, .1)],
        Sustain = 4.5,
        ContactMilliseconds = .36,
        KnockVolume = .04,
        KnockHertz = 700,
        TremoloDepth = .28,
        LossPerOctave = .3,
    };
    public static readonly Mallet WoodBlock = new()
    {
        Partials = [new(1, 1, 1), new(1.52, .5, .7), new(2.63, .22, .4)],
        Sustain = .13,
        ContactMilliseconds = .4,
        KnockVolume = .1,
        KnockHertz = 1300,
        LossPerOctave = .2,
    };
    public static readonly PluckedString Guitar = new()
    {
        Sustain = 3.6,
        TrebleSustain = .5,
        PluckPoint = .21,
        PluckCutoffHertz = 3300,
        Body = [new(104, 7, .8), new(207, 9, .7), new(392, 6, .45), new(720, 3, .2)],
    };
    public static readonly PluckedString Ukulele = new()
    {
        Sustain = 1.5,
        TrebleSustain = .36,
        PluckPoint = .28,
        PluckCutoffHertz = 3800,
        Noise = .1,
        Damping = .07,
        Body = [new(262, 6, .8), new(415, 6, .6), new(690, 4, .4), new(1250, 2, .25)],
    };
    public static readonly PluckedString Harp = new()
    {
        Spread = .4,
        Sustain = 5,
        TrebleSustain = .6,
        PluckPoint = .38,
        PluckCutoffHertz = 2400,
        Noise = .03,
        Damping = .5,
        Body = [new(180, 4, .4), new(350, 4, .4)],
    };
    public static readonly PluckedString Bass = new()
    {
        LowestHertz = 38,
        Sustain = 2.6,
        TrebleSustain = .09,
        PluckPoint = .3,
        PluckCutoffHertz = 900,
        Noise = .03,
        Attack = .007,
        Damping = .09,
        Body = [new(98, 3, .5), new(190, 4, .5)],
    };
    public static readonly FeltPiano Piano = new() { Width = .45, Spread = .15 };
    public static readonly WarmPad Pad = new() { Width = .8 };
    public static readonly WarmPad Conch = new() { Width = .3, Attack = .25, Release = .2, CutoffHertz = 500, BreathNoiseVolume = .5 };
    public static readonly WarmPad Synth = new() { Width = .25, Attack = .012, Release = .07, CutoffHertz = 1100 };
    public static readonly Rustle Waves = new() { CenterHertz = 620, Sharpness = .5, AttackSeconds = 1.5, DecaySeconds = .8 };
    public static readonly Rustle Dust = new() { CenterHertz = 1900, Sharpness = 1, AttackSeconds = .0006, DecaySeconds = .002 };
    public static readonly Rustle Shaker = new() { CenterHertz = 5600, Sharpness = 1.1, AttackSeconds = .014, DecaySeconds = .022 };
    public static readonly Rustle Brush = new() { CenterHertz = 2600, Sharpness = .7, AttackSeconds = .03, DecaySeconds = .05 };
    public static readonly SoftDrum Drum = new() { LowestHertz = 38, Start = 1.7, Slide = .018, RingSeconds = .38, Skin = .06 };

    static readonly Dictionary<string, Instrument> names = new()
    {
        ["kalimba"] = Kalimba,
        ["marimba"] = Marimba,
        ["celesta"] = Celesta,
        ["vibes"] = Vibraphone,
        ["woodblock"] = WoodBlock,
        ["guitar"] = Guitar,
        ["ukulele"] = Ukulele,
        ["harp"] = Harp,
        ["bass"] = Bass,
        ["piano"] = Piano,
        ["pad"] = Pad,
        ["conch"] = Conch,
        ["shaker"] = Shaker,
        ["brush"] = Brush,
        ["drum"] = Drum,
        ["synth"] = Synth,
        ["waves"] = Waves,
        ["dust"] = Dust,
    };

    public static Instrument Take(string name) => names.TryGetValue(name, out var found) ? found
        : throw new FormatException($"There is no instrument called {name}; there are {string.Join(", ", names.Keys)}.");
}
