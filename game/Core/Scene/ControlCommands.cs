using Casolet.Engine;

namespace Casolet.Core;

/// <summary>Lets all buttons and lists hear the pointer, or none.</summary>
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
