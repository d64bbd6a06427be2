/*
 * Builds four contest prizes as 3D models out of eggs, rods, blocks and other simple shapes. Each
 * public method creates a model of its own, adds surfaces with the shapes they cover, and returns
 * it, so the methods share no state and need no order. Coordinates are those of the model: x runs
 * across the width, y from back to front and z up from the floor. Parts overlap on purpose, and a
 * detail shows only as far as it sticks out of the part beneath, so the two must be moved
 * together.
 */
namespace Casolet.Content.Things.Prizes;

/// <summary>Furniture in the shape of animals, which players win in contests.</summary>
[ObtainedBy(WayToObtain.Contest)]
public static class AnimalShapedFurniture
{
    /// <summary>A chair whose back is the tail of a peacock.</summary>
    public static Model3D PeacockChair()
    {
        var chair = Model3D.OnFloor(104527, SubTab.Sofa, 26, 20).Sit(13, 12, 11);
        // Two rows of tail feathers form the back of the chair.
        for (var row = 0; row < 2; row++)
        {
            // With 9 feathers behind and 8 in front, the front feathers stand in the gaps of the
            // back row.
            var count = row == 0 ? 9 : 8;
            for (var i = 0; i < count; i++)
            {
                // Centers the feathers around the vertical, within 92 degrees to each side. In the
                // back row, i = 0 gives -81.8, i = 4 gives 0 and i = 8 gives 81.8. The front row
                // has no feather at 0, as its middle two are at -11.5 and 11.5.
                var turn = ((i + .5f) / count * 2 - 1) * 92;
                double away = row == 0 ? 12.8 : 8.4, y = 2.2 + row * 1.3, size = row == 0 ? 1 : .86;
                // A feather is drawn upright from the origin, then turned, then moved. Turning
                // first makes all feathers of a row fan out from one point behind the seat.
                Shape Feather(Shape shape) => shape.Turn(Vector3.UnitY, turn).Move(13, y, 15.4);
                // The rod is the quill, and the blend melts it into the vane so that no seam shows
                // where they meet.
                chair.Add(Cloth.Felt(row == 0 ? 0x4FA89Au : 0x6CC3B0u),
                    Feather(Blend(.8, Egg(V(0, 0, away), V(3.3, .95, 4.4) * (float)size), Rod(V(0, 0, 2), V(0, 0, away), 1, 2.1))));
                // The eye of the feather is two smaller eggs, each set further forward than the
                // last. In the back row the vane reaches .95 forward, this egg 1.4 and the blue
                // one 1.8. With less offset, the larger egg would swallow the smaller one.
                chair.Add(Cloth.Felt(0xF6CB62), Feather(Egg(V(0, .5, away + 1), V(2.1, .9, 2.5) * (float)size)));
                chair.Add(Cloth.Felt(0x4B68C0), Feather(Egg(V(0, 1, away + .8), V(1.3, .8, 1.6) * (float)size)));
            }
        }
        chair.Add(Cloth.Velvet(0x4B7FC4), Blend(1, Block(V(3.6, 2.6, 3.6), V(22.4, 18.4, 8.4), 2.3), Block(V(5, 2.4, 6), V(21, 6.2, 17), 1.8)));
        chair.Add(Cloth.Velvet(0x6F9FDC), Block(V(5.4, 5.4, 7), V(20.6, 19.4, 11), 1.8));
        foreach (var side in new[] { -1, 1 })
        {
            chair.Add(Cloth.Velvet(0x4B7FC4), Rod(V(13 + side * 8.8, 5, 12), V(13 + side * 8.8, 16.6, 11.4), 2.1));
            // Each foot is a short leg with three toes that spread from one point towards the
            // front.
            foreach (var y in new[] { 4.4f, 15.6f })
                chair.Add(Surfaces.Gold,
                    Rod(V(13 + side * 7, y, 4.4), V(13 + side * 7, y, .8), .8),
                    Blend(.3,
                        Rod(V(13 + side * 7, y, .7), V(13 + side * 7 - 1.6, y + 1.8, .6), .65),
                        Rod(V(13 + side * 7, y, .7), V(13 + side * 7, y + 2.2, .6), .65),
                        Rod(V(13 + side * 7, y, .7), V(13 + side * 7 + 1.6, y + 1.8, .6), .65)));
        }
        return chair;
    }

    /// <summary>A small dragon on a pile of books.</summary>
    public static Model3D BookDragon()
    {
        var dragon = Model3D.OnFloor(104512, SubTab.Ornament, 30, 24);
        uint[] covers = [0xEF8A9C, 0x7FA9DC, 0xF3C65B, 0xB79AD6, 0xE98A6B];
        for (var i = 0; i < 5; i++)
        {
            // The width and depth are half sizes, because each book is drawn around its own
            // middle. They shrink from 12.4 by 9.6 to 9.2 by 7.2, so the pile narrows upwards. A
            // book is 2.5 high, which is also the step in z.
            var (wide, deep, z) = (12.4 - i * .8, 9.6 - i * .6, i * 2.5);
            // Covers and pages must go through the same turn and move to stay together. The angles
            // are 5, -7, 9, -5 and 13 degrees, so that the pile looks untidy.
            Shape Lying(Shape shape) => shape.Turn(Vector3.UnitZ, i % 2 == 0 ? 5 + i * 2 : -8 + i).Move(15, 12, z);
            dragon.Add(Surfaces.Painted(covers[i]) with { Gloss = .25f },
                Lying(Block(V(-wide, -deep, 0), V(wide, deep, .7), .25)),
                Lying(Block(V(-wide, -deep, 1.9), V(wide, deep, 2.5), .25)),
                Lying(Block(V(-wide, -deep, 0), V(-wide + .8, deep, 2.5), .3)));
            // The pages lie a little inside the covers on the open sides. The grain depends on the
            // height alone, which draws level lines like the edges of paper.
            dragon.Add(Surfaces.Paper with { Grain = p => .08f * MathF.Sin(p.Z * 14) },
                Lying(Block(V(-wide + .4, -deep + .5, .5), V(wide - .5, deep - .5, 2.1), .1)));
        }
        var scales = Cloth.Felt(0x7CC79A);
        var belly = Cloth.Felt(0xFFF0C4);
        // The top of the pile: 5 books of 2.5 each. The dragon's heights all start from here, so
        // this must change along with the number or the thickness of the books.
        const float top = 12.5f;
        dragon.Add(scales, Blend(1.4,
            Egg(V(14, 10.6, top + 5.4), V(6, 5.2, 6)),
            BentRod(V(14.4, 10.6, top + 9), V(15, 10, top + 14), V(15.6, 12, top + 15), 3.4, 3),
            Egg(V(15.8, 12.6, top + 15.4), V(4.2, 4, 3.6)),
            Egg(V(16.6, 16, top + 14.2), V(2.9, 2.6, 2.1))));
        dragon.Add(belly, Egg(V(14.8, 13, top + 4.8), V(4.2, 3.6, 4.7)));
        // The two parts of the tail share an end point and the thickness 1.6 there, which makes
        // the bend look unbroken.
        dragon.Add(scales,
            BentRod(V(9.4, 9, top + 2), V(-1.4, 9, top + 2), V(2.6, 18.4, top + 1), 2.8, 1.6),
            BentRod(V(2.6, 18.4, top + 1), V(4, 22, top + .4), V(9, 20.4, top + 1.4), 1.6, .7));
        dragon.Add(Surfaces.Painted(0xF3A05C), Slab(Heart(1.9), 1, .4).Turn(Vector3.UnitX, -60).Move(10.4, 20.6, top + 2));
        foreach (var side in new[] { -1, 1 })
        {
            dragon.Add(scales,
                Egg(V(14.6 + side * 4.4, 14.4, top + 1.3), V(2, 3, 1.5)),
                BentRod(V(14 + side * 4.6, 12, top + 7.6), V(15 + side * 5.4, 15, top + 4), V(15.2 + side * 2.6, 17.8, top + 5.4), 1.4, 1.1));
            dragon.Add(Cloth.Felt(0xF3A05C), Rod(V(15.4 + side * 2, 10.4, top + 18), V(15 + side * 3.4, 9.4, top + 21), .9, .35));
            dragon.Add(Surfaces.Ink, Ball(V(16 + side * 1.9, 15.7, top + 16.8), .62));
            dragon.Add(Surfaces.Gold, Ring(Vector3.Zero, 1.5, .26).Turn(Vector3.UnitX, 90).Move(16 + side * 1.8, 16.6, top + 16.8));
            // The wing is modeled for the right side, and the left one is its mirror image.
            // Mirroring comes before the move, while the wing is still at the origin.
            var wing = Animals.DragonWing(10.5);
            dragon.Add(Cloth.Felt(0xF6B77A), (side > 0 ? wing : wing.Mirror()).Move(14 + side * 1.6, 5.6, top + 6.4));
        }
        // The bridge of the glasses. The rings around the eyes leave a gap from x = 15.7 to 16.3,
        // and the rod reaches slightly into both.
        dragon.Add(Surfaces.Gold, Rod(V(15.6, 16.8, top + 16.8), V(16.4, 16.8, top + 16.8), .24));
        // Spikes along the back, which climb and come forward with the neck. The double minus adds
        // .4 to the first one, so it is at y = 6 and not at 5.6.
        for (var i = 0; i < 5; i++)
            dragon.Add(Cloth.Felt(0xF3A05C), Egg(V(14.4 + i * .2, 5.6 + i * .9 - (i == 0 ? -.4 : 0), top + 6 + i * 2.9), V(.6, 1.2, 1.3)));
        // The pages are on the near side of the cover as seen by the dragon, which holds the book
        // open towards itself.
        dragon.Add(Surfaces.Painted(0xEF8A9C), Block(V(11.2, 17.6, top + 3.8), V(19.2, 18.4, top + 8.8), .3))
            .Add(Surfaces.Paper, Block(V(11.6, 17, top + 4.1), V(18.8, 17.8, top + 8.5), .2));
        return dragon;
    }

    /// <summary>
    /// A pig that faces along x, with a coin stuck in its slot and two piles of coins beside it.
    /// </summary>
    public static Model3D GrandPiggyBank()
    {
        var pig = Model3D.OnFloor(104513, SubTab.Ornament, 30, 20);
        var blossom = Rgb(0xFFF3E6);
        var china = Surfaces.China(0xF7A8B8) with
        {
            Pattern = p =>
            {
                // The pig is painted with blossoms.
                float u = (p.X + 2) / 6, v = (p.Z + (MathF.Floor(u) % 2 * 3)) / 6;
                // The offset from the middle of a cell of 6 by 6. Odd columns are shifted by half
                // a cell. For example, x = 7 and z = 12 give u = 1.5 and v = 2.5, so the offset is
                // 0 and the point is the heart of a blossom.
                var off = new Vector2(u - MathF.Floor(u) - .5f, v - MathF.Floor(v) - .5f) * 6;
                // The edge of the petals. The absolute cosine repeats every 72 degrees, which
                // makes five petals with a radius between .9 and 1.45.
                var leaf = .9f + .55f * MathF.Abs(MathF.Cos(MathF.Atan2(off.Y, off.X) * 2.5f));
                // On surfaces that don't face the sides, blossoms would be distorted.
                var isOnSide = new Vector2((p.X - off.X - 13) / 10.6f, (p.Z - off.Y - 11.6f) / 8.8f).Length() < .86f;
                // The test for the side uses the middle of the blossom instead of the point
                // itself, so a blossom is painted whole or not at all.
                return !isOnSide || off.Length() > leaf ? Rgb(0xF7A8B8) : off.Length() < .5f ? Rgb(0xF6C455) : blossom;
            },
        };
        var legs = new[] { (7.6, 5.4), (7.6, 14.6), (18, 5.4), (18, 14.6) }.Select(static foot => Drum(V(foot.Item1, foot.Item2, 0), 2.5, 8, .6));
        // The slot is cut after body, head and legs are blended, down to z = 18, which is 2.4
        // below the top of the back.
        pig.Add(china, Cut(
            Blend(2, [Egg(V(13, 10, 11.6), V(10.6, 8.8, 8.8)), Egg(V(22, 10, 12.6), V(5, 5.8, 5.6)), .. legs]),
            Block(V(9, 9.2, 18), V(17, 10.8, 24), .4), .3));
        pig.Add(Surfaces.China(0xEE8DA2), Drum(Vector3.Zero, 2.7, 2, .7).Turn(Vector3.UnitY, 90).Move(26, 10, 12));
        foreach (var side in new[] { -1, 1 })
        {
            pig.Add(Surfaces.Ink, Ball(V(28, 10 + side * 1, 12.2), .45), Ball(V(25.2, 10 + side * 3.6, 14.8), .75));
            pig.Add(Surfaces.China(0xEE8DA2), Egg(Vector3.Zero, V(1.1, 2, 2.6)).Turn(Vector3.UnitX, side * 24).Move(20.4, 10 + side * 4.8, 18.2));
        }
        pig.Add(Surfaces.China(0xF7A8B8),
            BentRod(V(3, 10, 13), V(-1, 10, 15), V(1, 10, 17), .7, .55),
            BentRod(V(1, 10, 17), V(3.4, 10, 18), V(1.6, 10, 15.4), .55, .4));
        var coin = Drum(Vector3.Zero, 3.2, 1, .35);
        // The coin fills y = 9.5 to 10.5 of a slot that runs from 9.2 to 10.8. The star is 1.5
        // thick around the same middle, so it stands out on both faces.
        pig.Add(Surfaces.Gold, coin.Turn(Vector3.UnitX, -90).Move(13, 9.5, 21.4), Slab(Star(1.5), 1.5, .3).Move(13, 10, 21.6));
        (float X, float Y, int Count)[] piles = [(24.6f, 16.8f, 4), (27.2f, 13.4f, 2)];
        // Coins are 1 high but 1.1 apart, and each is nudged sideways so that the piles look
        // stacked by hand.
        foreach (var (x, y, count) in piles)
            for (var i = 0; i < count; i++)
                pig.Add(Surfaces.Gold, Drum(V(x + HashNoise(i, 3) * .5, y + HashNoise(i, 5) * .5, i * 1.1), 2.2, 1, .35));
        return pig;
    }

    /// <summary>
    /// A bed in the shape of a swan, whose head and crown rise at the pillow end and whose tail is
    /// at the foot.
    /// </summary>
    public static Model3D SwanBed()
    {
        var bed = Model3D.OnFloor(104515, SubTab.Bed, 34, 46).Sit(17, 22, 11.6);
        var down = Cloth.Velvet(0xFFF8EF);
        bed.Add(down, Blend(2, Block(V(4.4, 4, 1), V(29.6, 42, 7), 2.8), Egg(V(17, 7, 8), V(11, 6.4, 7.4))));
        // The swan's neck bends back over the pillow.
        bed.Add(down, Blend(1.6,
            BentRod(V(17, 6, 11), V(17, -2, 22), V(17, 4.6, 30), 3.6, 2.4),
            BentRod(V(17, 4.6, 30), V(17, 9, 35.4), V(17, 11.4, 31.6), 2.4, 2.3),
            Egg(V(17, 12.4, 31), V(2.9, 3.3, 2.8))));
        bed.Add(Surfaces.Painted(0xF6A04C), Blend(.6, Rod(V(17, 15.2, 30.2), V(17, 18.4, 28.6), 1.4, .8)))
            .Add(Surfaces.Ink, Ball(V(14.6, 14.2, 31.8), .6), Ball(V(19.4, 14.2, 31.8), .6));
        // The crown is hollow because the inner shape starts .8 above its bottom and reaches past
        // its rim.
        bed.Add(Surfaces.Gold, Cut(Lathe(V(17, 11, 33.2), .25, (1.9, 0), (2.4, 2.2)), Lathe(V(17, 11, 34), .2, (1.5, 0), (2, 4)), .2));
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5 + .3f);
            bed.Add(Surfaces.Gold, Ball(V(17 + cos * 2.3, 11 + sin * 2.3, 35.8), .6));
        }
        foreach (var side in new[] { -1, 1 })
        {
            // Each wing is five feathers, which get shorter, steeper and higher towards the
            // outside. They are turned around their front ends, so the tips fan out. The last egg
            // reaches x = 33.8, just within the width of 34.
            var feathers = new Shape[5];
            for (var i = 0; i < 5; i++)
                feathers[i] = Egg(V(0, 11 - i * 1.2, 0), V(2, 12.4 - i * 1.4, 2.7))
                    .Turn(Vector3.UnitX, 4 + i * 9).Move(17 + side * (13.4 + i * .35), 8.6 + i * .9, 6.4 + i * 1.7);
            bed.Add(down, Blend(.5, feathers));
        }
        // The square of i lowers the outer tail feathers more and more: 8.4 in the middle, then
        // 7.9 and 6.4.
        for (var i = -2; i <= 2; i++)
            bed.Add(down,
                Egg(Vector3.Zero, V(2.6, 4.4, 1.5)).Turn(Vector3.UnitX, 42).Turn(Vector3.UnitZ, -i * 9).Move(17 + i * 4, 42, 8.4 - i * i * .5));
        bed.Add(Cloth.Felt(0xFFFAF2), Block(V(5.4, 9, 6), V(28.6, 41, 10.4), 1.8)).Add(Cloth.Felt(0xFBC3CE), Cushion(V(17, 15, 11.8), 8, 4.4, 2.2));
        // The blanket is slightly larger than the mattress and encloses it. Its top at 11.6 is
        // also the height given to Sit, so change both together.
        bed.Add(Cloth.Spread(SurfacePatterns.Blossoms(0xC9DCF6, 0xBAD2F2, 0xFFF8EE, 0xF6C866), V(5, 19, 0), V(29, 41.6, 11.6)),
            Block(V(5, 19, 5), V(29, 41.6, 11.6), 2));
        return bed;
    }
}
