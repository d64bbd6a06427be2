using Casolet.Engine;

namespace Casolet.Community;

/// <summary>The home that one visits, and where one came from.</summary>
public sealed class OtherHomeModel : AbstractModel
{
    PageNumber lastPage = PageNumber.P001Main;
    OtherHomeData data = new();
    Action<int, bool>? liked;

    /// <summary>Who goes from one visit to the next still wants to return to where the first began.</summary>
    public void SetLastPageNum(PageNumber page)
    {
        if (page != PageNumber.P007OtherHome)
            lastPage = page;
    }

    public PageNumber GetLastPageNum() => lastPage;

    /// <param name="likeCallback">Hears the player's number, and whether the home is liked.</param>
    public void SetOtherHomeData(OtherHomeData visited, Action<int, bool>? likeCallback) => (data, liked) = (visited, likeCallback);

    public OtherHomeData GetOtherHomeData() => data;

    public void LikedOtherHome(bool isLike)
    {
        data.LikeNum += isLike ? 1 : -1;
        data.IsLike = isLike;
        liked?.Invoke(data.PlayerId, isLike);
    }
}
