using Casolet.Engine;
using Casolet.Platform;
using Xunit;

namespace Casolet.Library.Tests.Platform;

public sealed class PlayerFolderTests : IDisposable
{
    readonly TestFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void A_second_game_calls_the_first_one_and_the_next_may_play()
    {
        var calls = 0;
        var first = new PlayerFolder(() => Task.FromResult(Interlocked.Increment(ref calls)));
        using var second = new PlayerFolder(static () => Task.CompletedTask);
        Assert.Equal(FolderState.Ours, first.Claim());
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute, File.GetUnixFileMode(folder.Path));
        Assert.Equal((FolderState.Taken, 1), (second.Claim(), calls));
        first.Dispose();
        Assert.Equal(FolderState.Ours, second.Claim());
    }

    [Fact]
    public void A_folder_that_cannot_be_written_is_told_as_that()
    {
        var path = Directory.CreateDirectory(folder["saves"]).FullName;
        Application.PersistentDataPath = path;
        Directory.Delete(path);
        File.WriteAllText(path, "");
        using var game = new PlayerFolder(static () => Task.CompletedTask);
        Assert.Equal(FolderState.Closed, game.Claim());
        Application.PersistentDataPath = folder.Path;
    }
}
