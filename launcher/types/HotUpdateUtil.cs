using System.Text.Json.Nodes;
using Casolet.Assets;
using Casolet.Platform;

namespace Casolet.Launcher;

/// <summary>Shows error messages when an update fails or the program can't continue.</summary>
public static class HotUpdateUtil
{
    const int _ACTION_VOID_OUT_MEMORY_DIALOG = 10011;

    static bool mIsShowHotUpdateErrorDialog;

    /// <summary>
    /// Creates an active copy of a template. Returns null if the parent or the template is missing. The path may omit ".blueprint".
    /// </summary>
    public static StageObject? InstantiateDump(string path, StageObject? parent)
    {
        const string Ending = ".blueprint";
        var whole = path.EndsWith(Ending, StringComparison.Ordinal) ? path : path + Ending;
        return parent.Exists() ? LaunchResourceUtil.LoadAsset<Blueprint>(whole)?.Instantiate(parent, active: true) : null;
    }

    /// <summary>
    /// Shows an error message. Its button retries the failed step or closes the program. Does nothing while another error is shown.
    /// </summary>
    public static void ShowHotUpdateError(int code, bool retryable, Action? retryAction) => Show(
        (EErrorCode)code switch
        {
            EErrorCode.DiskFull => FatalErrorMessages.DiskFull,
            EErrorCode.NetProblem => FatalErrorMessages.Network,
            _ => FatalErrorMessages.Damaged,
        },
        retryable ? retryAction : Stage.Close,
        code == (int)EErrorCode.NetProblem ? "Retry" : "Confirm");

    /// <summary>
    /// Shows that the game can't start. The next start uses an earlier version, unless the update server still offers this one.
    /// </summary>
    public static void ShowStartError()
    {
        if (mIsShowHotUpdateErrorDialog || Stage.IsQuitting)
            return;
        ShowHotUpdateError((int)EErrorCode.FileCorrupt, false, null);
        LaunchSystem.Instance?.DiscardVersion();
    }

    public static void Show(string message, Action? then, string button = "Confirm")
    {
        // When the program quits, it cancels downloads. That isn't an error.
        if (mIsShowHotUpdateErrorDialog || Stage.IsQuitting)
            return;
        mIsShowHotUpdateErrorDialog = true;
        var box = new JsonObject
        {
            ["title"] = FatalErrorMessages.Title,
            ["message"] = message,
            ["yesBtnText"] = button,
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
