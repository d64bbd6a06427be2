namespace Casolet.Engine;

/// <summary>Whether anything that can be seen has changed. A page at rest isn't drawn again.</summary>
static class Scene
{
    public static int Version { get; private set; }

    public static void Changed() => Version++;
}
