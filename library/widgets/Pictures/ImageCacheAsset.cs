using Casolet.Engine;

namespace Casolet.Widgets;

/// <summary>How much of the pictures from the web is kept, and in what size.</summary>
public sealed class ImageCacheAsset : DataAsset
{
    /// <summary>Megabytes, like the next.</summary>
    public int bitmapCacheSize { get; set; } = 50;
    public int diskCacheSize { get; set; } = 300;

    /// <summary>Below the player's data folder.</summary>
    public string diskCacheFolderName { get; set; } = "WebImageCache";

    /// <summary>Downloads at a time.</summary>
    public int maxConcurrent { get; set; } = 10;

    public int thumbnailWidth { get; set; } = 356;
    public int thumbnailHeight { get; set; } = 304;
    public ASTC_BLOCKSIZE runtimeTextureFormat { get; set; } = ASTC_BLOCKSIZE.ASTC_4x4;
}
