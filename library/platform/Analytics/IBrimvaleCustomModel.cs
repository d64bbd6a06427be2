/*
 * Lets a program supply values and events for analytics without access to BrimvaleSystem. While
 * starting, the system calls the Customize and Collect methods, which do nothing unless
 * implemented. The Set methods wrap each function in a BrimvaleCustomizeEvent, which the system
 * handles by storing the function under its name.
 */
namespace Casolet.Platform;

public enum EnumBrimvaleCustomizeType { EventParam, EventProps, MessageParam, MessageUserProperty }

/// <summary>Sent to add values to the analytics data. Each function returns one value.</summary>
public readonly record struct BrimvaleCustomizeEvent(EnumBrimvaleCustomizeType CustomizeType, OrderedDictionary<string, Func<object>> ValueSetters);

/// <summary>Lets a program add its own values to the analytics data.</summary>
public interface IBrimvaleCustomModel
{
    Dictionary<string, Func<string[]>> BuiltInEventExtraParam { get; set; }

    void CustomizeBrimvaleSettingAsset() { }
    void CollectEventParamCustomDelegates() { }
    void CollectEventPropsCustomDelegates() { }
    void CollectMessageParamCustomDelegates() { }
    void CollectMessageUserPropertyCustomDelegates() { }

    /// <summary>
    /// As default interface methods, these can be called only through the interface type, so an
    /// implementing class must cast itself first.
    /// </summary>
    void SetEventParamCustomDelegate(string paramName, Func<object> func) => Send(EnumBrimvaleCustomizeType.EventParam, paramName, func);
    void SetEventPropsCustomDelegate(string paramName, Func<object> func) => Send(EnumBrimvaleCustomizeType.EventProps, paramName, func);
    void SetMessageParamCustomDelegate(string paramName, Func<object> func) => Send(EnumBrimvaleCustomizeType.MessageParam, paramName, func);
    void SetMessageUserPropertyDelegate(string paramName, Func<object> func) => Send(EnumBrimvaleCustomizeType.MessageUserProperty, paramName, func);

    BrimvaleEvent GetCustomLoginEvent() => new BrimvaleLoginEvent();
    BrimvaleEvent GetCustomBackgroundEvent(double totalSeconds) => new BrimvaleBackgroundEvent(totalSeconds);

    /// <summary>
    /// Replaces an earlier function for the same action. The implementing class must have created
    /// the dictionary.
    /// </summary>
    void SetCustomBackgroundEventParameter(string actionName, Func<string[]> funcs) => BuiltInEventExtraParam[actionName] = funcs;

    /// <summary>
    /// Sends one event per function. The function itself isn't called here.
    /// </summary>
    private static void Send(EnumBrimvaleCustomizeType type, string name, Func<object> func) =>
        Architecture.Current.SendEvent(new BrimvaleCustomizeEvent(type, new() { [name] = func }));
}
