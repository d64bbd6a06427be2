namespace Casolet.Ui;

/// <summary>Makes the rows of a list slide in one after another.</summary>
public sealed class ScrollContentAnimator : BaseStagehandBehaviourController
{
    public ScrollView? scrollRect;
    public float offsetX = 200;
    public float delayBetweenItems = .1f;
    public float animationDuration = .35f;
    public bool autoPlay = true;

    Routine? _stepwork;

    /// <summary>Starts the animation in the next frame, when the rows have been laid out.</summary>
    public void PlayAnimation(Action? callFun) => _stepwork = Run(WaitAndPlay(callFun));

    public void PlayAnimationImmediately(Action? callFun)
    {
        if (scrollRect?.Content is not { } content)
            return;
        if (content.Children.Count == 0)
        {
            callFun?.Invoke();
            return;
        }
        SetLayoutEnabled(content, isOn: false);
        Motion? last = null;
        for (var i = 0; i < content.Children.Count; i++)
        {
            var row = content.Children[i];
            var (rest, delay) = (row.LocalPosition, delayBetweenItems * i);
            row.LocalPosition = rest + new Vector3(offsetX, 0, 0);
            row.MoveLocalTo(rest, animationDuration).With(Ease.OutQuad).After(delay);
            var look = row.GetOrAdd<CanvasGroup>();
            look.Alpha = 0;
            last = look.FadeTo(1, animationDuration).With(Ease.InQuad).After(delay).Of(row);
            row.DoKillWhenStageObjectDestroyed();
        }
        last!.OnComplete(() =>
        {
            if (!content.Exists())
                return;
            SetLayoutEnabled(content, isOn: true);
            callFun?.Invoke();
        });
    }

    protected override void Start()
    {
        if (autoPlay)
            PlayAnimation(null);
    }

    protected override void Disabled() => _stepwork?.Stop();

    IEnumerator WaitAndPlay(Action? callFun)
    {
        yield return null;
        PlayAnimationImmediately(callFun);
    }

    static void SetLayoutEnabled(StageObject content, bool isOn)
    {
        content.Get<LayoutGroup>()?.IsEnabled = isOn;
        content.Get<SizeFitter>()?.IsEnabled = isOn;
    }
}
