namespace Casolet.Core;

/// <summary>Raised when the player begins to take a photo. Handlers hide buttons that would otherwise appear in the photo.</summary>
public readonly record struct BeginPhotoEvent;

public readonly record struct EndPhotoEvent;
