using Casolet.Solids;

namespace Casolet.Art;

/// <summary>One of a thing's four turns: its picture, the shadow below it and, for lamps, how it looks when lit.</summary>
public sealed record Turn(Picture Picture, Picture Shadow, Picture? Lit);
