/*
 * Builds the chair, table, sign, sacks and lamp of a coffee house from rounded shapes, with y
 * growing toward the front and z upward. Each public method creates a model, adds shapes with
 * their surfaces and returns it. Drawings and folds are not separate shapes: they come from
 * functions that turn a point into a color or a height. Such functions use fixed positions, so
 * they must change together with the shape that they decorate.
 */
namespace Casolet.Content.Things.Coffee;

/// <summary>Furniture for the guests of a coffee house.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class Guests
{
    /// <summary>A bentwood chair with a heart in its back.</summary>
    public static Model3D BentwoodChair()
    {
        // The seat for the guest is over the middle of the ring and the cushion, which share x 6.5
        // and y 7.
        var chair = Model3D.OnFloor(104602, SubTab.Chair, 13, 13).Sit(6.5, 7, 9.8);
        var wood = Wood.Upright(Wood.Of(0xA0684A, 0x865238));
        const float x = 6.5f;
        chair.Add(wood, Ring(V(x, 7, 9), 5, .85), Ring(V(x, 7, 5), 3.9, .4));
        chair.Add(Cloth.Velvet(0xEC7460), Cushion(V(x, 7, 9.4), 4.9, 4.9, 1));
        // Only one half of the legs, back and heart is described here. Pieces that reach the
        // middle end exactly at x, where they meet their mirror images.
        Shape[] left =
        [
            Rod(V(2, 11.4, .5), V(3.2, 10.2, 8.8), .6, .75), Rod(V(1.8, 1.8, .5), V(2.6, 3.6, 9), .6, .75),
            BentRod(V(2.6, 3.6, 9), V(-.6, .9, 24), V(x, .9, 23.4), .75, .75),
            // Half of the heart
            BentRod(V(x, 2.2, 12.6), V(x - 4.4, 1.9, 15.6), V(x - 3.4, 1.7, 18), .65, .65),
            BentRod(V(x - 3.4, 1.7, 18), V(x - 2.2, 1.5, 20.8), V(x, 1.6, 17.8), .65, .65),
        ];
        // The mirror image lies on the other side of x 0, so it is moved back by twice the middle.
        // The foot at 2 becomes -2 and then 11.
        chair.Add(wood, left).Add(wood, [.. left.Select(static part => part.Mirror().Move(x * 2, 0, 0))]);
        // This rod carries the heart: it ends at height 12.6, at the heart's lower tip.
        chair.Add(wood, Rod(V(x, 2.6, 9), V(x, 2.2, 12.6), .65));
        return chair;
    }

    /// <summary>A round bistro table with a marble top.</summary>
    public static Model3D BistroTable()
    {
        // Two crossed rectangles approximate the round top. One square from 2 to 16 would have
        // corners 9.9 from the middle, well beyond the marble's radius of 8.6. The height of 15 is
        // where the marble ends, at 13.7 plus 1.3.
        var table = Model3D.OnFloor(104606, SubTab.Table, 18, 18).AddTopSurface(15, 2, 3, 16, 15).AddTopSurface(15, 3, 2, 15, 16).MarkAsRound();
        var centre = V(9, 9, 0);
        table.Add(Bar.Sage, Lathe(centre, .4, (5.4, 0), (5, 1.1), (1.5, 2.4), (1, 5), (1.5, 8), (1, 11), (2.6, 13.6)));
        table.Add(Surfaces.Gold, Ring(centre + V(0, 0, 8), 1.4, .45), Lathe(centre, .3, (8.9, 13.4), (8.9, 14.6)));
        // The veins follow the lines where the noise is close to .5. The color is strongest at
        // exactly .5 and has faded into the ground at a distance of .045.
        table.Add(Surfaces.China(0xFFF6EA) with
        {
            Gloss = .7f,
            Pattern = p => Vector3.Lerp(Rgb(0xFFF6EA), Rgb(0xE9D3BE), SmoothStep(.045f, 0, MathF.Abs(Noise(p * .28f) - .5f))),
        }, Drum(centre + V(0, 0, 13.7), 8.6, 1.3, .4));
        return table;
    }

    /// <summary>A chalk sign with a smiling cup.</summary>
    public static Model3D ChalkSign()
    {
        var sign = Model3D.OnFloor(104603, SubTab.Ornament, 15, 10);
        // Builds a board as if the sign stood upright, then tilts it. Over a height of 24, a tilt
        // of 7.5 degrees moves the top by about 3.1, so the front's top goes from y 8 to 4.9 and
        // the back's from .6 to 3.7, where the two sides meet. All boards of a side need the same
        // tilt to stay in one plane.
        Shape Board(Vector3 low, Vector3 high, double round, bool front) => front
            ? Block(low, high, round).Turn(Vector3.UnitX, 7.5).Move(0, 8, .2)
            : Block(low, high, round).Turn(Vector3.UnitX, -7.5).Move(0, .6, .2);
        foreach (var front in new[] { true, false })
        {
            sign.Add(Wood.Upright(Wood.Honey), Board(V(0, 0, 0), V(2, 1.3, 24), .5, front), Board(V(13, 0, 0), V(15, 1.3, 24), .5, front));
            sign.Add(Wood.Honey, Board(V(.4, 0, 2.4), V(14.6, 1.3, 4.4), .5, front), Board(V(.4, 0, 22.2), V(14.6, 1.3, 24.4), .5, front));
            // Only the front has the drawing. The panel is thinner than its frame, so it lies
            // deeper on both faces.
            sign.Add(new Surface(Rgb(0x4E7468)) { Pattern = p => front ? GetChalkDrawingColor(p.X - 7, p.Z) : Rgb(0x4E7468) },
                Board(V(1, .3, 3), V(14, .95, 23), .1, front));
        }
        return sign;
    }

    /// <summary>Returns the color of the chalk drawing at a point. It shows a cup with a face, whose steam forms a heart.</summary>
    static Vector3 GetChalkDrawingColor(float x, float z)
    {
        var (board, chalk, rose) = (Rgb(0x4E7468), Rgb(0xFFF6E4), Rgb(0xFFB3A6));
        // Half the width of the cup, which narrows downward along a curve: 3.4 at the rim, where z
        // is 12.4, and about 1.8 at the bottom, where z is 7.
        var wide = 3.4f - .09f * (12.4f - z) * (12.4f - z) * .6f;
        if (z is > 7 and < 12.4f && MathF.Abs(x) < wide)
        {
            var side = MathF.Abs(x);
            // Working with the distance to the middle gives two eyes and two cheeks from one
            // formula each. The smile is lowest at 8.6 in the middle and rises to 9.2 at its ends.
            // Eyes and smile return the board's color, as if the chalk were left out there.
            bool eye = (side - 1.3) * (side - 1.3) * 2.6 + (z - 10.4) * (z - 10.4) < .4, smile = side < 1 && MathF.Abs(z - 8.6f - x * x * .6f) < .27f;
            return eye || smile ? board : (side - 2.3) * (side - 2.3) + (z - 9.1) * (z - 9.1) < .22 ? rose : chalk;
        }
        // The handle is a full ring around x 3.5, partly inside the cup. It must be tested after
        // the cup, or its line would cross the cheek. The second condition draws the saucer.
        if (MathF.Abs(new Vector2(x - 3.5f, z - 10).Length() - 1.3f) < .34f || MathF.Abs(x) < 4.2f && z is > 5.9f and < 6.6f)
            return chalk;
        if (z is > 13.2f and < 15.4f && MathF.Abs(MathF.Abs(x) - .8f - .3f * MathF.Sin(z * 2.6f)) < .22f)
            return chalk;
        // A known heart curve: points with a negative result are inside. At the middle, u and v
        // are 0 and the result is -1, so the color is rose.
        float u = x / 1.9f, v = (z - 18) / 1.9f, heart = u * u + v * v - 1;
        return heart * heart * heart - u * u * v * v * v < 0 ? rose : board;
    }

    public static Model3D BeanSacks()
    {
        var sacks = Model3D.OnFloor(104604, SubTab.Ornament, 19, 14);
        // The stamp is the middle of the printed cup, and its x and y are also the axis around
        // which the weave runs. They must therefore match the axis of the sack.
        Surface Sacking(Vector3 stamp) => new(Rgb(0xE2BE8A))
        {
            Fuzz = .35f,
            Grain = p => .05f * Noise(p * 5) + .2f * Noise(p * .8f),
            Pattern = p =>
            {
                float x = p.X - stamp.X, z = p.Z - stamp.Z;
                // The print ignores y, so its shape does not bend with the cloth. The bowl is the
                // lower part of an ellipse, cut off at .6, and the handle is a ring beside it.
                var cup = z < .6f && new Vector2(x / 1.9f, (z - .6f) / 2.4f).Length() < 1
                    || MathF.Abs(new Vector2(x - 2, z + .2f).Length() - .8f) < .25f;
                var steam = z is > 1.2f and < 2.8f && MathF.Abs(MathF.Abs(x + .25f * MathF.Sin(z * 4)) - .7f) < .22f;
                return Rgb(cup || steam ? 0xB5694Au
                    : MathF.Sin(p.Z * 7) * MathF.Sin(MathF.Atan2(p.Y - stamp.Y, p.X - stamp.X) * 40) > .3f ? 0xDDB47Eu
                    : 0xE9C896u);
            },
        };
        // Keeps only what is above the floor. The eggs of both sacks reach below 0, the tall one
        // to -1.2, and the cut gives them a flat base.
        Shape Standing(Shape sack) => Both(sack, Block(V(-3, -3, 0), V(30, 30, 40), .6), .9);
        // The tall sack is tied at the top. The other one is open.
        var tall = Sacking(V(13, 5.4, 6));
        // Eight folds run around the sack. They start at height 7 and reach full depth at 12, so
        // the belly stays smooth and the neck looks gathered.
        sacks.Add(tall, Emboss(
            Standing(Blend(2.4,
                Egg(V(13, 5.4, 4.4), V(5.6, 5.4, 5.6)),
                Egg(V(13, 5.4, 9), V(4, 3.8, 4.4)))), .3,
            p => .2f * MathF.Sin(MathF.Atan2(p.Y - 5.4f, p.X - 13) * 8) * SmoothStep(7, 12, p.Z)));
        // The cloth above the knot spreads like a fan.
        const float fold = .14f;
        // Thirteen points from -6 to 6 form an arc of about 48 degrees to each side. Odd points
        // lie further out, which makes the edge scalloped. The remainder is only compared with 0,
        // so negative numbers work too.
        var edge = Enumerable.Range(-6, 13).Select(i => P(Math.Sin(i * fold), Math.Cos(i * fold)) * (i % 2 == 0 ? 6.2f : 6.7f));
        // The cosine changes its sign from one point of the edge to the next, so the folds match
        // the scallops. It must be applied before the move, as it measures from the fan's own
        // foot.
        sacks.Add(tall, Emboss(Slab(new([P(-1.4, 0), .. edge, P(1.4, 0)]), 1.3, .5), .35,
            p => .3f * MathF.Cos(MathF.Atan2(p.X, p.Z + .5f) / fold * MathF.PI)).Move(13, 5.4, 12.6));
        sacks.Add(Surfaces.Painted(0xEC7460), Ring(V(13, 5.4, 13.6), 1.9, .6));
        var open = V(5.6, 8.2, 0);
        sacks.Add(Sacking(V(5.6, 8.2, 4)),
            Standing(Blend(1.5, Egg(open + V(0, 0, 3.6), V(5.5, 5.5, 5)), Drum(open, 4.5, 7.6, 1))),
            Emboss(Ring(open + V(0, 0, 7.9), 4.3, 1.15), .2, p => .16f * MathF.Sin(MathF.Atan2(p.Y - 8.2f, p.X - 5.6f) * 11)));
        // This mound fills the sack below the loose beans, so that no hole shows between them.
        sacks.Add(Bar.CoffeeBean, Egg(open + V(0, 0, 7.8), V(4, 4, 1.5)));
        for (var i = 0; i < 44; i++)
        {
            // Steps of 2.4 radians are close to the golden angle, and the square root gives each
            // bean an equal share of the area. Together they spread the beans evenly, without
            // rows. The height falls by up to 1.1 toward the rim, to follow the mound.
            float turn = i * 2.4f, away = MathF.Sqrt(i / 44f);
            sacks.Add(i % 3 == 0 ? Bar.CoffeeBean with { Color = Rgb(0xA1664A) } : Bar.CoffeeBean,
                Egg(Vector3.Zero, V(.95, .66, .55)).Turn(Vector3.UnitY, 40 * HashNoise(i, 3) - 20).Turn(Vector3.UnitZ, i * 77)
                    .Move(open.X + MathF.Cos(turn) * away * 3.7f, open.Y + MathF.Sin(turn) * away * 3.7f,
                        9.4f - 1.1f * away * away + .3f * HashNoise(i, 9)));
        }
        // The second rod hollows out the first, which leaves a scoop.
        sacks.Add(Surfaces.Gold, Cut(Rod(V(6.4, 9.4, 9.8), V(8, 8.2, 11), 1.4), Rod(V(6, 10, 11), V(7.8, 8.6, 12.4), 1.4), .2))
            .Add(Wood.Honey, Rod(V(8.4, 7.8, 11.4), V(10.4, 6.4, 13.2), .5, .65));
        return sacks;
    }

    /// <summary>A lamp in the shape of a cup of coffee. Its steam becomes a heart, which is the bulb.</summary>
    public static Model3D CupLamp()
    {
        const float x = 5.4f;
        var middle = V(x, 5.4, 0);
        var lamp = Model3D.OnWall(104605, SubTab.Lamp, 12, 11).AddLight(x, 6, 2.4, shade: LampshadeType.Sconce);
        lamp.Add(Wood.Honey, Block(V(x - 2, 0, .1), V(x + 2, 6, 1.4), .5));
        lamp.Add(Surfaces.China(0x86C7B5), Lathe(middle + V(0, 0, 1), .3, (2, 0), (5.2, .9), (5.2, 1.7), (2, 1.3)));
        lamp.Add(Surfaces.China(0xFFF3DF),
            Cut(Lathe(middle + V(0, 0, 2), .4, (2, 0), (3.2, 1.2), (3.9, 3.6), (4.1, 6)), Drum(middle + V(0, 0, 6), 3.5, 9, .3), .3),
            Ring(Vector3.Zero, 1.6, .7).Turn(Vector3.UnitY, 90).Move(middle + V(0, 3.6, 5)));
        // The coffee's radius of 3.6 is .1 more than that of the hollow, and it starts below the
        // hollow's floor at 6, so no gap shows. It ends at 7.2, below the rim at 8.
        lamp.Add(Surfaces.China(0x8A5238), Drum(middle + V(0, 0, 5.4), 3.6, 1.8, .2));
        // The bulge is 1 in the middle and fades to 0 at a distance of about 4.5. It is measured
        // from the heart's own middle, so it has to come before the move.
        var heart = Emboss(Slab(Heart(4.1), 2.4, 1.1), 1, p => MathF.Max(1 - p.LengthSquared() / 20, 0)).Move(middle + V(0, 0, 14.2));
        var (steam, pink) = (Rgb(0xFFF6E6), Rgb(0xF4707C));
        // Steam and heart are one blended shape, so the color depends on the height alone: cream
        // up to 8, pink from 11.4. The two bent rods share a point at height 9, and the first
        // starts inside the coffee.
        lamp.Add(Surfaces.Lampshade(0xF4707C, .5f) with { Pattern = p => Vector3.Lerp(steam, pink, SmoothStep(8, 11.4f, p.Z)) }, Blend(.8, heart,
            BentRod(middle + V(-.4, 0, 6.8), middle + V(2.6, 0, 7.8), middle + V(0, 0, 9), .4, .6),
            BentRod(middle + V(0, 0, 9), middle + V(-1.8, 0, 9.8), middle + V(0, 0, 11.2), .6, 1)));
        return lamp;
    }
}
