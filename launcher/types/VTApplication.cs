using Casolet.Platform;

namespace Casolet.Launcher;

/// <summary>Receives events that concern the whole program, for example when its window gains or loses the focus.</summary>
public sealed class VTApplication : VTApplicationBase
{
    public static VTApplication? Instance { get; private set; }

    public override void SuperOnAwake()
    {
        base.SuperOnAwake();
        Object.Name = "_VTLibraryKiln_";
        Instance = this;
    }

    protected override void OnApplicationFocused(bool hasFocus)
    {
        VTNative.Instance.ClearAllLocalNotifications();
        // The player may have changed the time zone outside of the game.
        TimeZoneInfo.ClearCachedData();
        Log.Information($"ApplicationScene--------{(hasFocus ? "进入前台" : "进入后台")} {System.DateTime.Now}");
    }
}
