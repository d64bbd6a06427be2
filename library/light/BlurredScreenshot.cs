using System.Numerics;

namespace Casolet.Light;

/// <summary>Takes blurred images of the page, which popups use as their background.</summary>
public static class BlurredScreenshot
{
    const int ShrinkFactor = 4, BlurPasses = 2;
    static Material? blur;

    /// <summary>Returns a blurred image of the current page, at a quarter of its width and height. The caller must destroy it.</summary>
    /// <param name="camera">The camera whose view is copied. Null to copy the whole page.</param>
    public static RenderTarget Capture(Camera? camera = null)
    {
        var (soft, other) = (New(), New());
        if (camera != null)
            camera.DrawTo(soft, camera.Background);
        else
        {
            // Adverts and system dialogs aren't part of the page.
            var overlay = Overlay.Root.Get<Canvas>()!.WorldCamera!;
            overlay.IsEnabled = false;
            soft.CopyFromScreen();
            overlay.IsEnabled = true;
        }
        Blur(soft, other, BlurPasses);
        other.Destroy();
        return soft;

        static RenderTarget New() => new((int)GameScreen.Width / ShrinkFactor, (int)GameScreen.Height / ShrinkFactor);
    }

    /// <summary>Blurs a texture. <paramref name="temporary"/> must have the same size, and is overwritten.</summary>
    public static void Blur(RenderTarget picture, RenderTarget temporary, int passes = 1)
    {
        blur ??= new Material(Shader.Find("Shaders/Blur")!);
        blur.Set("_Blur", new Vector4(1f / picture.Width, 1f / picture.Height, 0, 0));
        for (var i = 0; i < passes; i++)
        {
            temporary.Blit(picture, blur);
            picture.Blit(temporary, blur, 1);
        }
    }
}
