namespace Casolet.Engine;

/// <summary>A request that routines can wait for. It also reads files, by addresses that begin with <c>file://</c>.</summary>
public sealed class WebRequest : IWaitable, IDisposable
{
    readonly CancellationTokenSource stop = new();
    readonly HttpMethod method;
    readonly string url;
    readonly double timeout;
    readonly byte[]? body;
    readonly bool isPicture;
    readonly List<(string Name, string Value)> headers = [];
    // Larger answers are downloads, and not for the memory.
    int mostBytes = 64 << 20;
    Vector2Int? mostPixels;
    bool staysThere;
    Task? running;
    long received;

    WebRequest(HttpMethod method, string url, double timeout, byte[]? body = null, bool isPicture = false)
    {
        this.method = method;
        this.url = url;
        this.timeout = timeout;
        this.body = body;
        this.isPicture = isPicture;
    }

    /// <param name="timeout">Seconds; 0 waits as long as it takes.</param>
    public static WebRequest Get(string url, double timeout = 0) => new(HttpMethod.Get, url, timeout);

    /// <summary>The answer is a picture, which is made ready before the request is done.</summary>
    public static WebRequest GetPicture(string url, double timeout = 0) => new(HttpMethod.Get, url, timeout, isPicture: true);

    public static WebRequest Post(string url, byte[] body, double timeout = 0) => new(HttpMethod.Post, url, timeout, body);

    /// <summary>For tests: every answer is waited for, however long a busy machine takes.</summary>
    internal static bool IsPatient { get; set; }

    public bool IsDone => running?.IsCompleted == true;

    /// <summary>Answered with a status below 300: whoever may send us elsewhere has been followed already.</summary>
    public bool IsSuccess => IsDone && Error == null;

    /// <summary>0 while or where there was no answer.</summary>
    public int Status { get; private set; }

    public string? Error { get; private set; }

    /// <summary>What was answered, for errors as well.</summary>
    public byte[] Bytes { get; private set; } = [];

    public string Text => System.Text.Encoding.UTF8.GetString(Bytes);

    /// <summary>Null where none was asked for or the request failed.</summary>
    public Texture? Picture { get; private set; }

    public long ReceivedBytes => Interlocked.Read(ref received);

    /// <summary>0 while unknown.</summary>
    public long ExpectedBytes { get; private set; }

    public float Progress => IsDone ? 1 : ExpectedBytes > 0 ? (float)ReceivedBytes / ExpectedBytes : 0;

    public WebRequest With(string header, string value)
    {
        headers.Add((header, value));
        return this;
    }

    /// <summary>For whom we don't trust: a longer answer or a larger picture is an error, and nobody sends us elsewhere.</summary>
    public WebRequest Guarded(int mostBytes, Vector2Int? mostPixels = null)
    {
        (this.mostBytes, this.mostPixels, staysThere) = (mostBytes, mostPixels, true);
        return this;
    }

    public WebRequest Send()
    {
        running ??= Task.Run(Run);
        return this;
    }

    public void Abort() => stop.Cancel();

    /// <summary>Waits on the spot, by default as long as it takes; it needs no frame to end.</summary>
    public bool WaitFor(double? seconds = null)
    {
        Send();
        if (!running!.Wait(Patience(seconds ?? 0)))
            Abort();
        return IsSuccess;
    }

    public void Dispose()
    {
        if (!IsDone)
            Abort();
    }

    /// <summary>How long servers are waited for, also by those who ask in other ways; 0 seconds have no end.</summary>
    public static TimeSpan Patience(double seconds) => seconds > 0 && !IsPatient ? TimeSpan.FromSeconds(seconds) : Timeout.InfiniteTimeSpan;

    async Task Run()
    {
        stop.CancelAfter(Patience(timeout));
        try
        {
            if (url.StartsWith("file://", StringComparison.OrdinalIgnoreCase))
                await ReadFile();
            else
                await Ask();
            if (isPicture && Error == null)
                Picture = Texture.Decode(Bytes, url, mostPixels);
        }
        catch (OperationCanceledException)
        {
            Error = "the request was stopped or took too long";
        }
        catch (Exception problem)
        {
            Error = problem is HttpRequestException { InnerException: { } inner } ? $"{problem.Message} {inner.Message}" : problem.Message;
        }
    }

    async Task ReadFile()
    {
        var path = FindFile(url["file://".Length..].TrimStart('/'));
        if (!File.Exists(path))
        {
            Status = 404;
            Error = $"there is no file {path}";
            return;
        }
        Bytes = await File.ReadAllBytesAsync(path, stop.Token);
        received = ExpectedBytes = Bytes.Length;
        Status = 200;
    }

    // People write it with two, three or four slashes, and names as they are, be it with "#" or "%20" in them.
    static string FindFile(string address)
    {
        var written = OperatingSystem.IsWindows() ? address : "/" + address;
        return File.Exists(written) ? written : new Uri("file:///" + address.Replace("#", "%23").Replace("?", "%3F")).LocalPath;
    }

    async Task Ask()
    {
        using var request = new HttpRequestMessage(method, url);
        if (body != null)
            request.Content = new ByteArrayContent(body);
        foreach (var (name, value) in headers)
            if (!request.Headers.TryAddWithoutValidation(name, value))
                request.Content?.Headers.TryAddWithoutValidation(name, value);
        using var response = await WebClient.Send(request, stop.Token, staysThere);
        ExpectedBytes = response.Content.Headers.ContentLength ?? 0;
        using var whole = new MemoryStream();
        await using var stream = await response.Content.ReadAsStreamAsync(stop.Token);
        var buffer = new byte[16384];
        for (int count; (count = await stream.ReadAsync(buffer, stop.Token)) > 0;)
        {
            if (Interlocked.Add(ref received, count) > mostBytes)
                throw new InvalidDataException($"the answer is longer than {mostBytes} bytes");
            whole.Write(buffer, 0, count);
        }
        Bytes = whole.ToArray();
        Status = (int)response.StatusCode;
        if (Status >= 300)
            Error = $"{Status} ({response.ReasonPhrase})";
    }
}
