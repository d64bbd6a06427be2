using Casolet.Ui;

namespace Casolet.Characters;

static class DialogueLineExtensions
{
    /// <summary>Plays the voice for a line of a dialogue. If the line is shown immediately, sets the text and stops all voices instead.</summary>
    /// <returns>The text that the caller has to write character by character; null if the line is already complete.</returns>
    public static string? PlayVoiceAndGetText(this ContentDialogueNode line, Text text)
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
