using System.Collections;
using Casolet.Engine;

namespace Casolet.Ui;

/// <summary>Makes a text appear character by character. The speed doesn't depend on the frame rate.</summary>
public static class TypewriterText
{
    public static IEnumerator Write(this Text text, string words)
    {
        text.Value = words;
        for (var (began, length) = (Clock.Time, 0); length < words.Length;)
        {
            length = Math.Min((int)((Clock.Time - began) / GameConst.SecondsPerCharacter) + 1, words.Length);
            text.VisibleLength = length;
            yield return null;
        }
    }
}
