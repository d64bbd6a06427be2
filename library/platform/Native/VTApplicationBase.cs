/*
 * Links the platform with the running game: messages go on to VTNative, changes between background
 * and foreground go to subscribers, and each update notes the time from which Busy measures the
 * frame. Created names the stage object first and then claims the shared instance in SuperOnAwake.
 * If a living instance already exists, the newcomer destroys its own stage object and leaves the
 * shared one untouched.
 */
namespace Casolet.Platform;

/// <summary>Receives messages from the platform, such as the end of an ad. Only one instance can exist.</summary>
public class VTApplicationBase : UpdatableComponent
{
    public enum MoreGameEvent { Show, Close, Selected }

    const string CallbackObjectName = "_VTLibraryKiln_";
    const double MaxFrameSeconds = 0.016;

    static VTApplicationBase? s_instance;

    /// <summary>
    /// A destroyed instance counts as none, so a later component can take its place.
    /// </summary>
    public static VTApplicationBase? AppInstance => s_instance.Exists() ? s_instance : null;

    public event Action? onApplicationDidEnterBackground;
    public event Action? onApplicationWillEnterForeground;
    public event Action<MoreGameEvent>? onMoreGameEventCallback;

    /// <summary>
    /// Stays 0 until the first Update, so Busy is true before then once the clock has passed 0.016
    /// seconds.
    /// </summary>
    public double RealTimeAtFrameStartSinceStartup { get; private set; }

    /// <summary>Whether this frame has already taken longer than 16 ms.</summary>
    public bool Busy => Clock.RealTime - RealTimeAtFrameStartSinceStartup > MaxFrameSeconds;

    [ReceivesMessage]
    public void Native_Callback(string param) => VTNative.Instance.Native_Callback(param);

    protected override void Created()
    {
        Object.Name = CallbackObjectName;
        SuperOnAwake();
    }

    protected override void Start() => SuperOnStart();

    protected override void Update() => RealTimeAtFrameStartSinceStartup = Clock.RealTime;

    /// <summary>
    /// An override must call this base method, or AppInstance isn't set and the object isn't kept
    /// across pages.
    /// </summary>
    public virtual void SuperOnAwake()
    {
        if (AppInstance != null)
        {
            Log.Error("VTLibrary: There can be only one instance for VTApplicationBase. This stageObject would be destroyed");
            Object.Destroy();
            return;
        }
        s_instance = this;
        Object.KeepAcrossPages();
    }

    public virtual void SuperOnStart() => OnApplicationStart();

    public virtual void ApplicationDidEnterBackground() => onApplicationDidEnterBackground?.Invoke();

    public virtual void ApplicationWillEnterForeground() => onApplicationWillEnterForeground?.Invoke();

    public virtual void OnApplicationStart() { }

    public virtual void OnMoreGameEvent(MoreGameEvent e) => onMoreGameEventCallback?.Invoke(e);
}
