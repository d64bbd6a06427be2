namespace Casolet.Serialization;

/// <summary>Four-byte marks that precede each object in binary data.</summary>
static class BinaryFormatMarkers
{
    /// <summary>A null value, or the end of an object's fields.</summary>
    public const uint OBJ_END = 0xFFFFFFFF;

    /// <summary>Marks a new object. The object's ID and content follow.</summary>
    public const uint FER_FLAG = 0xEFEFEFEF;

    /// <summary>Marks a reference to an object that occurred earlier in the data. The object's ID follows.</summary>
    public const uint REF_FLAG = 0xFEFEFEFE;
}
