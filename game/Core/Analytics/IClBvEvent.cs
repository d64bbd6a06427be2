namespace Casolet.Core;

/// <summary>An action of the player that is reported to analytics.</summary>
public interface IClBvEvent
{
    string GetEventName();

    /// <summary>Returns the details of the event, in the order in which the analytics server expects them.</summary>
    object?[] GetParam();
}
