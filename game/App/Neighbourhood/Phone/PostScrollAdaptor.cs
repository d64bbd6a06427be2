using System.Collections;
using System.Numerics;
using Casolet.Community;
using Casolet.Engine;
using Casolet.Ui;
using Casolet.Widgets;

namespace Casolet.App;

/// <summary>Identifies a post in the list. The player's posts and those of other players can have the same ids.</summary>
public sealed class PostScrollData(int postId, EPostPlayerType whose) : ScrollItemDataBase
{
    public int PostId { get; } = postId;

    public EPostPlayerType Whose { get; } = whose;
}

/// <summary>The list of posts, with two columns. More posts of other players are requested before the player reaches the end.</summary>
public sealed class PostScrollAdaptor : ScrollAdaptorControllerBase
{
    const int Batch = 10, RowsAhead = 2;

    /// <summary>Shown while the list is empty.</summary>
    [NotWired]
    public StageObject? noPost { get; set; }

    EPostPlayerType whose;
    bool isAsking;
    float rowHeight;

    protected override void OnStart()
    {
        rowHeight = ItemSize.Y + gapSpaceY;
        mScrollView!.Scrolled += _ => AskForMore();
        this.RegisterEvent<PostRequestSuccessEvent>(e => OnAnswer(e.PostPlayerType, e.PostInfos)).EndWith(this);
        this.RegisterEvent<PostRequestFailEvent>(e => OnAnswer(e.PostPlayerType, [])).EndWith(this);
        this.RegisterEvent<DeletePostEvent>(e => RemoveData(e.PostId)).EndWith(this);
    }

    /// <summary>Shows the posts that are already loaded. If there are none of other players, requests some.</summary>
    public void ResetView(EPostPlayerType type)
    {
        whose = type;
        Run(Reset());
    }

    public void AddDataList(List<PostInfo> posts)
    {
        AddRange(posts.Select(post => new PostScrollData(post.postId, whose)));
        ShowWhetherEmpty();
    }

    public void RemoveData(int postId)
    {
        if (whose != EPostPlayerType.MyPost
            || Array.Find(GetDatasCopy(), row => row is PostScrollData post && post.PostId == postId) is not { } deleted)
            return;
        RemoveScrollItemData(deleted);
        ShowWhetherEmpty();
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

    void AskForMore()
    {
        if (whose != EPostPlayerType.OtherPost || isAsking || Count == 0)
            return;
        var end = Count / 2 * rowHeight - RowsAhead * (rowHeight - gapSpaceY);
        if (mScrollView!.Content!.AnchoredPosition.Y + mScrollView.Object.Size.Y > end)
            Ask();
    }

    void Ask()
    {
        isAsking = true;
        this.GetSystem<CommunitySystem>().GetPostReq(Batch);
    }

    void OnAnswer(EPostPlayerType type, List<PostInfo> posts)
    {
        if (type != whose)
            return;
        isAsking = false;
        AddDataList(posts);
    }

    void ShowWhetherEmpty() => noPost?.SetActive(Count == 0);
}
