using System.Numerics;
using Casolet.Light;

namespace Casolet.Benchmarks.Engine;

/// <summary>
/// Measures the processor time that each camera effect adds to the same view, on all cores together. For comparison, it also measures a texture over
/// the whole view, and drawing the scene a second time. The objects with a scattering effect cover an eighth of the view.
/// </summary>
sealed class ScreenEffects : IBenchmark
{
    const int Rounds = 12, Frames = 10, ScatteringLayer = 3;

    readonly RenderTarget target = new(540, 960);
    Camera camera = null!;

    public void Run(string[] arguments)
    {
        Window.Open(new WindowOptions("Effects"));
        camera = new StageObject("camera").Add<Camera>();
        (camera.Size, camera.ViewLayers) = (9.6f, 1 | 1 << ScatteringLayer);
        var dice = new Random(1);
        var picture = new Texture(256, 256, [.. Enumerable.Range(0, 256 * 256 * 4).Select(static at => (byte)(at % 4 == 3 ? 255 : at / 8))]);
        for (var i = 0; i < 60; i++)
        {
            var place = new Vector3(dice.NextSingle() * 10 - 5, dice.NextSingle() * 18 - 9, i);
            new StageObject("thing") { LocalPosition = place }.Add<SpriteRenderer>().Sprite = new Sprite(picture);
        }
        var skin = new StageObject("skin") { LocalPosition = new Vector3(0, 2, -1), ViewLayer = ScatteringLayer }.Add<SpriteRenderer>();
        (skin.Sprite, skin.Object.LocalScale) = (new Sprite(picture), new Vector3(2));
        // An object that uses the results of the effects. Without it, reflections and screen copies would be skipped.
        var glass = new StageObject("glass") { LocalPosition = new Vector3(0, -8, -2), LocalScale = new Vector3(.1f) }.Add<SpriteRenderer>();
        (glass.Sprite, glass.Material) = (skin.Sprite, new Material(Shader.Find("Shaders/Lake")!));

        (string Name, RenderFeature Feature)[] effects =
        [
            ("full-screen picture", new CoverFeature()), ("scene drawn a second time", new RedrawFeature()),
            ("copy of the screen", new GrabPass { _clearColorTexture = false, enableGrabDepthTexture = false }),
            ("fog", new DepthFogRenderFeature { fogEnd = 60, fogMap = picture, areaBoxPositions = [default], areaBoxSizes = [new(8, 8, 0, 0)] }),
            ("screen-space scattering", new ScreenSpaceSubsurfaceScattering { layerMask = 1 << ScatteringLayer }),
            ("separable scattering",
                new SeparableSubsurfaceScattering { layerMask = 1 << ScatteringLayer, strength = Color.White, falloff = new(1, .4f, .3f) }),
            ("reflections", new ScreenSpacePlanarReflections()), ("thickness", new ThicknessMapRenderFeature()),
            ("scanning line", new ScaningLineRender { mat = new Material(Shader.Find("Shaders/ScanLine")!) }),
        ];
        // Measure the effects in turn, so that other work on the machine affects all of them equally.
        var costs = new double[effects.Length];
        for (var round = 0; round <= Rounds; round++)
            for (var i = 0; i < effects.Length; i++)
            {
                var plain = Measure();
                camera.AddFeature(effects[i].Feature);
                var added = Measure() - plain;
                camera.RemoveFeature(effects[i].Feature);
                // The first round compiles shaders and isn't counted.
                costs[i] += round == 0 ? 0 : added / Rounds;
            }
        for (var i = 0; i < effects.Length; i++)
            Console.WriteLine($"{effects[i].Name}: {costs[i]:0.0} ms, {costs[i] / costs[0]:0.0} times a full-screen picture");
    }

    double Measure()
    {
        var before = Environment.CpuUsage.TotalTime;
        for (var i = 0; i < Frames; i++)
            camera.DrawTo(target, Color.Black);
        // Reading a pixel waits until all frames are drawn.
        _ = target.Copy();
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / Frames;
    }

    sealed class CoverFeature : RenderFeature, ICameraPass
    {
        readonly Texture picture = new(540, 960, new byte[540 * 960 * 4]);

        public int Event => RenderPassEvents.AfterTransparent;

        public void Run(Camera camera) => camera.Cover(picture);

        protected internal override void AddRenderPasses(Camera camera) => camera.AddPass(this);
    }

    sealed class RedrawFeature : RenderFeature, ICameraPass
    {
        readonly Material plain = new(Shader.Find("Hidden/VINTU/VertexColor")!);
        readonly RenderTarget target = new(540, 960);

        public int Event => RenderPassEvents.AfterTransparent;

        public void Run(Camera camera) => camera.DrawWithMaterial(plain, uint.MaxValue, target);

        protected internal override void AddRenderPasses(Camera camera) => camera.AddPass(this);
    }
}
