using Casolet.Assets;

namespace Casolet.Program;

/// <summary>Finds the templates of pages (the scenes of the game) by name. Each page has its own asset bundle.</summary>
static class PageTemplates
{
    public static Blueprint? Find(string name)
    {
        if (!AddressableHelper.TryGetManifestBySceneName(name, out var group) || group == null)
            return null;
        var path = $"{Constants.PrefixPath}/Pages/{name}.page";
        return AssetBundleUtility.LoadWithDependencies(AddressableHelper.MainManifest!, group)?.Load<Blueprint>(path);
    }
}
