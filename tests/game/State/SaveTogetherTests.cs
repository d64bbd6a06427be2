using Casolet.Core;
using Casolet.Engine;
using Casolet.Library.Tests;
using Casolet.State;
using Xunit;

namespace Casolet.Game.Tests.State;

public sealed class SaveTogetherTests : IDisposable
{
    readonly TestFolder folder = new();
    readonly GameModel game;
    readonly DecorModel rooms;
    int saves;

    public SaveTogetherTests()
    {
        var container = Architecture.Current;
        container.Register(new ArchiveManager());
        (game, rooms) = (container.Register(new GameModel()), container.Register(new DecorModel()));
        ArchiveManager.Instance!.Finish();
        container.RegisterEvent<SaveArchiveSucceedEvent>(_ => saves++);
    }

    public void Dispose()
    {
        Architecture.Reset();
        folder.Dispose();
    }

    string[] Written => [.. Directory.GetFiles(folder["game"]).Select(static path => Path.GetFileName(path)).Order()];

    [Fact]
    public void What_belongs_together_is_written_in_one_step()
    {
        using (ArchiveManager.SaveAsOne())
        {
            game.Diamond.Value = 5;
            game.Save();
            rooms.UnlockRoom("Room2");
            game.Diamond.Value = 7;
            using (ArchiveManager.SaveAsOne())
                game.Save();
            Assert.DoesNotContain("game.dat", Written);
        }
        ArchiveManager.Instance!.Finish();
        Assert.Equal(1, saves);
        Assert.Contains("Room2.dat", Written);
        Assert.Equal(7, File.ReadAllBytes(folder["game/game.dat"]).DeserializeToGameModelBinaryObject().Diamond);
    }

    [Fact]
    public void Rooms_of_an_earlier_version_are_written_once()
    {
        rooms.Save();
        ArchiveManager.Instance!.Finish();
        var before = ProgramAround.ResourceVersion;
        ProgramAround.ResourceVersion = static () => "a later one";
        saves = 0;
        for (var visit = 0; visit < 3; visit++)
            rooms.ReLoad();
        ArchiveManager.Instance.Finish();
        ProgramAround.ResourceVersion = before;
        Assert.Equal(1, saves);
    }

    [Fact]
    public void Only_rooms_of_the_player_that_have_changed_are_written()
    {
        var before = Written;
        rooms.Change(DecorModel.EmptyRoom("Room3"));
        rooms.SaveChanged();
        rooms.Change(rooms.GetRoomData("Room4"));
        rooms.SaveChanged();
        rooms.SaveChanged();
        ArchiveManager.Instance!.Finish();
        Assert.Equal(1, saves);
        Assert.Equal(["Room4.dat"], Written.Except(before));
    }
}
