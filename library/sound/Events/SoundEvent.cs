namespace Casolet.Sound;

/// <summary>A sound event: a list of actions that are executed in order, such as playing or stopping sound containers.</summary>
public sealed partial class SoundEvent : DataAsset
{
    public List<SubSoundEvent> elementList = [];

    /// <summary>Whether the sound editor shows this event in red, because its data is incomplete.</summary>
    [DataIgnore] public bool IsShowRed { get; set; }
}

/// <summary>An action of a sound event, such as playing or stopping a sound container.</summary>
[DataInclude]
public sealed partial class SubSoundEvent
{
    public bool enableSelf = true;
    public ExecuteSoundType executeSoundType;

    /// <summary>The sound container that the action affects.</summary>
    public ReferenceContainerBox referenceContainerBox = new();

    /// <summary>The state, switch or game parameter that the action changes.</summary>
    public GameSyncsElementBox selectGameSyncsElementBox = new();

    /// <summary>Delay before the action is executed, in seconds.</summary>
    public float mSubEventDelay;

    /// <summary>Duration of the fade or of the gradual change of a value, in seconds.</summary>
    public float mFade;
    public AdditionBasicData delayAdd = new();
    public AdditionBasicData fadeAdd = new();
    public float mSetData;
    public SetValueType valueType;

    /// <summary>Probability that a play action is executed, in percent.</summary>
    public int mProbability = 100;

    /// <summary>Sound containers that block this play action while they are playing.</summary>
    public List<MutexContainerElement> mMutexList = [];

    /// <summary>Sound containers that this action doesn't stop or pause.</summary>
    public List<IgnoreContainerElement> mIgnoreList = [];

    [DataIgnore] public SubEventTargetData TargetData { get; private set; }

    public float DelayTime => Math.Max(mSubEventDelay + delayAdd.GetAddition(), 0);

    public float FadeTime => Math.Max(mFade + fadeAdd.GetAddition(), 0);

    public ContainerTreeElement? containerTreeElement => referenceContainerBox.GetContainerTreeElement();

    /// <summary>Whether the action has a target: the state, switch or game parameter to change, or a sound container.</summary>
    public bool HasTarget => RuntimeUtils.IsGameSyncsType(executeSoundType) ? !selectGameSyncsElementBox.IsNull : containerTreeElement != null;

    public void InitTargetData() => TargetData = new(executeSoundType, containerTreeElement, selectGameSyncsElementBox);

    /// <summary>Decides randomly whether to execute the action, see <see cref="mProbability"/>.</summary>
    public bool IsProbability()
    {
        if (Random.Shared.Next(100) < mProbability)
            return true;
        SoundLog.Log($"{referenceContainerBox.referenceName} 没有触发,触发的概率为{mProbability}%", LogTag.EventLog);
        return false;
    }

    public SubEventDataArg GetSubEventDataArg() => new(CurveEase.Linear, FadeTime, mSetData, valueType);

    /// <summary>Whether this action skips the given sound container or one of its parents.</summary>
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

/// <summary>Settings that an action passes to the sound containers it affects.</summary>
/// <param name="timeLength">Duration of the fade or of the gradual change of a value, in seconds.</param>
public readonly record struct SubEventDataArg(CurveEase ease, float timeLength, float setData,
    SetValueType ValueType, float FadeStartValue = 0, float FadeEndValue = 0)
{
    /// <summary>No fade: the action takes effect immediately.</summary>
    public static SubEventDataArg Immediate => default;
}

/// <summary>Identifies one execution of a sound event in the log.</summary>
public sealed class PropagationChainArg
{
    public Guid soundEventTempID { get; } = Guid.NewGuid();
}
