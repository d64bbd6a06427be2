using Casolet.Community;
using Casolet.Core;
using Casolet.Game.Tests.Community;
using Casolet.Game.Tests.Content;
using Casolet.State;
using Casolet.Votes;

namespace Casolet.Game.Tests.Votes;

/// <summary>Tests votes on pictures from other players.</summary>
public sealed class ContestEntryTests : IClassFixture<GameFixture>
{
    const int Players = 9;

    public ContestEntryTests(GameFixture home)
    {
        _ = home;
        (Model.SerializerData.dressVoteShowTimes, Model.SerializerData.decorVoteShowTimes) = (10, 10);
    }

    static Architecture Game => Architecture.Current;

    static VoteModel Model => Game.GetModel<VoteModel>();

    [Fact]
    public void Vote_never_shows_two_entries_of_one_player_and_eventually_shows_everybody()
    {
        using var town = new RealCommunityServer();
        for (var player = 0; player < Players; player++)
        {
            RealCommunityServer.MoveIn();
            // The test identifies players by the width of their pictures.
            Assert.True(RealCommunityServer.Send(CommunityAccount.Name, "home", new(30 + player, 40)));
        }
        RealCommunityServer.MoveIn();
        var seen = new HashSet<int>();
        for (var pair = 0; pair < 40; pair++)
        {
            var kind = pair % 3 == 0 ? EPostType.DecorPost : EPostType.DressPost;
            var (one, other) = (Next(kind)!.Value, Next(kind)!.Value);
            Assert.NotEqual(one, other);
            seen.UnionWith([one, other]);
        }
        Assert.Equal(Players, seen.Count);
        Game.GetSystem<VoteImageCash>().ClearTexture();
    }

    [Theory]
    [InlineData(FakeCommunityServer.Half)]
    [InlineData("null")]
    [InlineData("""{"data":null}""")]
    [InlineData("""{"data":[null]}""")]
    [InlineData("""{"data":[{"postId":1,"dressingScreenshot":"file:///own.png","decorationScreenshot":"https://elsewhere.invalid/a.png"}]}""")]
    [InlineData("""{"data":[{"postId":1,"dressingScreenshot":"/media/0123","decorationScreenshot":"/media/0123"}]}""")]
    public void No_entries_are_returned_if_the_community_server_fails(string answer)
    {
        using var town = new FakeCommunityServer { Answer = answer };
        var before = Platform.NetworkSettings.Instance.communityUrl;
        Platform.NetworkSettings.Instance.communityUrl = town.Address;
        Assert.Null(Next(EPostType.DressPost));
        Assert.Null(Next(EPostType.DecorPost));
        Platform.NetworkSettings.Instance.communityUrl = before;
    }

    /// <summary>Requests a picture for a vote, and returns the picture's width. Null if there is no picture.</summary>
    static int? Next(EPostType kind)
    {
        (bool IsThere, int? Wide) answer = default;
        Game.GetSystem<VoteImageCash>().GetVoteImages(kind, (picture, isOurs) =>
        {
            answer = (true, picture?.Width);
            Assert.Equal(picture != null, isOurs);
            picture?.Destroy();
        });
        RealCommunityServer.Until(() => answer.IsThere);
        return answer.Wide;
    }
}
