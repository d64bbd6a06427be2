namespace Casolet.State;

public sealed partial class SettingModel : AdvanceManagedModel<SettingModelBinaryObject>
{
    public override string GetModelName() => "setting";

    /// <summary>Creates and saves the default settings: everything is on, and the language is that of the device.</summary>
    public override void InitSerializer()
    {
        SetRecord(new() { IsOnSound = true, IsOnMusic = true, IsOnShake = true, Language = $"{AppEnvironment.Language()}" });
        Save();
    }
}
