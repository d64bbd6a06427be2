using System.Globalization;
using System.Text.Json.Nodes;

namespace Casolet.Platform;

public enum EnumEventPriority { Normal, High }

public static class BrimvaleEventPropertyDefine
{
    public const string Action = "$action";
    public const string Time = "$time";
    public const string Seq = "$seq";
    public const string NetworkType = "$network_type";
    public const string AppVersion = "$app_version";
}

/// <summary>An event for the analytics service. It must not be changed after it was tracked, because another thread reads it.</summary>
public class BrimvaleEvent : IEquatable<BrimvaleEvent>
{
    const string SequenceKey = "BrimvaleSeq";
    const int SequenceNumberLimit = 1_000_000;

    static readonly Lock counting = new();
    static readonly Lock keeping = new();
    static int nextSequenceNumber;

    JsonObject? json;

    public BrimvaleEvent() { }

    public BrimvaleEvent(params object?[] param) => Init(param);

    /// <summary>Values that every analytics event has, such as its name and time, in the order in which they are sent to the server.</summary>
    public OrderedDictionary<string, object> Properties { get; } = new(5);

    /// <summary>The event's parameters, with the keys "v1", "v2" and so on.</summary>
    public OrderedDictionary<string, string> Parameters { get; } = [];

    public OrderedDictionary<string, object> ExtraProperties { get; } = [];

    public OrderedDictionary<string, object> Props { get; } = [];

    public EnumEventPriority Priority { get; set; }

    public string ActionName
    {
        get => (string)Properties.GetValueOrDefault(BrimvaleEventPropertyDefine.Action, "");
        set => Properties[BrimvaleEventPropertyDefine.Action] = value;
    }

    protected void Init(object?[] param)
    {
        InitParameters(param);
        InitProperties();
        InitExtraProperties();
        InitProps(param);
    }

    protected virtual void InitParameters(object?[] param)
    {
        for (var i = 0; i < param.Length; i++)
            Parameters[$"v{i + 1}"] = Convert.ToString(param[i], CultureInfo.InvariantCulture) ?? "";
    }

    protected virtual void InitProps(object?[] param) { }

    /// <summary>Returns the event in the format in which it is sent. The result is cached, so later changes have no effect.</summary>
    public JsonObject ToJsonObject()
    {
        if (json != null)
            return json;
        json = [];
        Add(json, Properties);
        Add(json, ExtraProperties);
        foreach (var (key, value) in Parameters)
            json[key] = value;
        if (Props.Count > 0)
        {
            var props = new JsonObject();
            Add(props, Props);
            json["$props"] = props;
        }
        return json;
    }

    public static long GetTime() => (long)Math.Round((DateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds);

    /// <summary>Returns the next sequence number. The numbers continue in the next run of the program and start again at 1 after 999,999.</summary>
    public static int GetSeq()
    {
        lock (counting)
        {
            if (nextSequenceNumber == 0)
                nextSequenceNumber = KeyValueSettings.Get(SequenceKey, 1);
            var number = nextSequenceNumber >= SequenceNumberLimit ? 1 : nextSequenceNumber;
            nextSequenceNumber = number + 1;
            return number;
        }
    }

    /// <summary>Saves the current sequence number. Must be called before events are saved or sent, so that no number is ever used twice.</summary>
    internal static void SaveSequenceNumber()
    {
        // Hold the lock while saving. Otherwise, another thread could send events before their sequence numbers are on the disk.
        lock (keeping)
        {
            int next;
            lock (counting)
                next = nextSequenceNumber;
            if (next == 0 || next == KeyValueSettings.Get(SequenceKey, 1))
                return;
            KeyValueSettings.Set(SequenceKey, next);
            KeyValueSettings.Save();
        }
    }

    /// <summary>Makes the next analytics event read its number from the settings again. Only used in tests.</summary>
    internal static void ResetSequenceNumber() => nextSequenceNumber = 0;

    public static string GetNetworkType() => Reachability.State == NetworkState.Local ? "WIFI" : "4G";

    /// <summary>Returns the program's version without dots, with at least four digits: "1230" for 1.2.3.</summary>
    public static string GetDefaultConfVersion() => Application.Version.Replace(".", "").PadRight(4, '0');

    public bool Equals(BrimvaleEvent? other) =>
        ReferenceEquals(this, other)
        || other is not null && Priority == other.Priority && Same(Properties, other.Properties) && Same(Parameters, other.Parameters)
            && Same(ExtraProperties, other.ExtraProperties) && Same(Props, other.Props);

    public sealed override bool Equals(object? other) => Equals(other as BrimvaleEvent);

    public sealed override int GetHashCode() => HashCode.Combine(Priority, Parameters.Count, ActionName);

    /// <summary>Returns a short description for log messages.</summary>
    public override string ToString() => $"<color=#FFFFEE>{ActionName} {Properties.GetValueOrDefault(BrimvaleEventPropertyDefine.Seq)}</color>";

    public static bool operator ==(BrimvaleEvent? a, BrimvaleEvent? b) => a is null ? b is null : a.Equals(b);
    public static bool operator !=(BrimvaleEvent? a, BrimvaleEvent? b) => !(a == b);

    void InitProperties()
    {
        ActionName = "";
        Properties[BrimvaleEventPropertyDefine.Time] = GetTime();
        Properties[BrimvaleEventPropertyDefine.Seq] = GetSeq();
        Properties[BrimvaleEventPropertyDefine.NetworkType] = GetNetworkType();
        Properties[BrimvaleEventPropertyDefine.AppVersion] = Application.Version;
    }

    void InitExtraProperties()
    {
        foreach (var (key, provider) in BrimvaleEventParamCustomDelegate.Instance.CustomDelegates)
            ExtraProperties[key] = provider();
    }

    static void Add(JsonObject json, OrderedDictionary<string, object> values)
    {
        foreach (var (key, value) in values)
            json[key] = JsonValue.Create(value);
    }

    static bool Same<T>(OrderedDictionary<string, T> a, OrderedDictionary<string, T> b) =>
        a.Count == b.Count && a.All(entry => b.TryGetValue(entry.Key, out var value) && Equals(entry.Value, value));
}

/// <summary>Provides the standard values of analytics events, such as the time and the type of network.</summary>
public static class BrimvaleParamUtil
{
    public static long GetTime() => BrimvaleEvent.GetTime();

    public static int GetSeq() => BrimvaleEvent.GetSeq();

    public static string GetNetworkType() => BrimvaleEvent.GetNetworkType();

    public static string GetDefaultConfVersion() => BrimvaleEvent.GetDefaultConfVersion();
}

/// <summary>An analytics event that updates data about the player.</summary>
public class BrimvaleProfileEvent(params object?[] param) : BrimvaleEvent(param)
{
    protected override void InitParameters(object?[] param) { }
}

/// <summary>Makes the analytics system record an event.</summary>
public readonly record struct SyncBrimvaleDataEvent(BrimvaleEvent Event);
