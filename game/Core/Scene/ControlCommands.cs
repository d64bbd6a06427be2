namespace Casolet.Core;

/// <summary>Enables or disables pointer input for all buttons and lists.</summary>
public readonly record struct EventSystemControlEvent(bool Enable);

public readonly record struct SetCameraEnableEvent(bool Enable);

public readonly record struct CameraSizeEvent(float Size);

public sealed class SetCameraSizeCommand(float size) : Command
{
    protected override void OnExecute() => this.SendEvent(new CameraSizeEvent(size));
}

public sealed class SetCameraStateCommand(bool enable) : Command
{
    protected override void OnExecute() => this.SendEvent(new SetCameraEnableEvent(enable));
}

public sealed class SetTriggerStateCommand(bool enable) : Command
{
    protected override void OnExecute()
    {
        this.SendEvent(new EventSystemControlEvent(enable));
        this.SendEvent(new SetCameraEnableEvent(enable));
    }
}
