using Casolet.Engine;

namespace Casolet.Launcher;

/// <summary>Lets wide screens, such as those of tablets, see more of the sides of a canvas.</summary>
public class LaunchIpadScreen : Stagehand
{
    // Just below 16:9.
    const float LeastRatio = 1.6777778f;

    public float matchWidthOrHeight = .5f;

    public static bool IsIPad() => IsWide(GameScreen.Width, GameScreen.Height);

    public static bool IsWide(float width, float height) => height / width < LeastRatio;

    protected override void Created() => Fit();

    protected override void Update() => Fit();

    void Fit()
    {
        if (Get<Canvas>() is { } canvas)
            canvas.Match = IsIPad() ? matchWidthOrHeight : 0;
    }
}
