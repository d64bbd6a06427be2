using Casolet.Core;
using Casolet.Engine;
using Casolet.Game.Tests.Catalogue;
using Casolet.Progression;
using Xunit;

namespace Casolet.Game.Tests.Progression;

public sealed class UnlockedItemSystemTests : IDisposable
{
    readonly SmallHome home = new();

    public void Dispose() => home.Dispose();

    [Theory]
    [InlineData("Follower", true)]
    [InlineData("1", true)]
    [InlineData("follower", false)]
    [InlineData("Main", false)]
    [InlineData("Nobody", false)]
    [InlineData(null, false)]
    public void Characters_are_known_by_their_exact_names(string? name, bool isUnlocked)
    {
        SmallHome.Owned.UnlockedGameCharacters.Add(GameCharacterName.Follower);
        var unlocked = Architecture.Current.GetSystem<UnlockedItemSystem>();
        Assert.Equal(isUnlocked, unlocked.IsUnlockedCharacter(name));
        Assert.False(unlocked.IsUnlockedPet());
    }

    [Fact]
    public void A_pet_that_lives_here_is_furniture_of_the_player_too()
    {
        SmallHome.Owned.UnlockedGameCharacters.AddRange([GameCharacterName.Follower, (GameCharacterName)7]);
        Architecture.Current.GetSystem<UnlockedItemSystem>().AddHomeDecorItemToRedDot(7, true);
        SmallHome.Start();
        SmallHome.Start();
        Assert.Equal([1, 7], SmallHome.Owned.UnlockedHomeDecorItem);
        Assert.Equal([7], SmallHome.Owned.RedDotHomeDecorItem);
    }
}
