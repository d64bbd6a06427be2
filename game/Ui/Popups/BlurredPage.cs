using Casolet.Engine;
using Casolet.Light;
using Casolet.Widgets;

namespace Casolet.Ui;

/// <summary>
/// Shows a blurred image of the page behind a popup. If popups are stacked, they share the image that was taken for the first one. A new image
/// would include the darkened background of the popup below.
/// </summary>
public sealed class BlurredPage : BaseStagehandBehaviourController
{
    const double FadeSeconds = .15;

    public RawImage? picture;

    /// <summary>The translucent layer that darkens the picture.</summary>
    public Image? cloth;

    SharedPicture? shown;

    protected override void Created()
    {
        if (!picture.Exists())
            return;
        // Without a window, as in tests, there is no image of the page that could be blurred.
        if (!Window.IsOpen)
        {
            picture.Object.SetActive(false);
            return;
        }
        var below = this.GetSystem<PopupSystem>().Top;
        // Use the same blurred image as the popup below. For the first popup, capture only the world, because the page's buttons are sliding out.
        shown = below?.Object.GetInChildren<BlurredPage>()?.shown ?? new(BlurredScreenshot.Capture(below == null ? Camera.Main : null));
        shown.Users++;
        picture.Texture = shown.Picture;
        // Don't fade in over a popup without a blurred background. It can disappear suddenly, and the page would be visible for a moment.
        if (below == null || below.Background != null)
        {
            SetOpacity(0);
            FadeTo(1).OnComplete(() => picture.IsOccluder = true);
        }
        else
            picture.IsOccluder = true;
    }

    /// <summary>Moves the background to another parent, so that it outlives its popup, and fades it out. It no longer blocks taps.</summary>
    /// <param name="siblingIndex">Index among the parent's children. Popups that have opened since stay in front.</param>
    /// <param name="isCovered">Whether another popup is in front. Its background may still be fading in, so this one fades out later.</param>
    public void FadeOut(StageObject parent, int siblingIndex, bool isCovered)
    {
        picture?.IsOccluder = false;
        Object.Get<RaycastTarget>()?.IsEnabled = false;
        Object.SetParent(parent);
        Object.SiblingIndex = siblingIndex;
        Motions.KillAllOf(Object);
        FadeTo(0).After(isCovered ? FadeSeconds : 0).OnComplete(Object.Destroy);
    }

    Motion FadeTo(float opacity) => Tween.To(() => Object.GetOrAdd<CanvasGroup>().Alpha, SetOpacity, opacity, FadeSeconds).Of(Object);

    // The picture needs a lower opacity than the layer over it. Otherwise, the background would become brighter while both fade.
    void SetOpacity(float opacity)
    {
        Object.GetOrAdd<CanvasGroup>().Alpha = opacity;
        var cover = cloth?.Color.A ?? 0;
        if (cover < 1)
            picture?.Color = picture.Color.WithAlpha((1 - cover) / (1 - cover * opacity));
    }

    protected override void Destroyed()
    {
        if (shown != null && --shown.Users == 0)
            shown.Picture.Destroy();
    }

    sealed class SharedPicture(RenderTarget picture)
    {
        public RenderTarget Picture => picture;
        public int Users { get; set; }
    }
}
