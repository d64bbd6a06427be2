namespace Casolet.Progression;

public readonly record struct MatchTaskDialogShowEvent(bool IsNewGuide);

/// <summary>The first finger of a match task's guide appears.</summary>
public readonly record struct StartMatchTaskGuideOneStepEvent;

/// <summary>The player has found the catalogue; the guide goes on with the bubbles.</summary>
public readonly record struct StartMatchTaskGuideTwoStepEvent;

public readonly record struct MatchTaskGuideOverEvent;
