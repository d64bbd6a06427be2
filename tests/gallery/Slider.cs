using System.Numerics;

namespace Casolet.Gallery;

/// <summary>A slider with a label, for choosing a number.</summary>
sealed class Slider : Component, IPointerDown, IPointerUp, IPointerDrag
{
    const float Height = 96, KnobSize = 64;

    StageObject knob = null!;
    Text price = null!;
    Action<float> set = null!;
    float from, to;

    /// <summary>Returns the rendering time, as text to show next to the slider.</summary>
    public Func<string>? Price { get; set; }

    public static Slider Add(StageObject parent, string name, float y, float from, float to, float value, Action<float> set, float width = 560)
    {
        var row = UiBuilder.AddObject(parent, name, 60, y, width, Height);
        row.Add<Image>().Color = Color.Clear;
        var line = UiBuilder.AddRectangle(row, 0, 0, width, 12, "#E7CDBB");
        line.IsHitTarget = false;
        var label = UiBuilder.Text(parent, name, -402, y, 280, Height, 38);
        label.Alignment = TextAlignment.Right;
        var lever = row.Add<Slider>();
        var ball = UiBuilder.AddObject(row, "knob", 0, 0, KnobSize, KnobSize);
        var image = ball.Add<Image>();
        (image.Sprite, image.IsHitTarget) = (Pictures.Ball(Color.Parse("#F28B8B"), (int)KnobSize), false);
        (lever.knob, lever.set, lever.from, lever.to) = (ball, set, from, to);
        lever.price = UiBuilder.Text(parent, "", 440, y, 200, Height, 32, "#9A6F5A");
        lever.Show((value - from) / (to - from));
        return lever;
    }

    public void OnPointerDown(PointerEvent e) => Follow(e);

    public void OnPointerUp(PointerEvent e) => price.Value = Price?.Invoke() ?? "";

    public void OnDrag(PointerEvent e) => Follow(e);

    // Positions on the screen and on the canvas have the same scale, because the canvas is as wide as the screen.
    void Follow(PointerEvent e) => Show((e.Position.X - GameScreen.Width / 2 - Object.AnchoredPosition.X) / Object.Size.X + .5f);

    void Show(float share)
    {
        share = Math.Clamp(share, 0, 1);
        knob.AnchoredPosition = new Vector2((share - .5f) * Object.Size.X, 0);
        set(from + (to - from) * share);
    }
}
