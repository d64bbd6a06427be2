namespace Casolet.Characters;

public enum DialoguePositionType { None, Left, Right }

public enum DialogueButtonType { None }

/// <summary>One step of a dialogue.</summary>
public abstract class BaseDialogueNode
{
    public string SoundEvent { get; set; } = "";

    /// <summary>What follows, unless the player chooses.</summary>
    public BaseDialogueNode? Next { get; set; }
}

/// <summary>A line that somebody says.</summary>
/// <param name="content">The key of the text.</param>
/// <param name="isImmediatelyShow">The words stand there at once instead of being written.</param>
public sealed class ContentDialogueNode(string content, string animationName, bool isImmediatelyShow) : BaseDialogueNode
{
    public string Content { get; } = content;
    public string AnimationName { get; } = animationName;
    public bool IsImmediatelyShow { get; } = isImmediatelyShow;

    /// <summary>Who speaks; known once it is this line's turn.</summary>
    public DialoguePositionType PositionType { get; set; }
}

/// <summary>An answer that the player can choose.</summary>
/// <param name="content">The key of the text.</param>
public sealed class ButtonDialogueNode(string content, DialogueButtonType buttonType) : BaseDialogueNode
{
    public string Content { get; } = content;
    public DialogueButtonType ButtonType { get; } = buttonType;
}

/// <summary>Where the player chooses between answers.</summary>
public sealed class BranchDialogNode : BaseDialogueNode
{
    readonly List<BaseDialogueNode> nodes = [];

    public IReadOnlyList<BaseDialogueNode> Nodes => nodes;

    /// <summary>-1 until the player has chosen.</summary>
    public int SelectedIndex { get; set; } = -1;

    public void AddNode(BaseDialogueNode node) => nodes.Add(node);
}

/// <summary>An end from which something follows on the main page.</summary>
public sealed class RandomEventDialogueNode(string selectedTask) : BaseDialogueNode
{
    public string SelectedTask { get; } = selectedTask;
}

public sealed class EndDialogueNode : BaseDialogueNode;
