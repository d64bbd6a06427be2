using Casolet.Engine;
using Casolet.Light;

namespace Casolet.Ui;

/// <summary>
/// What lies behind a window, soft, as it looked when the window opened: made once. A window that opens over another one shares its
/// picture, or dusk would fall twice.
/// </summary>
public sealed class BlurredPage : BaseStagehandBehaviourController
{
    public RawImage? picture;

    SharedPicture? shown;

    protected override void Created()
    {
        if (!picture.Exists())
            return;
        // Tests look at no window.
        if (!Window.IsOpen)
        {
            picture.Object.SetActive(false);
            return;
        }
        var below = this.GetSystem<PopupSystem>().Top;
        // The first window takes the world alone: the buttons are on their way out. Some pages are all interface, and are taken as they are.
        shown = below?.Object.GetBelow<BlurredPage>()?.shown ?? new(ScreenCopy.TakeSoft(below == null ? Camera.Main : null));
        shown.Users++;
        picture.Texture = shown.Picture;
        picture.IsCurtain = true;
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
