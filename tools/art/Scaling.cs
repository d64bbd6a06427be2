using SkiaSharp;

namespace Casolet.Art;

public static class Scaling
{
    /// <summary>The sampling for images that are drawn at another size than their own.</summary>
    public static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
}
