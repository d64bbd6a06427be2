using System.Numerics;
using Casolet.Engine;

namespace Casolet.Rooms;

/// <summary>Whether an object stands on the floor or hangs on a wall.</summary>
public enum BarycenterType
{
    Ground = 0,
    Wall = 1,
}

public enum PlaySoundType
{
    Effect = 0,
    BGM = 1,
}

/// <summary>
/// A placeable object on the room's cells, in each of its four turns. The files are made from the descriptions of the
/// things: they say the sizes, and <see cref="Loaded"/> works out which cells and corners follow.
/// </summary>
public sealed class IsoObjectAsset : DataAsset, IStoredWithoutSize
{
    public BarycenterType barycenterType;
    public DegreeData zeroDegree = new();
    public DegreeData ninetyDegree = new();
    public DegreeData oneEightyDegree = new();
    public DegreeData twoSeventyDegree = new();

    /// <summary>Outlines for taps, seen from the front and from the back; those set by hand win.</summary>
    public Vector2[] frontColliderPoints = [];
    public Vector2[] backColliderPoints = [];
    public Vector2[] manualFrontColliderPoints = [];
    public Vector2[] manualBackColliderPoints = [];

    /// <summary>How many characters can use the object at once.</summary>
    public int maxInteractCount;

    public string effectPath = "";
    public string boneweaveAnimPath = "";
    public PlaySoundType soundType;
    public SoundName muteSoundName;
    public SoundName unMuteSoundName;

    public bool IsBackSpriteDiffWithFrontSprite => zeroDegree.normalSprite != oneEightyDegree.normalSprite;

    /// <summary>It looks the same from every side.</summary>
    public bool IsRound => zeroDegree.normalSprite == ninetyDegree.normalSprite && !ninetyDegree.flipX;

    /// <summary>Cells along the grid's x: for things on walls as their wall counts them.</summary>
    public int GetLength(Degree degree) => (barycenterType, degree) switch
    {
        (BarycenterType.Wall, Degree.Zero) => DataOf(degree).size.X,
        (BarycenterType.Wall, _) => DataOf(degree).size.Z,
        _ => DataOf(degree).size.Y,
    };

    /// <summary>The same along the grid's y.</summary>
    public int GetWidth(Degree degree) => (barycenterType, degree) switch
    {
        (BarycenterType.Wall, Degree.Zero) => DataOf(degree).size.Z,
        (BarycenterType.Wall, _) => DataOf(degree).size.Y,
        _ => DataOf(degree).size.X,
    };

    public DegreeData DataOf(Degree degree) => degree switch
    {
        Degree.Zero => zeroDegree,
        Degree.Ninety => ninetyDegree,
        Degree.OneEighty => oneEightyDegree,
        Degree.TwoSeventy => twoSeventyDegree,
        _ => throw new ArgumentOutOfRangeException(nameof(degree), degree, null),
    };

    protected override void Loaded()
    {
        for (var degree = Degree.Zero; degree <= Degree.TwoSeventy; degree++)
            DataOf(degree).Prepare();
    }
}
