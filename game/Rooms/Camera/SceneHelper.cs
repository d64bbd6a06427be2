namespace Casolet.Rooms;

/// <summary>Provides the camera of the open page.</summary>
public sealed class SceneHelper : AbstractDataStagehandBehaviourController
{
    public static Camera? ChangePosCamera { get; private set; }

    protected override void Start() => ChangePosCamera = Camera.Main;
}
