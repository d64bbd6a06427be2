namespace Casolet.Core;

/// <summary>Purpose of a screenshot: for the player, or for an upload (BackGround).</summary>
public enum CameraCaptureSource { MainScene, DressUp, Casolet, DressUpBackGround, CasoletBackGround }
