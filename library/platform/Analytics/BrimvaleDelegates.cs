using Casolet.Engine;

namespace Casolet.Platform;

/// <summary>Values that other parts of the program add to events and messages, by their keys. The last one to register a key wins.</summary>
public abstract class BrimvaleDelegates
{
    public OrderedDictionary<string, Func<object>> CustomDelegates { get; } = [];

    public void SetDelegate(string key, Func<object> func) => CustomDelegates[key] = func;

    public void RemoveDelegate(string key) => CustomDelegates.Remove(key);

    public void ClearDelegates() => CustomDelegates.Clear();

    public virtual Func<object>? GetDelegate(string key)
    {
        if (CustomDelegates.TryGetValue(key, out var func))
            return func;
        Log.Information($"{GetType().Name} not found: {key}, 需要新增一个实现");
        return null;
    }
}

/// <summary>Adds to every event that is built from now on.</summary>
public sealed class BrimvaleEventParamCustomDelegate : BrimvaleDelegates
{
    public static BrimvaleEventParamCustomDelegate Instance { get; } = new();
}

/// <summary>Adds to the events of an installation and of an update.</summary>
public sealed class BrimvaleEventPropsCustomDelegate : BrimvaleDelegates
{
    public static BrimvaleEventPropsCustomDelegate Instance { get; } = new();
}

/// <summary>Adds to every message.</summary>
public sealed class BrimvaleMessageCustomDelegate : BrimvaleDelegates
{
    public static BrimvaleMessageCustomDelegate Instance { get; } = new();
}

/// <summary>Tells who the player is.</summary>
public sealed class BrimvaleMessageUserPropertyDelegate : BrimvaleDelegates
{
    public static BrimvaleMessageUserPropertyDelegate Instance { get; } = new();

    public override Func<object>? GetDelegate(string key) => CustomDelegates.GetValueOrDefault(key);
}
