namespace Casolet.Assets;

/// <summary>Files that are either all there or not at all, whenever the program ends.</summary>
static class WholeFile
{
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
            File.Move(unfinished, path, overwrite: true);
        }
        catch
        {
            File.Delete(unfinished);
            throw;
        }
    }
}
