using System.Numerics;
using Casolet.App;
using Casolet.Community;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Game.Tests.Community;
using Casolet.Game.Tests.Content;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;
using Casolet.Wearers;
using Xunit;

namespace Casolet.Game.Tests.Pages;

/// <summary>Tests two players who use the same community server.</summary>
public sealed class TwoPlayersTests : IClassFixture<GameFixture>
{
    static Architecture Game => Architecture.Current;

    static BasePutItemController Pouf => GameFixture.Decor.GetAllRoomAllItem().First(static item => item.Path.EndsWith("/Pouf.asset"));

    static (int, int) Place => (Pouf.GetPutItemData().IndexX, Pouf.GetPutItemData().IndexY);

    [Fact]
    public void Friend_sees_moved_furniture_at_the_next_visit()
    {
        using var town = new RealCommunityServer();
        foreach (var picture in (string[])[CommunityUploadSystem.Home, CommunityUploadSystem.Outfit])
            TextureUtil.SaveTextureAsPNG(new(60, 60), "BackGroundCapture", picture);
        using var page = new PageDriver(PageNumber.P001Main);
        var owner = (CommunityAccount.Name, CommunityAccount.Key);
        UploadMissingDataCommand.UploadOutfit(showTips: false);
        var seen = new HashSet<(int, int)>();
        foreach (var way in (Vector2[])[new(-200, 50), new(200, -50)])
        {
            RealCommunityServer.MoveIn(owner);
            Go(static () => LoadingScene.GotoScene(nameof(PageNumber.P003Casolet)), PageNumber.P003Casolet);
            PageDriver.Drag(Camera.Main!.WorldToScreen(Pouf.Object.Position + new Vector3(0, .4f, 0)), way);
            PageDriver.Wait(.5);
            var place = Place;
            Assert.True(seen.Add(place));
            Go(static () => Game.SendCommand(new DecorsSaveClothDataCommand()), PageNumber.P001Main);
            PageDriver.Until(static () => !CommunityUploadSystem.NeedsUpload(CommunityUploadSystem.Home)
                && !CommunityUploadSystem.NeedsUpload(CommunityUploadSystem.Outfit));

            RealCommunityServer.MoveIn();
            Go(() => Game.SendCommand(new EnterOtherHomeCommand(new() { deviceId = owner.Name }, EnterSceneSource.TownMap, null)),
                PageNumber.P007OtherHome);
            Assert.Equal(place, Place);
            Go(static () => Game.SendEvent<HomeBtnClickEvent>(), PageNumber.P001Main);
        }
    }

    [Fact]
    public void Outfit_uploaded_without_its_skin_is_uploaded_again_once_the_skin_exists()
    {
        using var town = new RealCommunityServer();
        foreach (var picture in (string[])[CommunityUploadSystem.Home, CommunityUploadSystem.Outfit])
            TextureUtil.SaveTextureAsPNG(new(60, 60), "BackGroundCapture", picture);
        RealCommunityServer.MoveIn();
        UploadMissingDataCommand.UploadHome(GameFixture.Saves);
        // The game creates no skin for the default outfit, so change the outfit.
        Game.GetModel<PlayerModel>().PlayerDressUpData.dressAsset.RemoveAt(0);
        SkinFiles.Own.Forget(["PlayerHead"]);
        UploadMissingDataCommand.UploadOutfit(showTips: false);
        PageDriver.Until(static () => !CommunityUploadSystem.NeedsUpload(CommunityUploadSystem.Home)
            && !CommunityUploadSystem.NeedsUpload(CommunityUploadSystem.Outfit));
        Assert.Empty(SentSkin());
        using var page = new PageDriver(PageNumber.P001Main);
        PageDriver.Until(static () => SentSkin().Length > 0);

        static string SentSkin()
        {
            ResponseOnlyOnePlayerData? answer = null;
            Game.GetSystem<HttpServerSystem>().GetSpecialPlayerData(CommunityAccount.Name, "", "", (_, heard) => answer = heard);
            PageDriver.Until(() => answer != null);
            return answer!.data!.mainDynamicAtlas;
        }
    }

    static void Go(Action leave, PageNumber target)
    {
        leave();
        PageDriver.Until(() => Game.GetSystem<GameSystem>().CurRunGameNumber == target);
        PageDriver.WaitForPage();
    }
}
