/*
 * Gathers analytics events in a model and passes them to a sender that works in the background.
 * OnInit registers the event handlers, creates the model and the sender, and must come before Run,
 * which begins the first session and starts the coroutines that open the sender's two approvals,
 * Region and Host. If the app ID or key is empty, OnInit returns early: model and sender stay
 * null, and the conditional calls on them do nothing. The session code in this class uses the same
 * model and custom model.
 */
using System.Collections;
using System.Text.RegularExpressions;

namespace Casolet.Platform;

/// <summary>Collects analytics events on the main thread. <see cref="AnalyticsSender"/> saves and sends them on a background thread.</summary>
public sealed partial class BrimvaleSystem : AbstractSystem
{
    static readonly Wait WaitOneSecond = Wait.RealSeconds(1);

    BrimvaleModel? _brimvaleModel;
    AnalyticsSender? sender;
    IBrimvaleCustomModel? _brimvaleCustomModel;
    bool hasStarted;

    public bool IsBrimvaleEnabled { get; private set; } = true;

    /// <summary>Whether the launcher has reported that analytics can start. It waits for the player's consent first.</summary>
    public bool IsNativeSdkInitialized { get; private set; }

    public static bool ValidateEvent(BrimvaleEvent? evt) => evt is not null && evt.ActionName.Length > 0;

    /// <summary>Whether the text is a real player ID, rather than empty or a placeholder of zeros and hyphens.</summary>
    public static bool IsUidValid(string? uid) => !string.IsNullOrEmpty(uid) && !PlaceholderUidRegex().IsMatch(uid);

    /// <summary>Starts sending events and begins the first analytics session.</summary>
    public void Run()
    {
        if (hasStarted)
            return;
        hasStarted = true;
        Coroutines.Run(WaitForIpCheckFinished());
        Coroutines.Run(WaitForSdkInitialized());
        if (!BrimvaleSettings.Instance.overrideSendDomesticActiveUser)
            Coroutines.Run(ReportInstallation());
        // This precedes the resume event below, so that the installation event reaches the model
        // before the first login event.
        TrackInstallation();
        // OnApplicationPause handles this like a real resume and begins the session. It counts as
        // the first resume, so a second one 1.5 seconds later is ignored, while one after 2.5
        // seconds begins another session.
        this.SendEvent(new ApplicationPauseEvent(false));
    }

    public void Track(BrimvaleEvent evt)
    {
        if (IsBrimvaleEnabled && ValidateEvent(evt))
            _brimvaleModel?.AddEventToMemory(evt);
    }

    public void TrackEventImmediately(BrimvaleEvent evt)
    {
        if (ValidateEvent(evt))
            TrackEventsImmediately([evt]);
    }

    /// <summary>Sends the events immediately if possible. They are also queued in case this fails.</summary>
    public void TrackEventsImmediately(IReadOnlyList<BrimvaleEvent>? events)
    {
        if (!IsBrimvaleEnabled || events is not { Count: > 0 })
            return;
        // The filter runs once, into an array, so that the model and the sender receive the same
        // event objects.
        BrimvaleEvent[] valid = [.. events.Where(ValidateEvent)];
        foreach (var evt in valid)
            _brimvaleModel?.AddEventToMemory(evt);
        sender?.SendNow(valid);
    }

    /// <summary>Turns analytics on or off. Turning it off also deletes all events that haven't been sent.</summary>
    public void SetSystemEnabled(bool enabled)
    {
        if (IsBrimvaleEnabled == enabled)
            return;
        IsBrimvaleEnabled = enabled;
        sender?.SetAllowed(enabled);
        // Before Run there is nothing to restart, because Run itself starts the coroutines and the
        // session.
        if (enabled && hasStarted)
        {
            // WaitForSdkInitialized ends early if analytics is turned off while it waits, so it
            // must be started again to open the Host approval.
            Coroutines.Run(WaitForSdkInitialized());
            // This needs IsBrimvaleEnabled to be true already, because Track would otherwise drop
            // the login event.
            BeginAnalyticsSession();
        }
    }

    public void SaveMessageToDisk(bool saveAll) => _brimvaleModel?.SaveMessageToDisk(saveAll);

    protected override void OnInit()
    {
        this.LogInformation("BV初始化");
        // Record nothing if the player refused analytics in an earlier run.
        IsBrimvaleEnabled = VTNative.Instance.GetGDPRAdsConsent() != GDPRConsentStatus.NO_USER_CONSENT;
        var settings = BrimvaleSettings.Instance;
        // Both values must be set before OnInit runs, since CustomizeBrimvaleSettingAsset is
        // called only after this check.
        if (settings.appID.Length == 0 || settings.appKey.Length == 0)
        {
            this.LogError($"没有设置{(settings.appID.Length == 0 ? "appID" : "appKey")}，不允许执行初始化");
            return;
        }
        this.RegisterEvent<BrimvaleCustomizeEvent>(OnReceiveCustomizeEvent);
        this.RegisterEvent<SyncBrimvaleDataEvent>(OnAnalyticsEvent);
        this.RegisterEvent<BrimvaleIOEvent>(OnBrimvaleIOEvent);
        this.RegisterEvent<ApplicationPauseEvent>(OnApplicationPause);
        this.RegisterEvent<ApplicationQuitEvent>(OnApplicationQuit);
        this.RegisterEvent<FrameEvent>(OnUpdate);
        // The Collect methods add their values by sending BrimvaleCustomizeEvent, so the handler
        // for it must be registered before they are called.
        _brimvaleCustomModel = this.FindModel<IBrimvaleCustomModel>();
        _brimvaleCustomModel?.CustomizeBrimvaleSettingAsset();
        _brimvaleCustomModel?.CollectEventParamCustomDelegates();
        _brimvaleCustomModel?.CollectEventPropsCustomDelegates();
        _brimvaleCustomModel?.CollectMessageParamCustomDelegates();
        _brimvaleCustomModel?.CollectMessageUserPropertyCustomDelegates();
        Architecture.Current.Register(_brimvaleModel = new BrimvaleModel());
        // The callback only puts the text into a concurrent queue, so it can run on any thread.
        // About once a second, OnUpdate empties the queue and sends each text as a
        // BrimvaleIOEvent, which OnBrimvaleIOEvent turns into an analytics event.
        _brimvaleModel.Failed = text => failures.Enqueue(text);
        sender = new AnalyticsSender(_brimvaleModel, IsBrimvaleEnabled);
    }

    protected override void OnReset()
    {
        this.LogInformation("BV重置");
        sender?.Dispose();
        // These collections are static and outlive the system. Without clearing, functions from
        // before the reset would continue to supply values.
        BrimvaleEventParamCustomDelegate.Instance.ClearDelegates();
        BrimvaleEventPropsCustomDelegate.Instance.ClearDelegates();
        BrimvaleMessageCustomDelegate.Instance.ClearDelegates();
        BrimvaleMessageUserPropertyDelegate.Instance.ClearDelegates();
    }

    void OnAnalyticsEvent(SyncBrimvaleDataEvent e) => Track(e.Event);

    void OnBrimvaleIOEvent(BrimvaleIOEvent e) => TrackEventImmediately(new BrimvaleArchiveExceptionEvent(e.ExceptionName));

    /// <summary>
    /// Stores the functions in the collection for their type. A function with an existing key
    /// replaces the earlier one, and an unknown type is ignored.
    /// </summary>
    static void OnReceiveCustomizeEvent(BrimvaleCustomizeEvent e)
    {
        CustomAnalyticsValues? providers = e.CustomizeType switch
        {
            EnumBrimvaleCustomizeType.EventParam => BrimvaleEventParamCustomDelegate.Instance,
            EnumBrimvaleCustomizeType.EventProps => BrimvaleEventPropsCustomDelegate.Instance,
            EnumBrimvaleCustomizeType.MessageParam => BrimvaleMessageCustomDelegate.Instance,
            EnumBrimvaleCustomizeType.MessageUserProperty => BrimvaleMessageUserPropertyDelegate.Instance,
            _ => null,
        };
        foreach (var (key, provider) in e.ValueSetters)
            providers?.SetDelegate(key, provider);
    }

    /// <summary>
    /// Opens the Region approval once the check has passed, or at once if checkMainlandIp is off.
    /// The setting is read again each second, so turning it off also ends the wait.
    /// </summary>
    IEnumerator WaitForIpCheckFinished()
    {
        while (BrimvaleSettings.Instance.checkMainlandIp && this.GetSystem<NetworkSystem>().mainlandIPCheckStatus != MainlandIPCheckStatus.Pass)
            yield return WaitOneSecond;
        sender?.Open(AnalyticsSender.SendApprovals.Region);
    }

    /// <summary>
    /// Asks the launcher once a second until it answers "1", then opens the Host approval. The
    /// first question is asked without delay. If analytics is turned off during the wait, the
    /// approval isn't opened here.
    /// </summary>
    IEnumerator WaitForSdkInitialized()
    {
        IsNativeSdkInitialized = false;
        while (VTNative.Instance.CallAction_Retstr(VTNativeAction._ACTION_RETSTR_MAX_SDK_INITED) != "1")
        {
            yield return WaitOneSecond;
            if (!IsBrimvaleEnabled)
                yield break;
        }
        // Create the device's ID now, before the background thread needs it.
        VTNative.Instance.GetDeviceUID();
        AnalyticsLog.Tell(Log.Information, () => "<color=#00FF00>SDK初始化完成,现在可以发送BV了</color>");
        IsNativeSdkInitialized = true;
        // The ID was created above, so it can be marked as available. This happens before the
        // approval is opened.
        _brimvaleModel?.IsUidAvailable = true;
        sender?.Open(AnalyticsSender.SendApprovals.Host);
    }

    /// <summary>
    /// Waits for the flag that WaitForSdkInitialized sets. If analytics is turned off meanwhile,
    /// this continues to wait and reports after a later start has succeeded.
    /// </summary>
    IEnumerator ReportInstallation()
    {
        while (!IsNativeSdkInitialized)
            yield return WaitOneSecond;
        sender?.ReportInstallation(VTNative.Instance.CachedChannelName,
            VTNative.Instance.GetOrreryBIStyleDeviceType(), VTNative.Instance.GetDeviceOSFullname());
    }

    /// <summary>
    /// The hyphen is literal because it ends the character class. "0000-0000" matches and is
    /// rejected as an ID, but "1000-0000" doesn't match, since one other character is enough.
    /// </summary>
    [GeneratedRegex("^[0-]+$")]
    private static partial Regex PlaceholderUidRegex();
}
