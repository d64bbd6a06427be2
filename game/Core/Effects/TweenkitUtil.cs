namespace Casolet.Core;

public static class TweenkitUtil
{
    /// <summary>Calls an action after a delay in seconds. The id can be used to cancel the call. If the id is empty, a random one is used.</summary>
    public static Sequence DelayCall(float time, Action? action, string id = "") =>
        new Sequence().AppendInterval(time).AppendCallback(() => action?.Invoke())
            .Named(id.Length > 0 ? id : $"{Random.Shared.Next(100000, 999999)}");

    /// <summary>Stretches an object, squashes it, and then restores its normal size.</summary>
    /// <param name="t">Duration of each of these three steps, in seconds.</param>
    public static Sequence PlayQ(StageObject obj, float t = .2f, float power = .2f)
    {
        if (obj.ContainsSavedLocalScale())
            obj.LocalScale = obj.GetSavedLocalScale();
        else
            obj.SaveCurrentLocalScale();
        return Squash(obj, obj.LocalScale, t, power, power);
    }

    /// <summary>Squashes and stretches an object once. At the end, it has the given scale. A mirrored object stays mirrored.</summary>
    public static void PlayQ1(StageObject obj, Vector3 originScale, float t = .2f, float power = .2f) =>
        Squash(obj, originScale, t, originScale.X <= 0 ? -power : power, power);

    static Sequence Squash(StageObject obj, Vector3 rest, float t, float wide, float high)
    {
        var id = $"{obj.GetHashCode()}PlayQ";
        Motions.Kill(id);
        var sequence = new Sequence();
        foreach (var (x, y) in new[] { (rest.X - wide, rest.Y + high), (rest.X + wide, rest.Y - high), (rest.X, rest.Y) })
            sequence.Append(obj.ScaleXTo(x, t)).Join(obj.ScaleYTo(y, t));
        obj.DoKillWhenStageObjectDestroyed(id);
        return sequence.With(Ease.OutBack).Named(id).Of(obj);
    }
}
