using Casolet.Engine;
using Casolet.Ui;

namespace Casolet.Progression;

/// <summary>
/// Diamonds, experience and tickets that the player has received, but that no reward window has shown yet. The counters on the screen leave them
/// out until a window adds them with an animation.
/// </summary>
public sealed class UnshownRewards : AbstractSystem
{
    readonly Dictionary<string, int> counts = [];

    IDisposable? listener;

    // This event is raised when the last popup has closed. The player has then seen all rewards.
    protected override void OnInit() => listener = this.RegisterEvent<UIMoveInPopupCloseEvent>(_ => Clear());

    protected override void OnReset() => listener?.Dispose();

    public int this[string assetType] => counts.GetValueOrDefault(assetType);

    public void Add(string assetType, int count) => counts[assetType] = this[assetType] + count;

    /// <summary>Marks this many rewards as seen by the player.</summary>
    public void Take(string assetType, int count) => counts[assetType] = Math.Max(this[assetType] - count, 0);

    public void Clear() => counts.Clear();
}
