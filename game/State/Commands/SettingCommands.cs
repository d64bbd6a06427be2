using Casolet.Base;
using Casolet.Platform;

namespace Casolet.State;

public readonly record struct LanguageChangedEvent;

public sealed class LanguageChangedCommand(VTLanguage language) : Command
{
    protected override void OnExecute()
    {
        var settings = this.GetModel<SettingModel>();
        settings.Language.Value = $"{language}";
        settings.Save();
        this.SendEvent<LanguageChangedEvent>();
    }
}

public sealed class MainPlayerNameChangedCommand(string newName) : Command
{
    protected override void OnExecute()
    {
        var player = this.GetModel<PlayerModel>();
        player.MainPlayerName.Value = newName;
        player.Save();
    }
}

/// <summary>Base of the commands that switch a setting on or off.</summary>
public abstract class SettingSwitchCommand(Func<SettingModel, BindableProperty<bool>> setting) : Command
{
    protected override void OnExecute()
    {
        var settings = this.GetModel<SettingModel>();
        var value = setting(settings);
        value.Value = !value.Value;
        settings.Save();
    }
}

public sealed class SoundMusicChangedCommand() : SettingSwitchCommand(static settings => settings.IsOnMusic);

public sealed class SoundSfxChangedCommand() : SettingSwitchCommand(static settings => settings.IsOnSound);

public sealed class ShakeChangedCommand() : SettingSwitchCommand(static settings => settings.IsOnShake);

/// <summary>Makes the device vibrate briefly, unless vibration is off in the settings.</summary>
public sealed class VibrateCommand(int type) : Command
{
    public VibrateCommand() : this(2) { }

    protected override void OnExecute()
    {
        if (this.GetModel<SettingModel>().IsOnShake)
            VTNative.Instance.PlayUIImpactFeedback(type);
    }
}
