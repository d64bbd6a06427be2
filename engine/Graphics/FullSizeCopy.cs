namespace Casolet.Engine;

/// <summary>
/// The copy at full size of an image that is kept at half its width and height. The copy only exists while the image is shown so large that it would
/// look blurred.
/// </summary>
/// <param name="file">The image file.</param>
sealed class FullSizeCopy(Texture image, ReadOnlyMemory<byte> file)
{
    /// <summary>
    /// Images look blurred if fewer of the file's pixels than this fall on a pixel of the screen, in x and y. Sprites have a lower limit, so that
    /// zooming in needs no copy of the garden, which has few details.
    /// </summary>
    public const float MinDensity = 1.25f, MinDensityOfSprites = .65f;

    // An existing copy is used for slightly smaller images, too. Otherwise, an animation could switch between the image and its copy all the time.
    const float Tolerance = .05f;

    // Images that are enlarged more than this have no details, such as a plain background.
    const float MinDensityOfDetails = .1f;

    // Number of frames after which an unused copy is freed.
    const int MaxUnusedFrames = 60;

    static readonly List<FullSizeCopy> all = [];
    static int lastUploadFrame;

    Texture? copy;
    int lastUsedFrame;

    /// <summary>The pixels of the file. They stay in main memory.</summary>
    public byte[] Pixels => field ??= Texture.Decode(file.Span, image.Name).Pixels;

    /// <summary>
    /// Returns the texture to draw: the copy if the image would look blurred. The copy is decoded in the background, except for photos.
    /// </summary>
    /// <param name="density">The number of the file's pixels that fall on one pixel of the screen, in x or y.</param>
    /// <param name="minDensity">The density below which the image would look blurred.</param>
    public Texture Choose(float density, float minDensity)
    {
        if (!(density > MinDensityOfDetails && density < minDensity + (copy == null ? 0 : Tolerance)))
            return image;
        lastUsedFrame = Camera.ScreenDrawCount;
        if (copy == null)
        {
            copy = new Texture(file, image.Name, isHalved: false) { IsCloseUp = true, HasMipmaps = image.HasMipmaps };
            all.Add(this);
        }
        if (copy.IsOnGpu || RenderTarget.Active != null)
            return copy;
        // Upload at most one copy per frame, because they can be large.
        if (lastUploadFrame != lastUsedFrame && copy.TryUpload())
            lastUploadFrame = lastUsedFrame;
        Scene.Changed();
        return image;
    }

    public void Free()
    {
        copy?.Destroy();
        copy = null;
        all.Remove(this);
    }

    /// <summary>Frees all copies that haven't been used for some time. In large windows, they are needed at any zoom.</summary>
    public static void FreeUnused()
    {
        if (!Texture.AreLargeImagesHalved)
            return;
        for (var i = all.Count - 1; i >= 0; i--)
            if (Camera.ScreenDrawCount - all[i].lastUsedFrame > MaxUnusedFrames)
                all[i].Free();
    }
}
