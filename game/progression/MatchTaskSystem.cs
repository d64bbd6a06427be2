using Casolet.Engine;
using Casolet.Rooms;

namespace Casolet.Progression;

public readonly record struct MatchTaskDialogShowEvent(bool IsNewGuide);

/// <summary>The first finger of a match task's guide appears.</summary>
public readonly record struct StartMatchTaskGuideOneStepEvent;

/// <summary>The player has found the catalogue; the guide goes on with the bubbles.</summary>
public readonly record struct StartMatchTaskGuideTwoStepEvent;

public readonly record struct MatchTaskGuideOverEvent;

/// <summary>The one match task that runs. None is dealt yet.</summary>
public sealed class MatchTaskSystem : AbstractSystem
{
    /// <summary>1 while the first finger shows in the catalogue, 2 while one shows at a bubble, -1 afterwards.</summary>
    public int NewGuideStep;

    /// <summary>What the task's room is furnished with; the catalogue doesn't offer it again.</summary>
    public List<int> DefaultList { get; } = [];

    /// <summary>Where the wish is that the player looks at.</summary>
    public WallType BubbleType { get; private set; }
    public int BubbleX { get; private set; }
    public int BubbleY { get; private set; }

    /// <summary>What was last taken from the catalogue for it.</summary>
    public PutItem? TabCreatItem { get; private set; }

    /// <summary>A thing was selected: its wish is looked at again.</summary>
    public void RefreshTab(PutItem item) { }
}
