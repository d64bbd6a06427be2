using Casolet.Gallery;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Game.Tests.App;

public sealed class NameRuleTests : IDisposable
{
    readonly (Func<Type, string, Asset?> Source, FontChain Font) original = (Engine.Assets.Source, FontChain.Default);

    public NameRuleTests()
    {
        Engine.Assets.Source = BuiltContent.Load;
        FontChain.Default = LoadFonts("SourceHanSansSC-Bold");
    }

    public void Dispose() => (Engine.Assets.Source, FontChain.Default) = original;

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

    [Theory]
    [InlineData("SourceHanSansSC-Bold")]
    [InlineData("NotoSansArabic-Bold")]
    [InlineData("NotoSansThai-Bold")]
    public void All_letters_of_a_name_have_the_same_font_in_every_language(string language)
    {
        var fonts = LoadFonts(language);
        foreach (var name in (string[])["Софія", "Љубица", "Әсел", "Ўладзь", "Γιώργος", "Nguyễn", "Łukasz", "Şükrü"])
            Assert.Single(name.Select(letter => fonts.For(letter, name)).Distinct());
    }

    static FontChain LoadFonts(string name) => BuiltContent.Load<FontChain>($"Fonts/{name} SDF.asset")!;
}
