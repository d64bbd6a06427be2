using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Casolet.Engine;

/// <summary>
/// A server of the program's own, which runs beside it and ends with it. It finds its port by itself and tells it through the
/// pipe between the two, so it is asked under a name. Each side proves that it knows the secret of this run: whoever else
/// gets hold of the port learns nothing and is not believed.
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

    /// <param name="program">Takes the secret as the first line of its input, answers with its address, and ends with its input.</param>
    public Companion(string program, params IEnumerable<string> arguments)
    {
        // Where .NET came with the program, there may be no other. Else it is the one that runs this program: its name needn't lead there.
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

    /// <summary>Held while a program starts. It inherits what is open just then, even pipes that others read to their end.</summary>
    internal static Lock Starting { get; } = new();

    public RunSecret Secret { get; } = RunSecret.New();

    internal Process? Running { get; private set; }

    /// <summary>Its address; none when it can't start.</summary>
    internal Task<Uri?> Place { get; set; } = Task.FromResult<Uri?>(null);

    public void Dispose()
    {
        lock (access)
            isOver = true;
        Running?.StandardInput.Close();
    }

    /// <summary>Waits until it has let go of its files.</summary>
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

    /// <summary>Where it listens. One that has worked and has gone is started again for the next who asks.</summary>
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
            // It has ended already.
            return null;
        }
    }
}
