using System.Collections;
using Casolet.Config;
using Casolet.Engine;
using Casolet.Widgets;

namespace Casolet.Community;

/// <summary>Keeps posts of others in stock, with their pictures, so that nobody waits for the server. Each is shown up to four times.</summary>
public sealed class PostCacheSystem : AbstractSystem
{
    const int MostOutfits = 50, FullStock = 100, LowStock = 25;

    /// <summary>So many are new at each start.</summary>
    const int Fresh = 30;

    /// <summary>How often one waits for new posts, and how often a post goes back into the stock.</summary>
    const int MostWaits = 2, MostReturns = 2;

    bool isAsking;
    bool hasLoadedPictures;

    /// <summary>A developer's switch.</summary>
    public bool OnlyShowPlayer { get; set; }

    CommunityModel Posts => this.GetModel<CommunityModel>();

    ImageCacheSystem Pictures => this.GetSystem<ImageCacheSystem>();

    /// <summary>Fetches the pictures of all posts in stock, once in a run, and some new posts.</summary>
    public void FirstPreLoadPost()
    {
        if (hasLoadedPictures)
            return;
        hasLoadedPictures = true;
        if (!TownAddress.IsKnown)
            Posts.ForgetOthers();
        TownAddress.SettleDown();
        foreach (var post in Stock)
            LoadPicture(post);
        if (!isAsking)
            GetPostReq(Math.Max(FullStock - Stock.Count(), Fresh));
    }

    /// <summary>Asks for more when few are left.</summary>
    public void CheckPostQueue()
    {
        if (isAsking || Posts.StockOf(EPostType.DressPost).Count >= LowStock && Posts.StockOf(EPostType.DecorPost).Count >= LowStock)
            return;
        if (FullStock - Stock.Count() is var size and > 0)
            GetPostReq(size);
    }

    public void GetPostReq(int size)
    {
        isAsking = true;
        this.GetSystem<SocialServiceSystem>().GetRandomPostList(size, OnGetPostResp);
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
            if (isAsking)
                yield return Wait.Until(() => !isAsking);
        }
        var homes = TownRules.Number("10006");
        var batch = new List<PostInfo>(Math.Max(postNum, 0));
        for (var i = 0; i < postNum; i++)
            batch.Add(HandOut(postType != EPostType.None ? postType : Random.Shared.Next(100) < homes ? EPostType.DecorPost : EPostType.DressPost));
        callback(batch, true);
        Posts.Save();
        CheckPostQueue();
    }

    IEnumerable<PostInfo> Stock => Posts.StockOf(EPostType.DressPost).Concat(Posts.StockOf(EPostType.DecorPost));

    // The other kind serves where this one has run out.
    PostInfo HandOut(EPostType type)
    {
        var stock = Posts.StockOf(type);
        if (stock.Count == 0)
            stock = Posts.StockOf(type == EPostType.DecorPost ? EPostType.DressPost : EPostType.DecorPost);
        var post = stock[0];
        stock.RemoveAt(0);
        if (post.showNum <= MostReturns)
            stock.Add(post);
        post.showNum++;
        return post;
    }

    void OnGetPostResp(bool isAnswered, ResponsePostsData? reply)
    {
        if (isAnswered && reply!.data.Count > 0)
        {
            var known = Stock.Select(static post => post.deviceId).ToHashSet();
            var shown = Posts.GetPostList(EPostPlayerType.OtherPost);
            // Somebody in stock already would come a second time, as the other kind of post.
            var players = reply.data.FindAll(player => known.Add(player.deviceId));
            MakeRoomFor(players.Count);
            foreach (var player in players)
            {
                var kind = shown.Find(post => post.deviceId == player.deviceId)?.postType ?? NextKind();
                var post = Make(player, kind);
                Posts.StockOf(kind).Add(post);
                LoadPicture(post);
            }
            Posts.Save();
        }
        isAsking = false;
    }

    // Those that were there longest go first, of both kinds alike.
    void MakeRoomFor(int count)
    {
        for (var over = Stock.Count() + count - FullStock; over > 0; over--)
        {
            var (outfits, homes) = (Posts.StockOf(EPostType.DressPost), Posts.StockOf(EPostType.DecorPost));
            var longer = outfits.Count > homes.Count ? outfits : homes;
            if (longer.Count > 0)
                longer.RemoveAt(0);
        }
    }

    // That of which fewer are there: so also a small town has both.
    EPostType NextKind()
    {
        var (outfits, homes) = (Posts.StockOf(EPostType.DressPost).Count, Posts.StockOf(EPostType.DecorPost).Count);
        return outfits < MostOutfits && outfits <= homes ? EPostType.DressPost : EPostType.DecorPost;
    }

    PostInfo Make(WebPostData player, EPostType kind)
    {
        var picture = kind == EPostType.DressPost ? player.dressingScreenshot : player.decorationScreenshot;
        return new()
        {
            postId = player.postId,
            deviceId = player.deviceId,
            accountId = player.accountId,
            likeNum = TownRules.Between("10012", "10013"),
            postType = kind,
            postPlayerType = EPostPlayerType.OtherPost,
            playerName = this.SendQuery(new RandomNameQuery(Stock.Select(static post => post.playerName ?? ""))),
            // Whoever keeps the town names no files of this computer.
            postTexUrl = TownAddress.IsMedia(picture) ? picture : "",
        };
    }

    void LoadPicture(PostInfo post)
    {
        if (post.postTexUrl is { Length: > 0 } picture && !Pictures.HasDiskCache(picture))
            Pictures.LoadImage(picture);
    }
}

/// <summary>Home is there: now there is time to fetch what others post.</summary>
public sealed class PreDownloadPostCommand : Command
{
    protected override void OnExecute() => this.GetSystem<PostCacheSystem>().FirstPreLoadPost();
}
