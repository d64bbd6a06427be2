using System.Collections.Concurrent;

namespace Casolet.Serialization;

/// <summary>Finds out how a type is written.</summary>
public static class TypeDescriptorCreator
{
    static readonly ConcurrentDictionary<Type, TypeEnum> kinds = [];

    public static BinaryTypeDescriptor<T> Get<T>() => Kept<T>.Descriptor;

    public static TypeEnum GetTypeEnum(Type type) => kinds.GetOrAdd(type, static type =>
        type.IsPrimitive ? TypeEnum.Primitive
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

    /// <summary>Binary data has no text of its own: as text it is written field by field.</summary>
    internal static BinaryTypeDescriptor<T> GetFallback<T>() => Kept<T>.Fallback ??= Make<T>(GetTypeEnum(typeof(T)) & ~TypeEnum.BinaryData);

    static bool IsOrExtends(Type type, Type collection) =>
        type.IsGenericType && (type.GetGenericTypeDefinition() == collection
            || type.BaseType is { IsGenericType: true } above && above.GetGenericTypeDefinition() == collection);

    static BinaryTypeDescriptor<T> Make<T>(TypeEnum kind)
    {
        var type = typeof(T);
        var descriptor = kind switch
        {
            TypeEnum.Primitive or TypeEnum.Enum => typeof(SimpleTypeDescriptor<>).MakeGenericType(type),
            TypeEnum.String => typeof(StringTypeDescriptor),
            TypeEnum.Array => typeof(ArrayTypeDescriptor<>).MakeGenericType(type.GetElementType()!),
            TypeEnum.List => typeof(ListTypeDescriptor<,>).MakeGenericType([type, .. type.GetGenericArguments()]),
            TypeEnum.Dictionary => typeof(DictionaryTypeDescriptor<,,>).MakeGenericType([type, .. type.GetGenericArguments()]),
            TypeEnum.Class => typeof(ClassTypeDescriptor<>).MakeGenericType(type),
            TypeEnum.Struct => typeof(StructTypeDescriptor<>).MakeGenericType(type),
            _ => typeof(StreamDataTypeDescriptor<>).MakeGenericType(type),
        };
        return (BinaryTypeDescriptor<T>)Activator.CreateInstance(descriptor)!;
    }

    static class Kept<T>
    {
        public static readonly BinaryTypeDescriptor<T> Descriptor = Make<T>(GetTypeEnum(typeof(T)));
        public static BinaryTypeDescriptor<T>? Fallback;
    }
}
