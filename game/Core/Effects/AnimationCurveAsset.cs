using Casolet.Engine;

namespace Casolet.Core;

/// <summary>A curve that designers draw, for motions of the same kind.</summary>
public sealed class AnimationCurveAsset : DataAsset
{
    public CurveKey[] keys = [];

    Curve? made;

    [NotWired]
    public Curve curve => made ??= new Curve(keys);

    /// <summary>The straight line for one that is missing.</summary>
    public static Curve Load(string path) => ResourceUtil.LoadAsset<AnimationCurveAsset>(path)?.curve ?? new Curve();
}
