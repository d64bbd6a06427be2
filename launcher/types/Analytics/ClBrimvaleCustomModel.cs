using Casolet.Assets;
using Casolet.Engine;
using Casolet.Platform;

namespace Casolet.Launcher;

/// <summary>What every analytics event of this program tells beside its own values.</summary>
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

    /// <summary>The version without its dots, at least four digits long: 1.2.3 gives 1230.</summary>
    public static string GetConfVersion() => BrimvaleEvent.GetDefaultConfVersion();
}

/// <summary>What the asset system reports of an update.</summary>
public sealed class LaunchClBrimvaleEvent : BrimvaleEvent
{
    public LaunchClBrimvaleEvent(string actionName, object?[] parameters) : base(parameters) => ActionName = actionName;
}
