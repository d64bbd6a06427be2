namespace Casolet.Sound;

/// <summary>Sent when a sound event starts. <c>Count</c> is the number of playbacks that must finish before the event ends.</summary>
public readonly record struct RegisterOneCaptureLogData(PropagationChainArg ChainArg, int Count);

public readonly record struct AddChainArgDataCount(PropagationChainArg ChainArg);

public readonly record struct ReduceChainArgDataCount(PropagationChainArg ChainArg);

public readonly record struct SendCaptureLogContinueEvent(PropagationChainArg ChainArg, ContainerTreeElement? Element, bool IsContinue);

public readonly record struct SendCaptureLogPlayingEvent(PropagationChainArg ChainArg, ContainerTreeElement Element);

public readonly record struct SendCaptureLogEndReachedEvent(PropagationChainArg ChainArg);

public readonly record struct SendCaptureLogEndReachedAndContinueEvent(PropagationChainArg ChainArg);

/// <summary>Progress of a running sound event, such as the number of sounds that haven't ended. Used to log what the event does.</summary>
public sealed class CaptureLogData
{
    public List<string> ContinueElementName { get; } = [];
    public int Count { get; set; }
    public ContainerTreeElement? LastPlayElement { get; set; }
    public bool NeedSendContinueEvent { get; set; }
}

public sealed partial class CaptureLogModel
{
    readonly Dictionary<PropagationChainArg, CaptureLogData> _captureLogData = [];

    public void RegisterCaptureLogData(PropagationChainArg chain, int count)
    {
        if (!_captureLogData.TryAdd(chain, new() { Count = count }))
            SoundLog.LogError("重复使用了PropagationChainArg进行字典存储", LogTag.SystemLog);
    }

    public void AddTargetChainArgDataCount(PropagationChainArg chain)
    {
        if (CheckContains(chain) is { } data)
            data.Count++;
    }

    /// <summary>Subtracts one from the event's number of unfinished sounds. At 0, logs that the event has finished.</summary>
    public void ReduceTargetChainArgDataCount(PropagationChainArg chain)
    {
        if (CheckContains(chain) is not { } data || --data.Count > 0)
            return;
        _captureLogData.Remove(chain);
        LogNotification(chain, CaptureDescription.EventFinished, data.LastPlayElement);
    }

    public void PlayingEvent(PropagationChainArg chain, ContainerTreeElement element)
    {
        if (CheckContains(chain) is not { } data || data.ContinueElementName.Remove(element.m_Name))
            return;
        data.LastPlayElement = element;
        LogNotification(chain, CaptureDescription.Playing, element);
    }

    /// <summary>Logs the next sound when an event plays several sounds one after another.</summary>
    public void ContinueEvent(PropagationChainArg chain, ContainerTreeElement? element, bool isContinue)
    {
        if (CheckContains(chain) is not { } data)
            return;
        if (isContinue && element?.m_Children?.Count > 0)
        {
            data.NeedSendContinueEvent = true;
            return;
        }
        if (!isContinue)
        {
            if (!data.NeedSendContinueEvent)
                return;
            data.NeedSendContinueEvent = false;
        }
        if (element == null)
            return;
        data.ContinueElementName.Add(element.m_Name);
        data.LastPlayElement = element;
        LogNotification(chain, new("Play Continue"), element);
    }

    public void EndReachedEvent(PropagationChainArg chain, bool continuePlay)
    {
        if (CheckContains(chain) is { } data)
            LogNotification(chain, continuePlay ? CaptureDescription.EndReachedAndContinue : CaptureDescription.EndReached, data.LastPlayElement);
    }

    CaptureLogData? CheckContains(PropagationChainArg chain)
    {
        if (_captureLogData.TryGetValue(chain, out var data))
            return data;
        SoundLog.LogWarning($"当前的guid : {chain.soundEventTempID}没有在字典中注册过", LogTag.SystemLog);
        return null;
    }

    void LogNotification(PropagationChainArg chain, CaptureDescription description, ContainerTreeElement? element) =>
        AddItemData(CaptureLogUtility.Line(
            chain, CaptureLogType.Notification, $"{description}", CaptureLogObjectType.Of(element), element?.m_Name ?? ""));
}

public sealed partial class CaptureLogSystem
{
    void RegisterPlaybackEvents()
    {
        this.RegisterEvent<RegisterOneCaptureLogData>(Begin);
        this.RegisterEvent<AddChainArgDataCount>(Add);
        this.RegisterEvent<ReduceChainArgDataCount>(CountFinishedPlayback);
        this.RegisterEvent<SendCaptureLogContinueEvent>(Continue);
        this.RegisterEvent<SendCaptureLogPlayingEvent>(Play);
        this.RegisterEvent<SendCaptureLogEndReachedEvent>(End);
        this.RegisterEvent<SendCaptureLogEndReachedAndContinueEvent>(LogSoundEndAndContinue);
    }

    void Begin(RegisterOneCaptureLogData e) => Model.RegisterCaptureLogData(e.ChainArg, e.Count);

    void Add(AddChainArgDataCount e) => Model.AddTargetChainArgDataCount(e.ChainArg);

    void CountFinishedPlayback(ReduceChainArgDataCount e) => Model.ReduceTargetChainArgDataCount(e.ChainArg);

    void Continue(SendCaptureLogContinueEvent e) => Model.ContinueEvent(e.ChainArg, e.Element, e.IsContinue);

    void Play(SendCaptureLogPlayingEvent e) => Model.PlayingEvent(e.ChainArg, e.Element);

    void End(SendCaptureLogEndReachedEvent e) => Model.EndReachedEvent(e.ChainArg, continuePlay: false);

    void LogSoundEndAndContinue(SendCaptureLogEndReachedAndContinueEvent e) => Model.EndReachedEvent(e.ChainArg, continuePlay: true);
}
