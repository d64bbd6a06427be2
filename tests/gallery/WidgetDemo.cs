namespace Casolet.Gallery;

/// <summary>
/// Base class for entries that demonstrate widgets. A text at the top of the page describes the
/// widgets, next to their rendering time. Sliders at the bottom change their settings.
/// </summary>
abstract class WidgetDemo : Entry
{
    const float FirstSliderY = -560, SliderSpacing = 92;

    StageObject canvas = null!;
    StageObject? panel;
    Shown? shown;
    int sliderCount;

    protected abstract string Expect { get; }
    protected virtual string Wall => "#DDEFE6";

    public sealed override void Show(StageObject root)
    {
        Engine.Assets.Source = BuiltContent.Load;
        (sliderCount, panel) = (0, null);
        canvas = UiBuilder.Canvas(root);
        UiBuilder.AddRectangle(canvas, 0, 0, GameScreen.Width, GameScreen.Height, Wall).IsHitTarget = false;
        var stage = UiBuilder.AddObject(canvas, "stage", 0, 0, GameScreen.Width, GameScreen.Height);
        Build(new StageObject("world", root), stage);
        AddCard(canvas, 60, GameScreen.Height / 2 - 100, 900, 170);
        UiBuilder.Text(canvas, Expect, 60, GameScreen.Height / 2 - 98, 800, 120, 38).MinSize = 26;
        shown = root.Add<Shown>();
        shown.Set(root.Find("world")!, stage, UiBuilder.Text(canvas, "", 430, GameScreen.Height / 2 - 205, 200, 50, 32, "#9A6F5A"));
    }

    /// <summary>
    /// Creates the widgets. Their area is 1080 units wide, and extends from 480 units below the center of the canvas to 760 units above it.
    /// </summary>
    protected abstract void Build(StageObject root, StageObject canvas);

    protected void AddSlider(string name, float from, float to, float value, Action<float> set)
    {
        if (panel == null)
        {
            var face = Picture(canvas, Common("Img_Common_Panel"), 0, 0, 1040, 0);
            (face.Type, panel) = (ImageType.Sliced, face.Object);
        }
        panel.Size = new(1040, (sliderCount + 1) * SliderSpacing + 100);
        panel.AnchoredPosition = new(0, FirstSliderY - sliderCount * SliderSpacing / 2 - 4);
        Slider.Add(canvas, name, FirstSliderY - sliderCount++ * SliderSpacing, from, to, value, set).Price = () =>
        {
            shown?.MeasureRenderingTime();
            return "";
        };
    }

    /// <summary>Adds a slider that selects one of several values. The selected value is displayed next to it.</summary>
    protected void AddChoice<T>(string name, T[] values, Action<T> set)
    {
        Text? label = null;
        var y = FirstSliderY - sliderCount * SliderSpacing;
        AddSlider(name, 0, values.Length - 1, 0, value =>
        {
            var chosen = values[(int)MathF.Round(value)];
            set(chosen);
            label?.Value = chosen!.ToString()!;
        });
        label = UiBuilder.Text(canvas, values[0]!.ToString()!, 422, y, 190, 80, 26, "#9A6F5A");
    }

    protected static Sprite Common(string name) => Load($"Atlas/Common/Common.dyn#{name}");

    protected static Sprite Load(string path) => Engine.Assets.Load<Sprite>(path) ?? throw new FileNotFoundException(path);

    protected static Image Picture(StageObject parent, Sprite sprite, float x, float y, float width, float height) =>
        Picture<Image>(parent, sprite, x, y, width, height);

    protected static T Picture<T>(StageObject parent, Sprite sprite, float x, float y, float width, float height) where T : Image, new()
    {
        var image = UiBuilder.AddObject(parent, sprite.Name, x, y, width, height).Add<T>();
        image.Sprite = sprite;
        return image;
    }

    protected static Image AddCard(StageObject parent, float x, float y, float width, float height)
    {
        var card = Picture(parent, Common("Img_Common_Card"), x, y, width, height);
        card.Type = ImageType.Sliced;
        return card;
    }
}

/// <summary>Displays how long the demonstrated widgets take to render.</summary>
sealed class Shown : UpdatableComponent
{
    public const int World = 6, Interface = 7;

    // Number of the frame in which the rendering time is first measured. By then, all textures are loaded.
    const int FirstMeasuredFrame = 30;

    Text price = null!;
    int frames;

    public void Set(StageObject world, StageObject stage, Text text) => (world.ViewLayer, stage.ViewLayer, price) = (World, Interface, text);

    public void MeasureRenderingTime()
    {
        var (world, front) = (Camera.All[0], Camera.All[1]);
        price.Value = $"{Price.Of(world, isOn => See(world, World, isOn)) + Price.Of(front, isOn => See(front, Interface, isOn)):0.0} ms";
    }

    protected override void Update()
    {
        if (++frames == FirstMeasuredFrame)
            MeasureRenderingTime();
    }

    static void See(Camera camera, int layer, bool isOn) =>
        camera.ViewLayers = isOn ? camera.ViewLayers | 1u << layer : camera.ViewLayers & ~(1u << layer);
}
