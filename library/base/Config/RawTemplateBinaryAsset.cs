using Casolet.Engine;

namespace Casolet.Config;

/// <summary>A table file in an asset bundle.</summary>
public sealed class RawTemplateBinaryAsset : Asset
{
    public byte[] DataBytes = [];
}
