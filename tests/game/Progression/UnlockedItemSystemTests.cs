/*
 * Checks, on a small game that is set up again for each case, that the unlocked characters in the
 * saved data decide lookups by name and are copied to the home decor items when the game starts.
 */
using Casolet.Core;
using Casolet.Game.Tests.Catalogue;
using Casolet.Progression;

namespace Casolet.Game.Tests.Progression;

public sealed class UnlockedItemSystemTests : IDisposable
{
    readonly MinimalGameFixture home = new();

    public void Dispose() => home.Dispose();

    /// <summary>
    /// Follower has the value 1, so its number as text also counts. The case of letters matters,
    /// and null is not unlocked.
    /// </summary>
    [Theory]
    [InlineData("Follower", true)]
    [InlineData("1", true)]
    [InlineData("follower", false)]
    [InlineData("Main", false)]
    [InlineData("Nobody", false)]
    [InlineData(null, false)]
    public void Unlocked_characters_are_found_only_by_their_exact_names(string? name, bool isUnlocked)
    {
        MinimalGameFixture.Owned.UnlockedGameCharacters.Add(GameCharacterName.Follower);
        var unlocked = Architecture.Current.GetSystem<UnlockedItemSystem>();
        Assert.Equal(isUnlocked, unlocked.IsUnlockedCharacter(name));
        Assert.False(unlocked.IsUnlockedPet());
    }

    [Fact]
    public void Unlocked_characters_are_also_unlocked_as_home_decor_items()
    {
        MinimalGameFixture.Owned.UnlockedGameCharacters.AddRange([GameCharacterName.Follower, (GameCharacterName)7]);
        Architecture.Current.GetSystem<UnlockedItemSystem>().AddHomeDecorItemToRedDot(7, true);
        MinimalGameFixture.Start();
        // A second start must not add 1 and 7 again. Only 7 has a red dot, because copying 1
        // doesn't give it one.
        MinimalGameFixture.Start();
        Assert.Equal([1, 7], MinimalGameFixture.Owned.UnlockedHomeDecorItem);
        Assert.Equal([7], MinimalGameFixture.Owned.RedDotHomeDecorItem);
    }
}
