namespace Casolet.Base;

public enum WebResLoadFrom { LocalStreamingAssets, LocalServer, CDNServer }

public enum DeployTargetEnum { Oppo, WebHtml, Vivo, Vintu, Wechat, InstantGame }

/// <summary>Advert settings for one distribution channel of the program.</summary>
[DataInclude]
public sealed class H5ChannelAds
{
    public string channelNameRemark { get; set; } = "";
    public DeployTargetEnum channelType { get; set; }
    public string appID { get; set; } = "";
    public string appSecret { get; set; } = "";
    public int userActionSetId { get; set; }
    public string[] ads { get; set; } = [];
    public bool IsKeepDataKilnWebFile { get; set; }
    public bool IsKeepCodeKilnWebFile { get; set; }
}

public sealed class keyValuePair
{
    public string key { get; set; } = "";
    public string value { get; set; } = "";
}

/// <summary>The settings of one sound. Times are in seconds.</summary>
public sealed class SoundBaseInfo
{
    public string Key { get; set; } = "";
    public string Category { get; set; } = "";
    public string Name { get; set; } = "";
    public string PlayMode { get; set; } = "";
    public float Duration { get; set; }
    public float Delay { get; set; }
    public bool IsLoop { get; set; }
    public string MutexSoundID { get; set; } = "";
    public string MutexAndStopSoundID { get; set; } = "";
    public float Volume { get; set; }
    public int FadeInCurveId { get; set; }
    public int FadeOutCurveId { get; set; }
    public float FadeInTime { get; set; }
    public float FadeOutTime { get; set; }
    public float PitchMin { get; set; }
    public float PitchMax { get; set; }
}

/// <summary>General settings of the program, such as its name.</summary>
public sealed class SettingAsset : DataAsset
{
    public VTLanguage Language { get; set; } = VTLanguage.English;
    public bool isSingleGameApp { get; set; }
    public bool isLoadFromAssetBundle { get; set; }

    /// <summary>Name of the game's folder below "Assets/Game/". The sound library loads its assets from there.</summary>
    public string GameName { get; set; } = "GameTemplate";

    public string MainAppName { get; set; } = "CASOLET";
    public bool isUseProductionServerInDebug { get; set; }
    public List<string> nativeInstallGame { get; set; } = [];
    public bool IsNeedHotFix { get; set; } = true;
    public bool IsRealtimeHotFix { get; set; }
    public bool IsStaging { get; set; } = true;
    public bool IsEducationalApp { get; set; }
    public bool IsUsingServer { get; set; }
    public bool IsClearCache { get; set; }
    public List<string>? PromoteGames { get; set; }
    public bool IsLogEnabled { get; set; }

    /// <summary>Tapping these points of the screen in order turns the hidden debug mode on or off.</summary>
    public CommandPosEnum[]? CommandPostions { get; set; }

    public bool IsParentControlEnable { get; set; }
    public bool isChineseStoreEnable { get; set; }
    public bool showHealthNotice { get; set; }
    public bool showVintuGameCode { get; set; }
    public string code1 { get; set; } = "";
    public string code2 { get; set; } = "";
    public string code3 { get; set; } = "";
    public string code4 { get; set; } = "";
    public string code5 { get; set; } = "";
    public string code6 { get; set; } = "";
    public string code7 { get; set; } = "";
    public WebResLoadFrom ResLoadFrom { get; set; } = WebResLoadFrom.LocalServer;
    public string LocalBaseUrl { get; set; } = "";
    public string CDNBaseUrl { get; set; } = "";
    public string? InstantGameCDN { get; set; }
    public string RootFolder { get; set; } = "";
    public string BuildTime { get; set; } = "";
    public DeployTargetEnum DeployTarget { get; set; }
    public H5ChannelAds[]? channels { get; set; }
    public string channelName { get; set; } = "APP_STORE";
    public string appID { get; set; } = "APP_STORE";

    /// <summary>Hosts that are pinged to check whether web resources are available.</summary>
    public string LocalPingUrl { get; set; } = "";
    public string CDNPingUrl { get; set; } = "";

    public string PingUrl => ResLoadFrom switch
    {
        WebResLoadFrom.LocalStreamingAssets => "127.0.0.1",
        WebResLoadFrom.LocalServer => LocalPingUrl,
        WebResLoadFrom.CDNServer => CDNPingUrl,
        _ => "",
    };

    public H5ChannelAds? GetCurrent()
    {
        var current = Array.Find(channels ?? [], channel => channel.channelType == DeployTarget);
        if (current == null)
            Log.Error("No channel info set for current deploy target");
        return current;
    }

    public string GetBaseUrl() => ResLoadFrom switch
    {
        WebResLoadFrom.LocalStreamingAssets when DeployTarget == DeployTargetEnum.InstantGame =>
            $"file:///{ProgramFolder}/../CustomCloudAssets/",
        WebResLoadFrom.LocalStreamingAssets => $"file:///{ProgramFolder}/",
        WebResLoadFrom.CDNServer when DeployTarget == DeployTargetEnum.InstantGame => $"{InstantGameCDN}/CUS%252F",
        WebResLoadFrom.CDNServer => $"{CDNBaseUrl}/{RootFolder}/{BuildTime}/",
        _ => $"{LocalBaseUrl}/{RootFolder}/{BuildTime}/",
    };

    static string ProgramFolder => Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory);

    public string GetCopyRightString() => $"{code6} {code3} {code2}\n{code1} {code4} {code5}";
}
