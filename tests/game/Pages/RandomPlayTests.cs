using Casolet.App;
using Casolet.Catalogue;
using Casolet.Community;
using Casolet.Config;
using Casolet.Core;
using Casolet.Decor;
using Casolet.DressUp;
using Casolet.Friends;
using Casolet.Game.Tests.Community;
using Casolet.Game.Tests.Content;
using Casolet.Platform;
using Casolet.State;
using Casolet.Ui;
using Casolet.Wearers;

namespace Casolet.Game.Tests.Pages;

/// <summary>Simulates a player who saves only some changes to rooms and outfits. All other changes must be lost.</summary>
public sealed class RandomPlayTests : IDisposable
{
    const int PageChangeCount = 30;
    const string Save = "save";

    static readonly WallType[] surfaces = [WallType.Floor, WallType.Carpet, WallType.LeftWall, WallType.RightWall];

    readonly GameFixture home = new();
    readonly PutItemTemplate[] things = [.. PutItemTemplateByte.Instance!.Lis("").Where(static row => (PutItemType)row.type != PutItemType.Creature)];
    readonly FakeCommunityServer town = new();
    readonly string originalCommunityUrl = NetworkSettings.Instance.communityUrl;
    readonly List<string> story = [];
    Random dice = new(0);

    /// <summary>The last saved state of each room and of each character's outfit.</summary>
    Dictionary<string, string> saved = [];

    /// <summary>Maps the checksum of a pet's image file to the outfit that the image shows.</summary>
    readonly Dictionary<string, string> skins = [];

    /// <summary>Seeds of the random players. To test 20 players, set the environment variable SEEDS to 20.</summary>
    public static TheoryData<int> Seeds =>
        int.TryParse(Environment.GetEnvironmentVariable("SEEDS"), out var count) ? [.. Enumerable.Range(1, count)] : [16];

    static Architecture Game => Architecture.Current;

    static GameSystem Run => Game.GetSystem<GameSystem>();

    static DressUpSystem Dressing => Game.GetSystem<DressUpSystem>();

    static BasePopup? TopPopup => Game.GetSystem<PopupSystem>().Top;

    public void Dispose()
    {
        NetworkSettings.Instance.communityUrl = originalCommunityUrl;
        town.Dispose();
        home.Dispose();
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Rooms_and_outfits_keep_only_saved_changes(int seed)
    {
        dice = new(seed);
        GameFixture.ResaveAndReadRooms();
        town.Answer = CommunityContract.Write(new ResponseOnlyOnePlayerData
        {
            data = new()
            {
                postId = 1,
                deviceId = "somebody",
                decorationData = Pack(GameFixture.Saves.Pack()),
                dressingData = Pack(Game.SendQuery(new DressUpBytesDataQuery())),
            },
        });
        NetworkSettings.Instance.communityUrl = town.Address;
        using var page = new PageDriver(PageNumber.P001Main);
        saved = ReadSavedRoomsAndOutfits();
        for (var way = 0; way < PageChangeCount; way++)
        {
            while (TopPopup != null)
                Answer();
            PlayCurrentPage();
            Check("on the disk", ReadSavedRoomsAndOutfits());
            // Saving again must not write changes that the player has discarded.
            Game.GetModel<PlayerModel>().Save([Game.GetModel<PlayerModel>(), Game.GetModel<PetModel>()]);
            Check("on the disk after the next save", ReadSavedRoomsAndOutfits());
            CheckSkins();
            if (Run is { CurRunGameNumber: PageNumber.P001Main }
                or { CurRunGameNumber: PageNumber.P003Casolet, EnterSceneSource: not EnterSceneSource.Vote })
                Check("in the rooms", Rooms());
            if (Run is { CurRunGameNumber: PageNumber.P002DressUp, EnterSceneSource: not EnterSceneSource.Vote })
                Check("in the wardrobe", Outfits());
        }
    }

    void PlayCurrentPage()
    {
        switch (Run.CurRunGameNumber)
        {
            case PageNumber.P001Main:
                SwitchLamps();
                Go(
                    ("decorate", static () => LoadingScene.GotoScene(nameof(PageNumber.P003Casolet))),
                    ("dress", static () => LoadingScene.GotoScene(nameof(PageNumber.P002DressUp))),
                    ("fair", static () => Game.SendCommand(new GoToContestsCommand(enterSource: 1))),
                    ("town", GoToTown),
                    ("town", GoToTown),
                    ("phone", UseInGamePhone));
                break;
            case PageNumber.P005TownMap:
                Go(("order", StartMatchTask), ("next door", Visit), ("next door", Visit), ("phone", UseInGamePhone), ("home", GoHome));
                break;
            case PageNumber.P006LikesVote:
                Go(("enter", EnterContest), ("enter", EnterContest), ("home", GoHome));
                break;
            case PageNumber.P007OtherHome:
                SwitchLamps();
                Go(("next home", Visit), ("back", GoHome), ("back", GoHome));
                break;
            case PageNumber.P003Casolet:
                Furnish();
                var rooms = Engine.Pages.GetAll<DecorsUIController>().Single();
                Go((Save, () => TapVisible(rooms.saveBtn, rooms.pushBtn, rooms.joinBtn, rooms.joinGaryBtn)), ("leave", GoHome));
                break;
            case PageNumber.P002DressUp:
                Dress();
                var wardrobe = Engine.Pages.GetAll<DressUpChangeNpcController>().Single();
                Go((Save, () => TapVisible(wardrobe.saveBtnObj, wardrobe.postObj, wardrobe.entryBtnObj, wardrobe.entryGrayBtnObj)),
                    ("leave", GoHome));
                break;
            case PageNumber.P004MatchTask:
                FulfilWishes();
                Go(("done", ClaimReward), ("leave", GoHome));
                break;
        }
    }

    /// <summary>Performs a random action, and answers all popups until another page loads.</summary>
    void Go(params (string Name, Action Begin)[] ways)
    {
        var (name, begin) = ways[dice.Next(ways.Length)];
        var from = Run.CurRunGameNumber;
        story.Add($"{from} {Run.EnterSceneSource}: {name}");
        begin();
        for (var patience = 5; !LoadingScene.IsLoading; Pause())
        {
            if (TopPopup != null)
                Answer();
            else if (--patience == 0)
            {
                story.Add("it leads nowhere");
                if (from is PageNumber.P002DressUp or PageNumber.P003Casolet)
                    Go(("leave", GoHome));
                return;
            }
        }
        if (name == Save && Run.LastEnterSceneSource != EnterSceneSource.Vote)
            foreach (var (what, look) in from == PageNumber.P003Casolet ? Rooms() : Outfits())
                saved[what] = look;
        PageDriver.WaitForPage();
    }

    static void Answer()
    {
        var button = TopPopup switch
        {
            PopupCommonSure question => question.sureBtn,
            PopupCommonDialog question => question.sureBtn,
            PopupExitTask question => question.YesButton,
            PopupTakePhoto camera => camera.mSaveButton,
            _ => null,
        };
        if (button != null)
            PageDriver.Tap(button);
        else
            Game.SendCommand(new PopupBackKeyCommand());
        Pause();
    }

    /// <summary>Waits for half a second, but stops when the game starts to load a page.</summary>
    static void Pause()
    {
        for (var frame = 0; frame < 30 && !LoadingScene.IsLoading; frame++)
            PageDriver.Frame();
    }

    static void TapVisible(params StageObject?[] buttons) => PageDriver.Tap(Array.Find(buttons, static button => button!.IsActive)!);

    static void GoToTown() => LoadingScene.GotoScene(nameof(PageNumber.P005TownMap));

    static void GoHome() => Game.SendEvent<HomeBtnClickEvent>();

    static void Visit() => Game.SendCommand(new VisitPostPlayerCommand(new() { postId = 1, deviceId = "somebody" }));

    void UseInGamePhone()
    {
        CommunityView.Open(source: 1);
        PageDriver.Wait(1);
        var phone = Engine.Pages.GetAll<CommunityView>().Single();
        switch (dice.Next(3))
        {
            case 0:
                PageDriver.Tap(phone.addHomePostBtn!);
                break;
            case 1:
                PageDriver.Tap(phone.addDressPostBtn!);
                break;
            default:
                Visit();
                break;
        }
    }

    void StartMatchTask()
    {
        Game.SendCommand(new SetMatchTaskDataCommand(false, $"{dice.Next(1, 41)}"));
        Game.SendCommand(new MatchGameCharacterNameSetCommand(GameCharacterName.Npc_Theo));
        Game.SendEvent<EnterFriendsRoomEvent>();
    }

    void EnterContest()
    {
        var open = Engine.Pages.GetAll<ContestItem>().Select(static contest => contest.joinBtn!)
            .Where(static button => button.IsActiveInTree && IsInSight(button)).ToList();
        if (open.Count > 0)
            PageDriver.Tap(open[dice.Next(open.Count)]);

        static bool IsInSight(StageObject button) => button.GetInParents<Canvas>()!.WorldCamera!.WorldToScreen(button.Position).Y is var height
            && height > GameScreen.Height * .3f && height < GameScreen.Height * .8f;
    }

    static void FulfilWishes()
    {
        PageDriver.Wait(3);
        foreach (var wish in Game.GetSystem<MatchTaskSystem>().GetTaskData()!.BubbleItemData)
        {
            var bubble = Engine.Pages.GetAll<BubbleBtn>().Single(bubble => bubble.Uid == wish.GetUid());
            PageDriver.Tap(Camera.Main!.WorldToScreen(bubble.guidePos!.Position));
            var tab = PutItemSubTabTemplateByte.Instance!.Tem(wish.BelongTab)!.id;
            Game.SendCommand(new ClickDecorsUICommand(Game.SendQuery(new TabItemsByTabGetDataQuery(tab))[0].baseTabSystemItemInfo.id));
            PageDriver.Wait(.7);
        }
    }

    static void ClaimReward()
    {
        Game.SendCommand(new GetMatchTaskAwardCommand(isAdGet: false));
        Game.SendEvent<LeaveFriendsRoomEvent>();
    }

    static void SwitchLamps()
    {
        foreach (var thing in GameFixture.Decor.GetAllRoomAllItem())
            thing.ShowNextState();
    }

    void Furnish()
    {
        for (var i = dice.Next(15); i >= 0; i--)
        {
            var there = GameFixture.Decor.GetSelectRoomAllItem();
            if (there.Count > 0 && dice.Next(4) == 0)
                Game.SendCommand(new DeletePutItemCommand(there[dice.Next(there.Count)].Item));
            else
                Game.SendCommand(new ClickDecorsUICommand(things[dice.Next(things.Length)].useKey));
            PageDriver.Wait(.1);
        }
    }

    void Dress()
    {
        var catalogue = Game.GetSystem<DressUpTabSystem>().assetsDic;
        for (var i = dice.Next(15); i >= 0; i--)
        {
            var before = Dressing.currentPetId.Value;
            var tabs = dice.Next(5) switch { 0 => [DressUpTabs.Pets], < 3 => [DressUpTabs.PetOutfits], _ => catalogue.Keys.Order().ToArray() };
            var pieces = catalogue[tabs[dice.Next(tabs.Length)]].Values.ToArray();
            var outfits = Outfits();
            Game.SendCommand(new DressUpSystemClickGetItemCommand(pieces[dice.Next(pieces.Length)], randomColor: true, addChange: true));
            // Selecting another pet saves the outfit of the previous pet, except in a contest.
            if (before != 0 && before != Dressing.currentPetId && Run.EnterSceneSource != EnterSceneSource.Vote)
                saved[$"pet {before}"] = outfits[$"pet {before}"];
            if (dice.Next(8) == 0)
                Game.SendCommand(new DressUpChangeDressSelect(!Dressing.playerDressDataChange));
            PageDriver.Wait(dice.Next(2) == 0 ? .05 : .3);
        }
    }

    void Check(string where, Dictionary<string, string> found)
    {
        foreach (var (what, look) in found)
            Assert.True(look == saved[what],
                $"{what} {where} isn't as it was saved last, but\n{look}\ninstead of\n{saved[what]}\nafter\n{string.Join('\n', story)}");
    }

    void CheckSkins()
    {
        foreach (var pet in Dressing.dressUpCacheDataModel.dressUpPetBaseData.Keys)
        {
            var wearer = (NpcSaveType)(pet + DressUpSystem.PetIdToSaveTypeOffset);
            var skin = SaveFileBackups.GetChecksum(Path.Combine(Application.PersistentDataPath, $"{wearer}.bytes"));
            if (skin == "none")
                continue;
            var worn = saved[$"pet {pet}"];
            skins.TryAdd(skin, worn);
            Assert.True(skins[skin] == worn, $"{wearer} wears {worn}, but its skin shows {skins[skin]} after\n{string.Join('\n', story)}");
        }
    }

    static Dictionary<string, string> ReadSavedRoomsAndOutfits()
    {
        ArchiveManager.Instance!.Finish();
        var people = File.ReadAllBytes(Game.GetModel<PlayerModel>().GetSavePath()).DeserializeToPlayerModelBinaryObject();
        var pets = File.ReadAllBytes(Game.GetModel<PetModel>().GetSavePath()).DeserializeToPetModelBinaryObject();
        return new(Rooms(static key => File.ReadAllBytes(GameFixture.Saves.GetSavePath(key)).DeserializeToDecorRoomBinaryObject())
            .Concat(Outfits(people.playerDressUpData!, people.partnerDressUpData!, pets.petsDressUpData!)));
    }

    static Dictionary<string, string> Rooms() => Rooms(GameFixture.Saves.GetRoomData);

    static Dictionary<string, string> Rooms(Func<string, DecorRoomBinaryObject> find) =>
        GameConst.DecorModelFileName.ToDictionary(static key => key, key => Describe(find(key)));

    static string Describe(DecorRoomBinaryObject room) => string.Join(", ", surfaces.SelectMany(surface =>
        room.GetItemsOn(surface)!.SelectMany(static thing => thing.Children!.Prepend(thing))
            .Select(static thing => $"{thing.Uid} {thing.Degree}").Prepend($"{surface} {room.GetWallpaperOrFlooringId(surface)}")));

    static Dictionary<string, string> Outfits() =>
        Outfits(Dressing.dressUpPlayerDataClone!, Dressing.dressUpPartnerDataClone!, Dressing.dressUpPetDataClone!);

    static Dictionary<string, string> Outfits(DressUpData player, DressUpData partner, Dictionary<int, DressUpData> pets) =>
        pets.Select(static pet => ($"pet {pet.Key}", pet.Value)).Append(("player", player)).Append(("partner", partner))
            .ToDictionary(static wearer => wearer.Item1,
                static wearer => string.Join(", ", wearer.Item2.dressAsset.Select(static worn => $"{worn.assetId} {worn.color}")));

    static string Pack(Dictionary<string, byte[]> parts) => Game.GetSystem<WebDataSystem>().EncryptData(parts);
}
