namespace Casolet.Engine;

/// <summary>A material as text: <c>MaterialData { shader=Hair values=[{name=_Color color=#FFEEDD}] }</c>.</summary>
public sealed class MaterialData : DataAsset, IAssetContainer
{
    Material? material;

    public string shader = "";
    public Blend? blend;
    public string[] keywords = [];
    public MaterialProperty[] values = [];

    public Asset? As(Type type) => type == typeof(Material) ? material ??= Make() : null;

    Material Make()
    {
        var found = shader.Length == 0 ? null : Shader.Find(shader);
        if (shader.Length > 0 && found == null)
            Log.UnexpectedError($"{Name}.mat: there is no shader {shader}");
        var made = new Material(found ?? Shader.Default) { Name = Name };
        made.Blend = blend ?? made.Blend;
        foreach (var keyword in keywords)
            made.Switch(keyword, true);
        foreach (var value in values)
            value.Apply(made);
        return made;
    }
}

/// <summary>
/// A named value of a material: a texture, color, vector or number. If several of these are set, the first one in this order is used.
/// </summary>
[DataInclude]
public sealed class MaterialProperty
{
    public string name = "";
    public Texture? texture;
    public Color? color;
    public System.Numerics.Vector4? vector;
    public float number;

    internal void Apply(Material material)
    {
        if (texture != null)
            material.Set(name, texture);
        else if (color is { } painted)
            material.Set(name, painted);
        else if (vector is { } numbers)
            material.Set(name, numbers);
        else
            material.Set(name, number);
    }
}
