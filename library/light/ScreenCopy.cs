using System.Numerics;
using Casolet.Engine;

namespace Casolet.Light;

/// <summary>Still pictures of the page for what opens before it.</summary>
public static class ScreenCopy
{
    const int Shrinking = 4;
    static Material? blur;

    /// <summary>The page as it looks now, soft, at a quarter of its width and height. Whoever asks destroys it in the end.</summary>
    /// <param name="rounds">Each softens it a little more.</param>
    public static RenderTarget TakeSoft(int rounds = 2)
    {
        var (width, height) = ((int)(GameScreen.Width * GameScreen.Scale), (int)(GameScreen.Height * GameScreen.Scale));
        var (half, soft, other) = (New(2), New(Shrinking), New(Shrinking));
        half.TakeScreen();
        soft.Blit(half);
        half.Destroy();
        Soften(soft, other, rounds);
        other.Destroy();
        return soft;

        RenderTarget New(int share) => new(Math.Max(width / share, 1), Math.Max(height / share, 1));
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
