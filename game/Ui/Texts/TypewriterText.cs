namespace Casolet.Ui;

/// <summary>Makes a text appear character by character, at most one per frame.</summary>
public static class TypewriterText
{
    public static IEnumerator Write(this Text text, string words)
    {
        text.Value = words;
        for (var length = 1; length <= words.Length; length++)
        {
            text.VisibleLength = length;
            yield return GameConst.CharSpeed;
        }
    }
}
