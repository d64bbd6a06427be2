using Casolet.Platform;

namespace Casolet.Launcher;

/// <summary>A service that finds out which advertising brings new players. It receives events such as purchases.</summary>
public interface IAttributionService
{
    void Start(string developerKey, bool tellsConversions);

    void Send(string name, IReadOnlyDictionary<string, string>? values = null);
}

/// <summary>Reports to an analytics service how long players play and how many ads they see.</summary>
public sealed class AttrixEventHelper : UpdatableComponent
{
    const string OnlineTimeKey = "AF_TotalOnlineTime";
    const int MaxReportedSeconds = 3600;
    const int ReportIntervalSeconds = 300;

    static AttrixEventHelper? _instance;

    public bool getConversionData = true;

    int _deviceMemory;
    bool _enableAutoUploadOnLineTime;
    float _secondTimer;
    int _totalOnLineTime;

    /// <summary>The publisher's secret key for the attribution service.</summary>
    public static string DeveloperKey { get; set; } = "";

    public static IAttributionService? Service { get; set; }

    public static AttrixEventHelper Instance =>
        _instance.Exists() ? _instance
            : Pages.GetAll<AttrixEventHelper>().FirstOrDefault() ?? new StageObject(nameof(AttrixEventHelper)).Add<AttrixEventHelper>();

    public bool IsLowEndDevice => _deviceMemory < 3;

    public static bool ValidateKeys() => true;

    protected override void Created()
    {
        if (_instance.Exists() && _instance != this)
        {
            Object.Destroy();
            return;
        }
        _instance = this;
        Object.KeepAcrossPages();
    }

    protected override void Start()
    {
        if (DeveloperKey.Length > 0 && Architecture.Current.GetSystem<BrimvaleSystem>().IsBrimvaleEnabled)
            Service?.Start(DeveloperKey, getConversionData);
        CheckDevice();
        _totalOnLineTime = KeyValueSettings.Get(OnlineTimeKey, 0);
        _enableAutoUploadOnLineTime = _totalOnLineTime < MaxReportedSeconds;
    }

    protected override void Update()
    {
        if (!_enableAutoUploadOnLineTime)
            return;
        if (Window.IsMinimised)
            return;
        _secondTimer += Clock.Delta;
        if (_secondTimer < 1)
            return;
        _secondTimer--;
        if (!IsLowEndDevice)
            AddPlayedSecond();
    }

    public void CheckDevice()
    {
        _deviceMemory = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 30);
        Log.Information($"[AF]设备内存 {_deviceMemory} G");
    }

    /// <summary>Reports the number of shown ads after every 5th ad, up to the 45th.</summary>
    public void TryUploadAllAdCount()
    {
        var count = KeyValueSettings.Get("AF_InterstitialAdShowedCount", 0) + KeyValueSettings.Get("AF_RewardedAdShowedCount", 0);
        if (IsLowEndDevice || count > 49 || count % 5 != 0)
            return;
        Log.Information($"[AF]上报总广告次数：{count}");
        Send($"video_count_{count}");
    }

    /// <summary>Reports a purchase, with its price as revenue.</summary>
    public void ReportPurchase(string productName, decimal price) => Send("purchase", new Dictionary<string, string>
    {
        ["revenue"] = $"{price}",
        ["currency"] = "US",
        ["content_type"] = productName,
        ["content_id"] = productName,
    });

    void AddPlayedSecond()
    {
        KeyValueSettings.Set(OnlineTimeKey, ++_totalOnLineTime);
        if (_totalOnLineTime > MaxReportedSeconds)
        {
            _enableAutoUploadOnLineTime = false;
            return;
        }
        if (_totalOnLineTime % ReportIntervalSeconds != 0)
            return;
        var minutes = _totalOnLineTime / 60;
        Log.Information($"[AF]上报用户时长: {minutes}");
        Send($"online_time_Lv.{minutes}");
    }

    static void Send(string name, IReadOnlyDictionary<string, string>? values = null)
    {
        if (Architecture.Current.GetSystem<BrimvaleSystem>().IsBrimvaleEnabled)
            Service?.Send(name, values);
    }
}
