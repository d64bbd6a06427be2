namespace Casolet.Core;

/// <summary>An action of the player that is reported to analytics.</summary>
public interface IClBvEvent
{
    string GetEventName();

    /// <summary>Returns the values in the order in which they are sent.</summary>
    object?[] GetParam();
}
