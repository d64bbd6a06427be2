namespace Casolet.Engine;

/// <summary>Base class of audio filters. They affect all sound sources on the same object while they are enabled.</summary>
public abstract class SoundFilter : Component
{
    /// <summary>Cutoff frequency in hertz, from 10 to 22000.</summary>
    public float Cutoff { get; set => field = float.IsNaN(value) ? field : Math.Clamp(value, AudioFilter.MinCutoff, AudioFilter.MaxCutoff); }
}

/// <summary>Removes high frequencies, as if the sound came through a wall.</summary>
public sealed class LowPassFilter : SoundFilter
{
    public LowPassFilter() => Cutoff = AudioFilter.MaxCutoff;
}

/// <summary>Removes low frequencies, as if the sound came from a small radio.</summary>
public sealed class HighPassFilter : SoundFilter
{
    public HighPassFilter() => Cutoff = AudioFilter.MinCutoff;
}
