using Casolet.Solids;

namespace Casolet.Art;

/// <summary>The pictures of an item in one rotation: the item, its shadow, and, for lamps and windows, how the item looks at night.</summary>
public sealed record RotationPictures(Picture Picture, Picture Shadow, Picture? Lit);
