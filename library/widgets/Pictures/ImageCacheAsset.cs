namespace Casolet.Widgets;

/// <summary>Settings of the cache for images from the web.</summary>
public sealed class ImageCacheAsset : DataAsset
{
    /// <summary>Maximum sizes in megabytes: of the textures in memory, and of the files on disk.</summary>
    public int bitmapCacheSize { get; set; } = 50;
    public int diskCacheSize { get; set; } = 300;

    /// <summary>Folder for downloaded images, inside the player's data folder.</summary>
    public string diskCacheFolderName { get; set; } = "WebImageCache";

    /// <summary>Maximum number of simultaneous downloads.</summary>
    public int maxConcurrent { get; set; } = 10;

    public int thumbnailWidth { get; set; } = 356;
    public int thumbnailHeight { get; set; } = 304;
    public ASTC_BLOCKSIZE runtimeTextureFormat { get; set; } = ASTC_BLOCKSIZE.ASTC_4x4;
}
