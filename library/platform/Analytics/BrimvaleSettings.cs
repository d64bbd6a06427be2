using Casolet.Base;

namespace Casolet.Platform;

/// <summary>Settings for analytics. Without an app ID and a key, no events are recorded.</summary>
public sealed class BrimvaleSettings : RuntimeScriptableSingleton<BrimvaleSettings>
{
    public string appID { get; set; } = "";

    /// <summary>Key for signing requests. It is never sent or logged.</summary>
    public string appKey { get; set; } = "";

    /// <summary>Start of the URL for analytics events, up to and including "/v2/track/". The app ID is appended.</summary>
    public string brimvaleUrlPrefix { get; set; } = "";

    public string brimvaleUrl { get; set; } = "";

    /// <summary>URL for reporting new installations. Ends with "/".</summary>
    public string domesticActiveUrl { get; set; } = "";

    public bool overrideSendDomesticActiveUser { get; set; }
    public bool logEnable { get; set; } = true;
    public int maxCacheEventCount { get; set; } = 50;
    public bool useSdk { get; set; }
    public string facebookId { get; set; } = "";
    public string androidAdjustId { get; set; } = "";
    public string otherAdjustId { get; set; } = "";

    /// <summary>Interval at which events with normal priority are saved and sent, in seconds.</summary>
    public float sendGapTime { get; set; } = 2;

    /// <summary>How often the game looks for new analytics events to send.</summary>
    public TimeSpan Cycle { get; set; } = TimeSpan.FromSeconds(1);

    public float noNetworkSaveGapTime { get; set; } = 1;
    public int resendNum { get; set; } = 2;

    /// <summary>Timeout of requests, in seconds.</summary>
    public int timeOut { get; set; } = 40;

    public bool isDamnIt { get; set; }
    public string damnItUid { get; set; } = "";
    public bool checkMainlandIp { get; set; } = true;

    public bool IsAutoDamnIt => false;

    public string BrimvaleUrl => brimvaleUrl = brimvaleUrlPrefix + appID;
}
