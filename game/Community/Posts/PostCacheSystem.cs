using System.Collections;
using Casolet.Config;
using Casolet.Engine;
using Casolet.Widgets;

namespace Casolet.Community;

/// <summary>
/// Keeps posts of others in stock, with their pictures, so that nobody waits for the server. Each is shown up to four times; while
/// players are few, theirs stay.
/// </summary>
public sealed class PostCacheSystem : AbstractSystem
{
    const int MostOutfits = 50, FullStock = 100, LowStock = 25;

    /// <summary>So many are new at each start.</summary>
    const int Fresh = 30;

    /// <summary>How often one waits for new posts, and how often a post is shown.</summary>
    const int MostWaits = 2, MostShowings = 4;

    /// <summary>So many players stay, however often they were shown: friends are met each time.</summary>
    const int FewPlayers = 20;

    /// <summary>Earlier versions cut pictures in another way: another number here fetches all of them anew, once.</summary>
    const int PictureCut = 1;
    const string CutSetting = "ImageCacheCut";

    bool hasBegun;

    /// <summary>A developer's switch.</summary>
    public bool OnlyShowPlayer { get; set; }

    /// <summary>New posts are on their way.</summary>
    internal bool IsAsking { get; private set; }

    CommunityModel Posts => this.GetModel<CommunityModel>();

    ImageCacheSystem Pictures => this.GetSystem<ImageCacheSystem>();

    /// <summary>Fetches some new posts, once in a run, and then the pictures of all that are in stock.</summary>
    public void FirstPreLoadPost()
    {
        if (hasBegun)
            return;
        hasBegun = true;
        if (!TownAddress.IsKnown)
            Posts.ForgetOthers();
        TownAddress.SettleDown();
        // Some came back on the phone with a heart, and earlier versions kept all that had one.
        foreach (var post in Stock.ToArray())
            if (HasToLeave(post))
                Posts.StockOf(post.postType).Remove(post);
        if (!IsAsking)
            GetPostReq(Math.Max(FullStock - Stock.Count(), Fresh));
    }

    /// <summary>Asks for more when few are left.</summary>
    public void CheckPostQueue()
    {
        if (IsAsking || Posts.StockOf(EPostType.DressPost).Count >= LowStock && Posts.StockOf(EPostType.DecorPost).Count >= LowStock)
            return;
        if (FullStock - Stock.Count() is var size and > 0)
            GetPostReq(size);
    }

    /// <summary>Takes in so many. All whom a list can hold are asked for: it also tells who has left.</summary>
    public void GetPostReq(int size)
    {
        IsAsking = true;
        this.GetSystem<SocialServiceSystem>().GetRandomPostList(
            CommunityContract.MostPosts, (isAnswered, reply) => OnGetPostResp(isAnswered, reply, size));
    }

    /// <param name="callback">Gets so many posts, and whether there were enough.</param>
    public IEnumerator GetPostInfos(EPostType postType, int postNum, Action<List<PostInfo>?, bool> callback, int requestTimes = 0)
    {
        var half = postType == EPostType.None ? (postNum + 1) / 2 : postNum;
        EPostType[] needed = postType == EPostType.None ? [EPostType.DressPost, EPostType.DecorPost] : [postType];
        for (; Array.Exists(needed, type => Posts.StockOf(type).Count < half); requestTimes++)
        {
            if (requestTimes > MostWaits)
            {
                callback(null, false);
                yield break;
            }
            CheckPostQueue();
            // Without a network the answer is there already.
            if (IsAsking)
                yield return Wait.Until(() => !IsAsking);
        }
        // Not for each further batch on the phone: the same friends would come with all of them.
        if (postType == EPostType.DressPost || Posts.GetPostList(EPostPlayerType.OtherPost).Count == 0)
            BringPlayersForward();
        var homes = TownRules.Number("10006");
        var batch = new List<PostInfo>(Math.Max(postNum, 0));
        for (var i = 0; i < postNum; i++)
            batch.Add(HandOut(postType != EPostType.None ? postType : Random.Shared.Next(100) < homes ? EPostType.DecorPost : EPostType.DressPost));
        callback(batch, true);
        Posts.Save();
        CheckPostQueue();
    }

    IEnumerable<PostInfo> Stock => Posts.Stock;

    static bool IsPlayer(PostInfo post) => !CommunityContract.IsNeighbour(post.deviceId);

    bool HasToLeave(PostInfo post) => post.showNum >= MostShowings && !Stays(post);

    bool Stays(PostInfo post) => Posts.StaysForHeart(post) || IsPlayer(post) && Stock.Count(other => other != post && IsPlayer(other)) < FewPlayers;

    /// <summary>Before all neighbours, in the order in which they wait.</summary>
    void BringPlayersForward()
    {
        foreach (var kind in (EPostType[])[EPostType.DressPost, EPostType.DecorPost])
        {
            var stock = Posts.StockOf(kind);
            var players = stock.FindAll(IsPlayer);
            stock.RemoveAll(IsPlayer);
            stock.InsertRange(0, players);
        }
    }

    // The other kind serves where this one has run out.
    PostInfo HandOut(EPostType type)
    {
        var stock = Posts.StockOf(type);
        if (stock.Count == 0)
            stock = Posts.StockOf(type == EPostType.DecorPost ? EPostType.DressPost : EPostType.DecorPost);
        var post = stock[0];
        stock.RemoveAt(0);
        post.showNum++;
        if (!HasToLeave(post))
            stock.Add(post);
        return post;
    }

    void OnGetPostResp(bool isAnswered, ResponsePostsData? reply, int size)
    {
        if (isAnswered && reply!.data.Count > 0)
        {
            var people = reply.data.DistinctBy(static person => person.deviceId).ToList();
            ForgetMissing(people);
            RenewOldCuts();
            TakeIn(people[..Math.Min(size, people.Count)]);
            Posts.Save();
        }
        LoadPictures();
        IsAsking = false;
    }

    /// <summary>Players who are new, or have a new picture, come to the front. Neighbours wait behind.</summary>
    void TakeIn(List<WebPostData> people)
    {
        var players = people.FindAll(static person => !CommunityContract.IsNeighbour(person.deviceId));
        var neighbours = people.FindAll(static person => CommunityContract.IsNeighbour(person.deviceId));
        var named = players.Select(static player => player.deviceId).ToHashSet();
        var waiting = Stock.Select(static post => post.deviceId).ToHashSet();
        // Who is only on the phone any more comes back with the same hearts.
        var known = Stock.Concat(Posts.GetPostList(EPostPlayerType.OtherPost))
            .DistinctBy(static post => post.deviceId ?? "").ToDictionary(static post => post.deviceId ?? "");
        // An outfit shows a new hat, and who wears it may live in the town. Neighbours show enough homes beside a few players.
        var areDressed = neighbours.Count > 0 && players.Count < LowStock;

        foreach (var player in players)
        {
            var old = known.GetValueOrDefault(player.deviceId);
            var before = old?.postTexUrl;
            if (areDressed && old != null)
                ShowOutfit(old);
            var post = PostOf(player, areDressed ? EPostType.DressPost : NextKind());
            var stock = Posts.StockOf(post.postType);
            if (post.postTexUrl != before)
            {
                stock.Remove(post);
                stock.Insert(0, post);
            }
            // It has just been seen on the phone, and comes back behind the others.
            else if (!waiting.Contains(player.deviceId))
                stock.Add(post);
        }
        MakeRoomFor(neighbours.Count(neighbour => !waiting.Contains(neighbour.deviceId)), named);
        foreach (var neighbour in neighbours)
        {
            var post = PostOf(neighbour, NextKind());
            if (!waiting.Contains(neighbour.deviceId))
                Posts.StockOf(post.postType).Add(post);
        }
        GiveNames();

        PostInfo PostOf(WebPostData person, EPostType kind)
        {
            if (!known.TryGetValue(person.deviceId, out var post))
                post = Make(person, kind);
            // A heart doesn't bring it more showings: it leaves at the next start.
            else if (!waiting.Contains(person.deviceId) && !CommunityModel.HasHeart(post))
                post.showNum = 0;
            var picture = post.postType == EPostType.DressPost ? person.dressingScreenshot : person.decorationScreenshot;
            // Whoever keeps the town names no files of this computer.
            if (!TownAddress.IsMedia(picture))
                picture = "";
            // A new picture can get a heart again.
            if (picture != post.postTexUrl)
                (post.isLike, post.showNum) = (false, 0);
            (post.postId, post.postTexUrl) = (person.postId, picture);
            post.likeNum = TownRules.Between("10012", "10013", TownRules.DiceOf(person.deviceId)) + (post.isLike ? 1 : 0);
            return post;
        }
    }

    // Who came while the town was larger may have shown a home until now.
    void ShowOutfit(PostInfo post)
    {
        if (Posts.StockOf(EPostType.DecorPost).Remove(post))
            Posts.StockOf(EPostType.DressPost).Add(post);
        post.postType = EPostType.DressPost;
    }

    /// <summary>A list that goes on to neighbours has named all players: whoever is missing has left the town.</summary>
    void ForgetMissing(List<WebPostData> people)
    {
        if (!people.Exists(static person => CommunityContract.IsNeighbour(person.deviceId)))
            return;
        var there = people.Select(static person => person.deviceId).ToHashSet();
        foreach (var post in Stock.Where(post => IsPlayer(post) && !there.Contains(post.deviceId ?? "")).ToArray())
        {
            Posts.StockOf(post.postType).Remove(post);
            Pictures.Forget(post.postTexUrl ?? "");
        }
    }

    /// <summary>
    /// Players throw for their names in an order that everybody knows, oneself among them: so each is called the same on every phone.
    /// Neighbours give way.
    /// </summary>
    void GiveNames()
    {
        var taken = new HashSet<string> { "" };
        var people = Stock.ToLookup(static post => post.deviceId ?? "");
        var players = people.Select(static posts => posts.Key).Where(static name => !CommunityContract.IsNeighbour(name));
        foreach (var player in players.Union([TownAddress.Name]).Order(StringComparer.Ordinal))
        {
            var name = this.SendQuery(new RandomNameQuery(player, taken));
            taken.Add(name);
            foreach (var post in people[player])
                post.playerName = name;
        }
        var neighbours = Stock.Where(static post => CommunityContract.IsNeighbour(post.deviceId)).ToList();
        var nameless = neighbours.FindAll(post => taken.Contains(post.playerName ?? ""));
        taken.UnionWith(neighbours.Select(static post => post.playerName ?? ""));
        foreach (var post in nameless)
            taken.Add(post.playerName = this.SendQuery(new RandomNameQuery(post.deviceId, taken)));
    }

    // Those that come last go first, of both kinds alike: mostly they have been seen. Players who were named just now go, and whoever
    // else stays, only when there are no others.
    void MakeRoomFor(int count, HashSet<string> named)
    {
        for (var over = Stock.Count() + count - FullStock; over > 0; over--)
        {
            var longer = Posts.StockOf(EPostType.DressPost).Count > Posts.StockOf(EPostType.DecorPost).Count
                ? EPostType.DressPost
                : EPostType.DecorPost;
            var stock = Posts.StockOf(longer);
            var last = stock.FindLastIndex(post => !named.Contains(post.deviceId ?? "") && !Stays(post));
            if (stock.Count > 0)
                stock.RemoveAt(last < 0 ? stock.Count - 1 : last);
        }
    }

    // That of which fewer are there: so also a small town has both.
    EPostType NextKind()
    {
        var (outfits, homes) = (Posts.StockOf(EPostType.DressPost).Count, Posts.StockOf(EPostType.DecorPost).Count);
        return outfits < MostOutfits && outfits <= homes ? EPostType.DressPost : EPostType.DecorPost;
    }

    static PostInfo Make(WebPostData person, EPostType kind) => new()
    {
        deviceId = person.deviceId,
        accountId = person.accountId,
        postType = kind,
        postPlayerType = EPostPlayerType.OtherPost,
    };

    // Only after the list, which would come too late beside them on a slow line.
    void LoadPictures()
    {
        foreach (var post in Stock)
            if (post.postTexUrl is { Length: > 0 } picture && !Pictures.HasDiskCache(picture))
                Pictures.LoadImage(picture);
    }

    // Not before the town has answered: without it one lives on the old ones.
    void RenewOldCuts()
    {
        var files = this.GetModel<ImageCacheModel>();
        if (!files.IsListed || KeyValueSettings.Get(CutSetting, 0) == PictureCut)
            return;
        files.ClearDiskCache();
        KeyValueSettings.Set(CutSetting, PictureCut);
    }
}

/// <summary>Home is there: now there is time to fetch what others post.</summary>
public sealed class PreDownloadPostCommand : Command
{
    protected override void OnExecute() => this.GetSystem<PostCacheSystem>().FirstPreLoadPost();
}
