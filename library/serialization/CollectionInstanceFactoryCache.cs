using System.Collections.Concurrent;
using System.Reflection;

namespace Casolet.Serialization;

public static class CollectionInstanceFactoryCache
{
    static readonly ConcurrentDictionary<Type, ConstructorInfo> ConstructorCache = [];

    public static object CreateInstance(Type type, int capacity) => ConstructorCache.GetOrAdd(type, static type =>
        type.GetConstructor([typeof(int)])
        ?? throw new InvalidOperationException($"Type {type.FullName} does not have a constructor with a single int parameter.")).Invoke([capacity]);
}
