/*
 * Splits a text at the word boundaries that ICU finds with its Thai rules, and joins the pieces
 * again with separators where Thai meets Thai.
 */
using System.Text;
using ICU4N.Globalization;
using ICU4N.Text;

namespace Casolet.Build;

/// <summary>Inserts invisible separators between Thai words, so that the game can break lines there without a dictionary.</summary>
static class ThaiWords
{
    const char WordSeparator = '\u200B';

    public static string Mark(string text)
    {
        var words = BreakIterator.GetWordInstance(new UCultureInfo("th"));
        words.SetText(text);
        var marked = new StringBuilder();
        var start = words.First();
        for (var end = words.Next(); end != BreakIterator.Done; end = words.Next())
        {
            marked.Append(text, start, end - start);
            // The first check keeps text[end] in range at the last boundary. Boundaries next to
            // spaces, digits or Latin letters get no separator.
            if (end < text.Length && IsThai(text[end - 1]) && IsThai(text[end]))
                marked.Append(WordSeparator);
            start = end;
        }
        return marked.ToString();
    }

    static bool IsThai(char sign) => sign is >= '\u0E00' and <= '\u0E7F';
}
