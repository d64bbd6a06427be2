using System.Collections;
using Casolet.Config;
using Casolet.Engine;
using Casolet.Widgets;

namespace Casolet.Community;

/// <summary>
/// Cache for other people's posts and their pictures, so that the player doesn't have to wait for the server. A post is usually removed after it was
/// shown four times.
/// </summary>
public sealed class PostCacheSystem : AbstractSystem
{
    const int MaxOutfitPosts = 50, FullStockCount = 100, LowStockCount = 25;

    /// <summary>Minimum number of posts to request when the game starts.</summary>
    const int MinPostsAtStart = 30;

    /// <summary>How often a request for missing posts is repeated, and how often a post is shown before it is removed from the cache.</summary>
    const int MaxRequestRetries = 2, MaxViewsPerPost = 4;

    /// <summary>Posts of at least this many real players stay in the cache. The neighbours, who are characters of the game, don't count.</summary>
    const int MinKeptPlayers = 20;

    /// <summary>Version of the method that crops pictures. If it changes, all cached pictures are downloaded again.</summary>
    const int ImageCropVersion = 2;
    const string CropVersionSetting = "ImageCacheCut";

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
        // Remove posts that the player has seen often enough, unless there is a reason to keep them, for example a like.
        foreach (var post in Stock.ToArray())
            if (ShouldRemove(post))
                Model.GetCachedPosts(post.postType).Remove(post);
        if (!IsRequesting)
            GetPostReq(Math.Max(FullStockCount - Stock.Count(), MinPostsAtStart));
    }

    /// <summary>Requests more posts from the server if only a few are left.</summary>
    public void CheckPostQueue()
    {
        if (IsRequesting
            || Model.GetCachedPosts(EPostType.DressPost).Count >= LowStockCount && Model.GetCachedPosts(EPostType.DecorPost).Count >= LowStockCount)
            return;
        if (FullStockCount - Stock.Count() is var size and > 0)
            GetPostReq(size);
    }

    /// <summary>
    /// Requests posts from the server, and adds up to <paramref name="size"/> of them to the cache. If the cache is full, they replace others. Always
    /// requests the longest possible list, because the list also shows which players have left the server.
    /// </summary>
    public void GetPostReq(int size)
    {
        IsRequesting = true;
        this.GetSystem<SocialServiceSystem>().GetRandomPostList(
            CommunityContract.MaxPosts, (isAnswered, reply) => OnGetPostResp(isAnswered, reply, size));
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
            batch.Add(TakeNextPost(postType != EPostType.None ? postType : Random.Shared.Next(100) < homes ? EPostType.DecorPost : EPostType.DressPost));
        callback(batch, true);
        Model.Save();
        CheckPostQueue();
    }

    IEnumerable<PostInfo> Stock => Model.Stock;

    static bool IsRealPlayerPost(PostInfo post) => !CommunityContract.IsNeighbour(post.deviceId);

    bool ShouldRemove(PostInfo post) => post.showNum >= MaxViewsPerPost && !ShouldKeep(post);

    bool ShouldKeep(PostInfo post) =>
        Model.ShouldKeepBecauseLiked(post)
            || IsRealPlayerPost(post) && Stock.Count(other => other != post && IsRealPlayerPost(other)) < MinKeptPlayers;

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

    void OnGetPostResp(bool isAnswered, ResponsePostsData? reply, int size)
    {
        if (isAnswered && reply!.data.Count > 0)
        {
            var people = reply.data.DistinctBy(static person => person.deviceId).ToList();
            RemoveMissingPlayers(people);
            ClearOutdatedImages();
            AddToCachedPosts(people[..Math.Min(size, people.Count)]);
            Model.Save();
        }
        PreloadImages();
        IsRequesting = false;
    }

    /// <summary>Adds posts to the cache, so that new posts of real players are shown first.</summary>
    void AddToCachedPosts(List<WebPostData> posts)
    {
        var players = posts.FindAll(static person => !CommunityContract.IsNeighbour(person.deviceId));
        var neighbours = posts.FindAll(static person => CommunityContract.IsNeighbour(person.deviceId));
        var named = players.Select(static player => player.deviceId).ToHashSet();
        var waiting = Stock.Select(static post => post.deviceId).ToHashSet();
        // Include posts that are no longer in the cache but still visible on the in-game phone, so that they keep their likes.
        var known = Stock.Concat(Model.GetPostList(EPostPlayerType.OtherPost))
            .DistinctBy(static post => post.deviceId ?? "").ToDictionary(static post => post.deviceId ?? "");
        // The town map shows only players with an outfit post. If there are few players, include all of them.
        var areDressed = neighbours.Count > 0 && players.Count < LowStockCount;

        foreach (var player in players)
        {
            var old = known.GetValueOrDefault(player.deviceId);
            var before = old?.postTexUrl;
            if (areDressed && old != null)
                ConvertToOutfit(old);
            var post = PostOf(player, areDressed ? EPostType.DressPost : GetNextPostType());
            var stock = Model.GetCachedPosts(post.postType);
            if (post.postTexUrl != before)
            {
                stock.Remove(post);
                stock.Insert(0, post);
            }
            // The player has already seen this post. Show it last.
            else if (!waiting.Contains(player.deviceId))
                stock.Add(post);
        }
        RemoveSurplusPosts(neighbours.Count(neighbour => !waiting.Contains(neighbour.deviceId)), named);
        foreach (var neighbour in neighbours)
        {
            var post = PostOf(neighbour, GetNextPostType());
            if (!waiting.Contains(neighbour.deviceId))
                Model.GetCachedPosts(post.postType).Add(post);
        }
        AssignDisplayNames();

        PostInfo PostOf(WebPostData person, EPostType kind)
        {
            if (!known.TryGetValue(person.deviceId, out var post))
                post = Make(person, kind);
            // Reset the number of views, because posts with many views are removed.
            else if (!waiting.Contains(person.deviceId) && !CommunityModel.IsLiked(post))
                post.showNum = 0;
            var picture = post.postType == EPostType.DressPost ? person.dressingScreenshot : person.decorationScreenshot;
            // Don't trust the server: the path must not lead to a file on this computer.
            if (!CommunityAccount.IsMediaPath(picture))
                picture = "";
            // Treat a post with a new picture as a new post: the player hasn't seen or liked it yet.
            if (picture != post.postTexUrl)
                (post.isLike, post.showNum) = (false, 0);
            (post.postId, post.postTexUrl) = (person.postId, picture);
            post.likeNum = CommunitySettings.RandomBetween("10012", "10013", CommunitySettings.CreateRandom(person.deviceId)) + (post.isLike ? 1 : 0);
            return post;
        }
    }

    // Makes the post show the player's outfit instead of the home.
    void ConvertToOutfit(PostInfo post)
    {
        if (Model.GetCachedPosts(EPostType.DecorPost).Remove(post))
            Model.GetCachedPosts(EPostType.DressPost).Add(post);
        post.postType = EPostType.DressPost;
    }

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

    /// <summary>
    /// Gives the author of each post a unique name. The players are named in a fixed order, so that a player has the same name for everyone.
    /// </summary>
    void AssignDisplayNames()
    {
        var taken = new HashSet<string> { "" };
        var people = Stock.ToLookup(static post => post.deviceId ?? "");
        var players = people.Select(static posts => posts.Key).Where(static name => !CommunityContract.IsNeighbour(name));
        foreach (var player in players.Union([CommunityAccount.Name]).Order(StringComparer.Ordinal))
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

    // Makes space for new posts. Posts by the players in "named" are removed last.
    void RemoveSurplusPosts(int count, HashSet<string> named)
    {
        for (var over = Stock.Count() + count - FullStockCount; over > 0; over--)
        {
            var longer = Model.GetCachedPosts(EPostType.DressPost).Count > Model.GetCachedPosts(EPostType.DecorPost).Count
                ? EPostType.DressPost
                : EPostType.DecorPost;
            var stock = Model.GetCachedPosts(longer);
            var last = stock.FindLastIndex(post => !named.Contains(post.deviceId ?? "") && !ShouldKeep(post));
            if (stock.Count > 0)
                stock.RemoveAt(last < 0 ? stock.Count - 1 : last);
        }
    }

    // Returns the type with fewer posts, so that there are about as many outfits as homes.
    EPostType GetNextPostType()
    {
        var (outfits, homes) = (Model.GetCachedPosts(EPostType.DressPost).Count, Model.GetCachedPosts(EPostType.DecorPost).Count);
        return outfits < MaxOutfitPosts && outfits <= homes ? EPostType.DressPost : EPostType.DecorPost;
    }

    static PostInfo Make(WebPostData person, EPostType kind) => new()
    {
        deviceId = person.deviceId,
        accountId = person.accountId,
        postType = kind,
        postPlayerType = EPostPlayerType.OtherPost,
    };

    // Downloads missing pictures. Called after the list of posts has arrived, because the downloads could slow down that request.
    void PreloadImages()
    {
        foreach (var post in Stock)
            if (post.postTexUrl is { Length: > 0 } picture && !Pictures.HasDiskCache(picture))
                Pictures.LoadImage(picture);
    }

    // Deletes the cached pictures if this version of the game crops pictures differently. Called only after the server has answered,
    // because the old pictures are still needed without a connection.
    void ClearOutdatedImages()
    {
        var files = this.GetModel<ImageCacheModel>();
        if (!files.IsDiskCacheLoaded || KeyValueSettings.Get(CropVersionSetting, 0) == ImageCropVersion)
            return;
        files.ClearDiskCache();
        KeyValueSettings.Set(CropVersionSetting, ImageCropVersion);
    }
}

/// <summary>Starts to download other people's posts in the background. Sent when the main page has loaded.</summary>
public sealed class PreDownloadPostCommand : Command
{
    protected override void OnExecute() => this.GetSystem<PostCacheSystem>().FirstPreLoadPost();
}
