/*
 * Plays a looping melody on five plucked tones, scheduled on the audio clock instead of frame by
 * frame. Show synthesizes one clip per tone, gives each key its own pan and filters, and hands the
 * sources to the Tune component on a page-sized pad. Tune's Update queues the notes that fall due
 * soon, while pointer input on the pad sets the filters and volume of the same sources. Keys and
 * Shown must be filled before the first Update, which reads both.
 */
using System.Numerics;

namespace Casolet.Gallery.Entries;

/// <summary>
/// Demonstrates a melody with sample-accurate timing. Dragging to the left applies a low-pass filter,
/// and to the right a high-pass filter. Dragging up and down changes the volume.
/// </summary>
sealed class Sounds : Entry
{
    public override void Show(StageObject root)
    {
        var canvas = UiBuilder.Canvas(root);
        UiBuilder.Text(canvas, "muffled  ←  drag  →  thin", 0, -700, 900, 70, 44);
        var pad = UiBuilder.AddRectangle(canvas, 0, 0, 1080, 1920, "#FFFFFF01").Object;
        var tune = pad.Add<Tune>();
        tune.Shown = UiBuilder.Text(canvas, "", 0, -790, 1000, 60, 34, "#9A6B64");
        string[] colors = ["#EF9BAA", "#F3C65B", "#86C7B5", "#8FB8E8", "#C4B0EC"];
        double[] tones = [261.63, 293.66, 329.63, 392, 440];
        for (var i = 0; i < tones.Length; i++)
        {
            var key = new StageObject("key", root) { LocalPosition = new Vector3(i * 2 - 4, i * .4f - 1, 0) };
            key.Add<SpriteRenderer>().Sprite = Pictures.Ball(Color.Parse(colors[i]), 170);
            var source = key.Add<SoundSource>();
            source.Clip = CreatePluckedTone(tones[i]);
            source.Pan = i * .4f - .8f;
            key.Add<LowPassFilter>();
            key.Add<HighPassFilter>();
            tune.Keys.Add(source);
        }
    }

    static SoundClip CreatePluckedTone(double tone)
    {
        var samples = new short[Mixer.SampleRate * 2];
        for (var i = 0; i < samples.Length; i++)
        {
            var time = (double)i / Mixer.SampleRate;
            var sum = 0.0;
            // Higher partials start quieter and fade faster: the decay rate is 3.5 for the first
            // and 14 for the eighth.
            for (var partial = 1; partial < 9; partial++)
                sum += Math.Sin(Math.Tau * tone * partial * time) * Math.Exp(-time * (2 + partial * 1.5)) / partial;
            // The ramp reaches full level after 2.5 ms, which avoids a click at the start. The
            // partials add up to less than 2.72, so the peak stays below 19,100 and fits a short.
            samples[i] = (short)(sum * Math.Min(1, time * 400) * 7000);
        }
        return new SoundClip(samples, 1, Mixer.SampleRate);
    }
}

sealed class Tune : UpdatableComponent, IPointerDrag, IPointerDown
{
    const double BeatSeconds = 0.25;
    /// <summary>
    /// One character lasts half a beat, 0.125 s. A digit is an index into Keys, and a dot is a
    /// rest.
    /// </summary>
    const string Notes = "0.2.4.3.2.1.0.1.2.1.0...0.2.4.3.4.3.2.1.0.2.1.0...";

    double next = Mixer.Time + 0.3;
    int note;

    public List<SoundSource> Keys { get; } = [];
    public Text? Shown { get; set; }

    protected override void Update()
    {
        // Schedule the notes 0.1 s ahead, so that a slow frame doesn't delay them.
        for (; next < Mixer.Time + 0.1; next += BeatSeconds / 2, note++)
        {
            // Continue still runs the loop's step, so a rest takes up its time.
            if (Notes[note % Notes.Length] is not (>= '0' and <= '4' and var name))
                continue;
            var key = Keys[name - '0'];
            key.PlayAt(next);
            key.Object.LocalScale = Vector3.One;
            // The bounce waits until the note sounds. Max covers a note that is already late after
            // a slow frame.
            key.Object.ScaleTo(1.3f, BeatSeconds / 2).After(Math.Max(0, next - Mixer.Time)).With(Ease.OutQuad).Loops(2, Looping.BackAndForth);
        }
        var (low, high) = (Keys[0].Get<LowPassFilter>()!.Cutoff, Keys[0].Get<HighPassFilter>()!.Cutoff);
        Shown!.Value = $"audio clock {Mixer.Time:0.0} s · low-pass {low:0} Hz · high-pass {high:0} Hz";
    }

    public void OnPointerDown(PointerEvent e) => OnDrag(e);

    public void OnDrag(PointerEvent e)
    {
        // Maps the left edge to -1, the center to 0 and the right edge to 1.
        var side = e.Position.X / GameScreen.Width * 2 - 1;
        foreach (var key in Keys)
        {
            // Falls from 22000 Hz at the center to 2200 Hz halfway left and 220 Hz at the left
            // edge; the right half leaves it open.
            key.Get<LowPassFilter>()!.Cutoff = 22000 * MathF.Pow(0.01f, Math.Max(0, -side));
            // Rises from 10 Hz at the center to 200 Hz halfway right and 4000 Hz at the right
            // edge.
            key.Get<HighPassFilter>()!.Cutoff = 10 * MathF.Pow(400, Math.Max(0, side));
            key.Volume = e.Position.Y / GameScreen.Height;
        }
    }
}
