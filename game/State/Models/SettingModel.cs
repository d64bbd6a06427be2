namespace Casolet.State;

public sealed partial class SettingModel : AdvanceManagedModel<SettingModelBinaryObject>
{
    public override string GetModelName() => "setting";

    /// <summary>Everything on, in the device's language; saved at once.</summary>
    public override void InitSerializer()
    {
        Hold(new() { IsOnSound = true, IsOnMusic = true, IsOnShake = true, Language = $"{ProgramAround.Language()}" });
        Save();
    }
}
