using System.Numerics;
using Casolet.Engine;

namespace Casolet.Light;

public enum LightType { Point = 0, FreeForm = 2, Decal = 3, Tyndall = 4, Sprite = 5, FreeUVFlow = 6 }

/// <summary>How a light meets those that were drawn before it.</summary>
public enum MeshModeShader
{
    /// <summary>Brighter with each.</summary>
    Additive,

    /// <summary>Laid over: where many meet it gets as warm as they are, never white.</summary>
    Alpha,

    Custom,

    /// <summary>Takes all light back to the color of the hour.</summary>
    Mask,
}

public enum Rotation { Disabled, World, Local }

/// <summary>How a lamp's light looks. All lamps of a kind share it.</summary>
public sealed class Light2DModel : DataAsset
{
    public Vector3 localPosition;

    /// <summary>Degrees.</summary>
    public Vector3 localRotation;

    public LightType lightType;

    /// <summary>Shines from the surface on which the lamp stands, not from the lamp itself.</summary>
    public bool isGlobalLight;

    /// <summary>What a light of the type Decal throws.</summary>
    public Texture? decalMap;

    /// <summary>How strongly a light of the type Tyndall shows in the air.</summary>
    public float tyndallStrength = 1;

    /// <summary>Where a flowing light begins in its picture, and how fast it moves there.</summary>
    public Vector2 uvSeed = new(5), uvMoveSpeed = new(1);

    public Color color = new(.5f, .5f, .5f);

    /// <summary>Half of what it covers, in world units.</summary>
    public float size = 5;

    /// <summary>Full light within the inner angle, none beyond the outer one; both in degrees about the light's own up.</summary>
    public float spotAngleInner = 360, spotAngleOuter = 360;

    /// <summary>Widens the bright middle.</summary>
    public float lightStrength;

    /// <summary>How fast it fades on its way out.</summary>
    public float lightPower = 2;

    /// <summary>How much of the hour's own light is left where this one shines: with 1 it never darkens anything.</summary>
    public float globalEffect = .5f;

    public Rotation applyRotation;
    public Sprite? sprite;
    public float freeFormFalloff = 1;
    public float freeFormPoint = 1;
    public float freeFormFalloffStrength = 1;
    public FreeFormPoints freeFormPoints = new();

    /// <summary>Pictures shine in their own colors.</summary>
    public bool needColor;

    public MeshMode meshMode = new();
}

/// <summary>How a light is drawn, and at which place among the others.</summary>
[Wired]
public sealed class MeshMode
{
    /// <summary>Multiplies the color's alpha.</summary>
    public float alpha = .5f;

    public MeshModeShader shader;

    /// <summary>For <see cref="MeshModeShader.Custom"/>: the first is worn.</summary>
    public Material?[] materials = new Material?[1];

    public SortingLayer sortingLayer = new();

    /// <summary>What draws the light that was updated last.</summary>
    internal LightingMeshRenderer? proxy;
}

[Wired]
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

/// <summary>An outline with the triangles that fill it, made when the light is.</summary>
[Wired]
public sealed class FreeFormPoints
{
    public List<Vector2> points = [new(1, 0), new(-.5f, .8660254f), new(-.5f, -.8660254f)];
    public List<Vector2> pointsUV = [];
    public List<Vector3> vertices = [];
    public List<int> triangles = [];

    /// <summary>The first number is 1 where all of the light shines, and 0 at its rim.</summary>
    public List<Vector2> uvs = [];

    /// <summary>An outline without hollows: full light in the middle, none at its rim; or full light all over.</summary>
    public static FreeFormPoints Convex(IReadOnlyList<Vector2> outline, bool fades = true)
    {
        var made = new FreeFormPoints { points = [.. outline] };
        var middle = outline.Aggregate(Vector2.Zero, static (sum, point) => sum + point) / outline.Count;
        made.vertices.Add(new Vector3(middle, 0));
        made.uvs.Add(new Vector2(1, 0));
        for (var i = 0; i < outline.Count; i++)
        {
            made.vertices.Add(new Vector3(outline[i], 0));
            made.uvs.Add(new Vector2(fades ? 0 : 1, 0));
            made.triangles.AddRange([0, i + 1, (i + 1) % outline.Count + 1]);
        }
        return made;
    }
}
