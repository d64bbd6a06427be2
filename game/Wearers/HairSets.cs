using Casolet.Base;

namespace Casolet.Wearers;

/// <summary>The images that make up a hairstyle, and the area that they cover together.</summary>
[DataInclude]
public sealed class HairSet
{
    public int hairStyleIndex;
    public string[] hairSlots = [];
    public Texture[] hairTextures = [];
    /// <summary>Bounds of the hair in the coordinates of the character. Initially empty, with each minimum above its maximum.</summary>
    public float xMin = float.MaxValue, xMax = float.MinValue, yMin = float.MaxValue, yMax = float.MinValue;

    /// <summary>Returns the position of each vertex relative to the bounds of the hair: (0, 0) is the minimum, and (1, 1) the maximum.</summary>
    public Vector2[] GetUV(Mesh mesh) =>
        Array.ConvertAll(mesh.Vertices, vertex => (vertex.Position - new Vector2(xMin, yMin)) / new Vector2(xMax - xMin, yMax - yMin));

    internal bool IsLike(HairSet other) =>
        hairStyleIndex == other.hairStyleIndex && hairSlots.SequenceEqual(other.hairSlots) && hairTextures.SequenceEqual(other.hairTextures)
        && AreApproximatelyEqual(xMin, other.xMin) && AreApproximatelyEqual(xMax, other.xMax)
        && AreApproximatelyEqual(yMin, other.yMin) && AreApproximatelyEqual(yMax, other.yMax);

    static bool AreApproximatelyEqual(float one, float other) =>
        Math.Abs(one - other) < Math.Max(1e-6f * Math.Max(Math.Abs(one), Math.Abs(other)), 8 * float.Epsilon);
}

/// <summary>The parts and the size of each hairstyle.</summary>
public sealed class HairSetAsset : BaseSettingAsset<HairSetAsset>
{
    public List<HairSet> hairSets = [];

    public HairSet? this[int hairStyleIndex]
    {
        get => GetHairSet(hairStyleIndex);
        set
        {
            hairSets.RemoveAll(old => old.hairStyleIndex == hairStyleIndex);
            if (value != null)
                hairSets.Add(value);
        }
    }

    public HairSet? GetHairSet(int hairStyleIndex) => hairSets.Find(set => set.hairStyleIndex == hairStyleIndex);

    /// <summary>Adds or replaces the data of a hairstyle. Returns false if the same data is already stored.</summary>
    public bool AddSet(HairSet set)
    {
        if (this[set.hairStyleIndex]?.IsLike(set) == true)
            return false;
        this[set.hairStyleIndex] = set;
        return true;
    }

    /// <summary>Returns where each vertex is within the whole hairstyle, from (0, 0) to (1, 1). Null if the hairstyle is unknown.</summary>
    public Vector2[]? GetUV(int hairStyleIndex, Mesh mesh) => this[hairStyleIndex]?.GetUV(mesh);
}
