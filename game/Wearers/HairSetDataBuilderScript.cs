namespace Casolet.Wearers;

/// <summary>
/// Tells shaders where each vertex is within the whole hairstyle. Writes these positions to the second texture coordinates of all meshes, each time
/// a mesh changes.
/// </summary>
public sealed class HairSetDataBuilderScript : UpdatableComponent
{
    const int StartDelayFrames = 3;

    readonly Dictionary<Mesh, (int HairIndex, Vector2[] Places)> uvDict = [];

    /// <summary>Index of the character's hairstyle. 0 turns this component off.</summary>
    public int currentHairIndex;

    protected override void Start() => Run(ObserveMeshes());

    IEnumerator ObserveMeshes()
    {
        for (var i = 0; i < StartDelayFrames; i++)
            yield return null;
        foreach (var part in Pages.GetAll<MeshRenderer>())
            if (part.Mesh.Exists() && uvDict.TryAdd(part.Mesh, (0, [])))
                part.Mesh.Changed += Place;
    }

    protected override void Destroyed()
    {
        foreach (var mesh in uvDict.Keys)
            mesh.Changed -= Place;
    }

    void Place(Mesh mesh)
    {
        if (currentHairIndex == 0)
            return;
        var (hairIndex, places) = uvDict[mesh];
        if (hairIndex != currentHairIndex || places.Length != mesh.Vertices.Length)
        {
            if (HairSetAsset.Instance.GetUV(currentHairIndex, mesh) is not { } found)
                return;
            uvDict[mesh] = (currentHairIndex, places = found);
        }
        mesh.SecondUvs = places;
    }
}
