using System.Diagnostics;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Text;

namespace Casolet.Engine;

/// <summary>Runs a server on this computer until the program ends. Only <see cref="WebClient"/> can reach it at <see cref="Address"/>.</summary>
public sealed class Companion : IDisposable
{
    public const string Host = "companion.localhost";
    public const string Address = $"http://{Host}";

    const double ServerStartupTimeoutSeconds = 2;
    const double ServerShutdownTimeoutSeconds = 10;
    const int MaxServerStarts = 5;
    const int MaxResponseHeaderBytes = 4096;

    readonly Lock access = new();
    readonly ProcessStartInfo start;
    readonly HttpClient client;
    int starts;
    bool isDisposed;

    /// <param name="program">Path of the server. It reads a secret from its input, prints its address, and exits when the input ends.</param>
    public Companion(string program, params IEnumerable<string> arguments)
    {
        // A server that includes .NET has its own executable. Otherwise, start the server with this program's dotnet.
        string[] command = File.Exists(Path.Combine(Path.GetDirectoryName(program)!, "System.Private.CoreLib.dll"))
            ? [GetExecutablePath(program)] : [GetExecutablePath(Path.Combine(RuntimeEnvironment.GetRuntimeDirectory(), "../../../dotnet")), program];
        start = new ProcessStartInfo(command[0], [.. command[1..], .. arguments])
        {
            CreateNoWindow = true,
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            WorkingDirectory = Path.GetDirectoryName(program),
        };
        var handler = new SocketsHttpHandler { UseProxy = false, AllowAutoRedirect = false, ConnectCallback = ConnectToLocalServer };
        client = new(handler) { Timeout = Timeout.InfiniteTimeSpan };
        Start();
    }

    /// <summary>Lock this to start a process or SDL. If both start at the same time, SDL can hang.</summary>
    internal static Lock Starting { get; } = new();

    public LocalServerSecret Secret { get; } = LocalServerSecret.New();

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
        if (Running?.WaitForExit(TimeSpan.FromSeconds(ServerShutdownTimeoutSeconds)) != false)
            return;
        Running.Kill();
        Running.WaitForExit();
    }

    internal async Task<HttpResponseMessage> Send(HttpRequestMessage request, CancellationToken cancel)
    {
        var real = await Find().WaitAsync(WebRequest.ToTimeout(ServerStartupTimeoutSeconds), cancel)
            ?? throw new HttpRequestException("the local server isn't running");
        var path = request.RequestUri!.PathAndQuery;
        var nonce = LocalServerSecret.CreateNonce();
        request.RequestUri = new Uri(real, path);
        request.Headers.Host = Host;
        request.Headers.Add(LocalServerSecret.NonceHeader, nonce);
        request.Headers.Add(LocalServerSecret.SignatureHeader, Secret.SignRequest(nonce, request.Method.Method, real.Port, path));
        return await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, cancel);
    }

    /// <summary>Connects to the server, and makes sure that no other program has taken its port.</summary>
    async ValueTask<Stream> ConnectToLocalServer(SocketsHttpConnectionContext context, CancellationToken cancel)
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(context.DnsEndPoint, cancel);
            var connection = new NetworkStream(socket, ownsSocket: true);
            var nonce = LocalServerSecret.CreateNonce();
            var signature = Secret.SignRequest(nonce, "HEAD", context.DnsEndPoint.Port, "/");
            await connection.WriteAsync(Encoding.ASCII.GetBytes(
                $"HEAD / HTTP/1.1\r\nHost: {Host}\r\n{LocalServerSecret.NonceHeader}: {nonce}\r\n"
                + $"{LocalServerSecret.SignatureHeader}: {signature}\r\n\r\n"), cancel);
            var headers = await ReadHeaders(connection, cancel);
            return headers.Contains($"\r\n{LocalServerSecret.SignatureHeader}: {Secret.SignResponse(nonce)}\r\n", StringComparison.OrdinalIgnoreCase)
                ? connection
                : throw new HttpRequestException("the response isn't signed by the local server");
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }

    /// <summary>Reads a response that consists only of headers. Returns an empty string if they are incomplete or too long.</summary>
    static async Task<string> ReadHeaders(Stream connection, CancellationToken cancel)
    {
        var buffer = new byte[MaxResponseHeaderBytes];
        for (int length = 0, count; (count = await connection.ReadAsync(buffer.AsMemory(length), cancel)) > 0;)
        {
            length += count;
            if (buffer.AsSpan(0, length).EndsWith("\r\n\r\n"u8))
                return Encoding.ASCII.GetString(buffer, 0, length);
        }
        return "";
    }

    static string GetExecutablePath(string file) => Path.ChangeExtension(Path.GetFullPath(file), OperatingSystem.IsWindows() ? "exe" : null);

    /// <summary>Returns the address of the local server. Restarts the server if it has crashed.</summary>
    Task<Uri?> Find()
    {
        lock (access)
        {
            if (Place is { IsCompletedSuccessfully: true, Result: not null } && Running!.HasExited && starts < MaxServerStarts && !isDisposed)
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
            return Uri.TryCreate(await started.StandardOutput.ReadLineAsync(), UriKind.Absolute, out var address) ? address : null;
        }
        catch (IOException)
        {
            // The server process has already exited.
            return null;
        }
    }
}
