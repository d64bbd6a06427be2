namespace Casolet.Engine;

/// <summary>
/// The points of a frame at which additional drawing steps (<see cref="ICameraPass"/>) can run. Numbers between these values are also allowed.
/// </summary>
public static class RenderPassEvents
{
    public const int BeforeAll = 0;

    /// <summary>Effects with this value run before each transparent object, and can read what is behind it.</summary>
    public const int AfterOpaque = 300;

    public const int AfterTransparent = 500;
    public const int End = 1000;
}

/// <summary>An additional drawing step of a camera, such as an effect.</summary>
public interface ICameraPass
{
    int Event { get; }

    void Run(Camera camera);
}

/// <summary>An effect that can be added to cameras, with its settings. Several cameras can share it.</summary>
public abstract class RenderFeature : DataAsset
{
    /// <summary>Called in each frame for each camera with this feature. Adds the drawing steps that the effect currently needs.</summary>
    protected internal abstract void AddRenderPasses(Camera camera);

    /// <summary>Sets the field behind a property. Requests a new frame if the value has changed.</summary>
    protected static void Set<T>(ref T field, T value) => Scene.Set(ref field, value);
}
