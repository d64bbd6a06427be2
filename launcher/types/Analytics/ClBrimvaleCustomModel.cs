using Casolet.Assets;
using Casolet.Engine;
using Casolet.Platform;

namespace Casolet.Launcher;

/// <summary>What every analytics event of this program tells beside its own values.</summary>
public sealed class ClBrimvaleCustomModel : AbstractModel, IBrimvaleCustomModel
{
    public Dictionary<string, Func<string[]>> BuiltInEventExtraParam { get; } = [];

    public void CollectEventParamCustomDelegates()
    {
        var all = BrimvaleEventParamCustomDelegate.Instance;
        all.SetDelegate("$conf_version", GetConfVersion);
        all.SetDelegate("res_version", AddressableHelper.GetLastValidResourceVersion);
        all.SetDelegate("scene", static () => "LaunchScene");
        all.SetDelegate("level", static () => 1);
    }

    /// <summary>The version without its dots, at least four digits long: 1.2.3 gives 1230.</summary>
    public static string GetConfVersion() => BrimvaleEvent.GetDefaultConfVersion();
}

/// <summary>What the asset system reports of an update.</summary>
public sealed class LaunchClBrimvaleEvent : BrimvaleEvent
{
    public LaunchClBrimvaleEvent(string actionName, object?[] parameters) : base(parameters) => ActionName = actionName;
}
