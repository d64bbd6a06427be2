using System.Collections;
using System.Numerics;

namespace Casolet.Platform;

/// <summary>Takes screenshots of a camera's view and caches the last one.</summary>
public static class VTCaptureHelper
{
    const double FileTimeoutSeconds = 3;

    static RenderTarget? s_lastCSRender;
    static Texture? s_lastCSTexture;
    static string? s_lastCSFromFileName;
    static Routine? s_watermarkRoutine;
    static bool isCapFullScreen = true;
    static Vector2 capSize;

    /// <param name="isTransparent">Whether transparent areas stay transparent. Otherwise all pixels become opaque.</param>
    /// <param name="cullingMask">Bit mask of the view layers to draw. -1 for the camera's own layers.</param>
    public static Texture? CaptureScreen(bool isTransparent, int cullingMask = -1)
    {
        if (Camera.Main is { } camera)
            return CaptureScreen(camera, isTransparent, cullingMask);
        Log.Error("VTUtils CaptureScreen: not found the mainCamera.");
        return null;
    }

    public static Texture CaptureScreen(Camera camera, bool isTransparent, int cullingMask = -1)
    {
        s_lastCSFromFileName = null;
        var layers = camera.ViewLayers;
        if (cullingMask != -1)
            camera.ViewLayers = (uint)cullingMask;
        var size = isCapFullScreen ? GameScreen.Size : capSize;
        if (!s_lastCSRender.Exists())
            s_lastCSRender = new RenderTarget((int)size.X, (int)size.Y);
        camera.DrawTo(s_lastCSRender, camera.Background);
        camera.ViewLayers = layers;
        return Keep(s_lastCSRender.Width, s_lastCSRender.Height, s_lastCSRender.Pixels, isTransparent);
    }

    public static void SetCaptureScreenParm(bool isfullscreen, Vector2 size) => (isCapFullScreen, capSize) = (isfullscreen, size);

    /// <summary>Loads an image and uses it as the last screenshot. Blocks the game for up to three seconds. Returns null if loading fails.</summary>
    public static Texture? CaptureScreenFromFile(string fullPath)
    {
        ReleaseLastScreenshot();
        var isFile = !fullPath.Contains("://");
        using var request = WebRequest.GetPicture(isFile ? "file://" + fullPath : fullPath);
        if (!request.WaitFor(FileTimeoutSeconds))
            return null;
        s_lastCSFromFileName = isFile ? fullPath : null;
        return s_lastCSTexture = request.Picture;
    }

    public static Texture? ClipCaptureScreenTexture(int x, int y, int w, int h, bool isTransparent)
    {
        if (!s_lastCSRender.Exists())
        {
            Log.Error("Please use CaptureScreen before call me!");
            return null;
        }
        var clipped = new byte[w * h * 4];
        for (var row = 0; row < h; row++)
            s_lastCSRender.Pixels.AsSpan(((y + row) * s_lastCSRender.Width + x) * 4, w * 4).CopyTo(clipped.AsSpan(row * w * 4));
        return Keep(w, h, clipped, isTransparent);
    }

    /// <summary>Takes a screenshot with a watermark. Requires an earlier screenshot, which is replaced.</summary>
    /// <param name="waitTime">Time from showing the watermark to taking the screenshot, in seconds.</param>
    public static void AppendWatermarkTemplate(StageObject watermarkTemplate, Action<Texture> callback, float waitTime, int cameraDepth)
    {
        s_watermarkRoutine?.Stop();
        if (!s_lastCSRender.Exists() || Camera.Main is not { } camera)
            Log.Error("Please use CaptureScreen before call me!");
        else
            s_watermarkRoutine = Coroutines.Run(LateUpdateAppendWatermark(watermarkTemplate, callback, waitTime, camera, cameraDepth));
    }

    /// <summary>Returns the first image in a watermark template, or null if there is none.</summary>
    public static StageObject? GetWatermarkTemplateTexture(StageObject template) =>
        template.Children.FirstOrDefault(static child => child.Get<Image>() != null || child.Get<RawImage>() != null);

    public static Texture? GetLastScreenshotTexture2D() => s_lastCSTexture.Exists() ? s_lastCSTexture : null;

    public static void ReleaseLastScreenshot()
    {
        s_lastCSRender?.Destroy();
        s_lastCSTexture?.Destroy();
        (s_lastCSRender, s_lastCSTexture, s_lastCSFromFileName) = (null, null, null);
    }

    /// <param name="isTransparent">Has no effect: the screenshot is saved as it was taken.</param>
    public static bool SaveLastScreenshot(string toFileNameFullPath, bool isTransparent = false)
    {
        if (s_lastCSFromFileName != null)
            File.Copy(s_lastCSFromFileName, toFileNameFullPath, overwrite: true);
        else if (GetLastScreenshotTexture2D() is { } picture)
            SaveTextureToDisk(picture, toFileNameFullPath);
        else
            return false;
        return true;
    }

    /// <summary>Saves the last screenshot to the cache folder. Returns its path, or null if there is no screenshot.</summary>
    public static string? SaveLastScreenshot(bool isTransparent = false)
    {
        var path = GetTemporaryFolderPath() + "screenshot.png";
        return SaveLastScreenshot(path, isTransparent) ? path : null;
    }

    public static string GetTemporaryFolderPath() => Application.CachePath + "/";

    public static string SaveTextureToTemporaryFolderPath(Texture texture) =>
        SaveTextureToDisk(texture, GetTemporaryFolderPath() + "temptexture.png");

    public static string SaveTextureToDisk(Texture texture, string fileNameFullPath)
    {
        File.WriteAllBytes(fileNameFullPath, texture.EncodePng());
        return fileNameFullPath;
    }

    static IEnumerator LateUpdateAppendWatermark(StageObject template, Action<Texture> callback, float waitTime, Camera camera, int cameraDepth)
    {
        var depth = camera.Depth;
        camera.Depth = cameraDepth;
        template.SetActive(true);
        try
        {
            yield return Wait.Seconds(waitTime);
            if (!camera.Exists() || !s_lastCSRender.Exists())
                yield break;
            camera.DrawTo(s_lastCSRender, camera.Background);
            Keep(s_lastCSRender.Width, s_lastCSRender.Height, s_lastCSRender.Pixels, isTransparent: true);
        }
        finally
        {
            camera.Depth = depth;
            template.SetActive(false);
        }
        callback(s_lastCSTexture!);
    }

    // Stores a screenshot. If the size hasn't changed, overwrites the previous texture, so that objects with this texture show the new screenshot.
    static Texture Keep(int width, int height, byte[] pixels, bool isTransparent)
    {
        if (!s_lastCSTexture.Exists() || (s_lastCSTexture.Width, s_lastCSTexture.Height) != (width, height))
        {
            s_lastCSTexture?.Destroy();
            s_lastCSTexture = new Texture(width, height);
        }
        var shown = s_lastCSTexture.Pixels;
        pixels.CopyTo(shown, 0);
        for (var alpha = 3; alpha < shown.Length && !isTransparent; alpha += 4)
            shown[alpha] = 255;
        s_lastCSTexture.Apply();
        return s_lastCSTexture;
    }
}
