using Casolet.Library.Tests.Assets;
using HttpListener = System.Net.HttpListener;

namespace Casolet.Library.Tests.Platform;

/// <summary>Tests that other users of the computer can't use or imitate the game's local server, and that it doesn't outlive the game.</summary>
public sealed class LocalServerAccessTests : IDisposable
{
    readonly Companion companion = new(SampleProgram.ServicesProgramPath, "beside", "--content", Path.GetTempPath());

    public LocalServerAccessTests() => WebClient.Companion = companion;

    public void Dispose()
    {
        companion.Dispose();
        WebClient.Companion = null;
    }

    static (bool, string) Ask(string url)
    {
        using var request = WebRequest.Get(url);
        return (request.WaitFor(), request.Text);
    }

    [Fact]
    public async Task Local_server_exits_with_the_game()
    {
        await companion.Place;
        companion.Dispose();
        Assert.True(companion.Running!.WaitForExit(TimeSpan.FromSeconds(30)));
    }

    [Fact]
    public async Task Local_server_answers_only_its_own_game_and_the_game_trusts_only_its_own_server()
    {
        await companion.Place;
        Assert.Equal((true, "Casolet"), Ask(Companion.Address));
        Assert.Equal((false, ""), Ask((await companion.Place)!.AbsoluteUri));
        Assert.DoesNotContain(companion.Secret.Text, ReadAllCommandLines());

        var port = SampleProgram.FindFreePort();
        using var thief = new HttpListener { Prefixes = { $"http://*:{port}/" } };
        thief.Start();
        var heard = Answer(thief);
        companion.Place = Task.FromResult<Uri?>(new($"http://127.0.0.1:{port}"));
        Assert.Equal((false, ""), Ask($"{Companion.Address}/private"));
        Assert.DoesNotContain(companion.Secret.Text, Assert.Single(heard));
        Assert.DoesNotContain("private", heard[0]);

        companion.Running!.Kill();
        companion.Running.WaitForExit();
        // The local server was killed above. This request starts it again.
        Ask(Companion.Address);
        await companion.Place;
        Assert.Equal((true, "Casolet"), Ask(Companion.Address));
    }

    /// <summary>Answers requests like a program that imitates the game's server. Returns the received requests.</summary>
    static List<string> Answer(HttpListener thief)
    {
        var heard = new List<string>();
        thief.BeginGetContext(Hear, null);
        return heard;

        void Hear(IAsyncResult result)
        {
            if (!thief.IsListening)
                return;
            var context = thief.EndGetContext(result);
            heard.Add($"{context.Request.RawUrl} {context.Request.Headers}");
            context.Response.Close("Casolet"u8.ToArray(), willBlock: true);
            thief.BeginGetContext(Hear, null);
        }
    }

    static string ReadAllCommandLines() => OperatingSystem.IsLinux() ? string.Concat(Directory.GetDirectories("/proc").Select(ReadCommandLine)) : "";

    static string ReadCommandLine(string folder)
    {
        try
        {
            return File.ReadAllText($"{folder}/cmdline");
        }
        catch (IOException)
        {
            // The process has just ended, or the folder doesn't belong to a process.
            return "";
        }
    }
}
