using Casolet.Figures;
using SkiaSharp;

namespace Casolet.Content.People;

/// <summary>What sits on the head.</summary>
static class Hats
{
    const float Eyes = Doll.EyeLine;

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

    /// <summary>Blossoms of several sizes over a twig.</summary>
    public static Slot FlowerCrown(uint leaf, params uint[] petals)
    {
        var part = new Part();
        const int count = 9;
        (float X, float Y) At(float along) => (along * 148, Eyes - 116 + along * along * 44);
        for (var i = 0; i < 18; i++)
        {
            var (x, y) = At((i - 8.5f) / 8.8f);
            var turn = i % 2 == 0 ? -38 : 34;
            part.Cushion(Trace.Oval(x, y + (i % 2 == 0 ? -15 : 13), 19, 8.5f, turn + x * .2f), .5f, Clay.Felt.In(leaf)).Lift(20);
        }
        for (var i = 0; i < count; i++)
        {
            // From the outside in, so that the large one in front lies on top.
            var place = i % 2 == 0 ? i / 2 : count - 1 - i / 2;
            var (x, y) = At((place - (count - 1) / 2f) / 4.3f);
            Trims.Blossom(part, x, y, place % 2 == 0 ? 27 : 20, petals[place % petals.Length], 0xF9CF62, 34 + i * 3);
        }
        return new(Layer.Hat, Bone.Head, part.Render(), lift: 7);
    }

    /// <summary>A sun hat with a wide brim and a ribbon.</summary>
    public static Slot StrawHat(uint ribbon)
    {
        var part = new Part();
        var (straw, cloth) = (Clay.Felt.In(0xF4D596) with { Shade = new(.80f, .62f, .50f) }, Clay.Cloth.In(ribbon));
        var crown = part.Cushion(Trace.Closed((-112, Eyes - 112), (-116, Eyes - 164), (-78, Eyes - 212), (0, Eyes - 226), (78, Eyes - 212), (116, Eyes - 164), (112, Eyes - 112), (0, Eyes - 96)), .8f, straw).Lift(60);
        Weave(crown, -120, 120, Eyes - 230, Eyes - 96);
        part.Band(.4f, cloth, (-114, Eyes - 128, 15), (-60, Eyes - 112, 16), (0, Eyes - 108, 16), (60, Eyes - 112, 16), (114, Eyes - 128, 15)).Lift(126);
        var brim = part.Cushion(Trace.Closed((-206, Eyes - 82), (-196, Eyes - 108), (-116, Eyes - 124), (-60, Eyes - 106), (0, Eyes - 101), (60, Eyes - 106), (116, Eyes - 124), (196, Eyes - 108), (206, Eyes - 82), (150, Eyes - 58), (70, Eyes - 70), (0, Eyes - 74), (-70, Eyes - 70), (-150, Eyes - 58)), .4f, straw).Lift(110);
        Weave(brim, -210, 210, Eyes - 126, Eyes - 54);
        Trims.Bow(part, 84, Eyes - 118, 34, cloth);
        return new(Layer.Hat, Bone.Head, part.Render(), lift: 10);

        static void Weave(Piece straw, float left, float right, float top, float bottom) => straw.Press(1.6f, .9f, canvas =>
        {
            using var pen = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2.2f };
            for (var y = top; y < bottom; y += 7)
                for (var x = left + (int)(y / 7) % 2 * 5; x < right; x += 10)
                    canvas.DrawLine(x, y, x + 5, y + 4, pen);
        });
    }

    /// <summary>A hat for wet days, its brim turned down.</summary>
    public static Slot RainHat(uint colour)
    {
        var part = new Part();
        var rubber = Clay.Leather.In(colour) with { Gloss = .5f };
        part.Cushion(Trace.Mirrored((0, Eyes - 126), (80, Eyes - 128), (140, Eyes - 110), (186, Eyes - 44), (170, Eyes - 34), (112, Eyes - 68), (0, Eyes - 84)), .5f, rubber).Lift(30)
            .Stitch(Trace.Open((-164, Eyes - 46), (-108, Eyes - 77), (0, Eyes - 93), (108, Eyes - 77), (164, Eyes - 46)), 0xFFF6DC, 5, 4, 2);
        part.Cushion(Trace.Mirrored((0, Eyes - 242), (66, Eyes - 232), (116, Eyes - 190), (136, Eyes - 124), (128, Eyes - 106), (66, Eyes - 110), (0, Eyes - 112)), .7f, rubber).Lift(34)
            .Crease(2.4f, 2.4f, 2, Trace.Open((0, Eyes - 240), (-46, Eyes - 180), (-54, Eyes - 112)), Trace.Open((0, Eyes - 240), (46, Eyes - 180), (54, Eyes - 112)));
        part.Cushion(Trace.Oval(0, Eyes - 240, 9, 7), .9f, rubber).Lift(50);
        return new(Layer.Hat, Bone.Head, part.Render(), lift: 9);
    }

    /// <summary>A headband with two soft ears.</summary>
    public static Slot CatEars(uint fur, uint inside = 0xFFB9AE)
    {
        var part = new Part();
        part.Band(.8f, Clay.Felt.In(fur), (-140, Eyes - 84, 8), (-96, Eyes - 146, 9), (0, Eyes - 182, 9), (96, Eyes - 146, 9), (140, Eyes - 84, 8)).Lift(20);
        foreach (var side in new[] { -1, 1 })
        {
            part.Cushion(Trace.Closed((side * 46, Eyes - 172), (side * 66, Eyes - 222), (side * 104, Eyes - 246), (side * 116, Eyes - 236), (side * 128, Eyes - 186), (side * 120, Eyes - 128), (side * 84, Eyes - 142)), .5f, Clay.Felt.In(fur)).Lift(34);
            part.Cushion(Trace.Closed((side * 72, Eyes - 178), (side * 86, Eyes - 210), (side * 106, Eyes - 224), (side * 114, Eyes - 184), (side * 110, Eyes - 152), (side * 90, Eyes - 160)), .3f, Clay.Felt.In(inside)).Lift(56);
        }
        return new(Layer.Hat, Bone.Head, part.Render(), lift: 6);
    }

    /// <summary>A brush or two, stuck through the bun.</summary>
    public static Slot Brushes(params uint[] paints)
    {
        var part = new Part();
        for (var i = 0; i < paints.Length; i++)
        {
            float lean = i % 2 == 0 ? 1 : -1, x = 6 + lean * 12;
            (float X, float Y) At(float along) => (x + lean * along * .62f, Eyes - 192 - along);
            var (a, b, c, d, e) = (At(-46), At(30), At(62), At(84), At(108));
            part.Band(.9f, Clay.Leather.In(0xD9A273), (a.X, a.Y, 4), (b.X, b.Y, 6), (c.X, c.Y, 5.5f));
            part.Band(.9f, Clay.Shiny.In(0xE9E2EC), (c.X, c.Y, 6.5f), (d.X, d.Y, 7)).Lift(4);
            part.Band(.9f, Clay.Felt.In(paints[i]), (d.X, d.Y, 8), (At(96).X, At(96).Y, 11), (e.X, e.Y, 3)).Lift(4);
        }
        return new(Layer.BackHair, Bone.Head, part.Render(), lift: 0);
    }
}
