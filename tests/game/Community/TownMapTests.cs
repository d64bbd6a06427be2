/*
 * Checks how the town map is filled with characters who ask for tasks and with posts of other
 * players. VisitTownMap replaces the cached outfit posts, clears the players from the map and has
 * the game fill it again. Unfinished tasks carry over from one visit to the next, so the order of
 * visits and completed tasks matters. The game's models outlive a single test, so the constructor
 * first removes the posts of others.
 */
using Casolet.Community;
using Casolet.Config;
using Casolet.Core;
using Casolet.Friends;
using Casolet.Game.Tests.Content;

namespace Casolet.Game.Tests.Community;

public sealed class TownMapTests : IClassFixture<GameFixture>
{
    // These numbers must match the game's data table ParaConfig.
    const int PlaceCount = 18, TaskPlaceCount = 6, MaxTasksAtOtherPlaces = 2, MaxTasks = 5;

    /// <summary>
    /// The fixed seed repeats the same rolls in every run.
    /// </summary>
    readonly Random dice = new(17);

    public TownMapTests(GameFixture home)
    {
        _ = home;
        Game.GetModel<CommunityModel>().DeletePostsOfOthers();
    }

    static Architecture Game => Architecture.Current;

    static TownMapModel Town => Game.GetModel<TownMapModel>();

    [Fact]
    public void Town_map_always_offers_a_decorating_task_and_never_puts_two_characters_in_one_home()
    {
        VisitTownMap(posts: 30);
        Assert.Equal([13, 10, 15], Town.GetNpcSaveDatas().Select(static npc => npc.taskId));
        Assert.Equal(0, Town.GetNpcSaveDatas()[0].location);
        Assert.DoesNotContain(Town.GetNpcSaveDatas(), static npc => npc.npcId is 17 or 21);
        var orders = new List<int>();
        for (var day = 0; day < 100; day++)
        {
            // Copied before the visit changes the map. These tasks must still lead the new list,
            // in the same order.
            var settled = Town.GetNpcSaveDatas().Where(static npc => !npc.isTaskComplete).ToList();
            VisitTownMap(posts: day % 31);
            var (asking, players) = (Town.GetNpcSaveDatas(), Town.GetNonTaskNpcDatas());
            NpcSaveData[] all = [.. asking, .. players];
            // Characters and players share the places, so no location, room or character may occur
            // twice across both lists.
            Assert.All((Func<NpcSaveData, object>[])[static npc => npc.location, static npc => npc.roomId, static npc => npc.npcId],
                trait => Assert.Distinct(all.Select(trait)));
            Assert.Distinct(asking.Select(static npc => npc.taskId));
            Assert.Distinct(players.Select(static npc => npc.deviceId));
            Assert.All(all, static npc => Assert.True(npc.location is >= 0 and < PlaceCount && npc.roomId is > 0 and <= PlaceCount));
            Assert.Equal(settled, asking.Take(settled.Count));
            Assert.Contains(asking, static npc => npc.location == 0);
            Assert.InRange(asking.Count, 1, MaxTasks);
            Assert.InRange(asking.Count(static npc => npc.location >= TaskPlaceCount), 0, MaxTasksAtOtherPlaces);
            // Only new tasks are recorded, so one that waits for several visits counts once. The
            // first three are already settled on day 0 and are skipped.
            orders.AddRange(asking.Skip(settled.Count).Select(static npc => npc.taskId));
            // Completes about a third of the tasks. ToArray fixes the choice before the first
            // command changes any of them.
            foreach (var done in asking.Where(_ => dice.Next(3) == 0).Select(static npc => npc.taskId).ToArray())
                Game.SendCommand(new CompletedNpcTaskCommand(done));
        }
        // The first three tasks are always 13, 10 and 15. All others must follow before one repeats.
        var everybody = MatchTaskTemplateByte.Instance!.Lis().Select(static row => int.Parse(row.key!)).Except([13, 10, 15]).ToList();
        // Sorting both sides leaves the order free, but the first new tasks must be exactly these,
        // once each.
        Assert.Equal(everybody.Order(), orders.Take(everybody.Count).Order());
    }

    [Fact]
    public void Town_map_stays_the_same_if_no_posts_can_be_loaded()
    {
        Reachability.IsOfflineSimulated = true;
        try
        {
            // A copy, as a live list would equal itself whatever happened.
            var before = Town.GetNpcSaveDatas().ToArray();
            bool? isFilled = null;
            Game.GetSystem<TownMapSystem>().InitNpcData(answer => isFilled = answer);
            while (isFilled == null)
                Stage.Step(1 / 60.0);
            Assert.False(isFilled);
            Assert.Equal(before, Town.GetNpcSaveDatas());
        }
        finally
        {
            Reachability.IsOfflineSimulated = false;
        }
    }

    /// <summary>Simulates a visit to the town map, which shows posts of other players.</summary>
    /// <param name="posts">Number of posts in addition to the 25 that fill the map.</param>
    static void VisitTownMap(int posts)
    {
        var stock = Game.GetModel<CommunityModel>().GetCachedPosts(EPostType.DressPost);
        stock.Clear();
        // For example, 30 gives 55 posts, each by a different player.
        stock.AddRange(Enumerable.Range(0, 25 + posts)
            .Select(static i => new PostInfo { postId = i, deviceId = $"{i}", postType = EPostType.DressPost }));
        Town.ClearNonTaskNpcData();
        var isFilled = false;
        Game.GetSystem<TownMapSystem>().InitNpcData(answer => isFilled = answer);
        // The game isn't stepped in between, so the map must be filled before InitNpcData returns.
        Assert.True(isFilled);
    }
}
