namespace Casolet.Core;

public sealed class AnimationCurveAsset : DataAsset
{
    public CurveKey[] keys = [];

    Curve? made;

    [DataIgnore]
    public Curve curve => made ??= new Curve(keys);

    /// <summary>Loads a curve. Returns a straight line if the asset is missing.</summary>
    public static Curve Load(string path) => ResourceUtil.LoadAsset<AnimationCurveAsset>(path)?.curve ?? new Curve();
}
