using Casolet.Light;

namespace Casolet.Rooms;

/// <summary>The visuals of an item in a room: its image in the current rotation, and its lights.</summary>
public abstract class IsoObjectBaseController : Component, IModelAndSystemUser
{
    public SpriteRenderer spriteRenderer = null!;

    readonly List<Light2D> lights = [];

    public PutItem Item { get; protected set; } = null!;

    public IsoObjectAsset asset => Item.Asset;

    /// <summary>The rotation that is shown. -1 until it is set.</summary>
    public Degree degree { get; private set; } = (Degree)(-1);

    public DegreeData currentDegreeData => asset.GetRotationData(degree);

    public Vector2 worldTop => World(currentDegreeData.localTop);
    public Vector2 worldBottom => World(currentDegreeData.localBottom);
    public Vector2 worldLeftTop => World(currentDegreeData.localLeftTop);
    public Vector2 worldLeftBottom => World(currentDegreeData.localLeftBottom);
    public Vector2 worldRightTop => World(currentDegreeData.localRightTop);
    public Vector2 worldRightBottom => World(currentDegreeData.localRightBottom);
    public Vector2 worldCentre => (worldLeftTop + worldRightTop) / 2;

    /// <summary>Position of this object on the item's image, relative to the image's pivot. In world units.</summary>
    protected Vector2 Anchor => Item.Plane switch
    {
        _ when Item.IsSeated => default,
        IsoPlane.Type.RightWall => currentDegreeData.localRightBottom,
        IsoPlane.Type.LeftWall => currentDegreeData.localLeftBottom,
        _ => currentDegreeData.localBottom,
    };

    protected void SetDegree(Degree newDegree)
    {
        if (degree == newDegree)
            return;
        degree = newDegree;
        RefreshAllLight();
        OnDegreeChanged();
    }

    protected abstract void OnDegreeChanged();

    protected void SwitchAllLight(bool enable)
    {
        foreach (var light in lights)
            light.Object.SetActive(enable);
    }

    protected void SetGlowOpacity(float alpha)
    {
        foreach (var light in lights)
            light.Get<LampGlow>()?.SetOpacity(alpha);
    }

    protected void ChangeLightLayer(string layer, int order)
    {
        foreach (var light in lights)
            if (light.Get<LampGlow>() is { } glow)
                (glow.SortingLayer, glow.OrderInLayer) = (layer, order);
    }

    // Creates or updates the lights. If the item has no lights for its current rotation, uses those for its back or its front.
    void RefreshAllLight()
    {
        var isBack = degree is Degree.Ninety or Degree.OneEighty && asset.oneEightyDegree.lightModels.Count > 0;
        var models = currentDegreeData.lightModels is { Count: > 0 } own ? own : (isBack ? asset.oneEightyDegree : asset.zeroDegree).lightModels;
        for (var i = 0; i < models.Count; i++)
        {
            if (i == lights.Count)
                lights.Add(CreateOneLight(models[i]));
            SetOneLight(lights[i], models[i]);
        }
    }

    // Adds a light to the item. Only the item's first light gets a visible glow. Any others are beams or illuminated surfaces.
    Light2D CreateOneLight(Light2DModel model)
    {
        var light = new StageObject(nameof(Light2D), spriteRenderer.Object).Add<Light2D>();
        // Sort the light like the item, so that rooms in front cover both.
        light.ActiveSorting(true, spriteRenderer);
        if (lights.Count == 0)
            light.Add<LampGlow>();
        return light;
    }

    void SetOneLight(Light2D light, Light2DModel model)
    {
        light.Object.SetParent(model.isGlobalLight ? Object : spriteRenderer.Object, keepWorldPose: false);
        light.BindModel(model);
        light.Get<LampGlow>()?.BindModel(model);
        light.ForceUpdate();
    }

    Vector2 World(Vector2 corner)
    {
        var at = Object.Position;
        return new Vector2(at.X, at.Y) + corner - Anchor;
    }
}
