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
        // Popups without a blurred background, such as dialogues, can disappear at any moment. Cover them immediately, so that the page doesn't flash
        // up. The background of a popup that has just closed is still there and looks the same.
        if (below == null || below is { Background: not null, mPopupWindowState: not PopupWindowState.Closed })
        {
            Object.GetOrAdd<CanvasGroup>().Alpha = 0;
            FadeTo(1).OnComplete(() => picture.IsOccluder = true);
        }
        else
            picture.IsOccluder = true;
    }

    /// <summary>Moves the background to another parent, so that it outlives its popup, and fades it out. It no longer blocks taps.</summary>
    /// <param name="siblingIndex">Index among the parent's children. Popups that have opened since stay in front.</param>
    public void FadeOut(StageObject parent, int siblingIndex)
    {
        picture?.IsOccluder = false;
        Object.Get<RaycastTarget>()?.IsEnabled = false;
        Object.SetParent(parent);
        Object.SiblingIndex = siblingIndex;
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
