using System.Collections;
using System.Globalization;
using System.Numerics;
using System.Text;
using Casolet.Engine;

namespace Casolet.Platform;

/// <summary>Small things that the host's side of the game needs.</summary>
public static class VTKilnHelper
{
    const double PatienceWithServers = 10;

    static readonly Dictionary<string, double> s_canClickLastTimeMap = [];

    /// <summary>A file or an address; empty when it can't be read.</summary>
    public static string ReadFileAllText(string fullPath, Encoding? encoding = null)
    {
        encoding ??= Encoding.UTF8;
        if (fullPath.Contains("://"))
        {
            using var request = WebRequest.Get(fullPath);
            return request.WaitFor(PatienceWithServers) ? encoding.GetString(request.Bytes) : "";
        }
        if (File.Exists(fullPath))
            return File.ReadAllText(fullPath, encoding);
        Log.Error("File not exist at: " + fullPath);
        return "";
    }

    public static string GetSystemYMDHMS() => System.DateTime.Now.ToString("yyyyMMddHHmmss");

    public static string GetSystemYMD() => System.DateTime.Now.ToString("yyyyMMdd");

    public static int RandomInt(int count) => Random.Shared.Next(count);

    /// <summary>Whether more than so many seconds have passed since the last yes.</summary>
    public static bool CanClick(string key, double seconds)
    {
        if (s_canClickLastTimeMap.TryGetValue(key, out var last) && seconds >= Clock.RealTime - last)
            return false;
        s_canClickLastTimeMap[key] = Clock.RealTime;
        return true;
    }

    public static bool CanClick(double seconds) => CanClick("_default_", seconds);

    /// <summary>(12.5,40). The first and the last sign are never looked at, and what is no number counts as 0.</summary>
    public static Vector2 ParsePositionString(string text)
    {
        var comma = text.IndexOf(',');
        return comma > 0 ? new(Number(text[1..comma]), Number(text[(comma + 1)..Math.Max(comma + 1, text.Length - 1)])) : Vector2.Zero;
    }

    public static Vector2 ParseVector2String(string text) => Numbers(text, 2) is [var x, var y] ? new(x, y) : default;

    public static Vector3 ParseVector3String(string text) => Numbers(text, 3) is [var x, var y, var z] ? new(x, y, z) : default;

    /// <summary>Pixels of the game's screen for a length that looks the same on every display.</summary>
    public static float Dp2Pixel(float value) => value * PixelsInOne;

    public static Vector2 Dp2Pixel(Vector2 value) => value * PixelsInOne;

    public static Vector3 Dp2Pixel(Vector3 value) => value * PixelsInOne;

    public static float Pixel2Dp(float value) => value / PixelsInOne;

    public static Vector2 Pixel2Dp(Vector2 value) => value / PixelsInOne;

    public static Vector3 Pixel2Dp(Vector3 value) => value / PixelsInOne;

    /// <summary>The front-most collider under a point of the screen.</summary>
    /// <param name="layerMask">A bit for each view layer.</param>
    public static bool ScreenPointRaycastClosestPoint(Vector2 screenPt, out RayHit hit, uint layerMask = uint.MaxValue, Camera? camera = null) =>
        TryHit(screenPt, camera, collider => (layerMask >> collider.Object.ViewLayer & 1) != 0, out hit);

    /// <summary>Whether the object is under a point of the screen.</summary>
    /// <param name="rayCastAll">Also behind others.</param>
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

    /// <summary>Follows keys into maps within maps; null where one is missing.</summary>
    public static object? ReadDictObjectByKeys(object? o, params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
            o = (o as IDictionary)?[key];
        return o;
    }

    public static string? ReadDictStringByKeys(object? o, params ReadOnlySpan<string> keys) =>
        ReadDictObjectByKeys(o, keys) is { } value ? Convert.ToString(value, CultureInfo.InvariantCulture) : null;

    public static float? ReadDictFloatByKeys(object? o, params ReadOnlySpan<string> keys) =>
        ReadDictObjectByKeys(o, keys) is { } value ? Convert.ToSingle(value, CultureInfo.InvariantCulture) : null;

    public static int? ReadDictIntByKeys(object? o, params ReadOnlySpan<string> keys) =>
        ReadDictObjectByKeys(o, keys) is { } value ? Convert.ToInt32(value, CultureInfo.InvariantCulture) : null;

    /// <summary>All files at or below a folder, those of each folder before those of the folders in it.</summary>
    /// <param name="needMeta">With ".meta" files, except those of folders.</param>
    /// <param name="excludeDir">How paths of folders end that are left out.</param>
    public static List<string> QueryAllFilePaths(string rootDir, bool needMeta = false, params string[] excludeDir)
    {
        const string meta = ".meta";
        if (!Directory.Exists(rootDir) || excludeDir.Any(rootDir.EndsWith))
            return [];
        return [
            .. Directory.GetFiles(rootDir).Where(file => !file.EndsWith(meta) || needMeta && !Directory.Exists(file[..^meta.Length])),
            .. Directory.GetDirectories(rootDir).SelectMany(folder => QueryAllFilePaths(folder, needMeta, excludeDir))];
    }

    static float PixelsInOne => GameScreen.Density is > 0 and var density ? density / 160 : 1;

    static bool TryHit(Vector2 screenPt, Camera? camera, Predicate<Collider2D> isWanted, out RayHit hit)
    {
        hit = default;
        camera ??= Camera.Main;
        if (camera == null)
            return false;
        var world = camera.ScreenToWorld(screenPt);
        var under = new List<RayHit>();
        Colliders.Cast(new Vector2(world.X, world.Y), Vector2.Zero, 0, under);
        var at = under.FindIndex(found => (camera.ViewLayers >> found.Collider.Object.ViewLayer & 1) != 0 && isWanted(found.Collider));
        if (at >= 0)
            hit = under[at];
        return at >= 0;
    }

    static float[] Numbers(string text, int count)
    {
        var numbers = text.Trim('(', ')').Split(", ").Select(Number).ToArray();
        return numbers.Length == count ? numbers : throw new FormatException($"\"{text}\" isn't made of {count} numbers");
    }

    static float Number(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
