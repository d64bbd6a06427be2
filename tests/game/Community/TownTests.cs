using System.Security.Cryptography;
using Casolet.App;
using Casolet.Community;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Game.Tests.Content;
using Casolet.Platform;
using Casolet.State;
using Casolet.Widgets;
using Xunit;

namespace Casolet.Game.Tests.Community;

/// <summary>Tests the game with the real community server, with a faulty one, and without a network.</summary>
public sealed class TownTests : IClassFixture<PackedHome>, IDisposable
{
    static readonly EPostType[] kinds = [EPostType.DressPost, EPostType.DecorPost];

    readonly string townBefore = NetworkSettings.Instance.communityUrl;
    readonly List<string> heard = [];
    readonly IDisposable[] ears;

    public TownTests(PackedHome home)
    {
        _ = home;
        Posts.ForgetOthers();
        ears =
        [
            Game.RegisterEvent<PostRequestSuccessEvent>(e => heard.Add($"{e.PostInfos.Count} posts")),
            Game.RegisterEvent<PostRequestFailEvent>(_ => heard.Add("none")),
        ];
    }

    static Architecture Game => Architecture.Current;

    static CommunityModel Posts => Game.GetModel<CommunityModel>();

    static IEnumerable<PostInfo> Stock => kinds.SelectMany(Posts.StockOf);

    static List<PostInfo> Outfits => Posts.StockOf(EPostType.DressPost);

    static ImageCacheSystem Pictures => Game.GetSystem<ImageCacheSystem>();

    static HttpServerSystem Server => Game.GetSystem<HttpServerSystem>();

    public void Dispose()
    {
        foreach (var ear in ears)
            ear.Dispose();
        (NetworkSettings.Instance.communityUrl, Reachability.IsCutOff, ImageCacheSystem.Ask) = (townBefore, false, TownAddress.GetPicture);
    }

    [Fact]
    public void What_one_player_sends_others_see_and_visit_and_nobody_else_can_change()
    {
        using (new RealTown())
        {
            var names = new List<string>();
            for (var player = 0; player < 4; player++)
            {
                RealTown.MoveIn();
                names.Add(TownAddress.Name);
                Assert.True(RealTown.Send(TownAddress.Name, $"home {player}", new(30, 40)));
            }
            RealTown.MoveIn();
            Assert.False(RealTown.Send(names[0], "a thief's", new(30, 40)));

            Game.GetSystem<CommunitySystem>().GetPostReq(2);
            RealTown.Until(() => heard.Count > 0);
            Assert.Equal(["2 posts"], heard);
            Assert.Equal(names.Order(), Posts.StockOf(EPostType.DressPost).Concat(Posts.StockOf(EPostType.DecorPost))
                .Select(static post => post.deviceId!).Distinct().Order());

            ResponseOnlyOnePlayerData? visited = null;
            Game.GetSystem<CommunitySystem>().VisitPlayer(names[0], "", "", (_, answer) => visited = answer);
            RealTown.Until(() => visited != null);
            Assert.Equal("home 0"u8, Game.GetSystem<WebDataSystem>().DecryptGameData(visited!.data!.decorationData)!["Room1"]);
            using var picture = TownAddress.GetPicture(visited.data.decorationScreenshot, timeout: 0)!;
            Assert.True(picture.WaitFor());
            Assert.Equal((30, 40), (picture.Picture!.Width, picture.Picture.Height));
        }
    }

    [Fact]
    public void Friends_come_first_at_the_next_start_in_what_they_wear_now_and_leave_with_their_pictures()
    {
        string hat;
        (string Name, string Key)[] friends;
        using (new RealTown(neighbours: 120))
        {
            // At first, the game only knows neighbours.
            RealTown.MoveIn();
            Start();
            var neighbours = kinds.Select(static kind => Posts.StockOf(kind).ToArray()).ToArray();
            Assert.Equal([50, 50], neighbours.Select(static stock => stock.Length));
            friends = [.. Enumerable.Range(0, 3).Select(static _ => Settle("first", new(30, 40)))];
            foreach (var friend in friends)
            {
                foreach (var (kind, stock) in kinds.Zip(neighbours))
                {
                    Posts.StockOf(kind).Clear();
                    Posts.StockOf(kind).AddRange(stock);
                }
                RealTown.MoveIn(friend);
                Start();
                Assert.Equal(friends.Except([friend]).Select(static other => other.Name).Order(),
                    Outfits.Take(2).Select(static post => post.deviceId).Order());
                Assert.Equal(100, kinds.Sum(static kind => Posts.StockOf(kind).Count));
            }

            var (name, hearts, before) = Look(friends[0].Name);
            // The like belongs to the current outfit, not to the next one.
            Outfits.Single(post => post.deviceId == friends[0].Name).isLike = true;
            // Show posts on the phone. This moves the friend's post to the end of the stock.
            Game.GetSystem<CommunitySystem>().GetPostReq(20);
            RealTown.MoveIn(friends[0]);
            Assert.True(RealTown.Send(friends[0].Name, "with a hat", new(31, 40)));
            RealTown.MoveIn(friends[2]);
            Start();
            Assert.Contains(friends[0].Name, Outfits.Take(2).Select(static post => post.deviceId));
            (var sameName, var sameHearts, hat) = Look(friends[0].Name);
            Assert.Equal((name, hearts), (sameName, sameHearts));
            Assert.NotEqual(before, hat);
            RealTown.Until(() => Pictures.HasDiskCache(hat));
        }
        using (new RealTown(neighbours: 120))
        {
            Start();
            Assert.DoesNotContain(Outfits, post => friends.Any(friend => friend.Name == post.deviceId));
            Assert.False(Pictures.HasDiskCache(hat));
        }
    }

    [Fact]
    public void A_friend_keeps_name_and_hearts_on_every_phone_however_often_one_starts_and_looks()
    {
        using var town = new RealTown(neighbours: 120);
        var friends = Enumerable.Range(0, 3)
            .Select(static _ => (Name: Draw(CommunityContract.NameLength), Key: Draw(CommunityContract.KeyLength))).ToArray();
        // Choose two friends for whom the game draws the same random name first.
        while (FirstThrow(friends[1].Name) != FirstThrow(friends[0].Name))
            friends[1].Name = Draw(CommunityContract.NameLength);
        foreach (var friend in friends)
        {
            RealTown.MoveIn(friend);
            Assert.True(RealTown.Send(friend.Name, "", new(30, 40)));
        }
        var called = new HashSet<(string? Friend, string? Name, int Hearts)>();
        foreach (var friend in friends)
        {
            RealTown.MoveIn(friend);
            Posts.ForgetOthers();
            StartSoon();
            called.UnionWith(Stock.Where(post => friends.Any(other => other.Name == post.deviceId))
                .Select(static post => (post.deviceId, post.playerName, post.likeNum)));
            Assert.Distinct(Stock.Select(static post => post.playerName));
        }
        Assert.Equal(friends.Select(static friend => friend.Name).Order(), called.Select(static one => one.Friend).Order());
        Assert.Distinct(called.Select(static one => one.Name));

        var (liked, name, hearts) = called.First(one => one.Friend == friends[0].Name);
        for (var start = 0; start < 10; start++)
        {
            Game.GetSystem<CommunitySystem>().GetPostReq(30);
            RealTown.Until(() => heard.Count > start);
            var shown = Posts.GetPostList(EPostPlayerType.OtherPost).Find(post => post.deviceId == liked)!;
            Assert.Equal((name, hearts + Math.Min(start, 1), start > 0, start > 0),
                (shown.playerName, shown.likeNum, shown.isLike, shown.isLikeHome));
            Posts.LikePost(shown.postId, EPostPlayerType.OtherPost, isLike: true);
            Posts.LikeHome(shown.postId, isLike: true);
            Posts.ClearOtherPostDic();
            ArchiveManager.Instance!.Finish();
            Posts.FromBytes(Posts.ReadBinaryBytes(exists: true)!);
            StartSoon();
        }

        static string Draw(int digits) => RandomNumberGenerator.GetHexString(digits, lowercase: true);

        static string FirstThrow(string name) => Game.SendQuery(new RandomNameQuery(name, new HashSet<string>()));
    }

    [Theory]
    [InlineData(3)]
    [InlineData(50)]
    public void Whoever_gives_five_hearts_a_day_always_finds_outfits_and_homes_without_one(int players)
    {
        using var town = new FickleTown();
        NetworkSettings.Instance.communityUrl = town.Address;
        for (var day = 0; day < 25; day++)
        {
            town.Answer = List(players, day == 0 ? 100 : 30);
            StartSoon();
            Assert.All(kinds, static kind => Assert.InRange(Posts.StockOf(kind).Count, 20, 80));
            for (var batch = 1; batch <= 3; batch++)
            {
                Game.GetSystem<CommunitySystem>().GetPostReq(10);
                RealTown.Until(() => heard.Count == day * 3 + batch);
            }
            var free = Posts.GetPostList(EPostPlayerType.OtherPost).Where(static post => !post.isLike).Distinct().Take(5).ToArray();
            Assert.Equal(5, free.Length);
            foreach (var post in free)
                Posts.LikePost(post.postId, EPostPlayerType.OtherPost, isLike: true);
            Posts.ClearOtherPostDic();
        }
    }

    [Theory]
    [InlineData(3)]
    [InlineData(20)]
    public void Friends_are_the_first_outfits_whenever_phone_or_town_open_and_come_once_in_a_look(int friends)
    {
        using var town = new FickleTown { Answer = List(friends, 100) };
        NetworkSettings.Instance.communityUrl = town.Address;
        StartSoon();
        for (var look = 0; look < 8; look++)
        {
            for (var batch = 1; batch <= 3; batch++)
            {
                Game.GetSystem<CommunitySystem>().GetPostReq(10);
                RealTown.Until(() => heard.Count == look * 3 + batch);
                // In the meantime, a response contains all friends again, and further neighbours.
                town.Answer = List(friends, 50);
                StartSoon();
            }
            var seen = Posts.GetPostList(EPostPlayerType.OtherPost).Where(static post => post.postType == EPostType.DressPost).ToArray();
            Assert.All(seen.Take(friends), static post => Assert.True(IsFriend(post)));
            Assert.DoesNotContain(seen.Skip(friends), IsFriend);

            List<PostInfo>? settled = null;
            Routines.Run(Game.GetSystem<PostCacheSystem>().GetPostInfos(EPostType.DressPost, 13, (posts, _) => settled = posts));
            RealTown.Until(() => settled != null);
            Assert.Equal(Math.Min(friends, 13), settled!.Where(IsFriend).Distinct().Count());
            Posts.ClearOtherPostDic();
        }
    }

    [Theory]
    [InlineData(60, 40)]
    [InlineData(200, 40)]
    [InlineData(30, 3)]
    [InlineData(200, 3)]
    public void Who_has_left_the_town_is_gone_at_the_next_start_and_who_stays_among_a_few_is_seen_in_an_outfit(int before, int after)
    {
        using var town = new FickleTown { People = size => List(before, size) };
        NetworkSettings.Instance.communityUrl = town.Address;
        StartSoon();
        town.People = size => List(after, size);
        StartSoon();
        var names = Enumerable.Range(0, after).Select(static player => $"{player}");
        Assert.Empty(Stock.Where(IsFriend).Select(static post => post.deviceId).Except(names));
        if (after == 3)
            Assert.Equal(names, Outfits.Where(IsFriend).Select(static post => post.deviceId).Order());
    }

    [Fact]
    public void Pictures_that_an_earlier_version_has_cut_are_fetched_anew_once_the_town_answers()
    {
        const uint Old = 7;
        var files = Game.GetModel<ImageCacheModel>();
        using var town = new RealTown(neighbours: 12);
        // All posts have the same picture. Other tests may have cached it.
        files.ClearTextureCache();
        StartSoon();
        RealTown.Until(static () => Stock.All(static post => Pictures.HasDiskCache(post.postTexUrl!)));
        KeyValueSettings.Delete("ImageCacheCut");
        files.ClearTextureCache();
        files.AddToDiskCache(Old, [1]);

        Reachability.IsCutOff = true;
        StartSoon();
        Assert.True(files.HasDiskCache(Old));

        Reachability.IsCutOff = false;
        StartSoon();
        Assert.False(files.HasDiskCache(Old));
        RealTown.Until(static () => Stock.All(static post => Pictures.HasDiskCache(post.postTexUrl!)));
        files.AddToDiskCache(Old, [1]);
        StartSoon();
        Assert.True(files.HasDiskCache(Old));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Pictures_of_the_stock_are_fetched_once_the_town_has_answered_or_failed(bool isAnswered)
    {
        using var town = new FickleTown { Answer = isAnswered ? List(0, 30) : FickleTown.Half };
        NetworkSettings.Instance.communityUrl = town.Address;
        TownAddress.SettleDown();
        var pictures = Enumerable.Range(0, 30).Select(static i => $"/media/{i}").ToArray();
        Outfits.AddRange(pictures.Select(static picture => new PostInfo { deviceId = "neighbour-" + picture, postTexUrl = picture }));
        var asked = new List<string>();
        ImageCacheSystem.Ask = (picture, _) =>
        {
            asked.Add(picture);
            return null;
        };
        var run = new PostCacheSystem();
        run.FirstPreLoadPost();
        Assert.Empty(asked);
        RealTown.Until(() => !run.IsAsking);
        Assert.Equal(pictures, asked);
    }

    [Fact]
    public void What_was_shown_often_enough_stays_for_a_heart_or_among_twenty_only_if_a_player_posted_it()
    {
        Reachability.IsCutOff = true;
        TownAddress.SettleDown();
        Outfits.AddRange(((string[])["neighbour-1", "friend"]).Select(static name => new PostInfo { deviceId = name, isLike = true, showNum = 9 }));
        Outfits.AddRange(Enumerable.Range(0, 30).Select(static i => new PostInfo { deviceId = $"{i}", showNum = 9 }));
        StartSoon();
        Assert.Equal(["friend", .. Enumerable.Range(11, 19).Select(static i => $"{i}")], Stock.Select(static post => post.deviceId));
    }

    [Theory]
    [InlineData("https://town.example.org", true)]
    [InlineData("https://TOWN.example.org:443", true)]
    [InlineData("https://town.example.org:444", false)]
    [InlineData("https://town.example.org/north", false)]
    [InlineData("http://town.example.org", false)]
    [InlineData("https://xn--bcherstadt-9db.example", true, "https://Bücherstadt.example")]
    public void A_town_is_the_same_however_its_address_is_spelled(string address, bool isSame, string before = "https://Town.example.org")
    {
        NetworkSettings.Instance.communityUrl = before;
        var (name, key) = (TownAddress.Name, TownAddress.Key);
        TownAddress.SettleDown();
        NetworkSettings.Instance.communityUrl = address;
        Assert.Equal((isSame, isSame, isSame), (TownAddress.IsKnown, TownAddress.Name == name, TownAddress.Key == key));
    }

    [Fact]
    public void A_town_that_was_lost_or_set_back_has_its_players_again_after_their_next_start()
    {
        foreach (var picture in (string[])[TownMail.Home, TownMail.Outfit])
            TextureUtil.SaveTextureAsPNG(new(60, 60), "BackGroundCapture", picture);
        Game.GetSystem<GameSystem>().Page = P001Main.Description;
        (string Name, string Key) player;
        string home;
        using (new RealTown())
        {
            RealTown.MoveIn();
            player = (TownAddress.Name, TownAddress.Key);
            ComeHome();
            home = Visit(player.Name)!.decorationData;
            Assert.Equal((false, false), Lost());

            Assert.True(RealTown.Send(player.Name, "a week ago", new(30, 40)));
            Assert.Equal((true, true), Lost());
            ComeHome();
            Assert.Equal(Rooms(home), Rooms(Visit(player.Name)!.decorationData));
            Assert.Equal((false, false), Lost());
        }
        using (new RealTown())
        {
            Assert.Null(Visit(player.Name));
            RealTown.MoveIn();
            Assert.False(RealTown.Send(player.Name, "a thief's", new(30, 40)));
            RealTown.MoveIn(player);
            Assert.Equal((true, true), Lost());
            ComeHome();
            var back = Visit(player.Name)!;
            Assert.Equal(Rooms(home), Rooms(back.decorationData));
            Assert.NotEmpty(back.dressingData);
        }

        // Returns which uploads the game would find missing on the server at its next start.
        static (bool Home, bool Outfit) Lost()
        {
            var hasLooked = false;
            new TownMail().FindLost(() => hasLooked = true);
            RealTown.Until(() => hasLooked);
            return (TownMail.IsWaiting(TownMail.Home), TownMail.IsWaiting(TownMail.Outfit));
        }

        static void ComeHome()
        {
            Game.SendCommand(new MoveToTownCommand());
            RealTown.Until(static () => !TownMail.IsWaiting(TownMail.Home) && !TownMail.IsWaiting(TownMail.Outfit));
        }

        static WebGameData? Visit(string name)
        {
            ResponseOnlyOnePlayerData? answer = null;
            Server.GetSpecialPlayerData(name, "", "", (_, heard) => answer = heard);
            RealTown.Until(() => answer != null);
            return answer!.data;
        }

        static IEnumerable<string> Rooms(string packed) =>
            Game.GetSystem<WebDataSystem>().DecryptGameData(packed)!
                .OrderBy(static room => room.Key).Select(static room => $"{room.Key} {Convert.ToHexString(room.Value)}");
    }

    [Theory]
    [InlineData(FickleTown.Half)]
    [InlineData(FickleTown.Elsewhere)]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("""{"data":null}""")]
    [InlineData("""{"data":[{"postId":"x"}]}""")]
    [InlineData("""{"data":[null]}""")]
    public void A_server_that_fails_leaves_the_stock_as_it_is_and_is_asked_again_the_next_time(string answer)
    {
        using var town = new FickleTown { Answer = answer };
        NetworkSettings.Instance.communityUrl = town.Address;
        Posts.StockOf(EPostType.DressPost).Add(new() { postId = 7 });
        Game.GetSystem<CommunitySystem>().GetPostReq(10);
        RealTown.Until(() => heard.Count > 0);
        Assert.Equal(["none"], heard);
        Assert.Equal(7, Assert.Single(Posts.StockOf(EPostType.DressPost)).postId);
        Assert.DoesNotContain("/elsewhere", town.Asked);

        var posts = Enumerable.Range(0, 100)
            .Select(static i => new WebPostData { postId = i, deviceId = $"{i}", dressingScreenshot = "file:///own.png" });
        town.Answer = CommunityContract.Write(new ResponsePostsData { data = [.. posts] });
        Game.GetSystem<CommunitySystem>().GetPostReq(10);
        RealTown.Until(() => heard.Count > 1);
        Assert.Equal(["none", "10 posts"], heard);
        Assert.DoesNotContain(Posts.StockOf(EPostType.DressPost), static post => post.postTexUrl?.Length > 0);
    }

    [Fact]
    public void What_is_saved_while_something_older_is_sent_comes_after_it_and_isnt_forgotten()
    {
        var (mail, answers) = (Game.GetSystem<TownMail>(), new List<Action<bool, string>>());
        Directory.CreateDirectory(Path.GetDirectoryName(TownMail.PathOf(TownMail.Home))!);
        File.WriteAllText(TownMail.PathOf(TownMail.Home), "");
        for (var saved = 0; saved < 2; saved++)
            Routines.Run(mail.Send(TownMail.Home, [static () => ""], (_, hear) => answers.Add(hear), null));
        RealTown.Until(() => answers.Count == 1);
        answers[0](true, "");
        RealTown.Until(() => answers.Count == 2);
        // The home page doesn't upload data that are already being uploaded.
        Assert.True(mail.IsUnderWay(TownMail.Home));
        answers[1](false, "");
        Assert.Equal((true, false), (TownMail.IsWaiting(TownMail.Home), mail.IsUnderWay(TownMail.Home)));
        File.Delete(TownMail.PathOf(TownMail.Home));
    }

    [Fact]
    public void Without_a_network_the_answer_is_there_at_once()
    {
        Reachability.IsCutOff = true;
        Game.GetSystem<CommunitySystem>().GetPostReq(10);
        Assert.Equal(["none"], heard);
    }

    [Theory]
    [InlineData("/media/0123456789abcdef", true)]
    [InlineData("/media/", false)]
    [InlineData("/media/../api/getRandomPostList", false)]
    [InlineData("/media/a?b", false)]
    [InlineData("https://elsewhere.invalid/media/a", false)]
    [InlineData("@elsewhere.invalid/media/a", false)]
    public void Pictures_come_from_the_town_and_from_nowhere_else(string address, bool isAsked)
    {
        using var request = Widgets.ImageCacheSystem.Ask(address, 1);
        Assert.Equal(isAsked, request != null);
    }

    [Fact]
    public void Posts_of_ones_own_are_liked_until_they_have_enough_and_are_full_at_some_time()
    {
        var pictures = Directory.CreateDirectory(Path.Combine(Application.PersistentDataPath, "BackGroundCapture")).FullName;
        var before = Directory.GetFiles(pictures);
        while (!Posts.IsPostFull)
        {
            var id = Posts.CreatePostId();
            File.WriteAllText(Path.Combine(pictures, $"{id}.png"), "");
            Game.SendCommand(new AddMyPostCommand(EPostType.DecorPost, $"{id}.png", id, 2));
        }
        var mine = Posts.GetPostList(EPostPlayerType.MyPost);
        Assert.Equal(mine.Count, mine.Select(static post => post.postId).Distinct().Count());
        Posts.RefreshLikeNum(int.MaxValue);
        Assert.All(mine, static post => Assert.True(post.likeNum >= post.likeMaxNum && post.likeMaxNum > 0));
        while (mine.Count > 0)
            Game.GetSystem<CommunitySystem>().DeletePost(mine[0].postId);
        Assert.False(Posts.IsPostFull);
        Assert.Equal(before, Directory.GetFiles(pictures));
    }

    static bool IsFriend(PostInfo post) => !CommunityContract.IsNeighbour(post.deviceId);

    static void Start()
    {
        // The server caches its lists for up to a second.
        Thread.Sleep(1100);
        StartSoon();
    }

    /// <summary>Simulates a start of the game, which requests posts.</summary>
    static void StartSoon()
    {
        var run = new PostCacheSystem();
        run.FirstPreLoadPost();
        RealTown.Until(() => !run.IsAsking);
    }

    /// <summary>Returns a response with this number of players, followed by neighbours. Both groups are in random order.</summary>
    static string List(int players, int size)
    {
        return CommunityContract.Write(new ResponsePostsData { data = [.. Some(players, "").Concat(Some(120, "neighbour-")).Take(size)] });

        static WebPostData[] Some(int count, string kind)
        {
            var people = Enumerable.Range(0, count)
                .Select(i => new WebPostData { postId = kind.Length * 1000 + i, deviceId = $"{kind}{i}" }).ToArray();
            Random.Shared.Shuffle(people);
            return people;
        }
    }

    static (string Name, string Key) Settle(string content, Vector2Int pictureSize)
    {
        RealTown.MoveIn();
        Assert.True(RealTown.Send(TownAddress.Name, content, pictureSize));
        return (TownAddress.Name, TownAddress.Key);
    }

    static (string? Name, int Hearts, string Picture) Look(string friend)
    {
        var post = Outfits.Single(post => post.deviceId == friend);
        return (post.playerName, post.likeNum, post.postTexUrl!);
    }
}
