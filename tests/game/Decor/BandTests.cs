using Casolet.App;
using Casolet.Config;
using Casolet.Decor;
using Casolet.Engine;
using Casolet.Game.Tests.Content;
using Casolet.Sound;
using Xunit;

namespace Casolet.Game.Tests.Decor;

public sealed class BandTests(PackedHome home) : IClassFixture<PackedHome>
{
    const int Piano = 103800;

    [Fact]
    public void Two_pianos_share_a_voice_until_both_are_switched_off_or_gone()
    {
        home.BuildRooms(P001Main.Description);
        var piano = PutItemTemplateByte.Instance!.Lis("").First(static row => row.useKey == Piano);
        var band = Enumerable.Range(0, 2).Select(_ =>
        {
            Architecture.Current.SendCommand(new CreatePutItemCommand(piano));
            return PackedHome.Decor.SelectedItem!;
        }).ToArray();
        Assert.True(IsHeard());
        band[0].ShowNextState();
        Assert.True(IsHeard());
        band[1].ShowNextState();
        Assert.False(IsHeard());
        band[0].ShowNextState();
        Assert.True(IsHeard());
        home.BuildRooms();
        Assert.False(IsHeard());
    }

    static bool IsHeard()
    {
        for (var i = 0; i < 60; i++)
            Stage.Step(1 / 60.0);
        var piano = VTSoundResources.instance!.treeAsset!.GetContainerTreeElementByName("Piano")!;
        return VTSoundArchitecture.Interface.GetModel<GameSaveCacheModel>().GetContainerVolume(piano) > -10;
    }
}
