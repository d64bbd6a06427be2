namespace Casolet.Config;

/// <summary>
/// What table files hold. A row reads itself in one form only: with a wanted language if it has localized columns,
/// without one if it has none. In the other form it reads nothing.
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
