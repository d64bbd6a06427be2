namespace Casolet.Engine;

/// <summary>Whether anything that can be seen has changed. A page at rest isn't drawn again.</summary>
static class Scene
{
    public static int Version { get; private set; }

    /// <summary>Rises when something may have changed places in the order of drawing. Moving sideways doesn't.</summary>
    public static int OrderVersion { get; private set; }

    public static void Changed() => Version++;

    public static void Reordered()
    {
        Version++;
        OrderVersion++;
    }
}
