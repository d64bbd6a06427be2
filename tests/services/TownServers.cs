using System.Diagnostics;
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Casolet.Community;

namespace Casolet.Services.Tests;

/// <summary>Two server processes that share one database and trust the same proxy.</summary>
sealed class TownServers : IDisposable
{
    /// <summary>Sent at the beginning of unfinished uploads. With less data, the server would soon abort them for being too slow.</summary>
    public static readonly string SpacesBeforeBody = new(' ', 100_000);

    readonly string place;
    readonly DirectoryInfo content = Directory.CreateTempSubdirectory("content");
    readonly HttpClient client = new();
    readonly (Process Process, string Address)[] servers;

    public TownServers(string place, string proxy = "127.0.0.1")
    {
        (this.place, Proxy) = (place, proxy);
        // The server needs this file to start, but the archive may be empty.
        ZipFile.Open(Path.Combine(content.FullName, "neighbours.zip"), ZipArchiveMode.Create).Dispose();
        servers = [(Start(), ""), (Start(), "")];
        for (var i = 0; i < servers.Length; i++)
            servers[i].Address = ReadAddress(i);
    }

    string Proxy { get; }

    public int Count => servers.Length;

    public IReadOnlyList<string> Addresses => [.. servers.Select(static server => server.Address)];

    public void Dispose()
    {
        foreach (var (process, _) in servers)
            End(process);
        client.Dispose();
        content.Delete(recursive: true);
    }

    /// <summary>Kills a server process and starts it again.</summary>
    public void Restart(int server)
    {
        End(servers[server].Process);
        servers[server].Process = Start();
        servers[server].Address = ReadAddress(server);
    }

    /// <returns>The HTTP status code, or 0 if there was no response.</returns>
    public Task<int> Send(int server, WebUploadGameData upload, string? key, string caller = "192.0.2.1") =>
        Send(server, CommunityContract.Write(upload), key, caller);

    public async Task<int> Send(int server, string body, string? key, string caller = "192.0.2.1")
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, ApiUrl(server, "uploadData")) { Content = new StringContent(body) };
        if (key != null)
            request.Headers.Add(CommunityContract.KeyHeader, key);
        request.Headers.Add("X-Forwarded-For", caller);
        try
        {
            using var answer = await client.SendAsync(request);
            return (int)answer.StatusCode;
        }
        // If a connection is closed while it is being established, HttpClient can throw a SocketException.
        catch (Exception problem) when (problem is HttpRequestException or SocketException)
        {
            return 0;
        }
    }

    /// <summary>Starts an upload of the given length, but sends only <see cref="SpacesBeforeBody"/>.</summary>
    public TcpClient Begin(int server, int length, string key, string caller = "192.0.2.1")
    {
        var address = new Uri(servers[server].Address);
        var connection = new TcpClient(address.Host, address.Port);
        var head = $"POST /api/uploadData HTTP/1.1\r\nHost: town\r\n{CommunityContract.KeyHeader}: {key}\r\n"
            + $"X-Forwarded-For: {caller}\r\nContent-Length: {length}\r\n\r\n";
        connection.GetStream().Write(Encoding.ASCII.GetBytes(head + SpacesBeforeBody));
        return connection;
    }

    public async Task<WebGameData?> Visit(int server, string name)
    {
        var answer = await client.GetStringAsync(ApiUrl(server, $"getPostsByDeviceId?deviceId={name}&postId=&accountId="));
        return CommunityContract.Read<ResponseOnlyOnePlayerData>(answer).data;
    }

    public async Task<List<WebPostData>> List(int server, int size, string? key = null)
    {
        using var request = new HttpRequestMessage(HttpMethod.Get,
            ApiUrl(server, $"getRandomPostList?size={size}&appVersion=1&resourceVersion=1&platform=android"));
        if (key != null)
            request.Headers.Add(CommunityContract.KeyHeader, key);
        using var answer = await client.SendAsync(request);
        return CommunityContract.Read<ResponsePostsData>(await answer.Content.ReadAsStringAsync()).data;
    }

    /// <summary>Downloads a file from a server. Returns null if the file doesn't exist.</summary>
    public async Task<byte[]?> Load(int server, string address)
    {
        using var answer = await client.GetAsync(servers[server].Address + address);
        return answer.StatusCode == HttpStatusCode.NotFound ? null : await answer.EnsureSuccessStatusCode().Content.ReadAsByteArrayAsync();
    }

    public string Command(params string[] words)
    {
        using var process = Start(words);
        var said = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return said.Trim();
    }

    /// <param name="settings">Command line arguments for the server.</param>
    public bool CanStart(params string[] settings)
    {
        var process = Start(["--urls", "http://127.0.0.1:0", .. settings]);
        var address = process.StandardOutput.ReadLine();
        End(process);
        return address != null;
    }

    string ApiUrl(int server, string call) => $"{servers[server].Address}/api/{call}";

    Process Start() => Start("--urls", "http://127.0.0.1:0", "--content", content.FullName);

    Process Start(params string[] words)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Casolet.Services.dll");
        var start = new ProcessStartInfo("dotnet", [program, .. words]) { RedirectStandardOutput = true };
        (start.Environment["Community__Database"], start.Environment["Proxy"]) = (place, Proxy);
        return Process.Start(start)!;
    }

    string ReadAddress(int server) =>
        servers[server].Process.StandardOutput.ReadLine() ?? throw new InvalidOperationException("the server doesn't start");

    static void End(Process process)
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
    }
}
