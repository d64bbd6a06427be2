using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Casolet.Base;

/// <summary>Reads property lists in XML or binary format. Values are dictionaries, lists, string, long, double, bool, DateTime or byte[].</summary>
public static class PropertyListParser
{
    public static object? Parse(byte[] file)
    {
        if (file.AsSpan().StartsWith("bplist"u8))
            return new BinaryPropertyList(file).Root;
        using var xml = XmlReader.Create(new MemoryStream(file), new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore });
        return Read(XElement.Load(xml).Elements().First());
    }

    static object? Read(XElement element) => element.Name.LocalName switch
    {
        "dict" => element.Elements("key").ToDictionary(static key => key.Value, static key => Read(key.ElementsAfterSelf().First())),
        "array" => element.Elements().Select(Read).ToList(),
        "string" => element.Value,
        "integer" => long.Parse(element.Value, CultureInfo.InvariantCulture),
        "real" => double.Parse(element.Value, CultureInfo.InvariantCulture),
        "true" => true,
        "false" => false,
        "date" => DateTime.Parse(element.Value, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal),
        "data" => Convert.FromBase64String(element.Value),
        var unknown => throw new FormatException($"a property list can't contain <{unknown}>"),
    };
}
