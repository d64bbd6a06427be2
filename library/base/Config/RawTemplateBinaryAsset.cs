namespace Casolet.Config;

/// <summary>A file that contains a table of game data.</summary>
public sealed class RawTemplateBinaryAsset : Asset
{
    public byte[] DataBytes = [];
}
