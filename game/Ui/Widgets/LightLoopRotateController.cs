namespace Casolet.Ui;

public sealed class LightLoopRotateController : AbstractDataStagehandBehaviourController
{
    /// <summary>Rotation speed, in degrees per second.</summary>
    public float mRotateSpeed = 90;

    protected override void Update() => Object.LocalEuler += new Vector3(0, 0, mRotateSpeed * Clock.Delta);
}
