namespace Casolet.Sound;

/// <summary>Registers the sound library's models and systems, and gives access to them through <c>Interface</c>.</summary>
public sealed class VTSoundArchitecture : ArchitectureModule<VTSoundArchitecture>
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

/// <summary>Sent to schedule an action of a sound event. The action runs after its delay, at the earliest in the next update.</summary>
public readonly record struct AddSubEventUnit(Action FinishCall, PropagationChainArg ChainArg,
    int ContainerCacheId, string SoundEventName, SubSoundEvent SubSoundEvent);

/// <summary>Sent to discard all scheduled actions of sound events.</summary>
public readonly record struct ClearSubEventCache;

/// <summary>Sent to cancel a sound that hasn't started yet.</summary>
public readonly record struct RemovePlayerFromPool(ContainerPlayerBase Player);

/// <summary>Sent to stop all sounds without a fade, reset volumes, pitches, filters and mutes, and discard scheduled actions.</summary>
public readonly record struct StopAllSoundEvent;

public readonly record struct ClearPlaySoundCache;

public readonly record struct StateOrSwitchHasChange(string GroupUid);
