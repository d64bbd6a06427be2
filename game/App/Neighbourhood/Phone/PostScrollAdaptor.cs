using Casolet.Community;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.App;

/// <summary>Identifies a post in the list. The id isn't enough: a post of the player and a post of another player can have the same id.</summary>
public sealed class PostScrollData(int postId, EPostPlayerType postPlayerType) : ScrollItemDataBase
{
    public int PostId { get; } = postId;

    public EPostPlayerType PostPlayerType { get; } = postPlayerType;
}

/// <summary>The list of posts, with two columns. More posts of other players are requested before the player reaches the end.</summary>
public sealed class PostScrollAdaptor : ScrollAdaptorControllerBase
{
    const int Batch = 10, PrefetchRowCount = 2;

    /// <summary>Shown while there are no posts.</summary>
    [DataIgnore]
    public StageObject? noPost { get; set; }

    EPostPlayerType whose;
    bool isRequesting;
    float rowHeight;

    protected override void OnStart()
    {
        rowHeight = ItemSize.Y + gapSpaceY;
        mScrollView!.Scrolled += _ => RequestMoreIfNeeded();
        this.RegisterEvent<PostRequestSuccessEvent>(e => OnPostsReceived(e.PostPlayerType, e.PostInfos)).DisposeWith(this);
        this.RegisterEvent<PostRequestFailEvent>(e => OnPostsReceived(e.PostPlayerType, [])).DisposeWith(this);
        this.RegisterEvent<DeletePostEvent>(e => RemoveData(e.PostId)).DisposeWith(this);
    }

    /// <summary>Shows either the player's own posts or those of other players.</summary>
    public void ResetView(EPostPlayerType type)
    {
        whose = type;
        Run(Reset());
    }

    public void AddDataList(List<PostInfo> posts)
    {
        AddRange(posts.Select(post => new PostScrollData(post.postId, whose)));
        RefreshEmptyMessage();
    }

    public void RemoveData(int postId)
    {
        if (whose != EPostPlayerType.MyPost
            || Array.Find(GetDatasCopy(), row => row is PostScrollData post && post.PostId == postId) is not { } deleted)
            return;
        RemoveScrollItemData(deleted);
        RefreshEmptyMessage();
    }

    IEnumerator Reset()
    {
        while (mScrollView == null)
            yield return null;
        Clear();
        mScrollView.Velocity = Vector2.Zero;
        var posts = this.GetModel<CommunityModel>().GetPostList(whose);
        if (posts.Count == 0 && whose == EPostPlayerType.OtherPost)
            Ask();
        else
            AddDataList(posts);
    }

    void RequestMoreIfNeeded()
    {
        if (whose != EPostPlayerType.OtherPost || isRequesting || Count == 0)
            return;
        var end = Count / 2 * rowHeight - PrefetchRowCount * (rowHeight - gapSpaceY);
        if (mScrollView!.Content!.AnchoredPosition.Y + mScrollView.Object.Size.Y > end)
            Ask();
    }

    void Ask()
    {
        isRequesting = true;
        this.GetSystem<CommunitySystem>().GetPostReq(Batch);
    }

    void OnPostsReceived(EPostPlayerType type, List<PostInfo> posts)
    {
        if (type != whose)
            return;
        isRequesting = false;
        AddDataList(posts);
    }

    void RefreshEmptyMessage() => noPost?.SetActive(Count == 0);
}
