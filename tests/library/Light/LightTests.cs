using System.Numerics;
using Casolet.Light;

namespace Casolet.Library.Tests.Light;

public sealed class HiddenWindow
{
    public HiddenWindow() => Window.Open(new WindowOptions("Tests", 100, 178) { IsHidden = true });
}

[CollectionDefinition(nameof(HiddenWindow), DisableParallelization = true)]
public sealed class HiddenWindowCollection : ICollectionFixture<HiddenWindow>;

/// <summary>Renders lights on a white wall in the evening and checks the resulting colors.</summary>
[Collection(nameof(HiddenWindow))]
public sealed class LightTests : IDisposable
{
    static readonly Color evening = new(.4f, .4f, .6f);

    readonly BuiltResources resources = new();
    readonly StageObject root = new("light");
    readonly Camera camera;

    public LightTests()
    {
        camera = new StageObject("camera", root).Add<Camera>();
        (camera.Size, camera.Background) = (10, Color.White);
        camera.AddFeature(Light2DRenderFeature.Instance);
        Light2DRenderFeature.Instance.globalLightColor = evening;
    }

    public void Dispose()
    {
        Light2DRenderFeature.Instance.globalLightColor = Color.White;
        root.DestroyNow();
        Stage.Step(1 / 60.0);
        resources.Dispose();
    }

    Light2D Add(Vector2 at, LightType type = LightType.Point, MeshModeShader mode = MeshModeShader.Alpha, StageObject? parent = null)
    {
        var light = new StageObject("lamp", parent ?? root).Add<Light2D>();
        light.BindModel(new()
        {
            localPosition = new(at, 0),
            lightType = type,
            size = 3,
            color = new(1, .9f, .7f),
            globalEffect = 1,
            lightStrength = .5f,
            meshMode = new() { shader = mode, alpha = 1 },
        });
        return light;
    }

    Color32 GetPixel(float x, float y)
    {
        Stage.Step(1 / 60.0);
        Stage.Step(1 / 60.0);
        var picture = Window.Capture();
        var view = camera.View;
        var at = ((int)((y - view.Y) / view.Height * picture.Height) * picture.Width + (int)((x - view.X) / view.Width * picture.Width)) * 4;
        return new(picture.Pixels[at], picture.Pixels[at + 1], picture.Pixels[at + 2]);
    }

    [Theory]
    [InlineData(LightType.Point)]
    [InlineData(LightType.FreeForm)]
    [InlineData(LightType.Sprite)]
    public void Light_brightens_only_its_surroundings(LightType type)
    {
        var light = Add(new(-2, 3), type);
        if (type == LightType.FreeForm)
            light.model!.freeFormPoints = FreeFormPoints.CreateConvexLightShape([new(-1, -1), new(1, -1), new(1, 1), new(-1, 1)]);
        light.ForceUpdate();
        Assert.InRange(GetPixel(-2, 3).R, 210, 255);
        Assert.InRange(GetPixel(3, -5).R, 100, 104);
        light.Object.LocalPosition = new(3, -5, 0);
        Assert.InRange(GetPixel(3, -5).R, 210, 255);
        Assert.InRange(GetPixel(-2, 3).R, 100, 104);
        light.IsEnabled = false;
        Assert.InRange(GetPixel(3, -5).R, 100, 104);
    }

    [Fact]
    public void Camera_shows_no_light_of_lamps_on_layers_that_it_does_not_draw()
    {
        Add(default).Object.ViewLayer = 3;
        camera.ViewLayers = 0b1001;
        Assert.InRange(GetPixel(0, 0).R, 210, 255);
        camera.ViewLayers = 0b0001;
        Assert.InRange(GetPixel(0, 0).R, 100, 104);
    }

    [Fact]
    public void Blurred_image_of_a_page_does_not_contain_the_advert_in_front_of_it()
    {
        var advert = new StageObject("advert", Overlay.Root);
        advert.Add<Image>().Color = Color.Black;
        advert.Fill();
        Assert.Equal(0, GetPixel(0, 0).R);
        var picture = BlurredScreenshot.Capture();
        Assert.InRange(picture.Pixels[0], 100, 104);
        Assert.Equal(0, GetPixel(0, 0).R);
        picture.Destroy();
        advert.DestroyNow();
    }

    [Fact]
    public void Changing_the_sprite_of_a_light_takes_effect_immediately()
    {
        var model = Add(default, LightType.Sprite, MeshModeShader.Additive).model!;
        var white = GetPixel(0, 0);
        (model.needColor, model.sprite) = (true, new Sprite(new Texture(8, 8)));
        Assert.NotEqual(white, GetPixel(0, 0));
    }

    [Fact]
    public void Light_shape_that_was_changed_by_day_is_used_in_the_evening()
    {
        var light = Add(default, LightType.FreeForm);
        Assert.InRange(GetPixel(2, 0).R, 100, 104);
        Light2DRenderFeature.Instance.globalLightColor = Color.White;
        light.model!.freeFormPoints = FreeFormPoints.CreateConvexLightShape([new(-4, -4), new(4, -4), new(4, 4), new(-4, 4)], hasFalloff: false);
        light.ForceUpdate();
        Light2DRenderFeature.Instance.globalLightColor = evening;
        Assert.InRange(GetPixel(2, 0).R, 210, 255);
    }

    [Fact]
    public void Light_passes_neither_out_of_its_room_nor_into_a_room_in_front_of_it()
    {
        var room = new StageObject("room", root).Add<LightBorder>();
        room.Points = [new(-4, -4), new(0, -4), new(0, 4), new(-4, 4)];
        room.OrderInLayer = 10;
        var inside = Add(new(-1, 2), parent: room.Object);
        inside.model!.meshMode.sortingLayer.Order = 11;
        var behind = Add(new(.7f, -2));
        Assert.InRange(GetPixel(-1, 2).R, 220, 255);
        Assert.InRange(GetPixel(.7f, 2).R, 100, 104);
        Assert.InRange(GetPixel(.7f, -2).R, 220, 255);
        Assert.InRange(GetPixel(-.7f, -2).R, 100, 104);
        room.Open([false, true, false, false], room.Points);
        Assert.InRange(GetPixel(.3f, 2).R, 110, 255);
    }

    [Fact]
    public void Lamp_behind_a_room_shines_where_a_wall_of_the_room_was_removed()
    {
        var room = new StageObject("room", root).Add<LightBorder>();
        room.Points = [new(-4, -4), new(4, -4), new(4, 4), new(-4, 4)];
        room.OrderInLayer = 10;
        Add(new(1, 1));
        Assert.InRange(GetPixel(1, 1).R, 100, 104);
        room.Open(new bool[4], [new(-4, -4), new(4, -4), new(4, 0), new(-4, 0)]);
        Assert.InRange(GetPixel(1, 1).R, 220, 255);
        Assert.InRange(GetPixel(1, -.5f).R, 100, 104);
    }

    [Fact]
    public void Overlapping_lights_do_not_become_whiter_than_their_own_color()
    {
        for (var i = 0; i < 5; i++)
            Add(new(i * .1f, 0));
        var seen = GetPixel(.2f, 0);
        Assert.InRange(seen.R, 245, 255);
        Assert.InRange(seen.B, 170, 185);
    }

    [Fact]
    public void Bloom_works_even_if_the_light_texture_is_too_small_for_all_iterations()
    {
        var feature = Light2DRenderFeature.Instance;
        Add(Vector2.Zero);
        var plain = GetPixel(2.6f, 0).R;
        (feature.enableBloom, feature.iterations, feature.threshold) = (true, 16, .5f);
        var bloomed = GetPixel(2.6f, 0).R;
        (feature.enableBloom, feature.iterations, feature.threshold) = (false, 4, 1);
        Assert.InRange(bloomed, plain + 5, 255);
        Assert.Equal(plain, GetPixel(2.6f, 0).R);
    }

    [Fact]
    public void Unchanged_lights_are_not_redrawn_and_cause_no_draw_calls_by_day()
    {
        Add(Vector2.Zero);
        GetPixel(0, 0);
        for (var i = 0; i < 3; i++)
        {
            Stage.Step(1 / 60.0);
            Window.Draw();
        }
        Stage.Step(1 / 60.0);
        Assert.False(Window.Draw());
        Light2DRenderFeature.Instance.globalLightColor = Color.White;
        Stage.Step(1 / 60.0);
        Assert.True(Window.Draw());
        Assert.Equal(0, DrawList.CallCount);
    }

    [Fact]
    public void Flickering_affects_all_lights_with_the_same_model_and_stays_within_its_range()
    {
        var (candle, other) = (Add(Vector2.Zero), Add(new(4, 0)));
        other.BindModel(candle.model!);
        var flicker = candle.Add<LightFlicker>();
        (flicker.flickersPerSecond, flicker.flickerRangeMin, flicker.flickerRangeMax) = (10, -.2f, -.1f);
        Stage.Step(.05);
        Assert.Equal(1, other.model!.color.A);
        var seen = new HashSet<float>();
        for (var i = 0; i < 30; i++)
        {
            Stage.Step(.06);
            seen.Add(other.model.color.A);
        }
        Assert.InRange(seen.Count, 12, 16);
        Assert.All(seen.Skip(1), static strength => Assert.InRange(strength, .8f, .9f));
    }

    [Fact]
    public void DestroyTimer_destroys_its_object_after_two_seconds()
    {
        var thing = new StageObject("sparks", root);
        thing.Add<DestroyTimer>();
        for (var i = 0; i < 20; i++)
            Stage.Step(.1);
        Assert.True(thing.Exists());
        for (var i = 0; i < 3; i++)
            Stage.Step(.1);
        Assert.False(thing.Exists());
    }

    [Fact]
    public void Firelight_slowly_brightens_and_dims_even_while_its_lamp_is_dragged()
    {
        var fire = Add(Vector2.Zero);
        fire.model!.breath = .2f;
        var brightness = new List<int>();
        for (var i = 0; i < 120; i++)
        {
            fire.Object.LocalPosition = new(i % 2 * .4f, 0, 0);
            brightness.Add(GetPixel(.2f, 0).R);
        }
        Assert.True(brightness.Max() - brightness.Min() > 10);
        Assert.All(brightness.Zip(brightness.Skip(1)), static pair => Assert.InRange(pair.Second - pair.First, -6, 6));
    }

    [Fact]
    public void Light_of_a_deleted_lamp_disappears()
    {
        var light = Add(Vector2.Zero);
        Assert.InRange(GetPixel(0, 0).R, 210, 255);
        light.Object.Destroy();
        Stage.Step(1 / 60.0);
        Window.Draw();
        Assert.InRange(GetPixel(0, 0).R, 100, 104);
    }

    [Fact]
    public void Renderer_of_a_light_is_destroyed_with_the_light()
    {
        var light = Add(Vector2.Zero);
        Stage.Step(1 / 60.0);
        var count = LightingMeshRenderer.GetCount();
        light.Object.Destroy();
        Stage.Step(1 / 60.0);
        Stage.Step(1 / 60.0);
        Assert.Equal(count - 1, LightingMeshRenderer.GetCount());
        Assert.DoesNotContain(LightingManager2D.Get().Object.Children, static proxy => !proxy.Get<LightingMeshRenderer>()!.owner.Exists());
    }

    [Fact]
    public void Scattering_kernel_has_no_effect_without_strength_and_its_weights_add_up_to_1()
    {
        var still = KernelCalculator.CalculateKernel(25, Vector3.Zero, Vector3.One);
        Assert.Equal(new Vector4(1, 1, 1, 0), still[0]);
        Assert.All(still.Skip(1), static one => Assert.Equal(Vector3.Zero, new Vector3(one.X, one.Y, one.Z)));
        Assert.Equal((-3, 3), (still.Min(static one => one.W), still.Max(static one => one.W)));
        var soft = KernelCalculator.CalculateKernel(20, Vector3.One, new(1, .5f, .2f));
        Assert.Equal(2, soft.Max(static one => one.W));
        Assert.Equal(1, soft.Sum(static one => one.Y), 4);
        for (var samples = 2; samples <= 32; samples++)
            Assert.Equal(1, KernelCalculator.CalculateKernel(samples, Vector3.One, Vector3.Zero).Sum(static one => one.X), 4);
    }
}
