using System.Numerics;
using Casolet.Assets;
using Casolet.Engine;

namespace Casolet.Launcher;

/// <summary>How the launcher loads what it shows.</summary>
public static class LaunchResourceUtil
{
    public static T? LoadAsset<T>(string path) where T : Asset => AddressableHelper.LoadAssetAtPath<T>(path);

    /// <summary>A copy of the template at its parent's origin; none without a parent or template.</summary>
    public static StageObject? InstantiateDump(string path, StageObject? parent)
    {
        if (!parent.Exists() || LoadAsset<Blueprint>(path) is not { } template)
            return null;
        var made = template.Instantiate(parent, active: false);
        made.LocalPosition = Vector3.Zero;
        made.LocalEuler = Vector3.Zero;
        made.LocalScale = Vector3.One;
        made.SetActive(true);
        return made;
    }
}
