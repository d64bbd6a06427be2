using Casolet.Engine;

namespace Casolet.Sound;

/// <summary>A sequence begins anew.</summary>
public readonly record struct ResetPlayStepIndexEvent;

/// <summary>The children of a sequence in the order in which they play, and which one comes next.</summary>
[Wired]
public sealed partial class SequencePlayListBox
{
    bool isRevering;

    public int playStepIndex;

    /// <summary>Unique ids; one may come more than once.</summary>
    public List<string> playList = [];

    public int Count => playList.Count;

    public bool HasPlayList => playList.Count > 0;

    public int PlayStepIndex => HasPlayList ? playStepIndex : -1;

    public ContainerTreeElement? GetItemByIndex(int index) =>
        (uint)index < (uint)playList.Count ? RunTimeReferenceContainerManager.Instance.GetElementByUniqueID(playList[index]) : null;

    public void Next(SequenceMode mode) =>
        _ = mode == SequenceMode.Restart ? NextRestart(ref playStepIndex, Count) : NextReverse(ref playStepIndex, ref isRevering, Count);

    public void ResetPlayStepIndex()
    {
        playStepIndex = 0;
        Architecture.Current.SendEvent<ResetPlayStepIndexEvent>();
    }

    /// <summary>One on, and from the last one to the first. True when a round is over.</summary>
    internal static bool NextRestart(ref int index, int count)
    {
        index = index < 0 || index + 1 >= count ? 0 : index + 1;
        return index == 0;
    }

    /// <summary>To the last one and back, without repeating the ends. True when a round is over.</summary>
    internal static bool NextReverse(ref int index, ref bool isBack, int count)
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
