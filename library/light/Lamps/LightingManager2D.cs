using System.Numerics;

namespace Casolet.Light;

/// <summary>Parent of the objects that draw the lights. Stays at the origin, so that their local coordinates are world coordinates.</summary>
public sealed class LightingManager2D : UpdatableComponent
{
    static LightingManager2D? instance;

    public static LightingManager2D Get()
    {
        if (!instance.Exists())
            instance = Pages.GetAll<LightingManager2D>().FirstOrDefault() ?? new StageObject("Lighting Manager 2D").Add<LightingManager2D>();
        return instance;
    }

    protected override void Created()
    {
        if (!instance.Exists())
            instance = this;
        else if (instance != this)
        {
            Log.Warning($"Glowmere2D: Lighting Manager duplicate was found, new instance destroyed. ({Object.Path})");
            foreach (var other in Pages.GetAll<LightingManager2D>())
                if (other != instance)
                    other.Object.Destroy();
            return;
        }
        Object.KeepAcrossPages();
    }

    protected override void Update() => (Object.LocalPosition, Object.LocalEuler, Object.LocalScale) = (Vector3.Zero, Vector3.Zero, Vector3.One);
}

/// <summary>Assigns a mesh renderer to each light.</summary>
public static class MeshRendererManager
{
    /// <summary>Returns the renderer of the light. Null if <see cref="Light2DSettings.Instance"/> is null.</summary>
    public static LightingMeshRenderer? Pull(Light2D light)
    {
        if (!LightingMeshRenderer.map.TryGetValue(light, out var found) || !found.Exists())
            return AddBuffer(light);
        found.Object.SetActive(true);
        return light.model!.meshMode.proxy = found;
    }

    public static LightingMeshRenderer? AddBuffer(Light2D light)
    {
        if (Light2DSettings.Instance == null)
            return null;
        var thing = new StageObject($"Mesh Renderer (Id :{LightingMeshRenderer.GetCount() + 1})", LightingManager2D.Get().Object);
        var made = LightingMeshRenderer.map[light] = thing.Add<LightingMeshRenderer>();
        made.Initialize(light);
        return made;
    }

    public static void DestroyLight(Light2D light)
    {
        // Models stay in memory longer than the page of their lights, so they must not refer to it.
        if (LightingMeshRenderer.map.Remove(light, out var removed) && light.model is { meshMode: var mode } && mode.proxy == removed)
            mode.proxy = null;
    }
}
