namespace Casolet.Community;

/// <summary>The home that the player visits, and the page to return to.</summary>
public sealed class OtherHomeModel : AbstractModel
{
    PageNumber lastPage = PageNumber.P001Main;
    OtherHomeData data = new();
    Action<int, bool>? liked;

    /// <summary>
    /// Sets the page to return to. Pages of visited homes are ignored, so that the player returns to the page from which the first visit started.
    /// </summary>
    public void SetLastPageNum(PageNumber page)
    {
        if (page != PageNumber.P007OtherHome)
            lastPage = page;
    }

    public PageNumber GetLastPageNum() => lastPage;

    /// <param name="likeCallback">Receives <see cref="OtherHomeData.PlayerId"/> and whether the player likes the home.</param>
    public void SetOtherHomeData(OtherHomeData visited, Action<int, bool>? likeCallback) => (data, liked) = (visited, likeCallback);

    public OtherHomeData GetOtherHomeData() => data;

    public void LikedOtherHome(bool isLike)
    {
        data.LikeNum += isLike ? 1 : -1;
        data.IsLike = isLike;
        liked?.Invoke(data.PlayerId, isLike);
    }
}
