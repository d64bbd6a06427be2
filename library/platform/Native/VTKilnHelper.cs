using System.Collections;
using System.Globalization;
using System.Numerics;
using System.Text;

namespace Casolet.Platform;

/// <summary>Helper methods for files, units of length, hit tests and dictionaries.</summary>
public static class VTKilnHelper
{
    const double ServerTimeoutSeconds = 10;

    static readonly Dictionary<string, double> s_canClickLastTimeMap = [];

    /// <summary>Reads text from a file or a URL. Returns an empty string if this fails.</summary>
    public static string ReadFileAllText(string fullPath, Encoding? encoding = null)
    {
        encoding ??= Encoding.UTF8;
        if (fullPath.Contains("://"))
        {
            using var request = WebRequest.Get(fullPath);
            return request.WaitFor(ServerTimeoutSeconds) ? encoding.GetString(request.Bytes) : "";
        }
        if (File.Exists(fullPath))
            return File.ReadAllText(fullPath, encoding);
        Log.Error("File not exist at: " + fullPath);
        return "";
    }

    public static string GetSystemYMDHMS() => System.DateTime.Now.ToString("yyyyMMddHHmmss");

    public static string GetSystemYMD() => System.DateTime.Now.ToString("yyyyMMdd");

    public static int RandomInt(int count) => Random.Shared.Next(count);

    /// <summary>Prevents repeated clicks: returns true only once for the same key within the given number of seconds.</summary>
    public static bool CanClick(string key, double seconds) => CanClick(s_canClickLastTimeMap, key, seconds);

    public static bool CanClick(double seconds) => CanClick("_default_", seconds);

    /// <summary>Parses a position such as "(12.5,40)". Ignores the first and the last character. Invalid numbers become 0.</summary>
    public static Vector2 ParsePositionString(string text)
    {
        var comma = text.IndexOf(',');
        return comma > 0 ? new(Number(text[1..comma]), Number(text[(comma + 1)..Math.Max(comma + 1, text.Length - 1)])) : Vector2.Zero;
    }

    public static Vector2 ParseVector2String(string text) => Numbers(text, 2) is [var x, var y] ? new(x, y) : default;

    public static Vector3 ParseVector3String(string text) => Numbers(text, 3) is [var x, var y, var z] ? new(x, y, z) : default;

    /// <summary>Converts a length in density-independent pixels to pixels of the game's screen.</summary>
    public static float Dp2Pixel(float value) => value * PixelsPerDp;

    public static Vector2 Dp2Pixel(Vector2 value) => value * PixelsPerDp;

    public static Vector3 Dp2Pixel(Vector3 value) => value * PixelsPerDp;

    public static float Pixel2Dp(float value) => value / PixelsPerDp;

    public static Vector2 Pixel2Dp(Vector2 value) => value / PixelsPerDp;

    public static Vector3 Pixel2Dp(Vector3 value) => value / PixelsPerDp;

    /// <summary>Finds the front-most collider at a point on the screen.</summary>
    /// <param name="layerMask">Bit mask of the view layers to search.</param>
    public static bool ScreenPointRaycastClosestPoint(Vector2 screenPt, out RayHit hit, uint layerMask = uint.MaxValue, Camera? camera = null) =>
        TryHit(screenPt, camera, collider => (layerMask >> collider.Object.ViewLayer & 1) != 0, out hit);

    /// <summary>Whether the object is at a point on the screen.</summary>
    /// <param name="rayCastAll">Whether the object is also found if it is behind others.</param>
    public static bool IsScreenPointHitStageObject(Vector2 screenPt, StageObject obj, out RayHit hit,
        Camera? camera = null, bool rayCastAll = false) =>
        TryHit(screenPt, camera, collider => !rayCastAll || collider.Object == obj, out hit) && hit.Collider.Object == obj;

    public static bool IsScreenPointHitStageObject(Vector2 screenPt, StageObject obj, Camera? camera = null, bool rayCastAll = false) =>
        IsScreenPointHitStageObject(screenPt, obj, out _, camera, rayCastAll);

    public static bool IsWorldPointHitStageObject(Vector3 worldPoint, StageObject obj, out RayHit hit, Camera? camera = null, bool rayCastAll = false)
    {
        camera ??= Camera.Main;
        return IsScreenPointHitStageObject(camera?.WorldToScreen(worldPoint) ?? default, obj, out hit, camera, rayCastAll);
    }

    public static bool IsWorldPointHitStageObject(Vector3 worldPoint, StageObject obj, Camera? camera = null, bool rayCastAll = false) =>
        IsWorldPointHitStageObject(worldPoint, obj, out _, camera, rayCastAll);

    /// <summary>Returns a value from nested dictionaries. Null if a key is missing.</summary>
    public static object? ReadDictObjectByKeys(object? o, params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
            o = (o as IDictionary)?[key];
        return o;
    }

    public static string? FindNestedString(object? o, params ReadOnlySpan<string> keys) =>
        ReadDictObjectByKeys(o, keys) is { } value ? Convert.ToString(value, CultureInfo.InvariantCulture) : null;

    public static float? FindNestedFloat(object? o, params ReadOnlySpan<string> keys) =>
        ReadDictObjectByKeys(o, keys) is { } value ? Convert.ToSingle(value, CultureInfo.InvariantCulture) : null;

    public static int? FindNestedInt(object? o, params ReadOnlySpan<string> keys) =>
        ReadDictObjectByKeys(o, keys) is { } value ? Convert.ToInt32(value, CultureInfo.InvariantCulture) : null;

    /// <summary>Returns all files in a folder and its subfolders.</summary>
    /// <param name="needMeta">Whether to include ".meta" files.</param>
    /// <param name="excludeDir">Skips folders whose path ends with one of these texts.</param>
    public static List<string> QueryAllFilePaths(string rootDir, bool needMeta = false, params string[] excludeDir)
    {
        const string meta = ".meta";
        if (!Directory.Exists(rootDir) || excludeDir.Any(rootDir.EndsWith))
            return [];
        return [
            .. Directory.GetFiles(rootDir).Where(file => !file.EndsWith(meta) || needMeta && !Directory.Exists(file[..^meta.Length])),
            .. Directory.GetDirectories(rootDir).SelectMany(folder => QueryAllFilePaths(folder, needMeta, excludeDir))];
    }

    internal static bool CanClick(Dictionary<string, double> lastClickTimes, string key, double seconds)
    {
        if (lastClickTimes.TryGetValue(key, out var last) && seconds >= Clock.RealTime - last)
            return false;
        lastClickTimes[key] = Clock.RealTime;
        return true;
    }

    static float PixelsPerDp => GameScreen.PixelsPerInch is > 0 and var density ? density / 160 : 1;

    static bool TryHit(Vector2 screenPt, Camera? camera, Predicate<Collider2D> isWanted, out RayHit hit)
    {
        hit = default;
        camera ??= Camera.Main;
        if (camera == null)
            return false;
        var world = camera.ScreenToWorld(screenPt);
        var under = new List<RayHit>();
        Colliders.Cast(new Vector2(world.X, world.Y), Vector2.Zero, 0, under);
        var at = under.FindIndex(found => isWanted(found.Collider));
        if (at >= 0)
            hit = under[at];
        return at >= 0;
    }

    static float[] Numbers(string text, int count)
    {
        var numbers = text.Trim('(', ')').Split(", ").Select(Number).ToArray();
        return numbers.Length == count ? numbers : throw new FormatException($"\"{text}\" doesn't consist of {count} numbers");
    }

    static float Number(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
