using Casolet.Light;

namespace Casolet.Ui;

/// <summary>
/// Shows a blurred image of the page behind a popup. If popups are stacked, they share the image that was taken for the first one. A new image
/// would include the darkened background of the popup below.
/// </summary>
public sealed class BlurredPage : BaseStagehandBehaviourController
{
    public RawImage? picture;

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
        picture.IsOccluder = true;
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
