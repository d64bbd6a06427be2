using System.Numerics;

namespace Casolet.Rooms;

/// <summary>A seat: a position on an item where a character can sit or lie.</summary>
/// <param name="Pos">Relative to the item's position.</param>
/// <param name="Number">Index among the item's seats. It is the same in every rotation.</param>
public sealed record NpcInteractionData(NpcType NpcType, Vector2 Pos, int Number)
{
    public bool IsUsed { get; set; }
}
