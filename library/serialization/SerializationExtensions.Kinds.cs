using System.Collections.Concurrent;

namespace Casolet.Serialization;

// This part of the class determines whether a type is a number, a list, a class or something else.
public static partial class SerializationExtensions
{
    static readonly ConcurrentDictionary<Type, TypeEnum> kinds = [];

    public static TypeEnum GetTypeEnum(Type type) => kinds.GetOrAdd(type, static type =>
        type.IsPrimitive || type == typeof(decimal) ? TypeEnum.Primitive
        : type == typeof(string) ? TypeEnum.String
        : type.IsArray ? TypeEnum.Array
        : IsList(type) ? TypeEnum.List
        : IsDictionary(type) ? TypeEnum.Dictionary
        : type.IsEnum ? TypeEnum.Enum
        : IsBinaryStreamData(type) ? TypeEnum.BinaryData | (type.IsClass ? TypeEnum.Class : TypeEnum.Struct)
        : type.IsClass ? TypeEnum.Class
        : TypeEnum.Struct);

    public static bool IsSimpleType(Type type) => type.IsPrimitive || type == typeof(string);
    public static bool IsBinaryStreamData(Type type) => typeof(IBinaryStreamData).IsAssignableFrom(type);
    public static bool IsList(Type type) => IsOrExtends(type, typeof(List<>));
    public static bool IsDictionary(Type type) => IsOrExtends(type, typeof(Dictionary<,>));
    public static bool IsStruct(Type type) => type is { IsValueType: true, IsPrimitive: false, IsEnum: false };

    static bool IsOrExtends(Type type, Type collection) =>
        type.IsGenericType && (type.GetGenericTypeDefinition() == collection
            || type.BaseType is { IsGenericType: true } above && above.GetGenericTypeDefinition() == collection);
}
