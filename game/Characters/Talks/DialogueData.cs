using Casolet.Config;
using Casolet.Engine;

namespace Casolet.Characters;

/// <summary>One of the two who talk.</summary>
/// <param name="Blueprint">The figure's template; empty when nobody stands there.</param>
/// <param name="IsAdaptorName">The name is the key of a text.</param>
public sealed record SpeakerInfo(string Blueprint, float Scale, string Name, bool IsAdaptorName = true)
{
    public bool IsEmpty => string.IsNullOrEmpty(Blueprint);
}

/// <summary>A talk as a tree of lines and choices, made from its rows in the tables.</summary>
public sealed class DialogueData
{
    readonly bool mIsImmediatelyShow;
    readonly Stack<string> way = new();

    /// <param name="isImmediatelyShow">Words stand there at once instead of being written.</param>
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

    // A talk that leads back to itself, or to nowhere, ends there.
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

    // What a row is shows in how its id begins.
    BaseDialogueNode CreateNode(string id, DialogueContentsConfigTemplate row) => id switch
    {
        _ when id.StartsWith("random_event", StringComparison.Ordinal) => new RandomEventDialogueNode(id),
        _ when id.StartsWith("button_event", StringComparison.Ordinal) => new ButtonDialogueNode(row.TextKey, (DialogueButtonType)row.ButtonType),
        _ when id.StartsWith("branch", StringComparison.Ordinal) => new BranchDialogNode(),
        _ => new ContentDialogueNode(row.TextKey, row.AniName, mIsImmediatelyShow),
    };
}
