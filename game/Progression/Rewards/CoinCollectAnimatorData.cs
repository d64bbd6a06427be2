using Casolet.Engine;

namespace Casolet.Progression;

/// <summary>Settings for the animation of a reward that flies to its counter. The player has already received the reward.</summary>
public sealed class CoinCollectAnimatorData
{
    /// <summary>"Diamond", "Experience" or "Ticket".</summary>
    public required string ItemType { get; init; }

    public StageObject? SourceIcon { get; init; }

    /// <summary>The icon of the counter, to which copies of the reward's icon fly. It bounces when all have arrived.</summary>
    public StageObject? TargetIcon { get; set; }

    public Text? CurrencyText { get; set; }

    public int FromNum { get; set; }

    public int ToNum { get; set; }

    public Action? EndCallFun { get; set; }

    // The following properties are only used for experience. Its counter also has a level and a bar.
    public Text? LevelText { get; set; }

    public Image? ExpProgressImage { get; set; }

    public int AddExpNum { get; init; }

    public (int Level, int Experience) Before { get; set; }

    public (int Level, int Experience) After { get; set; }
}
