using Casolet.Base;
using Casolet.Platform;
using Casolet.State;

namespace Casolet.Ui;

/// <summary>The popup with the settings: the player's name, music, sounds, vibration and language.</summary>
public sealed class PopupSetting : BasePopup
{
    const string SwitchButtonAtlasPath = "Atlas/Common/Common.dyn";

    public Text? mPlayerName;
    public Text? mMusicTextOn;
    public Text? mMusicTextOff;
    public Text? mSfxTextOn;
    public Text? mSfxTextOff;
    public Text? mShakeTextOn;
    public Text? mShakeTextOff;
    public Text? mLanguageText;
    public StageObject? mAvatarNameBg;
    public StageObject? mMusicOnOffBg;
    public StageObject? mSfxBg;
    public StageObject? mShakeBg;
    public StageObject? mPrivacy;
    public StageObject? mLanguageLeftButton;
    public StageObject? mLanguageRightButton;
    public StageObject? mAvatarBoneweave;

    int mLanguageIndex = -1;

    protected override void OnBeginShow()
    {
        var settings = this.GetModel<SettingModel>();
        this.GetModel<PlayerModel>().MainPlayerName.RegisterAndCallNow(name => mPlayerName?.Value = name ?? "").DisposeWith(this);
        settings.IsOnMusic.RegisterAndCallNow(isOn => ShowSwitch(isOn, mMusicTextOn, mMusicTextOff, mMusicOnOffBg)).DisposeWith(this);
        settings.IsOnSound.RegisterAndCallNow(isOn => ShowSwitch(isOn, mSfxTextOn, mSfxTextOff, mSfxBg)).DisposeWith(this);
        settings.IsOnShake.RegisterAndCallNow(isOn =>
        {
            ShowSwitch(isOn, mShakeTextOn, mShakeTextOff, mShakeBg);
            this.SendCommand(new VibrateCommand());
        }).DisposeWith(this);
        settings.Language.RegisterAndCallNow(ShowLanguage).DisposeWith(this);
    }

    protected override void OnShowComplete()
    {
        base.OnShowComplete();
        mAvatarNameBg?.OnUpOnceClick((_, _) =>
        {
            this.Report(new SettingBvEvent(Behavior: SettingAction.PressName));
            PopupFactory.CreateAndPopup<PopupModifyPlayerName>();
        }, buttonSound: "");
        mMusicOnOffBg?.OnUpOnceClick((_, _) => this.SendCommand(new SoundMusicChangedCommand()));
        mSfxBg?.OnUpOnceClick((_, _) => this.SendCommand(new SoundSfxChangedCommand()));
        mShakeBg?.OnUpOnceClick((_, _) => this.SendCommand(new ShakeChangedCommand()));
        mPrivacy?.OnUpOnceClick((_, _) =>
        {
            this.Report(new SettingBvEvent(Behavior: SettingAction.ShowPrivacyPolicy));
            VTNative.Instance.OpenURL(NetworkSettings.Instance.privacyUrl, openInApp: true);
        });
        mLanguageLeftButton?.OnUpOnceClick((_, _) => SwitchLanguage(-1));
        mLanguageRightButton?.OnUpOnceClick((_, _) => SwitchLanguage(1));
    }

    protected override void OnBeginHide() =>
        this.Report(new SettingBvEvent(Behavior: SettingAction.Close, Language: this.GetModel<SettingModel>().Language.Value ?? ""));

    public override void OnPause()
    {
        base.OnPause();
        mAvatarBoneweave?.SetActive(false);
    }

    public override void OnResume()
    {
        base.OnResume();
        mAvatarBoneweave?.SetActive(true);
    }

    static void ShowSwitch(bool isOn, Text? on, Text? off, StageObject? button)
    {
        on?.Object.SetActive(isOn);
        off?.Object.SetActive(!isOn);
        button.LoadDynamicTexture(SwitchButtonAtlasPath, isOn ? "Btn_Setting_Open" : "Btn_Setting_Close");
    }

    void ShowLanguage(string? name)
    {
        if (Enum.TryParse<VTLanguage>(name, out var language))
            mLanguageIndex = LocaleUtil.GetLanguageIndex(language);
        if (mLanguageIndex < 0)
            this.LogError($"Invalid language selected:{mLanguageIndex}");
        else if (mLanguageText.Exists())
            mLanguageText.Value = LocaleUtil.ValidLanguageList[mLanguageIndex].DisplayName;
    }

    void SwitchLanguage(int step)
    {
        var count = LocaleUtil.ValidLanguageList.Count;
        mLanguageIndex = (mLanguageIndex + step + count) % count;
        this.SendCommand(new LanguageChangedCommand(LocaleUtil.ValidLanguageList[mLanguageIndex].SystemLanguage));
    }
}
