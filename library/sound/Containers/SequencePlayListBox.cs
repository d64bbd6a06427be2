namespace Casolet.Sound;

/// <summary>Sent when a sequence container starts again with its first child.</summary>
public readonly record struct ResetPlayStepIndexEvent;

/// <summary>The play list of a sequence container: its children in playing order, and the index of the next one.</summary>
[DataInclude]
public sealed partial class SequencePlayListBox
{
    bool isRevering;

    public int playStepIndex;

    /// <summary>Unique ids of the sound containers to play. An id can occur more than once.</summary>
    public List<string> playList = [];

    public int Count => playList.Count;

    public bool HasPlayList => playList.Count > 0;

    public int PlayStepIndex => HasPlayList ? playStepIndex : -1;

    public ContainerTreeElement? GetItemByIndex(int index) =>
        (uint)index < (uint)playList.Count ? RunTimeReferenceContainerManager.Instance.GetElementByUniqueID(playList[index]) : null;

    public void Next(SequenceMode mode) =>
        _ = mode == SequenceMode.Restart
            ? AdvanceInRestartMode(ref playStepIndex, Count)
            : AdvanceInReverseMode(ref playStepIndex, ref isRevering, Count);

    public void ResetPlayStepIndex()
    {
        playStepIndex = 0;
        Architecture.Current.SendEvent<ResetPlayStepIndexEvent>();
    }

    /// <summary>Moves to the next index. After the last one, starts again with the first one and returns true.</summary>
    internal static bool AdvanceInRestartMode(ref int index, int count)
    {
        index = index < 0 || index + 1 >= count ? 0 : index + 1;
        return index == 0;
    }

    /// <summary>Moves the index by one: forward to the end of the list, then back. Returns true after each full round.</summary>
    internal static bool AdvanceInReverseMode(ref int index, ref bool isBack, int count)
    {
        if (count < 2)
        {
            index = 0;
            return true;
        }
        if (index >= count - 1)
            (index, isBack) = (count - 1, true);
        var isOver = isBack && index <= 0;
        if (isOver)
            isBack = false;
        index += isBack ? -1 : 1;
        return isOver;
    }
}
