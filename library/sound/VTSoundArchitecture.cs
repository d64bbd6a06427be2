using Casolet.Engine;

namespace Casolet.Sound;

/// <summary>The sound library's own way to the program's container.</summary>
public sealed class VTSoundArchitecture : ArchitectureFront<VTSoundArchitecture>
{
    protected override void Init()
    {
        var container = Architecture.Current;
        container.Register(new PlayContainerPoolModel());
        container.Register(new AudioObjectPoolModel());
        container.Register(new PlayContainerCacheModel());
        container.Register(new GameSaveCacheModel());
        container.Register(new AudioStateCacheModel());
        container.Register(new SubEventCacheModel());
        container.Register(new SubEventStateModel());
        container.Register(new ContainerAudioClipModel());
        container.Register(new CaptureLogModel());
        container.Register(new GameSyncsRuntimeModel());
        container.Register(new EventElementSystem());
        container.Register(new PlayContainerSystem());
        container.Register(new SubEventSystem());
        container.Register(new GameSyncsSystem());
        container.Register(new VTSoundSystem());
        container.Register(new CaptureLogSystem());
    }
}

/// <summary>An action waits for its time.</summary>
public readonly record struct AddSubEventUnit(Action FinishCall, PropagationChainArg ChainArg,
    int ContainerCacheId, string SoundEventName, SubSoundEvent SubSoundEvent);

/// <summary>Forgets all actions that wait.</summary>
public readonly record struct ClearSubEventCache;

/// <summary>A limit ends a play that hasn't started yet.</summary>
public readonly record struct RemovePlayerFromPool(ContainerPlayerBase Player);

/// <summary>Ends everything at once and forgets all that events have changed.</summary>
public readonly record struct StopAllSoundEvent;

public readonly record struct ClearPlaySoundCache;

public readonly record struct StateOrSwitchHasChange(string GroupUid);
