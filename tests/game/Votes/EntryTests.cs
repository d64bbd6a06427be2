/*
 * Checks which pictures VoteImageCash hands out for voting, first with a town full of players,
 * then with one whose answers are unusable. Both tests go through Next, which turns the callback
 * of GetVoteImages into a return value by waiting until the callback has come. The architecture
 * and the network settings are shared static state, so the second test remembers the town's former
 * address and puts it back.
 */
using Casolet.Community;
using Casolet.Core;
using Casolet.Engine;
using Casolet.Game.Tests.Community;
using Casolet.Game.Tests.Content;
using Casolet.State;
using Casolet.Votes;
using Xunit;

namespace Casolet.Game.Tests.Votes;

/// <summary>Tests which players' pictures are shown after those that are part of the game.</summary>
public sealed class EntryTests : IClassFixture<PackedHome>
{
    const int Players = 9;

    public EntryTests(PackedHome home)
    {
        // The fixture only has to exist. xUnit creates it before this constructor runs.
        _ = home;
        (Model.SerializerData.dressVoteShowTimes, Model.SerializerData.decorVoteShowTimes) = (10, 10);
    }

    static Architecture Game => Architecture.Current;

    static VoteModel Model => Game.GetModel<VoteModel>();

    [Fact]
    public void Nobody_stands_beside_herself_and_everybody_has_her_turn()
    {
        using var town = new RealTown();
        for (var player = 0; player < Players; player++)
        {
            RealTown.MoveIn();
            // The test identifies players by the width of their pictures.
            Assert.True(RealTown.Send(TownAddress.Name, "home", new(30 + player, 40)));
        }
        // One more player moves in and sends no picture. The draws below are made after this, so
        // the nine widths that can turn up are 30 to 38.
        RealTown.MoveIn();
        var seen = new HashSet<int>();
        for (var pair = 0; pair < 40; pair++)
        {
            // Pairs 0, 3, 6 and so on ask for DecorPost, the others for DressPost. A null from
            // Next would fail the test at Value.
            var kind = pair % 3 == 0 ? EPostType.DecorPost : EPostType.DressPost;
            var (one, other) = (Next(kind)!.Value, Next(kind)!.Value);
            Assert.NotEqual(one, other);
            seen.UnionWith([one, other]);
        }
        Assert.Equal(Players, seen.Count);
        Game.GetSystem<VoteImageCash>().ClearTexture();
    }

    [Theory]
    [InlineData(FickleTown.Half)]
    [InlineData("null")]
    [InlineData("""{"data":null}""")]
    [InlineData("""{"data":[null]}""")]
    [InlineData("""{"data":[{"postId":1,"dressingScreenshot":"file:///own.png","decorationScreenshot":"https://elsewhere.invalid/a.png"}]}""")]
    [InlineData("""{"data":[{"postId":1,"dressingScreenshot":"/media/0123","decorationScreenshot":"/media/0123"}]}""")]
    public void A_town_that_fails_has_no_entries_and_says_so(string answer)
    {
        using var town = new FickleTown { Answer = answer };
        var before = Platform.NetworkSettings.Instance.communityUrl;
        Platform.NetworkSettings.Instance.communityUrl = town.Address;
        Assert.Null(Next(EPostType.DressPost));
        Assert.Null(Next(EPostType.DecorPost));
        Platform.NetworkSettings.Instance.communityUrl = before;
    }

    /// <summary>Returns the width of the next picture, or null if there is none.</summary>
    static int? Next(EPostType kind)
    {
        (bool IsThere, int? Wide) answer = default;
        Game.GetSystem<VoteImageCash>().GetVoteImages(kind, (picture, isOurs) =>
        {
            // The flag tells an answer without a picture from no answer yet, because the width is
            // null in both cases.
            answer = (true, picture?.Width);
            Assert.Equal(picture != null, isOurs);
            picture?.Destroy();
        });
        RealTown.Until(() => answer.IsThere);
        return answer.Wide;
    }
}
