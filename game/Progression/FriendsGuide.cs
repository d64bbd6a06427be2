namespace Casolet.Progression;

public readonly record struct MatchTaskDialogShowEvent(bool IsNewGuide);

/// <summary>Raised to start the tutorial for furnishing a friend's room. A hand then points at the catalogue.</summary>
public readonly record struct StartMatchTaskGuideOneStepEvent;

/// <summary>Raised when the player has used the catalogue. The tutorial then points at a bubble that asks for furniture.</summary>
public readonly record struct StartMatchTaskGuideTwoStepEvent;

public readonly record struct MatchTaskGuideOverEvent;
