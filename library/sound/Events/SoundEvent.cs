using Casolet.Engine;

namespace Casolet.Sound;

/// <summary>What happens when the game names an event: its actions, in order.</summary>
public sealed partial class SoundEvent : DataAsset
{
    public List<SubSoundEvent> elementList = [];

    /// <summary>Something is missing before it can be heard.</summary>
    [NotWired] public bool IsShowRed { get; set; }
}

/// <summary>One action of an event.</summary>
[Wired]
public sealed partial class SubSoundEvent
{
    public bool enableSelf = true;
    public ExecuteSoundType executeSoundType;

    /// <summary>The container it is about.</summary>
    public ReferenceContainerBox referenceContainerBox = new();

    /// <summary>The state, switch or parameter it is about.</summary>
    public GameSyncsElementBox selectGameSyncsElementBox = new();

    /// <summary>Seconds before it happens.</summary>
    public float mSubEventDelay;

    /// <summary>Seconds in which it takes effect.</summary>
    public float mFade;
    public AdditionBasicData delayAdd = new();
    public AdditionBasicData fadeAdd = new();
    public float mSetData;
    public SetValueType valueType;

    /// <summary>Percent.</summary>
    public int mProbability = 100;

    /// <summary>Containers that keep it from playing.</summary>
    public List<MutexContainerElement> mMutexList = [];

    /// <summary>Containers that it doesn't stop or pause.</summary>
    public List<IgnoreContainerElement> mIgnoreList = [];

    [NotWired] public SubEventTargetData TargetData { get; private set; }

    public float DelayTime => Math.Max(mSubEventDelay + delayAdd.GetAddition(), 0);

    public float FadeTime => Math.Max(mFade + fadeAdd.GetAddition(), 0);

    public ContainerTreeElement? containerTreeElement => referenceContainerBox.GetContainerTreeElement();

    /// <summary>Whether it names what it is about.</summary>
    public bool HasTarget => RuntimeUtils.IsGameSyncsType(executeSoundType) ? !selectGameSyncsElementBox.IsNull : containerTreeElement != null;

    public void InitTargetData() => TargetData = new(executeSoundType, containerTreeElement, selectGameSyncsElementBox);

    /// <summary>Whether chance lets it happen.</summary>
    public bool IsProbability()
    {
        if (Random.Shared.Next(100) < mProbability)
            return true;
        SoundLog.Log($"{referenceContainerBox.referenceName} 没有触发,触发的概率为{mProbability}%", LogTag.EventLog);
        return false;
    }

    public SubEventDataArg GetSubEventDataArg() => new(CurveEase.Linear, FadeTime, mSetData, valueType);

    /// <summary>Whether the action leaves this container alone: it is on its list, or below one that is.</summary>
    public bool TraverseAllElementCheckIsIgnore(ContainerTreeElement element)
    {
        foreach (var entry in mIgnoreList)
        {
            if (entry.containerTreeElement is not { } ignored)
            {
                SoundLog.LogError("忽略列表中添加了忽略元素,但没有为其选择要忽略的容器", LogTag.EventLog);
                continue;
            }
            for (var above = element; above != null; above = above.ParentContainer)
                if (above.m_Name == ignored.m_Name)
                    return true;
        }
        return false;
    }
}

/// <summary>What an action hands down to all that it reaches.</summary>
/// <param name="timeLength">Seconds.</param>
public readonly record struct SubEventDataArg(CurveEase ease, float timeLength, float setData,
    SetValueType ValueType, float FadeStartValue = 0, float FadeEndValue = 0)
{
    /// <summary>Without any fade.</summary>
    public static SubEventDataArg AtOnce => default;
}

/// <summary>One for each event that is executed: it tells what belongs together.</summary>
public sealed class PropagationChainArg
{
    public Guid soundEventTempID { get; } = Guid.NewGuid();
}
