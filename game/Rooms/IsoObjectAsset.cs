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

/// <summary>An object that can be placed in a room, with its data for each rotation.</summary>
public sealed class IsoObjectAsset : DataAsset, IAssetFileWithoutSizeSuffix
{
    public BarycenterType barycenterType;
    public DegreeData zeroDegree = new();
    public DegreeData ninetyDegree = new();
    public DegreeData oneEightyDegree = new();
    public DegreeData twoSeventyDegree = new();

    /// <summary>Outlines of the area that reacts to taps, for the front and the back view.</summary>
    public Vector2[] frontColliderPoints = [];
    public Vector2[] backColliderPoints = [];
    public Vector2[] manualFrontColliderPoints = [];
    public Vector2[] manualBackColliderPoints = [];

    /// <summary>How many characters can use the object at the same time.</summary>
    public int maxInteractCount;

    public string effectPath = "";

    /// <summary>Scale of the particle effect.</summary>
    public float effectSize = 1;

    public string boneweaveAnimPath = "";
    public PlaySoundType soundType;
    public SoundName muteSoundName;
    public SoundName unMuteSoundName;

    public bool IsBackSpriteDiffWithFrontSprite => zeroDegree.normalSprite != oneEightyDegree.normalSprite;

    /// <summary>Whether the object looks the same from all sides.</summary>
    public bool IsSameFromAllSides => zeroDegree.normalSprite == ninetyDegree.normalSprite && !ninetyDegree.flipX;

    /// <summary>Returns how many cells the object covers along the x axis of the grid on its floor or wall.</summary>
    public int GetLength(Degree degree) => (barycenterType, degree) switch
    {
        (BarycenterType.Wall, Degree.Zero) => GetRotationData(degree).size.X,
        (BarycenterType.Wall, _) => GetRotationData(degree).size.Z,
        _ => GetRotationData(degree).size.Y,
    };

    /// <summary>Returns the object's size along the y axis of the floor or wall, in cells.</summary>
    public int GetWidth(Degree degree) => (barycenterType, degree) switch
    {
        (BarycenterType.Wall, Degree.Zero) => GetRotationData(degree).size.Z,
        (BarycenterType.Wall, _) => GetRotationData(degree).size.Y,
        _ => GetRotationData(degree).size.X,
    };

    public DegreeData GetRotationData(Degree degree) => degree switch
    {
        Degree.Zero => zeroDegree,
        Degree.Ninety => ninetyDegree,
        Degree.OneEighty => oneEightyDegree,
        Degree.TwoSeventy => twoSeventyDegree,
        _ => throw new ArgumentOutOfRangeException(nameof(degree), degree, null),
    };

    /// <summary>Returns the outline of the tappable area, relative to the image's pivot. If the image is mirrored, callers must mirror it.</summary>
    public Vector2[] GetOutline(Degree degree) => degree is Degree.Zero or Degree.TwoSeventy
        ? manualFrontColliderPoints.Length > 0 ? manualFrontColliderPoints : frontColliderPoints
        : manualBackColliderPoints.Length > 0 ? manualBackColliderPoints : backColliderPoints;

    protected override void Loaded()
    {
        for (var degree = Degree.Zero; degree <= Degree.TwoSeventy; degree++)
            GetRotationData(degree).CalculateBoxCorners();
    }
}
