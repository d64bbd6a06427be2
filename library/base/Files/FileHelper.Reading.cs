using System.Collections;
using System.Text;

namespace Casolet.Base;

// Paths that contain "://" are URLs, all others are file paths.
public static partial class FileHelper
{
    // Timeout for synchronous reads, in seconds.
    const double ReadTimeoutSeconds = 10;

    /// <summary>Returns an empty string if the file can't be read.</summary>
    public static string ReadFileAllText(string fullPath, Encoding? encoding = null) =>
        RequestFileAndWait(fullPath) is { } read ? DecodeText(read, encoding) : "";

    /// <summary>The callback doesn't run if the file can't be read.</summary>
    public static IEnumerator ReadFileAllText(string fullPath, Action<string> onFinished) => ReadFileAllText(fullPath, Encoding.UTF8, onFinished);

    public static IEnumerator ReadFileAllText(string fullPath, Encoding encoding, Action<string> onFinished) =>
        Read(fullPath, read => onFinished(DecodeText(read, encoding)));

    public static string ReadStreamingAssetsFileAllText(string path) => ReadFileAllText(GetStreamingAssetPath(path));

    public static IEnumerator ReadStreamingAssetsFileAllText(string path, Action<string> onFinished) =>
        ReadFileAllText(GetStreamingAssetPath(path), onFinished);

    /// <summary>Loads an image from a URL. Returns null if this fails, or if the path isn't a URL.</summary>
    public static Texture? ReadTexture(string fullPath) =>
        IsUrl(fullPath) ? RequestFileAndWait(fullPath, isPicture: true)?.Picture : null;

    /// <summary>The callback always runs. It receives null if the texture can't be read.</summary>
    public static IEnumerator ReadTexture(string fullPath, Action<Texture?> onFinished)
    {
        Texture? texture = null;
        if (IsUrl(fullPath))
            yield return Read(fullPath, read => texture = read.Picture, isPicture: true);
        onFinished(texture);
    }

    public static Texture? ReadStreamingAssetsTexture(string path) => ReadTexture(ToUrl(GetStreamingAssetPath(path)));

    public static IEnumerator ReadStreamingAssetsTexture(string path, Action<Texture?> onFinished) =>
        ReadTexture(ToUrl(GetStreamingAssetPath(path)), onFinished);

    /// <summary>Blocks until the file is copied.</summary>
    public static void SyncCopyStreamingAssetsToFile(string src, string dest)
    {
        var request = Send(src);
        request.WaitFor();
        Keep(request, dest, $":{ToUrl(src)} src:{src} dest:{dest}");
    }

    public static IEnumerator CopyStreamingAssetsToFile(string src, string dest)
    {
        using var request = Send(src);
        do
            yield return null;
        while (!request.IsDone);
        Keep(request, dest, $"\nurl:{ToUrl(src)}\nsrc :{src}\ndest:{dest}");
    }

    public static Dictionary<string, object?>? ReadStreamingAssetsPlist(string path) => ReadPlist(path) as Dictionary<string, object?>;

    public static List<object?>? ReadStreamingAssetsPlistArray(string path) => ReadPlist(path) as List<object?>;

    /// <summary>Creates an object from the first <see cref="Blueprint"/> in an asset bundle, then closes the bundle.</summary>
    public static IEnumerator LoadAssetbundleFromLocal(string path, string name)
    {
        yield return null;
        var file = $"{path}/{name}";
        var bundle = AssetBundle.LoadFromFile(file, GetFileCrc(file));
        if (bundle?.Paths.Select(bundle.Load<Blueprint>).FirstOrDefault(static template => template != null) is { } main)
            main.Instantiate();
        else
            Log.Error($"Failed to load AssetBundle: {name}");
        bundle?.Unload();
    }

    static object? ReadPlist(string path) =>
        RequestFileAndWait(GetStreamingAssetPath(path)) is { } read ? PropertyListParser.Parse(read.Bytes) : null;

    static bool IsUrl(string path) => path.Contains("://");

    static string ToUrl(string path) => IsUrl(path) ? path : "file://" + Path.GetFullPath(path, Environment.CurrentDirectory);

    static string GetStreamingAssetPath(string path) => Path.Combine(Application.StreamingAssetsPath, path);

    static string DecodeText(WebRequest read, Encoding? encoding) => (encoding ?? Encoding.UTF8).GetString(read.Bytes).TrimStart('\uFEFF');

    static void Keep(WebRequest read, string dest, string place)
    {
        if (read.IsSuccess)
            WriteBytesToFile(dest, read.Bytes, read.Bytes.Length);
        else
            Log.Error(read.Error + place);
    }

    static WebRequest Send(string path, bool isPicture = false)
    {
        var address = ToUrl(path);
        return (isPicture ? WebRequest.GetPicture(address) : WebRequest.Get(address)).Send();
    }

    static WebRequest? RequestFileAndWait(string path, bool isPicture = false)
    {
        var request = Send(path, isPicture);
        request.WaitFor(ReadTimeoutSeconds);
        return CheckSuccess(request, path) ? request : null;
    }

    static IEnumerator Read(string path, Action<WebRequest> read, bool isPicture = false)
    {
        using var request = Send(path, isPicture);
        // Wait at least one frame, so that the callback never runs while the caller is still starting this routine.
        do
            yield return null;
        while (!request.IsDone);
        if (CheckSuccess(request, path))
            read(request);
    }

    static bool CheckSuccess(WebRequest request, string path)
    {
        if (!request.IsSuccess)
            Log.Error(request.Status == 404 ? $"File not exist at: {path}" : $"{request.Error ?? "No answer in time"}:{path}");
        return request.IsSuccess;
    }
}
