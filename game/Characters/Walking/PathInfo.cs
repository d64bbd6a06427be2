using System.Numerics;
using Casolet.Engine;

namespace Casolet.Characters;

/// <summary>A point on somebody's way.</summary>
/// <param name="cellIndex">The floor's cell there; the first one of all outside the rooms.</param>
/// <param name="IsShowTalkIcon">There is something to say here.</param>
public readonly record struct PathInfo(Vector3 pos, Vector2Int cellIndex = default, bool IsShowTalkIcon = false);

