namespace Casolet.Engine;

/// <summary>Writes files atomically: the new file is written under a temporary name, and then replaces the old one.</summary>
public static class AtomicFile
{
    public const string TemporarySuffix = ".part";

    /// <summary>Called before and after each file is replaced, so that tests can end the program at these points.</summary>
    internal static Action? BeforeAndAfterReplace { get; set; }

    public static void Write(string path, ReadOnlySpan<byte> bytes) => Write(path, bytes, flushToDisk: true);

    /// <summary>Like <c>Write</c>, but doesn't wait for the disk. Only for data that can be recreated: a power failure may damage the file.</summary>
    public static void WriteWithoutFlush(string path, ReadOnlySpan<byte> bytes) => Write(path, bytes, flushToDisk: false);

    /// <summary>Copies a file atomically, but doesn't wait until it is on the disk. Callers must check the copy, for example by a checksum.</summary>
    public static void Copy(string from, string path) =>
        // File.Copy would also copy the read-only attribute. Windows can't replace or delete read-only files.
        WriteWithoutFlush(path, FileRetry.Do(() => File.ReadAllBytes(from)));

    /// <summary>Moves a completely written temporary file to its final path, replacing any existing file.</summary>
    public static void Install(string unfinished, string path)
    {
        BeforeAndAfterReplace?.Invoke();
        FileRetry.Do(() => File.Move(unfinished, path, overwrite: true));
        BeforeAndAfterReplace?.Invoke();
    }

    static void Write(string path, ReadOnlySpan<byte> bytes, bool flushToDisk)
    {
        try
        {
            using (var file = new FileStream(path + TemporarySuffix, FileMode.Create, FileAccess.Write, FileShare.None))
            {
                file.Write(bytes);
                file.Flush(flushToDisk);
            }
            Install(path + TemporarySuffix, path);
        }
        catch
        {
            File.Delete(path + TemporarySuffix);
            throw;
        }
    }
}
