/*
 * Puts a FaultyProxy between the game and an honest server and replaces one kind of response at a
 * time: the reply about updates, the packed manifest or a bundle. After most of these the launch
 * has to end with the installed version "old", while a bundle download that falls silent has to
 * fail with a way to retry. HasReplacedResponse proves that a lie really reached the game. The
 * helpers at the end produce the bodies, either as whole arrays or as lazy sequences that the
 * proxy sends piece by piece.
 */
using System.IO.Compression;
using System.Text;
using Casolet.Assets;

namespace Casolet.Library.Tests.Assets;

/// <summary>Tests that no response of the server can prevent the game from starting or keep it waiting.</summary>
public sealed class HostileServerTests : IDisposable
{
    readonly SampleProgram program = new();

    public void Dispose() => program.Dispose();

    [Fact]
    public void Game_starts_with_the_installed_version_if_the_server_sends_invalid_data()
    {
        // These are parts of URLs. The proxy replaces responses to requests whose URL contains
        // them and forwards the others unchanged.
        const string reply = "hot-update", manifest = "groups.zip", bundle = "texts_assets";
        (string What, string About, Func<byte[], IEnumerable<byte[]>> Tell)[] lies =
        [
            ("nothing", reply, _ => []),
            ("the page of a network that wants a login", reply, _ => Text("<html>Please log in to this network</html>")),
            ("a number for a text", reply, _ => Text("""{"data":{"resourcesVersion":7}}""")),
            ("a version that leads elsewhere", reply,
                _ => Text("""{"data":{"resourcesVersion":"../../../0002","serverUrl":"nowhere","timeout":0}}""")),
            ("another computer, in the clear", reply,
                _ => Text("""{"data":{"resourcesVersion":"0002","serverUrl":"http://192.0.2.1/","timeout":2000000000}}""")),
            ("a reply without end", reply, _ => Endless()),
            ("a manifest without end", manifest, _ => Endless()),
            ("half a manifest", manifest, honest => [honest[..(honest.Length / 2)]]),
            ("a manifest that unpacks to more than the limit", manifest, honest => Pack([.. Unpack(honest), .. new byte[MainManifest.MaxBytes]])),
            ("folders in folders without end", manifest, _ => Pack(Nested(100_000))),
            ("a bundle outside its folder", manifest, _ => Pack(Manifest(new() { name = "../pwned_assets", beforeGame = true }))),
            ("a bundle larger than any disk", manifest,
                _ => Pack(Manifest(new() { name = "texts_assets", size = long.MaxValue / 2, beforeGame = true }))),
            ("a bundle with other content", bundle, honest => [[.. honest.Select(static one => (byte)~one)]]),
            ("a bundle without end", bundle, _ => Endless()),
        ];
        new SampleContent("0002").WithText("new").PutOnServer(program.Server);
        // The bundle "larger than any disk" claims long.MaxValue / 2 bytes and is refused by this
        // check, while bundles of a normal size pass. The result doesn't depend on the real disk.
        AddressableHelper.requireSpace = static bytes => bytes < long.MaxValue / 4;
        foreach (var (what, about, tell) in lies)
        {
            using var server = new FaultyProxy(program.Address) { ResponseReplacement = (about, tell) };
            SampleProgram.UseServer(server.Address);
            // This static value outlasts a launch and would otherwise carry over from the previous
            // round.
            Constants.RemoteDomains = null;
            var launch = program.Start();
            // The first element only names the lie if the test fails. The last one would be false
            // if the game had never asked for the replaced response.
            Assert.Equal((what, EErrorCode.None, "old", true),
                (what, launch.Failure, launch.InstalledContentVersion, server.HasReplacedResponse));
            // The replies above ask for timeouts of 0 and 2000000000. Neither may be taken over as
            // it is.
            Assert.InRange(Constants.Timeout, 1, 60);
            // Settings are saved on a background thread. Their temporary file must not disappear while the files are checked.
            KeyValueSettings.Save();
            Assert.DoesNotContain(Directory.EnumerateFiles(program.Player.Path, "*", SearchOption.AllDirectories),
                static file => file.Contains("pwned") || new FileInfo(file).Length > 2 * MainManifest.MaxBytes);
        }
        SampleProgram.UseServer(program.Address);
        // With the honest server the update installs, so none of the lies has left anything behind
        // that blocks it.
        Assert.Equal("new", program.Start().InstalledContentVersion);
    }

    [Fact]
    public void Game_starts_with_the_installed_version_if_the_server_refuses_the_download()
    {
        new SampleContent("0002").WithText("new").PutOnServer(program.Server);
        // The body is never the bundle, whatever the status. These are a redirect, refusals and
        // server errors.
        foreach (var status in (int[])[302, 403, 416, 429, 500, 503])
        {
            using var server = new FaultyProxy(program.Address)
            {
                ResponseReplacement = ("texts_assets", _ => Text("Come back later")),
                Status = status,
            };
            SampleProgram.UseServer(server.Address);
            Assert.Equal((status, "old", true), (status, program.Start().InstalledContentVersion, server.HasReplacedResponse));
        }
    }

    [Fact]
    public void Game_starts_with_the_installed_version_if_the_manifest_arrives_too_slowly()
    {
        // Two proxies are needed, because each replaces one kind of response. The reply of the
        // second sends the game to the first for its files.
        using var files = new FaultyProxy(program.Address) { ResponseReplacement = ("groups.zip", _ => EndlessBytes()) };
        // With three dollar signs, only three braces in a row begin an inserted value, so the
        // double braces of the JSON remain text.
        var reply = $$$"""{"data":{"resourcesVersion":"0002","serverUrl":"{{{files.Address}}}/files/","timeout":1}}""";
        using var server = new FaultyProxy(program.Address) { ResponseReplacement = ("hot-update", _ => Text(reply)) };
        SampleProgram.UseServer(server.Address);
        // A byte arrives every 100 milliseconds, so the download never falls silent. Only a limit
        // in real time on its whole duration can end it.
        WebRequest.AreTimeoutsDisabled = false;
        // Game time stands still, so the download isn't cancelled for being silent.
        Assert.Equal("old", program.Start(frameSeconds: 0).InstalledContentVersion);
    }

    [Fact]
    public void Download_that_stops_fails_the_launch_and_can_be_retried()
    {
        new SampleContent("0002").WithText("new").PutOnServer(program.Server);
        using var server = new FaultyProxy(program.Address) { ResponseReplacement = ("texts_assets", SendOnlyTheFirstByte) };
        SampleProgram.UseServer(server.Address);
        var launch = program.Start();
        // Unlike a manifest that is too slow, a bundle that stops halfway doesn't lead to the old
        // version. The launch reports the problem and offers a retry.
        Assert.Equal((EErrorCode.NetProblem, true), (launch.Failure, launch.Retry != null));
    }

    static byte[][] Text(string text) => [Encoding.UTF8.GetBytes(text)];

    /// <summary>
    /// The same array of 64 KiB is repeated lazily, up to 128 TiB in total, so the body takes
    /// hardly any memory here.
    /// </summary>
    static IEnumerable<byte[]> Endless() => Enumerable.Repeat(new byte[1 << 16], int.MaxValue);

    static IEnumerable<byte[]> EndlessBytes()
    {
        // The pause comes after each byte, so the first one is sent at once.
        for (; ; Thread.Sleep(100))
            yield return [0];
    }

    // Then sends nothing more, but keeps the connection open.
    static IEnumerable<byte[]> SendOnlyTheFirstByte(byte[] honest)
    {
        yield return honest[..1];
        // Not earlier, because a busy computer could exceed the timeouts of the previous requests.
        WebRequest.AreTimeoutsDisabled = false;
        // The proxy asks for the next piece and never gets one, so it doesn't reach the point
        // where it would close the response.
        Thread.Sleep(Timeout.Infinite);
    }

    static byte[][] Pack(byte[] manifest)
    {
        var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
        using (var entry = archive.CreateEntry(Constants.MAIN_MANIFEST_NAME, CompressionLevel.Fastest).Open())
            entry.Write(manifest);
        // The archive is complete only now, because its directory is written when it is disposed
        // at the end of the block above.
        return [packed.ToArray()];
    }

    /// <summary>
    /// The opposite of Pack. It lets a lie extend the honest manifest instead of inventing one.
    /// </summary>
    static byte[] Unpack(byte[] packed)
    {
        using var archive = new ZipArchive(new MemoryStream(packed));
        using var entry = archive.GetEntry(Constants.MAIN_MANIFEST_NAME)!.Open();
        var manifest = new MemoryStream();
        entry.CopyTo(manifest);
        return manifest.ToArray();
    }

    /// <summary>
    /// Writes a manifest in the game's own format with one group and one file that belongs to it,
    /// so that nothing but the given group can be the reason for a rejection.
    /// </summary>
    static byte[] Manifest(GroupManifest group)
    {
        var tree = new BundleFileTree { manifests = { group } };
        tree.AddTreeNode("Assets/Sample/Hello.txt", NodeData.Of("Assets/Sample/Hello.txt", group.name), NodeType.File);
        var stream = new MemoryStream();
        new MainManifest("0002") { ManifestTree = tree }.ToBytes(new BinaryWriter(stream));
        return stream.ToArray();
    }

    // The game's own writer would overflow the stack with so many nested folders.
    static byte[] Nested(int depth)
    {
        var (top, stream) = (Manifest(new() { name = "texts_assets" }), new MemoryStream());
        var writer = new BinaryWriter(stream);
        // BinaryWriter puts the length before a string, so the root folder "assets" begins with a
        // byte of value 6. The name "texts_assets" doesn't match, because another character
        // precedes its "assets".
        var root = top.AsSpan().LastIndexOf("\u0006assets"u8);
        writer.Write(top.AsSpan(0, root));
        // Each round opens a folder "a" with exactly one child, which the next round writes. The
        // data ends inside the deepest folder, so a reader has to go down the whole way before it
        // notices that.
        for (; depth > 0; depth--)
        {
            writer.Write("a");
            writer.Write((byte)NodeType.Directory);
            writer.Write(TreeNode.NullDataCheck);
            writer.Write(TreeNode.NodeChildrenStart);
            writer.Write(1);
        }
        return stream.ToArray();
    }
}
