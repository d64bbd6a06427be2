using Casolet.Config;
using Casolet.State;

namespace Casolet.Community;

/// <summary>The player's own posts and the posts of others. Own posts are never uploaded, so their likes are random numbers.</summary>
public sealed class CommunityModel : AdvanceManagedModel<MyPostSaveData>
{
    const int FirstPostId = 40000;

    // The posts of others that the in-game phone shows. The saved posts are the same objects, so that changed likes are saved, too.
    readonly List<PostInfo> otherPosts = [];

    public override string GetModelName() => "community";

    /// <summary>Whether the player has to delete a post before adding another one.</summary>
    public bool IsPostFull => SerializerData.myPostList!.Count >= CommunitySettings.Number("10009");

    /// <summary>Returns the saved posts of other players. The first one is shown next.</summary>
    public List<PostInfo> GetCachedPosts(EPostType type) =>
        type == EPostType.DecorPost ? SerializerData.decorPostCacheList! : SerializerData.dressPostCacheList!;

    public IEnumerable<PostInfo> Stock => GetCachedPosts(EPostType.DressPost).Concat(GetCachedPosts(EPostType.DecorPost));

    /// <summary>Returns a new id. Ids of deleted posts are not reused.</summary>
    public int CreatePostId()
    {
        SerializerData.postMaxId = Math.Max(SerializerData.postMaxId, FirstPostId) + 1;
        Save();
        return SerializerData.postMaxId;
    }

    /// <param name="minute">Current time in minutes, from the game's clock.</param>
    public void AddMyPost(PostInfo info, int minute)
    {
        if (SerializerData.lastMinutesUpdateTime == 0)
            SerializerData.lastMinutesUpdateTime = minute;
        SerializerData.myPostList!.Insert(0, info);
        Save();
    }

    /// <summary>Adds random likes to the player's posts for each minute since the last call, up to the maximum of each post.</summary>
    public void RefreshLikeNum(int minute)
    {
        if (SerializerData.myPostList!.Count == 0)
            return;
        var last = SerializerData.lastMinutesUpdateTime;
        // If the time of the last update is missing or in the future, assume that one minute has passed.
        if (last == 0 || last > minute)
            last = minute - 1;
        if (last >= minute)
            return;
        var growing = SerializerData.myPostList.Where(static post => post.likeNum < post.likeMaxNum).ToList();
        for (; last < minute && growing.Count > 0; last++)
        {
            growing.ForEach(static post => post.likeNum += CommunitySettings.RandomBetween("10007", "10008"));
            growing.RemoveAll(static post => post.likeNum >= post.likeMaxNum);
        }
        SerializerData.lastMinutesUpdateTime = minute;
        Save();
    }

    public List<PostInfo> GetPostList(EPostPlayerType type) => type == EPostPlayerType.MyPost ? SerializerData.myPostList! : otherPosts;

    /// <param name="whose">Whose post to return. Own posts and those of others can have the same id.</param>
    public PostInfo? GetPostInfo(int postId, EPostPlayerType whose) => GetPostList(whose).Find(post => post.postId == postId);

    /// <summary>Sets or removes the player's like for a post. Returns whether the like has changed.</summary>
    public bool LikePost(int postId, EPostPlayerType whose, bool isLike)
    {
        if (GetPostList(whose).Find(post => post.postId == postId && post.isLike != isLike) is not { } post)
            return false;
        post.isLike = isLike;
        post.likeNum = Math.Max(post.likeNum + (isLike ? 1 : -1), 0);
        Save();
        return true;
    }

    /// <summary>Sets or removes the player's like for the home of a post's author.</summary>
    public void LikeHome(int postId, bool isLike)
    {
        foreach (var post in otherPosts.Where(post => post.postId == postId && post.isLikeHome != isLike))
            (post.isLikeHome, post.homeLikeNum) = (isLike, Math.Max(post.homeLikeNum + (isLike ? 1 : -1), 0));
        Save();
    }

    public void DeletePost(int postId)
    {
        if (GetPostInfo(postId, EPostPlayerType.MyPost) is not { } post)
            return;
        SerializerData.myPostList!.Remove(post);
        Save();
    }

    public void AddOtherPostList(List<PostInfo> posts) => otherPosts.AddRange(posts);

    public void ClearOtherPostDic() => otherPosts.Clear();

    public void DeletePostsOfOthers()
    {
        GetCachedPosts(EPostType.DressPost).Clear();
        GetCachedPosts(EPostType.DecorPost).Clear();
        otherPosts.Clear();
        Save();
    }

    protected override void OnLoaded()
    {
        SerializerData.myPostList ??= [];
        SerializerData.dressPostCacheList ??= [];
        SerializerData.decorPostCacheList ??= [];
    }
}
