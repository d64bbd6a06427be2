using System.Reflection;

namespace Casolet.Serialization;

abstract class FieldDesc<TOwner>(FieldInfo field)
{
    public string Name => Field.Name;

    protected FieldInfo Field { get; } = field;

    public abstract void Write(TOwner owner, SerializeContext context);
    public abstract void Read(ref TOwner owner, SerializeContext context);
    public abstract void WriteJson(TOwner owner, SerializeContext context);
    public abstract void ReadJson(ref TOwner owner, SerializeContext context);
}

sealed class FieldDesc<TOwner, TField>(FieldInfo field) : FieldDesc<TOwner>(field)
{
    BinaryTypeDescriptor<TField>? desc;

    // Created on first use, because a type can have fields of its own type, which would cause an endless recursion.
    BinaryTypeDescriptor<TField> FieldTypeDescriptor => desc ??= TypeDescriptorCreator.Get<TField>();

    public override void Write(TOwner owner, SerializeContext context)
    {
        context.EnterField();
        FieldTypeDescriptor.Write(Get(owner), context);
        context.LeaveField();
    }

    public override void Read(ref TOwner owner, SerializeContext context)
    {
        context.EnterField();
        Set(ref owner, FieldTypeDescriptor.Read(context));
        context.LeaveField();
    }

    public override void WriteJson(TOwner owner, SerializeContext context)
    {
        context.EnterField();
        FieldTypeDescriptor.WriteJson(Get(owner), context);
        context.LeaveField();
    }

    public override void ReadJson(ref TOwner owner, SerializeContext context)
    {
        context.EnterField();
        Set(ref owner, FieldTypeDescriptor.ReadJson(context));
        context.LeaveField();
    }

    TField Get(TOwner owner) => (TField)Field.GetValue(owner)!;

    void Set(ref TOwner owner, TField value)
    {
        // If the owner is a struct, this changes a copy.
        object boxed = owner!;
        Field.SetValue(boxed, value);
        owner = (TOwner)boxed;
    }
}
