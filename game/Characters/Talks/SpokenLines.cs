using Casolet.Engine;
using Casolet.Ui;

namespace Casolet.Characters;

static class SpokenLines
{
    /// <summary>Begins a line of a talk with its voice. One that is shown at once silences all voices.</summary>
    /// <returns>The words that are still to be written; null if they stand there already.</returns>
    public static string? Say(this ContentDialogueNode line, Text text)
    {
        var words = Architecture.Current.GetSystem<LocaleSystem>().GetLocaleContent(line.Content);
        if (line.IsImmediatelyShow)
        {
            SoundManager.ExecuteEvent("VO_All_Stop");
            text.Value = words;
            return null;
        }
        if (line.SoundEvent.Length > 0)
            SoundManager.ExecuteEvent(line.SoundEvent);
        return words;
    }
}
