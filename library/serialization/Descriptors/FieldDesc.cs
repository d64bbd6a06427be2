using System.Reflection;

namespace Casolet.Serialization;

sealed class FieldDesc(FieldInfo info)
{
    public string Name => info.Name;

    // Created on first use, because a type can have fields of its own type, which would cause an endless recursion.
    public BinaryTypeDescriptor Descriptor => field ??= TypeDescriptorCreator.Get(info.FieldType);

    public object? Get(object owner) => info.GetValue(owner);

    public void Set(object owner, object? value) => info.SetValue(owner, value);
}
