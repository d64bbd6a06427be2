using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>
/// What a window shows after dark, in rain and in snow, over its sunny picture. In the light of a lamp beside it, painted hills would
/// lie in the sun.
/// </summary>
public sealed class WindowView : Renderer, IArchitectureMember
{
    // Clouds at night: only lamps shine on them.
    static readonly Color dark = Color.Parse("#7181C2");

    DegreeData turn = null!;

    /// <summary>The sunny picture.</summary>
    public SpriteRenderer Window { get; set; } = null!;

    /// <summary>The turn that is seen, with its pictures.</summary>
    public DegreeData Turn { get => turn; set => Set(ref turn, value); }

    public override Rect WorldBounds => Window.WorldBounds;

    protected override void Draw(DrawList list)
    {
        var weather = this.GetSystem<WeatherSystem>();
        var (dusk, (sky, strength)) = (weather.Dusk, weather.Clouds.Value);
        Draw(list, turn.lightSprite, Color.White, dusk);
        // A veil is darkened with what it lies over, so there must be less of that below it.
        Draw(list, sky == Sky.Snow ? turn.snowSprite : turn.rainSprite, Color.Lerp(Color.White, dark, dusk * (1 - Window.Wash.A)), strength);
    }

    void Draw(DrawList list, Sprite? view, Color color, float strength)
    {
        if (strength > 0 && view.Exists())
            list.Quad(view.Texture, Object.WorldMatrix, view.Bounds, view.UvMin, view.UvMax, (Color32)color.WithAlpha(strength * Window.Color.A),
                Window.Wash.A > 0 ? Paint.Washed : Paint.Picture, (Color32)Window.Wash);
    }
}
