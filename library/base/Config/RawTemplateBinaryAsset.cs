using Casolet.Engine;

namespace Casolet.Config;

/// <summary>A table file as the asset bundles carry it.</summary>
public sealed class RawTemplateBinaryAsset : Asset
{
    public byte[] DataBytes = [];
}
