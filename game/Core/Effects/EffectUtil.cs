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
