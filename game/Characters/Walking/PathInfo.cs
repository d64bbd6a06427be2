namespace Casolet.Characters;

/// <summary>A point on the path of a character.</summary>
/// <param name="cellIndex">Cell of the floor at this point; (0, 0) outside the rooms.</param>
/// <param name="IsShowTalkIcon">Whether the character's talk icon can be shown at this point.</param>
public readonly record struct PathInfo(Vector3 pos, Vector2Int cellIndex = default, bool IsShowTalkIcon = false);
