using Casolet.Engine;
using Casolet.Light;
using Casolet.Widgets;

namespace Casolet.Ui;

/// <summary>
/// Shows a blurred image of the page behind a popup, taken once when the popup opens. Popups above this one reuse the image, because a new
/// one would include the shade of the first popup and look darker.
/// </summary>
public sealed class BlurredPage : BaseStagehandBehaviourController
{
    const double FadeSeconds = .15;

    public RawImage? picture;

    SharedPicture? shown;

    protected override void Created()
    {
        if (!picture.Exists())
            return;
        // Tests run without a window, so there is nothing to copy.
        if (!Window.IsOpen)
        {
            picture.Object.SetActive(false);
            return;
        }
        var below = this.GetSystem<PopupSystem>().Top;
        // For the first popup, copy only the world, because the buttons are sliding out. Pages without a main camera are copied as a whole.
        shown = below?.Object.GetInChildren<BlurredPage>()?.shown ?? new(ScreenCopy.TakeBlurred(below == null ? Camera.Main : null));
        shown.Users++;
        picture.Texture = shown.Picture;
        // If the popup below has just closed, its background is still there and looks the same.
        if (below is { mPopupWindowState: PopupWindowState.Closed })
            picture.IsOccluder = true;
        else
        {
            Object.GetOrAdd<CanvasGroup>().Alpha = 0;
            FadeTo(1).OnComplete(() => picture.IsOccluder = true);
        }
    }

    /// <summary>Moves the background to another parent, so that it outlives its popup, and fades it out. It no longer blocks taps.</summary>
    public void FadeOut(StageObject parent)
    {
        picture?.IsOccluder = false;
        Object.Get<RaycastTarget>()?.IsEnabled = false;
        Object.SetParent(parent);
        Motions.KillAllOf(Object);
        FadeTo(0).OnComplete(Object.Destroy);
    }

    Motion FadeTo(float opacity) => Object.GetOrAdd<CanvasGroup>().FadeTo(opacity, FadeSeconds).Of(Object);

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
