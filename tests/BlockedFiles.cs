namespace Casolet.Tests;

/// <summary>Simulates another program that blocks files for a moment, as virus scanners do on Windows.</summary>
sealed class BlockedFiles : IDisposable
{
    const string Suffix = ".blocked";

    readonly TimeSpan before = FileRetry.Timeout;
    readonly Task release;

    public BlockedFiles(params string[] paths)
    {
        Array.ForEach(paths, Block);
        FileRetry.Timeout = TimeSpan.FromMinutes(5);
        release = Task.Delay(100).ContinueWith(_ => Array.ForEach(paths, Release));
    }

    public static void Block(string path)
    {
        File.Move(path, path + Suffix);
        // Reading this file fails with error 5, which means "access denied" on Windows.
        File.CreateSymbolicLink(path, "/proc/self/mem");
    }

    /// <summary>Restores the blocked file, unless the program has replaced it.</summary>
    public static void Release(string path)
    {
        if (new FileInfo(path).LinkTarget == null)
            File.Delete(path + Suffix);
        else
            File.Move(path + Suffix, path, overwrite: true);
    }

    public void Dispose()
    {
        release.Wait();
        FileRetry.Timeout = before;
    }
}
