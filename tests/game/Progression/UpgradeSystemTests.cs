/*
 * Checks how added experience turns into levels and rewards, with two small tables as the
 * catalogue. Begin sets the starting point, then a test adds experience or calls CheckUpgrade, and
 * reads the results from the progress and the owned items.
 */
using Casolet.Game.Tests.Catalogue;
using Casolet.Progression;

namespace Casolet.Game.Tests.Progression;

public sealed class UpgradeSystemTests : IDisposable
{
    /// <summary>
    /// Leaving a level pays the row of that level. Row 2 gives furniture and not its 15 diamonds,
    /// and Lost is skipped because PutItem has no such key.
    /// </summary>
    readonly MinimalGameFixture home = new(
        ("PutItem", "key, useKey, getType\nThrone, 41, 8\nLamp, 42, 8\n"),
        ("UpgradeConfig", "key, Experience, DiamondNum, Rewards, UnlockRoomKey\n"
            + "1, 100, 15, , Room2\n2, 150, 15, Throne; Lamp; Lost,\n3, 200, 20, , Room3\n4, 250, 99, ,\n"));

    public void Dispose() => home.Dispose();

    /// <summary>
    /// Adding 9999 at level 1 uses up 100 + 150 + 200, which leaves 9549 at level 4, with 15 + 20
    /// diamonds. Level 4 is the last, so its 99 diamonds are not paid.
    /// </summary>
    [Theory]
    [InlineData(1, 90, 9, "1 99, 0 diamonds, things , rooms ")]
    [InlineData(1, 90, 30, "2 20, 15 diamonds, things , rooms Room2")]
    [InlineData(1, 0, 300, "3 50, 15 diamonds, things 41 42, rooms Room2")]
    [InlineData(1, 0, 9999, "4 9549, 35 diamonds, things 41 42, rooms Room2 Room3")]
    [InlineData(4, 10, 500, "4 510, 0 diamonds, things , rooms ")]
    public void Experience_raises_the_level_and_each_level_gives_its_reward_once(int level, int experience, int added, string after)
    {
        Begin(level, experience);
        var progress = MinimalGameFixture.Progress;
        progress.Experience.Value += added;
        var record = progress.SerializerData;
        Assert.Equal(after, $"{progress.Level} {progress.Experience}, {progress.Diamond} diamonds, "
            + $"things {string.Join(' ', MinimalGameFixture.Owned.UnlockedHomeDecorItem)}, rooms {string.Join(' ', record.WillShowUnlockRoomKey)}");
    }

    [Fact]
    public void Previous_level_and_experience_are_calculated_from_the_added_experience()
    {
        foreach (var (level, experience) in new[] { (1, 0), (1, 40), (2, 0), (2, 140), (3, 0) })
            for (var added = 10; added < 400; added += 10)
            {
                Begin(level, experience);
                MinimalGameFixture.Progress.Experience.Value += added;
                // For example, 140 at level 2 plus 20 becomes 10 at level 3, and must lead back to
                // (2, 140).
                Assert.Equal((level, experience), Levels.GetOriginalLevelAndExp(added));
            }
    }

    /// <summary>
    /// At level 2, the furniture of row 2 isn't due yet. Level 9 is beyond the table.
    /// </summary>
    [Theory]
    [InlineData(2, "")]
    [InlineData(3, "41 42")]
    [InlineData(9, "41 42")]
    public void Missing_furniture_of_earlier_levels_is_given_at_the_start_of_the_game(int level, string things)
    {
        Begin(level, 0);
        Levels.CheckUpgrade();
        // The second call must not give the furniture twice.
        Levels.CheckUpgrade();
        Assert.Equal(things, string.Join(' ', MinimalGameFixture.Owned.UnlockedHomeDecorItem));
        Assert.Equal(0, MinimalGameFixture.Progress.Diamond.Value);
    }

    static UpgradeSystem Levels => Architecture.Current.GetSystem<UpgradeSystem>();

    static void Begin(int level, int experience)
    {
        MinimalGameFixture.Progress.Level.Value = level;
        // A change with an event would count as gained experience.
        MinimalGameFixture.Progress.Experience.SetWithoutEvent(experience);
    }
}
