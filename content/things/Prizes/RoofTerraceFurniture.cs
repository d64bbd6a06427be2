/*
 * Builds six things for a roof terrace: a hammock, a lantern tree, a pizza oven, a bird bath, a
 * fish kite and a bathtub. Most are a single floor model filled with surfaces and shapes, while
 * the kite is first built as a loose part and then lifted onto a wall model. Patterns color a
 * surface by the position of each point, so their fixed centers must match the shapes they cover.
 * The bird bath and the tub also have moving parts; BathingBird makes the bath's splashing bird
 * anew for a given time. The methods share just the color constants.
 */
namespace Casolet.Content.Things.Prizes;

[ObtainedBy(WayToObtain.Level)]
public static class RoofTerraceFurniture
{
    const uint Cream = 0xFFF3DC, Coral = 0xF2907E, Teal = 0x5DB8AC, Sun = 0xF6C75E, Sky = 0x8FB8E8, Lilac = 0xC4B0EC;

    public static Model3D StripedHammock()
    {
        // These have to be constants, because the static lambda that shapes the cloth can't
        // capture local variables.
        const float wide = 46, middle = wide / 2, y = 9;
        var hammock = Model3D.OnFloor(104460, SubTab.Sofa, 46, 18).Sit(middle, 10, 8.6);
        // Each side mirrors the other about x 23. The posts end at x 2 and 44, and the spreader
        // bars are at 7.6 and 38.4.
        foreach (var side in new[] { -1, 1 })
        {
            var x = middle + side * 21;
            hammock.Add(Wood.Honey,
                BentRod(V(middle, y, 1.4), V(middle + side * 18, y, 1), V(x, y, 21), 1.5, 1.1),
                Rod(V(middle + side * 11, 1.4, 1), V(middle + side * 11, 16.6, 1), 1.1));
            hammock.Add(Surfaces.Gold, Ball(V(x, y, 21.6), 1.4), Ring(Vector3.Zero, .9, .35).Turn(Vector3.UnitY, 90).Move(x - side * 1.4, y, 19.6));
            // The ropes fan out from the post to y 2.8, 5.9, 9, 12.1 and 15.2 on the spreader bar.
            // The third one runs straight along the middle.
            for (var i = 0; i < 5; i++)
                hammock.Add(Cloth.Felt(Cream), Rod(V(x - side * 1.6, y, 19.4), V(middle + side * 15.4, 2.8 + i * 3.1, 14.4), .3));
            hammock.Add(Wood.Pale, Rod(V(middle + side * 15.4, 1.4, 14.4), V(middle + side * 15.4, 16.6, 14.4), .7));
        }
        uint[] stripes = [Coral, Cream, Sun, Cream, Teal, Cream];
        // The cloth is a shape given by its own distance function, with a box that must enclose
        // it. Its y runs from about 2 to 16, so the stripe number goes from 0 to 7 and the
        // remainder wraps it to a valid index.
        hammock.Add(Cloth.Felt(Coral) with { Pattern = p => Rgb(stripes[(int)MathF.Floor(p.Y / 2.1f) % 6]) }, new Shape(static p =>
        {
            // The cloth hangs at z 6.4 in the middle and rises to 14.4 at both ends, the height of
            // the spreader bars. Its long edges are 1.6 higher halfway along. The factor 1 - x * x
            // takes that away towards the ends, where the cloth must be straight to meet the bars.
            float x = (p.X - middle) / 15.4f, across = (p.Y - y) / 7, hang = 6.4f + 8 * x * x + 1.6f * across * across * (1 - x * x);
            // Negative means inside: within .6 above or below the hanging surface and within both
            // edges. The height difference is more than the true distance where the cloth slopes,
            // so it is halved. The edge distances were divided by 15.4 and 7, and a factor of 6
            // keeps them below the true distance as well.
            return MathF.Max((MathF.Abs(p.Z - hang) - .6f) * .5f, MathF.Max(MathF.Abs(x) - 1, MathF.Abs(across) - 1) * 6);
        }, V(middle - 15.6, 1.8, 5.4), V(middle + 15.6, 16.2, 16.6)));
        hammock.Add(Cloth.Dotted(Sky, Cream, Vector3.UnitX, Vector3.UnitY, 2.6, .6),
            Cushion(V(middle - 8.6, y, 10.4), 3.4, 4.6, 1.7).Turn(Vector3.UnitY, 0));
        hammock.Add(Surfaces.Painted(Lilac), Block(V(-2.6, -1.9, 0), V(2.6, 1.9, .5), .2).Turn(Vector3.UnitZ, 24).Move(middle + 6.4, 11, 8.4))
            .Add(Surfaces.Paper, Block(V(-2.3, -1.7, .4), V(2.3, 1.7, 1), .3).Turn(Vector3.UnitZ, 24).Move(middle + 6.4, 11, 8.4));
        return hammock;
    }

    public static Model3D LanternTree()
    {
        var tree = Model3D.OnFloor(104461, SubTab.Lamp, 18, 18).AddLight(9, 9, 27, reach: 34);
        var foot = V(9, 9, 0);
        tree.Add(Surfaces.China(Sky), Leaves.Pot(foot, 4.4f, 6, 8.4f)).Add(Surfaces.Soil, Drum(foot + V(0, 0, 7), 5, 1, .3));
        tree.Add(Wood.Upright(Wood.Walnut),
            BentRod(V(9, 9, 7), V(7.4, 9.6, 16), V(9.6, 9, 24), 1.3, .8),
            BentRod(V(8.4, 9.3, 16), V(12, 10, 19), V(13, 10, 23), .7, .5));
        tree.AddFoliage([V(9, 9, 29), V(4.8, 8, 26.6), V(13.4, 9.6, 26.8), V(8.6, 13, 26), V(9.4, 4.8, 26.4), V(6.6, 10.6, 31.6), V(11.6, 7.8, 31.8)],
            3.6f, 0x6DB67C, 0xFFF3DC, 4);
        (float X, float Y, float Z, uint Color)[] lanterns =
        [
            (2.6f, 12.4f, 20, 0xFFB07A),
            (9.4f, 16.4f, 18.6f, 0xFFDB7A),
            (15.6f, 12.6f, 20.2f, 0xF7A0B4),
            (15.4f, 5, 21, 0xFFDB7A),
            (3, 4.6f, 21, 0xF7A0B4)
        ];
        // Each lantern is built around its center. Gold caps close the egg above and below, the
        // upper rod leads into the leaves and the lower one is a tassel.
        foreach (var (x, y, z, color) in lanterns)
        {
            tree.Add(Surfaces.Lampshade(color, .95f) with { Emission = .3f, Grain = p => .12f * MathF.Sin(p.Z * 5) },
                Egg(V(x, y, z), V(2.1, 2.1, 2.4)));
            tree.Add(Surfaces.Gold,
                Drum(V(x, y, z + 2), .9, .6, .2),
                Drum(V(x, y, z - 2.6), .9, .6, .2),
                Rod(V(x, y, z + 2.4), V(x, y, z + 5.4), .22),
                Rod(V(x, y, z - 2.6), V(x, y, z - 4.2), .3, .15));
        }
        return tree;
    }

    public static Model3D PizzaOven()
    {
        var oven = Model3D.OnFloor(104462, SubTab.Kitchen, 26, 20).AddLight(13, 17, 15.4, 0xFFB870, 26, style: LightStyle.Fire)
            .AddEffect("Steam", 13, 6, 31, size: 1.4);
        var bricks = SurfacePatterns.Bricks(0xF2A27C, 0xDE8460, 0xFFE9D2, 5, 2.6f);
        // On a wall that faces the front y is constant, and on a side wall x is. Their sum
        // therefore works as the sideways position on both, and one brick pattern serves them all.
        var wall = new Surface(Rgb(0xE9946F)) { Pattern = p => bricks(p.X + p.Y, p.Z) };
        // The place for the wood is a block with a round arch above it. It starts at y 10 and
        // passes the front at y 17.6, so it is open just there.
        oven.Add(wall, Cut(
            Block(V(1, 1.4, 0), V(25, 17.6, 10.4), .6),
            Blend(.4, Block(V(7, 10, -2), V(19, 30, 4), .4), Rod(V(13, 10, 4), V(13, 30, 4), 5.4)), .4));
        // Three logs lie at x 9.8, 13 and 16.2. The last two lie above the gaps, at 11.4 and 14.6.
        // The pale disc is the cut end, so its x and z must repeat the log's.
        for (var i = 0; i < 5; i++)
            oven
                .Add(Wood.Walnut, Drum(Vector3.Zero, 1.5, 6, .3).Turn(Vector3.UnitX, -90)
                    .Move(i < 3 ? 9.8 + i * 3.2 : 11.4 + (i - 3) * 3.2, 10.4, i < 3 ? 1.6 : 4.2))
                .Add(Wood.Pale, Drum(Vector3.Zero, 1.2, .3, .1).Turn(Vector3.UnitX, -90)
                    .Move(i < 3 ? 9.8 + i * 3.2 : 11.4 + (i - 3) * 3.2, 16.3, i < 3 ? 1.6 : 4.2));
        oven.Add(Surfaces.Painted(Cream), Block(V(.2, .6, 10), V(25.8, 19.6, 12), .7));
        // The mouth serves twice: it is cut from the dome, and the dome's pattern measures the
        // distance to it.
        var mouth = Blend(.5, Block(V(8.4, 10, 12.4), V(17.6, 30, 15), .4), Rod(V(13, 10, 15), V(13, 30, 15), 4.6));
        var plaster = new Surface(Rgb(0xFFEFD6)) { Grain = static p => .12f * Noise(p * 1.6f) };
        var dome = Cut(Egg(V(13, 10, 12), V(11, 7.8, 12)), Block(V(-5, -5, 0), V(40, 40, 11.8), .1), .1);
        // The tests run in order. Points within .35 of the mouth get the dark color, which covers
        // the inside of the opening and its edge. Lower points get bricks, laid around the dome by
        // angle. The rest keep the plaster's own color.
        oven.Add(plaster with
        {
            Pattern = p => mouth.Distance(p) < .35f ? Rgb(0x9A5040)
                : p.Z < 14.6f ? bricks(MathF.Atan2(p.Y - 10, p.X - 13) * 10, p.Z - 12)
                : plaster.At(p),
        }, Cut(dome, mouth, .4));
        // Nine stones go from the right end of the arch over the top to the left, around the
        // mouth's center at x 13, z 15. A step of pi / 8 is 22.5 degrees, the same step as in the
        // turn, so the stones point away from the center.
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 8);
            oven.Add(Surfaces.Terracotta,
                Block(V(-1.2, -1, -1), V(1.2, 1.6, 1), .4).Turn(Vector3.UnitY, 90 - i * 22.5).Move(13 + cos * 5.4, 16, 15 + sin * 5.4));
        }
        oven.Add(new Surface(Rgb(0x8A4438)) { Emission = .1f }, Block(V(7, 6.6, 12), V(19, 8.4, 21), .4));
        oven.Add(Flames.Create(V(13, 12.8, 12), .66));
        oven.Add(wall, Block(V(10.2, 1.8, 12), V(15.8, 7, 30), .4));
        oven.Add(Surfaces.Painted(Cream), Cut(Block(V(9.4, 1, 29.2), V(16.6, 7.8, 31), .4), Block(V(11.2, 2.8, 29.8), V(14.8, 6, 33), .2), .2));
        // A finished pizza lies in front of the oven.
        oven.Add(Wood.Honey, Drum(V(20.6, 15.6, 12), 3.5, .6, .2))
            .Add(new Surface(Rgb(0xF0B566)), Ring(V(20.6, 15.6, 13), 2.6, .55))
            .Add(Surfaces.Painted(0xF6D27A), Drum(V(20.6, 15.6, 12.5), 2.6, .5, .1));
        // The toppings are placed relative to the pizza's center. They start at z 12.9, just under
        // the cheese's top at 13, so they look pressed in.
        foreach (var (x, y, color) in new[]
        {
            (-1.1, .6, 0xE0614Fu), (.9, 1.0, 0xE0614Fu), (.2, -1.2, 0xE0614Fu), (-.4, 1.7, 0x5FA86Au), (1.5, -.5, 0x5FA86Au),
        })
            oven.Add(Surfaces.Painted(color), Drum(V(20.6 + x, 15.6 + y, 12.9), .6, .3, .1));
        return oven;
    }

    public static Model3D BirdBath()
    {
        var bath = Model3D.OnFloor(104463, SubTab.Ornament, 16, 16);
        var foot = V(8, 8, 0);
        var stone = Surfaces.China(0xEFE3F4) with { Gloss = .5f };
        // The bowl is hollowed by an egg whose lowest point is at z 13.2. The water starts at 13.6
        // and ends at 14.4, below the rim at 15.4.
        bath.Add(stone,
            Lathe(foot, .5, (5, 0), (4.6, 1.6), (2, 3), (1.7, 10), (2.6, 11.6)),
            Cut(Lathe(foot + V(0, 0, 11), .5, (2.4, 0), (6.6, 2), (7.6, 4.4)), Egg(foot + V(0, 0, 16), V(6.9, 6.9, 2.8)), .3));
        bath.Add(Surfaces.Painted(Lilac), Ring(foot + V(0, 0, 2), 4.3, .5), Ring(foot + V(0, 0, 10.8), 2.1, .5));
        // The pale ripples are centered on x 6.4, y 8, where the bathing bird sits, with radii .9,
        // 2.7, 4.5 and so on. Move them together with the bird.
        bath.Add(new Surface(Rgb(0x9FDCF0))
        {
            Gloss = 2,
            Roughness = .06f,
            Emission = .12f,
            Pattern = static p => Rgb(MathF.Abs(new Vector2(p.X - 6.4f, p.Y - 8).Length() % 1.8f - .9f) < .14f ? 0xE6F8FCu : 0x9FDCF0u),
        }, Drum(foot + V(0, 0, 13.6), 6.4, .8, .1));
        bath.AddBird(V(12.4, 4.6, 15.2), Coral);
        bath.Add(Surfaces.Painted(Sun), Egg(V(9.6, 11, 15.4), V(1.3, 1.1, 1)), Ball(V(10.4, 11.2, 16.6), .85))
            .Add(Surfaces.Painted(0xF2804E), Egg(V(11.3, 11.4, 16.5), V(.55, .4, .25)));
        // Time runs from 0 to 1 and then rests at 1. At both ends the bird is up and the drops are
        // below the water, so the repeat isn't visible.
        bath.Add(MovingPart.Change(BathingBird, travel: 5, (0, 0), (2.1, 1), (7.5, 1)));
        return bath;
    }

    /// <summary>Creates a bird that ducks into the water three times. Drops jump up around it and fall back.</summary>
    static Model3D BathingBird(double time)
    {
        var bird = Model3D.Part();
        // The squared sine has three humps between time 0 and 1. The bird is lowest, by .7, at
        // times 1/6, 1/2 and 5/6.
        bird.AddBird(V(6.4, 8, 14 - .7 * Math.Pow(Math.Sin(time * 3 * Math.PI), 2)), 0x7FB4E4);
        // Whole-number division puts the drops in three groups, which start one after another. Age
        // goes from 0 to 1 during a flight, and age * (1 - age) gives the arc. Drop 4 at time .5
        // has age (1.5 - 1 - .2) / .8 = .375, so it is about 2.6 above its start.
        for (var i = 0; i < 9; i++)
        {
            // Three drops fly at a time. The others are below the surface.
            var age = Math.Clamp(time * 3 - i / 3 - .2, 0, .8) / .8;
            // Steps of 2.4 radians, about 137.5 degrees, spread the drops around the bird without
            // two in the same direction.
            var (sin, cos) = Math.SinCos(i * 2.4);
            bird.Add(new Surface(Rgb(0xBFE9FA)) { Gloss = 2, Roughness = .05f, Emission = .2f },
                Ball(V(6.4 + cos * (2 + age), 8 + sin * (2 + age), 13.6 + (9 + i % 3 * 2) * age * (1 - age)), .35 + i % 3 * .08));
        }
        return bird;
    }

    public static Model3D FishKite()
    {
        var kite = Model3D.Part();
        uint[] scales = [Teal, Sky, Lilac];
        var (cream, coral) = (Rgb(Cream), Rgb(Coral));
        // The outline is an ellipse that is made taller towards the head, at low x, and slimmer
        // towards the tail. At a cosine of -.5 it is about 6 high, and at .5 about 4.7.
        var body = Curve(static a =>
        {
            var (sin, cos) = MathF.SinCos(a);
            return new(cos * 11, sin * 6.2f * (1 - .25f * cos));
        });
        // The pattern measures from x 13, z 10, the point to which the body is moved below. Left
        // of -5.4 is the plain head, and the rest has scales.
        kite.Add(Cloth.Felt(Teal) with
        {
            Fuzz = .2f,
            Pattern = p =>
            {
                float x = p.X - 13, z = p.Z - 10;
                if (x < -5.4f)
                    return coral;
                // The 20 keeps the column positive, so that its remainder is a valid color index.
                // At x -5.4, the first scale, it is 17.
                var column = (int)MathF.Floor(x / 2.6f + 20);
                // Even columns are shifted by half a scale, so that the scales overlap like tiles.
                // Off is the distance from a point near the middle of the scale, and a narrow band
                // of it is drawn as a cream edge.
                float row = z / 3 + (column % 2 == 0 ? .5f : 0),
                    off = new Vector2(x / 2.6f + 20 - column - .1f, row - MathF.Floor(row) - .5f).Length();
                return off is > .52f and < .66f ? cream : Rgb(scales[column % 3]);
            },
        }, Slab(body, 1.6, .6).Move(13, 1.2, 10));
        foreach (var side in new[] { -1, 1 })
            kite.Add(Cloth.Felt(Sun), Slab(new(P(0, 0), P(9, side * 7.4), P(6.4, side * .6)), 1.2, .5).Move(22.6, 1.2, 10));
        kite.Add(Cloth.Felt(Coral), Slab(new(P(-4, 0), P(3, 5.2), P(5, 0)), 1, .4).Move(12.6, 1.2, 15.2));
        kite.Add(Surfaces.Paper, Drum(Vector3.Zero, 1.9, .8, .3).Turn(Vector3.UnitX, -90).Move(5.6, 1.8, 11.6))
            .Add(Surfaces.Ink,
                Drum(Vector3.Zero, 1, .6, .25).Turn(Vector3.UnitX, -90).Move(5.3, 2.4, 11.6),
                BentRod(V(2.6, 2.2, 8.6), V(4.2, 2.3, 7.4), V(6, 2.2, 8), .25, .25));
        // The kite's tail has bows.
        kite.Add(Cloth.Felt(Cream),
            BentRod(V(10, 1.4, 4.4), V(14, 1.4, -4), V(21, 1.4, -3), .3, .3),
            BentRod(V(21, 1.4, -3), V(26, 1.4, -2), V(28, 1.4, -9), .3, .3));
        // The bows are placed by hand along the two rods of the tail, so they have to follow if
        // those rods change.
        foreach (var (x, z, color) in new[] { (13.0, -.6, Coral), (19.4, -3.2, Sun), (25.6, -4, Lilac), (28, -8.8, Teal) })
            kite.Add(Cloth.Felt(color), Egg(V(x - 1.3, 1.6, z), V(1.3, .6, .9)), Egg(V(x + 1.3, 1.6, z), V(1.3, .6, .9)), Ball(V(x, 1.7, z), .6));
        // The kite's tail hangs below it. Move the kite up, so that the lower edge of the whole item is at 0.
        return Model3D.OnWall(104464, SubTab.WallOrnament, 34, 3).Put(kite, V(0, 0, 10));
    }

    /// <summary>A bathtub whose water reflects the moon and the stars.</summary>
    public static Model3D MoonTub()
    {
        var tub = Model3D.OnFloor(104465, SubTab.Bath, 30, 30).Sit(15, 13, 10.4).AddEffect("Mist", 15, 15, 12);
        var middle = V(15, 15, 0);
        // The tub's wall is grooved by angle, in strips of a quarter radian. Abs is needed because
        // negative angles give negative remainders. The inner drum starts at z 2 and passes the
        // rim, which leaves a floor and an open top.
        tub.Add(Wood.Upright(Wood.Honey) with
        {
            Grain = static p => -.25f * SmoothStep(.4f, .5f, MathF.Abs(MathF.Atan2(p.Y - 15, p.X - 15) * 4 % 1) % 1),
        }, Cut(Lathe(middle, .6, (13, 0), (14, 15)), Drum(middle + V(0, 0, 2), 12.2, 20, .3), .5));
        // The tub widens upwards, so the upper hoop is wider too: about 13.4 at z 2.8 and 13.9 at
        // z 11.4.
        foreach (var z in new[] { 2.8, 11.4 })
            tub.Add(Surfaces.Gold, Ring(middle + V(0, 0, z), 13.2 + z * .06, .65));
        tub.Add(Wood.Pale, Ring(middle + V(0, 0, 15), 13.1, 1.1));
        tub.Add(new Surface(Rgb(0x6F8FE0))
        {
            Gloss = 2,
            Roughness = .06f,
            Emission = .15f,
            Pattern = static p =>
            {
                // The moon is a disc around x 11, y 9 without a smaller disc shifted down and to
                // the left, which leaves a crescent.
                float x = p.X - 11, y = p.Y - 9, away = new Vector2(x, y).Length();
                if (away < 3.4f && new Vector2(x + 1.4f, y + 1).Length() > 2.7f)
                    return Rgb(0xFFF2C4);
                // Stars are drawn at the centers of squares of 2.6, in those whose hash is above
                // .8. The moon is tested first, so it covers them.
                int u = (int)MathF.Floor(p.X / 2.6f), v = (int)MathF.Floor(p.Y / 2.6f);
                return HashNoise(u, v, 7) > .8f && new Vector2(p.X - (u + .5f) * 2.6f, p.Y - (v + .5f) * 2.6f).Length() < .36f
                    ? Rgb(0xFFFBE6)
                    : Rgb(0x6F8FE0);
            }
        }, Drum(middle + V(0, 0, 10.6), 12.3, .8, .1));
        // The bathtub has steps, a towel and a rubber duck.
        tub.Add(Wood.Pale, Block(V(22, 25.6, 0), V(29.6, 29.8, 4.4), .5));
        // The towel is a shell that follows the tub's wall one unit further out, with a thicker
        // copy of the rim, kept just inside a block. It has to change with the tub's outline.
        tub.Add(Cloth.Striped(Cream, Coral, Vector3.UnitY, 2.4), Both(
            Blend(.4, Lathe(middle, .3, (14, 0), (15, 15)), Ring(middle + V(0, 0, 15), 13.1, 1.5)), Block(V(0, 11.4, 7), V(3.4, 18.6, 17), .3), .4));
        var duck = Model3D.Part()
            .Add(Surfaces.Painted(Sun), Egg(V(9, 21, 12.6), V(2.2, 1.7, 1.5)), Ball(V(10.2, 21.6, 14.6), 1.35))
            .Add(Surfaces.Painted(0xF2804E), Egg(V(11.6, 22.3, 14.3), V(.8, .6, .35)))
            .Add(Surfaces.Ink, Ball(V(10.5, 22.8, 15), .25), Ball(V(11.4, 21.3, 15), .25));
        // The duck rocks about a line just below the water's surface. The line points the way the
        // duck faces, so the duck rolls from side to side.
        return tub.Add(MovingPart.Turn(duck, V(9, 21, 11), V(1, .5, 0), 7, MovingPart.Settle(seconds: 1.8, swings: 3, restSeconds: 7)));
    }
}
