namespace Casolet.Config;

/// <summary>
/// A table or a table row that can be saved in a table file. Rows with localized columns only implement
/// <see cref="UpdateFromStreamUseLanguage"/>, all other rows only <see cref="UpdateFromStream"/>.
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
