using System.Text.RegularExpressions;

namespace Casolet.Assets;

/// <summary>Marks a string that refers to an asset. The asset's path is relative to <see cref="prefixStr"/>.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class PathToObjectAttribute : Attribute
{
    public PathToObjectAttribute() : this(Constants.PrefixPath) { }

    public PathToObjectAttribute(string prefix)
    {
        PathAttributeTools.VerifyPrefixStr(ref prefix);
        prefixStr = prefix;
    }

    public string prefixStr { get; }
}

/// <summary>Result of checking an asset reference.</summary>
public enum PathState
{
    Normal,
    ContentEmpty,
    ContentError,
    NoMatchAndGUIDToPath,
    NoMatchAndPathToGUID,
    OnlyPathAndContentError,
    OnlyPathAndContentInvalid,
    OnlyPathAndContentValid,
    OnlyGUIDAndContentInvalid,
    OnlyGUIDAndContentValid,
    GUIDAndPathInvalid,
    GUIDOrPathInvalid,
    PrefixError,
}

/// <summary>Parses and creates asset references. Their format is "&amp;guid&amp;path", only a GUID, or only a path.</summary>
public static partial class PathAttributeTools
{
    const char m_Separator = '&';

    public static string CombineGUIDPath(string guid, string path) => $"{m_Separator}{guid}{m_Separator}{path}";

    /// <summary>Reads an asset's GUID, its path or both from a text. Returns false if the text contains neither.</summary>
    public static bool SplitContent(string? content, out string guid, out string path)
    {
        (guid, path) = ("", "");
        if (string.IsNullOrEmpty(content))
            return false;
        if (Both().Match(content) is { Success: true } both)
        {
            (guid, path) = (both.Groups[1].Value, both.Groups[2].Value);
            return true;
        }
        var isGuid = Guid.TryParse(content, out _);
        if (!isGuid && IsAssetFilePath(content))
            path = content;
        else
            guid = content;
        return isGuid || path.Length > 0;
    }

    /// <summary>Appends a slash to the prefix if it doesn't end with one. Returns false if the prefix isn't below "Assets/".</summary>
    public static bool VerifyPrefixStr(ref string prefix)
    {
        if (string.IsNullOrEmpty(prefix))
            return true;
        if (!IsAssetPath(prefix))
            return false;
        if (!prefix.EndsWith('/'))
            prefix += '/';
        return true;
    }

    public static PathState RefreshContent(string? content, string prefix = "")
    {
        if (!VerifyPrefixStr(ref prefix))
            return PathState.PrefixError;
        if (SplitContent(content, out var guid, out _))
            return PathState.Normal;
        return guid.Length == 0 ? PathState.ContentEmpty : PathState.ContentError;
    }

    public static string GetPathByPrefix(string path, string? prefix) => prefix + path;

    public static string GetPathWithoutPrefix(string path, string? prefix)
    {
        if (string.IsNullOrEmpty(prefix))
            return path;
        if (path.StartsWith(prefix, StringComparison.Ordinal))
            return path[prefix.Length..];
        Log.Warning($"路径分离错误:{path} | {prefix}");
        return path;
    }

    public static bool IsAssetPath(string path, string prefix = "") =>
        (prefix + path).StartsWith(Constants.UPPER_ASSET_PATH_START, StringComparison.Ordinal);

    public static bool IsAssetFilePath(string path) => path.Contains('.');

    public static string GetStagehandBehaviourName(string typeName) => typeName[(typeName.LastIndexOf('.') + 1)..];

    public static string GetObjFullPath(StageObject? thing) => thing.Exists() ? thing.Path : "";

    [GeneratedRegex("^&([0-9A-Fa-f]{32})&(.+)$")]
    private static partial Regex Both();
}
