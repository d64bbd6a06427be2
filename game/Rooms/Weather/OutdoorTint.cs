/*
 * Binds a sprite to the weather system through two subscriptions tied to this controller: night
 * sets its colour, clouds its mix colour.
 */
namespace Casolet.Rooms;

/// <summary>Tints the sprite on the same object to match the garden: paler in bad weather, darker at night.</summary>
public sealed class OutdoorTint : BaseStagehandBehaviourController
{
    static readonly Color rain = Color.Parse("#8FA3B452"), snow = Color.Parse("#F1F6FA80");

    protected override void Start()
    {
        if (Get<SpriteRenderer>() is not { } picture)
            return;
        // Read before subscribing, because the callback overwrites MixColor at once; starting from
        // this value keeps veils from accumulating.
        var (weather, usual) = (this.GetSystem<WeatherSystem>(), picture.MixColor);
        weather.Night.RegisterAndCallNow(night => picture.Color = night.WithAlpha(picture.Color.A)).DisposeWith(this);
        weather.Clouds.RegisterAndCallNow(clouds => picture.MixColor = Over(usual, clouds)).DisposeWith(this);
    }

    static Color Over(Color usual, Clouds clouds)
    {
        var veil = clouds.Sky == Sky.Snow ? snow : rain;
        var (strength, below) = (veil.A * clouds.Strength, usual.A * (1 - veil.A * clouds.Strength));
        // With strength 0.5 over alpha 0.5, below is 0.25, so the veil weighs 2/3 and alpha
        // becomes 0.75. Zero strength returns early, which also avoids 0/0.
        return strength == 0 ? usual : Color.Lerp(usual, veil, strength / (strength + below)).WithAlpha(strength + below);
    }
}
