using Casolet.Engine;

namespace Casolet.Light;

/// <summary>The light that falls on all that a camera draws: white by day, blue in the evening.</summary>
public sealed class Light2DRenderFeature : RenderFeature
{
    readonly Evening evening;

    public Light2DRenderFeature() => evening = new Evening(this);

    /// <summary>There is always one. Cameras wear it through <see cref="Light2DCamera"/>.</summary>
    public static Light2DRenderFeature Instance { get; private set; } = new();

    /// <summary>What the world's colours are multiplied by. White costs nothing.</summary>
    public Color globalLightColor { get; set => Set(ref field, value); } = Color.White;

    protected override void AddRenderPasses(Camera camera)
    {
        if (globalLightColor != Color.White)
            camera.AddPass(evening);
    }

    sealed class Evening(Light2DRenderFeature feature) : ICameraPass
    {
        readonly Texture white = new(1, 1);
        Material? combine;

        public int Event => PassEvent.AfterTransparent + 1;

        public void Run(Camera camera)
        {
            combine ??= new Material(Shader.Find("VINTU/Internal/CombineLight")!) { Blend = Blend.Multiply };
            combine.Set("_GlobalColor", feature.globalLightColor);
            camera.Cover(white, combine);
        }
    }
}
