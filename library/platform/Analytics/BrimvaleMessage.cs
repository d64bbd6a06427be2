using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Casolet.Platform;

public static class BrimvaleUserPropertyDefine
{
    public const string Uid = "$uid";
    public const string Client = "$client";
    public const string Timezone = "$timezone";
    public const string FbId = "$fb_id";
    public const string AdjustId = "$adjust_id";
}

/// <summary>A batch of analytics events with information about the player. Batches are saved to files and sent.</summary>
public sealed class BrimvaleMessage
{
    // Don't escape special characters: the service expects readable text.
    static readonly JsonSerializerOptions plain = new(JsonSerializerOptions.Default) { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    static string _lastUid = "";

    readonly OrderedDictionary<string, string> _userProperties = new()
    {
        [BrimvaleUserPropertyDefine.Uid] = "",
        [BrimvaleUserPropertyDefine.Client] = "",
        [BrimvaleUserPropertyDefine.Timezone] = "",
        [BrimvaleUserPropertyDefine.FbId] = "",
        [BrimvaleUserPropertyDefine.AdjustId] = "",
    };
    readonly OrderedDictionary<string, object> _extraProperties = [];
    string _jsonString = "";
    bool _isSetUid;

    public List<BrimvaleEvent> Events { get; } = [];

    public bool IsHighPriority { get; set; }

    public string Uid => _userProperties.GetValueOrDefault(BrimvaleUserPropertyDefine.Uid, "");

    public void Initialize()
    {
        if (_userProperties[BrimvaleUserPropertyDefine.Client].Length == 0)
            _userProperties[BrimvaleUserPropertyDefine.Client] = VTNative.Instance.GetChannelName() == "AMAZON" ? "Amazon" : "Android";
        _userProperties[BrimvaleUserPropertyDefine.Timezone] = GetLocalTimeZone();
        _userProperties[BrimvaleUserPropertyDefine.FbId] = BrimvaleSettings.Instance.facebookId;
        _userProperties[BrimvaleUserPropertyDefine.AdjustId] = BrimvaleSettings.Instance.androidAdjustId;
        if (_extraProperties.Count == 0)
            foreach (var (key, provider) in BrimvaleMessageCustomDelegate.Instance.CustomDelegates)
                _extraProperties[key] = provider();
    }

    public static string GetLocalTimeZone() => FormatTimeZone(TimeZoneInfo.Local.GetUtcOffset(System.DateTime.Now));

    internal static string FormatTimeZone(TimeSpan offset) => $"GMT{(offset < TimeSpan.Zero ? '-' : '+')}{offset:hh\\:mm}";

    /// <summary>Adds the player's ID to the analytics message, unless the message already has a valid ID.</summary>
    public void SetUid()
    {
        if (_isSetUid)
            return;
        var uid = BrimvaleMessageUserPropertyDelegate.Instance.GetDelegate(BrimvaleUserPropertyDefine.Uid) is { } provider
            ? Convert.ToString(provider(), CultureInfo.InvariantCulture) ?? "" : VTNative.Instance.GetDeviceUID();
        _userProperties[BrimvaleUserPropertyDefine.Uid] = uid;
        _isSetUid = BrimvaleSystem.IsUidValid(uid);
        if (!_isSetUid || uid == _lastUid)
            return;
        _lastUid = uid;
        if (!BrimvaleSettings.Instance.logEnable)
            return;
        var text = $"==========> 当前BV消息使用的UID:{uid} <==========";
        Log.Information(text);
        // Print the player's ID even if logging is off, so that developers can find the player's data.
        if (!Log.IsOn)
            Console.WriteLine(text);
    }

    public void Reset()
    {
        _jsonString = "";
        Events.Clear();
        _extraProperties.Clear();
    }

    public void CopyFrom(BrimvaleMessage anotherMessage)
    {
        IsHighPriority = anotherMessage.IsHighPriority;
        Events.AddRange(anotherMessage.Events);
        foreach (var (key, value) in anotherMessage._extraProperties)
            _userProperties[key] = Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
    }

    /// <summary>Returns the message as JSON. The analytics server requires the fields in exactly this order.</summary>
    public string ToJson()
    {
        if (_jsonString.Length > 0)
            return _jsonString;
        var json = new JsonObject();
        foreach (var key in (string[])[BrimvaleUserPropertyDefine.Uid, BrimvaleUserPropertyDefine.Client, BrimvaleUserPropertyDefine.Timezone])
            json[key] = _userProperties[key];
        foreach (var key in (string[])[BrimvaleUserPropertyDefine.FbId, BrimvaleUserPropertyDefine.AdjustId])
            if (BrimvaleSettings.Instance.useSdk && _userProperties[key].Length > 0)
                json[key] = _userProperties[key];
        foreach (var (key, value) in _extraProperties)
            json[key] = JsonValue.Create(value);
        json["$events"] = new JsonArray([.. Events.Where(BrimvaleSystem.ValidateEvent).Select(static evt => evt.ToJsonObject().DeepClone())]);
        return _jsonString = json.ToJsonString(plain);
    }

    /// <summary>Returns a list of the events for log messages.</summary>
    public override string ToString() => string.Join(',', Events);

    public byte[] ToBytes()
    {
        var stream = new MemoryStream();
        var writer = new BinaryWriter(stream);
        Write(writer, _userProperties, static (writer, value) => writer.Write(value));
        writer.Write(Events.Count);
        foreach (var evt in Events)
        {
            var bytes = ConvertEventToBytes(evt);
            writer.Write(bytes.Length);
            writer.Write(bytes);
        }
        writer.Write(IsHighPriority);
        return stream.ToArray();
    }

    public void FromBytes(byte[] bytes)
    {
        var reader = new BinaryReader(new MemoryStream(bytes));
        Read(reader, _userProperties, static reader => reader.ReadString());
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var evt = new BrimvaleEvent();
            RevertEventFromBytes(evt, reader.ReadBytes(reader.ReadInt32()));
            Events.Add(evt);
        }
        IsHighPriority = reader.ReadBoolean();
    }

    public static byte[] ConvertEventToBytes(BrimvaleEvent evt)
    {
        var stream = new MemoryStream();
        var writer = new BinaryWriter(stream);
        Write(writer, evt.Properties, SimpleSerialize.WriteObject);
        Write(writer, evt.Parameters, static (writer, value) => writer.Write(value));
        Write(writer, evt.Props, SimpleSerialize.WriteObject);
        Write(writer, evt.ExtraProperties, SimpleSerialize.WriteObject);
        writer.Write((int)evt.Priority);
        return stream.ToArray();
    }

    public static void RevertEventFromBytes(BrimvaleEvent evt, byte[] bytes)
    {
        var reader = new BinaryReader(new MemoryStream(bytes));
        Read(reader, evt.Properties, ReadValue);
        Read(reader, evt.Parameters, static reader => reader.ReadString());
        Read(reader, evt.Props, ReadValue);
        Read(reader, evt.ExtraProperties, ReadValue);
        evt.Priority = (EnumEventPriority)reader.ReadInt32();
    }

    static object ReadValue(BinaryReader reader) => SimpleSerialize.ReadObject(reader) ?? throw new FormatException("Unknown type of value");

    static void Write<T>(BinaryWriter writer, OrderedDictionary<string, T> values, Action<BinaryWriter, T> write)
    {
        writer.Write(values.Count);
        foreach (var (key, value) in values)
        {
            writer.Write(key);
            write(writer, value);
        }
    }

    static void Read<T>(BinaryReader reader, OrderedDictionary<string, T> into, Func<BinaryReader, T> read)
    {
        for (var left = reader.ReadInt32(); left > 0; left--)
            into[reader.ReadString()] = read(reader);
    }
}
