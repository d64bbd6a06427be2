namespace Casolet.Assets;

/// <summary>A variant key chooses one of 16 values in each of 8 groups; value 0 suits everybody.</summary>
public static class VariantHelper
{
    public const uint Bits_4 = 0x0000000F;
    public const uint Bits_8 = 0x000000F0;
    public const uint Bits_12 = 0x00000F00;
    public const uint Bits_16 = 0x0000F000;
    public const uint Bits_20 = 0x000F0000;
    public const uint Bits_24 = 0x00F00000;
    public const uint Bits_28 = 0x0F000000;
    public const uint Bits_32 = 0xF0000000;

    public static readonly uint[] Bits = [Bits_4, Bits_8, Bits_12, Bits_16, Bits_20, Bits_24, Bits_28, Bits_32];

    /// <summary>Whether the item is made for the key, and whether it will do. From the first group that differs on, only 0 will.</summary>
    public static (bool IsExact, bool IsCompatible) IsMatch(uint wanted, uint item)
    {
        var (isExact, isCompatible) = (true, true);
        foreach (var mask in Bits)
        {
            isExact &= (wanted & mask) == (item & mask);
            isCompatible &= isExact || (item & mask) == 0;
        }
        return (isExact, isCompatible);
    }
}
