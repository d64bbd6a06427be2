namespace Casolet.Core;

/// <summary>What a picture is taken for: for the player, or for what is uploaded.</summary>
public enum CameraCaptureSource { MainScene, DressUp, Casolet, DressUpBackGround, CasoletBackGround }
