using System.Collections.Concurrent;

namespace Casolet.Serialization;

/// <summary>Creates and caches a descriptor for each type, which writes and reads the values of that type.</summary>
public static class TypeDescriptorCreator
{
    static readonly ConcurrentDictionary<Type, BinaryTypeDescriptor> descriptors = [];

    public static BinaryTypeDescriptor Get(Type type) => descriptors.GetOrAdd(type, static type => SerializationExtensions.GetTypeEnum(type) switch
    {
        TypeEnum.Primitive or TypeEnum.Enum => new SimpleTypeDescriptor(type),
        TypeEnum.String => new StringTypeDescriptor(),
        TypeEnum.Array => new ArrayTypeDescriptor(type),
        TypeEnum.List => new ListTypeDescriptor(type),
        TypeEnum.Dictionary => new DictionaryTypeDescriptor(type),
        TypeEnum.Class or TypeEnum.Struct => new ClassTypeDescriptor(type),
        _ => new StreamDataTypeDescriptor(type),
    });
}
