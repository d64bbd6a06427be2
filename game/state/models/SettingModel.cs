/*
 * Mirrors the settings between a serializable record and bindable properties. Both ways in, the
 * defaults of InitSerializer and the bytes of FromBytes, pass through Show, which fills the
 * properties; ToBytes gathers them into the record again.
 */
using Casolet.Engine;

namespace Casolet.State;

public sealed class SettingModel : AdvanceManagedModel<SettingModelBinaryObject>
{
    public BindableProperty<bool> IsOnSound { get; } = new();
    public BindableProperty<bool> IsOnMusic { get; } = new();
    public BindableProperty<bool> IsOnShake { get; } = new();

    /// <summary>The name of a language.</summary>
    public BindableProperty<string?> Language { get; } = new();

    public override string GetModelName() => "setting";

    /// <summary>Everything on, in the device's language; saved at once.</summary>
    public override void InitSerializer()
    {
        // Show must come before Save: ToBytes takes its values from the properties, and unfilled
        // ones would turn the three switches off.
        Show(serializer = new() { IsOnSound = true, IsOnMusic = true, IsOnShake = true, Language = ProgramAround.Language().ToString() });
        Save();
    }

    public override byte[] ToBytes()
    {
        var record = SerializerData;
        record.IsOnSound = IsOnSound;
        record.IsOnMusic = IsOnMusic;
        record.IsOnShake = IsOnShake;
        record.Language = Language;
        return record.SerializeFast();
    }

    public override void FromBytes(byte[] bytes) => Show(serializer = bytes.DeserializeToSettingModelBinaryObject());

    void Show(SettingModelBinaryObject record)
    {
        IsOnSound.Value = record.IsOnSound;
        IsOnMusic.Value = record.IsOnMusic;
        IsOnShake.Value = record.IsOnShake;
        Language.Value = record.Language;
    }
}
