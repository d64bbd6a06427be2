using System.Globalization;

namespace Casolet.Platform;

/// <summary>Gives the game access to the device, for example to show ads and dialogs or to open links.</summary>
public sealed partial class VTNative
{
    const string ACTION_MESSAGE_SEPARATOR = "#$#";

    static readonly Dictionary<string, double> lastClickTimes = [];

    readonly Dictionary<int, Action<int, string>?> callbackDelegateDict = [];
    Action<int, string>? lastCallbackDelegate;
    bool isStarted;

    VTNative() { }

    public static VTNative Instance { get; } = new();

    /// <summary>The program that carries out the game's requests, such as showing an ad. If null, requests have no effect.</summary>
    public static IPlatformServices? Host { get; set; }

    /// <summary>Called for every reply to a request, with the action code and the unparsed message.</summary>
    public Action<int, string>? handleMessageExtra { get; set; }

    public void CallAction_Void(int actiontype, string param = "") => Host?.Send(actiontype, param);

    public string CallAction_Retstr(int actiontype, string param = "") => Host?.Ask(actiontype, param) ?? "";

    /// <summary>Sends a request. The callback receives the reply, unless the same request is sent again first.</summary>
    public void CallAction_Void_Callback(int actiontype, int callbackTag, string param, Action<int, string>? callback)
    {
        lastCallbackDelegate = callback;
        callbackDelegateDict[actiontype] = callback;
        Log.Information($"[VTNative]CallAction_Void_Callback {actiontype} {callbackTag} {param}");
        Host?.SendWithCallback(actiontype, callbackTag, param);
    }

    public void Start(string packageName)
    {
        Log.Information($"[VTNative]Start {packageName}");
        isStarted = true;
        KeyValueSettings.Set(KeyValueSettings.Get("isFirstRunAfterInstall2", 1) == 1 ? "isFirstRunAfterInstall2" : "isFirstRunAfterInstall", 0);
        KeyValueSettings.Save();
    }

    /// <summary>True until the program is started for the second time after its installation.</summary>
    public bool IsFirstRunAfterInstall() => KeyValueSettings.Get("isFirstRunAfterInstall", 1) == 1;

    /// <summary>Prevents repeated clicks: returns true only once for the same key within the given number of seconds.</summary>
    public static bool CanClick(string key, float seconds) => VTKilnHelper.CanClick(lastClickTimes, key, seconds);

    public static bool CanClick(float seconds) => CanClick("_default_", seconds);

    /// <summary>Handles a message from the platform services. The message has the form "tag#$#value#$#action".</summary>
    public void Native_Callback(string param)
    {
        if (param.Split(ACTION_MESSAGE_SEPARATOR) is not [var tagText, var value, var actionText])
            return;
        if (!int.TryParse(tagText, CultureInfo.InvariantCulture, out var tag)
            || !int.TryParse(actionText, CultureInfo.InvariantCulture, out var action))
        {
            Log.Error($"[VTNative]The tag or action of a reply is not a number: {param}");
            return;
        }
        if (action == VTNativeAction._ACTION_BACK_WITH_NOTIFICATION)
        {
            var comma = value.IndexOf(',');
            if (comma >= 0)
                Broadcast(value[..comma], value[(comma + 1)..]);
            return;
        }
        if (HandleActionCallback(tag, value, action))
            return;
        if (callbackDelegateDict.Remove(action, out var callback))
            callback?.Invoke(tag, value);
        handleMessageExtra?.Invoke(action, param);
        if (action == -1)
            lastCallbackDelegate?.Invoke(tag, value);
    }

    /// <summary>Calls the method with this name on all objects. The method must have a <see cref="ReceivesMessageAttribute"/>.</summary>
    public static void Broadcast(string funcName, object? param = null) => Messages.SendToAll(funcName, param);

    void Send(int action, string parameter = "") => CallAction_Void(action, parameter);

    string Ask(int action, string parameter = "") => CallAction_Retstr(action, parameter);

    void QuitIfNotStarted()
    {
        if (isStarted)
            return;
        Log.Error("VTUtils not started, quiting!");
        Stage.Quit();
    }

    static string ToFlag(bool value) => value ? "1" : "0";

    static string Text(double value, string format) => value.ToString(format, CultureInfo.InvariantCulture);
}
