using System.Numerics;

namespace Casolet.Base;

/// <summary>Finds, creates and measures the objects of a page.</summary>
public static partial class KilnHelper
{
    public static StageObject? FindStageObjectByName(StageObject? parent, string name) =>
        name.Length == 0 ? null : parent?.Children.FirstOrDefault(child => child.Name == name);

    /// <summary>Searches the direct children first, then the descendants of each child.</summary>
    public static StageObject? FindStageObjectByNameInAllChildren(StageObject? parent, string name)
    {
        if (FindStageObjectByName(parent, name) is { } direct)
            return direct;
        foreach (var child in parent?.Children ?? [])
            if (FindStageObjectByNameInAllChildren(child, name) is { } found)
                return found;
        return null;
    }

    public static T? FindComponent<T>(StageObject go, string name) where T : class => FindStageObjectByNameInAllChildren(go, name)?.Get<T>();

    /// <summary>Creates an object from a blueprint in the built-in resources. Null if the blueprint is missing.</summary>
    public static StageObject? InstantiateBlueprint(string path, StageObject? parent = null) => Resources.Load<Blueprint>(path)?.Instantiate(parent);

    public static StageObject? InstantiateDump(string path, StageObject parent) => InstantiateBlueprint(path, parent);

    public static StageObject? InstantiateBlueprint(string path, Vector3 pos, float rotation, StageObject? parent)
    {
        var made = InstantiateBlueprint(path, parent);
        if (made != null)
            (made.Position, made.Turn) = (pos, rotation);
        return made;
    }

    public static StageObject AddChild(StageObject parent, StageObject child, bool layerFollowParent)
    {
        if (layerFollowParent)
            child.ViewLayer = parent.ViewLayer;
        child.SetParent(parent, keepWorldPose: false);
        child.LocalScale = Vector3.One;
        child.LocalEuler = Vector3.Zero;
        child.LocalPosition = Vector3.Zero;
        return child;
    }

    /// <summary>Combines view layers into the bit mask that cameras use.</summary>
    public static uint CalcLayer(params ReadOnlySpan<int> viewLayers)
    {
        var mask = 0u;
        foreach (var layer in viewLayers)
            mask |= 1u << layer;
        return mask;
    }

    public static void SetAllRenderersLayer(StageObject go, int viewLayer)
    {
        foreach (var renderer in go.GetAllInChildren<Renderer>())
            renderer.Object.ViewLayer = viewLayer;
    }

    /// <summary>Sets the shader of all renderers at or below the object. Each renderer gets its own copy of its material.</summary>
    public static void SetShader(StageObject go, Shader shader)
    {
        foreach (var renderer in go.GetAllInChildren<Renderer>())
        {
            var own = renderer.Material?.Copy() ?? new Material(shader);
            own.Shader = shader;
            renderer.Material = own;
        }
    }

    /// <summary>Returns the world bounds of all active objects at or below this one. Objects without a renderer count as points.</summary>
    public static Rect CalcGamaObjectBoundsInWorld(StageObject go)
    {
        if (!go.IsActiveInTree)
            return default;
        var place = new Vector2(go.Position.X, go.Position.Y);
        var bounds = go.Get<Renderer>()?.WorldBounds ?? Rect.FromCorners(place, place);
        foreach (var child in go.Children)
            if (child.IsActiveInTree)
                bounds = bounds.Union(CalcGamaObjectBoundsInWorld(child));
        return bounds;
    }
}
