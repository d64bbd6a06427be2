namespace Casolet.Core;

/// <summary>A photo is being framed: the page's buttons must not be on it.</summary>
public readonly record struct BeginPhotoEvent;

public readonly record struct EndPhotoEvent;
