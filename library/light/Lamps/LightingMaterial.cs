namespace Casolet.Light;

/// <summary>The material of one light, created from the path of its shader.</summary>
public sealed class LightingMaterial
{
    Material? material;

    public string path { get; private init; } = "";
    public Texture? texture { get; init; }

    public static LightingMaterial Load(string path)
    {
        var loaded = new LightingMaterial { path = path };
        if (loaded.Get() == null)
            Log.Error($"Glowmere: Shader Not Found '{path}'");
        return loaded;
    }

    public Material? Get()
    {
        if (material != null || Shader.Find(path) is not { } shader)
            return material;
        material = new Material(shader);
        if (texture != null)
            material.Set("_MainTex", texture);
        return material;
    }
}
