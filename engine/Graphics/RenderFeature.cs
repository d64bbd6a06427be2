namespace Casolet.Engine;

/// <summary>The points at which passes run while a camera draws. Passes can also use numbers between these.</summary>
public static class PassEvent
{
    public const int BeforeAll = 0;

    /// <summary>Before each object with a <see cref="Shader.Transparent"/> shader. Everything behind that object has been drawn.</summary>
    public const int AfterOpaque = 300;

    public const int AfterTransparent = 500;
    public const int End = 1000;
}

/// <summary>An additional step while a camera draws, such as an effect.</summary>
public interface ICameraPass
{
    int Event { get; }

    void Run(Camera camera);
}

/// <summary>An effect that cameras can use, with its settings. Several cameras can share it.</summary>
public abstract class RenderFeature : DataAsset
{
    /// <summary>Called whenever a camera with this feature draws. Adds the passes that are currently needed, if any.</summary>
    protected internal abstract void AddRenderPasses(Camera camera);

    /// <summary>Sets the field of a setting. Requests a new frame if the value has changed.</summary>
    protected static void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Scene.Changed();
    }
}
