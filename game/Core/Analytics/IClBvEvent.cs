namespace Casolet.Core;

/// <summary>Something that the player did, for analytics.</summary>
public interface IClBvEvent
{
    string GetEventName();

    /// <summary>In the order in which they are sent.</summary>
    object?[] GetParam();
}
