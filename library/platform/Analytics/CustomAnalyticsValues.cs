namespace Casolet.Platform;

/// <summary>Adds custom values to analytics data. Each value has a key and a function that returns the value.</summary>
public abstract class CustomAnalyticsValues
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

/// <summary>Functions that add values to every new analytics event.</summary>
public sealed class BrimvaleEventParamCustomDelegate : CustomAnalyticsValues
{
    public static BrimvaleEventParamCustomDelegate Instance { get; } = new();
}

/// <summary>Functions that add values to the analytics events about an installation or a content update.</summary>
public sealed class BrimvaleEventPropsCustomDelegate : CustomAnalyticsValues
{
    public static BrimvaleEventPropsCustomDelegate Instance { get; } = new();
}

/// <summary>Functions that add values to every message. A message is a batch of analytics events.</summary>
public sealed class BrimvaleMessageCustomDelegate : CustomAnalyticsValues
{
    public static BrimvaleMessageCustomDelegate Instance { get; } = new();
}

/// <summary>Holds the function that returns the player's ID for analytics messages.</summary>
public sealed class BrimvaleMessageUserPropertyDelegate : CustomAnalyticsValues
{
    public static BrimvaleMessageUserPropertyDelegate Instance { get; } = new();

    public override Func<object>? GetDelegate(string key) => CustomDelegates.GetValueOrDefault(key);
}
