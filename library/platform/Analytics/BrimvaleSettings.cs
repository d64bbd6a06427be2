using Casolet.Base;

namespace Casolet.Platform;

/// <summary>Where events go, and how. Without an id and a key nothing is recorded.</summary>
public sealed class BrimvaleSettings : RuntimeScriptableSingleton<BrimvaleSettings>
{
    public string appID { get; set; } = "";

    /// <summary>Signs what is sent. It is never sent itself, nor logged.</summary>
    public string appKey { get; set; } = "";

    /// <summary>Ends in "/v2/track/".</summary>
    public string brimvaleUrlPrefix { get; set; } = "";

    public string brimvaleUrl { get; set; } = "";

    /// <summary>Takes the report of an installation; ends in "/".</summary>
    public string domesticActiveUrl { get; set; } = "";

    public bool overrideSendDomesticActiveUser { get; set; }
    public bool logEnable { get; set; } = true;
    public int maxCacheEventCount { get; set; } = 50;
    public bool useSdk { get; set; }
    public string facebookId { get; set; } = "";
    public string androidAdjustId { get; set; } = "";
    public string otherAdjustId { get; set; } = "";

    /// <summary>Seconds from one standard sending to the next.</summary>
    public float sendGapTime { get; set; } = 2;

    /// <summary>How long the worker rests before it looks again at what waits.</summary>
    public TimeSpan Cycle { get; set; } = TimeSpan.FromSeconds(1);

    public float noNetworkSaveGapTime { get; set; } = 1;
    public int resendNum { get; set; } = 2;

    /// <summary>Seconds that a request may take.</summary>
    public int timeOut { get; set; } = 40;

    public bool isDamnIt { get; set; }
    public string damnItUid { get; set; } = "";
    public bool checkMainlandIp { get; set; } = true;

    public bool IsAutoDamnIt => false;

    public string BrimvaleUrl => brimvaleUrl = brimvaleUrlPrefix + appID;
}
