namespace Casolet.Characters;

public readonly record struct NpcCameraShowEvent;

public readonly record struct NpcCameraHideEvent;

/// <summary>Turns on the camera that shows the speaking character, but only while a dialogue is open.</summary>
public sealed class NpcCameraController : BaseStagehandBehaviourController
{
    protected override void Created()
    {
        Switch(false);
        this.RegisterEvent<NpcCameraShowEvent>(_ => Switch(true)).DisposeWith(this);
        this.RegisterEvent<NpcCameraHideEvent>(_ => Switch(false)).DisposeWith(this);
    }

    void Switch(bool isOn) => Get<Camera>()?.IsEnabled = isOn;
}
