using Casolet.Engine;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>
/// What the player has been given and no window has shown yet. Counters leave it out: so each window shows its own part of the way,
/// and no number runs backwards.
/// </summary>
public sealed class UnshownRewards : AbstractSystem
{
    readonly Dictionary<string, int> counts = [];

    IDisposable? listener;

    // With no window left, nothing is still to be shown.
    protected override void OnInit() => listener = this.RegisterEvent<UIMoveInPopupCloseEvent>(_ => Clear());

    protected override void OnReset() => listener?.Dispose();

    public int this[string assetType] => counts.GetValueOrDefault(assetType);

    public void Add(string assetType, int count) => counts[assetType] = this[assetType] + count;

    /// <summary>A window shows it now.</summary>
    public void Take(string assetType, int count) => counts[assetType] = Math.Max(this[assetType] - count, 0);

    public void Clear() => counts.Clear();
}
