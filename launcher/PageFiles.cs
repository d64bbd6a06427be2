using Casolet.Assets;
using Casolet.Engine;

namespace Casolet.Program;

/// <summary>Pages lie in bundles of their own, under their names.</summary>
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
