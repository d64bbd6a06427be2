using System.Diagnostics;
using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;
using Casolet.Engine;

namespace Casolet.Platform;

public enum FolderState
{
    /// <summary>No other game uses it, nor will any until this one ends.</summary>
    Ours,
    /// <summary>Another game has it and has come to the front.</summary>
    Taken,
    /// <summary>Another game has it and doesn't answer.</summary>
    Silent,
    /// <summary>Nothing can be written there.</summary>
    Closed,
}

/// <summary>The folder that keeps the player's home is for one running game: two would write over each other's saves.</summary>
/// <param name="comeToFront">What the game does when it is started once more. Called from another thread.</param>
public sealed class PlayerFolder(Func<Task> comeToFront) : IDisposable
{
    const string LockName = "running.lock";
    const int Here = 1;

    // Of the systems that we run on, in their order: Linux, Windows twice, macOS.
    static readonly int[] isUsed = [11, 32, 33, 35];
    static readonly TimeSpan patience = TimeSpan.FromSeconds(6);

    readonly CancellationTokenSource end = new();
    FileStream? hold;

    /// <summary>Waits a little for a game that is just ending.</summary>
    public FolderState Claim()
    {
        try
        {
            var folder = Application.PersistentDataPath;
            KeepFromOthers(folder);
            for (var began = Stopwatch.StartNew(); began.Elapsed < patience; Thread.Sleep(20))
            {
                if (Hold(folder))
                {
                    // The window needn't wait for that.
                    _ = Task.Run(() => Listen(NameOf(folder)));
                    return FolderState.Ours;
                }
                if (Call(NameOf(folder), patience - began.Elapsed))
                    return FolderState.Taken;
            }
            return FolderState.Silent;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Error(problem.Message);
            return FolderState.Closed;
        }
    }

    public void Dispose()
    {
        end.Cancel();
        hold?.Dispose();
    }

    /// <summary>Takes back all that is stored when the game ends: until then it and its servers hold files there.</summary>
    public static bool ClearsAtEnd { get; set; }

    /// <summary>For when the game is over and has let go of these folders.</summary>
    public static void Clear(params IEnumerable<string> folders)
    {
        WebClient.Companion?.End();
        KeyValueSettings.DeleteAll();
        foreach (var folder in folders.Where(Directory.Exists))
            try
            {
                Directory.Delete(folder, recursive: true);
            }
            catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
            {
                // On Windows bundles stay, which are open as long as the program runs. All else is gone.
                Log.Warning($"{folder} isn't empty yet: {problem.Message}");
            }
    }

    // Other users of the computer could read the player's keys, and hold the lock. Windows has such folders closed already.
    static void KeepFromOthers(string folder)
    {
        if (OperatingSystem.IsWindows())
            return;
        try
        {
            File.SetUnixFileMode(folder, File.GetUnixFileMode(folder) & (UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{folder} stays open to others: {problem.Message}");
        }
    }

    static string NameOf(string folder) => "casolet-" + Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(folder)))[..16];

    bool Hold(string folder)
    {
        try
        {
            hold = new FileStream(Path.Combine(folder, LockName), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException problem) when (isUsed.Contains(problem.HResult & 0xFFFF))
        {
            return false;
        }
        // Some of what is in it may belong to somebody else, who has played here before.
        foreach (var part in Directory.EnumerateDirectories(folder))
            using (File.Create(Path.Combine(part, LockName), 1, FileOptions.DeleteOnClose))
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
                await comeToFront();
                pipe.WriteByte(Here);
            }
            catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
            {
                // The other one has gone, or somebody else uses the name: no reason to disturb the player.
                await Task.Delay(1000);
            }
            catch (OperationCanceledException)
            {
            }
        }
    }

    static bool Call(string name, TimeSpan patience)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", name, PipeDirection.In, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            pipe.Connect(100);
            using var end = new CancellationTokenSource(patience);
            var answer = new byte[1];
            return pipe.ReadAsync(answer, end.Token).AsTask().GetAwaiter().GetResult() == 1 && answer[0] == Here;
        }
        catch (Exception problem) when (problem is TimeoutException or IOException or UnauthorizedAccessException or OperationCanceledException)
        {
            return false;
        }
    }
}
