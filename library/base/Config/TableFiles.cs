namespace Casolet.Config;

/// <summary>Where table files come from: whoever loads assets connects the two. Null stands for a missing file.</summary>
public static class TableFiles
{
    /// <summary>Reads from the asset bundles, by a path such as "Configs/PutItemTemplateByte.rtb".</summary>
    public static Func<string, byte[]?> Bundled { get; set; } = _ => null;

    /// <summary>Reads a built-in resource, by a path such as "Config/PutItemTemplateByte".</summary>
    public static Func<string, byte[]?> BuiltIn { get; set; } = _ => null;
}
