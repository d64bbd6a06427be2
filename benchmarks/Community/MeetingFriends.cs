using System.Text;
using Casolet.Community;
using Casolet.Core;

namespace Casolet.Benchmarks.Community;

/// <summary>
/// Simulates 25 days with a real town server, and counts how often the game shows other players instead of built-in neighbours, on the phone and
/// in the town. The town grows from one other player to 300. Arguments set other sizes.
/// </summary>
sealed class MeetingFriends : IBenchmark
{
    const int Days = 25, VisitsPerDay = 4, PostsPerVisit = 30, Batch = 10, LikesPerDay = 8;

    static readonly int[] sizes = [1, 3, 10, 20, 30, 100, 300];

    static Architecture Game => Architecture.Current;

    static CommunityModel Community => Game.GetModel<CommunityModel>();

    static PostCacheSystem Stock => Game.GetSystem<PostCacheSystem>();

    static TownMapModel Town => Game.GetModel<TownMapModel>();

    public void Run(string[] arguments)
    {
        RunningGame.Start();
        Log.IsOn = false;
        WebClient.Companion = new Companion(Path.Combine(AppContext.BaseDirectory, "Casolet.Services.dll"), "beside",
            "--content", Path.Combine(Application.StreamingAssetsPath, "server"),
            "--community", Path.Combine(Application.PersistentDataPath, "town.db"));
        WebClient.Companion.Place.Wait();
        var players = 0;
        foreach (var size in arguments.Length > 0 ? [.. arguments.Select(int.Parse).Order()] : sizes)
        {
            for (; players < size; players++)
                AddPlayer();
            // Wait until the server updates its list of players, which it caches for a second.
            Thread.Sleep(1100);
            MoveIn();
            Community.DeletePostsOfOthers();
            Live(size);
        }
    }

    static void Live(int players)
    {
        var (firsts, standing, places, known) = (new List<int>(), new List<int>(), 0, 0);
        var (missed, twice, hearts) = (0, 0, new List<int>());
        var before = new HashSet<string?>();
        for (var day = 0; day < Days; day++)
        {
            StartGame();
            for (var look = 0; look < VisitsPerDay; look++)
            {
                var posts = LookAtPhone();
                var first = posts.FindIndex(IsByRealPlayer);
                if (first < 0)
                    missed++;
                else
                    firsts.Add(first + 1);
                twice += posts.Count - posts.Distinct().Count();
                if (look == 0)
                {
                    var free = posts.Where(static post => !post.isLike).Distinct().Take(LikesPerDay).ToList();
                    hearts.Add(free.Count);
                    foreach (var post in free)
                        Community.LikePost(post.postId, EPostPlayerType.OtherPost, isLike: true);
                }
                Community.ClearOtherPostDic();

                var people = VisitTown();
                var friends = people.Where(static npc => !CommunityContract.IsNeighbour(npc.deviceId)).Select(static npc => npc.deviceId).ToHashSet();
                standing.Add(friends.Count);
                places += people.Count;
                known += friends.Count(before.Contains);
                before = friends;
            }
        }
        var nearest = firsts.Count > 0 ? $"{firsts.Average():0.0}, at worst {firsts.Max()}" : "none";
        Console.WriteLine($"""
            {players} players: the first friend is post {nearest}; {missed} of {Days * VisitsPerDay} visits with {PostsPerVisit} posts show no friend
                {twice} posts appeared repeatedly in the same visit
                {hearts.Average():0.0} of {LikesPerDay} daily likes could be used in the first visit of the day, {hearts.Min()} at worst
                {standing.Average():0.0} friends are in the town, at least {standing.Min()}, among {(double)places / standing.Count:0.0} residents
                {known * 100 / Math.Max(standing.Sum(), 1)} % of them were there in the previous visit
            """);
    }

    static void StartGame()
    {
        var start = new PostCacheSystem();
        start.FirstPreLoadPost();
        Wait(() => !start.IsRequesting);
    }

    static List<PostInfo> LookAtPhone()
    {
        var posts = Community.GetPostList(EPostPlayerType.OtherPost);
        for (var seen = 0; seen < PostsPerVisit; seen += Batch)
        {
            Game.GetSystem<CommunitySystem>().GetPostReq(Batch);
            // Wait for the next posts: in the game, they arrive while the player still looks at the current ones.
            Wait(() => posts.Count > seen && !Stock.IsRequesting);
        }
        return [.. posts];
    }

    static IReadOnlyList<NpcSaveData> VisitTown()
    {
        Town.ClearNonTaskNpcData();
        var isFilled = false;
        Game.GetSystem<TownMapSystem>().InitNpcData(_ => isFilled = true);
        Wait(() => isFilled && !Stock.IsRequesting);
        return Town.GetNonTaskNpcDatas();
    }

    static bool IsByRealPlayer(PostInfo post) => !CommunityContract.IsNeighbour(post.deviceId);

    /// <summary>Uploads a home and an outfit. Other players only see a player who has both.</summary>
    static void AddPlayer()
    {
        MoveIn();
        var (server, answers) = (Game.GetSystem<HttpServerSystem>(), 0);
        var picture = Convert.ToBase64String(new Texture(3, 4).EncodePng());
        server.UploadCasoletData(CommunityAccount.Name, Pack("Room1"), picture, (_, _) => answers++);
        Wait(() => answers == 1);
        server.UploadDressUpsData(CommunityAccount.Name, Pack("PlayerDressUpModel"), picture, "", "", (_, _) => answers++);
        Wait(() => answers == 2);
    }

    static void MoveIn()
    {
        KeyValueSettings.Delete($"CommunityName:{CommunityAccount.Server}");
        KeyValueSettings.Delete($"CommunityKey:{CommunityAccount.Server}");
    }

    static string Pack(string piece) =>
        Game.GetSystem<WebDataSystem>().EncryptData(new Dictionary<string, byte[]> { [piece] = Encoding.UTF8.GetBytes(CommunityAccount.Name) });

    static void Wait(Func<bool> isDone)
    {
        for (; !isDone(); Thread.Sleep(1))
            Stage.Step(.02);
    }
}
