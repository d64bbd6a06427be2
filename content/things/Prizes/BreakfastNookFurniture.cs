/*
 * Builds a bench, a laid table and a stool that look like breakfast. Each public method returns a
 * new model and works from the bottom up or from the seat outwards, with parts sunk slightly into
 * each other so that no gaps show. The bench draws its back with a helper for slices of toast,
 * which uses one shared outline for both crust and crumb.
 */
namespace Casolet.Content.Things.Prizes;

[ObtainedBy(WayToObtain.Level)]
public static class BreakfastNookFurniture
{
    /// <summary>
    /// The outline of a slice, symmetrical around x = 0. It starts at height 0, so a slice stands
    /// on the point where it is placed, and it is 12.4 high.
    /// </summary>
    static readonly Outline slice = new(
        P(-4.9, 0), P(4.9, 0), P(5.1, 6.6), P(6, 7.8), P(6.3, 9.4), P(5.8, 11), P(4.6, 12), P(2.6, 12.4),
        P(0, 12.2), P(-2.6, 12.4), P(-4.6, 12), P(-5.8, 11), P(-6.3, 9.4), P(-6, 7.8), P(-5.1, 6.6));

    /// <summary>
    /// Adds an upright slice whose bottom middle is at the given point. The scale changes its
    /// thickness too.
    /// </summary>
    static void Toast(this Model3D on, Vector3 at, double scale = 1)
    {
        on.Add(new Surface(Rgb(0xCB8448)) { Grain = p => .05f * Noise(p * 3) }, Slab(slice, 2.4, .9).Scale(scale).Move(at));
        var crumb = new Surface(Rgb(0xF9DDA6))
        {
            Pattern = p => Vector3.Lerp(Rgb(0xFBE3B2), Rgb(0xF3CC8E), SmoothStep(.2f, .9f, Noise(p * .9f))),
            Grain = p => .12f * Noise(p * 2.6f),
        };
        // The crumb is the same outline at 82 percent, raised by 1.1 to center it in the crust. It
        // is 3.2 * .82 = 2.62 thick against 2.4, so it stands out a little on both faces.
        on.Add(crumb, Slab(slice, 3.2, .5).Scale(scale * .82).Move(at + V(0, 0, scale * 1.1)));
    }

    public static Model3D ToastBench()
    {
        // The two seats are at the same x as the slices and cushions in the loop below.
        var bench = Model3D.OnFloor(104405, SubTab.Chair, 30, 15).Sit(8, 9, 11).Sit(22, 9, 11);
        foreach (var x in new[] { 8f, 22 })
        {
            bench.Toast(V(x, 1.8, 9.6), 1.08);
            bench.Add(Cloth.Felt(0xF8D26A), Cushion(V(x, 9, 10.4), 6.4, 5.4, 1.6));
        }
        bench.Add(Surfaces.Painted(0xFFF3DF), Block(V(.6, .6, 7.6), V(29.4, 14.6, 9.6), .9));
        // The legs are 8 high and end inside the seat, which begins at 7.6.
        bench.AddLegs(Surfaces.Painted(0xFFF3DF), 2.8, 27.2, 3, 12.4, 8, 1.2);
        // A heart of jam on one of the slices of toast that form the back of the bench
        bench.Add(Surfaces.China(0xE4566B), Slab(Heart(3.4), 1.2, .5).Move(8, 3.6, 17));
        return bench;
    }

    /// <summary>A table set for breakfast, with a boiled egg and a tea cosy in the shape of a hen.</summary>
    public static Model3D BreakfastTable()
    {
        var table = Model3D.OnFloor(104408, SubTab.Table, 28, 19).AddTopSurface(15.6, 16, 2, 27, 17);
        table.AddLegs(Surfaces.Painted(0xFFF3DF), 3, 25, 3, 16, 14, 1.4);
        table.Add(Wood.Honey, Block(V(0, 0, 13.4), V(28, 19, 15), .8));
        // The cloth is .3 deeper than the table on both sides and hangs down to z = 10. It ends
        // before the legs in x.
        table.Add(Cloth.Checked(0xFFF8EC, 0x8FB8E8, Vector3.UnitX, Vector3.UnitY, 3), Block(V(5, -.3, 10), V(23, 19.3, 15.5), .7));
        var hen = Cloth.Knitted(0xFFF3E2);
        table.Add(hen, Blend(1, Egg(V(9.4, 6.6, 18.6), V(4.6, 3.6, 3.4)), Ball(V(12.6, 7.4, 22.6), 1.9), Egg(V(5.2, 6.2, 21.4), V(1.4, 1.2, 2.4))));
        table.Add(Cloth.Felt(0xEE6F72), Ball(V(12, 7.2, 24.6), .8), Ball(V(13.2, 7.4, 24.6), .8), Egg(V(14, 8.3, 21.4), V(.5, .5, .8)));
        table.Add(Surfaces.Painted(0xF6A94C), Rod(V(14.2, 7.8, 22.6), V(15.4, 8.2, 22.3), .6, .2));
        table.Add(Surfaces.Ink, Ball(V(13.4, 9, 23.2), .32), Ball(V(14, 6.2, 23.2), .32));
        table.Add(Surfaces.China(0x86C7B5), Lathe(V(9.4, 14, 15.4), .2, (1.5, 0), (.7, .8), (.8, 1.4), (1.9, 3.2)));
        table.Add(new Surface(Rgb(0xF9DCC0)) { Gloss = .3f }, Egg(V(9.4, 14, 19), V(1.6, 1.6, 2.1)));
        // The egg's cap is a larger egg around the same middle, of which only the part above z =
        // 19.6 is kept.
        table.Add(Cloth.Knitted(0xEF9BAA),
            Both(Egg(V(9.4, 14, 19), V(1.95, 1.95, 2.45)), Block(V(6, 10, 19.6), V(13, 18, 23), .2), .3),
            Ball(V(9.4, 14, 21.8), .6));
        return table;
    }

    public static Model3D FriedEggStool()
    {
        var stool = Model3D.OnFloor(104407, SubTab.Stool, 12, 12).Sit(6, 6, 10.8).MarkAsRound();
        // The feet stand further out than the tops of the legs, which keeps the narrow stool from
        // looking unsteady.
        stool.AddSplayedLegs(Wood.Honey, V(6, 6, 8), topRadius: 3, footRadius: 4.6, thick: .7);
        stool.Add(Wood.Honey, Drum(V(6, 6, 7.4), 4.6, 1.3, .5));
        // The seat looks like a fried egg. Its white hangs over the edge of the stool.
        var white = new Shape[7];
        for (var i = 0; i < 7; i++)
        {
            // Seven steps of .9 are 6.3, almost exactly a full circle, so the lobes are spaced
            // nearly evenly.
            var (sin, cos) = MathF.SinCos(i * .9f);
            // Odd lobes have a lower middle but are thicker. All tops are at about 10, while the
            // undersides alternate between 7.6 and 6.1, so every other lobe droops below the seat.
            white[i] = Egg(V(6 + cos * 3.4, 6 + sin * 3.4, 8.8 - i % 2 * .7), V(2.5, 2.5, 1.2 + i % 2 * .8));
        }
        // The drum fills the hole in the ring of lobes, and the wide blend turns them into one
        // puddle.
        stool.Add(Cloth.Felt(0xFFF9EC), Blend(1.4, [.. white, Drum(V(6, 6, 8.2), 4.4, 1.5, .7)]));
        stool.Add(Cloth.Velvet(0xF9BE3E), Egg(V(6, 6, 9.6), V(3, 3, 1.7)));
        return stool;
    }
}
