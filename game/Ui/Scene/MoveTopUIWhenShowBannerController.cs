namespace Casolet.Ui;

/// <summary>Moves its object down by 150 units to make space for an ad banner.</summary>
public sealed class MoveTopUIWhenShowBannerController : BaseStagehandBehaviourController
{
    static readonly Vector2 mOffsetMax = new(0, -150);

    /// <summary>Whether the screen is so tall and narrow that it may have a notch for the camera.</summary>
    public static bool IsNotchScreen => GameScreen.ExceedsAspectRatio(1.9f);

    protected override void Update() => Object.AnchoredPosition = mOffsetMax;
}
