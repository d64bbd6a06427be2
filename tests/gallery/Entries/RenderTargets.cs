using System.Numerics;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates a second camera that renders into a texture.</summary>
sealed class RenderTargets : Entry
{
    // The first pass blurs horizontally, the second one vertically.
    const string Blur = """
        vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
            vec2 step = PASS == 0 ? vec2(0.012, 0.0) : vec2(0.0, 0.012);
            vec4 sum = vec4(0.0);
            for (int i = -4; i <= 4; i++) sum += texel(uv + step * float(i)) * (5.0 - abs(float(i)));
            return sum / 25.0;
        }
        """;

    public override void Show(StageObject root)
    {
        for (var i = 0; i < 3; i++)
        {
            var ball = new StageObject("ball", root) { LocalPosition = new Vector3(i * 1.5f - 4, 4.5f, -i) };
            ball.Add<SpriteRenderer>().Sprite = Pictures.Ball(Color.Parse(i == 0 ? "#EF9BAA" : i == 1 ? "#F3C65B" : "#86C7B5"));
            ball.MoveLocalYTo(7.5f, 1).With(Ease.InOutSine).After(i * 0.3).Loops(Motion.Endless, Looping.BackAndForth);
        }
        var eye = new StageObject("eye", root) { LocalPosition = new Vector3(-2.5f, 6, 0) }.Add<Camera>();
        (eye.Size, eye.Depth, eye.Background) = (2.4f, -1, Color.Parse("#FFF2DD"));
        eye.Target = new RenderTarget(400, 400);

        var wall = new StageObject("picture on the wall", root) { LocalPosition = new Vector3(2.7f, 5.8f, 0), LocalEuler = new Vector3(0, 0, -6) };
        wall.Add<SpriteRenderer>().Sprite = new Sprite(eye.Target);

        var canvas = UiBuilder.Canvas(root);
        UiBuilder.AddRectangle(canvas, 0, -180, 700, 740, "#FFF9F1");
        var shown = UiBuilder.AddObject(canvas, "blurred", 0, -180, 640, 640).Add<RawImage>();
        var blur = shown.Add<BlurEffect>();
        (blur.Source, blur.Material) = (eye.Target, new Material(Shader.Find("Blur") ?? Shader.Add("Blur", Blur)));
        UiBuilder.Text(canvas, "Tap for a photo", 0, -640, 700, 80, 44);
        shown.Add<Photographer>().ScreenshotImage = UiBuilder.AddObject(canvas, "photo", 0, -790, 135, 240).Add<RawImage>();
    }
}

sealed class BlurEffect : UpdatableComponent
{
    readonly RenderTarget half = new(200, 200);
    readonly RenderTarget whole = new(200, 200);

    public RenderTarget? Source { get; set; }
    public Material? Material { get; set; }

    protected override void LateUpdate()
    {
        half.Blit(Source!, Material);
        whole.Blit(half, Material, 1);
        Get<RawImage>()!.Texture = whole;
    }
}

sealed class Photographer : Component, IPointerClick
{
    public RawImage? ScreenshotImage { get; set; }

    public void OnPointerClick(PointerEvent e) => ScreenshotImage!.Texture = Window.Capture();
}
