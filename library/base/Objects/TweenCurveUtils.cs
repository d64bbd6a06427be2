namespace Casolet.Base;

/// <summary>Finds the built-in animation curves by name.</summary>
public static class TweenCurveUtils
{
    static Curve[] _curveAssets = [];

    public static Curve[] CurveAssets =>
        _curveAssets.Length > 0 ? _curveAssets : _curveAssets = Resources.LoadAll<Curve>("AnimationCurves").ToArray();

    public static Curve? Get(string name) => Array.Find(CurveAssets, curve => curve.Name == name);

    public static Curve? GetCurve(string name) => Get(name);
}
