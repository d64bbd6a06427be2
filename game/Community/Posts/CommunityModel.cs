using Casolet.Config;
using Casolet.Platform.Time;
using Casolet.State;

namespace Casolet.Community;

/// <summary>The player's posts, and those of others. The player's own never leave this computer; their likes are drawn by chance.</summary>
public sealed class CommunityModel : AdvanceManagedModel<MyPostSaveData>
{
    const int FirstPostId = 40000, MostLikedPlayers = 20;

    // What the phone shows now. A like that is given there travels with the stock, which holds the same posts.
    readonly List<PostInfo> otherPosts = [];

    public override string GetModelName() => "community";

    /// <summary>The player can't post any more until a post is deleted.</summary>
    public bool IsPostFull => SerializerData.myPostList!.Count >= TownRules.Number("10009");

    /// <summary>Posts that wait to be shown, in their order.</summary>
    public List<PostInfo> StockOf(EPostType type) =>
        type == EPostType.DecorPost ? SerializerData.decorPostCacheList! : SerializerData.dressPostCacheList!;

    public IEnumerable<PostInfo> Stock => StockOf(EPostType.DressPost).Concat(StockOf(EPostType.DecorPost));

    /// <summary>Never given again, also when its post is deleted.</summary>
    public int CreatePostId()
    {
        SerializerData.postMaxId = Math.Max(SerializerData.postMaxId, FirstPostId) + 1;
        Save();
        return SerializerData.postMaxId;
    }

    /// <param name="minute">Of the game's clock.</param>
    public void AddMyPost(PostInfo info, int minute)
    {
        if (SerializerData.lastMinutesUpdateTime == 0)
            SerializerData.lastMinutesUpdateTime = minute;
        SerializerData.myPostList!.Insert(0, info);
        Save();
    }

    /// <summary>Others like what was posted, minute by minute, until each post has as many likes as it can get.</summary>
    public void RefreshLikeNum(int minute)
    {
        if (SerializerData.myPostList!.Count == 0 || !ServerTime.IsDateKnown)
            return;
        var last = SerializerData.lastMinutesUpdateTime;
        // A clock that was wrong once must not keep all likes away for years.
        if (last == 0 || last > minute)
            last = minute - 1;
        if (last >= minute)
            return;
        var growing = SerializerData.myPostList.Where(static post => post.likeNum < post.likeMaxNum).ToList();
        for (; last < minute && growing.Count > 0; last++)
        {
            growing.ForEach(static post => post.likeNum += TownRules.Between("10007", "10008"));
            growing.RemoveAll(static post => post.likeNum >= post.likeMaxNum);
        }
        SerializerData.lastMinutesUpdateTime = minute;
        Save();
    }

    public List<PostInfo> GetPostList(EPostPlayerType type) => type == EPostPlayerType.MyPost ? SerializerData.myPostList! : otherPosts;

    /// <param name="whose">The player's own posts and those of others may have the same numbers.</param>
    public PostInfo? GetPostInfo(int postId, EPostPlayerType whose) => GetPostList(whose).Find(post => post.postId == postId);

    /// <summary>True when it has changed anything.</summary>
    public bool LikePost(int postId, EPostPlayerType whose, bool isLike)
    {
        if (GetPostList(whose).Find(post => post.postId == postId && post.isLike != isLike) is not { } post)
            return false;
        post.isLike = isLike;
        post.likeNum = Math.Max(post.likeNum + (isLike ? 1 : -1), 0);
        Keep(post);
        return true;
    }

    /// <summary>The home behind a post of others.</summary>
    public void LikeHome(int postId, bool isLike)
    {
        foreach (var post in otherPosts.Where(post => post.postId == postId && post.isLikeHome != isLike))
        {
            (post.isLikeHome, post.homeLikeNum) = (isLike, Math.Max(post.homeLikeNum + (isLike ? 1 : -1), 0));
            Keep(post);
        }
    }

    /// <summary>The player has given one, to the post or to the home behind it.</summary>
    public static bool HasHeart(PostInfo post) => post.isLike || post.isLikeHome;

    /// <summary>A heart goes with its post. Only players' posts stay for one, and only while they are few.</summary>
    public bool StaysForHeart(PostInfo post) => IsLikedPlayer(post) && Stock.Count(other => other != post && IsLikedPlayer(other)) < MostLikedPlayers;

    public void DeletePost(int postId)
    {
        if (GetPostInfo(postId, EPostPlayerType.MyPost) is not { } post)
            return;
        SerializerData.myPostList!.Remove(post);
        Save();
    }

    public void AddOtherPostList(List<PostInfo> posts) => otherPosts.AddRange(posts);

    public void ClearOtherPostDic() => otherPosts.Clear();

    /// <summary>In another town other people live.</summary>
    public void ForgetOthers()
    {
        StockOf(EPostType.DressPost).Clear();
        StockOf(EPostType.DecorPost).Clear();
        otherPosts.Clear();
        Save();
    }

    // A post that was shown often enough has left the stock, and comes back if it stays for its heart.
    void Keep(PostInfo post)
    {
        if (post.postPlayerType == EPostPlayerType.OtherPost && StaysForHeart(post) && StockOf(post.postType) is var stock && !stock.Contains(post))
            stock.Add(post);
        Save();
    }

    static bool IsLikedPlayer(PostInfo post) => HasHeart(post) && !CommunityContract.IsNeighbour(post.deviceId);

    protected override void OnLoaded()
    {
        SerializerData.myPostList ??= [];
        SerializerData.dressPostCacheList ??= [];
        SerializerData.decorPostCacheList ??= [];
    }
}
