namespace Casolet.Engine;

/// <summary>
/// Settings that are written as text: <c>WeatherSettings { rainChance=0.2 nights=[{from=20 to=6}] }</c>. Fields that the text omits keep
/// their defaults. All callers that load the same file get the same instance.
/// </summary>
public abstract class DataAsset : Asset
{
    public static DataAsset Parse(string name, string text)
    {
        var lines = new DataTextReader(name, text);
        lines.MoveToNextLine();
        if (lines.ReadValue() is not DataRecord { Kind: { } kindName } record)
            throw new DataTextException(name, lines.Line, "expected a type and its fields: Type { field=value }");
        if (Kinds.Find(kindName) is not { } kind || !typeof(DataAsset).IsAssignableFrom(kind.Type))
            throw new DataTextException(name, record.Line, $"there is no data asset type {kindName}");
        var made = (DataAsset)kind.Make();
        made.Name = Path.GetFileNameWithoutExtension(name);
        DataValueConverter.Fill(made, kind, record.Fields);
        made.Loaded();
        return made;
    }

    /// <summary>Called once, after all fields are set.</summary>
    protected internal virtual void Loaded() { }
}
