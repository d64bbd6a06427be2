using Casolet.State;
using Casolet.Ui;
using Xunit;

namespace Casolet.Game.Tests.App;

public sealed class NameRuleTests
{
    [Theory]
    [InlineData("", "Setting005")]
    [InlineData("Annabellamia", null)]
    [InlineData("Annabellamiau", "Common_NameChange001")]
    [InlineData("Anna B", "Common_NameChange003")]
    [InlineData("Anna\u2026", null)]
    [InlineData("Anna\u2026\u2026", "Common_NameChange003")]
    [InlineData("Zoë", null)]
    [InlineData("ミナ", null)]
    [InlineData("A_B", "Common_NameChange003")]
    public void Player_name_is_rejected_if_it_is_empty_too_long_or_has_invalid_characters(string name, string? fault) =>
        Assert.Equal(fault, PopupModifyPlayerName.FindNameError(name, new GameSystem()));
}
