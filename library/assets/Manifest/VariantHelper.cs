namespace Casolet.Assets;

/// <summary>Compares the keys that identify the variants of an asset.</summary>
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

    /// <summary>
    /// Compares the key of an asset variant with the wanted key. The variant is compatible if its hexadecimal digits are the last digits of the
    /// wanted key, such as 0x21 for 0x4321.
    /// </summary>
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
