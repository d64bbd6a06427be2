namespace Casolet.Serialization;

/// <summary>The categories of types that the serializer distinguishes, such as strings, lists and classes.</summary>
[Flags]
public enum TypeEnum : short
{
    None = 0,
    Primitive = 1,
    String = 2,
    Array = 4,
    List = 8,
    Dictionary = 16,
    Class = 32,
    Enum = 64,
    Simple = Primitive | Enum,
    Reference = Array | List | Dictionary | Class,
    BinaryData = 128,
    Struct = 256,
}
