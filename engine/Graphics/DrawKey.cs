namespace Casolet.Engine;

/// <summary>
/// Sort key of a renderer: sorting layer, order in layer, z position, place in the object tree. For UI objects, the values of their canvas come
/// first, so that they stay together.
/// </summary>
readonly record struct DrawKey(ulong Layer, ulong Depth, ulong DepthInGroup = 0) : IComparable<DrawKey>
{
    const ulong SpecialPassOnlyFlag = 1ul << 63;

    public static DrawKey Of(Renderer renderer)
    {
        var own = Of(renderer.Object, renderer.SortingLayer, renderer.OrderInLayer);
        // Sort renderers with a special tag last, so that the others can share draw calls.
        return renderer.Tag is "" or Shader.Transparent ? own : own with { Layer = own.Layer | SpecialPassOnlyFlag };
    }

    public static DrawKey Of(StageObject thing, string layer, int order) =>
        new(
            (ulong)SortingLayers.IndexOf(layer) << 32 | (uint)order ^ 0x8000_0000,
            (ulong)ToSortableDepth(thing.World().Z) << 32 | (uint)Tree.Order(thing));

    public int CompareTo(DrawKey other)
    {
        if (Layer != other.Layer)
            return Layer < other.Layer ? -1 : 1;
        if (Depth != other.Depth)
            return Depth < other.Depth ? -1 : 1;
        return DepthInGroup.CompareTo(other.DepthInGroup);
    }

    // Converts z to an integer with reversed order, so that the greatest z, which is the farthest, comes first.
    static uint ToSortableDepth(float z)
    {
        var bits = BitConverter.SingleToUInt32Bits(z + 0f);
        return ~((bits & 0x8000_0000) != 0 ? ~bits : bits | 0x8000_0000);
    }
}
