using Casolet.State;

namespace Casolet.Ui;

/// <summary>Lets the player change their name. Rejects names that are empty, too long or inappropriate.</summary>
public sealed class PopupModifyPlayerName : BasePopup
{
    const int MaxNameLength = 12;

    public StageObject? mSureButton;
    public InputField? mPlayerName;

    /// <summary>Returns the localization key of the error message for a name, or null if the name is valid.</summary>
    public static string? FindNameError(string name, GameSystem rules)
    {
        if (name.Length == 0)
            return "Setting005";
        if (name.Length > MaxNameLength)
            return "Common_NameChange001";
        var small = name.ToLowerInvariant();
        return rules.mSpecialSymbol.Concat(rules.DirtyWords).Any(word => small.Contains(word.ToLowerInvariant(), StringComparison.Ordinal))
            ? "Common_NameChange003"
            : null;
    }

    protected override void OnBeginShow() => mPlayerName?.Value = this.GetModel<PlayerModel>().MainPlayerName.Value ?? "";

    protected override void OnShowComplete()
    {
        base.OnShowComplete();
        mSureButton?.OnUpOnceClick((_, _) => Confirm(mPlayerName?.Value ?? ""));
    }

    void Confirm(string name)
    {
        if (name.Length is > 0 and <= MaxNameLength)
            this.LogInformation($"输入名字:{name}");
        if (FindNameError(name, this.GetSystem<GameSystem>()) is { } fault)
        {
            this.SendCommand(new CommonTipCommand(fault));
            return;
        }
        this.Report(new SettingBvEvent(Behavior: SettingAction.ChangeName));
        this.SendCommand(new MainPlayerNameChangedCommand(name));
        Close(CloseSound);
    }
}
