namespace Casolet.Config;

/// <summary>
/// A table or a table row that can be saved in a table file. To read a row, use <see cref="UpdateFromStreamUseLanguage"/>
/// if the table has localized columns, otherwise <see cref="UpdateFromStream"/>. The other method does nothing.
/// </summary>
public interface IRawData
{
    void WriteToStream(BinaryWriter writer);

    void UpdateFromStream(BinaryReader reader) { }

    void UpdateFromStreamUseLanguage(BinaryReader reader, string language) { }
}

public interface IKey
{
    string GetKey();
}
