namespace Casolet.Engine;

/// <summary>The two colors of an ASTC partition. The color of each texel is a mixture of them.</summary>
readonly record struct AstcColorPair(Color32 First, Color32 Second)
{
    public static int GetValueCount(int colorFormat) => ((colorFormat >> 2) + 1) * 2;

    /// <summary>Decodes a pair of colors. Formats with more than 8 bits per channel are not supported and return the error color.</summary>
    public static AstcColorPair Read(int kind, ReadOnlySpan<byte> v)
    {
        switch (kind)
        {
            case 0:
                return new(CreateGray(v[0]), CreateGray(v[1]));
            case 1:
                var low = v[0] >> 2 | v[1] & 0xC0;
                return new(CreateGray(low), CreateGray(low + (v[1] & 0x3F)));
            case 4:
                return new(CreateGray(v[0], v[2]), CreateGray(v[1], v[3]));
            case 5:
                var (gray, grayStep) = Offset(v[0], v[1]);
                var (alpha, alphaStep) = Offset(v[2], v[3]);
                return new(CreateGray(gray, alpha), CreateGray(gray + grayStep, alpha + alphaStep));
            case 6 or 10:
                var (firstAlpha, secondAlpha) = kind == 10 ? (v[4], v[5]) : (255, 255);
                return new(Make(v[0] * v[3] >> 8, v[1] * v[3] >> 8, v[2] * v[3] >> 8, firstAlpha), Make(v[0], v[1], v[2], secondAlpha));
            case 8 or 12:
                var (a0, a1) = kind == 12 ? (v[6], v[7]) : (255, 255);
                return Ordered(v[0], v[2], v[4], a0, v[1], v[3], v[5], a1, v[1] + v[3] + v[5] >= v[0] + v[2] + v[4]);
            case 9 or 13:
                var (r, dr) = Offset(v[0], v[1]);
                var (g, dg) = Offset(v[2], v[3]);
                var (b, db) = Offset(v[4], v[5]);
                var (a, da) = kind == 13 ? Offset(v[6], v[7]) : (255, 0);
                return Ordered(r, g, b, a, r + dr, g + dg, b + db, a + da, dr + dg + db >= 0);
            default:
                return new(AstcBlock.Error, AstcBlock.Error);
        }
    }

    public Color32 Mix(int weight, int ownWeight, int ownChannel) => new(
        Interpolate(First.R, Second.R, ownChannel == 0 ? ownWeight : weight),
        Interpolate(First.G, Second.G, ownChannel == 1 ? ownWeight : weight),
        Interpolate(First.B, Second.B, ownChannel == 2 ? ownWeight : weight),
        Interpolate(First.A, Second.A, ownChannel == 3 ? ownWeight : weight));

    static byte Interpolate(int first, int second, int weight) => (byte)((first * 257 * (64 - weight) + second * 257 * weight + 32) >> 14);

    // If isPlain is false, ASTC requires the colors to be swapped, and red and green to be averaged with blue.
    static AstcColorPair Ordered(int r0, int g0, int b0, int a0, int r1, int g1, int b1, int a1, bool isPlain) => isPlain
        ? new(Make(r0, g0, b0, a0), Make(r1, g1, b1, a1))
        : new(Make(r1 + b1 >> 1, g1 + b1 >> 1, b1, a1), Make(r0 + b0 >> 1, g0 + b0 >> 1, b0, a0));

    /// <summary>Decodes two numbers of an ASTC color pair: a channel's value in the first color, and the difference to the second color.</summary>
    static (int Value, int Step) Offset(int value, int step) => (value >> 1 | step & 0x80, ((step >> 1 & 0x3F) ^ 0x20) - 0x20);

    static Color32 CreateGray(int value, int alpha = 255) => Make(value, value, value, alpha);

    static Color32 Make(int r, int g, int b, int a) => new(Clamp(r), Clamp(g), Clamp(b), Clamp(a));

    static byte Clamp(int value) => (byte)Math.Clamp(value, 0, 255);
}
