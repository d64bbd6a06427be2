using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>
/// A local server process that belongs to the program and ends with it. Requests use the fixed <see cref="Address"/>, which is replaced with the
/// port that the server reports through a pipe. Both sides prove that they know a secret, so that no other process can take the server's place.
/// </summary>
public sealed class Companion : IDisposable
{
    public const string Host = "companion.localhost";
    public const string Address = $"http://{Host}";

    const double Patience = 2;
    const double PatienceAtEnd = 10;
    const int MostStarts = 5;

    readonly Lock access = new();
    readonly ProcessStartInfo start;
    int starts;
    bool isOver;

    /// <param name="program">The server. Reads the secret from the first input line, prints its address, and ends when its input is closed.</param>
    public Companion(string program, params IEnumerable<string> arguments)
    {
        // A self-contained server has its own executable. Otherwise, use the dotnet executable that runs this program, which may not be in the PATH.
        string[] command = File.Exists(Path.Combine(Path.GetDirectoryName(program)!, "System.Private.CoreLib.dll"))
            ? [Executable(program)] : [Executable(Path.Combine(RuntimeEnvironment.GetRuntimeDirectory(), "../../../dotnet")), program];
        start = new ProcessStartInfo(command[0], [.. command[1..], .. arguments])
        {
            CreateNoWindow = true,
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            WorkingDirectory = Path.GetDirectoryName(program),
        };
        Start();
    }

    /// <summary>Locked while a process is started, because it inherits all open handles, even pipes that others read until they are closed.</summary>
    internal static Lock Starting { get; } = new();

    public RunSecret Secret { get; } = RunSecret.New();

    internal Process? Running { get; private set; }

    /// <summary>The server's address; null if the server can't start.</summary>
    internal Task<Uri?> Place { get; set; } = Task.FromResult<Uri?>(null);

    public void Dispose()
    {
        lock (access)
            isOver = true;
        Running?.StandardInput.Close();
    }

    /// <summary>Ends the server and waits until it has released its files.</summary>
    public void End()
    {
        Dispose();
        if (Running?.WaitForExit(TimeSpan.FromSeconds(PatienceAtEnd)) != false)
            return;
        Running.Kill();
        Running.WaitForExit();
    }

    internal async Task<HttpResponseMessage> Send(HttpClient client, HttpRequestMessage request, CancellationToken cancel)
    {
        var real = await Find().WaitAsync(WebRequest.Patience(Patience), cancel)
            ?? throw new HttpRequestException("the program's own server doesn't run");
        var path = request.RequestUri!.PathAndQuery;
        var question = RunSecret.NewQuestion();
        request.RequestUri = new Uri(real, path);
        request.Headers.Host = Host;
        request.Headers.Add(RunSecret.Question, question);
        request.Headers.Add(RunSecret.Proof, Secret.ProveRequest(question, request.Method.Method, real.Port, path));
        var answer = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, cancel);
        if (answer.Headers.TryGetValues(RunSecret.Proof, out var proofs) && RunSecret.AreSame(string.Concat(proofs), Secret.ProveAnswer(question)))
            return answer;
        answer.Dispose();
        throw new HttpRequestException("somebody else answers in the place of the program's own server");
    }

    static string Executable(string file) => Path.ChangeExtension(Path.GetFullPath(file), OperatingSystem.IsWindows() ? "exe" : null);

    /// <summary>Returns the server's address. Restarts the server if it has ended unexpectedly, up to a maximum number of starts.</summary>
    Task<Uri?> Find()
    {
        lock (access)
        {
            if (Place is { IsCompletedSuccessfully: true, Result: not null } && Running!.HasExited && starts < MostStarts && !isOver)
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
            Place = Greet(Running);
        }
        catch (System.ComponentModel.Win32Exception problem)
        {
            Log.Error($"The program's own server can't start: {problem.Message}");
            Place = Task.FromResult<Uri?>(null);
        }
    }

    async Task<Uri?> Greet(Process started)
    {
        try
        {
            await started.StandardInput.WriteLineAsync(Secret.Text);
            await started.StandardInput.FlushAsync();
            return Uri.TryCreate(await started.StandardOutput.ReadLineAsync(), UriKind.Absolute, out var told) ? told : null;
        }
        catch (IOException)
        {
            // The server has already ended.
            return null;
        }
    }
}
