namespace Casolet.Assets;

/// <summary>Files that are either all there or not at all, whenever the program ends.</summary>
static class WholeFile
{
    /// <summary>Called before and after each file takes its place: tests end the program there.</summary>
    internal static Action? Stepped { get; set; }

    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        var unfinished = path + ".part";
        try
        {
            using (var file = new FileStream(unfinished, FileMode.Create, FileAccess.Write, FileShare.None))
            {
                file.Write(bytes);
                file.Flush(flushToDisk: true);
            }
            Install(unfinished, path);
        }
        catch
        {
            File.Delete(unfinished);
            throw;
        }
    }

    /// <summary>
    /// For what has a checksum and can be had again: nobody waits for the disk. Should a power cut spoil the copy, the next start
    /// takes the original.
    /// </summary>
    public static void Copy(string from, string path)
    {
        var unfinished = path + ".part";
        try
        {
            File.Copy(from, unfinished, overwrite: true);
            Install(unfinished, path);
        }
        catch
        {
            File.Delete(unfinished);
            throw;
        }
    }

    /// <summary>Puts a finished file in its place.</summary>
    public static void Install(string unfinished, string path)
    {
        Stepped?.Invoke();
        File.Move(unfinished, path, overwrite: true);
        Stepped?.Invoke();
    }
}
