/*
 * Runs the game's community features against a server and checks what becomes of posts, uploads,
 * likes and pictures. Some tests start the real server, others choose the answers themselves or
 * work without any server, to make the game fail or wait on purpose. Typically, a test sends a
 * request, steps the game with Until and then looks at the caches or at the events that the
 * constructor subscribes to. The game, its caches and several static settings are shared, so the
 * constructor removes the posts of others, and Dispose restores the settings.
 */
using Casolet.App;
using Casolet.Community;
using Casolet.Core;
using Casolet.Game.Tests.Content;
using Casolet.Platform;
using Casolet.State;
using Casolet.Widgets;

namespace Casolet.Game.Tests.Community;

/// <summary>Tests the connection between the game and the community server.</summary>
public sealed class TownTests : IClassFixture<GameFixture>, IDisposable
{
    static readonly EPostType[] kinds = [EPostType.DressPost, EPostType.DecorPost];

    readonly string originalCommunityUrl = NetworkSettings.Instance.communityUrl;
    /// <summary>
    /// Outcomes of the requests in order: "10 posts" for a success with ten posts, "none" for a
    /// failure.
    /// </summary>
    readonly List<string> events = [];
    readonly IDisposable[] subscriptions;

    public TownTests(GameFixture home)
    {
        _ = home;
        Community.DeletePostsOfOthers();
        subscriptions =
        [
            Game.RegisterEvent<PostRequestSuccessEvent>(e => events.Add($"{e.PostInfos.Count} posts")),
            Game.RegisterEvent<PostRequestFailEvent>(_ => events.Add("none")),
        ];
    }

    static Architecture Game => Architecture.Current;

    static CommunityModel Community => Game.GetModel<CommunityModel>();

    /// <summary>
    /// Evaluated anew at each enumeration, outfits before homes, so it shows the caches as they are
    /// at that moment.
    /// </summary>
    static IEnumerable<PostInfo> Stock => kinds.SelectMany(Community.GetCachedPosts);

    static List<PostInfo> Outfits => Community.GetCachedPosts(EPostType.DressPost);

    static ImageCacheSystem Pictures => Game.GetSystem<ImageCacheSystem>();

    static HttpServerSystem Server => Game.GetSystem<HttpServerSystem>();

    public void Dispose()
    {
        // The game may have requested more posts. Otherwise, they would arrive during the next test.
        RealCommunityServer.Until(static () => !Game.GetSystem<PostCacheSystem>().IsRequesting);
        // The address, the offline switch and the picture hook are static and would carry over
        // into the next test. They are restored only after the wait above, so that an open request
        // still ends under this test's settings.
        foreach (var ear in subscriptions)
            ear.Dispose();
        (NetworkSettings.Instance.communityUrl, Reachability.IsOfflineSimulated, ImageCacheSystem.Ask) =
            (originalCommunityUrl, false, CommunityAccount.CreateImageRequest);
    }

    [Fact]
    public void Uploaded_home_can_be_seen_and_visited_by_others_but_not_changed()
    {
        using (new RealCommunityServer(neighbours: 60))
        {
            var names = new List<string>();
            for (var player = 0; player < 4; player++)
            {
                // Without an argument, each round gets a new account, so the four homes belong to
                // four players.
                RealCommunityServer.MoveIn();
                names.Add(CommunityAccount.Name);
                Assert.True(RealCommunityServer.Send(CommunityAccount.Name, $"home {player}", new(30, 40)));
            }
            RealCommunityServer.MoveIn();
            // A fifth account tries to upload under the first player's name. Both uploads must be
            // rejected, as Send fails if the answers differ. The visit below then shows that the
            // first home is still "home 0".
            Assert.False(RealCommunityServer.Send(names[0], "a thief's", new(30, 40)));

            Game.GetSystem<CommunitySystem>().GetPostReq(2);
            RealCommunityServer.Until(() => events.Count > 0);
            Assert.Equal(["2 posts"], events);
            // Equal only if each of the four players has exactly one post among outfits and homes
            // together.
            Assert.Equal(names.Order(), Stock.Where(IsByRealPlayer).Select(static post => post.deviceId!).Order());

            ResponseOnlyOnePlayerData? visited = null;
            Game.GetSystem<CommunitySystem>().VisitPlayer(names[0], "", "", (_, answer) => visited = answer);
            RealCommunityServer.Until(() => visited != null);
            Assert.Equal("home 0"u8, Game.GetSystem<WebDataSystem>().DecryptGameData(visited!.data!.decorationData)!["Room1"]);
            using var picture = CommunityAccount.CreateImageRequest(visited.data.decorationScreenshot, timeout: 0)!;
            Assert.True(picture.WaitFor());
            Assert.Equal((30, 40), (picture.Picture!.Width, picture.Picture.Height));
        }
    }

    [Fact]
    public void Posts_of_friends_come_first_and_are_updated_or_removed_at_each_start()
    {
        string hat;
        (string Name, string Key)[] friends;
        using (new RealCommunityServer(neighbours: 120))
        {
            // At first, the server only has posts of computer-controlled neighbours.
            RealCommunityServer.MoveIn();
            Start();
            // Snapshot from before there were any friends. The loop below puts it back before each
            // start, so that no start profits from posts that an earlier one left in the cache.
            var neighbours = kinds.Select(static kind => Community.GetCachedPosts(kind).ToArray()).ToArray();
            Assert.Equal([50, 50], neighbours.Select(static stock => stock.Length));
            friends = [.. Enumerable.Range(0, 3).Select(static _ => AddPlayer("first", new(30, 40)))];
            foreach (var friend in friends)
            {
                foreach (var (kind, stock) in kinds.Zip(neighbours))
                {
                    Community.GetCachedPosts(kind).Clear();
                    Community.GetCachedPosts(kind).AddRange(stock);
                }
                RealCommunityServer.MoveIn(friend);
                Start();
                // Players must not be shown their own post: of three friends, the other two take
                // the first two places.
                Assert.Equal(friends.Except([friend]).Select(static other => other.Name).Order(), ShowOutfits(2).Order());
                Assert.Equal(100, kinds.Sum(static kind => Community.GetCachedPosts(kind).Count));
            }

            var (name, hearts, before) = Look(friends[0].Name);
            // This like must not count for the friend's next outfit.
            Outfits.Single(post => post.deviceId == friends[0].Name).isLike = true;
            RealCommunityServer.MoveIn(friends[0]);
            // The picture is now 31 pixels wide instead of 30, so its content differs and the
            // address compared below has to change.
            Assert.True(RealCommunityServer.Send(friends[0].Name, "with a hat", new(31, 40)));
            RealCommunityServer.MoveIn(friends[2]);
            Start();
            Assert.Contains(friends[0].Name, ShowOutfits(2));
            Assert.False(Outfits.Single(post => post.deviceId == friends[0].Name).isLike);
            (var sameName, var sameHearts, hat) = Look(friends[0].Name);
            // A new outfit updates the friend's post: the name and the number of likes stay, while
            // the picture's address changes.
            Assert.Equal((name, hearts), (sameName, sameHearts));
            Assert.NotEqual(before, hat);
            // Without this wait, the last check of this test could pass just because the picture
            // had never been stored.
            RealCommunityServer.Until(() => Pictures.HasDiskCache(hat));
        }
        // This server starts with a new database, so none of the friends exist on it.
        using (new RealCommunityServer(neighbours: 120))
        {
            Start();
            Assert.DoesNotContain(Outfits, post => friends.Any(friend => friend.Name == post.deviceId));
            Assert.False(Pictures.HasDiskCache(hat));
        }
    }

    [Fact]
    public void Likes_for_a_post_and_its_home_survive_a_restart()
    {
        Outfits.Add(new() { postId = 7, deviceId = "friend", postPlayerType = EPostPlayerType.OtherPost });
        Community.AddOtherPostList([.. Outfits]);
        Community.LikePost(7, EPostPlayerType.OtherPost, isLike: true);
        Community.LikeHome(7, isLike: true);
        ArchiveManager.Instance!.Finish();
        // Reading the saved bytes back into the model simulates the restart. The likes must come
        // from the archive, not from the objects changed above.
        Community.FromBytes(Community.ReadBinaryBytes(exists: true)!);
        Assert.True(Assert.Single(Outfits) is { isLike: true, likeNum: 1, isLikeHome: true });
    }

    [Theory]
    [InlineData(3)]
    [InlineData(20)]
    public void Outfits_of_friends_come_first_and_only_once_on_the_phone_and_the_town_map(int friends)
    {
        // Friends come first, then neighbours up to 100 posts. A single batch of 10 has room for 3
        // friends, but 20 friends need two batches, so the order must also hold from one batch to
        // the next.
        using var town = new FakeCommunityServer { Answer = List(friends, 100) };
        NetworkSettings.Instance.communityUrl = town.Address;
        SimulateGameStart();
        for (var look = 0; look < 8; look++)
        {
            for (var batch = 1; batch <= 3; batch++)
            {
                Game.GetSystem<CommunitySystem>().GetPostReq(10);
                // The events are not cleared between looks, so the expected count runs on: in look
                // 2, batch 1 waits for event 2 * 3 + 1 = 7. The equality also requires that a
                // simulated start adds no event.
                RealCommunityServer.Until(() => events.Count == look * 3 + batch);
                // Let the server return the same friends, but different neighbours.
                town.Answer = List(friends, 50);
                SimulateGameStart();
            }
            var seen = Community.GetPostList(EPostPlayerType.OtherPost).Where(static post => post.postType == EPostType.DressPost).ToArray();
            Assert.All(seen.Take(friends), static post => Assert.True(IsByRealPlayer(post)));
            Assert.DoesNotContain(seen.Skip(friends), IsByRealPlayer);

            // Among 13 outfits, there must be all 3 friends in the first case and nothing but
            // friends in the second, where 20 are available. Distinct lowers the count if a friend
            // appears twice.
            Assert.Equal(Math.Min(friends, 13), ShowOutfits(13).Distinct().Count(static name => !CommunityContract.IsNeighbour(name)));
            Community.ClearOtherPostDic();
        }
    }

    [Theory]
    [InlineData(60, 40)]
    [InlineData(200, 40)]
    [InlineData(30, 3)]
    [InlineData(200, 3)]
    public void Posts_of_players_who_left_the_server_are_removed_at_the_next_start(int before, int after)
    {
        using var town = new FakeCommunityServer { PostListAnswer = size => List(before, size) };
        NetworkSettings.Instance.communityUrl = town.Address;
        SimulateGameStart();
        town.PostListAnswer = size => List(after, size);
        SimulateGameStart();
        var names = Enumerable.Range(0, after).Select(static player => $"{player}");
        // Nobody but the remaining players may be left in either cache. Which of 40 players are
        // listed can depend on the shuffle and the requested size, so presence is checked only for
        // 3. Each of them must then appear exactly once.
        Assert.Empty(Stock.Where(IsByRealPlayer).Select(static post => post.deviceId).Except(names));
        if (after == 3)
            Assert.Equal(names, Stock.Where(IsByRealPlayer).Select(static post => post.deviceId).Order());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Pictures_of_stored_posts_are_downloaded_after_the_server_answers_or_fails(bool isAnswered)
    {
        using var town = new FakeCommunityServer { Answer = isAnswered ? List(0, 30) : FakeCommunityServer.Half };
        NetworkSettings.Instance.communityUrl = town.Address;
        // Makes the fake server the known one, so that this start doesn't count as a move to
        // another server.
        CommunityAccount.RememberServer();
        var pictures = Enumerable.Range(0, 30).Select(static i => $"/media/{i}").ToArray();
        Outfits.AddRange(pictures.Select(static picture => new PostInfo { deviceId = "neighbour-" + picture, postTexUrl = picture }));
        var asked = new List<string>();
        // Records the address and returns null, so no download begins. Dispose puts the real hook
        // back.
        ImageCacheSystem.Ask = (picture, _) =>
        {
            asked.Add(picture);
            return null;
        };
        var run = new PostCacheSystem();
        run.FirstPreLoadPost();
        // The request has begun, but the game hasn't been stepped, so no picture may be asked for
        // yet. Afterwards, all 30 must be asked for in the order of the cache, whether the answer
        // was good or broken.
        Assert.Empty(asked);
        RealCommunityServer.Until(() => !run.IsRequesting);
        Assert.Equal(pictures, asked);
    }

    [Fact]
    public void Posts_are_removed_after_four_views_except_the_last_20_of_real_players()
    {
        Reachability.IsOfflineSimulated = true;
        // Each post has been shown three times, so showing all 31 once more is the fourth view.
        // The neighbour and players 0 to 9 disappear, while players 10 to 29 stay as the last 20
        // real ones. Being offline keeps new posts from filling the gaps.
        Outfits.AddRange(((string[])["neighbour-1", .. Enumerable.Range(0, 30).Select(static i => $"{i}")])
            .Select(static name => new PostInfo { deviceId = name, showNum = 3 }));
        ShowOutfits(31);
        Assert.Equal(Enumerable.Range(10, 20).Select(static i => $"{i}"), Stock.Select(static post => post.deviceId));
    }

    /// <summary>
    /// Upper case, the default port 443 and the encoded spelling of an international host make no
    /// difference. Another port, an added path or http instead of https means another server.
    /// </summary>
    [Theory]
    [InlineData("https://town.example.org", true)]
    [InlineData("https://TOWN.example.org:443", true)]
    [InlineData("https://town.example.org:444", false)]
    [InlineData("https://town.example.org/north", false)]
    [InlineData("http://town.example.org", false)]
    [InlineData("https://xn--bcherstadt-9db.example", true, "https://Bücherstadt.example")]
    public void Community_server_is_recognized_however_its_address_is_spelled(string address, bool isSame, string before = "https://Town.example.org")
    {
        NetworkSettings.Instance.communityUrl = before;
        // Read while the first address is set. Later, name and key must both be the same on the
        // same server and both differ on another one, as all three results are compared with the
        // same isSame.
        var (name, key) = (CommunityAccount.Name, CommunityAccount.Key);
        CommunityAccount.RememberServer();
        NetworkSettings.Instance.communityUrl = address;
        Assert.Equal((isSame, isSame, isSame), (CommunityAccount.IsServerUnchanged, CommunityAccount.Name == name, CommunityAccount.Key == key));
    }

    [Fact]
    public void Home_and_outfit_missing_on_the_server_are_uploaded_again_at_the_next_start()
    {
        foreach (var picture in (string[])[Screenshots.Home, Screenshots.Outfit])
            Screenshots.Save(new(60, 60), picture);
        Game.GetSystem<GameSystem>().Page = P001Main.Description;
        (string Name, string Key) player;
        string home;
        using (new RealCommunityServer())
        {
            RealCommunityServer.MoveIn();
            player = (CommunityAccount.Name, CommunityAccount.Key);
            ComeHome();
            home = Visit(player.Name)!.decorationData;
            Assert.Equal((false, false), Lost());

            // Puts other content on the server under the player's own account. The server then has
            // a home and an outfit, but not the latest ones, and that must count as lost, too.
            Assert.True(RealCommunityServer.Send(player.Name, "a week ago", new(30, 40)));
            Assert.Equal((true, true), Lost());
            ComeHome();
            // Compared room by room after decrypting, so the test doesn't depend on how the same
            // rooms are packed.
            Assert.Equal(Rooms(home), Rooms(Visit(player.Name)!.decorationData));
            Assert.Equal((false, false), Lost());
        }
        using (new RealCommunityServer())
        {
            Assert.Null(Visit(player.Name));
            RealCommunityServer.MoveIn();
            // The name isn't on this server yet, but even so, another account can't take it. Only
            // the player's own key brings the home back.
            Assert.False(RealCommunityServer.Send(player.Name, "a thief's", new(30, 40)));
            RealCommunityServer.MoveIn(player);
            Assert.Equal((true, true), Lost());
            ComeHome();
            var back = Visit(player.Name)!;
            Assert.Equal(Rooms(home), Rooms(back.decorationData));
            Assert.NotEmpty(back.dressingData);
        }

        // Returns whether the player's home and outfit are missing on the server.
        static (bool Home, bool Outfit) Lost()
        {
            // NeedsUpload is static, so what this new upload system finds out can be read below
            // without keeping the system.
            var hasLooked = false;
            new CommunityUploadSystem().CheckForLostData(() => hasLooked = true);
            RealCommunityServer.Until(() => hasLooked);
            return (CommunityUploadSystem.NeedsUpload(Screenshots.Home), CommunityUploadSystem.NeedsUpload(Screenshots.Outfit));
        }

        static void ComeHome()
        {
            Game.SendCommand(new UploadMissingDataCommand());
            RealCommunityServer.Until(static () => !CommunityUploadSystem.NeedsUpload(Screenshots.Home)
                && !CommunityUploadSystem.NeedsUpload(Screenshots.Outfit));
        }

        static WebGameData? Visit(string name)
        {
            // An unknown player also gets an answer, but one with null data. Therefore, the wait
            // is for the answer and not for its data.
            ResponseOnlyOnePlayerData? answer = null;
            Server.GetSpecialPlayerData(name, "", "", (_, heard) => answer = heard);
            RealCommunityServer.Until(() => answer != null);
            return answer!.data;
        }

        static IEnumerable<string> Rooms(string packed) =>
            Game.GetSystem<WebDataSystem>().DecryptGameData(packed)!
                .OrderBy(static room => room.Key).Select(static room => $"{room.Key} {Convert.ToHexString(room.Value)}");
    }

    /// <summary>
    /// The answers range from nothing at all to a post whose number isn't one. Each must be
    /// reported as a failure, not as an empty success that replaces the stored post.
    /// </summary>
    [Theory]
    [InlineData(FakeCommunityServer.Half)]
    [InlineData(FakeCommunityServer.Elsewhere)]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("""{"data":null}""")]
    [InlineData("""{"data":[{"postId":"x"}]}""")]
    [InlineData("""{"data":[null]}""")]
    public void Stored_posts_are_kept_if_the_server_fails_and_the_next_request_tries_again(string answer)
    {
        using var town = new FakeCommunityServer { Answer = answer };
        NetworkSettings.Instance.communityUrl = town.Address;
        Community.GetCachedPosts(EPostType.DressPost).Add(new() { postId = 7 });
        Game.GetSystem<CommunitySystem>().GetPostReq(10);
        RealCommunityServer.Until(() => events.Count > 0);
        Assert.Equal(["none"], events);
        Assert.Equal(7, Assert.Single(Community.GetCachedPosts(EPostType.DressPost)).postId);
        // A redirect must end the request instead of leading the game to another address.
        Assert.DoesNotContain("/elsewhere", town.RequestedPaths);

        // The server sends 100 posts although 10 are requested, and only 10 may be reported. Their
        // pictures point to a local file, and such an address must not reach the cache.
        var posts = Enumerable.Range(0, 100)
            .Select(static i => new WebPostData { postId = i, deviceId = $"{i}", dressingScreenshot = "file:///own.png" });
        town.Answer = CommunityContract.Write(new ResponsePostsData { data = [.. posts] });
        Game.GetSystem<CommunitySystem>().GetPostReq(10);
        RealCommunityServer.Until(() => events.Count > 1);
        Assert.Equal(["none", "10 posts"], events);
        Assert.DoesNotContain(Community.GetCachedPosts(EPostType.DressPost), static post => post.postTexUrl?.Length > 0);
    }

    [Fact]
    public void Newest_change_saved_during_an_upload_is_uploaded_next_and_kept_if_that_fails()
    {
        // Holds the text of each upload and the callback that answers it. As the test decides when
        // an upload ends, it can save again while one is still under way.
        var (mail, sent, answers) = (Game.GetSystem<CommunityUploadSystem>(), new List<string>(), new List<Action<bool, string>>());
        Directory.CreateDirectory(Path.GetDirectoryName(Screenshots.GetPath(Screenshots.Home))!);
        File.WriteAllText(Screenshots.GetPath(Screenshots.Home), "");
        Save("first");
        RealCommunityServer.Until(() => sent.Count == 1);
        Save("second");
        Stage.Step(.02);
        // Takes the place of "second", which still waits behind the unanswered first upload. Once
        // that one succeeds, only "third" may be sent.
        Save("third");
        answers[0](true, "");
        RealCommunityServer.Until(() => sent.Count == 2);
        Assert.Equal(["first", "third"], sent);
        Assert.True(mail.IsUploading(Screenshots.Home));
        // The failure leaves the change marked for uploading, but the system is free for another
        // attempt.
        answers[1](false, "");
        Assert.Equal((true, false), (CommunityUploadSystem.NeedsUpload(Screenshots.Home), mail.IsUploading(Screenshots.Home)));
        File.Delete(Screenshots.GetPath(Screenshots.Home));

        void Save(string home) => Coroutines.Run(mail.Send(Screenshots.Home, [() => home], (texts, hear) =>
        {
            sent.Add(texts[0]);
            answers.Add(hear);
        }, null));
    }

    [Theory]
    [InlineData("the request was canceled or timed out")]
    [InlineData("403 (Forbidden)")]
    public void Upload_can_be_repeated_after_any_error(string problem)
    {
        var mail = new CommunityUploadSystem();
        var isSent = false;
        Coroutines.Run(mail.Send(Screenshots.Home, [static () => ""], (_, hear) =>
        {
            isSent = true;
            // Answers before the send callback has returned, so the system must also cope with an
            // error that arrives at once.
            hear(false, problem);
        }, null));
        RealCommunityServer.Until(() => isSent);
        Assert.False(mail.IsUploading(Screenshots.Home));
    }

    /// <summary>
    /// An empty body counts as stored, just like JSON. The web page begins with a line break, so a
    /// look at the very first character wouldn't recognize it.
    /// </summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("{\"code\":0}", true)]
    [InlineData("\n<html>Please log in</html>", false)]
    public void Upload_counts_as_stored_unless_the_answer_is_a_web_page(string answer, bool isStored)
    {
        using var town = new FakeCommunityServer { Answer = answer };
        NetworkSettings.Instance.communityUrl = town.Address;
        bool? heard = null;
        Server.UploadCasoletData("", "", "", (isTaken, _) => heard = isTaken);
        RealCommunityServer.Until(() => heard != null);
        Assert.Equal(isStored, heard);
    }

    [Fact]
    public void Request_for_posts_fails_immediately_without_a_network()
    {
        Reachability.IsOfflineSimulated = true;
        // There is no Until here: the failure must be reported before GetPostReq returns.
        Game.GetSystem<CommunitySystem>().GetPostReq(10);
        Assert.Equal(["none"], events);
    }

    [Theory]
    [InlineData("/media/0123456789abcdef", true)]
    [InlineData("/media/", false)]
    [InlineData("/media/../api/getRandomPostList", false)]
    [InlineData("/media/a?b", false)]
    [InlineData("https://elsewhere.invalid/media/a", false)]
    [InlineData("@elsewhere.invalid/media/a", false)]
    public void Pictures_are_downloaded_only_from_the_community_server(string address, bool isAsked)
    {
        using var request = Widgets.ImageCacheSystem.Ask(address, 1);
        Assert.Equal(isAsked, request != null);
    }

    [Fact]
    public void Own_posts_are_limited_in_number_and_each_can_get_its_maximum_of_likes()
    {
        var pictures = Directory.CreateDirectory(Screenshots.GetPath("")).FullName;
        var before = Directory.GetFiles(pictures);
        while (!Community.IsPostFull)
        {
            var id = Community.CreatePostId();
            // Each post gets an empty picture file, which must disappear again when the post is
            // deleted.
            File.WriteAllText(Path.Combine(pictures, $"{id}.png"), "");
            Game.SendCommand(new AddMyPostCommand(EPostType.DecorPost, $"{id}.png", id, 2));
        }
        var mine = Community.GetPostList(EPostPlayerType.MyPost);
        Assert.Equal(mine.Count, mine.Select(static post => post.postId).Distinct().Count());
        // Exceeds any limit, so each post must reach its own maximum, which has to be above zero.
        Community.RefreshLikeNum(int.MaxValue);
        Assert.All(mine, static post => Assert.True(post.likeNum >= post.likeMaxNum && post.likeMaxNum > 0));
        // The loop ends only because each deletion also shortens this list, so it must be the
        // model's own list and not a copy.
        while (mine.Count > 0)
            Game.GetSystem<CommunitySystem>().DeletePost(mine[0].postId);
        Assert.False(Community.IsPostFull);
        Assert.Equal(before, Directory.GetFiles(pictures));
    }

    static bool IsByRealPlayer(PostInfo post) => !CommunityContract.IsNeighbour(post.deviceId);

    /// <summary>Takes outfits from the cache, as the town map does, and returns the names of their players.</summary>
    static string?[] ShowOutfits(int count)
    {
        // Being shown counts as a view, so calling this can also remove posts from the cache.
        List<PostInfo>? shown = null;
        Coroutines.Run(Game.GetSystem<PostCacheSystem>().GetPostInfos(EPostType.DressPost, count, (posts, _) => shown = posts));
        RealCommunityServer.Until(() => shown != null);
        return [.. shown!.Select(static post => post.deviceId)];
    }

    static void Start()
    {
        // The server caches its lists for up to a second.
        Thread.Sleep(1100);
        SimulateGameStart();
    }

    /// <summary>Simulates a start of the game, which requests posts.</summary>
    static void SimulateGameStart()
    {
        // A new instance starts without the state of the previous one, while the cached posts live
        // on in the model. That is what makes this a restart.
        var run = new PostCacheSystem();
        run.FirstPreLoadPost();
        RealCommunityServer.Until(() => !run.IsRequesting);
    }

    /// <summary>Returns posts in the server's format: first real players, then computer-controlled neighbours.</summary>
    /// <param name="players">Number of real players.</param>
    /// <param name="size">Maximum number of posts.</param>
    static string List(int players, int size)
    {
        // List(3, 100) gives 3 players and 97 neighbours, whereas List(60, 50) gives 50 random
        // players and no neighbours, because each group is shuffled by itself before the cut.
        return CommunityContract.Write(new ResponsePostsData { data = [.. Some(players, "").Concat(Some(120, "neighbour-")).Take(size)] });

        static WebPostData[] Some(int count, string kind)
        {
            // The length of the prefix keeps the numbers of the two groups apart: player 3 gets
            // post 3, and neighbour 3 gets post 10 * 1000 + 3 = 10003.
            var people = Enumerable.Range(0, count)
                .Select(i => new WebPostData { postId = kind.Length * 1000 + i, deviceId = $"{kind}{i}" }).ToArray();
            Random.Shared.Shuffle(people);
            return people;
        }
    }

    static (string Name, string Key) AddPlayer(string content, Vector2Int pictureSize)
    {
        // The new account stays active afterwards, so a caller who needs another one must call
        // MoveIn again.
        RealCommunityServer.MoveIn();
        Assert.True(RealCommunityServer.Send(CommunityAccount.Name, content, pictureSize));
        return (CommunityAccount.Name, CommunityAccount.Key);
    }

    static (string? Name, int Hearts, string Picture) Look(string friend)
    {
        // Single throws if the friend's outfit is missing or cached twice, so each look also
        // checks for duplicates.
        var post = Outfits.Single(post => post.deviceId == friend);
        return (post.playerName, post.likeNum, post.postTexUrl!);
    }
}
