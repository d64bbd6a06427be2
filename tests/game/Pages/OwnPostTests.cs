using Casolet.App;
using Casolet.Community;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Game.Tests.Content;
using Casolet.Progression;
using Casolet.Ui;
using Xunit;

namespace Casolet.Game.Tests.Pages;

/// <summary>Tests the player's own posts on the in-game phone.</summary>
public sealed class OwnPostTests : IClassFixture<GameFixture>
{
    [Fact]
    public void Likes_that_a_post_gains_appear_while_it_is_on_the_screen()
    {
        var posts = Architecture.Current.GetModel<CommunityModel>();
        var minute = (int)Architecture.Current.GetSystem<ScheduleSystem>().GetTimeSpan().TotalMinutes;
        var post = new PostInfo { postId = 1, postPlayerType = EPostPlayerType.MyPost, postTexUrl = "missing.png", likeNum = 7, likeMaxNum = 1000 };
        posts.AddMyPost(post, minute);
        using var page = new PageDriver(PageNumber.P001Main);
        PopupFactory.CreateAndPopup<CommunityView>().SetMyPost();
        PageDriver.Until(() => Engine.Pages.GetAll<PostScrollItem>().Any(shown => shown.likeNum!.Value == $"{post.likeNum}"));
        PageDriver.Wait(.5);
        for (var before = post.likeNum; post.likeNum == before;)
            posts.RefreshLikeNum(++minute);
        PageDriver.Wait(1.1);
        Assert.Equal($"{post.likeNum}", Engine.Pages.GetAll<PostScrollItem>().Single().likeNum!.Value);
    }
}
