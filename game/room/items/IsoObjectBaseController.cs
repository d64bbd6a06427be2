using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>Something that stands in a room and hides what is behind it.</summary>
public abstract class IsoObjectBaseController : Component, IArchitectureMember
{
    public SpriteRenderer spriteRenderer = null!;

    readonly List<Light2D> lights = [];
    IsoContainer? container;

    /// <summary>Which way it looks. None until it was turned the first time.</summary>
    public Degree degree { get; private set; } = (Degree)(-1);

    public IsoObjectAsset? asset { get; protected set; }

    /// <summary>What stands on it.</summary>
    public List<IsoObjectBaseController> children { get; } = [];

    /// <summary>Cells from the floor to its base.</summary>
    public int z { get; set; }

    // The cells that it fills in the room, and what of the screen it covers: to the right and back, to the left and back, across.
    internal MinMax v3dXMinMax, v3dYMinMax, v3dZMinMax, isoXMinMax, isoYMinMax, isoHMinMax;

    internal readonly List<IsoObjectBaseController> frontObjects = [];
    internal int behindCount;

    public DegreeData currentDegreeData => asset!.DataOf(degree);

    /// <summary>The surface on which it is sorted.</summary>
    public IsoContainer? Container
    {
        get => container;
        set
        {
            if (container != value)
                container?.Remove(this);
            container = value;
            container?.Add(this);
        }
    }

    public Vector2 worldTop => World(currentDegreeData.localTop);
    public Vector2 worldBottom => World(currentDegreeData.localBottom);
    public Vector2 worldLeftTop => World(currentDegreeData.localLeftTop);
    public Vector2 worldLeftBottom => World(currentDegreeData.localLeftBottom);
    public Vector2 worldRightTop => World(currentDegreeData.localRightTop);
    public Vector2 worldRightBottom => World(currentDegreeData.localRightBottom);
    public Vector2 worldCentre => (worldLeftTop + worldRightTop) / 2;

    /// <summary>The corner of the picture that lies at the object's own position.</summary>
    protected Vector2 Anchor => container?.planeType switch
    {
        IsoPlane.Type.RightWall => currentDegreeData.localRightBottom,
        IsoPlane.Type.LeftWall => currentDegreeData.localLeftBottom,
        _ => currentDegreeData.localBottom,
    };

    public void SetDegree(Degree newDegree)
    {
        if (degree == newDegree)
            return;
        degree = newDegree;
        RefreshAllLight();
        OnDegreeChanged();
    }

    protected abstract void OnDegreeChanged();

    protected void Fill(int x, int y, int up, int length, int wide, int height)
    {
        (v3dXMinMax, v3dYMinMax, v3dZMinMax) = (new(x, x + length), new(y, y + wide), new(up, up + height));
        // One cell up is seen where one cell back on both axes is.
        (isoXMinMax, isoYMinMax) = (new(x + up, x + length + up + height), new(y + up, y + wide + up + height));
        isoHMinMax = new(x - y - wide, x + length - y);
    }

    protected override void Destroyed() => Container = null;

    protected void SwitchAllLight(bool enable)
    {
        foreach (var light in lights)
            light.IsEnabled = enable;
    }

    protected void DimAllLight(float alpha)
    {
        foreach (var light in lights)
            light.Dim(alpha);
    }

    protected void ChangeLightLayer(string layer, int order)
    {
        foreach (var light in lights)
            (light.SortingLayer, light.OrderInLayer) = (layer, order);
    }

    // A lamp seen from its back shines from the places that its back names, if it names any.
    void RefreshAllLight()
    {
        if (asset == null)
            return;
        var isBack = degree is Degree.Ninety or Degree.OneEighty && asset.oneEightyDegree.lightModels.Count > 0;
        var models = (isBack ? asset.oneEightyDegree : asset.zeroDegree).lightModels;
        while (lights.Count < models.Count)
            lights.Add(new StageObject(nameof(Light2D), spriteRenderer.Object).Add<Light2D>());
        for (var i = 0; i < models.Count; i++)
            lights[i].BindModel(models[i]);
    }

    Vector2 World(Vector2 corner)
    {
        var at = Object.Position;
        return new Vector2(at.X, at.Y) + corner - Anchor;
    }
}
