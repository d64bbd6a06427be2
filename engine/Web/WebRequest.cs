namespace Casolet.Engine;

/// <summary>An HTTP request that coroutines can wait for. Can also read files, with <c>file://</c> URLs.</summary>
public sealed class WebRequest(HttpMethod method, string url, double timeout, byte[]? body = null, bool isPicture = false) : IWaitable, IDisposable
{
    readonly CancellationTokenSource stop = new(Timeout.InfiniteTimeSpan, Time);
    readonly List<(string Name, string Value)> headers = [];
    // Maximum length of the response. It is stored in memory, so larger files must be downloaded to the disk by other code.
    int maxBytes = 64 << 20;
    Vector2Int? maxImageSize;
    bool forbidsRedirects;
    Task? running;
    long received;

    /// <param name="timeout">In seconds; 0 for no timeout.</param>
    public static WebRequest Get(string url, double timeout = 0) => new(HttpMethod.Get, url, timeout);

    /// <summary>Requests an image. It is decoded on a background thread before the request is done.</summary>
    public static WebRequest GetPicture(string url, double timeout = 0) => new(HttpMethod.Get, url, timeout, isPicture: true);

    /// <param name="timeout">
    /// In seconds; 0 for no timeout. Restarts after each part of the body that is sent, so that large uploads also succeed on slow lines.
    /// </param>
    public static WebRequest Post(string url, byte[] body, double timeout = 0) => new(HttpMethod.Post, url, timeout, body);

    /// <summary>Disables all timeouts, for tests on busy computers.</summary>
    internal static bool AreTimeoutsDisabled { get; set; }

    /// <summary>The clock for the timeouts of new requests. Tests replace it.</summary>
    internal static TimeProvider Time { get; set; } = TimeProvider.System;

    public bool IsDone => running?.IsCompleted == true;

    /// <summary>Whether a response with a status below 300 was received. Redirects have already been followed.</summary>
    public bool IsSuccess => IsDone && Error == null;

    /// <summary>The HTTP status code; 0 if there is no response.</summary>
    public int Status { get; private set; }

    public string? Error { get; private set; }

    /// <summary>The body of the response, even if the status is an error.</summary>
    public byte[] Bytes { get; private set; } = [];

    public string Text => System.Text.Encoding.UTF8.GetString(Bytes);

    /// <summary>The decoded image of a <see cref="GetPicture"/> request, or null.</summary>
    public Texture? Picture { get; private set; }

    public long ReceivedBytes => Interlocked.Read(ref received);

    /// <summary>The length of the response in bytes; 0 if unknown.</summary>
    public long ExpectedBytes { get; private set; }

    public float Progress => IsDone ? 1 : ExpectedBytes > 0 ? (float)ReceivedBytes / ExpectedBytes : 0;

    public WebRequest With(string header, string value)
    {
        headers.Add((header, value));
        return this;
    }

    /// <summary>Protects against untrusted servers: limits the size of the response and of images, and doesn't follow redirects.</summary>
    public WebRequest Guarded(int maxBytes, Vector2Int? maxImageSize = null)
    {
        (this.maxBytes, this.maxImageSize, forbidsRedirects) = (maxBytes, maxImageSize, true);
        return this;
    }

    public WebRequest Send()
    {
        running ??= Task.Run(Run);
        return this;
    }

    public void Abort() => stop.Cancel();

    /// <summary>Blocks the thread until the request is done, or aborts it after the timeout. By default, there is no timeout.</summary>
    public bool WaitFor(double? seconds = null)
    {
        Send();
        if (!running!.Wait(ToTimeout(seconds ?? 0)))
            Abort();
        return IsSuccess;
    }

    public void Dispose()
    {
        if (!IsDone)
            Abort();
    }

    /// <summary>Converts a timeout in seconds. Infinite for 0 seconds or if <see cref="AreTimeoutsDisabled"/> is set.</summary>
    public static TimeSpan ToTimeout(double seconds) =>
        seconds > 0 && !AreTimeoutsDisabled ? TimeSpan.FromSeconds(seconds) : Timeout.InfiniteTimeSpan;

    async Task Run()
    {
        StartTimeout();
        try
        {
            if (url.StartsWith("file://", StringComparison.OrdinalIgnoreCase))
                ReadFile();
            else
                await Ask();
            if (isPicture && Error == null)
                Picture = Texture.Decode(Bytes, url, maxImageSize);
        }
        catch (OperationCanceledException)
        {
            Error = "the request was canceled or timed out";
        }
        catch (Exception problem)
        {
            Error = problem is HttpRequestException { InnerException: { } inner } ? $"{problem.Message} {inner.Message}" : problem.Message;
        }
    }

    void StartTimeout() => stop.CancelAfter(ToTimeout(timeout));

    void ReadFile()
    {
        var path = FindFile(url["file://".Length..].TrimStart('/'));
        if (!File.Exists(path))
        {
            Status = 404;
            Error = $"there is no file {path}";
            return;
        }
        Bytes = FileRetry.Do(() => File.ReadAllBytes(path));
        received = ExpectedBytes = Bytes.Length;
        Status = 200;
    }

    // Returns the path of a file:// URL, even if its special characters aren't encoded. On Windows, URLs without a drive lead to network folders.
    static string FindFile(string address)
    {
        var root = !OperatingSystem.IsWindows() ? "/" : Path.IsPathFullyQualified(address) ? "" : "//";
        return File.Exists(root + address) ? root + address : Uri.UnescapeDataString(root + address);
    }

    async Task Ask()
    {
        using var request = new HttpRequestMessage(method, url);
        if (body != null)
            request.Content = new UploadContent(body, StartTimeout);
        foreach (var (name, value) in headers)
            if (!request.Headers.TryAddWithoutValidation(name, value))
                request.Content?.Headers.TryAddWithoutValidation(name, value);
        using var response = await WebClient.Send(request, stop.Token, forbidsRedirects);
        ExpectedBytes = response.Content.Headers.ContentLength ?? 0;
        using var whole = new MemoryStream();
        await using var stream = await response.Content.ReadAsStreamAsync(stop.Token);
        var buffer = new byte[16384];
        for (int count; (count = await stream.ReadAsync(buffer, stop.Token)) > 0;)
        {
            if (Interlocked.Add(ref received, count) > maxBytes)
                throw new InvalidDataException($"the response is longer than {maxBytes} bytes");
            whole.Write(buffer, 0, count);
        }
        Bytes = whole.ToArray();
        Status = (int)response.StatusCode;
        if (Status >= 300)
            Error = $"{Status} ({response.ReasonPhrase})";
    }
}
