namespace Casolet.Sound;

/// <summary>Adds a sound container with the default name of its type and notifies the authoring tools.</summary>
public sealed class CreateContainerCommand(ContainerTreeElement parent, ContainerType type) : Command
{
    protected override void OnExecute()
    {
        if (VTSoundResources.instance?.treeAsset?.AddContainer(parent, type) is not { } element)
            return;
        CodeEventManager.Instance.ExecuteCodeEvent(CodeEventType.CreateContainer, new(element));
        CodeEventManager.Instance.ExecuteCodeEvent(CodeEventType.RefreshAllMixerContainerMap);
    }
}

public sealed class DeleteContainerCommand(IReadOnlyCollection<ContainerTreeElement> elements) : Command
{
    protected override void OnExecute()
    {
        if (VTSoundResources.instance?.treeAsset is not { } tree)
            return;
        CodeEventManager.Instance.ExecuteCodeEvent(CodeEventType.DeleteContainer, new(elements));
        tree.DeleteContainers(elements);
        CodeEventManager.Instance.ExecuteCodeEvent(CodeEventType.RefreshAllMixerContainerMap);
    }
}

public sealed record RenameContainerArg(string containerGuid, string newName);

public sealed class RenameContainerCommand(string guid, string newName) : Command
{
    protected override void OnExecute() =>
        CodeEventManager.Instance.ExecuteCodeEvent(CodeEventType.RenameContainer, new(new RenameContainerArg(guid, newName)));
}

/// <summary>Base class of commands that only notify the authoring tools.</summary>
public abstract class NotifySoundToolsCommand(CodeEventType type) : Command
{
    protected sealed override void OnExecute() => CodeEventManager.Instance.ExecuteCodeEvent(type);
}

public sealed class DeleteEventCommand() : NotifySoundToolsCommand(CodeEventType.DeleteEvent);

public sealed class DropContainerCommand() : NotifySoundToolsCommand(CodeEventType.RefreshAllMixerContainerMap);

public sealed class ParseContainerCommand() : NotifySoundToolsCommand(CodeEventType.RefreshAllMixerContainerMap);

public sealed class ParseEventCommand() : NotifySoundToolsCommand(CodeEventType.RefreshAllContainerEventMap);

public sealed class RefreshAllContainerEventMapCommand() : NotifySoundToolsCommand(CodeEventType.RefreshAllContainerEventMap);

/// <summary>Changes a number by which the game controls its sounds. Affects their volume, pitch and so on, but not which sounds are played.</summary>
public sealed class ModifyGameParameterCommand(RTPCXAxis xAxis, float value) : Command
{
    protected override void OnExecute() => xAxis.ModifyCurValue(value);
}
