namespace Casolet.Core;

/// <summary>Raised when the player begins to take a photo. Buttons have to disappear, because the photo would show them.</summary>
public readonly record struct BeginPhotoEvent;

public readonly record struct EndPhotoEvent;
