using Casolet.Solids;

namespace Casolet.Art;

/// <summary>One of a thing's four turns: its picture, the shadow below it and, for lamps and windows, how it looks by night.</summary>
public sealed record Turn(Picture Picture, Picture Shadow, Picture? Lit);
