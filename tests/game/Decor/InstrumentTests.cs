using Casolet.App;
using Casolet.Config;
using Casolet.Core;
using Casolet.Decor;
using Casolet.Game.Tests.Content;
using Casolet.Sound;

namespace Casolet.Game.Tests.Decor;

public sealed class InstrumentTests(GameFixture home) : IClassFixture<GameFixture>
{
    const int PianoId = 103800;

    [Fact]
    public void Piano_music_plays_until_all_pianos_are_switched_off_or_removed()
    {
        home.BuildRooms(P001Main.Description);
        var piano = PutItemTemplateByte.Instance!.Lis("").First(static row => row.useKey == PianoId);
        var band = Enumerable.Range(0, 2).Select(_ =>
        {
            Architecture.Current.SendCommand(new CreatePutItemCommand(piano));
            return GameFixture.Decor.SelectedItem!;
        }).ToArray();
        Assert.True(IsPianoAudible());
        band[0].ShowNextState();
        Assert.True(IsPianoAudible());
        band[1].ShowNextState();
        Assert.False(IsPianoAudible());
        band[0].ShowNextState();
        Assert.True(IsPianoAudible());
        home.BuildRooms();
        Assert.False(IsPianoAudible());
    }

    [Fact]
    public void Piano_that_was_left_on_is_silent_in_a_visited_home_until_it_is_tapped()
    {
        home.BuildRooms(P001Main.Description);
        Architecture.Current.SendCommand(new CreatePutItemCommand(PutItemTemplateByte.Instance!.Lis("").First(static row => row.useKey == PianoId)));
        home.BuildRooms(P007OtherHome.Description);
        var piano = GameFixture.Decor.GetAllRoomAllItem().First(static item => item.Item.Record.ConfigKey == PianoId);
        Assert.False(IsPianoAudible());
        piano.ShowNextState();
        Assert.True(IsPianoAudible());
        foreach (var other in GameFixture.Decor.GetAllRoomAllItem().Where(static item => item.Item.Record.ConfigKey == PianoId).ToArray())
            other.Item.Remove();
    }

    [Fact]
    public void Item_that_gets_music_in_an_update_is_silent_in_old_rooms_until_it_is_tapped()
    {
        home.BuildRooms(P001Main.Description);
        Architecture.Current.SendCommand(new CreatePutItemCommand(PutItemTemplateByte.Instance!.Lis("").First(static row => row.useKey == PianoId)));
        GameFixture.Decor.SelectedItem!.Item.Record.AnimationType = AnimationType.None;
        home.BuildRooms(P001Main.Description);
        Assert.False(IsPianoAudible());
        GameFixture.Decor.GetAllRoomAllItem().First(static item => item.Item.Record.ConfigKey == PianoId).ShowNextState();
        home.BuildRooms(P001Main.Description);
        Assert.True(IsPianoAudible());
        GameFixture.Decor.GetAllRoomAllItem().First(static item => item.Item.Record.ConfigKey == PianoId).Item.Remove();
    }

    static bool IsPianoAudible()
    {
        for (var i = 0; i < 60; i++)
            Stage.Step(1 / 60.0);
        var piano = VTSoundResources.instance!.treeAsset!.GetContainerTreeElementByName("Piano")!;
        return VTSoundArchitecture.Interface.GetModel<GameSaveCacheModel>().GetContainerVolume(piano) > -10;
    }
}
