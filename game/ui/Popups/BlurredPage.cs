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
        if (!Window.IsOpen || Camera.Main is not { } world)
        {
            picture.Object.SetActive(false);
            return;
        }
        var below = this.GetSystem<PopupSystem>().Top;
        // The first window takes the world alone: the buttons are on their way out.
        shown = below?.Object.GetBelow<BlurredPage>()?.shown ?? new(ScreenCopy.TakeSoft(below == null ? world : null), world);
        shown.Users++;
        picture.Texture = shown.Picture;
    }

    protected override void Enabled() => shown?.Cover(1);

    protected override void Disabled() => shown?.Cover(-1);

    protected override void Destroyed()
    {
        if (shown != null && --shown.Users == 0)
            shown.Picture.Destroy();
    }

    sealed class SharedPicture(RenderTarget picture, Camera world)
    {
        int covers;

        public RenderTarget Picture => picture;
        public int Users { get; set; }

        /// <summary>While one sees the picture, nobody sees the world behind it, and it costs nothing.</summary>
        public void Cover(int more)
        {
            covers += more;
            if (world.Exists())
                world.IsCovered = covers > 0;
        }
    }
}
