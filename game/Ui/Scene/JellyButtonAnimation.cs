namespace Casolet.Ui;

/// <summary>Makes a tapped object wobble.</summary>
public sealed class JellyButtonAnimation : Component
{
    public StageObject? targetTransform;
    public float punchScale = .2f;
    public float duration = .5f;
    public int vibrato = 2;
    public float elasticity = .5f;

    public void PlayJellyAnimation(Action? callFun)
    {
        targetTransform ??= Object;
        Motions.KillAllOf(targetTransform);
        if (!targetTransform.ContainsSavedLocalScale())
            targetTransform.SaveCurrentLocalScale();
        targetTransform.LocalScale = targetTransform.GetSavedLocalScale();
        targetTransform.PunchScale(new Vector3(-punchScale, punchScale, 0), duration, vibrato, elasticity)
            .With(Ease.OutElastic).OnComplete(() =>
            {
                Log.Information("动画播放完毕");
                callFun?.Invoke();
            });
    }

    protected override void Destroyed()
    {
        if (targetTransform.Exists())
            Motions.KillAllOf(targetTransform);
    }
}
