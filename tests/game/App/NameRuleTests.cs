using Casolet.Engine;
using Casolet.Gallery;
using Casolet.State;
using Casolet.Ui;
using Xunit;

namespace Casolet.Game.Tests.App;

public sealed class NameRuleTests : IDisposable
{
    readonly FontChain originalFont = FontChain.Default;

    public NameRuleTests() => FontChain.Default =
        new(Array.ConvertAll(["Quicksand-Bold", "SourceHanSansSC-Bold"], static name => BuiltContent.Load<Font>($"Fonts/{name}.ttf")!));

    public void Dispose() => FontChain.Default = originalFont;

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
    [InlineData("芃霈", null)]
    // No font has these letters, so other players would see a gap.
    [InlineData("नेहा", "Common_NameChange003")]
    public void Player_name_is_rejected_if_it_is_empty_too_long_or_has_invalid_or_invisible_characters(string name, string? fault) =>
        Assert.Equal(fault, PopupModifyPlayerName.FindNameError(name, new GameSystem()));
}
