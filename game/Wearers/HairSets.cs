using System.Numerics;
using Casolet.Base;
using Casolet.Engine;

namespace Casolet.Wearers;

/// <summary>All hair of a hairdo as one picture, whatever slots it is spread over.</summary>
[Wired]
public sealed class HairSet
{
    public int hairStyleIndex;
    public string[] hairSlots = [];
    public Texture[] hairTextures = [];
    /// <summary>Where the hair lies on the figure; at first nowhere.</summary>
    public float xMin = float.MaxValue, xMax = float.MinValue, yMin = float.MaxValue, yMax = float.MinValue;

    /// <summary>The place of each of the mesh's points in the picture: 0 and 1 are its edges.</summary>
    public Vector2[] GetUV(Mesh mesh) =>
        Array.ConvertAll(mesh.Vertices, vertex => (vertex.Position - new Vector2(xMin, yMin)) / new Vector2(xMax - xMin, yMax - yMin));

    internal bool IsLike(HairSet other) =>
        hairStyleIndex == other.hairStyleIndex && hairSlots.SequenceEqual(other.hairSlots) && hairTextures.SequenceEqual(other.hairTextures)
        && IsNear(xMin, other.xMin) && IsNear(xMax, other.xMax) && IsNear(yMin, other.yMin) && IsNear(yMax, other.yMax);

    static bool IsNear(float one, float other) =>
        Math.Abs(one - other) < Math.Max(1e-6f * Math.Max(Math.Abs(one), Math.Abs(other)), 8 * float.Epsilon);
}

/// <summary>The hair sets, for shaders that draw over all of a hairdo.</summary>
public sealed class HairSetAsset : BaseSettingAsset<HairSetAsset>
{
    /// <summary>As they are kept.</summary>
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

    /// <summary>Takes the place of the hairdo's old set. False when that says the same.</summary>
    public bool AddSet(HairSet set)
    {
        if (this[set.hairStyleIndex]?.IsLike(set) == true)
            return false;
        this[set.hairStyleIndex] = set;
        return true;
    }

    /// <summary>Null when the hairdo has no set.</summary>
    public Vector2[]? GetUV(int hairStyleIndex, Mesh mesh) => this[hairStyleIndex]?.GetUV(mesh);
}
