/*
 * Keeps renderers in a packed array parallel to their sort keys and view layers. Add appends and
 * Remove only leaves a null hole; GetSortedRenderers does the delayed work, closing holes and
 * sorting if the order version differs from the last sorted one. Each listed renderer stores its
 * own slot in DrawOrderIndex, negative when unlisted, so every move must update it. Call
 * GetSortedRenderers before reading RendererViewLayers, which doesn't sort.
 */
namespace Casolet.Engine;

/// <summary>
/// All enabled renderers, sorted from back to front. They are only sorted again after <see cref="Scene.OrderVersion"/> has changed.
/// </summary>
static class DrawOrder
{
    static Renderer?[] renderers = new Renderer?[256];
    static DrawKey[] keys = new DrawKey[256];
    static byte[] rendererViewLayers = new byte[256];
    static int count;
    static int holes;
    static int sorted = -1;

    public static void Add(Renderer renderer)
    {
        if (renderer.DrawOrderIndex >= 0)
            return;
        if (count == renderers.Length)
        {
            Array.Resize(ref renderers, count * 2);
            Array.Resize(ref keys, count * 2);
            Array.Resize(ref rendererViewLayers, count * 2);
        }
        renderers[renderer.DrawOrderIndex = count++] = renderer;
        Scene.OnOrderChanged();
    }

    public static void Remove(Renderer renderer)
    {
        if (renderer.DrawOrderIndex < 0)
            return;
        // Leaving a hole keeps the slots of the other renderers valid without moving them.
        renderers[renderer.DrawOrderIndex] = null;
        renderer.DrawOrderIndex = -1;
        holes++;
        Scene.OnOrderChanged();
    }

    public static ReadOnlySpan<Renderer> GetSortedRenderers()
    {
        if (sorted != Scene.OrderVersion)
            Sort();
        return renderers.AsSpan(0, count)!;
    }

    /// <summary>The view layers of all renderers, in drawing order. Reading this array is faster than accessing each renderer.</summary>
    public static ReadOnlySpan<byte> RendererViewLayers => rendererViewLayers.AsSpan(0, count);

    static void Sort()
    {
        if (holes > 0)
            Close();
        var isSorted = true;
        for (var i = 0; i < count; i++)
        {
            keys[i] = renderers[i]!.SortKey;
            isSorted &= i == 0 || keys[i - 1].CompareTo(keys[i]) <= 0;
        }
        // Array.Sort isn't stable, so skipping it also keeps renderers with equal keys in place.
        if (!isSorted)
        {
            Array.Sort(keys, renderers, 0, count);
            for (var i = 0; i < count; i++)
                renderers[i]!.DrawOrderIndex = i;
        }
        for (var i = 0; i < count; i++)
            rendererViewLayers[i] = (byte)renderers[i]!.Object.ViewLayer;
        sorted = Scene.OrderVersion;
    }

    static void Close()
    {
        var next = 0;
        // Since next never exceeds i, no unread slot is overwritten: A, null, B becomes A, B, B,
        // and clearing from 2 removes the duplicate.
        for (var i = 0; i < count; i++)
            if (renderers[i] is { } renderer)
                renderers[renderer.DrawOrderIndex = next++] = renderer;
        Array.Clear(renderers, next, count - next);
        (count, holes) = (next, 0);
    }
}
