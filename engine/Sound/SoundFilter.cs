namespace Casolet.Engine;

/// <summary>Filters all sources on the same object while it is enabled.</summary>
public abstract class SoundFilter : Component
{
    /// <summary>In hertz, from 10 to 22000.</summary>
    public float Cutoff { get; set => field = float.IsNaN(value) ? field : Math.Clamp(value, PassFilter.Lowest, PassFilter.Highest); }
}

/// <summary>Takes away the high tones, as a wall does.</summary>
public sealed class LowPassFilter : SoundFilter
{
    public LowPassFilter() => Cutoff = PassFilter.Highest;
}

/// <summary>Takes away the low tones, as a small radio does.</summary>
public sealed class HighPassFilter : SoundFilter
{
    public HighPassFilter() => Cutoff = PassFilter.Lowest;
}
