namespace Casolet.Ui;

public sealed class AlphaFadeInOutLoop : UpdatableComponent
{
    const double Half = .5;

    string TweenId => $"{Object.GetHashCode()}_AlphaFadeInOutLoop";

    protected override void Start()
    {
        if (Get<Image>() is { } image)
            new Sequence().Append(FadeTo(image, .3f)).Append(FadeTo(image, 1)).Loops(Motion.Endless).Named(TweenId).Of(Object);
    }

    protected override void Destroyed() => Motions.Kill(TweenId);

    static Motion FadeTo(Image image, float alpha) => Tween.To(() => image.Color, color => image.Color = color, image.Color.WithAlpha(alpha), Half);
}
