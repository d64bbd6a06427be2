using System.Globalization;
using System.Runtime.InteropServices;

namespace Casolet.Serialization;

sealed class ArrayTypeDescriptor<TItem> : BinaryTypeDescriptor<TItem[]?>
{
    public override void Write(TItem[]? value, SerializeContext context)
    {
        if (!WriteObjectHeader(value, context))
            Items<TItem>.Write(value, context);
    }

    public override TItem[]? Read(SerializeContext context)
    {
        if (ReadObjectHeader(context, out var id, out var known))
            return (TItem[]?)known;
        var made = new TItem[Items<TItem>.ReadCount(context)];
        context.refKeeper.RegisterObj(id, made);
        Items<TItem>.Read(made, context);
        return made;
    }

    public override void WriteJson(TItem[]? value, SerializeContext context) => Items<TItem>.WriteJson(value, value == null, context);

    public override TItem[]? ReadJson(SerializeContext context)
    {
        if (context.tr.CheckIsNull())
            return null;
        var items = new List<TItem>();
        Items<TItem>.ReadJson(items, context);
        return [.. items];
    }
}

sealed class ListTypeDescriptor<TList, TItem> : BinaryTypeDescriptor<TList?> where TList : List<TItem>, new()
{
    public override void Write(TList? value, SerializeContext context)
    {
        if (!WriteObjectHeader(value, context))
            Items<TItem>.Write(CollectionsMarshal.AsSpan(value), context);
    }

    public override TList? Read(SerializeContext context)
    {
        if (ReadObjectHeader(context, out var id, out var known))
            return (TList?)known;
        var made = new TList();
        context.refKeeper.RegisterObj(id, made);
        CollectionsMarshal.SetCount(made, Math.Max(Items<TItem>.ReadCount(context), 0));
        Items<TItem>.Read(CollectionsMarshal.AsSpan(made), context);
        return made;
    }

    public override void WriteJson(TList? value, SerializeContext context) =>
        Items<TItem>.WriteJson(CollectionsMarshal.AsSpan(value), value == null, context);

    public override TList? ReadJson(SerializeContext context)
    {
        if (context.tr.CheckIsNull())
            return null;
        var made = new TList();
        Items<TItem>.ReadJson(made, context);
        return made;
    }
}

/// <summary>Converts the items of arrays and lists to binary data or JSON, and back.</summary>
static class Items<TItem>
{
    public static readonly BinaryTypeDescriptor<TItem> Descriptor = TypeDescriptorCreator.Get<TItem>();

    public static void Write(ReadOnlySpan<TItem> items, SerializeContext context)
    {
        context.bw.Write(items.Length);
        foreach (var item in items)
            Descriptor.Write(item, context);
    }

    public static void Read(Span<TItem> into, SerializeContext context)
    {
        foreach (ref var item in into)
            item = Descriptor.Read(context);
    }

    /// <summary>Reads the number of items. Throws if there are fewer bytes left, so that a corrupt count can't allocate too much memory.</summary>
    public static int ReadCount(SerializeContext context)
    {
        var count = context.br.ReadInt32();
        if (count > context.br.Length - context.br.Position)
            throw new InvalidDataException($"{count} items can't follow at position {context.br.Position} of {context.br.Length} bytes");
        return count;
    }

    public static void WriteJson(ReadOnlySpan<TItem> items, bool isNull, SerializeContext context)
    {
        if (isNull)
        {
            context.tw.Append("null");
            return;
        }
        context.tw.Append("[");
        for (var i = 0; i < items.Length; i++)
        {
            if (i > 0)
                context.tw.Append(",");
            Descriptor.WriteJson(items[i], context);
        }
        context.tw.Append("]");
    }

    public static void ReadJson(List<TItem> into, SerializeContext context)
    {
        var parser = context.tr;
        parser.Expect('[');
        while (true)
        {
            parser.SkipWhitespace();
            if (parser.SkipChar(']'))
                return;
            into.Add(Descriptor.ReadJson(context));
            if (parser.SkipChar(','))
                continue;
            parser.Expect(']');
            return;
        }
    }
}

sealed class DictionaryTypeDescriptor<TDictionary, TKey, TValue> : BinaryTypeDescriptor<TDictionary?>
    where TDictionary : Dictionary<TKey, TValue>, new() where TKey : notnull
{
    static readonly BinaryTypeDescriptor<TKey> keys = TypeDescriptorCreator.Get<TKey>();

    public override void Write(TDictionary? value, SerializeContext context)
    {
        if (WriteObjectHeader(value, context))
            return;
        context.bw.Write(value!.Count);
        foreach (var (key, item) in value)
        {
            keys.Write(key, context);
            Items<TValue>.Descriptor.Write(item, context);
        }
    }

    public override TDictionary? Read(SerializeContext context)
    {
        if (ReadObjectHeader(context, out var id, out var known))
            return (TDictionary?)known;
        var made = new TDictionary();
        context.refKeeper.RegisterObj(id, made);
        var count = Items<TValue>.ReadCount(context);
        for (var i = 0; i < count; i++)
            made[keys.Read(context)] = Items<TValue>.Descriptor.Read(context);
        return made;
    }

    public override void WriteJson(TDictionary? value, SerializeContext context)
    {
        var text = context.tw;
        if (value == null)
        {
            text.Append("null");
            return;
        }
        text.Append("{");
        var isFirst = true;
        foreach (var (key, item) in value)
        {
            if (!isFirst)
                text.Append(",");
            isFirst = false;
            text.AppendQuoted(Convert.ToString(key, CultureInfo.InvariantCulture) ?? "");
            text.Append(":");
            Items<TValue>.Descriptor.WriteJson(item, context);
        }
        text.Append("}");
    }

    public override TDictionary? ReadJson(SerializeContext context)
    {
        var parser = context.tr;
        if (parser.CheckIsNull())
            return null;
        parser.Expect('{');
        var made = new TDictionary();
        while (true)
        {
            parser.SkipWhitespace();
            if (parser.SkipChar('}'))
                return made;
            made.Add(ReadKey(context), ReadValue(context));
            if (parser.SkipChar(','))
                continue;
            parser.Expect('}');
            return made;
        }
    }

    // In JSON, keys are always in quotation marks, even if they are numbers.
    static TKey ReadKey(SerializeContext context)
    {
        if (typeof(TKey) == typeof(string) || typeof(TKey).IsEnum || typeof(TKey) == typeof(bool))
            return keys.ReadJson(context);
        if (!context.tr.SkipChar('"'))
            throw new FormatException("Invalid key type");
        var key = keys.ReadJson(context);
        return context.tr.SkipChar('"') ? key : throw new FormatException("Invalid key type");
    }

    static TValue ReadValue(SerializeContext context)
    {
        context.tr.Expect(':');
        return Items<TValue>.Descriptor.ReadJson(context);
    }
}
