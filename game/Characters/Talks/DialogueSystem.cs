using Casolet.Config;
using Casolet.Engine;
using Casolet.State;

namespace Casolet.Characters;

/// <summary>Holds the current talk and walks through it. Windows show what it announces, and ask for more.</summary>
public sealed class DialogueSystem : AbstractSystem
{
    const string Player = "MainPlayerName";

    BaseDialogueNode? mCurrentNode;
    bool mIsDialogueEnded;
    DialoguePositionType lastSpeaker;

    public DialogueData? mCurrentDialogueData { get; private set; }

    /// <summary>The talk begins with its choice, or its end.</summary>
    public bool ImmediatelyShow { get; private set; }

    /// <param name="currentIndex">Who spoke before the first line: 1 left, 2 right. Two speakers take turns.</param>
    /// <returns>False when there is no such talk, or nothing is said in it.</returns>
    public bool Initialize(string groupKey, bool isImmediatelyShow, int currentIndex)
    {
        (ImmediatelyShow, mCurrentNode, mIsDialogueEnded, lastSpeaker) = (isImmediatelyShow, null, false, (DialoguePositionType)currentIndex);
        if (DialogueGroupsConfigTemplateByte.Instance?.Tem(groupKey) is not { } group)
        {
            this.LogError($"Dialogue {groupKey} isn't in the table");
            return false;
        }
        var talk = mCurrentDialogueData = new DialogueData(group, isImmediatelyShow);
        (talk.LeftSpeaker, talk.RightSpeaker) = (WithPlayersName(talk.LeftSpeaker), WithPlayersName(talk.RightSpeaker));
        return talk.RootNode is not EndDialogueNode;
    }

    /// <summary>Somebody joins where nobody stands.</summary>
    public void SetCustomNpcData(string blueprint, float scale, string name)
    {
        if (mCurrentDialogueData is not { } talk)
            return;
        var speaker = WithPlayersName(new(blueprint, scale, name));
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

    /// <summary>One step. At a choice nothing follows before the player has chosen.</summary>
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

    /// <summary>Goes on to the first choice, or to the end.</summary>
    public void LastContent()
    {
        mCurrentNode = mCurrentDialogueData?.RootNode;
        UpdateContentPosition();
        while (mCurrentNode != null && mCurrentNode is not BranchDialogNode && !mIsDialogueEnded)
            Next();
    }

    /// <param name="index">-1 takes the choice back.</param>
    public void SetBranchNodeSelectedIndex(int index)
    {
        if (mCurrentNode is BranchDialogNode branch)
            branch.SelectedIndex = index;
    }

    // Whoever hears of a step may ask for the next one at once, so all is settled before it is told.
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

    SpeakerInfo WithPlayersName(SpeakerInfo speaker) =>
        speaker.Name == Player ? speaker with { Name = this.GetModel<PlayerModel>().MainPlayerName.Value ?? "", IsAdaptorName = false } : speaker;
}
