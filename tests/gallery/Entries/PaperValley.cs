using System.Numerics;
using Casolet.Light;

namespace Casolet.Gallery.Entries;

/// <summary>Demonstrates camera effects in a landscape. Each slider controls one effect and displays its rendering time.</summary>
sealed class PaperValley : Entry
{
    const int LakeLayer = 4, Paper = 5;
    const float ShoreY = -.9f;

    static readonly (string Color, float Height, float Depth, int Seed)[] hills =
        [("#A9B4EA", 3.7f, 90, 1), ("#83AEDA", 2.8f, 70, 2), ("#6FBBB5", 1.9f, 50, 3), ("#63B183", 1.1f, 30, 4), ("#4A9468", .4f, 20, 5)];

    public override string Subtitle => "DepthFogRenderFeature, GrabPass and other effects";

    public override void Show(StageObject root)
    {
        Add(root, "sky", Pictures.Make(4, 128, static (_, y) => Color.Lerp(Color.Parse("#FFE9C9"), Color.Parse("#9FD0F2"), y)),
            new(0, 4, 100), new(10.8f, 12));
        var sun = Pictures.Make(160, 160, static (x, y) => Color.Parse("#FFF3C4").WithAlpha(Math.Clamp((1 - DistanceFromCenter(x, y)) * 30, 0, 1)));
        Add(root, "sun", sun, new(2.9f, 6.6f, 99), new(2.2f));
        foreach (var hill in hills)
            Add(root, "hill", DrawHill(Color.Parse(hill.Color), hill.Seed), new(0, hill.Height, hill.Depth), new(10.8f, 5.4f));

        var blue = Pictures.Make(270, 120, static (x, y) =>
            Color.Lerp(Color.Parse("#79BFD6"), Color.Parse("#A9DDE6"), y + MathF.Sin(x * 40 + y * 90) * .03f));
        Add(root, "bed", blue, new(0, ShoreY - 1.9f, 16), new(10.8f, 3.8f));
        var lake = Add(root, "lake", blue, new(0, ShoreY - 1.9f, 15), new(10.8f, 3.8f));
        var water = ApplyShader(lake, "Shaders/Lake");
        lake.Object.ViewLayer = LakeLayer;
        Add(root, "meadow", DrawHill(Color.Parse("#8CCB7E"), 7, hasTrees: false), new(0, -4.3f, 10), new(10.8f, 4.2f));

        var lantern = Add(root, "lantern", DrawLantern(), new(-3, -2.3f, 5), new(2.1f, 3.4f));
        lantern.Object.ViewLayer = Paper;
        var leaf = Add(root, "leaf", Leaf(), new(2.7f, 5.1f, 4), new(3.3f, 5.2f));
        leaf.Object.LocalEuler = new Vector3(0, 0, -32);
        var glowing = ApplyShader(leaf, "Shaders/Leaf");
        ApplyShader(Add(leaf.Object, "thickness", leaf.Sprite!.Texture, default, leaf.Sprite.Texture.Size), "Shaders/LeafThickness");
        var marble = Add(root, "marble", Pictures.Make(2, 2, static (_, _) => Color.White), new(2.3f, -3.1f, 3), new(2.7f));
        var glass = ApplyShader(marble, "Shaders/Marble");

        var canvas = UiBuilder.Canvas(root);
        UiBuilder.AddRectangle(canvas, 0, -745, 1080, 470, "#FFF9F1");
        var valley = root.Add<CameraEffects>();
        Effect("Mist", -635, .7f, new DepthFogRenderFeature
        {
            fogColor = Color.Parse("#F4F1FF"),
            fogStart = 20,
            fogEnd = 95,
            fogDeepStart = 2.6f,
            fogDeepEnd = -4.5f,
            fogMap = DrawClouds(),
            areaBoxPositions = [new(0, 1, 0, 0)],
            areaBoxSizes = [new(16, 4.2f, 0, 0)],
            noiseScale = new(1.4f, 2.6f, 1),
        }, static (fog, value) => (fog.fogDensity, fog.windDirection) = (value * .5f, new Vector3(value * 6, 0, 0)));
        Effect("Mirror", -710, 1, new ScreenSpacePlanarReflections { PlaneLocation = new(0, ShoreY, 0), ReflectiveSurfaceLayer = 1 << LakeLayer },
            (_, value) => water.Set("_Mirrors", value));
        Effect("Lantern", -785, .8f, new ScreenSpaceSubsurfaceScattering { layerMask = 1 << Paper, sssColor = Color.Parse("#FFB45C"), iteration = 2 },
            static (paper, value) => paper.scatteringStrength = value * 1.4f);
        Effect("Leaf", -860, 1, new ThicknessMapRenderFeature { thicknessMapRatio = .5f },
            (_, value) => glowing.Set("_Lit", value));
        Effect("Marble", -925, .9f, new GrabPass { _clearColorTexture = false, enableGrabDepthTexture = false },
            (_, value) => glass.Set("_Bends", value));
        var line = new Material(Shader.Find("Shaders/ScanLine")!) { Blend = Blend.Normal };
        line.Set("_Color", Color.Parse("#FFF6C8"));
        Effect("Line", -560, .45f, new ScaningLineRender { mat = line }, static (scan, value) =>
        {
            scan.TriggerShot(new Vector3(-2.9f, -3, 0));
            scan.TriggerScan(value * 14);
        });

        void Effect<T>(string name, float y, float value, T feature, Action<T, float> set) where T : RenderFeature
        {
            var lever = Slider.Add(canvas, name, y, 0, 1, value, now =>
            {
                set(feature, now);
                valley.Switch(feature, now > 0);
            });
            lever.Price = () => valley.RenderingTimeOf(feature);
        }
    }

    static SpriteRenderer Add(StageObject parent, string name, Texture picture, Vector3 at, Vector2 size)
    {
        var renderer = new StageObject(name, parent) { LocalPosition = at }.Add<SpriteRenderer>();
        renderer.Sprite = new Sprite(picture, pixelsPerUnit: 1);
        renderer.Object.LocalScale = new Vector3(size / picture.Size, 1);
        return renderer;
    }

    static Material ApplyShader(SpriteRenderer renderer, string shader) => renderer.Material = new Material(Shader.Find(shader)!);

    // Draws a hill of cut paper with fir trees. Its outline has a bright edge and casts a soft shadow on the hills behind it.
    static Texture DrawHill(Color color, int seed, bool hasTrees = true) => Pictures.Make(540, 270, (x, y) =>
    {
        var edge = Ground(x, seed);
        for (var i = 0; i < 7 && hasTrees; i++)
        {
            var (at, tall) = ((i + .5f + .3f * MathF.Sin(seed * 7 + i * 5)) / 7, .17f + .05f * MathF.Sin(seed * 3 + i * 2.7f));
            var top = Ground(at, seed) + tall;
            // Each tree consists of three parts. The lower ones are wider.
            var skirt = (top - y) / tall * 3;
            if (skirt > 0 && MathF.Abs(x - at) < (.25f * MathF.Floor(skirt) + skirt % 1 * .75f + .1f) * .017f)
                edge = MathF.Max(edge, y + MathF.Min(top - y, .02f));
        }
        var inside = (edge - y) * 270;
        if (inside < 0)
            return new Color(.16f, .2f, .36f, .26f * MathF.Exp(inside / 9));
        var grain = 1 + .018f * MathF.Sin(x * 913 + y * 517) * MathF.Sin(x * 271 - y * 733);
        return (Color.Lerp(color, Color.White, inside < 3 ? .45f : .12f * y) * grain).WithAlpha(Math.Clamp(inside, 0, 1));
    });

    static float Ground(float x, int seed) => .62f + .09f * MathF.Sin(x * 4.1f + seed * 1.9f) + .06f * MathF.Sin(x * 9.3f + seed * 4.1f);

    static Texture DrawLantern() => Pictures.Make(210, 340, static (x, y) =>
    {
        var (across, up) = (x * 2 - 1, y);
        if (up is > .86f and < .9f && MathF.Abs(across) < .42f || up is > .12f and < .16f && MathF.Abs(across) < .42f
            || up > .9f && MathF.Abs(MathF.Abs(across) - .28f + (up - .9f) * 2.8f) < .05f)
            return Color.Parse("#8A5A44");
        var belly = .92f * MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow((up - .5f) / .4f, 2)));
        if (up is < .14f or > .88f || MathF.Abs(across) > belly)
            return Color.Clear;
        var rib = MathF.Abs(up * 14 % 1 - .5f) < .06f ? .86f : 1;
        var paper = Color.Lerp(Color.Parse("#F2BF7C"), Color.Parse("#D97F5C"), MathF.Min(1, across * across + MathF.Abs(up - .5f)));
        return (paper * rib).WithAlpha(Math.Clamp((belly - MathF.Abs(across)) * 60, 0, 1));
    });

    // The shader LeafThickness reads the green channel: green parts are thin, and the darker veins are thick.
    static Texture Leaf() => Pictures.Make(220, 350, static (x, y) =>
    {
        var across = x * 2 - 1;
        var half = .95f * MathF.Sin(MathF.Pow(y, .8f) * MathF.PI);
        var stem = MathF.Abs(across) < .035f;
        if (MathF.Abs(across) > half && !(stem && y < .1f))
            return Color.Clear;
        var vein = stem || MathF.Abs((y - MathF.Abs(across) * .35f) * 9 % 1 - .5f) < .045f;
        return (vein ? Color.Parse("#3F7A4B") : Color.Parse("#6DB767")).WithAlpha(Math.Clamp((half - MathF.Abs(across)) * 50 + (stem ? 1 : 0), 0, 1));
    });

    static Texture DrawClouds() => Pictures.Make(128, 128, static (x, y) =>
    {
        var sum = 0f;
        for (var i = 1; i <= 4; i++)
            sum += MathF.Sin((x * i + .13f * i * i) * MathF.Tau) * MathF.Cos((y * (i + 1) + .31f * i) * MathF.Tau) / i;
        return Color.White.WithAlpha(Math.Clamp(.55f + sum * .4f, 0, 1));
    });

    static float DistanceFromCenter(float x, float y) => new Vector2(x * 2 - 1, y * 2 - 1).Length();
}

/// <summary>Adds the enabled effects to the main camera while this component is enabled.</summary>
sealed class CameraEffects : Component
{
    readonly List<RenderFeature> features = [];
    Camera? camera;
    uint layers;

    public void Switch(RenderFeature feature, bool isOn)
    {
        if (features.Contains(feature) == isOn)
            return;
        if (isOn)
        {
            features.Add(feature);
            camera?.AddFeature(feature);
        }
        else
        {
            features.Remove(feature);
            camera?.RemoveFeature(feature);
        }
    }

    public string RenderingTimeOf(RenderFeature feature) => camera == null || !features.Contains(feature) ? "" : $"{Price.Of(camera, isOn =>
    {
        if (isOn)
            camera.AddFeature(feature);
        else
            camera.RemoveFeature(feature);
    }):0.0} ms";

    protected override void Enabled()
    {
        camera = Camera.Main!;
        (layers, camera.ViewLayers) = (camera.ViewLayers, camera.ViewLayers | 0b11_0000);
        foreach (var feature in features)
            camera.AddFeature(feature);
    }

    protected override void Disabled()
    {
        camera!.ViewLayers = layers;
        foreach (var feature in features)
            camera.RemoveFeature(feature);
    }
}
