using Casolet.Base;
using Casolet.Game.Tests.Content;
using Casolet.Launcher;
using Casolet.State;
using Casolet.Ui;

namespace Casolet.Game.Tests.Ui;

public sealed class LocaleSystemTests : IClassFixture<GameFixture>, IDisposable
{
    static Architecture Game => Architecture.Current;

    static LocaleSystem Texts => Game.GetSystem<LocaleSystem>();

    // Later tests need the game in English.
    public void Dispose() => Game.SendCommand(new LanguageChangedCommand(VTLanguage.English));

    [Theory]
    [InlineData("es", "ca es en")]
    [InlineData("pt-BR", "nb pt-BR en")]
    [InlineData("zh-CN", "zh-CN ja")]
    // The game has neither Malay (ms) nor Konkani (kok) texts. "kok" must not be mistaken for "ko", which is Korean.
    [InlineData("de", "ms kok-IN de en-GB")]
    [InlineData("en-GB", "no en-GB de")]
    [InlineData("", "ca nb")]
    public void Game_starts_in_the_first_system_language_that_it_has(string expected, string codes) =>
        Assert.Equal(expected, LaunchLocaleUtil.FindSupported(codes.Split(' ')));

    [Theory]
    [InlineData(VTLanguage.English, "Lv.5")]
    [InlineData(VTLanguage.French, "Niv. 5")]
    public void Names_of_levels_are_in_the_language_of_the_player(VTLanguage language, string level)
    {
        Game.SendCommand(new LanguageChangedCommand(language));
        Assert.Equal(level, Texts.FormatLevel(5));
    }

    /// <summary>The saved language of the game can differ from the launcher's, for example if settings.json was deleted.</summary>
    [Fact]
    public void Loading_tips_and_the_next_launch_are_in_the_language_of_the_game()
    {
        var launcher = Game.GetSystem<LaunchLocaleSystem>();
        foreach (var language in (string[])["Japanese", "German"])
        {
            KeyValueSettings.Delete("GameLanguage");
            Game.GetModel<SettingModel>().Language.Value = language;
            Assert.Equal(language, LaunchLocaleSystem.CurrentLanguage);
            Assert.Equal(Texts.GetLocaleContent("Loading_Tips001"), launcher.GetLocaleContent("Loading_Tips001"));
        }
    }
}
