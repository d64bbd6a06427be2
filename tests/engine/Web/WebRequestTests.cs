using System.Collections;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Xunit;

namespace Casolet.Engine.Tests.Web;

public sealed class WebRequestTests : IDisposable
{
    const double Patience = 300;

    readonly HttpListener server = new();
    readonly string address;
    readonly TaskCompletionSource goOn = new();
    int lastPort;

    public WebRequestTests()
    {
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            address = $"http://localhost:{((IPEndPoint)free.LocalEndpoint).Port}/";
        }
        server.Prefixes.Add(address);
        server.Start();
        _ = Serve();
        WebRequest.IsPatient = false;
    }

    public void Dispose()
    {
        goOn.TrySetResult();
        server.Close();
        WebRequest.IsPatient = true;
    }

    async Task Serve()
    {
        while (server.IsListening)
            _ = Answer(await server.GetContextAsync());
    }

    // For "/half", the server pauses in the middle of the response until goOn is set. For a number such as "/503", it returns this status code.
    async Task Answer(HttpListenerContext context)
    {
        var (request, response) = (context.Request, context.Response);
        var path = request.Url!.AbsolutePath[1..];
        lastPort = request.RemoteEndPoint.Port;
        if (int.TryParse(path, out var status))
            response.StatusCode = status;
        using var reader = new StreamReader(request.InputStream);
        var sent = await reader.ReadToEndAsync();
        var answer = Encoding.UTF8.GetBytes($"{request.HttpMethod} {request.Headers["X-Sign"]} {request.ContentType} {sent}");
        response.ContentLength64 = answer.Length;
        await response.OutputStream.WriteAsync(answer.AsMemory(0, answer.Length / 2));
        await response.OutputStream.FlushAsync();
        if (path == "half")
            await goOn.Task;
        await response.OutputStream.WriteAsync(answer.AsMemory(answer.Length / 2));
        response.Close();
    }

    [Fact]
    public void Headers_and_body_arrive_and_the_answer_comes_back()
    {
        using var request = WebRequest.Post(address, Encoding.UTF8.GetBytes("grüße")).With("X-Sign", "abc").With("Content-Type", "text/plain");
        Assert.True(request.WaitFor(Patience));
        Assert.Equal((200, "POST abc text/plain grüße"), (request.Status, request.Text));
    }

    [Fact]
    public void An_error_tells_its_status_and_what_was_answered()
    {
        using var request = WebRequest.Get(address + "503");
        Assert.False(request.WaitFor(Patience));
        Assert.Equal(503, request.Status);
        Assert.StartsWith("503", request.Error);
        Assert.StartsWith("GET", request.Text);
    }

    [Fact]
    public void A_routine_goes_on_once_the_answer_is_whole()
    {
        string? text = null;
        var request = WebRequest.Get(address + "half");
        var routine = Routines.Run(Ask());
        WaitUntil(() => request.ReceivedBytes > 0);
        Assert.InRange(request.Progress, 0.1f, 0.9f);
        Stage.Step(0.02);
        Assert.Null(text);
        goOn.SetResult();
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
    public void In_another_network_only_what_was_under_way_keeps_its_connection()
    {
        using var first = WebRequest.Get(address);
        Assert.True(first.WaitFor(Patience));
        var port = lastPort;
        using var underWay = WebRequest.Get(address + "half").Send();
        WaitUntil(() => underWay.ReceivedBytes > 0);
        Assert.Equal(port, lastPort);
        WebClient.ForgetConnections();
        goOn.SetResult();
        Assert.True(underWay.WaitFor(Patience));
        using var next = WebRequest.Get(address);
        Assert.True(next.WaitFor(Patience));
        Assert.NotEqual(port, lastPort);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.05)]
    public void A_request_ends_when_it_is_stopped_or_takes_too_long(double timeout)
    {
        using var request = WebRequest.Get(address + "half", timeout).Send();
        if (timeout == 0)
            request.Abort();
        WaitUntil(() => request.IsDone);
        Assert.False(request.IsSuccess);
        Assert.NotNull(request.Error);
    }

    [Theory]
    [InlineData("not an address")]
    [InlineData("http://localhost:1/")]
    [InlineData("file:///no/such/file")]
    public void What_cannot_be_reached_is_an_error_and_no_exception(string url)
    {
        using var request = WebRequest.Get(url);
        Assert.False(request.WaitFor(Patience));
        Assert.NotEmpty(request.Error!);
    }

    [Fact]
    public void Another_computer_is_only_asked_by_https()
    {
        using var request = WebRequest.Get("http://192.0.2.1/");
        Assert.False(request.WaitFor(Patience));
        Assert.Contains("https", request.Error);
    }

    [Fact]
    public void Files_and_pictures_are_read_by_their_addresses()
    {
        var file = Path.Combine(Directory.CreateTempSubdirectory("casolet").FullName, "no #1?%20.png");
        File.WriteAllBytes(file, new Texture(3, 2).EncodePng());
        foreach (var url in (string[])["file://" + file, "file:///" + file, new Uri(file).AbsoluteUri])
        {
            using var request = WebRequest.GetPicture(url);
            Assert.True(request.WaitFor(Patience), $"{url}: {request.Error}");
            Assert.Equal((3, 2), (request.Picture!.Width, request.Picture.Height));
        }
        File.WriteAllText(file, "no picture");
        using var damaged = WebRequest.GetPicture("file://" + file);
        Assert.False(damaged.WaitFor(Patience));
        Directory.Delete(Path.GetDirectoryName(file)!, recursive: true);
    }

    static void WaitUntil(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(condition, TimeSpan.FromSeconds(Patience)));
}
