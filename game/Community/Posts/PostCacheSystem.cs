using Casolet.Config;
using Casolet.Widgets;

namespace Casolet.Community;

/// <summary>
/// Cache for other people's posts and their pictures, so that the player doesn't have to wait for the server. A post is usually removed after it was
/// shown four times.
/// </summary>
public sealed class PostCacheSystem : AbstractSystem
{
    const int MaxOutfitPosts = 50, FullStockCount = 100, LowStockCount = 25;

    /// <summary>How often a request for missing posts is repeated, and how often a post is shown before it is removed from the cache.</summary>
    const int MaxRequestRetries = 2, MaxViewsPerPost = 4;

    /// <summary>Posts of at least this many real players stay in the cache. The neighbours, who are characters of the game, don't count.</summary>
    const int MinKeptPlayers = 20;

    bool hasPreloaded;

    /// <summary>Whether to show only posts of real players. Set in the developer panel, but has no effect yet.</summary>
    public bool OnlyShowPlayer { get; set; }

    internal bool IsRequesting { get; private set; }

    CommunityModel Model => this.GetModel<CommunityModel>();

    ImageCacheSystem Pictures => this.GetSystem<ImageCacheSystem>();

    /// <summary>Requests new posts, and then downloads the pictures of all saved posts. Only the first call has an effect.</summary>
    public void FirstPreLoadPost()
    {
        if (hasPreloaded)
            return;
        hasPreloaded = true;
        if (!CommunityAccount.IsServerUnchanged)
            Model.DeletePostsOfOthers();
        CommunityAccount.RememberServer();
        if (!IsRequesting)
            GetPostReq();
    }

    /// <summary>Requests more posts from the server if only a few are left.</summary>
    public void CheckPostQueue()
    {
        if (!IsRequesting && Stock.Count() < FullStockCount
            && (Model.GetCachedPosts(EPostType.DressPost).Count < LowStockCount || Model.GetCachedPosts(EPostType.DecorPost).Count < LowStockCount))
            GetPostReq();
    }

    /// <summary>
    /// Requests posts from the server, and fills the cache with them. Always requests the longest possible list, because the list also shows which
    /// players have new pictures or have left the server.
    /// </summary>
    public void GetPostReq()
    {
        IsRequesting = true;
        this.GetSystem<SocialServiceSystem>().GetRandomPostList(CommunityContract.MaxPosts, OnGetPostResp);
    }

    /// <param name="callback">Receives the posts and true, or null and false if there aren't enough.</param>
    public IEnumerator GetPostInfos(EPostType postType, int postNum, Action<List<PostInfo>?, bool> callback, int requestTimes = 0)
    {
        var half = postType == EPostType.None ? (postNum + 1) / 2 : postNum;
        EPostType[] needed = postType == EPostType.None ? [EPostType.DressPost, EPostType.DecorPost] : [postType];
        for (; Array.Exists(needed, type => Model.GetCachedPosts(type).Count < half); requestTimes++)
        {
            if (requestTimes > MaxRequestRetries)
            {
                callback(null, false);
                yield break;
            }
            CheckPostQueue();
            // The request may already have failed, for example without a network connection.
            if (IsRequesting)
                yield return Wait.Until(() => !IsRequesting);
        }
        // The town map and the start of the post list show real players first.
        if (postType == EPostType.DressPost || Model.GetPostList(EPostPlayerType.OtherPost).Count == 0)
            MoveRealPlayerPostsToFront();
        var homes = CommunitySettings.Number("10006");
        var batch = new List<PostInfo>(Math.Max(postNum, 0));
        for (var i = 0; i < postNum; i++)
            batch.Add(TakeNextPost(postType != EPostType.None ? postType
                : Random.Shared.Next(100) < homes ? EPostType.DecorPost : EPostType.DressPost));
        callback(batch, true);
        Model.Save();
        CheckPostQueue();
    }

    IEnumerable<PostInfo> Stock => Model.Stock;

    static bool IsRealPlayerPost(PostInfo post) => !CommunityContract.IsNeighbour(post.deviceId);

    bool ShouldRemove(PostInfo post) => post.showNum >= MaxViewsPerPost
        && !(IsRealPlayerPost(post) && Stock.Count(other => other != post && IsRealPlayerPost(other)) < MinKeptPlayers);

    void MoveRealPlayerPostsToFront()
    {
        foreach (var kind in (EPostType[])[EPostType.DressPost, EPostType.DecorPost])
        {
            var stock = Model.GetCachedPosts(kind);
            var players = stock.FindAll(IsRealPlayerPost);
            stock.RemoveAll(IsRealPlayerPost);
            stock.InsertRange(0, players);
        }
    }

    // Returns the next post of this type, or of the other type if there is none.
    PostInfo TakeNextPost(EPostType type)
    {
        var stock = Model.GetCachedPosts(type);
        if (stock.Count == 0)
            stock = Model.GetCachedPosts(type == EPostType.DecorPost ? EPostType.DressPost : EPostType.DecorPost);
        var post = stock[0];
        stock.RemoveAt(0);
        post.showNum++;
        if (!ShouldRemove(post))
            stock.Add(post);
        return post;
    }

    void OnGetPostResp(bool isAnswered, ResponsePostsData? reply)
    {
        if (isAnswered && reply!.data.Count > 0)
        {
            RemoveMissingPlayers(reply.data);
            reply.data.ForEach(AddOrUpdate);
            Model.Save();
        }
        PreloadImages();
        IsRequesting = false;
    }

    /// <summary>Adds a person's post to the cache, or updates it. If the cache is full, new players replace neighbours.</summary>
    void AddOrUpdate(WebPostData person)
    {
        var post = Stock.FirstOrDefault(post => post.deviceId == person.deviceId);
        if (post == null)
        {
            if (Stock.Count() >= FullStockCount)
            {
                if (CommunityContract.IsNeighbour(person.deviceId)
                    || Stock.FirstOrDefault(static post => !IsRealPlayerPost(post)) is not { } neighbour)
                    return;
                Model.GetCachedPosts(neighbour.postType).Remove(neighbour);
            }
            post = Make(person);
            Model.GetCachedPosts(post.postType).Add(post);
        }
        var picture = post.postType == EPostType.DecorPost ? person.decorationScreenshot : person.dressingScreenshot;
        // Don't trust the server: the path must not lead to a file on this computer.
        if (!CommunityAccount.IsMediaPath(picture))
            picture = "";
        // The player hasn't seen or liked a new picture yet.
        if (picture != post.postTexUrl)
            post.isLike = false;
        (post.postId, post.postTexUrl) = (person.postId, picture);
    }

    PostInfo Make(WebPostData person) => new()
    {
        deviceId = person.deviceId,
        accountId = person.accountId,
        playerName = this.SendQuery(new RandomNameQuery()),
        likeNum = CommunitySettings.RandomBetween("10012", "10013"),
        postType = Model.GetCachedPosts(EPostType.DressPost).Count < MaxOutfitPosts ? EPostType.DressPost : EPostType.DecorPost,
        postPlayerType = EPostPlayerType.OtherPost,
    };

    /// <summary>Removes the posts of players who no longer exist on the server.</summary>
    /// <param name="people">The server's player list. If it lacks the game's own characters, it is incomplete and ignored.</param>
    void RemoveMissingPlayers(List<WebPostData> people)
    {
        if (!people.Exists(static person => CommunityContract.IsNeighbour(person.deviceId)))
            return;
        var there = people.Select(static person => person.deviceId).ToHashSet();
        foreach (var post in Stock.Where(post => IsRealPlayerPost(post) && !there.Contains(post.deviceId ?? "")).ToArray())
        {
            Model.GetCachedPosts(post.postType).Remove(post);
            Pictures.Forget(post.postTexUrl ?? "");
        }
    }

    // Downloads missing pictures. Called after the list of posts has arrived, because the downloads could slow down that request.
    void PreloadImages()
    {
        foreach (var post in Stock)
            if (post.postTexUrl is { Length: > 0 } picture && !Pictures.HasDiskCache(picture))
                Pictures.LoadImage(picture);
    }
}

/// <summary>Starts to download other people's posts in the background. Sent when the main page has loaded.</summary>
public sealed class PreDownloadPostCommand : Command
{
    protected override void OnExecute() => this.GetSystem<PostCacheSystem>().FirstPreLoadPost();
}
