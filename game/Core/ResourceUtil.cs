using System.Text;
using System.Text.RegularExpressions;
using Casolet.Assets;
using Casolet.Platform;

namespace Casolet.Core;

/// <summary>Marks types of assets whose file names lack the size: "Sofa_Pink_2x1x1" is stored as "Sofa_Pink".</summary>
public interface IAssetFileWithoutSizeSuffix;

/// <summary>Loads assets and instantiates blueprints.</summary>
public static partial class ResourceUtil
{
    public static T? LoadAsset<T>(string asset) where T : Asset =>
        Engine.Assets.Load<T>(typeof(T).IsAssignableTo(typeof(IAssetFileWithoutSizeSuffix)) ? RemoveSizeFromPath(asset) : asset);

    /// <summary>Creates an object from a blueprint file. Its position is (0, 0, 0) in the world, not in the parent.</summary>
    public static StageObject? InstantiateDump(string path, StageObject? parent)
    {
        if (!parent.Exists() || LoadAsset<Blueprint>(path) is not { } template)
            return null;
        var made = Reset(template.Instantiate(parent, active: false));
        made.SetActive(true);
        return made;
    }

    /// <summary>Creates an object from a blueprint and places it at the world's origin, without a parent.</summary>
    public static StageObject? InstantiateDump(string path) => LoadAsset<Blueprint>(path) is { } template ? Reset(template.Instantiate()) : null;

    public static string GetAppVersion() => VTNative.Instance.GetThisAppVerName();

    public static byte[] GetAppVersionEncoding() => Encoding.UTF8.GetBytes(GetAppVersion());

    public static string GetResourceVersion() => AddressableHelper.GetLastValidResourceVersion();

    public static byte[] GetResourceVersionEncoding() => Encoding.UTF8.GetBytes(GetResourceVersion());

    /// <summary>Removes the size from a path, together with the extension, which isn't needed: "Sofa_Pink_2x1x1.asset" becomes "Sofa_Pink".</summary>
    internal static string RemoveSizeFromPath(string path)
    {
        var parts = Path.GetFileNameWithoutExtension(path).Split('_');
        return parts.Length >= 2 && Size().IsMatch(parts[^1]) ? path[..path.LastIndexOf('_')] : path;
    }

    static StageObject Reset(StageObject made)
    {
        made.Position = Vector3.Zero;
        made.Turn = 0;
        made.LocalScale = Vector3.One;
        return made;
    }

    [GeneratedRegex(@"^\d+x\d+x\d+$")]
    private static partial Regex Size();
}
