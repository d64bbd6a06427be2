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

    /// <summary>Whether so many seconds have passed since the last yes.</summary>
    public static bool CanClick(string key, double seconds)
    {
        if (s_canClickLastTimeMap.TryGetValue(key, out var last) && Clock.RealTime - last < seconds)
            return false;
        s_canClickLastTimeMap[key] = Clock.RealTime;
        return true;
    }

    public static bool CanClick(double seconds) => CanClick("_default_", seconds);

    /// <summary>(12.5,40). The first and the last sign are never looked at.</summary>
    public static Vector2 ParsePositionString(string text)
    {
        var comma = text.IndexOf(',');
        return comma > 0 ? new(Number(text[1..comma]), Number(text[(comma + 1)..^1])) : Vector2.Zero;
    }

    public static Vector2 ParseVector2String(string text) => Numbers(text, 2) is [var x, var y] ? new(x, y) : default;

    public static Vector3 ParseVector3String(string text) => Numbers(text, 3) is [var x, var y, var z] ? new(x, y, z) : default;

    static float[] Numbers(string text, int count)
    {
        var numbers = text.Trim('(', ')').Split(", ").Select(Number).ToArray();
        return numbers.Length == count ? numbers : throw new FormatException($"\"{text}\" isn't made of {count} numbers");
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
