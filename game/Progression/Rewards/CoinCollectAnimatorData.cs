using Casolet.Engine;

namespace Casolet.Progression;

/// <summary>One kind of reward on its way into its counter. The models hold it already: this only shows it.</summary>
public sealed class CoinCollectAnimatorData
{
    /// <summary>Diamond, Experience or Ticket.</summary>
    public required string ItemType { get; init; }

    public StageObject? SourceIcon { get; init; }

    /// <summary>Where it lands; this pops when all is there.</summary>
    public StageObject? TargetIcon { get; set; }

    public Text? CurrencyText { get; set; }

    public int FromNum { get; set; }

    public int ToNum { get; set; }

    public Action? EndCallFun { get; set; }

    // What only experience has: a level and a bar beside its number.
    public Text? LevelText { get; set; }

    public Image? ExpProgressImage { get; set; }

    public int AddExpNum { get; init; }

    public (int Level, int Experience) Before { get; set; }

    public (int Level, int Experience) After { get; set; }
}
