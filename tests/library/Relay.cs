using System.Net;
using Casolet.Library.Tests.Assets;

namespace Casolet.Library.Tests;

/// <summary>A proxy between a program and its server. Derived classes drop or change requests and responses.</summary>
abstract class Relay : IDisposable
{
    readonly HttpListener listener = new();

    protected Relay(string server)
    {
        Server = server;
        listener.Prefixes.Add($"{Address}/");
        listener.Start();
        _ = Listen();
    }

    public string Address { get; } = $"http://127.0.0.1:{SampleProgram.FreePort()}";

    protected string Server { get; }

    protected HttpClient Client { get; } = new();

    public void Dispose()
    {
        listener.Close();
        Client.Dispose();
    }

    protected abstract Task HandOn(HttpListenerContext context);

    async Task Listen()
    {
        try
        {
            while (true)
                _ = HandOn(await listener.GetContextAsync());
        }
        catch (Exception) when (!listener.IsListening)
        {
        }
    }
}
