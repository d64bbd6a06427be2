using System.Linq.Expressions;
using System.Reflection;
using System.Text;

namespace Casolet.Serialization;

abstract class FieldDesc<TOwner>(FieldInfo field)
{
    public string Name { get; } = field.Name;

    /// <summary>The bytes before the field's value: its name, and space for the length of the value.</summary>
    public byte[] Head { get; } = Counted(field.Name);

    public ReadOnlySpan<byte> NameBytes => Head.AsSpan(0, Head.Length - sizeof(int));

    public abstract void Write(ref TOwner owner, SerializeContext context);
    public abstract void Read(ref TOwner owner, SerializeContext context);
    public abstract void WriteJson(ref TOwner owner, SerializeContext context);
    public abstract void ReadJson(ref TOwner owner, SerializeContext context);

    static byte[] Counted(string name)
    {
        using var stream = new MemoryStream();
        using (var writer = new BinaryWriter(stream, Encoding.UTF8))
        {
            writer.Write(name);
            writer.Write(0);
        }
        return stream.ToArray();
    }
}

sealed class FieldDesc<TOwner, TField> : FieldDesc<TOwner>
{
    delegate TField Getter(ref TOwner owner);

    delegate void Setter(ref TOwner owner, TField value);

    readonly Getter get;
    readonly Setter set;
    BinaryTypeDescriptor<TField>? desc;

    public FieldDesc(FieldInfo field) : base(field)
    {
        var owner = Expression.Parameter(typeof(TOwner).MakeByRefType(), "owner");
        var value = Expression.Parameter(typeof(TField), "value");
        var place = Expression.Field(owner, field);
        get = Expression.Lambda<Getter>(place, owner).Compile();
        set = field.IsInitOnly ? CreateReflectionSetter(field) : Expression.Lambda<Setter>(Expression.Assign(place, value), owner, value).Compile();
    }

    // Created on first use, because a type can have fields of its own type, which would cause an endless recursion.
    BinaryTypeDescriptor<TField> FieldTypeDescriptor => desc ??= TypeDescriptorCreator.Get<TField>();

    public override void Write(ref TOwner owner, SerializeContext context)
    {
        context.EnterField();
        FieldTypeDescriptor.Write(get(ref owner), context);
        context.LeaveField();
    }

    public override void Read(ref TOwner owner, SerializeContext context)
    {
        context.EnterField();
        set(ref owner, FieldTypeDescriptor.Read(context));
        context.LeaveField();
    }

    public override void WriteJson(ref TOwner owner, SerializeContext context)
    {
        context.EnterField();
        FieldTypeDescriptor.WriteJson(get(ref owner), context);
        context.LeaveField();
    }

    public override void ReadJson(ref TOwner owner, SerializeContext context)
    {
        context.EnterField();
        set(ref owner, FieldTypeDescriptor.ReadJson(context));
        context.LeaveField();
    }

    static Setter CreateReflectionSetter(FieldInfo field) => (ref TOwner owner, TField value) =>
    {
        object boxed = owner!;
        field.SetValue(boxed, value);
        owner = (TOwner)boxed;
    };
}
