using System.Numerics;
using Casolet.Engine;

namespace Casolet.Light;

/// <summary>Still pictures of the page for what opens before it.</summary>
public static class ScreenCopy
{
    const int Shrinking = 4, Rounds = 2;
    static Material? blur;

    /// <summary>The page as it looks now, soft, at a quarter of its width and height. Whoever asks destroys it in the end.</summary>
    /// <param name="camera">Shows only what this one sees; without it, all that is on the screen.</param>
    public static RenderTarget TakeSoft(Camera? camera = null)
    {
        var (soft, other) = (New(Shrinking), New(Shrinking));
        if (camera != null)
            camera.DrawTo(soft, camera.Background);
        else
        {
            var half = New(2);
            half.TakeScreen();
            soft.Blit(half);
            half.Destroy();
        }
        Soften(soft, other, Rounds);
        other.Destroy();
        return soft;

        static RenderTarget New(int share) => new((int)GameScreen.Width / share, (int)GameScreen.Height / share);
    }

    /// <summary>Blurs a picture by way of another one of the same size.</summary>
    public static void Soften(RenderTarget picture, RenderTarget other, int rounds = 1)
    {
        blur ??= new Material(Shader.Find("Shaders/Blur")!);
        blur.Set("_Blur", new Vector4(1f / picture.Width, 1f / picture.Height, 0, 0));
        for (var i = 0; i < rounds; i++)
        {
            other.Blit(picture, blur);
            picture.Blit(other, blur, 1);
        }
    }
}
