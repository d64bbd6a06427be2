using Casolet.Assets;
using Casolet.Platform;

namespace Casolet.Launcher;

/// <summary>Adds common parameters, such as the version, to all analytics events of this program.</summary>
public sealed class ClBrimvaleCustomModel : AbstractModel, IBrimvaleCustomModel
{
    public Dictionary<string, Func<string[]>> BuiltInEventExtraParam { get; set; } = [];

    public void CollectEventParamCustomDelegates() => this.SendEvent(new BrimvaleCustomizeEvent(EnumBrimvaleCustomizeType.EventParam, new()
    {
        ["$conf_version"] = GetConfVersion,
        ["res_version"] = AddressableHelper.GetLastValidResourceVersion,
        ["scene"] = static () => "LaunchScene",
        ["level"] = static () => 1,
    }));

    /// <summary>Returns the program's version without dots, with at least four digits: 1.2.3 becomes 1230.</summary>
    public static string GetConfVersion() => BrimvaleEvent.GetDefaultConfVersion();
}

/// <summary>An analytics event about the download of an update.</summary>
public sealed class LaunchClBrimvaleEvent : BrimvaleEvent
{
    public LaunchClBrimvaleEvent(string actionName, object?[] parameters) : base(parameters) => ActionName = actionName;
}
