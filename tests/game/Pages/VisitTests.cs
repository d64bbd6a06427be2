/*
 * Feeds good, broken and oversized server data to the code that opens another player's home, and
 * checks which page and which items result. The first test drives real pages against a
 * FakeCommunityServer, with answers that Player and Pack build from the saved rooms and outfit.
 * The other tests open no page: they pass rooms through Check to HomeSanitizer, or unpack an
 * archive with WebDataSystem. ListItems turns rooms into sorted text, so that homes can be
 * compared before and after sanitizing. Game state is shared through Architecture and GameFixture.
 */
using System.IO.Compression;
using Casolet.App;
using Casolet.Community;
using Casolet.Config;
using Casolet.Core;
using Casolet.DressUp;
using Casolet.Game.Tests.Community;
using Casolet.Game.Tests.Content;
using Casolet.Platform;
using Casolet.Rooms;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Game.Tests.Pages;

/// <summary>Tests visits to the homes of other players.</summary>
public sealed class VisitTests : IClassFixture<GameFixture>, IDisposable
{
    const string Home = "home", Back = "back";

    /// <summary>
    /// Read when the test object is constructed, before a test can redirect the URL. xUnit creates
    /// one object per test, so Dispose puts the value back after each.
    /// </summary>
    readonly string originalCommunityUrl = NetworkSettings.Instance.communityUrl;

    static Architecture Game => Architecture.Current;

    /// <summary>
    /// Packs the saved rooms again on each access, so a test that needs one fixed set keeps it in a
    /// local variable.
    /// </summary>
    static Dictionary<string, byte[]> Rooms => GameFixture.Saves.Pack();

    public void Dispose() => NetworkSettings.Instance.communityUrl = originalCommunityUrl;

    [Fact]
    public void Visit_ends_in_a_home_or_back_at_the_start_whatever_the_server_sends()
    {
        // The rooms are saved again before the snapshot, so the comparison at the end starts from
        // a file the game has just written.
        var (before, rooms) = (GameFixture.ResaveAndReadRooms(), Pack(Rooms));
        var outfit = Pack(Game.SendQuery(new DressUpBytesDataQuery()));
        var noise = new byte[4000];
        // The fixed seed makes the noise the same in each run, so a failure can be repeated.
        new Random(7).NextBytes(noise);
        var noSkin = Pack(new() { ["PlayerHead"] = [], ["PlayerHead_Skin"] = [] });
        var nonsense = Pack(new() { ["PlayerHead"] = [48, 0, 0, 0, .. noise], ["PlayerHead_Skin"] = noise, ["Room1"] = noise });
        (string What, string Answer, string Media, string End)[] towns =
        [
            ("all is well", Player(rooms, outfit), noSkin, Home),
            ("nobody", """{"data":null}""", "", Back),
            ("not a word", "", "", Back),
            ("half a word", FakeCommunityServer.Half, "", Back),
            ("another town", FakeCommunityServer.Elsewhere, "", Back),
            ("a home of nothing but noise", Player(nonsense, outfit), noSkin, Home),
            ("no clothes", Player(rooms, ""), noSkin, Back),
            ("clothes that nobody can read", Player(rooms, nonsense), noSkin, Home),
            ("clothes that don't exist", Player(rooms, Pack(CreateInvalidOutfit())), noSkin, Home),
            ("a skin of nothing but noise", Player(rooms, outfit), nonsense, Home),
            ("no skin", Player(rooms, outfit), FakeCommunityServer.Half, Home),
        ];
        using var town = new FakeCommunityServer();
        NetworkSettings.Instance.communityUrl = town.Address;
        using var page = new PageDriver(PageNumber.P001Main);
        // All cases run on one page driver. Each must therefore finish on P001Main, either because
        // the visit failed or through the home button, before the next can start.
        foreach (var (what, answer, media, end) in towns)
        {
            (town.Answer, town.MediaAnswer) = (answer, media);
            Game.SendCommand(new EnterOtherHomeCommand(new() { deviceId = "PlayerHead", PlayerNameId = "nobody" }, EnterSceneSource.TownMap, null));
            // Simulate a second tap on a home, which the game must ignore.
            Game.SendCommand(new EnterOtherHomeCommand(new(), EnterSceneSource.Community, null));
            PageDriver.WaitForPage();
            var run = Game.GetSystem<GameSystem>();
            // The case name is part of both tuples, so a failed assertion shows which answer
            // caused it.
            Assert.Equal((what, end == Home ? PageNumber.P007OtherHome : PageNumber.P001Main), (what, run.CurRunGameNumber));
            Assert.True(Pointer.IsOn);
            if (end == Back)
            {
                // A failed visit must also clear the source of the visit. There is no home to
                // inspect afterwards, so the loop moves on.
                Assert.Equal(EnterSceneSource.None, run.EnterSceneSource);
                continue;
            }
            Assert.Equal(2, GameFixture.Decor.GetAllRoomAllItem().OfType<SkeletonPutItemController>().Count(static person => !person.IsPet));
            // Switch all lamps in the visited home. This must not change the player's own rooms.
            foreach (var thing in GameFixture.Decor.GetAllRoomAllItem())
                thing.ShowNextState();
            Game.SendEvent<HomeBtnClickEvent>();
            PageDriver.WaitForPage();
            Assert.Equal(PageNumber.P001Main, run.CurRunGameNumber);
        }
        // Compared once after all visits, so a change made to the player's rooms by any case is
        // caught here.
        Assert.Equal(before, GameFixture.ReadRooms());
    }

    [Fact]
    public void Invalid_items_and_rooms_in_a_home_from_the_server_are_ignored()
    {
        GameFixture.Saves.ReLoad();
        var honest = Rooms;
        // Valid rooms must pass unchanged first; otherwise the comparison with damaged rooms below
        // would prove nothing.
        Assert.Equal(ListItems(honest), ListItems(Check(honest)!));

        var record = honest["Room1"].DeserializeToDecorRoomBinaryObject();
        var floor = record.FloorBinaryObject!.ItemData!;
        // Adds two repeats of existing items, a key of 1073741824 and an item with extreme
        // coordinates and a rotation of 99. The list in brackets is built completely before
        // AddRange runs, so reading from floor while extending it is no problem.
        floor.AddRange(
        [
            .. floor.Take(2),
            new() { ConfigKey = 1 << 30 },
            new() { ConfigKey = floor[0].ConfigKey, IndexX = int.MaxValue, IndexY = int.MinValue, Degree = (Degree)99 },
        ]);
        (record.FloorBinaryObject.PaperUesKey, record.FloorBinaryObject.FloorPaperAssetPath) = (floor[0].ConfigKey, "../../secret");
        // The expected list comes from the untouched bytes in honest, because record is a separate
        // deserialized object. Room9 holds valid data under an extra name, and its items must not
        // appear in the result.
        Assert.Equal(ListItems(honest),
            ListItems(Check(new() { ["Room1"] = record.SerializeFast(), ["Room9"] = honest["Room1"], ["Room2"] = honest["Room2"] })!));

        // With no usable room at all, the result is null rather than an empty home. One mebibyte
        // of zeros counts as unusable too.
        Assert.Null(Check([]));
        Assert.Null(Check(new() { ["Room1"] = new byte[1 << 20] }));
        // Overwrite random bytes of valid rooms.
        var chance = new Random(3);
        // Each round overwrites 1 to 39 bytes and then cuts the array to between half its length
        // and one byte less than its length. Null is an acceptable result. An exception is not,
        // and a home that is accepted must have exactly the standard room names although only
        // Room1 was sent.
        for (var visit = 0; visit < 1000; visit++)
        {
            // Cloned so that the damage of one round does not carry over into the next.
            var sent = (byte[])honest["Room1"].Clone();
            for (var lie = chance.Next(1, 40); lie > 0; lie--)
                sent[chance.Next(sent.Length)] = (byte)chance.Next(256);
            if (Check(new() { ["Room1"] = sent[..chance.Next(sent.Length / 2, sent.Length)] }) is { } home)
                Assert.Equal(GameConst.DecorModelFileName, home.Keys);
        }
    }

    [Fact]
    public void Pet_sent_several_times_appears_only_once_in_the_visited_home()
    {
        var pet = PutItemTemplateByte.Instance!.Lis("").First(static row => row is { type: (int)PutItemType.Creature, sole: true });
        var sent = Rooms;
        // ToArray takes a copy of the keys, because the loop assigns to the same dictionary.
        foreach (var key in sent.Keys.ToArray())
        {
            var room = sent[key].DeserializeToDecorRoomBinaryObject();
            room.HasUnlock = true;
            room.FloorBinaryObject!.ItemData!.AddRange(Enumerable.Range(0, 1000).Select(_ => new PutItemBinaryObject { ConfigKey = pet.useKey }));
            sent[key] = room.SerializeFast();
        }
        // The items of all rooms are joined before counting. One pet per room would still fail:
        // the limit applies to the whole home.
        Assert.Single(Check(sent)!.Values.SelectMany(static room => room.GetItemsOn(WallType.Floor)!), thing => thing.ConfigKey == pet.useKey);
    }

    [Fact]
    public void Validation_removes_no_items_from_the_homes_of_the_neighbours()
    {
        for (var home = 1; home <= 40; home++)
        {
            var saved = ResourceUtil.LoadAsset<TextAsset>($"MatchTaskSaveData/Match_Data_All_{home:D3}.txt")!;
            // Except looks in one direction: it finds items that were in the saved home and are
            // gone after Check, not items that were added.
            var rooms = Game.GetSystem<WebDataSystem>().DecryptGameData(saved.Text)!;
            // Ignore carpets, because only one of two overlapping carpets is kept.
            Assert.DoesNotContain(ListItems(rooms).Except(ListItems(Check(rooms)!)), static lost => !lost.EndsWith($" {NowState.OnCarpet}"));
        }
    }

    [Fact]
    public void Archive_from_the_server_is_rejected_if_it_unpacks_to_too_much_data()
    {
        var bomb = new MemoryStream();
        // Writes 200 blocks of one mebibyte of zeros, which compress to a small archive. The entry
        // and the archive are closed before ToArray, because a ZIP archive gets its directory only
        // when it is disposed.
        using (var archive = new ZipArchive(bomb, ZipArchiveMode.Create, leaveOpen: true))
        using (var entry = archive.CreateEntry("Room1").Open())
            for (var i = 0; i < 200; i++)
                entry.Write(new byte[1 << 20]);
        Assert.Throws<InvalidDataException>(() => Game.GetSystem<WebDataSystem>().DecryptGameData(Convert.ToBase64String(bomb.ToArray())));
    }

    static Dictionary<string, DecorRoomBinaryObject>? Check(Dictionary<string, byte[]> sent) =>
        HomeSanitizer.Sanitize(sent, GameFixture.Decor.GetPutItemConfig);

    static string[] ListItems(Dictionary<string, byte[]> rooms) =>
        ListItems(rooms.ToDictionary(static room => room.Key, static room => room.Value.DeserializeToDecorRoomBinaryObject()));

    /// <summary>
    /// Children are listed beside the item that carries them, so losing one is noticed. Sorting by
    /// room and Uid makes the stored order irrelevant, and only the four values in the text take
    /// part in comparisons.
    /// </summary>
    static string[] ListItems(Dictionary<string, DecorRoomBinaryObject> rooms) =>
    [
        .. from room in rooms
           from surface in new[] { WallType.Carpet, WallType.Floor, WallType.LeftWall, WallType.RightWall }
           from thing in room.Value.GetItemsOn(surface)!
           from all in thing.Children!.Prepend(thing)
           orderby room.Key, all.Uid
           select $"{room.Key} {all.Uid} {all.Degree} {all.NowState}",
    ];

    /// <summary>
    /// Adds a garment with ID 1073741824 and the colour "#" to the player's real outfit. The
    /// dictionary is copied, so the query's result keeps its own record.
    /// </summary>
    static Dictionary<string, byte[]> CreateInvalidOutfit()
    {
        var sent = Game.SendQuery(new DressUpBytesDataQuery());
        var record = sent["PlayerDressUpModel"].DeserializeToPlayerModelBinaryObject();
        record.playerDressUpData!.dressAsset.Add(new() { belongTabId = 1, assetId = 1 << 30, color = "#" });
        return new(sent) { ["PlayerDressUpModel"] = record.SerializeFast() };
    }

    static string Player(string rooms, string outfit) => CommunityContract.Write(new ResponseOnlyOnePlayerData
    {
        data = new()
        {
            postId = 1,
            deviceId = "somebody",
            decorationData = rooms,
            dressingData = outfit,
            mainDynamicAtlas = "/media/0123",
        },
    });

    static string Pack(Dictionary<string, byte[]> parts) => Game.GetSystem<WebDataSystem>().EncryptData(parts);
}
