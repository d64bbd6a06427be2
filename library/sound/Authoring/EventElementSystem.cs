namespace Casolet.Sound;

/// <summary>Sent when a sound event is selected in the authoring tools.</summary>
public readonly record struct CurrentSelectElement(EventElement Element);

public readonly record struct ElementStateCheck;

/// <summary>Marks the selected sound event as incomplete if it has no enabled actions, or if one of them lacks a target.</summary>
public sealed class EventElementSystem : AbstractSystem
{
    EventElement? _currentSelectElement;

    protected override void OnInit()
    {
        this.RegisterEvent<CurrentSelectElement>(SetCurrentSelectElement);
        this.RegisterEvent<ElementStateCheck>(CheckElementState);
    }

    void SetCurrentSelectElement(CurrentSelectElement e) => _currentSelectElement = e.Element;

    void CheckElementState(ElementStateCheck e)
    {
        if (_currentSelectElement is not { } chosen
            || VTSoundResources.instance?.eventListAsset?.GetElementByID(chosen.TreeTempID)?.referenceEvent is not { } soundEvent)
            return;
        SubSoundEvent[] actions = [.. soundEvent.elementList.Where(static action => action.enableSelf)];
        soundEvent.IsShowRed = actions.Length == 0
            || actions.Any(static action => !action.HasTarget && !RuntimeUtils.IsControlAll(action.executeSoundType));
    }
}
