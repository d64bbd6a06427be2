using System.Numerics;

namespace Casolet.Light;

public enum LightType { Point = 0, FreeForm = 2, Decal = 3, Tyndall = 4, Sprite = 5, FreeUVFlow = 6 }

/// <summary>How a light is blended with the lights that were drawn before it.</summary>
public enum MeshModeShader
{
    /// <summary>Adds the lights: where they overlap, it gets brighter.</summary>
    Additive,

    /// <summary>Covers the lights behind it instead of adding to their brightness.</summary>
    Alpha,

    Custom,

    /// <summary>Hides other lights, but not the ambient light.</summary>
    Mask,
}

public enum Rotation { Disabled, World, Local }

/// <summary>Describes how a lamp's light looks. All lamps of the same kind share one model.</summary>
public sealed class Light2DModel : DataAsset
{
    public Vector3 localPosition;

    /// <summary>In degrees.</summary>
    public Vector3 localRotation;

    public LightType lightType;

    /// <summary>Whether the light's position is relative to the item, not to its image. If so, flipping the image doesn't move the light.</summary>
    public bool isGlobalLight;

    /// <summary>The image that a light of type Decal projects.</summary>
    public Texture? decalMap;

    /// <summary>Visibility of the light beam in the air. Only for lights of type Tyndall.</summary>
    public float tyndallStrength = 1;

    /// <summary>Initial offset and scrolling speed of the light's texture. Only for lights of type FreeUVFlow.</summary>
    public Vector2 uvSeed = new(5), uvMoveSpeed = new(1);

    public Color color = new(.5f, .5f, .5f);

    /// <summary>Radius of the lit area, in world units.</summary>
    public float size = 5;

    /// <summary>
    /// Angles of the light cone, in degrees. The light has full brightness within the inner angle and fades to the outer one. The cone points up.
    /// </summary>
    public float spotAngleInner = 360, spotAngleOuter = 360;

    /// <summary>Higher values enlarge the bright center of the light.</summary>
    public float lightStrength;

    /// <summary>How quickly the light fades towards its edge. Higher values fade faster.</summary>
    public float lightPower = 2;

    /// <summary>Minimum brightness of this light, relative to the daylight around it.</summary>
    public float globalEffect = .5f;

    /// <summary>How much the light slowly dims and brightens, like that of a fire. 0 for a steady light.</summary>
    public float breath;

    public Rotation applyRotation;
    public Sprite? sprite;
    public float freeFormFalloff = 1;
    public float freeFormPoint = 1;
    public float freeFormFalloffStrength = 1;
    public FreeFormPoints freeFormPoints = new();

    /// <summary>Whether the light has the colors of its sprite or decal. If not, it only has their shape.</summary>
    public bool needColor;

    public MeshMode meshMode = new();
}

/// <summary>Settings for how a light is drawn, such as its material and transparency.</summary>
[DataInclude]
public sealed class MeshMode
{
    /// <summary>Factor for the alpha of <see cref="Light2DModel.color"/>.</summary>
    public float alpha = .5f;

    public MeshModeShader shader;

    /// <summary>Materials for <see cref="MeshModeShader.Custom"/>. Only the first one is used.</summary>
    public Material?[] materials = new Material?[1];

    public SortingLayer sortingLayer = new();

    internal LightingMeshRenderer? proxy;
}

[DataInclude]
public sealed class SortingLayer
{
    public string name = SortingLayers.Default;

    public int Order;

    public string Name => name = name.Length == 0 ? SortingLayers.Default : name;

    public void ApplyToMeshRenderer(MeshRenderer? renderer)
    {
        if (renderer.Exists())
            (renderer.SortingLayer, renderer.OrderInLayer) = (Name, Order);
    }
}

/// <summary>An outline and the triangles that fill it.</summary>
[DataInclude]
public sealed class FreeFormPoints
{
    public List<Vector2> points = [new(1, 0), new(-.5f, .8660254f), new(-.5f, -.8660254f)];
    public List<Vector2> pointsUV = [];
    public List<Vector3> vertices = [];
    public List<int> triangles = [];

    /// <summary>The brightness at each vertex, stored in x: 1 for full light, 0 for none.</summary>
    public List<Vector2> uvs = [];

    /// <summary>
    /// Creates the triangles for an outline that is convex or at least visible from its middle. The light fades from the center to the edge, or is
    /// equally bright everywhere.
    /// </summary>
    public static FreeFormPoints CreateConvexLightShape(IReadOnlyList<Vector2> outline, bool hasFalloff = true)
    {
        var made = new FreeFormPoints { points = [.. outline] };
        var middle = outline.Aggregate(Vector2.Zero, static (sum, point) => sum + point) / outline.Count;
        made.vertices.Add(new Vector3(middle, 0));
        made.uvs.Add(new Vector2(1, 0));
        for (var i = 0; i < outline.Count; i++)
        {
            made.vertices.Add(new Vector3(outline[i], 0));
            made.uvs.Add(new Vector2(hasFalloff ? 0 : 1, 0));
            made.triangles.AddRange([0, i + 1, (i + 1) % outline.Count + 1]);
        }
        return made;
    }
}
