/*
 * Builds large furniture decorated with roses, by adding shapes at fixed coordinates to a new
 * model that the public method returns. Local functions hold curves or placements that several
 * parts share, such as the upper edge of the chaise, so that these parts stay in line. Roses,
 * fallen petals and common colors come from Roses. The kitten has its own method, which is handed
 * to Animals.Breathe, and the candle flames are moving parts.
 */
using Casolet.Content.Things.Music;
using static Casolet.Content.Things.DarkRose.Roses;

namespace Casolet.Content.Things.DarkRose;

/// <summary>Furniture for a romantic salon.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class RoseSalonFurniture
{
    public static Model3D VelvetChaise()
    {
        var chaise = Model3D.OnFloor(104800, SubTab.Sofa, 38, 18).Sit(14, 11, 10.4).Sit(27, 11, 10.4);
        var (velvet, seat) = (Cloth.Velvet(Wine), Cloth.Velvet(0xAF4058));
        // The upper edge of the chaise longue's back, which gets lower from the head to the foot.
        Vector2 Line(float t) => Vector2.Lerp(Vector2.Lerp(P(2.4, 24), P(15, 27), t), Vector2.Lerp(P(15, 27), P(35.4, 10), t), t);
        // Line is a quadratic Bézier curve from (2.4, 24) to (35.4, 10) that bends toward (15,
        // 27); halfway it is at about (17, 22). The outline takes 17 points of it and closes the
        // shape along height 5.
        var back = new Outline([P(2, 5), .. Enumerable.Range(0, 17).Select(i => Line(i / 16f)), P(35.4, 5)]);
        chaise.Add(velvet, Slab(back, 4.4, 1.9).Move(0, 3, 0), Block(V(1, 1.4, 4), V(37, 17.4, 8.4), 2),
            Blend(1.4, Rod(V(3.4, 3.6, 15.6), V(3.4, 15.4, 15.6), 2.9), Block(V(1, 2.4, 5), V(5.4, 16.6, 15), 1.8)));
        chaise.Add(seat, Block(V(5, 4, 7), V(36.8, 17.6, 10.8), 1.8));
        // The first bent rod gets almost the same three points as Line, so that the gold trim
        // follows the edge of the back. Change both together.
        chaise.Add(OldGold,
            BentRod(V(2.6, 3.4, 24), V(15, 3.4, 27), V(35.2, 3.4, 10.2), .75, .75),
            Ball(V(2.4, 3.4, 23.8), 1.3), Ball(V(35.6, 3.4, 9.8), 1.2),
            Drum(Vector3.Zero, 1.6, .8, .3).Turn(Vector3.UnitX, -90).Move(3.4, 17.9, 15.6),
            Rod(V(2.6, 17.2, 4.8), V(35.6, 17.2, 4.8), .55));
        for (var i = 0; i < 9; i++)
        {
            var at = Line(.14f + i * .085f);
            chaise.Add(OldGold, Ball(V(at.X, 5.2, at.Y - (i % 2 == 0 ? 3.2 : 6)), .42));
        }
        foreach (var x in new[] { 3.6, 34.4 })
            foreach (var y in new[] { 3.4, 15.4 })
                chaise.Add(OldGold, Lathe(V(x, y, 0), .25, (.9, 0), (.7, 1), (1.5, 4.6)));
        chaise.Add(Cloth.Felt(Cream), Pillow(V(9.4, 7.4, 14.2), 3.9, 8));
        chaise.AddRose(V(9.5, 9.8, 14.6), V(0, 1, .35), 1.3f, 0);
        // A letter with a seal lies on the seat.
        Shape Lie(Shape shape) => shape.Turn(Vector3.UnitZ, 24).Move(22, 12, 10.8);
        chaise.Add(Surfaces.Paper, Lie(Block(V(-2.6, -1.8, 0), V(2.6, 1.8, .35), .12)));
        chaise.Add(Surfaces.Painted(0xD23C50), Lie(Slab(Heart(.9), .5, .2).Turn(Vector3.UnitX, -90).Move(0, 0, .4)));
        return chaise;
    }

    public static Model3D RoseArchMirror()
    {
        var mirror = Model3D.OnFloor(104801, SubTab.Ornament, 24, 9);
        // Goes up the left side, over half an ellipse and down the right side. The curve starts at
        // high - wide and rises by 1.1 * wide, so its top is a bit above high: for 8.2 and 36 it
        // starts at 27.8 and peaks at 36.82.
        Outline Arch(double wide, double low, double high) => new([
            P(-wide, low),
            .. Enumerable.Range(0, 21).Select(i => P(-wide * Math.Cos(i * Math.PI / 20), high - wide + wide * 1.1 * Math.Sin(i * Math.PI / 20))),
            P(wide, low)]);
        mirror.Add(Rosewood, Slab(Arch(8.2, 1.4, 36), 1.6, .5).Move(12, 3.4, 0));
        // The inner arch is 9 deep against 2.8 for the frame, so that it cuts all the way through.
        // Its half width of 7 is less than the 7.4 of the glass, so the frame covers the edge of
        // the glass.
        mirror.Add(OldGold, Cut(Slab(Arch(9.4, 1, 37.4), 2.8, 1), Slab(Arch(7, 3.6, 34.6), 9, .3), .5).Move(12, 4, 0));
        var (pale, deep) = (Rgb(0xEAF6F8), Rgb(0xB9DCE6));
        // Slanted streaks imitate reflections. In each 17 units of X + .8 * Z there is a pale band
        // from 3 to 6 and a thin one from 7 to 8: at X = 12 and Z = 12 the sum is 21.6, the
        // remainder 4.6, and the color pale.
        mirror.Add(new Surface(pale)
        {
            Gloss = 1.2f,
            Roughness = .1f,
            Emission = .12f,
            Pattern = p => (p.X + p.Z * .8f) % 17 is > 3 and < 6 or > 7 and < 8 ? pale : deep,
        }, Slab(Arch(7.4, 3.2, 35), .8, .2).Move(12, 4.3, 0));
        foreach (var side in new[] { -1, 1 })
            mirror.Add(OldGold,
                BentRod(V(12 + side * 8, 1.2, .9), V(12 + side * 8, 4.4, 5), V(12 + side * 8, 8, .9), .9, .9),
                Ball(V(12 + side * 8, 8, 1), 1.1), Ball(V(12 + side * 8, 1.1, 1), 1));
        // The roses grow from the lower left over the top of the mirror to its right side.
        for (var i = 0; i < 15; i++)
        {
            // t is the position along the garland. Up to .34 it climbs the left side from 5 to
            // about 27.4, then turn goes from 0 to pi over the arch, and from .8 it descends on
            // the right to 19.2. The sine in r makes the line uneven by up to .7.
            float t = i / 14f, turn = MathF.PI * Math.Clamp((t - .34f) / .46f, 0, 1), r = 9.6f + .7f * MathF.Sin(i * 2.1f);
            var at = V(
                12 - MathF.Cos(turn) * r,
                5 + .5 * MathF.Sin(i * 1.7f),
                t < .34f ? 5 + t * 66 : t > .8f ? 27.6 - (t - .8f) * 42 : 27.6 + MathF.Sin(turn) * r * 1.06);
            mirror.AddRoseLeaves(at - V(0, .3, 0), 2, i * 63);
            mirror.AddRose(at + V(0, .5, 0), V(.1 * Math.Cos(i), 1, .3), 1.5f + .75f * HashNoise(i, 3), i);
        }
        return mirror;
    }

    public static Model3D RoseCandelabra()
    {
        var lamp = Model3D.OnFloor(104802, SubTab.Lamp, 14, 14).AddLight(7, 7, 33, style: LightStyle.Fire).MarkAsRound();
        lamp.Add(OldGold,
            Lathe(V(7, 7, 0), .3, (4.4, 0), (4.2, 1.2), (1.6, 2.4), (.8, 5), (1.7, 8), (.8, 10.4), (.75, 17), (1.8, 19), (.9, 21), (.8, 26)));
        // Adds a holder, a candle with drips of wax and its flame to the lamp. The point is at the
        // height of the holder's dish; the holder reaches 1.4 below that, into the metal that
        // carries it.
        void Candle(Vector3 at, double high)
        {
            lamp.Add(OldGold, Lathe(at, .2, (.6, -1.4), (2, 0), (2, .6)));
            lamp.Add(new Surface(Rgb(Cream)) { Translucency = .3f, Gloss = .4f }, Blend(.5,
                Drum(at + V(0, 0, .4), 1.15, high, .4),
                Ball(at + V(.9, .5, high - .6), .5),
                Rod(at + V(-.8, .7, high - .4), at + V(-.9, .8, high - 2.2), .42)));
            var flame = Model3D.Part().Add(Surfaces.Lampshade(0xFFD469) with { Emission = .7f },
                Blend(.4, Ball(at + V(0, 0, high + 1.5), .85), Rod(at + V(0, 0, high + 1.6), at + V(0, 0, high + 3.3), .6, .16)));
            // The flame stays still, but as a moving part, it is hidden while the candles are off.
            lamp.Add(MovingPart.Change(_ => flame, travel: 0, (0, 0), (1, 0)) with { CastsShadow = false });
        }
        Candle(V(7, 7, 26.6), 5.4);
        for (var i = 0; i < 4; i++)
        {
            var way = V(MathF.Cos(MathF.PI / 4 + i * MathF.PI / 2), MathF.Sin(MathF.PI / 4 + i * MathF.PI / 2), 0);
            var end = V(7, 7, 0) + way * 6.2f;
            lamp.Add(OldGold, BentRod(V(7, 7, 18.6), end + V(0, 0, 13), end + V(0, 0, 22), .6, .55));
            Candle(end + V(0, 0, 22.6), 4.2);
            lamp.AddRose(V(7, 7, 18.8) + way * 1.9f, way + V(0, 0, .4), 1.35f, 0);
        }
        return lamp;
    }

    public static Model3D KittenBasket()
    {
        var basket = Model3D.OnFloor(104803, SubTab.PetObj, 18, 16);
        basket.IsAlwaysOn = true;
        var middle = V(9, 8, 0);
        // The same profile serves for the outside and the hollow. With -1.4 and 1.4, the hollow is
        // narrower by 1.4 and starts 1.4 higher, which leaves sides and a floor. It ends at 6.4,
        // above the outer rim at 5, so that the basket is open.
        Shape Bowl(double grow, double up) => Lathe(V(0, 0, up), .8, (6.6 + grow, 0), (7.7 + grow, 5)).Move(middle);
        basket.Add(Surfaces.Rattan(0xE0AE72, middle), Cut(Bowl(0, 0), Bowl(-1.4, 1.4), .5), Ring(middle + V(0, 0, 5), 7.2, .95));
        basket.Add(Cloth.Velvet(Wine), Blend(.9, [
            .. Enumerable.Range(0, 12).Select(i =>
                Ball(middle + V(MathF.Cos(i * MathF.Tau / 12) * 5.4, MathF.Sin(i * MathF.Tau / 12) * 5.4, 4.6), 1.7)),
            Egg(middle + V(0, 0, 3.4), V(5.4, 5.4, 1.8))]));
        // Kitten is passed as a method and not as a finished model, because the shape of its body
        // depends on the value of breath.
        basket.Add(Animals.Breathe(Kitten, middle + V(0, 0, 4.6)));
        // The front of the basket has a bow with a rose.
        foreach (var side in new[] { -1, 1 })
            basket.Add(Cloth.Felt(Blush),
                Egg(Vector3.Zero, V(2.1, .8, 1.3)).Turn(Vector3.UnitY, side * -18).Move(9 + side * 2.3, 15.3, 4),
                Rod(V(9, 15.3, 3.6), V(9 + side * 2, 15.4, 1), .55, .7));
        basket.AddRose(V(9, 15.3, 3.8), V(0, 1, .3), 1.2f, 0);
        return basket;
    }

    /// <summary>A sleeping kitten. The origin is the middle of the surface on which it lies.</summary>
    /// <param name="breath">See <see cref="Animals.Breathe"/>.</param>
    static Model3D Kitten(double breath)
    {
        var cat = Model3D.Part();
        var (cream, cocoa) = (Cloth.Felt(0xFBE8CF), Cloth.Felt(0x6D4438));
        // Only the half height of the larger egg depends on breath. Head, paws and tail keep their
        // places while the body rises and sinks.
        cat.Add(cream, Blend(1.2, Egg(V(.6, -.8, 2), V(4.6, 3.7, 2.6 + breath)), Egg(V(3.2, 1, 1.7), V(2.4, 2.5, 2))));
        cat.Add(cocoa, BentRod(V(5, .4, 1.6), V(5.4, 5, 1.2), V(.2, 4.3, 1.2), .95, .7));
        var head = V(-2.5, 2.2, 3.1);
        cat.Add(cream, Egg(head, V(2.9, 2.4, 2.35)));
        foreach (var side in new[] { -1, 1 })
        {
            cat.Add(cocoa,
                Rod(head + V(side * 1.7, -.2, 1.3), head + V(side * 2.2, -.3, 3.2), 1.05, .3),
                Egg(V(-2.4 + side * 1.3, 4.5, .9), V(.9, 1.3, .7)));
            cat.Add(Surfaces.Ink,
                BentRod(head + V(side * 1.25 - .55, 2.12, .4), head + V(side * 1.25, 2.5, -.3), head + V(side * 1.25 + .55, 2.12, .4), .17, .17));
        }
        cat.Add(cocoa, Egg(head + V(0, 1.35, -.45), V(1.6, 1.2, 1.2)));
        cat.Add(Surfaces.Painted(0xF2909C), Ball(head + V(0, 2.5, -.2), .3));
        return cat;
    }

    /// <summary>A gramophone whose horn is a rose.</summary>
    public static Model3D RoseGramophone()
    {
        var player = Model3D.OnFloor(104804, SubTab.Ornament, 15, 15);
        player.Sound = "SFX_P104Rose_Phonograph";
        player.Add(Rosewood,
            Block(V(1.4, 1.4, 3), V(13.6, 13.6, 13), .9),
            Block(V(.8, .8, 12), V(14.2, 14.2, 13.8), .5), Block(V(.8, .8, 2.6), V(14.2, 14.2, 4), .5));
        foreach (var x in new[] { 2.6, 12.4 })
            foreach (var y in new[] { 2.6, 12.4 })
                player.Add(OldGold, Lathe(V(x, y, 0), .2, (.6, 0), (1.1, 3)));
        player.Add(Cloth.Velvet(Wine), Block(V(3, 13, 5), V(12, 13.9, 11), .4)).Add(OldGold, Slab(Heart(1.6), .6, .25).Move(7.5, 14, 7.8));
        player.Add(Surfaces.Ink with { Gloss = 1.4f }, Drum(V(7.5, 8.6, 13.8), 4.9, .7, .2))
            .Add(MusicalInstruments.TurningRecordLabel(V(7.5, 8.6, 14.4), 1.8, 0xE2596E))
            .Add(OldGold, Ball(V(7.5, 8.6, 14.8), .4));
        player.Add(OldGold,
            BentRod(V(7.5, 1.9, 13.4), V(7.5, -.6, 20), V(7.5, 3.4, 20.6), .8, 1),
            Rod(V(11.6, 4.4, 14.6), V(9.6, 7.6, 14.8), .4),
            Drum(V(11.8, 4, 13.8), 1.1, 1, .3));
        // The gramophone's horn is a rose in full bloom.
        Shape Open(Shape shape) => shape.Turn(Vector3.UnitX, -52).Move(7.5, 3.6, 20.6);
        // Open tilts the horn by 52 degrees toward the front and moves it to the end of the tube.
        // Parts of the horn are therefore modeled upright around the z axis, and have to go
        // through Open to stay together.
        player.Add(OldGold, Open(Lathe(V(0, 0, -.6), .3, (1, 0), (1.5, 2), (3, 4.4))));
        (int Count, double Lean, double Out, double Up, double Size, uint Color)[] rows =
            [(6, 52, 4.7, 5.6, 3.5, Wine), (6, 34, 3.3, 6, 3, 0xC5415A), (5, 18, 1.9, 6.1, 2.2, 0xDC6176)];
        // From the outer row to the inner one, petals get smaller and steeper. The order of steps
        // matters: a thin egg is leaned outward, moved away from the axis, and only then turned
        // around it. The extra 31 degrees per row put the second row at 31, 91, 151 and so on,
        // between the petals of the first at 0, 60, 120.
        foreach (var (row, (count, lean, away, high, size, color)) in rows.Index())
            for (var i = 0; i < count; i++)
                player.Add(Cloth.Velvet(color),
                    Open(Egg(Vector3.Zero, V(.75, size, size))
                        .Turn(Vector3.UnitY, lean).Move(away, 0, high).Turn(Vector3.UnitZ, i * 360.0 / count + row * 31)));
        player.Add(OldGold, Open(Ball(V(0, 0, 6.4), 1.1)));
        player.Petal(V(3.2, 12.4, 14), 0);
        player.Petal(V(12.2, 11.6, 14), 1);
        player.Petal(V(10, 14.6, .4), 2);
        return player;
    }

    /// <summary>A rug in the shape of a rose.</summary>
    public static Model3D PetalRug()
    {
        const float r = 21;
        // Ordered from the outer row to the middle. The number of colors is also the number of
        // rows. With .165 less per row, the sixth still has 17.5% of the full radius, but a
        // seventh would have only 1%.
        uint[] petals = [0xFBDDD2, 0xF5BDBB, 0xE78C98, 0xCB566C, 0xA5364F, 0x8A2A42];
        // The rug has rows of petals. Each row is smaller than the one before, and rotated by half a petal.
        static float Edge(int row, float turn) =>
            r * (1 - row * .165f) * (.86f + .14f * MathF.Sqrt(MathF.Abs(MathF.Cos((turn + row * .45f) * 3.5f))));
        // The cosine in Edge makes seven petals per row, so half a petal is pi / 7, about .45. The
        // outline of the slab uses Edge for row 0, the same curve as the pattern, and is turned to
        // lie flat.
        return Model3D.Rug(104806, 42, 42).Add(Cloth.Felt(petals[0]) with
        {
            Fuzz = .25f,
            Grain = p => .12f * Noise(p * 3) + .1f * Noise(p * 7),
            Pattern = p =>
            {
                var off = new Vector2(p.X - r, p.Y - r);
                float away = off.Length(), turn = MathF.Atan2(off.Y, off.X);
                if (away < 1.9f)
                    return Rgb(0xE9BC66);
                // Inner rows lie on top, so the search starts with the smallest and stops at the
                // first row that reaches the point. At 11 from the middle, rows 5 to 3 end by
                // about 10.6 and row 2 reaches at least 12.1, so the color is that of row 2. Row 0
                // takes the rest.
                var row = petals.Length - 1;
                while (row > 0 && away > Edge(row, turn))
                    row--;
                // The mix with cream is strongest, 55%, within .2 of the petal's edge and fades
                // out at 1.1 from it, which gives the petals a pale rim.
                return Vector3.Lerp(Rgb(petals[row]), Rgb(Cream), SmoothStep(1.1f, .2f, Edge(row, turn) - away) * .55f);
            },
        }, Slab(Curve(turn => P(Math.Cos(turn), Math.Sin(turn)) * Edge(0, turn), 210), .8, .35).Turn(Vector3.UnitX, 90).Move(r, r, .4));
    }

    public static Model3D RoseCanopyBed()
    {
        const float wide = 33, length = 44, high = 38.6f;
        var bed = Model3D.OnFloor(104805, SubTab.Bed, 33, 44).Sit(wide / 2, 21, 12.4);
        bed.Add(Rosewood,
            Block(V(.6, 1, 3), V(wide - .6, length - .6, 7.4), .9),
            Block(V(.6, .3, 3), V(wide - .6, 2.4, 18), .9),
            Block(V(.4, length - 2.4, 2.4), V(wide - .4, length, 11), 1));
        // The headboard is a tufted velvet cushion between the posts.
        bed.Add(Cloth.Velvet(0xAF4058), Slab(Rounded(12.6, 9, .8), 2.6, 1.2).Move(wide / 2, 2.8, 17.6));
        bed.Add(OldGold,
            Slab(Rounded(13.7, 10.1, .8), 1.2, .5).Move(wide / 2, 2, 17.6),
            Rod(V(1, length, 11), V(wide - 1, length, 11), .7).Move(0, -1.2, 0));
        bed.Add(Cloth.Velvet(Claret), Emboss(Block(V(2, .8, 16), V(wide - 2, 1.8, high), .4), .3, p => .25f * MathF.Sin(p.X * 2.2f)));
        for (var i = 0; i < 7; i++)
            bed.Add(OldGold, Ball(V(wide / 2 + (i - 3) * 3.3, 4.1, i % 2 == 0 ? 20 : 23), .45));
        foreach (var x in new[] { 1.6, wide - 1.6 })
        {
            bed.Add(OldGold,
                Lathe(V(x, length - 1.5, 0), .3, (1.1, 0), (1.4, 3), (1.1, 11), (1.8, 13), (.7, 14.2)),
                Ball(V(x, length - 1.5, 15), 1.4),
                Rod(V(x, 1.7, 0), V(x, 1.7, high), 1));
            bed.Add(OldGold, Lathe(V(x, 1.7, 0), .3, (1.1, 0), (1.5, 4)));
        }
        // The bed has a canopy over the pillows.
        var velvet = Cloth.Velvet(Wine);
        // Both keeps what is inside the block and the egg. The block starts at high, so it cuts
        // the egg, whose middle is 2.4 lower, to a dome with a flat underside and its top at high
        // + 9.
        bed.Add(velvet, Both(Block(V(.2, .2, high), V(wide - .2, 16, high + 12), 1.1), Egg(V(wide / 2, 8, high - 2.4), V(25, 12.6, 11.4)), 1.6));
        for (var i = 0; i < 6; i++)
            bed.Add(velvet, Drum(Vector3.Zero, 3.1, 1.1, .5).Turn(Vector3.UnitX, -90).Move(3.2 + i * 5.32, 14.9, high));
        foreach (var x in new[] { .9, wide - .9 })
            for (var i = 0; i < 3; i++)
                bed.Add(velvet, Drum(Vector3.Zero, 2.7, 1.1, .5).Turn(Vector3.UnitY, 90).Move(x - .55, 2.9 + i * 5.1, high));
        bed.Add(OldGold,
            Rod(V(.8, 16, high + .5), V(wide - .8, 16, high + .5), .55),
            Rod(V(.5, 1, high + .5), V(.5, 16, high + .5), .55), Rod(V(wide - .5, 1, high + .5), V(wide - .5, 16, high + .5), .55),
            Lathe(V(wide / 2, 8, high + 8.4), .3, (2, 0), (.8, 1.2), (.7, 2)),
            Ball(V(wide / 2, 8, high + 11.4), 1.5));
        for (var i = 0; i < 5; i++)
            bed.AddRose(V(wide / 2 + (i - 2) * 3.2, 16.4, high + 2.2 - (i % 2) * .8), V(0, 1, .3), i == 2 ? 2.3f : 1.7f, i);
        // The curtains are tied with a golden cord.
        foreach (var side in new[] { -1, 1 })
        {
            var x = wide / 2 + side * (wide / 2 - 1.5f);
            // Half the depth of the curtain at height z. It is narrowest at the cord, 1.5 at
            // height 17, and widens to 5.5 near the canopy and to 3.3 near the floor.
            float Gather(float z) => z > 17 ? 1.5f + 4 * SmoothStep(17, high - 3, z) : 1.5f + 1.8f * SmoothStep(17, 5, z);
            Shape drape = new(p =>
            {
                // y is measured from the curtain's middle, which moves with half, so that the back
                // edge stays at 2.4 at all heights. Dividing by half keeps the number of folds the
                // same and squeezes them together at the cord.
                float half = Gather(p.Z), y = p.Y - 2.4f - half, fold = .12f * (1 + half * .5f) * MathF.Sin(y / half * 9);
                // Negative inside the curtain. The folds make the value change faster than the
                // real distance, up to about 1.6 times at the cord, so it is halved. The box after
                // the function has to enclose the deepest part, which reaches y = 2.4 + 2 * 5.5 =
                // 13.4.
                return MathF.Max(MathF.Max(MathF.Abs(p.X - x) - 1.1f - fold, MathF.Abs(y) - half), MathF.Max(p.Z - high, 3 - p.Z)) * .5f;
            }, V(x - 1.7, 2, 3), V(x + 1.7, 14, high));
            bed.Add(Cloth.Velvet(0xA63A54), drape);
            bed.Add(OldGold, Ring(Vector3.Zero, 1.9, .55).Move(x, 4, 17));
        }
        bed.Add(Cloth.Felt(Cream), Block(V(1.2, 2.4, 6.6), V(wide - 1.2, length - 2.4, 11.6), 1.9));
        foreach (var x in new[] { 9.6, wide - 9.6 })
            bed.Add(Cloth.Felt(x < 12 ? 0xFFF8EEu : 0xF6BFC4u), Cushion(V(x, 8.4, 13), 6, 4.2, 2.3));
        var (low, top) = (V(.2, 15, 4.6), V(wide - .2, length - 1.9, 12.8));
        bed.Add(Cloth.Spread(SurfacePatterns.Blossoms(0xB33D57, 0xBE4A62, 0xF3B3B4, 0xF5D08A), low, top),
            Emboss(Block(low, top, 2.2), .3, p => .2f * MathF.Sin(p.X * .7f) * MathF.Sin(p.Y * .6f)));
        // The turned-down sheet is .5 higher than the spread and begins nearer to the pillows, so
        // it covers the spread's edge at y = 15.
        bed.Add(Cloth.Felt(Cream), Block(V(.1, 13.4, 5), V(wide - .1, 17.4, 13.3), 2));
        for (var i = 0; i < 5; i++)
            bed.Petal(V(10 + i * 3.4, 25 + 7 * HashNoise(i, 8), 13), i);
        return bed;
    }
}
