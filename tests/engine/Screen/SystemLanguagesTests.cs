namespace Casolet.Engine.Tests.Screen;

public sealed class SystemLanguagesTests
{
    [Theory]
    [InlineData("ca es en es-ES", "LANGUAGE=ca:es:en LANG=es_ES.UTF-8")]
    [InlineData("en-GB", "LC_MESSAGES=en_GB.UTF-8 LANG=de_DE.UTF-8")]
    [InlineData("zh-Hant-TW sr-RS", "LANGUAGE=zh_Hant_TW LC_ALL=sr_RS.UTF-8@latin LANG=de_DE.UTF-8")]
    [InlineData("de", "LANGUAGE=de LANG=C.UTF-8")]
    [InlineData("", "LANGUAGE=de LC_ALL=C LANG=de_DE.UTF-8")]
    [InlineData("", "")]
    public void Languages_on_Linux_have_the_same_order_as_in_other_programs(string expected, string variables)
    {
        var values = variables.Split(' ').ToLookup(static pair => pair.Split('=')[0], static pair => pair.Split('=')[^1]);
        Assert.Equal(expected, string.Join(' ', SystemLanguages.GetFromVariables(name => values[name].FirstOrDefault())));
    }
}
