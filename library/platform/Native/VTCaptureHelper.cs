using System.Collections;
using Casolet.Engine;

namespace Casolet.Platform;

/// <summary>Takes pictures of what a camera sees, and keeps the last one.</summary>
public static class VTCaptureHelper
{
    const double PatienceWithFiles = 3;

    static RenderTarget? s_lastCSRender;
    static Texture? s_lastCSTexture;
    static string? s_lastCSFromFileName;
    static Routine? s_watermark;
    static bool isCapFullScreen = true;
    static (int Width, int Height) capSize;

    /// <param name="cullingMask">The view layers to draw; all that the camera draws when it is -1.</param>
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
        var (width, height) = isCapFullScreen ? ((int)GameScreen.Width, (int)GameScreen.Height) : capSize;
        if (!s_lastCSRender.Exists())
            s_lastCSRender = new RenderTarget(width, height);
        camera.DrawTo(s_lastCSRender, isTransparent ? Color.Clear : camera.Background);
        camera.ViewLayers = layers;
        return Keep(s_lastCSRender.Copy());
    }

    public static void SetCaptureScreenParm(bool isfullscreen, int width, int height)
    {
        isCapFullScreen = isfullscreen;
        capSize = (width, height);
    }

    /// <summary>Waits on the spot, at most three seconds.</summary>
    public static Texture? CaptureScreenFromFile(string fullPath)
    {
        ReleaseLastScreenshot();
        using var request = WebRequest.Get(fullPath.Contains("://") ? fullPath : "file://" + fullPath);
        if (!request.WaitFor(PatienceWithFiles))
            return null;
        s_lastCSFromFileName = fullPath;
        return s_lastCSTexture = Texture.Decode(request.Bytes);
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
        return Keep(new Texture(w, h, clipped));
    }

    /// <summary>Shows a template for a moment, and then takes the picture again, with it.</summary>
    /// <param name="waitTime">Seconds.</param>
    /// <param name="cameraDepth">Of the main camera meanwhile.</param>
    public static void AppendWatermarkTemplate(StageObject watermarkTemplate, Action<Texture> callback, float waitTime, int cameraDepth)
    {
        s_watermark?.Stop();
        if (!s_lastCSRender.Exists() || Camera.Main is not { } camera)
            Log.Error("Please use CaptureScreen before call me!");
        else
            s_watermark = Routines.Run(LateUpdateAppendWatermark(watermarkTemplate, callback, waitTime, camera, cameraDepth));
    }

    /// <summary>The part of a template that shows a picture.</summary>
    public static StageObject? GetWatermarkTemplateTexture(StageObject template) =>
        template.Children.FirstOrDefault(static child => child.Get<Image>() != null || child.Get<RawImage>() != null);

    public static Texture? GetLastScreenshotTexture2D() => s_lastCSTexture.Exists() ? s_lastCSTexture : null;

    public static void ReleaseLastScreenshot()
    {
        s_lastCSRender?.Destroy();
        s_lastCSTexture?.Destroy();
        (s_lastCSRender, s_lastCSTexture, s_lastCSFromFileName) = (null, null, null);
    }

    public static bool SaveLastScreenshot(string toFileNameFullPath)
    {
        if (s_lastCSFromFileName != null)
            File.Copy(s_lastCSFromFileName, toFileNameFullPath, overwrite: true);
        else if (GetLastScreenshotTexture2D() is { } picture)
            SaveTextureToDisk(picture, toFileNameFullPath);
        else
            return false;
        return true;
    }

    /// <summary>Into the cache folder; the path, or null when there is nothing to save.</summary>
    public static string? SaveLastScreenshot()
    {
        var path = GetTemporaryFolderPath() + "screenshot.png";
        return SaveLastScreenshot(path) ? path : null;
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
            Keep(s_lastCSRender.Copy());
        }
        finally
        {
            camera.Depth = depth;
            template.SetActive(false);
        }
        callback(s_lastCSTexture!);
    }

    static Texture Keep(Texture picture)
    {
        s_lastCSTexture?.Destroy();
        return s_lastCSTexture = picture;
    }
}
