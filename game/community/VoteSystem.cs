using Casolet.Engine;

namespace Casolet.Community;

/// <summary>Contests that players vote on. None is held yet.</summary>
public sealed class VoteSystem : AbstractSystem
{
    /// <summary>The contest that the player is entering; 0 for none.</summary>
    public int JoinContestId { get; set; }

    /// <summary>Why the vote page was entered, for analytics.</summary>
    public int EnterSource { get; set; }
}
