namespace Casolet.Serialization;

/// <summary>Marks that come before objects in binary data.</summary>
static class BinaryMark
{
    /// <summary>A null value, or the end of an object's fields.</summary>
    public const uint OBJ_END = 0xFFFFFFFF;

    /// <summary>An object that wasn't written before. Its ID and its content follow.</summary>
    public const uint FER_FLAG = 0xEFEFEFEF;

    /// <summary>An object that was already written. Only its ID follows.</summary>
    public const uint REF_FLAG = 0xFEFEFEFE;
}
