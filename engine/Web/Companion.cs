using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>
/// A local server process that the program starts, and that stops with it. Requests use the fixed <see cref="Address"/>. It is replaced with the real
/// address, which the server reports through a pipe. Both sides prove that they know a secret, so that no other process can take the server's place.
/// </summary>
public sealed class Companion : IDisposable
{
    public const string Host = "companion.localhost";
    public const string Address = $"http://{Host}";

    const double StartupTimeoutSeconds = 2;
    const double ShutdownTimeoutSeconds = 10;
    const int MaxStarts = 5;

    readonly Lock access = new();
    readonly ProcessStartInfo start;
    int starts;
    bool isDisposed;

    /// <param name="program">The server. Reads the secret from the first input line, prints its address, and exits when its input is closed.</param>
    public Companion(string program, params IEnumerable<string> arguments)
    {
        // A self-contained server has its own executable. Otherwise, use the dotnet executable that runs this program, which may not be in the PATH.
        string[] command = File.Exists(Path.Combine(Path.GetDirectoryName(program)!, "System.Private.CoreLib.dll"))
            ? [GetExecutablePath(program)] : [GetExecutablePath(Path.Combine(RuntimeEnvironment.GetRuntimeDirectory(), "../../../dotnet")), program];
        start = new ProcessStartInfo(command[0], [.. command[1..], .. arguments])
        {
            CreateNoWindow = true,
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            WorkingDirectory = Path.GetDirectoryName(program),
        };
        Start();
    }

    /// <summary>
    /// Hold this lock while starting a process. The process inherits all open pipes, and other code may be waiting for one of them to close.
    /// </summary>
    internal static Lock Starting { get; } = new();

    public RunSecret Secret { get; } = RunSecret.New();

    internal Process? Running { get; private set; }

    /// <summary>The server's address; null if the server couldn't be started.</summary>
    internal Task<Uri?> Place { get; set; } = Task.FromResult<Uri?>(null);

    public void Dispose()
    {
        lock (access)
            isDisposed = true;
        Running?.StandardInput.Close();
    }

    /// <summary>Stops the server and waits until it has released its files.</summary>
    public void End()
    {
        Dispose();
        if (Running?.WaitForExit(TimeSpan.FromSeconds(ShutdownTimeoutSeconds)) != false)
            return;
        Running.Kill();
        Running.WaitForExit();
    }

    internal async Task<HttpResponseMessage> Send(HttpClient client, HttpRequestMessage request, CancellationToken cancel)
    {
        var real = await Find().WaitAsync(WebRequest.ToTimeout(StartupTimeoutSeconds), cancel)
            ?? throw new HttpRequestException("the local server isn't running");
        var path = request.RequestUri!.PathAndQuery;
        var nonce = RunSecret.CreateNonce();
        request.RequestUri = new Uri(real, path);
        request.Headers.Host = Host;
        request.Headers.Add(RunSecret.NonceHeader, nonce);
        request.Headers.Add(RunSecret.SignatureHeader, Secret.SignRequest(nonce, request.Method.Method, real.Port, path));
        var answer = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, cancel);
        if (answer.Headers.TryGetValues(RunSecret.SignatureHeader, out var proofs) && RunSecret.AreSignaturesEqual(string.Concat(proofs), Secret.SignResponse(nonce)))
            return answer;
        answer.Dispose();
        throw new HttpRequestException("the response isn't signed by the local server");
    }

    static string GetExecutablePath(string file) => Path.ChangeExtension(Path.GetFullPath(file), OperatingSystem.IsWindows() ? "exe" : null);

    /// <summary>Returns the server's address. Restarts the server if it has stopped unexpectedly, up to a maximum number of starts.</summary>
    Task<Uri?> Find()
    {
        lock (access)
        {
            if (Place is { IsCompletedSuccessfully: true, Result: not null } && Running!.HasExited && starts < MaxStarts && !isDisposed)
                Start();
            return Place;
        }
    }

    void Start()
    {
        starts++;
        try
        {
            lock (Starting)
                Running = Process.Start(start)!;
            Place = PerformHandshake(Running);
        }
        catch (System.ComponentModel.Win32Exception problem)
        {
            Log.Error($"The local server can't be started: {problem.Message}");
            Place = Task.FromResult<Uri?>(null);
        }
    }

    async Task<Uri?> PerformHandshake(Process started)
    {
        try
        {
            await started.StandardInput.WriteLineAsync(Secret.Text);
            await started.StandardInput.FlushAsync();
            return Uri.TryCreate(await started.StandardOutput.ReadLineAsync(), UriKind.Absolute, out var told) ? told : null;
        }
        catch (IOException)
        {
            // The server process has already exited.
            return null;
        }
    }
}
