using System.Collections;
using System.Globalization;

namespace Casolet.Serialization;

/// <summary>Base class for arrays, lists and dictionaries.</summary>
/// <param name="itemType">For dictionaries, the type of their values.</param>
abstract class CollectionTypeBaseDescriptor(Type type, Type itemType) : ObjectTypeDescriptor(type)
{
    protected BinaryTypeDescriptor Items { get; } = TypeDescriptorCreator.Get(itemType);

    protected override void WriteContent(object value, SerializeContext context)
    {
        var items = (IList)value;
        context.bw.Write(items.Count);
        foreach (var item in items)
            Items.Write(item, context);
    }

    /// <summary>Reads the number of items. Throws if there are fewer bytes left, so that a corrupt count can't allocate too much memory.</summary>
    protected static int ReadCount(SerializeContext context)
    {
        var count = context.br.ReadInt32();
        if (count > context.br.Length - context.br.Position)
            throw new InvalidDataException($"{count} items can't follow at position {context.br.Position} of {context.br.Length} bytes");
        return count;
    }

    protected override void WriteContentAsJson(object value, SerializeContext context)
    {
        var text = context.tw;
        text.Append("[");
        var isFirst = true;
        foreach (var item in (IList)value)
        {
            if (!isFirst)
                text.Append(",");
            isFirst = false;
            Items.WriteJson(item, context);
        }
        text.Append("]");
    }

    protected void ReadItemsFromJson(IList into, SerializeContext context) =>
        context.tr.ReadSequence('[', ']', () => into.Add(Items.ReadJson(context)));
}

sealed class ArrayTypeDescriptor(Type type) : CollectionTypeBaseDescriptor(type, type.GetElementType()!)
{
    protected override object Create(SerializeContext context) => Array.CreateInstance(Type.GetElementType()!, ReadCount(context));

    protected override void ReadContent(object made, SerializeContext context)
    {
        var items = (Array)made;
        for (var i = 0; i < items.Length; i++)
            items.SetValue(Items.Read(context), i);
    }

    protected override object ReadContentFromJson(SerializeContext context)
    {
        var items = new ArrayList();
        ReadItemsFromJson(items, context);
        return items.ToArray(Type.GetElementType()!);
    }
}

sealed class ListTypeDescriptor(Type type) : CollectionTypeBaseDescriptor(type, type.GetGenericArguments()[0])
{
    protected override void ReadContent(object made, SerializeContext context)
    {
        for (var left = ReadCount(context); left > 0; left--)
            ((IList)made).Add(Items.Read(context));
    }

    protected override object ReadContentFromJson(SerializeContext context)
    {
        var made = (IList)Create(context);
        ReadItemsFromJson(made, context);
        return made;
    }
}

sealed class DictionaryTypeDescriptor(Type type) : CollectionTypeBaseDescriptor(type, type.GetGenericArguments()[1])
{
    readonly BinaryTypeDescriptor keys = TypeDescriptorCreator.Get(type.GetGenericArguments()[0]);

    protected override void WriteContent(object value, SerializeContext context)
    {
        var entries = (IDictionary)value;
        context.bw.Write(entries.Count);
        foreach (DictionaryEntry entry in entries)
        {
            keys.Write(entry.Key, context);
            Items.Write(entry.Value, context);
        }
    }

    protected override void ReadContent(object made, SerializeContext context)
    {
        for (var left = ReadCount(context); left > 0; left--)
            ((IDictionary)made)[keys.Read(context)!] = Items.Read(context);
    }

    protected override void WriteContentAsJson(object value, SerializeContext context)
    {
        var text = context.tw;
        text.Append("{");
        var isFirst = true;
        foreach (DictionaryEntry entry in (IDictionary)value)
        {
            if (!isFirst)
                text.Append(",");
            isFirst = false;
            text.AppendQuoted(Convert.ToString(entry.Key, CultureInfo.InvariantCulture) ?? "");
            text.Append(":");
            Items.WriteJson(entry.Value, context);
        }
        text.Append("}");
    }

    protected override object ReadContentFromJson(SerializeContext context)
    {
        var made = (IDictionary)Create(context);
        context.tr.ReadSequence('{', '}', () =>
        {
            // Keys are always in quotation marks, even if they are numbers.
            if (context.tr.CurrenChar != '"')
                throw new FormatException("Invalid key type");
            var key = keys.ReadJson(context)!;
            context.tr.Expect(':');
            made.Add(key, Items.ReadJson(context));
        });
        return made;
    }
}
