namespace Casolet.Sound;

public sealed partial class SequencePlayListBox
{
    List<int>? cloneChildIndexList;

    public void Add(string uid)
    {
        playStepIndex = 0;
        playList.Add(uid);
    }

    /// <param name="at">Index at which to insert the ids; -1 for the end.</param>
    public void InsertRange(IEnumerable<string> uids, int at)
    {
        playStepIndex = 0;
        playList.InsertRange(at < 0 || at > Count ? Count : at, uids);
    }

    public void Remove(string uid) => playList.RemoveAll(entry => entry == uid);

    public void Remove(int index)
    {
        if ((uint)index >= (uint)Count)
            return;
        playList.RemoveAt(index);
        playStepIndex = Count == 0 ? -1 : 0;
    }

    public void Remove(IEnumerable<int> indices)
    {
        foreach (var index in indices)
            Remove(index);
    }

    public bool Move(int from, int target)
    {
        if ((uint)from >= (uint)Count || target < 0 || target > Count)
            return false;
        var entry = playList[from];
        playList.RemoveAt(from);
        playList.Insert(from < target ? target - 1 : target, entry);
        return true;
    }

    /// <summary>Moves several entries and keeps their order. The target is an index in the list without these entries.</summary>
    public bool Move(IReadOnlyCollection<int> indices, int target)
    {
        if (target < 0 || target > Count || indices.Any(index => (uint)index >= (uint)Count))
            return false;
        string[] taken = [.. indices.Order().Select(index => playList[index])];
        foreach (var index in indices.OrderDescending())
            playList.RemoveAt(index);
        playList.InsertRange(Math.Min(target, Count), taken);
        return true;
    }

    public bool TryChangePlayIndex(int index)
    {
        if ((uint)index >= (uint)Count)
            return false;
        playStepIndex = index;
        return true;
    }

    public void ZeroPlayListIndex() => playStepIndex = playStepIndex == -1 ? -1 : 0;

    /// <summary>Moves to the next sound in the play list, or from the last to the first. Returns the new index.</summary>
    public int GetIndexRestartMode()
    {
        AdvanceInRestartMode(ref playStepIndex, Count);
        return playStepIndex;
    }

    /// <summary>Moves to the previous entry, or from the first one to the last, and returns its index.</summary>
    public int ReverseIndex()
    {
        var back = playStepIndex > 0 ? playStepIndex - 1 : Count - 1;
        return playStepIndex = (uint)back < (uint)Count ? back : 0;
    }

    /// <summary>Gets the sound containers of the play list in order. Returns false if one of them no longer exists.</summary>
    public bool TryGetPlayListToTreeElement(out List<ContainerTreeElement> elements)
    {
        elements = [.. Enumerable.Range(0, Count).Select(GetItemByIndex).TakeWhile(static element => element != null).OfType<ContainerTreeElement>()];
        return elements.Count == Count;
    }

    /// <summary>Fills this copied play list from the copied group of sounds. Returns false if a sound is missing.</summary>
    public bool TryParseCloneIndexToPlayList(ContainerTreeElement? element)
    {
        if (element == null)
            return false;
        if (cloneChildIndexList is not { Count: > 0 } places)
            return true;
        playList = [.. places.Select(place => element.m_Children?.ElementAtOrDefault(place)).OfType<ContainerTreeElement>()
            .Select(static child => child.UniqueID)];
        if (Count == places.Count)
            return true;
        playList.Clear();
        return false;
    }

    /// <summary>Copies the play list. The copy is empty until <see cref="TryParseCloneIndexToPlayList"/> adds its sounds.</summary>
    public SequencePlayListBox Clone() => new() { playStepIndex = playStepIndex, cloneChildIndexList = CloneChildIndexList() };

    List<int> CloneChildIndexList() =>
        [.. playList.Select((uid, index) =>
            GetItemByIndex(index) is { m_Parent.m_Children: { } children } element && children.IndexOf(element) is >= 0 and var place
                ? place
                : throw new InvalidOperationException($"没有找到对应的child的index: {uid}"))];
}

public sealed partial class SequenceContainer
{
    /// <summary>Moves to the next entry of the play list without playing it, or to the previous one if the sequence is reversed.</summary>
    public int ModifyPlayIconIndex() =>
        mSequenceMode == SequenceMode.Reverse ? _sequencePlayListBox.ReverseIndex() : _sequencePlayListBox.GetIndexRestartMode();
}
