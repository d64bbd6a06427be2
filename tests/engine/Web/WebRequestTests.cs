/*
 * Checks web requests against real servers on this computer. The constructor starts an HTTP server
 * whose Serve loop hands each request to Answer, which echoes the request in two halves and holds
 * back the second half of "/half" until responseGate opens. The tests use that gate to observe
 * requests that are under way, and lastPort to tell connections apart. One test uses a bare TCP
 * listener and a manual clock instead, to simulate a slow line. Timeout switch and clock are
 * static in WebRequest, so Dispose puts them back.
 */
using System.Collections;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Casolet.Engine.Tests.Web;

public sealed class WebRequestTests : IDisposable
{
    /// <summary>
    /// An upper bound for slow machines. Waiting ends as soon as the result is there.
    /// </summary>
    const double TimeoutSeconds = 300;

    readonly HttpListener server = new();
    readonly string address;
    readonly TaskCompletionSource responseGate = new();
    /// <summary>
    /// The client's port of the latest request. Two requests with the same port came over the same
    /// connection.
    /// </summary>
    int lastPort;

    public WebRequestTests()
    {
        // Port 0 lets the system choose a free port. The listener must be closed again before the
        // HTTP server can take that port.
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            address = $"http://localhost:{((IPEndPoint)free.LocalEndpoint).Port}/";
        }
        server.Prefixes.Add(address);
        server.Start();
        _ = Serve();
        WebRequest.AreTimeoutsDisabled = false;
    }

    public void Dispose()
    {
        // Opening the gate first lets an answer that still waits for it go on. TrySetResult is
        // needed because a test may have opened it already.
        responseGate.TrySetResult();
        server.Close();
        WebRequest.AreTimeoutsDisabled = true;
        WebRequest.Time = TimeProvider.System;
    }

    async Task Serve()
    {
        while (server.IsListening)
            _ = Answer(await server.GetContextAsync());
    }

    // A path such as "/503" requests a response with that status code.
    async Task Answer(HttpListenerContext context)
    {
        var (request, response) = (context.Request, context.Response);
        var path = request.Url!.AbsolutePath[1..];
        lastPort = request.RemoteEndPoint.Port;
        // Other paths, such as the empty one or "half", keep the default status 200.
        if (int.TryParse(path, out var status))
            response.StatusCode = status;
        using var reader = new StreamReader(request.InputStream);
        var sent = await reader.ReadToEndAsync();
        var answer = Encoding.UTF8.GetBytes($"{request.HttpMethod} {request.Headers["X-Sign"]} {request.ContentType} {sent}");
        // Announcing the length lets the client work out its progress from the first half.
        response.ContentLength64 = answer.Length;
        await response.OutputStream.WriteAsync(answer.AsMemory(0, answer.Length / 2));
        await response.OutputStream.FlushAsync();
        if (path == "half")
            await responseGate.Task;
        await response.OutputStream.WriteAsync(answer.AsMemory(answer.Length / 2));
        response.Close();
    }

    [Fact]
    public void POST_request_sends_headers_and_body_and_returns_the_response()
    {
        using var request = WebRequest.Post(address, Encoding.UTF8.GetBytes("grüße")).With("X-Sign", "abc").With("Content-Type", "text/plain");
        Assert.True(request.WaitFor(TimeoutSeconds));
        Assert.Equal((200, "POST abc text/plain grüße"), (request.Status, request.Text));
    }

    [Fact]
    public void Failed_request_returns_its_status_code_and_the_response_text()
    {
        using var request = WebRequest.Get(address + "503");
        // A status such as 503 counts as failure, but the body that came with it must stay
        // readable.
        Assert.False(request.WaitFor(TimeoutSeconds));
        Assert.Equal(503, request.Status);
        Assert.StartsWith("503", request.Error);
        Assert.StartsWith("GET", request.Text);
    }

    [Fact]
    public void Routine_continues_only_when_the_response_is_complete()
    {
        string? text = null;
        var request = WebRequest.Get(address + "half");
        var routine = Coroutines.Run(Ask());
        WaitUntil(() => request.ReceivedBytes > 0);
        Assert.InRange(request.Progress, 0.1f, 0.9f);
        // Gives the routine a chance to continue too early. Once the response is complete, it
        // needs another step to resume.
        Stage.Step(0.02);
        Assert.Null(text);
        responseGate.SetResult();
        WaitUntil(() => request.IsDone);
        Stage.Step(0.02);
        Assert.True(routine.IsDone);
        Assert.StartsWith("GET", text);

        IEnumerator Ask()
        {
            yield return request.Send();
            text = request.Text;
        }
    }

    [Fact]
    public void After_a_network_change_only_running_requests_keep_their_connection()
    {
        using var first = WebRequest.Get(address);
        Assert.True(first.WaitFor(TimeoutSeconds));
        var port = lastPort;
        using var underWay = WebRequest.Get(address + "half").Send();
        WaitUntil(() => underWay.ReceivedBytes > 0);
        // The second request reused the idle connection of the first. After the reset it must
        // still finish, while the next request has to open a new connection and so comes from
        // another port.
        Assert.Equal(port, lastPort);
        WebClient.ResetConnections();
        responseGate.SetResult();
        Assert.True(underWay.WaitFor(TimeoutSeconds));
        using var next = WebRequest.Get(address);
        Assert.True(next.WaitFor(TimeoutSeconds));
        Assert.NotEqual(port, lastPort);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.05)]
    public void Request_fails_if_it_is_aborted_or_times_out(double timeout)
    {
        // The gate stays closed, so the request can't end by completing. The case 0 aborts it, and
        // the other runs into its timeout of 0.05 seconds.
        using var request = WebRequest.Get(address + "half", timeout).Send();
        if (timeout == 0)
            request.Abort();
        WaitUntil(() => request.IsDone);
        Assert.False(request.IsSuccess);
        Assert.NotNull(request.Error);
    }

    [Fact]
    public async Task Upload_on_a_slow_line_times_out_only_if_nothing_more_is_sent()
    {
        var time = new ManualTime();
        WebRequest.Time = time;
        // The small receive buffer makes the sender wait until the test reads. Otherwise much of
        // the 16 MiB could leave at once and the line wouldn't be slow.
        using var listener = new TcpListener(IPAddress.Loopback, 0) { Server = { ReceiveBufferSize = 1 << 16 } };
        listener.Start();
        using var upload = WebRequest.Post($"http://{listener.LocalEndpoint}/", new byte[16 << 20], timeout: 60).Send();
        var stop = TestContext.Current.CancellationToken;
        using var slow = await listener.AcceptTcpClientAsync(stop);
        var part = new byte[4 << 20];
        for (var i = 0; i < 3; i++)
        {
            // Three rounds add up to 120 seconds, twice the timeout, but never more than 40 pass
            // without data being read. The upload must survive this, so the timeout has to restart
            // with progress.
            time.Advance(40);
            await slow.GetStream().ReadExactlyAsync(part, stop);
        }
        Assert.False(upload.IsDone, upload.Error);
        WaitUntil(() =>
        {
            // Nothing is read any more, so 61 seconds exceed the timeout. The step is repeated
            // because data sent late may restart the timeout once more.
            time.Advance(61);
            return upload.IsDone;
        });
        Assert.NotNull(upload.Error);
    }

    /// <summary>
    /// The cases are text that is no URL, a port where no server is expected, and a missing file.
    /// </summary>
    [Theory]
    [InlineData("not an address")]
    [InlineData("http://localhost:1/")]
    [InlineData("file:///no/such/file")]
    public void Request_to_an_unreachable_address_fails_without_an_exception(string url)
    {
        using var request = WebRequest.Get(url);
        Assert.False(request.WaitFor(TimeoutSeconds));
        Assert.NotEmpty(request.Error!);
    }

    [Fact]
    public void Request_to_another_computer_must_use_HTTPS()
    {
        // The address belongs to a range reserved for documentation, so no real computer is meant.
        using var request = WebRequest.Get("http://192.0.2.1/");
        Assert.False(request.WaitFor(TimeoutSeconds));
        Assert.Contains("HTTPS", request.Error);
    }

    [Fact]
    public void Local_picture_can_be_loaded_by_its_file_URL()
    {
        // The name contains a space and the characters #, ? and %, which have a meaning in URLs.
        // In the first two URLs they appear raw and must be taken literally, "%20" included; the
        // third has them escaped.
        var file = Path.Combine(Directory.CreateTempSubdirectory("casolet").FullName, "no #1?%20.png");
        File.WriteAllBytes(file, new Texture(3, 2).EncodePng());
        foreach (var url in (string[])["file://" + file, "file:///" + file, new Uri(file).AbsoluteUri])
        {
            using var request = WebRequest.GetPicture(url);
            Assert.True(request.WaitFor(TimeoutSeconds), $"{url}: {request.Error}");
            Assert.Equal((3, 2), (request.Picture!.Width, request.Picture.Height));
        }
        File.WriteAllText(file, "no picture");
        using var damaged = WebRequest.GetPicture("file://" + file);
        Assert.False(damaged.WaitFor(TimeoutSeconds));
        Directory.Delete(Path.GetDirectoryName(file)!, recursive: true);
    }

    /// <summary>
    /// Polls the condition, which may therefore run many times, and fails the test if it never
    /// becomes true. It doesn't step the stage.
    /// </summary>
    static void WaitUntil(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(condition, TimeSpan.FromSeconds(TimeoutSeconds)));
}
