using System.Collections;
using System.Text;
using Casolet.Engine;

namespace Casolet.Base;

// Paths with "://" in them are asked for as addresses, all others are files.
public static partial class FileHelper
{
    public static string ReadFileAllText(string fullPath, Encoding? encoding = null) =>
        ReadNow(fullPath) is { } bytes ? (encoding ?? Encoding.UTF8).GetString(bytes).TrimStart('\uFEFF') : "";

    /// <summary>Calls back only when there is something to read.</summary>
    public static IEnumerator ReadFileAllText(string fullPath, Action<string> onFinished, Encoding? encoding = null) =>
        Read(fullPath, bytes => onFinished((encoding ?? Encoding.UTF8).GetString(bytes).TrimStart('\uFEFF')));

    public static string ReadStreamingAssetsFileAllText(string path) => ReadFileAllText(Path.Combine(Application.StreamingAssetsPath, path));

    public static IEnumerator ReadStreamingAssetsFileAllText(string path, Action<string> onFinished) =>
        ReadFileAllText(Path.Combine(Application.StreamingAssetsPath, path), onFinished);

    public static Texture? ReadTexture(string fullPath) => IsAddress(fullPath) && ReadNow(fullPath) is { } bytes ? Texture.Decode(bytes, fullPath) : null;

    public static IEnumerator ReadTexture(string fullPath, Action<Texture?> onFinished)
    {
        Texture? texture = null;
        if (IsAddress(fullPath))
            yield return Read(fullPath, bytes => texture = Texture.Decode(bytes, fullPath));
        onFinished(texture);
    }

    public static Texture? ReadStreamingAssetsTexture(string path) => ReadTexture(AddressOf(Path.Combine(Application.StreamingAssetsPath, path)));

    public static IEnumerator ReadStreamingAssetsTexture(string path, Action<Texture?> onFinished) =>
        ReadTexture(AddressOf(Path.Combine(Application.StreamingAssetsPath, path)), onFinished);

    /// <summary>Copies at once, however long it takes.</summary>
    public static void SyncCopyStreamingAssetsToFile(string src, string dest)
    {
        if (ReadNow(AddressOf(src), double.MaxValue) is { } bytes)
            WriteBytesToFile(dest, bytes, bytes.Length);
    }

    public static IEnumerator CopyStreamingAssetsToFile(string src, string dest) =>
        Read(AddressOf(src), bytes => WriteBytesToFile(dest, bytes, bytes.Length));

    static bool IsAddress(string path) => path.Contains("://");

    static string AddressOf(string path) => IsAddress(path) ? path : "file://" + Path.GetFullPath(path);

    static byte[]? ReadNow(string path, double patience = Patience)
    {
        if (!IsAddress(path))
        {
            if (File.Exists(path))
                return File.ReadAllBytes(path);
            Log.Error($"File not exist at: {path}");
            return null;
        }
        using var request = WebRequest.Get(path);
        if (request.WaitFor(Math.Min(patience, int.MaxValue / 1000)))
            return request.Bytes;
        Log.Error($"{request.Error}:{path}");
        return null;
    }

    static IEnumerator Read(string path, Action<byte[]> read)
    {
        if (!IsAddress(path))
        {
            if (!File.Exists(path))
            {
                Log.Error($"File not exist at: {path}");
                yield break;
            }
            yield return null;
            read(File.ReadAllBytes(path));
            yield break;
        }
        using var request = WebRequest.Get(path);
        yield return request.Send();
        if (request.IsSuccess)
            read(request.Bytes);
        else
            Log.Error($"{request.Error}:{path}");
    }
}
