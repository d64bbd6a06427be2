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

    /// <summary>One at a time: while a box is open, further errors are dropped. Its button tries again, or ends the program.</summary>
    public static void ShowHotUpdateError(int code, bool retryable, Action? retryAction)
    {
        if (mIsShowHotUpdateErrorDialog)
            return;
        mIsShowHotUpdateErrorDialog = true;
        var isNetwork = code == (int)EErrorCode.NetProblem;
        var box = new JsonObject
        {
            ["title"] = "Note",
            ["message"] = (EErrorCode)code switch
            {
                EErrorCode.DiskFull => "There is not enough space on your device, please clear the space and try again. If any help is needed, please contact customer service.",
                EErrorCode.NetProblem => "Network error. Please check your connection.",
                _ => "The app file is damaged, please download it again from the app store and install it again. If any help is needed, please contact customer service.",
            },
            ["yesBtnText"] = isNetwork ? "Retry" : "Confirm",
        };
        VTNative.Instance.ShowMessageBoxCustomYes(box.ToJsonString(), _ACTION_VOID_OUT_MEMORY_DIALOG, (tag, text) =>
        {
            mIsShowHotUpdateErrorDialog = false;
            Log.Error($"[ShowHotUpdateError] i = {tag}, s = {text}");
            if (tag != _ACTION_VOID_OUT_MEMORY_DIALOG)
                return;
            if (retryable)
                retryAction?.Invoke();
            else
                Stage.Quit();
        });
    }
}
