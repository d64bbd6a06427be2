namespace Casolet.Ui;

/// <summary>Two rings that spread and fade repeatedly, one a little later than the other.</summary>
public sealed class CirclePulseAnimation : UpdatableComponent
{
    public Image? outerCircle1;
    public Image? outerCircle2;
    public float scaleFrom = .8f;
    public float scaleTo = 1.5f;
    public float fadeFrom = 1;
    public float fadeTo;
    public float duration = 1;
    public float delayBetweenCircles = .2f;
    public float loopDelay = .5f;

    Sequence? running;

    protected override void Start()
    {
        foreach (var circle in (Image?[])[outerCircle1, outerCircle2])
            circle?.Object.SetActive(false);
        running = new Sequence()
            .Append(Spread(outerCircle1, 0)).Join(Spread(outerCircle2, delayBetweenCircles))
            .AppendInterval(loopDelay).Loops(Motion.Endless).Of(Object);
    }

    protected override void Destroyed() => running?.Kill();

    Sequence Spread(Image? circle, float delay)
    {
        var part = new Sequence();
        if (!circle.Exists())
            return part;
        return part.AppendInterval(delay)
            .AppendCallback(() => (circle.Color, circle.Object.LocalScale) = (circle.Color.WithAlpha(fadeFrom), new Vector3(scaleFrom, scaleFrom, 1)))
            .AppendCallback(() => circle.Object.SetActive(true))
            .Append(circle.Object.ScaleTo(scaleTo, duration).With(Ease.OutQuad))
            .Join(Tween.To(() => circle.Color.A, alpha => circle.Color = circle.Color.WithAlpha(alpha), fadeTo, duration).With(Ease.OutQuad))
            .AppendCallback(() => circle.Object.SetActive(false));
    }
}
