using System.Numerics;

namespace Casolet.Core;

/// <summary>Endless animations, such as pulsing buttons and rotating rays.</summary>
public static class EffectUtil
{
    /// <summary>Makes an object pulse until <see cref="StopBreathAction"/> is called.</summary>
    /// <param name="power">Factor by which the object grows.</param>
    /// <param name="time">Seconds until the object has reached its full size.</param>
    public static void PlayBreathAction(StageObject? node, float power = 1.1f, float time = 1, string curveName = "Animations/Curves/Huxi.asset")
    {
        if (!node.Exists() || ResourceUtil.LoadAsset<AnimationCurveAsset>(curveName) is not { } curve)
            return;
        if (!node.ContainsSavedLocalScale())
            node.SaveCurrentLocalScale();
        Motions.Kill(GetBreathMotionId(node));
        Motions.Kill(Extensions.Id(node));
        node.LocalScale = node.GetSavedLocalScale();
        node.ScaleTo(node.LocalScale * power, time).With(curve.curve).Named(GetBreathMotionId(node)).Loops(Motion.Endless, Looping.BackAndForth);
        node.DoKillWhenStageObjectDestroyed();
    }

    /// <summary>Stops the pulsing. The object keeps its current scale, so the caller has to reset it.</summary>
    public static void StopBreathAction(StageObject? obj)
    {
        if (obj.Exists())
            Motions.Kill(GetBreathMotionId(obj));
    }

    public static void PlayDotAnim(StageObject? go, int shakeTime = 4, float delayTime = .5f)
    {
        if (!go.Exists())
            return;
        var id = $"[new_dot_rotate]{go.GetHashCode()}";
        Motions.Kill(id);
        new Sequence()
            .Append(go.PunchRotation(new Vector3(0, 0, 15), 1.2, shakeTime)).AppendInterval(delayTime).Loops(Motion.Endless)
            .Named(id).OnKill(() =>
            {
                if (go.Exists())
                    go.LocalEuler = Vector3.Zero;
            });
        go.DoKillWhenStageObjectDestroyed(id);
    }

    /// <summary>Slowly rotates rays of light, such as those behind a reward in a popup.</summary>
    public static void RotateLightRays(StageObject? rays)
    {
        if (!rays.Exists())
            return;
        rays.RotateBy(new Vector3(0, 0, -360), 5).With(Ease.Linear).Loops(Motion.Endless);
        rays.DoKillWhenStageObjectDestroyed();
    }

    static string GetBreathMotionId(StageObject node) => $"{node.GetHashCode()}[PlayBreathAction]";
}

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
