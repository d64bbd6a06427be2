using System.Globalization;
using System.Runtime.InteropServices;

namespace Casolet.Platform;

public static class BrimvaleActionDefine
{
    public const string DamnIt = "$damnit";
    public const string Install = "$install";
    public const string Login = "$login";
    public const string Pay = "$pay";
    public const string Session = "$session";
    public const string SetProfile = "$setProfile";
    public const string SetProfileOnce = "$setProfileOnce";
    public const string IncProfile = "$incProfile";
    public const string Background = "background";
    public const string IAP = "iap";
    public const string Gdpr = "gdpr";
    public const string HotUpdate = "hotUpdate";
    public const string Interstitial = "interstitial";
    public const string RewardedVideo = "rewardedVideo";
    public const string Banner = "banner";
    public const string ArchiveException = "archiveException";
}

/// <summary>An analytics event with high priority, which is saved and sent before normal events.</summary>
public abstract class UrgentAnalyticsEvent : BrimvaleEvent
{
    protected UrgentAnalyticsEvent(string action, params object?[] param) : base(param) => (ActionName, Priority) = (action, EnumEventPriority.High);
}

/// <summary>Sent once per installation, with information about the hardware. Doesn't contain the name of the computer or of its user.</summary>
public sealed class BrimvaleInstallEvent(params object?[] param) : UrgentAnalyticsEvent(BrimvaleActionDefine.Install, param)
{
    const string DeviceName = "Desktop";

    protected override void InitProps(object?[] param)
    {
        var native = VTNative.Instance;
        Props["$os"] = RuntimeInformation.OSDescription;
        Props["$device_name"] = DeviceName;
        Props["$device_model"] = native.GetDeviceModel();
        Props["$cpu_type"] = $"{RuntimeInformation.ProcessArchitecture}, {Environment.ProcessorCount}";
        Props["$memory"] = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
        Props["$gpu_name"] = Window.GraphicsCard;
        Props["$gpu_memory"] = 0;
        Props["$gpu_type"] = "OpenGL";
        Props["$gpu_version"] = Window.GraphicsVersion;
        Props["$language"] = $"{native.GetVTSystemLanguage()}";
        Props["$sys_language"] = native.GetSystemLanguage();
        Props["$screen_width"] = (int)MathF.Round(GameScreen.Width * GameScreen.Scale);
        Props["$screen_height"] = (int)MathF.Round(GameScreen.Height * GameScreen.Scale);
        foreach (var (key, provider) in BrimvaleEventPropsCustomDelegate.Instance.CustomDelegates)
            Props[key] = provider();
    }
}

public sealed class BrimvaleLoginEvent(params object?[] param) : UrgentAnalyticsEvent(BrimvaleActionDefine.Login, param);

/// <param name="param">Length of the session so far, in seconds.</param>
public sealed class BrimvaleBackgroundEvent(params object?[] param) : UrgentAnalyticsEvent(BrimvaleActionDefine.Background, param);

/// <param name="param">Length of the session in whole seconds, and the number of the session.</param>
public sealed class BrimvaleSessionEvent(params object?[] param) : UrgentAnalyticsEvent(BrimvaleActionDefine.Session, param);

/// <summary>Reports that analytics events couldn't be saved to the disk.</summary>
public sealed class BrimvaleArchiveExceptionEvent(params object?[] param) : UrgentAnalyticsEvent(BrimvaleActionDefine.ArchiveException, param);

public sealed class BrimvaleDamnItEvent(params object?[] param) : UrgentAnalyticsEvent(BrimvaleActionDefine.DamnIt, param);

public sealed class BrimvaleUnDamnItEvent : BrimvaleProfileEvent
{
    public BrimvaleUnDamnItEvent(params object?[] param) : base(param) =>
        (ActionName, Priority) = (BrimvaleActionDefine.SetProfile, EnumEventPriority.High);

    protected override void InitProps(object?[] param) => Props["$excluded"] = false;
}

public sealed class BrimvaleHotUpdateEvent : BrimvaleEvent
{
    const string UpdateResourceVersionAction = "4";

    public BrimvaleHotUpdateEvent(params object?[] param) : base(param) => ActionName = BrimvaleActionDefine.HotUpdate;

    protected override void InitProps(object?[] param)
    {
        if (Convert.ToString(param[0], CultureInfo.InvariantCulture) == UpdateResourceVersionAction
            && BrimvaleEventPropsCustomDelegate.Instance.GetDelegate("res_version") is { } version)
            Props["res_version"] = version();
    }
}

public sealed class BrimvaleSetProfileOnceEvent : BrimvaleEvent
{
    public BrimvaleSetProfileOnceEvent(params object?[] param) : base(param) => ActionName = BrimvaleActionDefine.SetProfileOnce;
}

public sealed class BrimvaleSetInitialPaymentEvent(params object?[] param) : UrgentAnalyticsEvent(BrimvaleActionDefine.SetProfileOnce, param)
{
    protected override void InitProps(object?[] param)
    {
        if (param is [{ } time, { } amount])
            (Props["first_pay_time"], Props["first_pay_amount"]) = (time, amount);
    }
}

public sealed class BrimvaleUpdateAccumulatedPaymentEvent(params object?[] param) : UrgentAnalyticsEvent(BrimvaleActionDefine.IncProfile, param)
{
    protected override void InitProps(object?[] param)
    {
        if (param is [{ } amount])
            (Props["total_pay_amount"], Props["total_pay_count"]) = (amount, 1);
    }
}
