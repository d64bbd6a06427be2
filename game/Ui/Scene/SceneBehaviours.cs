using System.Collections;
using System.Numerics;
using Casolet.Engine;
using Casolet.Launcher;
using Casolet.State;

namespace Casolet.Ui;

public sealed class AlphaFadeInOutLoop : UpdatableComponent
{
    const double Half = .5;

    string TweenId => $"{Object.GetHashCode()}_AlphaFadeInOutLoop";

    protected override IEnumerator? Start()
    {
        if (Get<Image>() is { } image)
            new Sequence().Append(FadeTo(image, .3f)).Append(FadeTo(image, 1)).Loops(Motion.Endless).Named(TweenId).Of(Object);
        return null;
    }

    protected override void Destroyed() => Motions.Kill(TweenId);

    static Motion FadeTo(Image image, float alpha) => Tween.To(() => image.Color, color => image.Color = color, image.Color.WithAlpha(alpha), Half);
}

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

    protected override IEnumerator? Start()
    {
        foreach (var circle in (Image?[])[outerCircle1, outerCircle2])
            circle?.Object.SetActive(false);
        running = new Sequence()
            .Append(Spread(outerCircle1, 0)).Join(Spread(outerCircle2, delayBetweenCircles))
            .AppendInterval(loopDelay).Loops(Motion.Endless).Of(Object);
        return null;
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

/// <summary>Moves its object down by 150 units to make space for an ad banner.</summary>
public sealed class MoveTopUIWhenShowBannerController : BaseStagehandBehaviourController
{
    static readonly Vector2 mOffsetMax = new(0, -150);

    /// <summary>Whether the screen is so tall and narrow that it may have a notch for the camera.</summary>
    public static bool IsNotchScreen => GameScreen.ExceedsAspectRatio(1.9f);

    protected override void Update() => Object.AnchoredPosition = mOffsetMax;
}

/// <summary>Scales a canvas to fit tablets, and logs the size of the screen.</summary>
public sealed class IpadScreen : LaunchIpadScreen
{
    protected override void Created()
    {
        base.Created();
        Log.Information($"IpadScreen:{GameScreen.Height},{GameScreen.Width}");
    }
}

public sealed class LightLoopRotateController : AbstractDataStagehandBehaviourController
{
    /// <summary>Rotation speed, in degrees per second.</summary>
    public float mRotateSpeed = 90;

    protected override void Update() => Object.LocalEuler += new Vector3(0, 0, mRotateSpeed * Clock.Delta);
}

/// <summary>Shows a house on the back button if it leads to the main page, and an arrow otherwise.</summary>
public sealed class ChangeHomeBtnController : BaseStagehandBehaviourController
{
    public Sprite? homeBtnSp;
    public Sprite? backBtnSp;
    public Image? btn;

    protected override IEnumerator? Start()
    {
        if (btn.Exists())
            btn.Sprite = this.GetSystem<GameSystem>().BackButtonPage == PageNumber.P001Main ? homeBtnSp : backBtnSp;
        return null;
    }
}
