using Casolet.Ui;

namespace Casolet.Characters;

public enum DialoguePositionType { None, Left, Right }

public enum DialogueButtonType { None }

/// <summary>One step of a dialogue, such as a line of text or a choice.</summary>
public abstract class BaseDialogueNode
{
    public string SoundEvent { get; set; } = "";

    /// <summary>The next step. Null for a choice, where the player's answer decides.</summary>
    public BaseDialogueNode? Next { get; set; }
}

/// <summary>A line of text that one of the speakers says.</summary>
/// <param name="content">Key of the localized text.</param>
/// <param name="isImmediatelyShow">Whether the line appears as a whole instead of character by character.</param>
public sealed class ContentDialogueNode(string content, string animationName, bool isImmediatelyShow) : BaseDialogueNode
{
    public string Content { get; } = content;
    public string AnimationName { get; } = animationName;
    public bool IsImmediatelyShow { get; } = isImmediatelyShow;

    /// <summary>Whether the speaker is on the left or on the right of the screen. Set when the dialogue reaches this line.</summary>
    public DialoguePositionType PositionType { get; set; }

    /// <summary>Plays the voice for this line. If the line is shown immediately, sets the text and stops all voices instead.</summary>
    /// <returns>The text that the caller has to write character by character; null if the line is already complete.</returns>
    public string? PlayVoiceAndGetText(Text text)
    {
        var words = Architecture.Current.GetSystem<LocaleSystem>().GetLocaleContent(Content);
        if (IsImmediatelyShow)
        {
            SoundManager.ExecuteEvent("VO_All_Stop");
            text.Value = words;
            return null;
        }
        if (SoundEvent.Length > 0)
            SoundManager.ExecuteEvent(SoundEvent);
        return words;
    }
}

/// <summary>An answer that the player can choose.</summary>
/// <param name="content">Key of the localized text.</param>
public sealed class ButtonDialogueNode(string content, DialogueButtonType buttonType) : BaseDialogueNode
{
    public string Content { get; } = content;
    public DialogueButtonType ButtonType { get; } = buttonType;
}

/// <summary>A choice between several answers.</summary>
public sealed class BranchDialogNode : BaseDialogueNode
{
    readonly List<BaseDialogueNode> nodes = [];

    public IReadOnlyList<BaseDialogueNode> Nodes => nodes;

    /// <summary>Index of the player's answer; -1 before the player has chosen.</summary>
    public int SelectedIndex { get; set; } = -1;

    public void AddNode(BaseDialogueNode node) => nodes.Add(node);
}

/// <summary>The last step of a dialogue with a visitor. It triggers an action, for example a gift.</summary>
/// <param name="selectedTask">Id of the action.</param>
public sealed class RandomEventDialogueNode(string selectedTask) : BaseDialogueNode
{
    public string SelectedTask { get; } = selectedTask;
}

public sealed class EndDialogueNode : BaseDialogueNode;
