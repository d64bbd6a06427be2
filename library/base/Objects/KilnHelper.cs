using System.Numerics;
using Casolet.Engine;

namespace Casolet.Base;

/// <summary>Finding, making and measuring objects.</summary>
public static partial class KilnHelper
{
    public static StageObject? FindStageObjectByName(StageObject? parent, string name) =>
        name.Length == 0 ? null : parent?.Children.FirstOrDefault(child => child.Name == name);

    /// <summary>The direct children first, then below each in turn.</summary>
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

    /// <summary>A copy of a built-in template.</summary>
    public static StageObject? InstantiateBlueprint(string path, StageObject? parent = null) => Resources.Load<Blueprint>(path)?.Instantiate(parent);

    public static StageObject? InstantiateDump(string path, StageObject parent) => InstantiateBlueprint(path, parent);

    public static StageObject? InstantiateBlueprint(string path, Vector3 pos, float turn, StageObject? parent)
    {
        var made = InstantiateBlueprint(path, parent);
        if (made != null)
            (made.Position, made.Turn) = (pos, turn);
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

    /// <summary>The mask by which a camera names the view layers that it draws.</summary>
    public static uint CalcLayer(params ReadOnlySpan<int> viewLayers)
    {
        var mask = 0u;
        foreach (var layer in viewLayers)
            mask |= 1u << layer;
        return mask;
    }

    public static void SetAllRenderersLayer(StageObject go, int viewLayer)
    {
        foreach (var renderer in go.GetAllBelow<Renderer>())
            renderer.Object.ViewLayer = viewLayer;
    }

    /// <summary>All renderers at or below the object get this shader, each with its own material's values.</summary>
    public static void SetShader(StageObject go, Shader shader)
    {
        foreach (var renderer in go.GetAllBelow<Renderer>())
        {
            var own = renderer.Material?.Copy() ?? new Material(shader);
            own.Shader = shader;
            renderer.Material = own;
        }
    }

    /// <summary>Around what is drawn at or below the object, and the places of those that draw nothing; inactive ones don't count.</summary>
    public static Rect CalcGamaObjectBoundsInWorld(StageObject go)
    {
        if (!go.IsActiveInTree)
            return default;
        var place = new Vector2(go.Position.X, go.Position.Y);
        var bounds = go.Get<Renderer>()?.WorldBounds ?? Rect.Between(place, place);
        foreach (var child in go.Children)
            if (child.IsActiveInTree)
                bounds = bounds.Union(CalcGamaObjectBoundsInWorld(child));
        return bounds;
    }
}
