using Casolet.Config;

namespace Casolet.Community;

/// <summary>Logic of the in-game phone: provides posts, chooses the next home to visit, and measures how long the player uses each tab.</summary>
public sealed class CommunitySystem : AbstractSystem
{
    readonly Dictionary<int, int> visitCounts = [];
    EPostPlayerType tab;
    double secondsOnDiscoverTab, secondsOnMyPostsTab;
    double? discoverTabOpenedTime, myPostsTabOpenedTime;

    CommunityModel Model => this.GetModel<CommunityModel>();

    /// <summary>Sets the tab that the in-game phone shows when it opens again.</summary>
    public void SetPostPlayerType(EPostPlayerType type) => tab = type;

    public EPostPlayerType GetPostPlayerType() => tab;

    /// <summary>Chooses a random post, preferably by an author whom the player hasn't visited yet.</summary>
    /// <returns>The id of the post, or 0 if there are no posts.</returns>
    public int GetRandomPostId()
    {
        var posts = Model.GetPostList(EPostPlayerType.OtherPost);
        if (posts.Count == 0)
            return 0;
        var least = posts.Min(post => visitCounts.GetValueOrDefault(post.postId));
        var rare = posts.FindAll(post => visitCounts.GetValueOrDefault(post.postId) == least);
        var chosen = rare[Random.Shared.Next(rare.Count)].postId;
        AddPostRandomCount(chosen);
        return chosen;
    }

    public void AddPostRandomCount(int postId) => visitCounts[postId] = visitCounts.GetValueOrDefault(postId) + 1;

    public void ClearPostRandomCount() => visitCounts.Clear();

    public void EnterPostPage(EPostPlayerType type)
    {
        if (type == EPostPlayerType.OtherPost)
        {
            Count(ref secondsOnMyPostsTab, ref myPostsTabOpenedTime);
            discoverTabOpenedTime = Clock.RealTime;
        }
        else
        {
            Count(ref secondsOnDiscoverTab, ref discoverTabOpenedTime);
            myPostsTabOpenedTime = Clock.RealTime;
        }
    }

    /// <summary>Reports to analytics how long the player has used each tab. Called when the in-game phone closes.</summary>
    public void SendStayTimeBv(EPostPlayerType current)
    {
        if (current == EPostPlayerType.MyPost)
            Count(ref secondsOnMyPostsTab, ref myPostsTabOpenedTime);
        else
            Count(ref secondsOnDiscoverTab, ref discoverTabOpenedTime);
        this.Report(new PhoneBvEvent(Behavior: PhoneAction.Close, StayTime: $"{(int)secondsOnDiscoverTab},{(int)secondsOnMyPostsTab}"));
        (secondsOnDiscoverTab, secondsOnMyPostsTab, discoverTabOpenedTime, myPostsTabOpenedTime) = (0, 0, null, null);
    }

    /// <summary>Deletes one of the player's own posts, with its picture.</summary>
    public void DeletePost(int postId)
    {
        if (Model.GetPostInfo(postId, EPostPlayerType.MyPost) is not { } post)
            return;
        Model.DeletePost(postId);
        // Ignore names that contain a path: only files in the screenshot folder may be deleted.
        if (string.IsNullOrEmpty(post.postTexUrl) || Path.GetFileName(post.postTexUrl) != post.postTexUrl)
            return;
        var path = Screenshots.GetPath(post.postTexUrl);
        try
        {
            if (File.Exists(path))
                File.Delete(path);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            this.LogError($"DeletePost ---- Delete Exception  url = {path}  Exception = {problem.Message}");
        }
    }

    /// <summary>Requests posts of other players, and raises <see cref="PostRequestSuccessEvent"/> with them.</summary>
    public void GetPostReq(int size) => Coroutines.Run(this.GetSystem<PostCacheSystem>().GetPostInfos(EPostType.None, size, (posts, isEnough) =>
    {
        if (!isEnough || posts!.Count == 0)
        {
            this.SendEvent(new PostRequestFailEvent(EPostPlayerType.OtherPost));
            return;
        }
        Model.AddOtherPostList(posts);
        this.SendEvent(new PostRequestSuccessEvent(EPostPlayerType.OtherPost, posts));
    }));

    public void VisitPlayer(string? deviceId, string postId, string? accountId, Action<bool, ResponseOnlyOnePlayerData?> callback) =>
        this.GetSystem<HttpServerSystem>().GetSpecialPlayerData(deviceId, postId, accountId, callback);

    static void Count(ref double seconds, ref double? since)
    {
        if (since is { } began)
            seconds += Clock.RealTime - began;
        since = null;
    }
}

/// <summary>Query for a random invented player name, as a key of the table of names.</summary>
public sealed class RandomNameQuery : Query<string>
{
    protected override string OnDo() =>
        RandomNameConfigTemplateByte.Instance?.Lis("") is { Count: > 0 } names ? names[Random.Shared.Next(names.Count)].key ?? "" : "";
}
