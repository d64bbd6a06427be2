using Casolet.Config;
using Casolet.State;

namespace Casolet.Characters;

/// <summary>The current dialogue. Raises an event for each step. Popups display the steps and request the next one.</summary>
public sealed class DialogueSystem : AbstractSystem
{
    const string Player = "MainPlayerName";

    BaseDialogueNode? mCurrentNode;
    bool mIsDialogueEnded;
    DialoguePositionType lastSpeaker;

    public DialogueData? mCurrentDialogueData { get; private set; }

    /// <summary>Whether the dialogue skips to its first choice, or to its end if it has no choices.</summary>
    public bool ImmediatelyShow { get; private set; }

    /// <summary>Loads a dialogue without starting it.</summary>
    /// <param name="isImmediatelyShow">See <see cref="ImmediatelyShow"/>.</param>
    /// <param name="currentIndex">Side of the previous speaker: 1 left, 2 right. The speakers take turns, so the other side begins.</param>
    /// <returns>False if the dialogue doesn't exist or is empty.</returns>
    public bool Initialize(string groupKey, bool isImmediatelyShow, int currentIndex)
    {
        (ImmediatelyShow, mCurrentNode, mIsDialogueEnded, lastSpeaker) = (isImmediatelyShow, null, false, (DialoguePositionType)currentIndex);
        if (DialogueGroupsConfigTemplateByte.Instance?.Tem(groupKey) is not { } group)
        {
            this.LogError($"Dialogue {groupKey} isn't in the table");
            return false;
        }
        var talk = mCurrentDialogueData = new DialogueData(group, isImmediatelyShow);
        (talk.LeftSpeaker, talk.RightSpeaker) = (ResolvePlayerName(talk.LeftSpeaker), ResolvePlayerName(talk.RightSpeaker));
        return talk.RootNode is not EndDialogueNode;
    }

    /// <summary>Adds a speaker to the current dialogue, on the side that has none.</summary>
    public void SetCustomNpcData(string blueprint, float scale, string name)
    {
        if (mCurrentDialogueData is not { } talk)
            return;
        var speaker = ResolvePlayerName(new(blueprint, scale, name));
        if (talk.RightSpeaker.IsEmpty)
            talk.RightSpeaker = speaker;
        else if (talk.LeftSpeaker.IsEmpty)
            talk.LeftSpeaker = speaker;
    }

    public void Start()
    {
        mCurrentNode = mCurrentDialogueData?.RootNode;
        UpdateContentPosition();
        RaiseContentChangedEvent();
    }

    /// <summary>Goes to the next step. At a choice, waits until the player has chosen an answer.</summary>
    public void Next()
    {
        if (mIsDialogueEnded || mCurrentNode == null)
            return;
        if (mCurrentNode is BranchDialogNode { SelectedIndex: < 0 })
        {
            RaiseContentChangedEvent();
            return;
        }
        mCurrentNode = mCurrentNode is BranchDialogNode branch ? branch.Nodes[branch.SelectedIndex] : mCurrentNode.Next;
        if (mCurrentNode is RandomEventDialogueNode or EndDialogueNode)
        {
            mIsDialogueEnded = true;
            EndDialogue();
            return;
        }
        UpdateContentPosition();
        RaiseContentChangedEvent();
    }

    /// <summary>Skips the dialogue's lines until the player has to choose an answer, or until the end.</summary>
    public void LastContent()
    {
        mCurrentNode = mCurrentDialogueData?.RootNode;
        UpdateContentPosition();
        while (mCurrentNode != null && mCurrentNode is not BranchDialogNode && !mIsDialogueEnded)
            Next();
    }

    /// <param name="index">Index of the player's answer.</param>
    public void SetBranchNodeSelectedIndex(int index)
    {
        if (mCurrentNode is BranchDialogNode branch)
            branch.SelectedIndex = index;
    }

    // Event handlers may continue the dialogue, so the current step is cleared before they run.
    void EndDialogue()
    {
        var last = mCurrentNode!;
        mCurrentNode = null;
        this.SendEvent(new DialogueContentEndEvent(last));
    }

    void RaiseContentChangedEvent()
    {
        if (mCurrentNode != null)
            this.SendEvent(new DialogueContentChangeEvent(mCurrentNode));
    }

    void UpdateContentPosition()
    {
        if (mCurrentNode is ContentDialogueNode line)
            line.PositionType = DeterminePositionType();
    }

    DialoguePositionType DeterminePositionType()
    {
        if (mCurrentDialogueData!.LeftSpeaker.IsEmpty)
            return DialoguePositionType.Right;
        if (mCurrentDialogueData.RightSpeaker.IsEmpty)
            return DialoguePositionType.Left;
        return lastSpeaker = lastSpeaker == DialoguePositionType.Left ? DialoguePositionType.Right : DialoguePositionType.Left;
    }

    SpeakerInfo ResolvePlayerName(SpeakerInfo speaker) =>
        speaker.Name == Player ? speaker with { Name = this.GetModel<PlayerModel>().MainPlayerName.Value ?? "", IsAdaptorName = false } : speaker;
}
