/*
 * Builds a music box, a snow globe, a globe, a clipped bear and a daisy rug from simple solids.
 * The public methods are independent: they create a model, add surfaces with shapes, and return
 * it. The music box also calls CreateDancer and wraps the result in a moving part, timed by the
 * length of a beat. Patterns calculate colors from a point's position in the model, so they
 * contain the same centers and radii as the shapes and must change along with them.
 */
namespace Casolet.Content.Things.Prizes;

/// <summary>Giant versions of small objects, such as a music box and a snow globe, which players win in contests.</summary>
[ObtainedBy(WayToObtain.Contest)]
public static class FantasyFurniture
{
    public static Model3D GrandMusicBox()
    {
        var box = Model3D.OnFloor(104514, SubTab.Instrument, 24, 22);
        box.Sound = "SFX_P102Sea_Conch";
        var lilac = Surfaces.Painted(0xC4B0EC) with { Gloss = .9f };
        box.Add(lilac, Block(V(1, 3, 1.6), V(23, 21, 10), 1.4))
            .Add(Surfaces.Gold, Cut(Block(V(.6, 2.6, 8.8), V(23.4, 21.4, 10.6), .7), Block(V(2.4, 4.4, 8), V(21.6, 19.6, 14), .8), .3));
        box.Add(Cloth.Velvet(0xE77C92), Block(V(2, 4, 8.6), V(22, 20, 9.9), .5));
        foreach (var x in new[] { 3.4f, 20.6f })
            foreach (var y in new[] { 5.4f, 18.6f })
                box.Add(Surfaces.Gold, Ball(V(x, y, 1.3), 1.4));
        // Places a shape on the music box's open lid, which leans back slightly.
        Shape Lid(Shape shape) => shape.Turn(Vector3.UnitX, 10).Move(12, 3.4, 10.4);
        // Shapes for the lid are drawn upright with the hinge at the origin. Lid turns them first
        // and then moves them to the back edge of the box, so the lid, the gold heart and the
        // mirror lean together.
        box.Add(lilac, Lid(Block(V(-11, -1.6, 0), V(11, .6, 17), 1)));
        box.Add(Surfaces.Gold, Lid(Slab(Heart(6.8), .9, .35).Move(0, .7, 8.6)))
            .Add(new Surface(Rgb(0xCBEBF6)) { Gloss = 2, Roughness = .06f, Emission = .14f }, Lid(Slab(Heart(5.6), .8, .2).Move(0, 1.1, 8.6)));
        box.Add(Surfaces.Gold,
            Slab(Heart(2), .9, .35).Move(12, 21.2, 5.8),
            Rod(V(22.8, 12, 6), V(25, 12, 6), .6),
            Rod(V(24.8, 12, 6), V(24.8, 12, 9.4), .55),
            Ball(V(24.8, 12, 10), 1));
        // The height is 0 because the dancer's own coordinates already start at z 10.6, the top of
        // the gold disc.
        var at = V(12, 12.4, 0);
        box.Add(Surfaces.Gold, Drum(at + V(0, 0, 9.6), 4.2, 1, .4));
        // The dancer turns once in two bars of the home's music. MovingPart.Rotate would draw more poses than such a large part needs.
        var dancer = CreateDancer();
        // The dancer is built once, and the function only wraps her in a new part for a given
        // position. Position .5 turns her by 180 degrees. Position 1 is a full 360, the same pose
        // as position 0, so the movement repeats without a jump. Eight beats make the two bars.
        box.Add(MovingPart.Change(position => Model3D.Part().Put(dancer, at, turn: position * 360), travel: 8, (0, 0),
            (Music.MusicalInstruments.SecondsPerBeat * 8, 1)));
        return box;
    }

    /// <summary>
    /// Creates the dancer around the axis x = 0, y = 0, so that turning the part spins her in
    /// place. Her heights are those of the music box, not measured from her feet.
    /// </summary>
    static Model3D CreateDancer()
    {
        var dancer = Model3D.Part();
        var skin = Surfaces.China(0xF9D7BE) with { Gloss = .7f };
        var dress = Cloth.Felt(0xF7A3B4);
        dancer.Add(skin,
            Rod(V(0, 0, 10.6), V(0, 0, 16), .5, .75),
            Rod(V(.4, 0, 15.4), V(3.4, 0, 13), .7, .55),
            Rod(V(3.4, 0, 13), V(.6, .2, 12.4), .55, .4));
        // The wave repeats 12 times around the skirt. It has to be a whole number, or the folds
        // would not meet where Atan2 jumps from 180 to -180 degrees. The upper layer shifts its
        // wave by 1, so its folds don't line up with these.
        dancer.Add(dress,
            Emboss(Lathe(Vector3.Zero, .4, (4.9, 15.4), (4.9, 16), (1.6, 17.6)), .4, p => .35f * MathF.Sin(MathF.Atan2(p.Y, p.X) * 12)),
            Lathe(Vector3.Zero, .4, (1.3, 16.8), (1.7, 20)));
        dancer.Add(Cloth.Felt(0xFFF3E6),
            Emboss(Lathe(Vector3.Zero, .4, (4, 16.4), (4, 17), (1.4, 18)), .4, p => .3f * MathF.Sin(MathF.Atan2(p.Y, p.X) * 12 + 1)));
        dancer.Add(skin, Ball(V(0, 0, 22.4), 1.8));
        foreach (var side in new[] { -1, 1 })
            dancer.Add(skin, BentRod(V(side * 1.4, 0, 19.6), V(side * 5, .3, 22.4), V(side * .8, .3, 26.2), .55, .4))
                .Add(Surfaces.Ink, Ball(V(side * .65, 1.65, 22.4), .22));
        // The hair is a ball slightly larger than the head. The block keeps the part above z 22
        // and behind y .8, which leaves the face free.
        dancer.Add(Surfaces.Painted(0x8A5A46),
            Both(Ball(V(0, -.2, 22.6), 2), Block(V(-3, -3, 22), V(3, .8, 26), .4), .4),
            Ball(V(0, -.4, 24.6), .9));
        return dancer;
    }

    public static Model3D GrandSnowGlobe()
    {
        var globe = Model3D.OnFloor(104523, SubTab.Ornament, 24, 24).AddLight(12, 13, 14, reach: 18).MarkAsRound()
            .AddEffect("Snow", 12, 14, 21, size: 2);
        var middle = V(12, 12, 17);
        globe.Add(Wood.Cherry, Lathe(V(12, 12, 0), .6, (10.6, 0), (10.6, 2), (9, 3.6), (8.4, 7.6), (9.4, 9)))
            .Add(Surfaces.Gold, Ring(V(12, 12, 8.8), 9.2, .7), Slab(Rounded(3.4, 1.3), .9, .35).Move(12, 20.6, 5));
        var glass = new Surface(Rgb(0xBFE2F6))
        {
            Gloss = 1.8f,
            Roughness = .07f,
            Emission = .2f,
            ShareOfLightFromLamps = .2f,
            Pattern = p =>
            {
                // Space is divided into cubes of 2.6 units, and some of them, chosen by noise,
                // hold a snowflake in the middle. For x = 14 the cell is 5 and its center 14.3, so
                // the offset is -.3. The flake's radius of .75 is less than half a cube, so a
                // flake is never cut off at a cube's border.
                var cell = new Vector3(MathF.Floor(p.X / 2.6f), MathF.Floor(p.Y / 2.6f), MathF.Floor(p.Z / 2.6f));
                var off = p - (cell + new Vector3(.5f)) * 2.6f;
                if (HashNoise((int)cell.X, (int)cell.Y, (int)cell.Z) > .45f && off.Length() < .75f)
                    return Rgb(0xFFFDF8);
                // A forest is painted on the back of the snow globe, in pale colors, as if it were visible through the glass.
                float turn = (MathF.Atan2(p.Y - 12, p.X - 12) / MathF.Tau + 1) * 11,
                    tree = MathF.Floor(turn), high = 15.6f + 5 * HashNoise((int)tree, 8);
                // The order of the tests sets what covers what: flakes, then the snowy ground with
                // its wavy edge, then trees, then sky.
                if (p.Z < 11.6f + .5f * MathF.Sin(turn * 2))
                    return Rgb(0xFBFCFA);
                // A tree is a triangle in its own slot, a width of 1 in turn, with its tip at
                // high. Its half width grows by .09 per unit of height: 4 units below the tip it
                // is .36, and from about 5.6 units down the tree fills the slot.
                return (high - p.Z) * .09f > MathF.Abs(turn - tree - .5f)
                    ? Rgb(0x9CCFC0)
                    : Vector3.Lerp(Rgb(0xA9D3F2), Rgb(0xD3ECF8), SmoothStep(8, 27, p.Z));
            },
        };
        // Subtracting the smaller ball leaves a shell .7 thick. The rod of radius 9 removes its
        // front, and that opening is what makes the scene inside visible.
        globe.Add(glass, Cut(Ball(middle, 10.8), Blend(1, Ball(middle, 10.1), Rod(middle + V(0, 6, .6), middle + V(0, 20, .6), 9)), .3));
        var snow = new Surface(Rgb(0xFFFCF6)) { Fuzz = .3f, Emission = .15f, Grain = p => .1f * Noise(p * 2) };
        // The radius of 10.4 lies between the shell's inner 10.1 and outer 10.8, so the snow's
        // edge ends inside the glass, with no gap and nothing sticking out.
        globe.Add(snow, Both(Egg(V(12, 12, 9), V(10.4, 10.4, 3.4)), Ball(middle, 10.4), .3));
        // The snow globe contains a house with a lit window, trees and a snowman.
        globe.Add(Surfaces.Painted(0xEE8A7C), Slab(new(P(-3.2, 0), P(3.2, 0), P(3.2, 4.6), P(0, 8.2), P(-3.2, 4.6)), 5, .4).Move(10.4, 11, 11.4));
        // Both roof halves start at the ridge. 49 degrees slopes down to the right, and 131, which
        // is 180 - 49, slopes down to the left.
        foreach (var side in new[] { -1, 1 })
            globe.Add(snow, Block(V(-.6, -3.3, -.6), V(5.6, 3.3, .9), .7).Turn(Vector3.UnitY, side < 0 ? 131 : 49).Move(10.4, 11, 20.2));
        globe.Add(Wood.Walnut, Block(V(11.2, 13.2, 11.6), V(13, 13.9, 15.2), .3))
            .Add(Surfaces.Lit(0xFFE08A, .9f), Block(V(7.9, 13.2, 13.4), V(10, 13.9, 15.6), .25));
        globe.Add(Surfaces.Leaf(0x5FA86A),
            Lathe(V(16.6, 9.2, 11), .5, (2.3, 0), (1.3, 3), (1.7, 3.2), (.3, 8)),
            Lathe(V(6.6, 8.4, 11), .5, (1.8, 0), (.3, 6)));
        globe.Add(snow, Ball(V(16, 15.6, 13), 1.7), Ball(V(16, 15.6, 15.4), 1.25))
            .Add(Surfaces.Painted(0xF5934C), Rod(V(16, 16.8, 15.4), V(16.2, 18, 15.3), .32, .12))
            .Add(Surfaces.Ink, Ball(V(15.5, 16.75, 15.9), .2), Ball(V(16.5, 16.75, 15.9), .2))
            .Add(Cloth.Felt(0x6FA8DC), Ring(V(16, 15.6, 14.4), 1.15, .42));
        return globe;
    }

    /// <summary>A large globe with an airplane that flies around it.</summary>
    public static Model3D GrandGlobe()
    {
        var globe = Model3D.OnFloor(104517, SubTab.Ornament, 24, 24);
        var middle = V(12, 12, 17);
        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 2 + MathF.PI / 4);
            globe.Add(Wood.Walnut, Lathe(V(12 + cos * 10.4, 12 + sin * 10.4, 0), .4, (1.2, 0), (1.6, 3), (1, 5), (1.5, 14), (1.5, 16)));
            globe.Add(Wood.Walnut, Rod(V(12 + cos * 10.4, 12 + sin * 10.4, 4), V(12, 12, 4), .8));
        }
        // The hole of radius 9.9 leaves a gap of .4 around the globe, whose radius is 9.5.
        globe.Add(Wood.Honey, Cut(Drum(V(12, 12, 15.6), 12, 2, .6), Drum(V(12, 12, 10), 9.9, 20, .2), .3));
        globe.Add(Surfaces.Gold,
            Ring(Vector3.Zero, 10.2, .5).Turn(Vector3.UnitX, 90).Turn(Vector3.UnitZ, 45).Move(middle),
            Ball(V(12, 12, 27.4), 1),
            Drum(V(12, 12, 3), 2.6, 3, .8));
        var land = Surfaces.China(0x7FC0EA) with
        {
            Gloss = .9f,
            Pattern = p =>
            {
                // Broad noise forms the continents and a quarter of finer noise roughens the
                // coasts. The thresholds go from high to low: .7 is green land, .6 a pale strip
                // along the shore, and .585 or less is sea. The white poles are tested first, so
                // they cover land and sea alike.
                var high = Noise(p * .21f + V(1.7, 4, 6.2)) + .25f * Noise(p * .6f);
                return MathF.Abs(p.Z - 17) > 8.4f ? Rgb(0xFFFDF6)
                    : high > .74f ? Rgb(0xF6D58C)
                    : high > .62f ? Rgb(0x93CF8A)
                    : high > .585f ? Rgb(0xB5E1F4)
                    : Rgb(0x7FC0EA);
            },
        };
        globe.Add(land, Ball(middle, 9.5));
        // The plane is built at the origin with its nose toward positive x, then placed as a
        // whole. It doesn't move: the bent gold rod holds it above the globe, so its end must
        // follow if you move the plane.
        var plane = Model3D.Part();
        var red = Surfaces.Painted(0xEE7266) with { Gloss = 1 };
        plane.Add(red,
            Blend(.5, Egg(Vector3.Zero, V(3.4, 1.25, 1.3)), Rod(V(-2, 0, 0), V(-4.6, 0, .5), .8, .4)),
            Egg(V(-4.6, 0, 1.6), V(.8, .35, 1.2)));
        plane.Add(Surfaces.Painted(0xFFF3DF),
            Egg(V(.6, 0, -.2), V(1.2, 4.6, .4)), Egg(V(-4.5, 0, .5), V(.7, 1.9, .3)), Egg(V(.4, 0, 1.1), V(1, .7, .7)));
        plane.Add(Surfaces.Gold, Ball(V(3.5, 0, 0), .55), Egg(V(3.7, 0, 0), V(.2, .45, 2.1)));
        globe.Put(plane, V(17.6, 18.4, 28.4), 1.15, -40);
        globe.Add(Surfaces.Gold, BentRod(V(12, 12, 27.4), V(13.4, 13.6, 32.4), V(17.4, 18.2, 28.6), .32, .32));
        return globe;
    }

    /// <summary>A bush that was cut into the shape of a bear.</summary>
    public static Model3D TopiaryBear()
    {
        var bear = Model3D.OnFloor(104528, SubTab.Plant, 22, 20);
        bear.Add(Surfaces.China(0xFFF3DF), Leaves.Pot(V(11, 10, 0), 6.4f, 8, 7.4f))
            .Add(Surfaces.Soil, Drum(V(11, 10, 5.4), 7.2, 1, .3))
            .Add(Surfaces.Gold, Slab(Star(2.4), 1, .4).Move(11, 17.6, 3.8));
        const uint leaf = 0x7FC06E;
        bear.AddFoliage([V(11, 9.4, 12.4), V(11, 10, 15)], 6.6f, leaf);
        bear.AddFoliage([V(11, 10.4, 24)], 5.6f, leaf);
        foreach (var side in new[] { -1, 1 })
        {
            bear.AddFoliage([V(11 + side * 4.4, 9.6, 28.6)], 2.4f, leaf);
            bear.AddFoliage([V(11 + side * 6.4, 12.4, 16.4), V(11 + side * 5.2, 15, 14)], 2.3f, leaf);
            bear.AddFoliage([V(11 + side * 4.6, 15.4, 8.8)], 2.9f, leaf);
            bear.Add(Cloth.Felt(0xF59AB4), Egg(V(11 + side * 4.7, 18.3, 9), V(1.5, .7, 1.5)));
            bear.Add(Surfaces.Ink, Ball(V(11 + side * 2.2, 15.7, 25.2), .72));
        }
        bear.AddFoliage([V(11, 15, 22.6)], 2.4f, 0xA6D888);
        bear.Add(Surfaces.Ink, Egg(V(11, 17.4, 23.4), V(1, .6, .75)));
        bear.Add(Cloth.Velvet(0xEE6F84),
            Egg(V(8.4, 15.8, 19.2), V(2.5, 1.2, 1.8)), Egg(V(13.6, 15.8, 19.2), V(2.5, 1.2, 1.8)),
            Ball(V(11, 16.4, 19.2), 1.2));
        // The left ear reaches up to z 31, so at 30.6 the bird sits slightly in the leaves.
        bear.AddBird(V(6.6, 9.6, 30.6), 0x7FB4E4);
        return bear;
    }

    public static Model3D GiantDaisyRug()
    {
        var rug = Model3D.Rug(104529, 50, 50);
        for (var ring = 0; ring < 2; ring++)
            for (var i = 0; i < 13; i++)
            {
                // This leaves a gap in the inner ring at 3.5 * 360 / 13, about 97 degrees, where
                // the outer petals show.
                if (ring == 1 && i == 3)
                    continue;
                // The thin block cuts a flat petal out of the egg. The inner ring's block reaches
                // z .85 and the outer one's .6, so the inner petals lie visibly on top. The
                // petals' inner ends are hidden under the yellow center, which has a radius of 8.
                var petal = Both(
                    Egg(V(16.4 - ring * 3, 0, 0), V(8.4 - ring * 2, 3.9 - ring * .7, 4)),
                    Block(V(0, -8, ring * .2), V(30, 8, .6 + ring * .25), .2), .3);
                rug.Add(Cloth.Felt(ring == 0 ? 0xF9BFCCu : 0xFFF9EEu), petal.Turn(Vector3.UnitZ, (i + ring * .5) * 360 / 13).Move(25, 25, 0));
            }
        rug.Add(Cloth.Knitted(0xF6C455) with { Grain = p => .3f * Noise(p * 2.4f) }, Drum(V(25, 25, .2), 8, .8, .35));
        var bee = V(34.4, 31, .7);
        // x + y times .71 measures distance along the diagonal, so the stripes cross the bee's
        // body: .8 dark, then 1 yellow. The wings lie on either side of that diagonal.
        rug.Add(Cloth.Felt(0xF6B93E) with { Pattern = p => Rgb(((p.X + p.Y) * .71f + 40) % 1.8f < .8f ? 0x5A3B36u : 0xF9CB52u) },
            Both(Egg(bee, V(2.4, 2.4, 2)), Block(V(0, 0, .3), V(50, 50, 1), .1), .2));
        rug.Add(Cloth.Felt(0xD6EEF8), Both(
            Blend(.2, Egg(bee + V(-1.6, 2, 0), V(1.5, 1.5, 2)), Egg(bee + V(2, -1.6, 0), V(1.5, 1.5, 2))),
            Block(V(0, 0, .3), V(50, 50, .95), .1), .2));
        return rug;
    }
}
