using System.Numerics;

namespace Casolet.Light;

/// <summary>
/// Mirrors the camera's image at a plane, without a second camera. To show the reflection, a surface needs a shader that is tagged
/// <see cref="Shader.Transparent"/> and reads the global texture <see cref="TextureName"/>.
/// </summary>
public sealed class ScreenSpacePlanarReflections : RenderFeature
{
    public const string TextureName = "_ScreenSpacePlanarReflectionTexture";

    readonly EffectPass m_ReflectionsPass;
    readonly Vector4[] m_ReflectionData = new Vector4[3];
    RenderTarget? copy, result, m_Temp;
    Material? material;

    public ScreenSpacePlanarReflections() => m_ReflectionsPass = new(400, Execute);

    /// <summary>Rotation of the mirror plane. Without a rotation, the plane is horizontal.</summary>
    public Quaternion PlaneRotation { get; set => Set(ref field, value); } = Quaternion.Identity;
    public Vector3 PlaneLocation { get; set => Set(ref field, value); }

    /// <summary>
    /// A reflection can only show what is in the camera's view. If true, the reflected image is stretched at its edge to fill the missing part.
    /// </summary>
    public bool ApplyEdgeStretch { get; set => Set(ref field, value); } = true;
    public float StretchThreshold { get; set => Set(ref field, value); } = .95f;
    public float StretchIntensity { get; set => Set(ref field, value); } = 1;

    public bool ApplyBlur { get; set => Set(ref field, value); } = true;

    /// <summary>Bit mask of the layers with reflecting surfaces. If 0, the reflection covers the whole screen.</summary>
    public uint ReflectiveSurfaceLayer { get; set => Set(ref field, value); }

    protected override void AddRenderPasses(Camera camera) => camera.AddPass(m_ReflectionsPass);

    protected override void Release()
    {
        copy?.Destroy();
        result?.Destroy();
        m_Temp?.Destroy();
    }

    void Execute(Camera camera)
    {
        var (width, height) = camera.PixelSize;
        var view = camera.DrawnWorldRect;
        var all = new Rect(0, 0, 1, 1);
        var area = ReflectiveSurfaceLayer == 0 ? all : EffectResources.ToViewCoordinates(view, camera.GetLayerBounds(ReflectiveSurfaceLayer));
        if (area.Width <= 0 || area.Height <= 0)
            return;
        EffectResources.EnsureSize(ref copy, width, height);
        EffectResources.EnsureSize(ref result, width, height);
        copy.CopyFromScreen();
        material ??= EffectResources.New("Hidden/VINTU/Rendrix/PlanarReflection");
        var normal = Vector3.Transform(Vector3.UnitY, PlaneRotation);
        normal = normal.Length() > .00001f ? Vector3.Normalize(normal) : Vector3.Zero;
        m_ReflectionData[0] = new Vector4(normal, -Vector3.Dot(normal, PlaneLocation));
        m_ReflectionData[1] = new Vector4(1f / width, 1f / height, .5f / width, .5f / height);
        m_ReflectionData[2] = new Vector4(1, ApplyEdgeStretch ? StretchThreshold : 1, StretchIntensity, 0);
        material.Set("ReflectionData", m_ReflectionData);
        material.Set("_View", new Vector4(view.X, view.Y, view.Width, view.Height));
        if (ApplyBlur)
        {
            EffectResources.EnsureSize(ref m_Temp, width, height);
            m_Temp.Blit(copy, material, 0, part: area);
            result.Blit(m_Temp, material, 1, part: area);
        }
        else
            result.Blit(copy, material, 0, part: area);
        Material.SetGlobal(TextureName, result);
    }
}
