using System.Numerics;
using Casolet.Engine;

namespace Casolet.Gallery.Entries;

/// <summary>A pass of the camera gathers the lamps' light in a picture of its own and lays it over the evening: what is lit keeps its colours.</summary>
sealed class Lights : Entry
{
    public const string Lamp = """
        uniform vec4 _Color;
        vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
            float far = length(uv * 2.0 - 1.0);
            return _Color * pow(max(0.0, 1.0 - far), 1.5);
        }
        """;

    public const string Evening = """
        uniform vec4 _Night;
        vec4 paint(vec4 color, vec4 second, vec2 uv, vec2 at) {
            return vec4(min(_Night.rgb + texel(uv).rgb, vec3(1.0)), 1.0);
        }
        """;

    public override void Show(StageObject root)
    {
        for (var i = 0; i < 40; i++)
        {
            var ball = new StageObject("ball", root) { LocalPosition = new Vector3(i % 5 * 2 - 4, i / 5 * 2.2f - 8, 1) }.Add<SpriteRenderer>();
            ball.Sprite = Pictures.Ball(Color.Parse(i % 3 == 0 ? "#EF9BAA" : i % 3 == 1 ? "#F3C65B" : "#86C7B5"), 160);
        }
        var lamp = Shader.Find("Lamp") ?? Shader.Add("Lamp", Lamp, "Light");
        foreach (var (at, color) in ((Vector2, string)[])[(new(-2, 4), "#FFE2A8"), (new(2, 0), "#FFB0C0"), (new(-1, -5), "#B8D8FF")])
        {
            var light = new StageObject("lamp", root) { LocalPosition = new Vector3(at, 0), LocalScale = new Vector3(7, 7, 1) };
            var shape = light.Add<SpriteRenderer>();
            shape.Sprite = new Sprite(new Texture(1, 1), pixelsPerUnit: 1);
            shape.Material = new Material(lamp);
            shape.Material.Set("_Color", Color.Parse(color));
            light.MoveLocalXTo(-at.X, 2.5).With(Ease.InOutSine).Loops(Motion.Endless, Looping.BackAndForth);
        }
        root.Add<Dusk>();
    }
}

/// <summary>Evening for as long as it is there.</summary>
sealed class Dusk : Component
{
    readonly DuskFeature feature = new();
    Camera? camera;

    protected override void Enabled()
    {
        camera = Camera.Main;
        camera?.AddFeature(feature);
    }

    protected override void Disabled() => camera?.RemoveFeature(feature);
}

sealed class DuskFeature : RenderFeature, ICameraPass
{
    readonly Material evening = new(Shader.Find("Evening") ?? Shader.Add("Evening", Lights.Evening)) { Blend = Blend.Multiply };
    RenderTarget? light;

    public int Event => PassEvent.AfterTransparent + 1;

    public void Run(Camera camera)
    {
        var (width, height) = camera.PixelSize;
        if (light == null || light.Width != width || light.Height != height)
        {
            light?.Destroy();
            light = new RenderTarget(width, height);
        }
        camera.DrawTagged("Light", light);
        camera.Cover(light, evening);
    }

    protected override void AddRenderPasses(Camera camera)
    {
        evening.Set("_Night", Color.Parse("#3A4070"));
        camera.AddPass(this);
    }
}
