namespace Casolet.Sound;

/// <summary>Plays a group of sounds. Subclasses choose the sounds and their order.</summary>
public abstract class OtherContainerPlayer : ContainerPlayerBase
{
    protected readonly List<ContainerPlayerBase> playerChildrenList = [];
    protected readonly HashSet<int> mPlayedChildIDList = [];
    protected int mLoopsCount;
    protected int CanPlayChildCount = 1;
    protected int IsPlayingChildCount;
    protected int IsPlayingFailedCount;

    public override void PlayContainer()
    {
        if (mElement.hasChildren_Logic)
            PlayOtherContainer();
        else
            EndWithoutPlayableChild();
    }

    public override void StopContainer(SubEventDataArg arg, int id, SubSoundEvent? subSoundEvent)
    {
        base.StopContainer(arg, id, subSoundEvent);
        if (id != ExecuteSoundEventReturnData.None)
            StopAllChildren(arg, subSoundEvent);
        if (playerChildrenList.Count == 0)
            CurPlayOver();
    }

    protected override IEnumerable<ContainerPlayerBase> Children => playerChildrenList.ToArray();

    /// <summary>Whether to play another sound of the group after the current one has ended.</summary>
    protected abstract bool IsContinuePlay();

    protected virtual void PlayOtherContainer() => PlayNextChild();

    protected virtual ContainerTreeElement? GetAChild() => null;

    protected void PlayNextChild()
    {
        if (GetAChild() is not { } child)
        {
            CurPlayOver();
            return;
        }
        mPlayedChildIDList.Add(child.TreeTempID);
        PlayChildContainer(child);
    }

    protected bool PlayChildContainer(ContainerTreeElement element)
    {
        var child = System.PlayChildContainer(this, element);
        IsPlayingChildCount++;
        if (child is { IsOver: false })
        {
            playerChildrenList.Add(child);
            // When a group is paused, it fades out first. If the next sound of the group starts during this time, pause it immediately.
            if (IsPause)
                child.PauseContainer(SubEventDataArg.Immediate, ContainerCacheID);
            return true;
        }
        if (child != null)
            CacheModel.IsLimitStop(child);
        if (++IsPlayingFailedCount >= CanPlayChildCount)
            EndWithoutPlayableChild();
        return false;
    }

    protected void StopAllChildren(SubEventDataArg arg, SubSoundEvent? subSoundEvent)
    {
        foreach (var child in Children)
            if (subSoundEvent?.TraverseAllElementCheckIsIgnore(child.mElement) == true)
                SoundLog.Log($"{child.ContainerName} 被停止事件忽略", LogTag.EventLog);
            else
                child.StopContainer(arg, child.ContainerCacheID, subSoundEvent);
    }

    protected override void OnChildrenPlayerOverCallBack(ContainerPlayerBase child)
    {
        if (!playerChildrenList.Remove(child))
            return;
        var isLimit = CacheModel.IsLimitStop(child);
        if (isLimit || CacheModel.IsStopAll)
        {
            mIsStop = true;
            if (isLimit && Parent != null)
                CacheModel.ContainerLimitStop(this);
        }
        if (playerChildrenList.Count == 0)
            CurPlayerAllChildrenOver();
    }

    protected virtual void CurPlayerAllChildrenOver()
    {
        if (!mIsStop && IsContinuePlay())
            PlayNextChild();
        else
            CurPlayOver();
    }

    /// <summary>Ends the playback of a group of sounds because none could be started, for example because too many are already playing.</summary>
    protected void EndWithoutPlayableChild()
    {
        if (IsOver)
            return;
        if (Parent != null)
            CacheModel.ContainerLimitStop(this);
        CurPlayOver();
    }

    protected bool IsPlayedChildRound() => mElement.m_Children?.Exists(child => !mPlayedChildIDList.Contains(child.TreeTempID)) != true;
}

/// <summary>Draws random indices and remembers recent ones, to avoid repetitions.</summary>
public sealed class NonRepeatingIndexPicker
{
    readonly List<int> deck = [];
    readonly List<int> rejected = [];
    readonly Dictionary<int, int> picksSinceLastUse = [];
    int lastIndex = -1;

    /// <param name="shuffles">Whether every index is drawn once before any is repeated.</param>
    /// <param name="othersBetween">Minimum number of other indices between two draws of the same one.</param>
    public int Draw(int count, bool shuffles, int othersBetween)
    {
        if (count == 1)
            return 0;
        deck.RemoveAll(index => index >= count);
        if (deck.Count == 0)
            deck.AddRange(Enumerable.Range(0, count));
        var drawn = Draw(shuffles, othersBetween);
        deck.AddRange(rejected);
        rejected.Clear();
        if (shuffles)
            deck.Remove(drawn);
        lastIndex = drawn;
        foreach (var index in picksSinceLastUse.Keys)
            picksSinceLastUse[index]++;
        if (othersBetween > 0)
            picksSinceLastUse[drawn] = 0;
        return drawn;
    }

    public void Clear()
    {
        deck.Clear();
        picksSinceLastUse.Clear();
        lastIndex = -1;
    }

    int Draw(bool shuffles, int othersBetween)
    {
        while (deck.Count > 0)
        {
            var index = deck[Random.Shared.Next(deck.Count)];
            if (!(shuffles && index == lastIndex) && picksSinceLastUse.GetValueOrDefault(index, int.MaxValue) >= othersBetween)
                return index;
            deck.Remove(index);
            rejected.Add(index);
        }
        // If no index is allowed, use the one that was picked longest ago.
        return rejected.MaxBy(index => picksSinceLastUse.GetValueOrDefault(index, int.MaxValue));
    }
}

public sealed class RandomContainerPlayer : OtherContainerPlayer
{
    readonly NonRepeatingIndexPicker ownIndexPicker = new();

    protected override ContainerTreeElement? GetAChild()
    {
        if (mElement.referenceContainer is not RandomContainer container || mElement.m_Children is not { Count: > 0 } children)
            return null;
        var memory = container.mPlayModeType == PlayModeType.Continue ? ownIndexPicker : container.Memory;
        var between = container.avoidRepeatingLast ? Math.Min(container.lastCount, children.Count - 1) : 0;
        return (ContainerTreeElement)children[memory.Draw(children.Count, container.mRandomMode == RandomMode.Shuffle, between)];
    }

    protected override bool IsContinuePlay()
    {
        if (mElement.referenceContainer is not RandomContainer { mPlayModeType: PlayModeType.Continue } container)
            return false;
        if (!IsPlayedChildRound())
            return true;
        mPlayedChildIDList.Clear();
        return container.GetIsLoop(ref mLoopsCount);
    }
}

/// <summary>Sent when a play list starts a sound. <c>playIndex</c> is the index of the following sound.</summary>
public readonly record struct SequencePlayListNextPlayIndexEvent(string uniqueID, int playIndex);

public sealed class SequenceContainerPlayer : OtherContainerPlayer
{
    int playContinueIndex;
    bool isRevering;
    bool isPlayRound;

    protected override void PlayOtherContainer()
    {
        // If a start index was set for the container, start there. It applies to only one playback.
        if (mElement.referenceContainer is SequenceContainer { mPlayModeType: PlayModeType.Continue } container)
        {
            playContinueIndex = container.GetPlayIndex();
            container.ResetIndex();
        }
        base.PlayOtherContainer();
    }

    protected override ContainerTreeElement? GetAChild()
    {
        if (mElement.referenceContainer is not SequenceContainer container)
        {
            SoundLog.LogError("referenceContainer转换为SequenceContainer失败", LogTag.SoundLog);
            return null;
        }
        var list = container._sequencePlayListBox;
        if (container.mPlayModeType == PlayModeType.Step)
        {
            var step = container.GetStepIndex();
            VTSoundArchitecture.Interface.SendEvent(new SequencePlayListNextPlayIndexEvent(mElement.UniqueID, list.PlayStepIndex));
            return list.GetItemByIndex(step);
        }
        var index = playContinueIndex;
        isPlayRound |= container.mSequenceMode == SequenceMode.Restart
            ? SequencePlayListBox.AdvanceInRestartMode(ref playContinueIndex, list.Count)
            : SequencePlayListBox.AdvanceInReverseMode(ref playContinueIndex, ref isRevering, list.Count);
        return list.GetItemByIndex(index);
    }

    protected override bool IsContinuePlay()
    {
        if (mElement.referenceContainer is not SequenceContainer { mPlayModeType: PlayModeType.Continue } container)
            return false;
        if (!isPlayRound)
            return true;
        isPlayRound = false;
        return container.GetIsLoop(ref mLoopsCount);
    }
}

/// <summary>Plays all children simultaneously. Their sounds start on exactly the same audio sample.</summary>
public sealed class BlendContainerPlayer : OtherContainerPlayer
{
    int childStopByLimitCount;

    protected override bool IsContinuePlay() => false;

    protected override void PlayOtherContainer()
    {
        var pool = VTSoundArchitecture.Interface.GetModel<PlayContainerPoolModel>();
        var children = mElement.m_Children!;
        CanPlayChildCount = children.Count;
        var isPutInPool = !pool.NeedPutInPool;
        pool.NeedPutInPool = true;
        try
        {
            foreach (var child in children)
                PlayChildContainer((ContainerTreeElement)child);
            if (isPutInPool)
                pool.PlayPoolContainer();
        }
        finally
        {
            // Clear the pool of waiting sounds even after an error. Otherwise, later sounds would never start.
            if (isPutInPool)
                pool.Clear();
        }
        if (playerChildrenList.Count == 0)
            CurPlayOver();
    }

    protected override void OnChildrenPlayerOverCallBack(ContainerPlayerBase child)
    {
        if (!playerChildrenList.Remove(child))
            return;
        if (CacheModel.IsLimitStop(child))
            childStopByLimitCount++;
        if (playerChildrenList.Count > 0 || IsPlayingChildCount < CanPlayChildCount)
            return;
        if (childStopByLimitCount == CanPlayChildCount)
            EndWithoutPlayableChild();
        else
            CurPlayOver();
    }
}
