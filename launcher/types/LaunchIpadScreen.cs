namespace Casolet.Launcher;

/// <summary>Scales a canvas to fit tablets, whose screens are wider than those of phones.</summary>
public class LaunchIpadScreen : UpdatableComponent
{
    // Height divided by width. Screens below this value, which is slightly less than 16:9, count as tablets.
    const float MinPhoneAspectRatio = 1.6777778f;

    public float matchWidthOrHeight = .5f;

    public static bool IsIPad() => IsWide(GameScreen.Width, GameScreen.Height);

    public static bool IsWide(float width, float height) => height / width < MinPhoneAspectRatio;

    protected override void Created() => UpdateCanvasScaling();

    protected override void Update() => UpdateCanvasScaling();

    void UpdateCanvasScaling() => Get<Canvas>()?.Match = IsIPad() ? matchWidthOrHeight : 0;
}
