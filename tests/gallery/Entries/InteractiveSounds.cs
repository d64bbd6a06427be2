/*
 * Computes short sound clips from formulas and plays them through a sound project that is written
 * as text. Show makes the clips, reads the containers and events together with the clip names, and
 * hands the result to Opened, which disposes it when the object is destroyed. A draggable ball
 * serves as the place for the sound controls.
 */
using System.Numerics;
using Casolet.Sound;
using Casolet.SoundProjects;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates sounds that react to the user, such as footsteps on different surfaces.</summary>
sealed class InteractiveSounds : Entry
{
    /// <summary>
    /// Names tie this text to the rest: sounds and voice lines use the keys of the clip dictionary,
    /// and the when values of Walk repeat the switches of Ground. Rename them everywhere at once.
    /// </summary>
    const string Containers = """
        Mood    states     Merry  None>Merry=.5 Merry>None=1.5
        Ground  switches   Grass Wood Stone
        Wind    parameter  0..100 start=0 rise=60 fall=90
        World  mixer
          Breeze  sound  loops Wind:volume=-30..0 Wind:pitch=-.4..0 Wind:lowpass=70..0
          Walk  switch  follows=Ground start=Grass continue
            OnGrass  sound  loops when=Grass lowpass=45 volume=-6
            OnWood   sound  loops when=Wood  pitch=.7
            OnStone  sound  loops when=Stone highpass=20
          Song  sequence  continue loops  Mood.Merry:pitch=.25
            Tweet  sound    place=1..9 spread=20
            Trill  sound    place=1..9 spread=20
            Rest   silence  length=.6
          Greeting  voice  English=Hello German=Hallo
        """;

    /// <summary>
    /// Each line starts with an event name, followed by actions on containers or states declared
    /// above.
    /// </summary>
    const string Events = """
        Wind   play Breeze over 1
        Calm   stop Breeze over 1
        Walk   play Walk
        Stand  break Walk, stop Walk over .1
        Bird   play Song
        Hush   stop Song over .2
        Greet  play Greeting unless Greeting 0
        Merry  state Mood Merry, state Mood None after 4
        """;

    public override void Show(StageObject root)
    {
        // The loudness of Breeze swells with a period of 3 seconds, the length of the clip, so it
        // ends at the level where it began and can loop.
        Dictionary<string, SoundClip> clips = new()
        {
            ["Breeze"] = Make(3, static (time, chance) => (chance.NextDouble() - .5) * (.5 + .3 * Math.Sin(Math.Tau * time / 3)) * .5),
            ["OnGrass"] = Step(.05, .5),
            ["OnWood"] = Step(.02, .6),
            ["OnStone"] = Step(.008, .7),
            ["Tweet"] = Make(.25, static (time, _) => .3 * Math.Sin(Math.Tau * (2600 + 5200 * time) * time) * Math.Sin(Math.PI * time / .25)),
            ["Trill"] = Make(.5, static (time, _) =>
                .3 * Math.Sin(Math.Tau * 3100 * time + 8 * Math.Sin(Math.Tau * 18 * time)) * Math.Sin(Math.PI * time / .5)),
            ["Hello"] = CreatePitchGlide(220, 330),
            ["Hallo"] = CreatePitchGlide(330, 220),
        };
        var project = SoundProject.Read(new("containers", Containers), new("events", Events), clips.Keys.ToHashSet());
        // Opened takes ownership of the preview and ends it together with this entry.
        root.Add<Opened>().Project = new(project.Assets, clips);
        var bird = new StageObject("bird", root) { LocalPosition = new Vector3(-2.6f, -3.4f, 0) };
        bird.Add<SpriteRenderer>().Sprite = Pictures.Ball(Color.Parse("#F3C65B"), 150);
        bird.Add<CircleCollider2D>().Radius = .75f;
        bird.Add<Draggable>();
        root.Add<SoundControls>().Place = bird;
    }

    /// <summary>
    /// A burst of noise at the start and a weaker one at .25 seconds, like heel and toe. The last
    /// factor silences the second burst before its time, as the absolute value would otherwise let
    /// it swell up early. With fall .05, the first burst has faded to about .007 when the second
    /// starts at .6.
    /// </summary>
    static SoundClip Step(double fall, double strength) =>
        Make(.5, (time, chance) => (chance.NextDouble() - .5) * strength
            * (Math.Exp(-time / fall) + .6 * Math.Exp(-Math.Abs(time - .25) / fall) * (time < .25 ? 0 : 1)));

    /// <summary>
    /// Adds eight partials, each weaker in proportion to its number, for a voice-like tone. The
    /// half sine around them starts and ends at zero, which avoids clicks.
    /// </summary>
    static SoundClip CreatePitchGlide(double from, double to) =>
        Make(.6, (time, _) => .2 * Math.Sin(Math.PI * time / .6)
            * Enumerable.Range(1, 8).Sum(partial => Math.Sin(Math.Tau * partial * (from + (to - from) * time) * time) / partial));

    /// <summary>
    /// The fixed seed gives the same noise on every run. Waves must stay between -1 and 1 to fit
    /// into a short.
    /// </summary>
    static SoundClip Make(double seconds, Func<double, Random, double> wave)
    {
        var chance = new Random(1);
        return new([.. Enumerable.Range(0, (int)(seconds * Mixer.SampleRate))
            .Select(i => (short)(wave((double)i / Mixer.SampleRate, chance) * short.MaxValue))], 1, Mixer.SampleRate);
    }
}

/// <summary>Restores the sounds of the game when the user leaves this demo.</summary>
sealed class Opened : Component
{
    public SoundProjectPreview? Project { get; set; }

    protected override void Destroyed() => Project?.Dispose();
}

/// <summary>
/// Follows the pointer in the plane of the screen but keeps its own depth.
/// </summary>
sealed class Draggable : Component, IPointerDrag
{
    public void OnDrag(PointerEvent e) => Object.Position = Camera.Main!.ScreenToWorld(e.Position) with { Z = Object.Position.Z };
}
