using System.Text.Json.Nodes;
using Casolet.Assets;
using Casolet.Engine;
using Casolet.Platform;

namespace Casolet.Launcher;

/// <summary>The box that tells why the program can't go on.</summary>
public static class HotUpdateUtil
{
    const int _ACTION_VOID_OUT_MEMORY_DIALOG = 10011;

    static bool mIsShowHotUpdateErrorDialog;

    /// <summary>A copy of a template, switched on; none without a parent or template. Its path may lack the ending.</summary>
    public static StageObject? InstantiateDump(string path, StageObject? parent)
    {
        const string Ending = ".blueprint";
        var whole = path.EndsWith(Ending, StringComparison.Ordinal) ? path : path + Ending;
        return parent.Exists() ? LaunchResourceUtil.LoadAsset<Blueprint>(whole)?.Instantiate(parent, active: true) : null;
    }

    /// <summary>One at a time: while a box is open, further errors are dropped. Its button tries again, or closes the program.</summary>
    public static void ShowHotUpdateError(int code, bool retryable, Action? retryAction) => Show(
        (EErrorCode)code switch
        {
            EErrorCode.DiskFull => "Trouble_DiskFull",
            EErrorCode.NetProblem => "Trouble_Network",
            _ => "Trouble_Damaged",
        },
        code == (int)EErrorCode.NetProblem ? "Trouble_Retry" : "Trouble_Confirm",
        retryable ? retryAction : Stage.Close);

    public static void Show(string trouble, string button, Action? then)
    {
        if (mIsShowHotUpdateErrorDialog)
            return;
        mIsShowHotUpdateErrorDialog = true;
        var box = new JsonObject
        {
            ["title"] = Troubles.Say("Trouble_Title"),
            ["message"] = Troubles.Say(trouble),
            ["yesBtnText"] = Troubles.Say(button),
        };
        VTNative.Instance.ShowMessageBoxCustomYes(box.ToJsonString(), _ACTION_VOID_OUT_MEMORY_DIALOG, (tag, text) =>
        {
            mIsShowHotUpdateErrorDialog = false;
            Log.Error($"[ShowHotUpdateError] i = {tag}, s = {text}");
            if (tag == _ACTION_VOID_OUT_MEMORY_DIALOG)
                then?.Invoke();
        });
    }
}
