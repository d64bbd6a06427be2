namespace Casolet.Progression;

/// <summary>Data for the animation in which copies of a reward's icon fly across the screen.</summary>
public sealed class CoinCollectAnimatorData
{
    /// <summary>"Diamond", "Experience" or "Ticket".</summary>
    public required string ItemType { get; init; }

    public StageObject? SourceIcon { get; init; }

    /// <summary>The icon to which copies of the reward's icon fly.</summary>
    public StageObject? TargetIcon { get; set; }

    public Text? CurrencyText { get; set; }

    public int FromNum { get; set; }

    public int ToNum { get; set; }

    public Action? EndCallFun { get; set; }

    // The properties below are only used if the reward consists of experience points.
    public Text? LevelText { get; set; }

    public Image? ExpProgressImage { get; set; }

    public int AddExpNum { get; init; }
}
