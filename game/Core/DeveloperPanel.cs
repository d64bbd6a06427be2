namespace Casolet.Core;

/// <summary>The saved settings for developers.</summary>
public static class DeveloperPanel
{
    const string DialoguesInTurnSetting = "DialogueOrderCheat";

    /// <summary>Whether pages show additional buttons for developers, such as the one that opens the developer panel.</summary>
    public static bool IsOn => KeyValueSettings.Get(nameof(DeveloperPanel), 0) == 1;

    /// <summary>Whether dialogues that are normally chosen at random appear in turn, so that developers can see all of them.</summary>
    public static bool ShowsDialoguesInTurn
    {
        get => KeyValueSettings.Get(DialoguesInTurnSetting, 0) != 0;
        set => KeyValueSettings.Set(DialoguesInTurnSetting, value ? 1 : 0);
    }
}
