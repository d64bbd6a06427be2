using Casolet.Platform;
using Casolet.Tests;

namespace Casolet.Library.Tests.Platform;

public sealed class PlayerDataFolderTests : IDisposable
{
    readonly TestFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void Second_game_notifies_the_first_one_and_can_use_the_folder_after_it_has_ended()
    {
        var calls = 0;
        var first = new PlayerDataFolder(() => Task.FromResult(Interlocked.Increment(ref calls)));
        using var second = new PlayerDataFolder(static () => Task.CompletedTask);
        Assert.Equal(FolderClaimResult.Claimed, first.Claim());
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute, File.GetUnixFileMode(folder.Path));
        Assert.Equal((FolderClaimResult.InUse, 1), (second.Claim(), calls));
        first.Dispose();
        Assert.Equal(FolderClaimResult.Claimed, second.Claim());
    }

    [Fact]
    public void Player_folder_that_cannot_be_written_to_is_reported_as_inaccessible()
    {
        var path = Directory.CreateDirectory(folder["saves"]).FullName;
        Application.PersistentDataPath = path;
        Directory.Delete(path);
        File.WriteAllText(path, "");
        using var game = new PlayerDataFolder(static () => Task.CompletedTask);
        Assert.Equal(FolderClaimResult.Closed, game.Claim());
        Application.PersistentDataPath = folder.Path;
    }

    [Fact, ExpectsLoggedError]
    public void Player_folder_with_settings_that_cannot_be_read_is_reported_as_inaccessible()
    {
        // Reading this file fails.
        File.CreateSymbolicLink(folder["settings.json"], "/proc/self/mem");
        using var game = new PlayerDataFolder(static () => Task.CompletedTask);
        Assert.Equal(FolderClaimResult.Closed, game.Claim());
        File.Delete(folder["settings.json"]);
    }
}
