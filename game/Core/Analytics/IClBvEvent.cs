using System.Globalization;

namespace Casolet.Core;

/// <summary>An action of the player that is reported to analytics.</summary>
public interface IClBvEvent
{
    string GetEventName();

    /// <summary>Returns the details of the event, in the order in which the analytics server expects them.</summary>
    object?[] GetParam();
}

/// <summary>Base of the analytics events that always report the same details.</summary>
public abstract record BvEvent(string Name, params object?[] Details) : IClBvEvent
{
    public string GetEventName() => Name;

    public object?[] GetParam() => Details;

    protected static string FormatOrEmpty(int number) => number == 0 ? "" : number.ToString(CultureInfo.InvariantCulture);
}
