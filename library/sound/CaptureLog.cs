using System.Globalization;
using System.Text.RegularExpressions;

namespace Casolet.Sound;

/// <summary>Category of a line in the log of sound events. Log viewers can hide categories by their <c>CategoryIndex</c>.</summary>
public readonly record struct CaptureLogType(string Text, int CategoryIndex)
{
    public static readonly CaptureLogType Notification = new("Notification", 0);
    public static readonly CaptureLogType Event = new("Event", 1);
    public static readonly CaptureLogType ActionTriggered = new("Action Triggered", 2);
    public static readonly CaptureLogType ActionDelayed = new("Action Delayed", 3);
    public static readonly CaptureLogType ParameterChanged = new("Parameter Changed", 4);
    public static readonly CaptureLogType StateChanged = new("State Changed", 5);
    public static readonly CaptureLogType SwitchChanged = new("Switch", 6);

    /// <summary>Returns the names of the log categories that are about sound events.</summary>
    public static string[] GetString() => [Notification.Text, Event.Text, ActionTriggered.Text, ActionDelayed.Text];

    public override string ToString() => Text;
}

public readonly partial record struct CaptureDescription(string Text)
{
    public static readonly CaptureDescription EventTriggered = new("Event Triggered");
    public static readonly CaptureDescription Play = new("Play");
    public static readonly CaptureDescription Playing = new("Playing");
    public static readonly CaptureDescription PlayFailed = new("Play Failed");
    public static readonly CaptureDescription Error = new("Error");
    public static readonly CaptureDescription EndReached = new("End Reached");
    public static readonly CaptureDescription EventFinished = new("Event Finished");
    public static readonly CaptureDescription DelayStarted = new("Delay Started");
    public static readonly CaptureDescription DelayEnded = new("Delay Ended");
    public static readonly CaptureDescription DelayAborted = new("Delay Aborted");
    public static readonly CaptureDescription FadeStarted = new("Fade Started");
    public static readonly CaptureDescription FadeCompleted = new("Fade Completed");
    public static readonly CaptureDescription Stopped = new("Stopped");
    public static readonly CaptureDescription Paused = new("Paused");
    public static readonly CaptureDescription PausedAborted = new("Pause Aborted");
    public static readonly CaptureDescription Resumed = new("Resumed");
    public static readonly CaptureDescription UnMuted = new("UnMuted");
    public static readonly CaptureDescription PlayFailedDueToPlaybackLimit = new("Play Failed due to Playback Limit");
    public static readonly CaptureDescription StoppedDueToPlaybackLimit = new("Stopped due to Playback Limit");
    public static readonly CaptureDescription EndReachedAndContinue = new("End Reached And Continue");
    public static readonly CaptureDescription ManualEventTriggered = new("Manual Event Triggered(or Unknown/UnLoaded Event)");
    public static readonly CaptureDescription ManualEventAction = new("Manual Action(or Action is Unknown/UnLoaded Event)");

    /// <summary>Returns the action's name with a space before each inner capital letter, such as "Set Volume".</summary>
    public static string GetDescription(ExecuteSoundType action, string addition = "") => InnerCapitalRegex().Replace($"{action}", " $0") + addition;

    public override string ToString() => Text;

    [GeneratedRegex("(?<!^)[A-Z]")]
    private static partial Regex InnerCapitalRegex();
}

public enum CaptureLogObjectCategoriesType { None, Container, Event, ExecuteSoundType }

public readonly record struct CaptureLogObjectType(string IconName, CaptureLogObjectCategoriesType Category)
{
    public static readonly CaptureLogObjectType None = new("", CaptureLogObjectCategoriesType.None);
    public static readonly CaptureLogObjectType Root = Container("Root");
    public static readonly CaptureLogObjectType Mixer = Container("Mixer");
    public static readonly CaptureLogObjectType Switch = Container("SwitchContainer");
    public static readonly CaptureLogObjectType Random = Container("Random");
    public static readonly CaptureLogObjectType Sequence = Container("Sequence");
    public static readonly CaptureLogObjectType Blend = Container("Blend");
    public static readonly CaptureLogObjectType Sfx = Container("Sfx");
    public static readonly CaptureLogObjectType Voice = Container("Voice");
    public static readonly CaptureLogObjectType BGM = Container("BGM");
    public static readonly CaptureLogObjectType EventRoot = CreateSoundEventType("Root");
    public static readonly CaptureLogObjectType EventFolder = CreateSoundEventType("VirtualFolder");
    public static readonly CaptureLogObjectType Event = CreateSoundEventType("Event");

    public static CaptureLogObjectType Of(ContainerTreeElement? element) =>
        element == null ? None : ConvertCaptureLogObjectType(element.containerType);

    public static CaptureLogObjectType ConvertCaptureLogObjectType(ContainerType type) => type switch
    {
        ContainerType.Root => Root,
        ContainerType.ActorMixer => Mixer,
        ContainerType.SwitchContainer => Switch,
        ContainerType.RandomContainer => Random,
        ContainerType.SequenceContainer => Sequence,
        ContainerType.BlendContainer => Blend,
        ContainerType.SoundSFX => Sfx,
        ContainerType.SoundVoice => Voice,
        ContainerType.BGM => BGM,
        _ => None,
    };

    public static CaptureLogObjectType ConvertCaptureLogObjectType(SoundEventType type) => type switch
    {
        SoundEventType.Root => EventRoot,
        SoundEventType.EventFolder => EventFolder,
        SoundEventType.SoundEvent => Event,
        _ => None,
    };

    public bool IsSameCategories(CaptureLogObjectType other) => Category == other.Category;

    static CaptureLogObjectType Container(string kind) => new($"{kind}_Icon", CaptureLogObjectCategoriesType.Container);

    static CaptureLogObjectType CreateSoundEventType(string kind) => new($"{kind}_Icon", CaptureLogObjectCategoriesType.Event);
}

/// <summary>A line in the log that shows what the sound system does.</summary>
public readonly record struct CaptureLogItem(Guid eventGuid, string timeStamp, CaptureLogType captureLogType,
    string captureLogDescription, string bindName, CaptureLogObjectType captureLogObjectType)
{
    public bool IsMatchTextFilter(string? filter) =>
        string.IsNullOrEmpty(filter)
        || $"{timeStamp}\n{captureLogType}\n{captureLogDescription}\n{bindName}".Contains(filter, StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether this log line is about the chosen sound or event, or about one below it in the tree.</summary>
    /// <param name="chosen">Null matches every log line.</param>
    public bool IsMatchObject(TreeElement? chosen)
    {
        var kind = chosen is EventElement ? CaptureLogObjectType.Event : CaptureLogObjectType.Root;
        return chosen == null || captureLogObjectType.IsSameCategories(kind) && Names(chosen, bindName);
    }

    /// <param name="mask">Whether each category is shown, by its <c>CategoryIndex</c>. Null shows all.</param>
    public bool IsMatchLayer(IReadOnlyList<bool>? mask) =>
        mask == null || captureLogType.CategoryIndex < mask.Count && mask[captureLogType.CategoryIndex];

    static bool Names(TreeElement element, string name) => element.m_Name == name || element.m_Children?.Exists(child => Names(child, name)) == true;
}

public readonly record struct CaptureLogEvent(CaptureLogItem itemData);

public readonly record struct CaptureLogDataChangedEvent;

/// <summary>Log of what the sound system has played and changed. The oldest lines come first.</summary>
public sealed partial class CaptureLogModel : AbstractModel
{
    public List<CaptureLogItem> dataList { get; } = [];

    public void AddItemData(CaptureLogItem item)
    {
        dataList.Add(item);
        this.SendEvent<CaptureLogDataChangedEvent>();
    }

    public void CleanData()
    {
        dataList.Clear();
        this.SendEvent<CaptureLogDataChangedEvent>();
    }

    protected override void OnReset()
    {
        dataList.Clear();
        _captureLogData.Clear();
    }
}

public sealed class CleanCaptureLogData : Command
{
    protected override void OnExecute() => this.GetModel<CaptureLogModel>().CleanData();
}

public sealed partial class CaptureLogSystem : AbstractSystem
{
    CaptureLogModel Model => this.GetModel<CaptureLogModel>();

    protected override void OnInit()
    {
        this.RegisterEvent<CaptureLogEvent>(AddItemData);
        RegisterPlaybackEvents();
    }

    void AddItemData(CaptureLogEvent e) => Model.AddItemData(e.itemData);
}

/// <summary>Logs what the sound system plays and changes. Does nothing unless a log viewer has set <see cref="IsEnabled"/>.</summary>
public static class CaptureLogUtility
{
    public static bool IsEnabled { get; set; }

    internal static void SendEvent(PropagationChainArg? chain, CaptureLogType type, CaptureDescription description, ContainerTreeElement element)
    {
        if (IsEnabled)
            SendEvent(chain, type, description, CaptureLogObjectType.Of(element), element.m_Name);
    }

    internal static void SendEvent(PropagationChainArg? chain, CaptureLogType type,
        CaptureDescription description, CaptureLogObjectType objectType, string name)
    {
        if (IsEnabled)
            Architecture.Current.SendEvent(new CaptureLogEvent(Line(chain, type, $"{description}", objectType, name)));
    }

    /// <summary>Creates an entry for the log of the sound system, with the current time.</summary>
    internal static CaptureLogItem Line(PropagationChainArg? chain, CaptureLogType type,
        string description, CaptureLogObjectType objectType, string name) =>
        new(chain?.soundEventTempID ?? Guid.Empty, DateTime.Now.ToString("yyyy-MM-dd HH:mm:ss.fff", CultureInfo.InvariantCulture),
            type, description, name, objectType);

    internal static void LogTriggeredAction(PropagationChainArg chain, SubEventTargetData target, SubEventDataArg arg)
    {
        if (IsEnabled)
            SendEvent(chain, CaptureLogType.ActionTriggered,
                new(CaptureDescription.GetDescription(target.SoundType, arg.timeLength > 0 ? $" ({arg.timeLength:0.##} s)" : "")),
                CaptureLogObjectType.Of(target.Element), target.TargetName);
    }
}
