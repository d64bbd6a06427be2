using Casolet.Assets;
using Casolet.Engine;

namespace Casolet.Program;

/// <summary>Finds page templates. Each page is in an asset bundle of its own, which is found by the page's name.</summary>
static class PageFiles
{
    public static Blueprint? Find(string name)
    {
        if (!AddressableHelper.TryGetManifestBySceneName(name, out var group) || group == null)
            return null;
        var path = $"{Constants.PrefixPath}/Pages/{name}.page";
        return AssetBundleUtility.LoadWithDependencies(AddressableHelper.MainManifest!, group)?.Load<Blueprint>(path);
    }
}
