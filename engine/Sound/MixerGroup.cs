namespace Casolet.Engine;

/// <summary>Volume control for a group of sounds. The volume of its parent group applies too.</summary>
public sealed class MixerGroup(MixerGroup? parent = null) : Asset
{
    volatile float gain = 1;

    public MixerGroup? Parent { get; } = parent;

    /// <summary>Volume in decibels: 0 leaves sounds unchanged, -6 halves their amplitude, -96 mutes them.</summary>
    public float Volume
    {
        get;
        set
        {
            field = value;
            gain = value <= -96 ? 0 : MathF.Pow(10, value / 20);
        }
    }

    /// <summary>Volume in decibels, including that of all parent groups.</summary>
    public float TotalVolume => Volume + (Parent?.TotalVolume ?? 0);

    internal float Gain => Parent == null ? gain : gain * Parent.Gain;
}

/// <summary>
/// A data asset with the mixer groups of the game. Parents must come before their children:
/// <c>SoundMixer { groups=[{name=Master} {name=BGM parent=Master volume=-3}] }</c>.
/// </summary>
public sealed class SoundMixer : DataAsset, IAssetContainer
{
    readonly List<MixerGroup> made = [];

    [DataInclude] List<MixerGroupData> Groups { get; set; } = [];

    public IEnumerable<Asset> SubAssets => made;

    public MixerGroup? Find(string name) => made.Find(group => group.Name == name);

    protected internal override void Loaded()
    {
        foreach (var group in Groups)
        {
            var parent = Find(group.Parent);
            if (parent == null && group.Parent.Length > 0)
                throw new FormatException($"the mixer group {group.Name} needs a parent {group.Parent} that is listed before it");
            made.Add(new MixerGroup(parent) { Name = group.Name, Volume = group.Volume });
        }
    }
}

[DataInclude]
sealed class MixerGroupData
{
    public string Name { get; set; } = "";
    public string Parent { get; set; } = "";
    public float Volume { get; set; }
}
