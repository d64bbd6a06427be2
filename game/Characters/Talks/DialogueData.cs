using Casolet.Config;

namespace Casolet.Characters;

/// <summary>One of the two speakers in a dialogue.</summary>
/// <param name="Blueprint">Path of the speaker's blueprint. Empty if there is no speaker on this side.</param>
/// <param name="IsAdaptorName">Whether the name is the key of a localized text.</param>
public sealed record SpeakerInfo(string Blueprint, float Scale, string Name, bool IsAdaptorName = true)
{
    public bool IsEmpty => string.IsNullOrEmpty(Blueprint);
}

/// <summary>A dialogue as a tree of lines and choices, built from the configuration tables.</summary>
public sealed class DialogueData
{
    readonly bool mIsImmediatelyShow;
    readonly Stack<string> way = new();

    /// <param name="isImmediatelyShow">Whether lines appear as a whole instead of character by character.</param>
    public DialogueData(DialogueGroupsConfigTemplate group, bool isImmediatelyShow)
    {
        mIsImmediatelyShow = isImmediatelyShow;
        LeftSpeaker = new(group.LeftCharacterBlueprint, group.LeftCharacterScale, group.LeftCharacterName);
        RightSpeaker = new(group.RightCharacterBlueprint, group.RightCharacterScale, group.RightCharacterName);
        RootNode = BuildTree(group.StartContentId);
    }

    public SpeakerInfo LeftSpeaker { get; set; }
    public SpeakerInfo RightSpeaker { get; set; }
    public BaseDialogueNode RootNode { get; }

    // Creates the dialogue step with this id and all steps after it.
    BaseDialogueNode BuildTree(string id)
    {
        if (id.Length == 0)
            return new EndDialogueNode();
        if (way.Contains(id) || DialogueContentsConfigTemplateByte.Instance?.Tem(id) is not { } row)
        {
            Log.Error($"Dialogue content {id} {(way.Contains(id) ? "leads back to itself" : "isn't in the table")}");
            return new EndDialogueNode();
        }
        way.Push(id);
        var node = CreateNode(id, row);
        node.SoundEvent = row.SoundEvent;
        if (node is BranchDialogNode branch && row.NextContentId.Length > 0)
            foreach (var next in row.NextContentId)
                branch.AddNode(BuildTree(next));
        else
            node.Next = BuildTree(row.NextContentId.FirstOrDefault(""));
        way.Pop();
        return node;
    }

    // The prefix of the id determines the type of the node.
    BaseDialogueNode CreateNode(string id, DialogueContentsConfigTemplate row) => id switch
    {
        _ when id.StartsWith("random_event", StringComparison.Ordinal) => new RandomEventDialogueNode(id),
        _ when id.StartsWith("button_event", StringComparison.Ordinal) => new ButtonDialogueNode(row.TextKey, (DialogueButtonType)row.ButtonType),
        _ when id.StartsWith("branch", StringComparison.Ordinal) => new BranchDialogNode(),
        _ => new ContentDialogueNode(row.TextKey, row.AniName, mIsImmediatelyShow),
    };
}
