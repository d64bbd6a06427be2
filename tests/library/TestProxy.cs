using System.Net;
using Casolet.Library.Tests.Assets;

namespace Casolet.Library.Tests;

/// <summary>A proxy between a program and its server. Derived classes drop or change requests and responses.</summary>
abstract class TestProxy : IDisposable
{
    readonly HttpListener listener = new();

    protected TestProxy(string server)
    {
        Server = server;
        listener.Prefixes.Add($"{Address}/");
        listener.Start();
        _ = Listen();
    }

    public string Address { get; } = $"http://127.0.0.1:{SampleProgram.FindFreePort()}";

    protected string Server { get; }

    protected HttpClient Client { get; } = new();

    public void Dispose()
    {
        listener.Close();
        Client.Dispose();
    }

    protected abstract Task Forward(HttpListenerContext context);

    async Task Listen()
    {
        try
        {
            while (true)
                _ = Forward(await listener.GetContextAsync());
        }
        catch (Exception) when (!listener.IsListening)
        {
        }
    }
}
