using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>What sits on the head.</summary>
static class Hats
{
    /// <summary>A soft beret with a stalk and a leaf.</summary>
    public static Slot Beret(uint colour, uint leaf = 0x6DB36B)
    {
        var part = new Part();
        const float y = Doll.EyeLine;
        var band = part.Cushion(Trace.Closed((-146, y - 76), (-76, y - 104), (-4, y - 112), (68, y - 104), (136, y - 78), (146, y - 96), (70, y - 134), (-4, y - 142), (-78, y - 134), (-154, y - 96)), .9f, Clay.Felt).Lift(52);
        for (var rib = -13; rib <= 13; rib++)
            band.Crease(1.6f, 1.6f, 1.2f, Trace.Open((-4 + rib * 10.4f, y - 109 + rib * rib * .19f), (-4 + rib * 10.8f, y - 142 + rib * rib * .19f)));
        var top = part.Cushion(Trace.Closed((-150, y - 94), (-178, y - 112), (-184, y - 154), (-146, y - 204), (-66, y - 234), (30, y - 232), (106, y - 200), (150, y - 150), (158, y - 112), (140, y - 94), (72, y - 121), (-4, y - 129), (-80, y - 121)), .62f, Clay.Felt).Lift(56);
        top.Crease(6, 5, 6, Trace.Open((-128, y - 106), (-142, y - 132), (-140, y - 152)), Trace.Open((122, y - 106), (126, y - 130), (116, y - 152)), Trace.Open((-66, y - 126), (-74, y - 148)), Trace.Open((58, y - 126), (60, y - 150)));
        // Panels run together under the stalk.
        top.Crease(2.2f, 2.2f, 2, Trace.Open((-14, y - 232), (-92, y - 196), (-132, y - 116)), Trace.Open((-14, y - 232), (-36, y - 176), (-42, y - 124)), Trace.Open((-14, y - 232), (34, y - 178), (48, y - 122)), Trace.Open((-14, y - 232), (84, y - 196), (126, y - 112)));
        part.Band(.8f, Clay.Felt.In(0x8A6A3C), (-16, y - 226, 5.5f), (-14, y - 239, 4.6f), (-8, y - 251, 5.6f)).Lift(90);
        part.Cushion(Trace.Closed((-12, y - 237), (-12, y - 237), (10, y - 259), (40, y - 261), (56, y - 247), (56, y - 247), (34, y - 233), (8, y - 230)), .4f, Clay.Felt.In(leaf)).Lift(94)
            .Crease(1.6f, 1.6f, 1.2f, Trace.Open((-8, y - 238), (20, y - 246), (50, y - 247)));
        return new(Layer.Hat, Bone.Head, part.Render(), colour, 9);
    }
}
