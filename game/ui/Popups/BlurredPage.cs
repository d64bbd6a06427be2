using Casolet.Engine;
using Casolet.Light;

namespace Casolet.Ui;

/// <summary>
/// What lies behind a window, soft, as it looked when the window opened: made once. A window that opens over another one shares its
/// picture, or dusk would fall twice.
/// </summary>
public sealed class BlurredPage : BaseStagehandBehaviourController
{
    const int Shrinking = 4, Rounds = 2;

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
        shown = below?.Object.GetBelow<BlurredPage>()?.shown ?? new(below == null ? TakeWorld(world) : ScreenCopy.TakeSoft(Rounds));
        shown.Users++;
        picture.Texture = shown.Picture;
    }

    protected override void Destroyed()
    {
        if (shown != null && --shown.Users == 0)
            shown.Picture.Destroy();
    }

    // Without the buttons, which are on their way out.
    static RenderTarget TakeWorld(Camera world)
    {
        var (width, height) = ((int)GameScreen.Width / Shrinking, (int)GameScreen.Height / Shrinking);
        var (soft, other) = (new RenderTarget(width, height), new RenderTarget(width, height));
        world.DrawTo(soft, world.Background);
        ScreenCopy.Soften(soft, other, Rounds);
        other.Destroy();
        return soft;
    }

    sealed class SharedPicture(RenderTarget picture)
    {
        public RenderTarget Picture => picture;
        public int Users { get; set; }
    }
}
