/*
 * Runs an owner and a visitor in one game by switching accounts with RealCommunityServer.MoveIn,
 * and checks what reaches the server and what a visitor then sees. A test changes something as the
 * owner, waits until IsEverythingUploaded holds, then changes the account and enters the owner's
 * home. SavePictures has to come before any upload. Go performs the page changes, and must finish
 * before the new page's items are read.
 */
using System.Numerics;
using Casolet.App;
using Casolet.Community;
using Casolet.Config;
using Casolet.Core;
using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Game.Tests.Community;
using Casolet.Game.Tests.Content;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;
using Casolet.Wearers;

namespace Casolet.Game.Tests.Pages;

/// <summary>Tests two players who use the same community server.</summary>
public sealed class TwoPlayersTests : IClassFixture<GameFixture>
{
    static Architecture Game => Architecture.Current;

    /// <summary>
    /// Searches the items again at each access, so after a page change it gives the pouf of the
    /// home now shown, whether that is the owner's or the visited one.
    /// </summary>
    static BasePutItemController Pouf => GameFixture.Decor.GetAllRoomAllItem().First(static item => item.Path.EndsWith("/Pouf.asset"));

    static (int, int) Place => (Pouf.GetPutItemData().IndexX, Pouf.GetPutItemData().IndexY);

    [Fact]
    public void Friend_sees_moved_furniture_at_the_next_visit()
    {
        using var town = new RealCommunityServer();
        SavePictures(width: 60);
        using var page = new PageDriver(PageNumber.P001Main);
        // Keep the owner's name and key now, because MoveIn without arguments below replaces the
        // current account. The key is needed to move back in, the name to visit.
        var owner = (CommunityAccount.Name, CommunityAccount.Key);
        UploadMissingDataCommand.UploadOutfit();
        var seen = new HashSet<(int, int)>();
        // The two drags go in opposite directions, so the second round tests that a later visit
        // shows the new place and not the one from the first visit.
        foreach (var way in (Vector2[])[new(-200, 50), new(200, -50)])
        {
            RealCommunityServer.MoveIn(owner);
            Go(static () => LoadingScene.GotoScene(nameof(PageNumber.P003Casolet)), PageNumber.P003Casolet);
            PageDriver.Drag(Camera.Main!.WorldToScreen(Pouf.Object.Position + new Vector3(0, .4f, 0)), way);
            PageDriver.Wait(.5);
            var place = Place;
            // Add returns false for a place already seen, so the second round fails here if the
            // pouf is still where the first round left it.
            Assert.True(seen.Add(place));
            Go(static () => Game.SendCommand(new DecorsSaveClothDataCommand()), PageNumber.P001Main);
            // The upload must finish under the owner's account, before the next step switches to
            // the visitor.
            PageDriver.Until(IsEverythingUploaded);

            RealCommunityServer.MoveIn();
            Go(() => Game.SendCommand(new EnterOtherHomeCommand(new() { deviceId = owner.Name }, EnterSceneSource.TownMap, null)),
                PageNumber.P007OtherHome);
            // The left side was read in the owner's room, while Place now reads the pouf in the
            // visited home.
            Assert.Equal(place, Place);
            Go(static () => Game.SendEvent<HomeBtnClickEvent>(), PageNumber.P001Main);
        }
    }

    [Fact]
    public void Pet_in_a_visited_home_wears_what_its_owner_chose_and_not_what_the_visitor_chose()
    {
        const GameCharacterName Cat = GameCharacterName.Pet_Garden_GingeCat;
        using var town = new RealCommunityServer();
        SavePictures(width: 60);
        using var page = new PageDriver(PageNumber.P003Casolet);
        Assert.True(Game.SendCommand(new CreatePetSkeletonPutItemCommand(Cat, GameFixture.Decor.GetPutItemConfig((int)Cat)!)));
        Go(static () => Game.SendCommand(new DecorsSaveClothDataCommand(isUploadData: false)), PageNumber.P001Main);
        // This is the list inside the model, not a separate outfit. Editing it in place below
        // changes what the cat wears and so what Upload sends.
        var worn = Game.GetModel<PetModel>().PetsDressUpData[(int)Cat].dressAsset;
        var garments = Game.GetModel<DressUpCacheDataModel>().dressUpSlotAssetIdDic[DressUpTabs.PetOutfits]
            .Select(static garment => new DressUpSystemInfo(DressUpTabs.PetOutfits, garment, "")).ToArray();
        // One garment, none, and another one. The empty outfit shows that nothing is carried over
        // from the owner before or from the visitor. The last outfit must not be empty, because
        // worn[0] is replaced after the loop.
        DressUpSystemInfo[][] outfits = [[garments[0]], [], [garments[1]]];
        var owners = new List<string>();
        foreach (var outfit in outfits)
        {
            // Each outfit gets its own account, so the names in owners line up with outfits when
            // they are zipped below.
            RealCommunityServer.MoveIn();
            owners.Add(CommunityAccount.Name);
            worn.Clear();
            worn.AddRange(outfit);
            Upload();
        }
        // The visitor's own cat wears something else.
        (worn[0], var name) = (garments[2], RandomNameConfigTemplateByte.Instance!.Lis("")[0].key!);
        // The skin for the visitor's cat must be finished before the visits, so that it exists and
        // could wrongly appear on an owner's cat.
        MissingSkinRestorer.Bake((NpcSaveType)(Cat + DressUpSystem.PetIdToSaveTypeOffset));
        PageDriver.Until(static () => MissingSkinRestorer.IsFinished);
        foreach (var (owner, outfit) in owners.Zip(outfits))
        {
            Game.SendCommand(new EnterOtherHomeCommand(new() { deviceId = owner, PlayerNameId = name }, EnterSceneSource.TownMap, null));
            PageDriver.WaitForPage();
            Assert.Equal(PageNumber.P007OtherHome, Game.GetSystem<GameSystem>().CurRunGameNumber);
            var cat = GameFixture.Decor.GetAllRoomAllItem().OfType<SkeletonPutItemController>().Single(static item => item.IsPet);
            // Filters the three garments down to those visible on the cat and compares them with
            // the owner's outfit. For the second owner the result must be empty, and garments[2]
            // would reveal the visitor's choice.
            Assert.All(cat.renderers.OfType<SkeletonRenderer>().Where(static view => view.Object.IsActive),
                view => Assert.Equal(outfit, garments.Where(garment => Shows(view.Skeleton!, garment))));
            // The cat wears the same in a dialogue.
            Game.SendEvent(new Collider2dClickEvent(cat.Object, new()));
            PageDriver.Wait(1);
            // The dialogue draws the cat with a different component, which is found by the
            // skeleton data it shares with the cat in the room.
            var speaker = Engine.Pages.GetAll<SkeletonGraphic>().Single(view => view.Data == cat.renderers.OfType<SkeletonRenderer>().First().Data);
            Assert.Equal(outfit, garments.Where(garment => Shows(speaker.Skeleton!, garment)));
        }

        // A garment counts as worn if at least one of its slots draws with the texture of its
        // sprite. A missing sprite, slot, attachment or material counts as not worn.
        static bool Shows(Skeleton figure, DressUpSystemInfo garment) =>
            Game.GetSystem<DressUpSystem>().ConversionDressUpData(garment, isPlayer: true).Exists(change =>
                GarmentSprites.Load(change.imagePath)?.texture is { } texture
                && figure.FindSlot(change.slot)?.Attachment?.Material?.GetTexture(SkinColoring.MainTextureProperty) == texture);
    }

    [Fact]
    public void Outfit_uploaded_without_its_skin_is_uploaded_again_once_the_skin_exists()
    {
        using var town = new RealCommunityServer();
        SavePictures(width: 60);
        RealCommunityServer.MoveIn();
        UploadMissingDataCommand.UploadHome(GameFixture.Saves);
        // The game creates no skin for the default outfit, so change the outfit.
        Game.GetModel<PlayerModel>().PlayerDressUpData.dressAsset.RemoveAt(0);
        // Without this skin file the outfit goes out with an empty skin, which the check of
        // SentSkin below confirms.
        SkinFiles.Own.Forget(["PlayerHead"]);
        UploadMissingDataCommand.UploadOutfit();
        PageDriver.Until(IsEverythingUploaded);
        Assert.Empty(SentSkin());
        using var page = new PageDriver(PageNumber.P001Main);
        // Nothing here asks for an upload. Opening the main page must lead to it, and SentSkin
        // asks the server again until the skin has arrived.
        PageDriver.Until(static () => SentSkin().Length > 0);

        static string SentSkin()
        {
            // The answer comes through a callback, so run the game until it is set. A null answer
            // keeps the wait going.
            ResponseOnlyOnePlayerData? answer = null;
            Game.GetSystem<HttpServerSystem>().GetSpecialPlayerData(CommunityAccount.Name, "", "", (_, heard) => answer = heard);
            PageDriver.Until(() => answer != null);
            return answer!.data!.mainDynamicAtlas;
        }
    }

    /// <summary>Saves pictures of the home and the outfit. Without them, the game uploads nothing.</summary>
    static void SavePictures(int width)
    {
        foreach (var picture in (string[])[Screenshots.Home, Screenshots.Outfit])
            Screenshots.Save(new(width, 60), picture);
    }

    static void Upload()
    {
        UploadMissingDataCommand.UploadHome(GameFixture.Saves);
        UploadMissingDataCommand.UploadOutfit();
        PageDriver.Until(IsEverythingUploaded);
    }

    static bool IsEverythingUploaded() => !CommunityUploadSystem.NeedsUpload(Screenshots.Home)
        && !CommunityUploadSystem.NeedsUpload(Screenshots.Outfit);

    /// <summary>
    /// Waits for the page number first, so that WaitForPage applies to the target and not to the
    /// page being left.
    /// </summary>
    static void Go(Action leave, PageNumber target)
    {
        leave();
        PageDriver.Until(() => Game.GetSystem<GameSystem>().CurRunGameNumber == target);
        PageDriver.WaitForPage();
    }
}
