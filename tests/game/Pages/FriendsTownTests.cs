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
public sealed class FriendsTownTests : IClassFixture<PackedHome>
{
    static Architecture Game => Architecture.Current;

    static BasePutItemController Pouf => PackedHome.Decor.GetAllRoomAllItem().First(static item => item.Path.EndsWith("/Pouf.asset"));

    static (int, int) Place => (Pouf.GetPutItemData().IndexX, Pouf.GetPutItemData().IndexY);

    [Fact]
    public void What_one_moves_at_home_the_other_finds_moved_at_the_next_visit()
    {
        using var town = new RealTown();
        foreach (var picture in (string[])[TownMail.Home, TownMail.Outfit])
            TextureUtil.SaveTextureAsPNG(new(60, 60), "BackGroundCapture", picture);
        using var page = new OpenPage(PageNumber.P001Main);
        var owner = (TownAddress.Name, TownAddress.Key);
        MoveToTownCommand.SendOutfit(showTips: false);
        var seen = new HashSet<(int, int)>();
        foreach (var way in (Vector2[])[new(-200, 50), new(200, -50)])
        {
            RealTown.MoveIn(owner);
            Go(static () => LoadingScene.GotoScene(nameof(PageNumber.P003Casolet)), PageNumber.P003Casolet);
            OpenPage.Drag(Camera.Main!.WorldToScreen(Pouf.Object.Position + new Vector3(0, .4f, 0)), way);
            OpenPage.Wait(.5);
            var place = Place;
            Assert.True(seen.Add(place));
            Go(static () => Game.SendCommand(new DecorsSaveClothDataCommand()), PageNumber.P001Main);
            OpenPage.Until(static () => !TownMail.IsWaiting(TownMail.Home) && !TownMail.IsWaiting(TownMail.Outfit));

            RealTown.MoveIn();
            Go(() => Game.SendCommand(new EnterOtherHomeCommand(new() { deviceId = owner.Name }, EnterSceneSource.TownMap, null)),
                PageNumber.P007OtherHome);
            Assert.Equal(place, Place);
            Go(static () => Game.SendEvent<HomeBtnClickEvent>(), PageNumber.P001Main);
        }
    }

    [Fact]
    public void An_outfit_that_was_sent_without_its_skin_is_sent_again_once_that_is_made_anew()
    {
        using var town = new RealTown();
        foreach (var picture in (string[])[TownMail.Home, TownMail.Outfit])
            TextureUtil.SaveTextureAsPNG(new(60, 60), "BackGroundCapture", picture);
        RealTown.MoveIn();
        MoveToTownCommand.SendHome(PackedHome.Saves);
        // The default outfit needs no skin, so change it.
        Game.GetModel<PlayerModel>().PlayerDressUpData.dressAsset.RemoveAt(0);
        SkinFiles.Own.Forget(["PlayerHead"]);
        MoveToTownCommand.SendOutfit(showTips: false);
        OpenPage.Until(static () => !TownMail.IsWaiting(TownMail.Home) && !TownMail.IsWaiting(TownMail.Outfit));
        Assert.Empty(SentSkin());
        using var page = new OpenPage(PageNumber.P001Main);
        OpenPage.Until(static () => SentSkin().Length > 0);

        static string SentSkin()
        {
            ResponseOnlyOnePlayerData? answer = null;
            Game.GetSystem<HttpServerSystem>().GetSpecialPlayerData(TownAddress.Name, "", "", (_, heard) => answer = heard);
            OpenPage.Until(() => answer != null);
            return answer!.data!.mainDynamicAtlas;
        }
    }

    static void Go(Action leave, PageNumber target)
    {
        leave();
        OpenPage.Until(() => Game.GetSystem<GameSystem>().CurRunGameNumber == target);
        OpenPage.Arrive();
    }
}
