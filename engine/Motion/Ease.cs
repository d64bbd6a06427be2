namespace Casolet.Engine;

/// <summary>
/// Easing functions. <see cref="Unset"/> means <see cref="OutQuad"/> for a tween and <see cref="Linear"/> for a sequence.
/// <see cref="Easing.Evaluate"/> depends on the order of the members.
/// </summary>
public enum Ease
{
    Unset, Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InElastic, OutElastic, InOutElastic,
    InBack, OutBack, InOutBack,
    InBounce, OutBounce, InOutBounce,
}

public static class Easing
{
    public const float DefaultOvershoot = 1.70158f;

    /// <summary>Returns the eased progress for a linear progress from 0 to 1. Back and elastic functions also return values outside 0 to 1.</summary>
    /// <param name="overshoot">How far the back functions overshoot, and the amplitude of the elastic functions.</param>
    /// <param name="period">The length of one elastic oscillation, as a fraction of the duration; 0 for the default.</param>
    public static float Evaluate(Ease kind, float t, float overshoot = DefaultOvershoot, float period = 0) => kind switch
    {
        Ease.Linear => t,
        Ease.InSine => 1 - MathF.Cos(t * MathF.PI / 2),
        Ease.OutSine => MathF.Sin(t * MathF.PI / 2),
        Ease.InOutSine => (1 - MathF.Cos(t * MathF.PI)) / 2,
        Ease.InQuad => t * t,
        Ease.InCubic => t * t * t,
        Ease.InQuart => t * t * t * t,
        Ease.InQuint => t * t * t * t * t,
        Ease.InExpo => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1)),
        Ease.InCirc => 1 - MathF.Sqrt(Math.Max(0, 1 - t * t)),
        Ease.InElastic => 1 - OutElastic(1 - t, overshoot, period == 0 ? 0.3f : period),
        Ease.OutElastic => OutElastic(t, overshoot, period == 0 ? 0.3f : period),
        Ease.InBack => t * t * ((overshoot + 1) * t - overshoot),
        Ease.InBounce => 1 - EvaluateOutBounce(1 - t),
        Ease.OutBounce => EvaluateOutBounce(t),
        Ease.InOutElastic => EvaluateInOut(Ease.InElastic, t, overshoot, period == 0 ? 0.45f : period),
        Ease.InOutBack => EvaluateInOut(Ease.InBack, t, overshoot * 1.525f, period),
        Ease.InOutQuad or Ease.InOutCubic or Ease.InOutQuart or Ease.InOutQuint or Ease.InOutExpo or Ease.InOutCirc or Ease.InOutBounce =>
            EvaluateInOut(kind - 2, t, overshoot, period),
        Ease.OutCubic or Ease.OutQuart or Ease.OutQuint or Ease.OutExpo or Ease.OutCirc or Ease.OutBack =>
            1 - Evaluate(kind - 1, 1 - t, overshoot, period),
        _ => t * (2 - t),
    };

    static float EvaluateInOut(Ease into, float t, float overshoot, float period) => t < 0.5f
        ? Evaluate(into, t * 2, overshoot, period) / 2
        : 1 - Evaluate(into, 2 - t * 2, overshoot, period) / 2;

    static float OutElastic(float t, float height, float period)
    {
        if (t is <= 0 or >= 1)
            return Math.Clamp(t, 0, 1);
        height = Math.Max(1, height == DefaultOvershoot ? 1 : height);
        var shift = period / MathF.Tau * MathF.Asin(1 / height);
        return height * MathF.Pow(2, -10 * t) * MathF.Sin((t - shift) * MathF.Tau / period) + 1;
    }

    static float EvaluateOutBounce(float t) => t switch
    {
        < 1 / 2.75f => 7.5625f * t * t,
        < 2 / 2.75f => 7.5625f * (t -= 1.5f / 2.75f) * t + 0.75f,
        < 2.5f / 2.75f => 7.5625f * (t -= 2.25f / 2.75f) * t + 0.9375f,
        _ => 7.5625f * (t -= 2.625f / 2.75f) * t + 0.984375f,
    };
}
