namespace Casolet.Core;

/// <summary>Purpose of a screenshot. Values that end in "BackGround" are for uploads, the others are for the player.</summary>
public enum CameraCaptureSource { MainScene, DressUp, Casolet, DressUpBackGround, CasoletBackGround }
