namespace Casolet.Serialization;

/// <summary>The words that tell objects apart in a binary stream.</summary>
static class BinaryMark
{
    /// <summary>Nothing, or the end of an object's fields.</summary>
    public const uint OBJ_END = 0xFFFFFFFF;

    /// <summary>An object comes for the first time; its number follows.</summary>
    public const uint FER_FLAG = 0xEFEFEFEF;

    /// <summary>An object that was written before; only its number follows.</summary>
    public const uint REF_FLAG = 0xFEFEFEFE;
}
