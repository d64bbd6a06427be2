using System.Numerics;
using Casolet.Assets;

namespace Casolet.Launcher;

public static class LaunchResourceUtil
{
    public static T? LoadAsset<T>(string path) where T : Asset => AddressableHelper.LoadAssetAtPath<T>(path);

    /// <summary>Creates a copy of a template at the origin of its parent. Returns null if the parent or one of the needed files is missing.</summary>
    public static StageObject? InstantiateDump(string path, StageObject? parent)
    {
        try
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
        catch (Exception problem)
        {
            Log.Error($"{path}: {problem.Message}");
            return null;
        }
    }
}
