using System.Numerics;
using Casolet.Engine;

namespace Casolet.Characters;

/// <summary>A point on the path of a character.</summary>
/// <param name="cellIndex">Cell of the floor at this point; (0, 0) outside the rooms.</param>
/// <param name="IsShowTalkIcon">Whether the point is marked with a <see cref="Ui.ShowTalkController"/>.</param>
public readonly record struct PathInfo(Vector3 pos, Vector2Int cellIndex = default, bool IsShowTalkIcon = false);
