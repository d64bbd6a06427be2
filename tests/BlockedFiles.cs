namespace Casolet.Tests;

/// <summary>Simulates another program that blocks files for a moment, as virus scanners do on Windows.</summary>
sealed class BlockedFiles : IDisposable
{
    const string Suffix = ".blocked";

    readonly TimeSpan before = FileRetry.Timeout;
    readonly Task release;

    public BlockedFiles(params string[] paths)
    {
        FileRetry.Timeout = TimeSpan.FromMinutes(5);
        foreach (var path in paths)
        {
            File.Move(path, path + Suffix);
            // Reading this file fails with error 5, which means "access denied" on Windows.
            File.CreateSymbolicLink(path, "/proc/self/mem");
        }
        release = Task.Delay(100).ContinueWith(_ => Array.ForEach(paths, static path => File.Move(path + Suffix, path, overwrite: true)));
    }

    public void Dispose()
    {
        release.Wait();
        FileRetry.Timeout = before;
    }
}
