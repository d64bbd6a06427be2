using Casolet.Sounds.Audio;
using Casolet.Sounds.Instruments;
using Casolet.Sounds.Music;
using static Casolet.Sounds.Instruments.InstrumentList;

namespace Casolet.Sounds;

/// <summary>Generates all sound effects of the game. Sounds for rewards only use the notes C, D, E, G and A.</summary>
static class GameSounds
{
    static readonly SoftDrum pop = new() { Start = 1.45, Slide = .012, RingSeconds = .13, Skin = .03 };
    static readonly SoftDrum bubble = new() { Start = .55, Slide = .028, RingSeconds = .15, Skin = 0 };
    static readonly SoftDrum cushion = new() { Start = 1.7, Slide = .016, RingSeconds = .2, Skin = .06 };
    static readonly Rustle tick = new() { CenterHertz = 3400, Sharpness = 1.4, AttackSeconds = .001, DecaySeconds = .005 };
    static readonly Rustle cloth = new() { CenterHertz = 2300, Sharpness = .6, AttackSeconds = .045, DecaySeconds = .035 };
    static readonly Rustle paper = new() { CenterHertz = 4200, Sharpness = .7, AttackSeconds = .008, DecaySeconds = .012 };
    static readonly Rustle leaf = new() { CenterHertz = 3500, Sharpness = .7, AttackSeconds = .014, DecaySeconds = .024 };
    static readonly Rustle air = new() { CenterHertz = 1300, Sharpness = .8, AttackSeconds = .08, DecaySeconds = .05 };

    // The sound of cups and other china when they are put down.
    static readonly Mallet struckPorcelain = new()
    {
        Partials = [new(1, 1, 1), new(2.32, .55, .6), new(4.25, .3, .3), new(6.6, .12, .15)],
        Sustain = .42,
        ContactMilliseconds = .14,
        KnockVolume = .1,
        KnockHertz = 2600,
        LossPerOctave = .2,
    };
    static readonly Mallet struckIron = new()
    {
        Partials = [new(1, 1, 1), new(2.76, .5, .7), new(5.4, .2, .35)],
        Sustain = .9,
        ContactMilliseconds = .22,
        KnockVolume = .08,
        KnockHertz = 1500,
        LossPerOctave = .25,
    };

    public static IReadOnlyDictionary<string, Func<StereoSound>> All { get; } = Single().Concat(CreateSoundsWithVariants()).ToDictionary();

    static IEnumerable<KeyValuePair<string, Func<StereoSound>>> CreateSoundsWithVariants() =>
    [
        // Buttons and windows
        .. CreateVariants("SFX_Common_UI_Button", -30.5, ["g4 c6", "g4 c6", "a4 c6", "a4 b5"], static (hand, notes) =>
            hand.Play(pop, notes[0]).Play(WoodBlock, notes[1], .002, level: .4).Play(tick, "c4", level: .15)),
        .. CreateVariants("SFX_Common_UI_Popup", -21.5, ["g4 c5 g5", "g4 d5 g5", "a4 c5 g5"], static (hand, notes) =>
            hand.Play(air, "c4", level: .25).Play(bubble, "c5", .03, level: .4).Play(Kalimba, string.Join(' ', notes), .03, .055, .5, holds: .3)),
        .. CreateVariants("SFX_Common_UI_InterfaceOff", -23.5, ["g5 c5", "g5 d5", "a5 c5"], static (hand, notes) =>
            hand.Play(Kalimba, string.Join(' ', notes), 0, .06, .4, holds: .1).Play(pop, "c4", .07, level: .4).Play(air, "c4", level: .2)),

        // Sounds for touching and dressing characters
        .. CreateVariants("SFX_Common_UI_Bounce", -25, ["e4 a4 c5 a5", "e4 g4 c5 g5", "d4 g4 a4 a5"], static (hand, notes) =>
            hand.Play(bubble, notes[0]).Play(bubble, notes[1], .085, level: .6).Play(bubble, notes[2], .155, level: .3)
                .Play(Marimba, notes[3], .01, force: .35, level: .4)),
        .. CreateVariants("SFX_P004DressUp_Choose", -25.5, ["a4", "g4", "c5", "e4"], static (hand, notes) =>
            hand.Play(cloth, "c4", level: .5).Play(Kalimba, notes[0], .045, force: .45, holds: .1)),
        .. CreateVariants("SFX_P004DressUp_Particle", -28,
            ["g5 a5 c6 d6 e6", "e5 g5 a5 c6 d6", "c6 d6 e6 g6 a6", "a5 g5 c6 e6 g6"], static (hand, notes) =>
                hand.Play(Harp, string.Join(' ', notes), .06, .04, .4, .6).PlayRandomNotes(Celesta, "e6 g6 a6 c7", 5, .22, .5, .35)),

        // Coins and other rewards
        .. CreateVariants("SFX_Common_UI_GetCoin", -22, ["c6 g6", "d6 g6", "c6 a6"], static (hand, notes) =>
            hand.Play(Celesta, string.Join(' ', notes), 0, .075, .45, holds: .2).Play(tick, "c4", level: .3)),

        // Picking up and putting down furniture: the sound depends on the material
        .. CreateVariants("SFX_P005HomeDecor_Choose", -30, ["g4 g5", "g4 g5", "a4 a5", "f4 f5"], static (hand, notes) =>
            hand.Play(bubble, notes[0]).Play(WoodBlock, notes[1], level: .5).Play(tick, "c4", level: .12)),
        .. CreateVariants("SFX_P005HomeDecor_Put_Wood", -23.5, ["c4 g4", "c4 g4", "d4 a4", "a3 e4"], static (hand, notes) =>
            hand.Play(cushion, "c3", level: .7).Play(Marimba, notes[0], force: .5, level: .6, holds: 0)
                .Play(WoodBlock, notes[1], .003, level: .7).Play(tick, "c4", level: .15)),
        .. CreateVariants("SFX_P005HomeDecor_Put_Cloth", -24.5, ["g3 d4", "g3 d4", "a3 e4", "f3 c4"], static (hand, notes) =>
            hand.Play(cushion, notes[0], level: .8).Play(cloth, "c4", level: .35).Play(pop, notes[1], .05, level: .25)),
        .. CreateVariants("SFX_P005HomeDecor_Put_China", -26.5, ["e6", "d6", "g6", "c6"], static (hand, notes) =>
            hand.Play(cushion, "c4", level: .45).Play(struckPorcelain, notes[0], .004, force: .45, level: .6, holds: .1)
                .Play(struckPorcelain, notes[0], .052, force: .3, level: .22, holds: .1)),
        .. CreateVariants("SFX_P005HomeDecor_Put_Metal", -26, ["g5", "e5", "a5", "d5"], static (hand, notes) =>
            hand.Play(cushion, "g3", level: .6).Play(struckIron, notes[0], .003, force: .4, level: .45, holds: .05).Play(tick, "c4", level: .2)),
        .. CreateVariants("SFX_P005HomeDecor_Put_Leaves", -25, ["c4", "d4", "b3", "e4"], static (hand, notes) =>
            hand.Play(cushion, notes[0], level: .5).Play(leaf, "c4 c4 c4 c4", .005, .035, .7, level: .8, side: -.2)
                .Play(leaf, "c4 c4 c4", .025, .045, .45, level: .6, side: .25)),

        // Sounds for furnishing a friend's room
        .. CreateVariants("SFX_P007MatchTasks_Bubble", -27, ["c5", "d5", "a4"], static (hand, notes) =>
            hand.Play(bubble, notes[0]).Play(tick, "c4", .03, level: .25)),
        .. CreateVariants("SFX_P007MatchTasks_Exhibit", -23.5, ["c5", "d5", "e5", "g5", "a5"], static (hand, notes) =>
            hand.Play(pop, "g4", level: .5).Play(Kalimba, notes[0], .005, force: .5, holds: .2)),
    ];

    static Dictionary<string, Func<StereoSound>> Single() => new()
    {
        // Buttons, windows and the phone
        ["SFX_Common_UI_PhoneOn"] = () => new SoundEffectBuilder(4)
            .Play(Marimba, "c5 e5 a5", 0, .06).Play(Celesta, "a5", .12, level: .35).Finish(-11),
        ["SFX_Common_UI_PhoneOff"] = () => new SoundEffectBuilder(5)
            .Play(Marimba, "a5 e5 c5", 0, .06, .5).Play(pop, "c4", .13, level: .3).Finish(-12),
        ["SFX_Common_UI_SetShopOn"] = () => new SoundEffectBuilder(6).Play(WoodBlock, "g4", level: .4).Play(Celesta, "e6 c6", .05, .13, .5)
            .Play(Celesta, "g6", .31, force: .3, level: .5).Play(cloth, "c4", .08, level: .25).FinishWithLoudness(-20.5),
        ["SFX_Common_UI_SetShopOff"] = () => new SoundEffectBuilder(7).Play(Celesta, "c6 g5", 0, .12, .45).Play(cushion, "c3", .2, level: .7)
            .Play(WoodBlock, "e4", .2, level: .3).Finish(-11),
        ["SFX_Common_UI_TakePhoto"] = () => new SoundEffectBuilder(8).Play(tick, "c4", level: 1.2).Play(WoodBlock, "g5", .004, level: .5)
            .Play(tick, "c4", .085, level: .9).Play(WoodBlock, "c5", .088, level: .4).Play(Celesta, "g6", .15, force: .35, level: .35).Finish(-10),

        // Rewards
        ["SFX_Common_UI_GetExp"] = () => new SoundEffectBuilder(11)
            .Play(Kalimba, "d5 a5", 0, .075).Play(Celesta, "d6", .15, force: .4, level: .5).Finish(-11),
        ["SFX_Common_UI_GetReward"] = () => new SoundEffectBuilder(12).Play(Guitar, "c4 g4 c5", 0, .03, level: .5, holds: 1.2)
            .Play(Kalimba, "g4 c5 e5", .02, .09).Play(Kalimba, "g5", .32, force: .75, holds: 1)
            .Play(Celesta, "c6 e6", .32, .06, .4, .5, 1).Finish(-8),
        ["SFX_Common_UI_NewRoom"] = () => new SoundEffectBuilder(13).Play(WoodBlock, "g4 c5", 0, .09, level: .6).Play(cushion, "g2", .19, level: .6)
            .Play(Guitar, "c3 g3 c4 e4 g4", .28, .035, level: .5, holds: 1.6).Play(Kalimba, "c5 e5 g5", .3, .11)
            .Play(Kalimba, "c6", .66, force: .75, holds: 1.2).PlayRandomNotes(Celesta, "e6 g6 a6 c7", 9, .72, .9, .3).Finish(-7),

        // The sound for switching between two characters on the dress-up page
        ["SFX_P004DressUp_Switch"] = () => new SoundEffectBuilder(15)
            .Play(cloth, "c4", level: .45, side: -.3).Play(WoodBlock, "e5 g5", .05, .08, .55, .7)
            .Play(cloth, "c4", .11, level: .3, side: .3).Finish(-12),
        ["SFX_Common_Particle_DressUp"] = () => new SoundEffectBuilder(17).Play(air, "c4", level: .25)
            .PlayRandomNotes(Celesta, "c6 d6 e6 g6 a6", 12, .03, .8, .6).FinishWithLoudness(-24),

        // Furnishing a room
        ["SFX_P005HomeDecor_Recycle"] = () => new SoundEffectBuilder(21).Play(air, "c4", level: .5).Play(Marimba, "e5 c5 g4", .02, .055, .5, .7, .05)
            .Play(cushion, "c3", .2, level: .7).FinishWithLoudness(-22.5),
        ["SFX_P005HomeDecor_Rv"] = () => new SoundEffectBuilder(22).Play(WoodBlock, "c5", level: .5).Play(Kalimba, "c5 e5 g5", .06, .08)
            .Play(Celesta, "c6", .3, force: .5, level: .7).Finish(-9),
        ["SFX_P005HomeDecor_LampOn"] = () => new SoundEffectBuilder(31)
            .Play(tick, "c4").Play(WoodBlock, "a5", .004, force: .4, level: .5).FinishWithLoudness(-30),
        ["SFX_P005HomeDecor_LampOff"] = () => new SoundEffectBuilder(32)
            .Play(tick, "c4").Play(WoodBlock, "e5", .004, force: .4, level: .5).FinishWithLoudness(-30),
        ["SFX_Common_UI_Delate"] = () => new SoundEffectBuilder(23).Play(cloth, "c4", level: .6, side: -.4)
            .Play(Marimba, "a4 g4 e4 d4 c4", .02, .05, .55, holds: .05)
            .Play(cloth, "c4", .16, level: .5, side: .4).Play(cushion, "c3", .29, level: .8).Finish(-9),

        // Votes in contests
        ["SFX_P006VoteLikes_Vote"] = () => new SoundEffectBuilder(24).Play(cushion, "g3", level: .5).Play(cushion, "c4", .12, level: .45)
            .Play(Kalimba, "e5 g5", .01, .12).Play(Celesta, "c6", .24, force: .45, level: .5).FinishWithLoudness(-21),
        // The sound of a gift box that opens. The game plays the sound of the reward directly after it.
        ["SFX_P006VoteLikes_Gift"] = () => new SoundEffectBuilder(25).Play(paper, "c4 c4", 0, .04, .5, .7).Play(cloth, "c4", .03, level: .4)
            .Play(pop, "g4", .1, level: .7).Play(WoodBlock, "e4", .1, level: .4).FinishWithLoudness(-24),
        ["SFX_P006VoteLikes_Bill"] = () => new SoundEffectBuilder(26).Play(paper, "c4 c4 c4 c4 c4", 0, .028, .6, .9).Play(Kalimba, "g5", .17)
            .Play(Celesta, "d6", .25, force: .4, level: .5).Finish(-10),

        // Tasks in which the player furnishes a friend's room
        ["SFX_P007MatchTasks_Over"] = () => new SoundEffectBuilder(29).Play(WoodBlock, "g4", level: .4).Play(Kalimba, "e5 c6", .03, .1)
            .Play(Celesta, "c6", .13, force: .35, level: .5).Finish(-10),
        ["SFX_P007MatchTasks_Ribbon"] = () => new SoundEffectBuilder(30).Play(cushion, "c3", level: .4)
            .Play(Guitar, "c3 g3 e4 g4 c5", 0, .03, level: .6, holds: .5)
            .Play(Kalimba, "e5 g5 a5", 0, .13).Play(Guitar, "c3 g3 c4 e4 g4 c5", .5, .025, .7, .6, 2)
            .Play(Kalimba, "c6", .5, force: .8, holds: 1.5).Play(Marimba, "c5 e5 g5", .5, .02, .6, .6)
            .PlayRandomNotes(Celesta, "c6 e6 g6 a6 c7", 14, .6, 1.2, .35).Finish(-6.5),
    };

    /// <summary>Creates variants of a sound with the names NAME_1, NAME_2 and so on. All variants are equally loud.</summary>
    /// <param name="loudness">The loudness of the loudest moment, in LUFS.</param>
    /// <param name="notes">One string for each variant, such as "c4 e4 g4".</param>
    /// <param name="play">Plays the notes of one variant.</param>
    static IEnumerable<KeyValuePair<string, Func<StereoSound>>> CreateVariants(string name, double loudness, string[] notes,
        Func<SoundEffectBuilder, string[], SoundEffectBuilder> play) =>
        notes.Select((line, i) => KeyValuePair.Create<string, Func<StereoSound>>($"{name}_{i + 1}",
            () => play(new SoundEffectBuilder(name.Sum(static letter => letter) + i * 97), line.Split(' ')).FinishWithLoudness(loudness)));
}
