using SkiaSharp;

namespace Casolet.Art;

public static class Scaling
{
    /// <summary>The sampling for images that aren't drawn at their original size.</summary>
    public static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
}
