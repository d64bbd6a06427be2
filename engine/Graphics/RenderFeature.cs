namespace Casolet.Engine;

/// <summary>When a camera's pass runs, as a number: features choose places between these.</summary>
public static class PassEvent
{
    public const int BeforeAll = 0;

    /// <summary>Before each thing that wears a shader tagged "Transparent": what lies behind that is drawn.</summary>
    public const int AfterOpaque = 300;

    public const int AfterTransparent = 500;
    public const int End = 1000;
}

/// <summary>A step of a camera's drawing beside its own.</summary>
public interface ICameraPass
{
    int Event { get; }

    void Run(Camera camera);
}

/// <summary>Something more that cameras draw, with its settings. Any number of cameras can wear it.</summary>
public abstract class RenderFeature : DataAsset
{
    /// <summary>Asked whenever one of its cameras draws: hands over the passes that are needed now. Without any, the feature costs nothing.</summary>
    protected internal abstract void AddRenderPasses(Camera camera);

    /// <summary>For settings: a new value shows with the next frame, the same one wakes nobody.</summary>
    protected static void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Scene.Changed();
    }
}
