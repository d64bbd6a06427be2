namespace Casolet.Engine;

/// <summary>Files that are all there or not at all, whenever the program ends: new content is written beside the old and takes its place.</summary>
public static class WholeFile
{
    /// <summary>Ends the name of what isn't finished.</summary>
    public const string Unfinished = ".part";

    /// <summary>Called before and after each file takes its place: tests end the program there.</summary>
    internal static Action? Stepped { get; set; }

    public static void Write(string path, ReadOnlySpan<byte> bytes) => Write(path, bytes, flushToDisk: true);

    /// <summary>For what can be had again: nobody waits for the disk, and a power cut may spoil it.</summary>
    public static void WriteSoon(string path, ReadOnlySpan<byte> bytes) => Write(path, bytes, flushToDisk: false);

    /// <summary>The same for a copy, which has a checksum: should it be spoilt, the next start takes the original.</summary>
    public static void Copy(string from, string path)
    {
        try
        {
            File.Copy(from, path + Unfinished, overwrite: true);
            Install(path + Unfinished, path);
        }
        catch
        {
            File.Delete(path + Unfinished);
            throw;
        }
    }

    /// <summary>Puts a finished file in its place.</summary>
    public static void Install(string unfinished, string path)
    {
        Stepped?.Invoke();
        FileStep.Do(() => File.Move(unfinished, path, overwrite: true));
        Stepped?.Invoke();
    }

    static void Write(string path, ReadOnlySpan<byte> bytes, bool flushToDisk)
    {
        try
        {
            using (var file = new FileStream(path + Unfinished, FileMode.Create, FileAccess.Write, FileShare.None))
            {
                file.Write(bytes);
                file.Flush(flushToDisk);
            }
            Install(path + Unfinished, path);
        }
        catch
        {
            File.Delete(path + Unfinished);
            throw;
        }
    }
}
