namespace Casolet.Rooms;

/// <summary>
/// The view through a window at night, in rain and in snow. It covers the sunny view in the window's image. Darkening that image wouldn't be
/// enough: near a lamp, the hills outside would look sunny at night.
/// </summary>
public sealed class WindowView : Renderer, IModelAndSystemUser
{
    // Color of the clouds at night.
    static readonly Color dark = Color.Parse("#7181C2");

    DegreeData turn = null!;

    /// <summary>Draws the window in sunny weather. The night and the rain are drawn over this image.</summary>
    public SpriteRenderer WindowRenderer { get; set; } = null!;

    /// <summary>The images of the room's window in its current rotation.</summary>
    public DegreeData Turn { get => turn; set => Set(ref turn, value); }

    public override Rect WorldBounds => WindowRenderer.WorldBounds;

    protected override void Draw(DrawList list)
    {
        var weather = this.GetSystem<WeatherSystem>();
        var (dusk, (sky, strength)) = (weather.OutdoorDarkness, weather.Clouds.Value);
        Draw(list, turn.lightSprite, Color.White, dusk);
        // At night, draw the rain or snow in a darker color. This also darkens the pale overlay of unselected windows, so use less of it there.
        var color = Color.Lerp(Color.White, dark, dusk * (1 - WindowRenderer.MixColor.A));
        Draw(list, sky == Sky.Snow ? turn.snowSprite : turn.rainSprite, color, strength);
    }

    void Draw(DrawList list, Sprite? view, Color color, float strength)
    {
        if (strength > 0 && view.Exists())
            list.AddQuad(view.Texture, Object.WorldMatrix, view.Bounds, view.UvMin, view.UvMax,
                (Color32)color.WithAlpha(strength * WindowRenderer.Color.A),
                WindowRenderer.MixColor.A > 0 ? ShadingMode.ColorMixed : ShadingMode.Picture, (Color32)WindowRenderer.MixColor);
    }
}
