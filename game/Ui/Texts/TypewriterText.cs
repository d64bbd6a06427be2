namespace Casolet.Ui;

/// <summary>Makes a text appear character by character. If frames take long, several characters appear in each frame.</summary>
public static class TypewriterText
{
    const int CharactersPerSecond = 60;

    public static IEnumerator Write(this Text text, string words)
    {
        text.Value = words;
        var start = Clock.Time;
        for (var length = 0; length < words.Length;)
        {
            length = Math.Max(length + 1, (int)((Clock.Time - start) * CharactersPerSecond));
            text.VisibleLength = length;
            yield return GameConst.CharSpeed;
        }
    }
}
