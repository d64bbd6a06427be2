namespace Casolet.Ui;

/// <summary>Moves the content of a list up and back down, to show that there are more rows below. Stops when the player scrolls.</summary>
public sealed class ScrollBounceAnim : BaseStagehandBehaviourController
{
    const float LayoutDelaySeconds = .2f;

    public float moveDistance = 100;

    /// <summary>Duration of each movement, up or down, in seconds.</summary>
    public float duration = .6f;

    /// <summary>Easing curve for the list's movement up and back down.</summary>
    public AnimationCurveAsset? customCurve;

    ScrollView? _scrollRect;
    StageObject? _content;
    Vector2 _originalPos;
    Sequence? _sequence;

    public void PlayBounceAnimation()
    {
        if (_scrollRect == null || !_content.Exists())
            return;
        _sequence?.Kill();
        _content.AnchoredPosition = _originalPos;
        _sequence = new Sequence()
            .Append(_content.MoveAnchoredTo(_originalPos + new Vector2(0, moveDistance), duration).With(Ease.Linear))
            .Append(_content.MoveAnchoredTo(_originalPos, duration).With(Ease.Linear))
            .With(customCurve?.curve).OnComplete(static () => Log.Information("动画播放完毕"));
        Object.DelayAction(LayoutDelaySeconds, () => Get<ScrollAdaptorControllerBase>()?.OnMarkDirty());
    }

    protected override void Created()
    {
        _scrollRect = Get<ScrollView>();
        _content = _scrollRect?.Content;
        _originalPos = _content?.AnchoredPosition ?? default;
    }

    protected override void Update()
    {
        if (_scrollRect is { IsDragging: true } or { IsGliding: true })
            _sequence?.Kill();
    }

    protected override void Destroyed() => _sequence?.Kill();
}
