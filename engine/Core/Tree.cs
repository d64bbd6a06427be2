namespace Casolet.Engine;

/// <summary>
/// Numbers all objects on the open pages, parents before children. If two objects have the same layer, order and z position, the one with the higher
/// number is drawn in front.
/// </summary>
static class Tree
{
    static int[] orders = new int[1024];
    static int ordered = -1;

    /// <summary>Increases whenever an object is added, removed, moved in the tree, activated or deactivated.</summary>
    public static int Version { get; private set; }

    public static void Changed()
    {
        Version++;
        Scene.OnOrderChanged();
    }

    public static int Order(StageObject thing)
    {
        if (ordered != Version)
            Number();
        return orders[thing.Slot];
    }

    static void Number()
    {
        ordered = Version;
        if (orders.Length < TransformStore.Owners.Length)
            orders = new int[TransformStore.Owners.Length];
        var next = 0;
        foreach (var page in Pages.All)
            foreach (var root in page.Roots)
                Number(root, ref next);
    }

    static void Number(StageObject thing, ref int next)
    {
        orders[thing.Slot] = next++;
        foreach (var child in thing.ChildList)
            Number(child, ref next);
    }
}
