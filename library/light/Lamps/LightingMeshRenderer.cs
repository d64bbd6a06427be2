using System.Numerics;

namespace Casolet.Light;

/// <summary>Draws one light, with its own material, into the texture that contains all lights.</summary>
public sealed class LightingMeshRenderer : UpdatableComponent
{
    /// <summary>A square from -1 to 1. The object's scale gives it the size of the light.</summary>
    static readonly Mesh quad = CreateQuad();

    internal static readonly Dictionary<Light2D, LightingMeshRenderer> map = [];

    /// <summary>All values that affect how the light looks. If none has changed since the last frame, the update is skipped.</summary>
    readonly record struct Look(
        Matrix3x2 Place, float Depth, int ViewLayer, Light2DModel Model, Color Color,
        float Size, float LightPower, float Strength, float Inner, float OuterAngle, float Effect,
        (float, float) Form, float Tyndall, Texture? Decal, Sprite? Sprite, bool NeedsColor,
        LightType Type, MeshModeShader Shader, Material? Custom, string Layer, int Order, bool[]? OpenSides, Matrix3x2 BorderWorldMatrix,
        double Time);

    readonly double began = Clock.Time;
    Look look;

    Material?[] materials = new Material?[1];
    Material?[]? meshModeMaterial;
    MeshModeShader meshModeShader;

    public Light2D? owner { get; private set; }
    public MeshRenderer? meshRenderer { get; private set; }

    /// <summary>Increased whenever a light is added, removed or changed.</summary>
    internal static int Version { get; set; }

    public static int GetCount() => map.Count;

    internal void Initialize(Light2D light)
    {
        meshRenderer = Add<MeshRenderer>();
        owner = light;
    }

    public void UpdateLight(Light2D light, MeshMode meshMode, bool force)
    {
        var model = light.model!;
        var border = light.Border;
        var (thing, layer) = (light.Object, meshMode.sortingLayer);
        var now = new Look(
            thing.WorldMatrix, thing.Position.Z, thing.ViewLayer, model, model.color with { A = model.color.A * meshMode.alpha * light.Strength },
            model.size, model.lightPower, model.lightStrength, model.spotAngleInner, model.spotAngleOuter, model.globalEffect,
            (model.freeFormPoint, model.freeFormFalloffStrength), model.tyndallStrength, model.decalMap, model.sprite, model.needColor,
            model.lightType, meshMode.shader, meshMode.materials.FirstOrDefault(), layer.Name, layer.Order,
            border?.OpenSides, border?.Object.WorldMatrix ?? default,
            model.lightType == LightType.FreeUVFlow ? Light2D.Time : 0);
        if (!force && now == look && meshModeMaterial == meshMode.materials)
            return;
        look = now;
        Version++;
        if (meshModeMaterial != meshMode.materials || meshModeShader != meshMode.shader)
        {
            (meshModeMaterial, meshModeShader) = (meshMode.materials, meshMode.shader);
            materials = new Material?[1];
        }
        Follow(thing, model.lightType == LightType.FreeForm ? 1 : model.size);
        if (!meshRenderer.Exists())
            return;
        var name = GetShaderName(model.lightType, meshMode.shader);
        if (materials[0] == null || meshMode.shader == MeshModeShader.Custom || materials[0]!.Shader.Name != name)
            materials = GetMaterials(name, meshMode);
        if (materials[0] is { } material)
            SetMaterialValues(material, light, model, border);
        meshRenderer.Materials = materials;
        layer.ApplyToMeshRenderer(meshRenderer);
        var mesh = GetMeshLight(light);
        // Without a material, the light would appear as a white square.
        meshRenderer.Mesh = materials[0].Exists() ? mesh : null;
    }

    protected override void LateUpdate()
    {
        if (!owner.Exists())
            Object.Destroy();
        else if (meshRenderer.Exists())
            meshRenderer.IsEnabled = owner.IsActiveAndEnabled && Light2DRenderFeature.Instance.IsOn && (owner.inScreen || owner.InCameras());
    }

    protected override void Destroyed()
    {
        foreach (var material in materials)
            if (material != null && meshModeMaterial?.Contains(material) != true)
                material.Destroy();
    }

    void Follow(StageObject light, float size)
    {
        if (Object.ViewLayer != light.ViewLayer)
            Object.ViewLayer = light.ViewLayer;
        var scale = light.WorldScale;
        Object.LocalPosition = light.Position;
        Object.LocalEuler = new Vector3(0, 0, light.Turn);
        Object.LocalScale = new Vector3(scale.X * size, scale.Y * size, 1);
    }

    void SetMaterialValues(Material material, Light2D light, Light2DModel model, LightBorder? border)
    {
        material.Set("_Color", look.Color);
        material.Set("_GlobalEffect", model.globalEffect);
        material.Switch("BORDER", border != null);
        if (border != null)
            material.Set("_Edges", border.EdgePlanes);
        switch (model.lightType)
        {
            case LightType.FreeForm or LightType.FreeUVFlow:
                material.Set("_Strength", model.freeFormFalloffStrength);
                material.Set("_Point", model.freeFormPoint);
                break;
            case LightType.Tyndall:
                material.Set("_TyndallStrength", model.tyndallStrength);
                goto default;
            default:
                material.Set("_Power", model.lightPower);
                material.Set("_Strength", model.lightStrength);
                material.Set("_Outer", model.spotAngleOuter - model.spotAngleInner);
                material.Set("_Inner", model.spotAngleInner);
                break;
        }
        if (model.lightType is LightType.Point or LightType.FreeForm && model.meshMode.shader != MeshModeShader.Custom)
            return;
        meshRenderer!.Texture = light.GetSprite()?.Texture;
        material.Set("_NeedColor", model.needColor ? 1f : 0);
        if (model.decalMap.Exists())
            material.Set("_DecalTex", model.decalMap);
        material.Set("_Seed", new Vector4(model.uvSeed, model.uvMoveSpeed.X, model.uvMoveSpeed.Y));
        if (model.lightType == LightType.FreeUVFlow)
            material.Set("_Time", (float)(Clock.Time - began));
    }

    Material?[] GetMaterials(string name, MeshMode meshMode) => name.Length == 0 ? meshMode.materials : [LightingMaterial.Load(name).Get()];

    static Mesh? GetMeshLight(Light2D light) => light.model!.lightType switch
    {
        LightType.FreeForm or LightType.FreeUVFlow => light.freeForm.GetMesh(),
        LightType.Sprite => light.GetSprite()?.Mesh,
        _ => quad,
    };

    static string GetShaderName(LightType type, MeshModeShader shader) => type switch
    {
        LightType.Point => shader switch
        {
            MeshModeShader.Additive => "VINTU/Internal/Light/PointLight",
            MeshModeShader.Alpha => "VINTU/Internal/Light/PointLight_Alpha",
            MeshModeShader.Mask => "VINTU/Internal/Light/PointLight_Mask",
            _ => "",
        },
        LightType.Decal => "VINTU/Internal/Light/DecalLight",
        LightType.Tyndall => "VINTU/Internal/Light/TyndallLight",
        LightType.Sprite => "VINTU/Internal/Light/SpriteLight",
        LightType.FreeUVFlow => "VINTU/Internal/Light/FreeUVFlowLight",
        _ => shader switch
        {
            MeshModeShader.Additive => "VINTU/Internal/MeshModeAdditive",
            MeshModeShader.Alpha => "VINTU/Internal/MeshModeAlpha",
            _ => "",
        },
    };

    static Mesh CreateQuad()
    {
        var mesh = new Mesh { Name = nameof(LightingMeshRenderer) };
        mesh.Set(
        [
            new(new(-1, -1), new(0, 0), Color32.White), new(new(1, -1), new(1, 0), Color32.White),
            new(new(1, 1), new(1, 1), Color32.White), new(new(-1, 1), new(0, 1), Color32.White),
        ], [2, 1, 0, 0, 3, 2]);
        return mesh;
    }
}
