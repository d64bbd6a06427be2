using Casolet.Figures;

namespace Casolet.Content.People;

/// <summary>What sits on the head.</summary>
static class Hats
{
    /// <summary>A soft beret with a stalk and a leaf, worn to one side.</summary>
    public static Slot Beret(uint colour, uint leaf = 0x6DB36B, bool behind = false)
    {
        var part = new Part();
        const float y = Doll.EyeLine;
        var side = behind ? -1 : 1;
        float X(float x) => side * x;
        // Before the brow the band rises in the middle; behind it hangs.
        float Rim(float x) => y + (behind ? -72 - 34 * x * x / 21_000 : -112 + 35 * x * x / 21_000);
        (float, float) At(float x, float above) => (X(x), Rim(x) - above);
        (float, float) Up(float x, float high) => (X(x), y - high);

        var band = part.Cushion(Trace.Closed(At(-146, 0), At(-76, 0), At(-4, 0), At(68, 0), At(136, 0), At(146, 19), At(70, 31), At(-4, 30), At(-78, 31), At(-154, 20)), .9f, Clay.Felt).Lift(52);
        for (var rib = -13; rib <= 13; rib++)
            band.Crease(1.6f, 1.6f, 1.2f, Trace.Open(At(-4 + rib * 10.4f, -3), At(-4 + rib * 10.8f, 30)));
        var top = part.Cushion(Trace.Closed(At(-150, 18), Up(-178, behind ? 146 : 112), Up(-184, behind ? 168 : 154), Up(-146, 204), Up(-66, 234), Up(30, 232), Up(106, 200), Up(150, 150), Up(158, behind ? 126 : 112), At(140, 18), At(72, 17), At(-4, 17), At(-80, 17)), .62f, Clay.Felt).Lift(56);
        top.Crease(6, 5, 6, Trace.Open(At(-128, 20), Up(-142, 136), Up(-140, 152)), Trace.Open(At(122, 20), Up(126, 134), Up(116, 152)), Trace.Open(At(-66, 20), At(-74, 42)), Trace.Open(At(58, 20), At(60, 44)));
        // Panels run together under the stalk.
        top.Crease(2.2f, 2.2f, 2, Trace.Open(Up(-14, 232), Up(-92, 196), At(-132, 30)), Trace.Open(Up(-14, 232), Up(-36, 176), At(-42, 15)), Trace.Open(Up(-14, 232), Up(34, 178), At(48, 14)), Trace.Open(Up(-14, 232), Up(84, 196), At(126, 24)));
        part.Band(.8f, Clay.Felt.In(0x8A6A3C), (X(-16), y - 226, 5.5f), (X(-14), y - 239, 4.6f), (X(-8), y - 251, 5.6f)).Lift(90);
        part.Cushion(Trace.Closed(Up(-12, 237), Up(-12, 237), Up(10, 259), Up(40, 261), Up(56, 247), Up(56, 247), Up(34, 233), Up(8, 230)), .4f, Clay.Felt.In(leaf)).Lift(94)
            .Crease(1.6f, 1.6f, 1.2f, Trace.Open(Up(-8, 238), Up(20, 246), Up(50, 247)));
        return new(Layer.Hat, Bone.Head, part.Render(), colour, 9);
    }
}
