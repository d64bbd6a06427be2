namespace Casolet.Serialization;

/// <summary>Creates and caches a descriptor for each type, which writes and reads the values of that type.</summary>
public static class TypeDescriptorCreator
{
    public static BinaryTypeDescriptor<T> Get<T>() => Cache<T>.Descriptor;

    /// <summary>Returns a descriptor that ignores the type's own binary format and writes each field instead. Used for JSON.</summary>
    internal static BinaryTypeDescriptor<T> GetFallback<T>() =>
        Cache<T>.Fallback ??= Make<T>(SerializationExtensions.GetTypeEnum(typeof(T)) & ~TypeEnum.BinaryData);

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

    static class Cache<T>
    {
        public static readonly BinaryTypeDescriptor<T> Descriptor = Make<T>(SerializationExtensions.GetTypeEnum(typeof(T)));
        public static BinaryTypeDescriptor<T>? Fallback;
    }
}
