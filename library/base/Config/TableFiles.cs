namespace Casolet.Config;

/// <summary>Functions that read table files. The program sets them at start-up. They return null if a file is missing.</summary>
public static class TableFiles
{
    /// <summary>Reads a file from the asset bundles, by a path such as "Configs/PutItemTemplateByte.rtb".</summary>
    public static Func<string, byte[]?> ReadBundled { get; set; } = _ => null;

    /// <summary>Reads a built-in resource, by a path such as "Config/PutItemTemplateByte".</summary>
    public static Func<string, byte[]?> ReadBuiltIn { get; set; } = _ => null;
}
