using System.Runtime.InteropServices;
using System.Text.Json;
using Casolet.Launcher;
using Casolet.Platform;
using static Casolet.Platform.VTNativeAction;

namespace Casolet.Program;

/// <summary>Gives the game access to features of the device. Features that desktop computers don't have are reported as unavailable.</summary>
sealed class DesktopPlatformServices : IPlatformServices
{
    const string DeviceIdKey = "DeviceId";
    const string Yes = "1";
    const string No = "0";

    public void Send(int action, string parameter)
    {
        switch (action)
        {
            case ACTION_VOID_OPENURL:
                var address = parameter.Split("|||")[0];
                Open(address);
                // Players who read the privacy page may want to change their consent.
                if (address == NetworkSettings.Instance.privacyUrl)
                    Consent.Ask();
                break;
            case ACTION_VOID_CONFIRM_QUIT:
                MessageBox.Ask("Start_Quit", static isSure =>
                {
                    if (isSure)
                        Reply(0, "", ACTION_VOID_CONFIRM_QUIT);
                });
                break;
            case _ACTION_VOID_FIRST_TIME_RATE:
                AskToRate(parameter);
                break;
            case ACTION_VOID_REWARDEDVIDEO_PLAY:
                Advert.Play(isRewarded: true);
                break;
            case ACTION_VOID_INTERSTITIAL:
                Advert.Play(isRewarded: false);
                break;
        }
    }

    public string Ask(int action, string parameter) => action switch
    {
        _ACTION_RETSTR_GET_SYSTEM_LANGUAGE => LaunchLocaleUtil.FindSupported(SystemLanguages.Codes),
        _ACTION_RETSTR_GET_ANDROID_PACKAGENAME => Package.Name,
        _ACTION_RETSTR_GET_VINTU_CHANNEL_NAME or _ACTION_RETSTR_GET_PLATFORM_STORE_NAME => "DESKTOP",
        ACTION_RETSTR_GET_IDFA_ORIGINAL or _ACTION_RETSTR_GET_IDLE_BVUID => DeviceId,
        ACTION_RETSTR_GET_DEVICE_TYPE or _ACTION_RETSTR_GET_ORRERYBI_STYLE_DEVICE => "Desktop",
        _ACTION_RETSTR_GDPR_CONSENT => Consent.IsGiven ? "11" : Consent.IsRefused ? "10" : "00",
        _ACTION_RETSTR_MAX_SDK_INITED => Consent.IsGiven ? Yes : No,
        ACTION_RETSTR_GET_DEVICE_MODEL => $"{RuntimeInformation.OSArchitecture}",
        // The game uses this name in a signed URL. Replace characters that need escaping, because they would invalidate the signature.
        _ACTION_RETSTR_GET_DEVICE_OS_FULLNAME => string.Concat(RuntimeInformation.OSDescription.Select(static sign =>
            char.IsAsciiLetterOrDigit(sign) || sign == '.' ? sign : '-')),
        ACTION_RETSTR_REWARDEDVIDEO_IS_READY => Advert.IsReady ? Yes : No,
        ACTION_RETSTR_INTERSTITIAL_READY => Advert.IsInterstitialReady ? Yes : No,
        ACTION_RETSTR_GET_ALBUM_PATH => GetAlbumPath(parameter),
        _ACTION_RETSTR_BANNER_VISIBLE or _ACTION_RETSTR_BANNER_REALLY_VISIBLE => ACTION_RESULT_NO,
        _ACTION_RETSTR_GET_BANNER_REAL_SIZE => "(0,0)",
        _ACTION_RETSTR_HAS_PERMISSION => ACTION_RESULT_YES,
        _ => "",
    };

    public void SendWithCallback(int action, int callbackTag, string parameter)
    {
        switch (action)
        {
            case ACTION_VOID_CALLBACK_DIALOG_CUSTOM_YES:
                var box = JsonSerializer.Deserialize<Dictionary<string, string>>(parameter)!;
                MessageBox.Show(box["title"], box["message"], box["yesBtnText"], null, _ => Reply(callbackTag, ACTION_RESULT_YES, action));
                break;
            case ACTION_VOID_CALLBACK_DIALOG_OK:
                var texts = parameter.Split('|', 2);
                MessageBox.Show(texts[0], texts[^1], null, null, _ => Reply(callbackTag, ACTION_RESULT_OK, action));
                break;
            case ACTION_VOID_CALLBACK_DIALOG_YESNO:
                var question = parameter.Split('|', 2);
                // The game only uses this dialog before it discards unsaved changes.
                MessageBox.Show(question[0], question[^1], null, "",
                    isSure => Reply(callbackTag, isSure ? ACTION_RESULT_YES : ACTION_RESULT_NO, action), discardsWork: true);
                break;
        }
    }

    /// <summary>Answers a request of the game in the next frame, so that the answer never arrives before the request method has returned.</summary>
    public static void Reply(int tag, string value, int action) => Engine.Timer.RunInNextFrame(() => ReplyNow(tag, value, action));

    /// <summary>Answers a request of the game immediately instead of in the next frame. Needed when the game quits.</summary>
    public static void ReplyNow(int tag, string value, int action) => VTNative.Instance.Native_Callback($"{tag}#$#{value}#$#{action}");

    // Asks the player to rate the game. The text has the form "title,question,link".
    static void AskToRate(string text)
    {
        var (first, last) = (text.IndexOf(','), text.LastIndexOf(','));
        if (last <= first)
            Log.Error($"Expected title,question,link for the rating dialog: {text}");
        else
            MessageBox.Show(text[..first], text[(first + 1)..last], null, "", isSure =>
            {
                if (isSure && last + 1 < text.Length)
                    Open(text[(last + 1)..]);
            });
    }

    // Opens web pages only, because other kinds of links could start programs.
    static void Open(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var link)
            && (link.Scheme == Uri.UriSchemeHttp || link.Scheme == Uri.UriSchemeHttps || link == ServerConnection.PrivacyPage))
            // Windows doesn't find files by addresses with escaped letters, such as "%C3%BC" for "ü".
            Window.OpenLink(link.IsFile && OperatingSystem.IsWindows() ? link.LocalPath : link.AbsoluteUri);
        else
            Log.Error($"Not the address of a web page: {address}");
    }

    static string DeviceId
    {
        get
        {
            if (KeyValueSettings.Get(DeviceIdKey, "") is { Length: > 0 } known)
                return known;
            var made = Guid.NewGuid().ToString("N");
            KeyValueSettings.Set(DeviceIdKey, made);
            return made;
        }
    }

    static string GetAlbumPath(string folder)
    {
        var pictures = Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.DoNotVerify);
        return Directory.CreateDirectory(Path.Combine(pictures, folder.Length > 0 ? Path.GetFileName(folder) : Application.Name)).FullName;
    }
}
