using System.Collections;
using System.Diagnostics;

namespace Casolet.Engine;

/// <summary>Uploads new textures to the graphics card. While a page is loading, this can be spread over several frames, to avoid stutters.</summary>
public static class Uploads
{
    static readonly Texture nothing = new(1, 1);
    static TimeSpan spent;

    /// <summary>Maximum time per frame for uploading new textures. The remaining textures appear in the next frames.</summary>
    public static TimeSpan MaxTimePerFrame { get; set; } = TimeSpan.MaxValue;

    /// <summary>Whether the last frame was complete. False if some of its textures were not uploaded yet.</summary>
    public static bool AreDone => MissingCount == 0;

    /// <summary>How often the current frame has lacked a texture that isn't uploaded or drawn yet.</summary>
    internal static int MissingCount { get; private set; }

    /// <summary>
    /// Whether textures that can't be uploaded in time are left out of the frame. Only true while drawing to the screen, so that screenshots are
    /// complete.
    /// </summary>
    internal static bool AreLimited { get; private set; }

    /// <summary>Uploads textures before they are drawn for the first time, at most one in each frame.</summary>
    public static IEnumerator UploadAhead(IReadOnlyList<Texture> textures)
    {
        foreach (var texture in textures)
            do
                yield return null;
            while (texture.Exists() && !texture.TryUpload());
    }

    internal static void Begin() => (AreLimited, spent, MissingCount) = (MaxTimePerFrame != TimeSpan.MaxValue, default, 0);

    internal static void End() => AreLimited = false;

    /// <summary>Uploads and returns the texture. Returns an empty one if the frame has no time left or the image isn't decoded yet.</summary>
    internal static Texture UploadOrGetPlaceholder(Texture texture)
    {
        if (texture.IsOnGpu)
            return texture;
        var began = Stopwatch.GetTimestamp();
        var isThere = spent < MaxTimePerFrame && texture.TryUpload();
        spent += Stopwatch.GetElapsedTime(began);
        if (isThere)
            return texture;
        ContinueInNextFrame();
        return nothing;
    }

    internal static void ContinueInNextFrame()
    {
        MissingCount++;
        Scene.Changed();
    }
}
