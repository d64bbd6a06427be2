using System.Reflection;

namespace Casolet.Engine;

/// <summary>Allows <see cref="Messages"/> to call this method by its name. Methods without this attribute can't be called.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ReceivesMessageAttribute : Attribute;

public static class Messages
{
    static readonly Dictionary<(Type, string), MethodInfo?> receivers = [];

    /// <summary>
    /// Calls a method by its name on each enabled component of the object. Only calls methods with a <see cref="ReceivesMessageAttribute"/>.
    /// </summary>
    public static void SendMessage(this StageObject thing, string name, object? argument = null)
    {
        for (var i = 0; i < thing.Components.Count; i++)
            if (thing.Components[i] is { IsActiveAndEnabled: true } component && Find(component.GetType(), name) is { } receiver)
                Call(component, receiver, argument);
    }

    /// <summary>Like <see cref="SendMessage"/>, but for the enabled components of all objects.</summary>
    public static void SendToAll(string name, object? argument = null)
    {
        foreach (var component in Pages.GetAll<Component>())
            if (component.IsActiveAndEnabled && Find(component.GetType(), name) is { } receiver)
                Call(component, receiver, argument);
    }

    static void Call(Component component, MethodInfo receiver, object? argument) => ExceptionGuard.Call(component, receiver.Name, component =>
        receiver.Invoke(component, BindingFlags.DoNotWrapExceptions, null, receiver.GetParameters().Length == 0 ? null : [argument], null));

    static MethodInfo? Find(Type type, string name)
    {
        if (!receivers.TryGetValue((type, name), out var receiver))
        {
            const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
            receiver = Array.Find(type.GetMethods(any), method =>
                method.Name == name && method.IsDefined(typeof(ReceivesMessageAttribute)) && method.GetParameters().Length <= 1);
            receivers[(type, name)] = receiver;
        }
        return receiver;
    }
}
