namespace Casolet.Progression;

public readonly record struct MatchTaskDialogShowEvent(bool IsNewGuide);

/// <summary>Raised to start the tutorial for furnishing a friend's room. A hand then points at the catalogue.</summary>
public readonly record struct StartMatchTaskGuideOneStepEvent;

/// <summary>Raised to make the tutorial's hand point at a speech bubble.</summary>
public readonly record struct StartMatchTaskGuideTwoStepEvent;

public readonly record struct MatchTaskGuideOverEvent;
