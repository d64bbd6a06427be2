using System.Diagnostics;
using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;

namespace Casolet.Platform;

public enum FolderClaimResult
{
    /// <summary>The folder is reserved for this instance of the game until it exits.</summary>
    Claimed,
    /// <summary>The game is already running. Its window was brought to the front.</summary>
    InUse,
    /// <summary>Another instance of the game uses the folder, but doesn't respond.</summary>
    NotResponding,
    /// <summary>The game can't write to the folder, or can't read its settings.</summary>
    Closed,
}

/// <summary>Reserves the folder with the player's data, so that two instances of the game can't overwrite each other's saves.</summary>
/// <param name="onSecondInstanceStart">Called on a background thread when the player starts the game a second time.</param>
public sealed class PlayerDataFolder(Func<Task> onSecondInstanceStart) : IDisposable
{
    const string LockFileName = "running.lock";
    const int WindowActivatedReply = 1;

    // System error codes for a file that is in use: 11 on Linux, 32 and 33 on Windows, 35 on macOS.
    static readonly int[] isUsed = [11, 32, 33, 35];
    static readonly TimeSpan claimTimeout = TimeSpan.FromSeconds(6);

    readonly CancellationTokenSource end = new();
    FileStream? hold;

    /// <summary>Tries to reserve the folder. If another instance of the game is just closing, waits for it for a few seconds.</summary>
    public FolderClaimResult Claim()
    {
        try
        {
            var folder = Application.PersistentDataPath;
            RestrictAccess(folder);
            for (var began = Stopwatch.StartNew(); began.Elapsed < claimTimeout; Thread.Sleep(20))
            {
                if (TryLockFolder(folder))
                {
                    // Listen for other instances of the game on a background thread, so that this doesn't delay the start.
                    _ = Task.Run(() => Listen(GetPipeName(folder)));
                    return FolderClaimResult.Claimed;
                }
                if (Call(GetPipeName(folder), claimTimeout - began.Elapsed))
                    return FolderClaimResult.InUse;
            }
            return FolderClaimResult.NotResponding;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Error(problem.Message);
            return FolderClaimResult.Closed;
        }
    }

    public void Dispose()
    {
        end.Cancel();
        hold?.Dispose();
    }

    /// <summary>Whether to delete all saved data when the game ends. This isn't possible earlier, because the game has files open.</summary>
    public static bool DeletesDataOnExit { get; set; }

    /// <summary>Deletes the player's settings and the given folders. Must be called after the game has closed its files.</summary>
    public static void Clear(params IEnumerable<string> folders)
    {
        WebClient.Companion?.End();
        KeyValueSettings.DeleteAll();
        foreach (var folder in folders.Where(Directory.Exists))
            // On Windows, asset bundles can't be deleted while the game has them open.
            FileRetry.DoOnce(() => Directory.Delete(folder, recursive: true),
                problem => Log.Warning($"{folder} couldn't be deleted completely: {problem.Message}"));
    }

    // Denies other users access to the folder. On Windows, they have no access by default.
    static void RestrictAccess(string folder)
    {
        if (OperatingSystem.IsWindows())
            return;
        try
        {
            File.SetUnixFileMode(folder, File.GetUnixFileMode(folder) & (UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{folder} remains accessible to other users: {problem.Message}");
        }
    }

    static string GetPipeName(string folder) => "casolet-" + Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(folder)))[..16];

    bool TryLockFolder(string folder)
    {
        try
        {
            hold = new FileStream(Path.Combine(folder, LockFileName), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException problem) when (isUsed.Contains(problem.HResult & 0xFFFF))
        {
            return false;
        }
        KeyValueSettings.Load();
        // Check that the subfolders are writable. They may belong to another user of the computer who has played before.
        foreach (var part in Directory.EnumerateDirectories(folder))
            using (File.Create(Path.Combine(part, LockFileName), 1, FileOptions.DeleteOnClose))
            {
            }
        return true;
    }

    async Task Listen(string name)
    {
        while (!end.IsCancellationRequested)
        {
            try
            {
                using var pipe = new NamedPipeServerStream(
                    name, PipeDirection.Out, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
                await pipe.WaitForConnectionAsync(end.Token);
                await onSecondInstanceStart();
                pipe.WriteByte(WindowActivatedReply);
            }
            catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
            {
                // Wait, so that a permanent error doesn't keep the CPU busy.
                await Task.Delay(1000);
            }
            catch (OperationCanceledException)
            {
            }
        }
    }

    static bool Call(string name, TimeSpan timeout)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", name, PipeDirection.In, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            pipe.Connect(100);
            using var end = new CancellationTokenSource(timeout);
            var answer = new byte[1];
            return pipe.ReadAsync(answer, end.Token).AsTask().GetAwaiter().GetResult() == 1 && answer[0] == WindowActivatedReply;
        }
        catch (Exception problem) when (problem is TimeoutException or IOException or UnauthorizedAccessException or OperationCanceledException)
        {
            return false;
        }
    }
}
