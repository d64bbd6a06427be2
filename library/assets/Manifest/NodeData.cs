namespace Casolet.Assets;

/// <summary>Location of an asset: its path and the name of its bundle.</summary>
public sealed record VariantValue(string assetPath, string manifestName);

public readonly record struct VariantItem(uint variantKey, VariantValue manifestValue);

/// <summary>The location of an asset. If the asset has several variants, each variant has its own location.</summary>
public sealed class NodeData
{
    public List<VariantItem> variants { get; } = [];

    public static NodeData Of(string assetPath, string manifestName) => new() { variants = { new(0, new(assetPath, manifestName)) } };

    /// <summary>
    /// Returns where the asset's variant with this key is stored. If there is no such variant, returns a compatible one, as defined by
    /// <see cref="VariantHelper.IsMatch"/>. Key 0 returns the first variant.
    /// </summary>
    public VariantValue? TryGetVariantResult(uint variant)
    {
        if (variants.Count == 0)
            return null;
        if (variant == 0)
            return variants[0].manifestValue;
        VariantValue? compatible = null;
        foreach (var (key, value) in variants)
        {
            var (isExact, isCompatible) = VariantHelper.IsMatch(variant, key);
            if (isExact)
                return value;
            if (isCompatible)
                compatible = value;
        }
        return compatible;
    }

    public void ToBytes(BinaryWriter writer)
    {
        writer.Write(variants.Count);
        foreach (var (key, value) in variants)
        {
            writer.Write(key);
            writer.Write(value.assetPath);
            writer.Write(value.manifestName);
        }
    }

    public static NodeData ReadFromBytes(BinaryReader reader)
    {
        var data = new NodeData();
        for (var left = reader.ReadCount(); left > 0; left--)
            data.variants.Add(new(reader.ReadUInt32(), new(reader.ReadString(), reader.ReadString())));
        return data;
    }
}
