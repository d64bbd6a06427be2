using Casolet.Core;

namespace Casolet.DressUp;

/// <summary>The stage: it shows one person at a time, from one side.</summary>
public sealed class DressUpFlipOverController : BaseStagehandBehaviourController
{
    /// <summary>The page is saving everybody's skins; whoever does that lets the page change go on.</summary>
    public static bool AtSaveStage { get; set; }
}
