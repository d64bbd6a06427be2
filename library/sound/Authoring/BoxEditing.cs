namespace Casolet.Sound;

public sealed partial class ReferenceAudioClipBox
{
    public void AddEmpty() => clipInfoList.Add(new());

    /// <summary>The new one is used from now on.</summary>
    public void AddAudioClip(string name, string path)
    {
        clipInfoList.Add(new() { nameStr = name, audioClipFullPath = path });
        useIndex = clipInfoList.Count - 1;
    }

    public void RemoveByIndex(int index)
    {
        if (!CanGetAudioData(index))
            return;
        clipInfoList.RemoveAt(index);
        if (index == useIndex)
            useIndex = 0;
        else if (index < useIndex)
            useIndex--;
    }
}

public sealed partial class SequencePlayListBox
{
    public void Add(string uid)
    {
        playStepIndex = 0;
        playList.Add(uid);
    }

    /// <param name="at">-1 for the end.</param>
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

    public bool Move(int from, int target)
    {
        if ((uint)from >= (uint)Count || target < 0 || target > Count)
            return false;
        var entry = playList[from];
        playList.RemoveAt(from);
        playList.Insert(from < target ? target - 1 : target, entry);
        return true;
    }

    /// <summary>Takes entries out and puts them, in their order, at a place of what is left.</summary>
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
}

public sealed partial class RTPCItem
{
    public RTPCItem Clone() => new() { xAxisUniqueID = xAxisUniqueID, rtpcYAxisType = rtpcYAxisType, animationCurve = [.. animationCurve] };
}

public sealed partial class RTPCBox
{
    /// <summary>An index right behind the last one makes a new curve.</summary>
    public bool TryGetOrCreateItem(int index, out RTPCItem? item)
    {
        if (index == curveDataList.Count)
            curveDataList.Add(new());
        item = (uint)index < (uint)curveDataList.Count ? curveDataList[index] : null;
        return item != null;
    }

    public void RemoveItems(IEnumerable<int> indexes)
    {
        foreach (var index in indexes.OrderDescending())
            if ((uint)index < (uint)curveDataList.Count)
                curveDataList.RemoveAt(index);
    }

    public bool TryPasteItems(IEnumerable<int> indexes, out List<int> newIndexes)
    {
        RTPCItem[] copied = [.. indexes.Where(index => (uint)index < (uint)curveDataList.Count).Select(index => curveDataList[index].Clone())];
        newIndexes = [.. Enumerable.Range(curveDataList.Count, copied.Length)];
        curveDataList.AddRange(copied);
        return copied.Length > 0;
    }
}
