/*
 * Builds a row of seats, a shadow screen and a projector from simple solids, in coordinates where
 * x runs along the item, y from the back to the front and z up. The public methods are the items
 * that Catalogue finds and runs. The private ones mostly build figures around their own origin,
 * which an item then places with Put; GetColorOfScreen serves as a pattern, and TurningReels is
 * passed on as a function of the position, so that the reels can move. The colors and lacquers at
 * the top are shared with FoyerFurniture.
 */
namespace Casolet.Content.Things.Cinema;

/// <summary>The seats, the screen and the projector of a small cinema.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class AuditoriumFurniture
{
    internal const uint Red = 0xC8374B, Cream = 0xFFF1D8, Night = 0x3C4A8C, Sun = 0xF8C95A;

    internal static readonly Surface RedLacquer = Surfaces.Painted(Red) with { Gloss = .9f };
    internal static readonly Surface NightLacquer = Surfaces.Painted(Night) with { Gloss = .9f };

    static readonly Surface velvet = Cloth.Velvet(Red);

    /// <summary>Three cinema seats. A dog with 3D glasses and a tub of popcorn has taken the one in the middle.</summary>
    public static Model3D VelvetRow()
    {
        // The step puts the seats at x 8.2, 22 and 35.8. Just the outer two get a place to sit,
        // because the dog occupies the middle one.
        const float wide = 44, deep = 18, step = 13.8f;
        var row = Model3D.OnFloor(105020, SubTab.Sofa, 44, 18).Sit(wide / 2 - step, 10, 10.6).Sit(wide / 2 + step, 10, 10.6);
        for (var i = -1; i < 2; i++)
        {
            // The relief of the back depends on the angle around a point at height 1. The absolute
            // cosine of 11 times this angle repeats about every 16 degrees, and the relief runs
            // from -.4 in the grooves to .3 on the ribs.
            var x = wide / 2 + i * step;
            // The ribs of the back meet at its foot, like those of a scallop.
            row.Add(velvet, Emboss(Slab(Rounded(6.2, 9.4, .7), 4.4, 1.9).Turn(Vector3.UnitX, 5).Move(x, 3.8, 16.8), .7,
                p => .7f * MathF.Sqrt(MathF.Abs(MathF.Cos(MathF.Atan2(p.X - x, p.Z - 1) * 11))) - .4f));
            row.Add(NightLacquer, Slab(Rounded(6.8, 9.9, .7), 1.8, .7).Turn(Vector3.UnitX, 5).Move(x, 1.5, 16.8));
            row.Add(Surfaces.Gold, Slab(Rounded(7, 10.1, .7), 1, .5).Turn(Vector3.UnitX, 5).Move(x, 2.4, 16.8));
            row.Add(Surfaces.Gold, Slab(Star(3.2), .8, .3).Turn(Vector3.UnitX, 5).Move(x, .7, 18));
            row.Add(velvet, Block(V(x - 5.9, 3.4, 6.4), V(x + 5.9, deep - .4, 10.8), 2))
                .Add(Surfaces.Gold, Block(V(x - 5.4, 3.4, 5.8), V(x + 5.4, deep - 1.2, 7), .5));
        }
        for (var i = 0; i < 4; i++)
        {
            var x = wide / 2 + (i - 1.5f) * step;
            row.Add(NightLacquer, Block(V(x - 1.1, 3, 1), V(x + 1.1, deep - 3, 13.4), .9), Block(V(x - 1.3, 1.4, 0), V(x + 1.3, deep - 1, 1.8), .7))
                .Add(Wood.Honey, Block(V(x - 1.5, 3, 13), V(x + 1.5, deep - 1, 15), .95));
            row.Add(Surfaces.Gold, Ball(V(x, deep - 1.2, 14), 1.1));
        }
        foreach (var x in new[] { .45f, wide - .45f })
            row.Add(Surfaces.Gold, Slab(Star(3), .7, .3).Turn(Vector3.UnitZ, 90).Move(x, 9, 7.6));
        return row.Put(MoviegoerDog(), V(wide / 2, 8.6, 10.4), 1.1);
    }

    /// <summary>A sitting dog. The origin is the middle of its seat.</summary>
    static Model3D MoviegoerDog()
    {
        var dog = Model3D.Part();
        var (coat, ears) = (Cloth.Felt(0xFFE9C8), Cloth.Felt(0xA8633F));
        dog.Add(coat, Blend(1, Egg(V(0, 0, 3.6), V(3.6, 3, 4.2)), Egg(V(-2.8, 2.8, 1.2), V(1.5, 2.2, 1.2)), Egg(V(2.8, 2.8, 1.2), V(1.5, 2.2, 1.2))));
        dog.Add(coat, Blend(.9, Egg(V(0, .8, 9.6), V(4.1, 3.6, 3.8)), Egg(V(0, 3.8, 8.2), V(2.3, 1.7, 1.6))));
        dog.Add(Surfaces.Ink, Egg(V(0, 5.4, 9), V(1, .6, .75)));
        // Paper glasses for 3D films
        dog.Add(Surfaces.Paper, Slab(Rounded(4, 1.75, .5), .7, .3).Move(0, 4.2, 11.2));
        foreach (var side in new[] { -1, 1 })
        {
            dog.Add(ears, Egg(Vector3.Zero, V(1.3, 2.2, 3.7)).Turn(Vector3.UnitY, side * -16).Move(side * 4.5, .6, 9));
            dog.Add(Surfaces.China(side < 0 ? 0xEE4B55u : 0x3FA9D8u), Slab(Rounded(1.4, 1.15, .6), .6, .25).Move(side * 1.95, 4.55, 11.2));
            dog.Add(Surfaces.Paper, Rod(V(side * 3.7, 4.1, 11.4), V(side * 4, .6, 11.2), .45));
            dog.Add(coat, Rod(V(side * 2.9, 1, 5.6), V(side * 2.3, 4.8, 3.4), 1.15, 1.1));
        }
        return dog.Put(PopcornTub(), V(0, 5.4, .2));
    }

    static Model3D PopcornTub()
    {
        var tub = Model3D.Part();
        var (red, cream) = (Rgb(Red), Rgb(Cream));
        tub.Add(Surfaces.Paper with { Pattern = p => MathF.Sin(MathF.Atan2(p.Y, p.X) * 6) > 0 ? red : cream },
            Lathe(Vector3.Zero, .3, (1.7, 0), (2.4, 4.6)));
        for (var i = 0; i < 13; i++)
        {
            // Successive pieces are 2.4 radians apart, about 137.5 degrees, so that they don't
            // line up in rows, and the square root spreads them evenly over the area. The heap is
            // highest in the middle: the first piece is at 5.6, and the last one, 1.9 away from
            // the middle, at about 4.6.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var away = MathF.Sqrt(i / 13f);
            tub.Add(Surfaces.Painted(i % 3 == 0 ? Sun : 0xFFF3CFu), Ball(V(cos * away * 2, sin * away * 2, 5.6 - away), .85));
        }
        return tub;
    }

    /// <summary>A cinema screen. A snail stands in front of a lamp, and its shadow looks like a hare.</summary>
    public static Model3D ShadowScreen()
    {
        const float wide = 38, tall = 29, middle = wide / 2;
        var screen = Model3D.OnWall(105021, SubTab.WallOrnament, 38, 6).AddLight(middle, 4, 14);
        screen.Add(Surfaces.Gold, Block(V(.4, 0, 2), V(wide - .4, 1.6, tall - 1), .8))
            .Add(Surfaces.Lampshade(0xFFF4D6, .6f) with { Emission = .25f, Pattern = GetColorOfScreen },
                Block(V(2, .8, 3), V(wide - 2, 2, tall - 2.4), .3));
        foreach (var x in new[] { 1.9, wide - 1.9 })
            screen.Add(velvet, Blend(.5, [.. Enumerable.Range(-1, 3).Select(i => Rod(V(x + i * 1.3, 2.4, 3), V(x + i * 1.3, 2.4, tall - 3), .95))]));
        for (var i = 0; i < 9; i++)
            screen.Add(velvet, Drum(Vector3.Zero, 2.3, 1.4, .6).Turn(Vector3.UnitX, -90).Move(2.6 + i * 4.1, 2.6, tall - 3.4));
        screen.Add(Surfaces.Gold, Block(V(0, 0, tall - 3.2), V(wide, 4.6, tall - .8), .8), Slab(Star(2.8), 1.2, .4).Move(middle, 4.6, tall - 1.8));
        screen.Add(NightLacquer, Block(V(0, 0, 0), V(wide, 6.2, 3.4), 1)).Add(Surfaces.Gold, Rod(V(1, 5.6, 3.2), V(wide - 1, 5.6, 3.2), .6));
        // The lamp stands left of the snail and shines to the right, so GetColorOfScreen draws the
        // hare on the right. Move these figures and the ellipses there together.
        return screen.Put(SmallSpotlight(), V(5.2, 4, 3.4), .95).Put(Snail(), V(12.6, 4.2, 3.4));
    }

    /// <summary>Returns the color of the screen: a circle of light with the soft shadow of a hare, which begins at the feet of the snail.</summary>
    static Vector3 GetColorOfScreen(Vector3 p)
    {
        var distance = 9f;
        foreach (var (x, z, halfWide, halfHigh, turn) in new (double, double, double, double, double)[]
        {
            (18, 3.2, 11, 1.2, 0), (23.4, 7.4, 5.2, 4.6, 16), (18.4, 6.6, 1.9, 1.8, 0), (26.2, 9.4, 3, 4.6, -20), (28, 13.2, 3.3, 2.7, -8),
            (28, 4.8, 1.5, 3, -12), (25.2, 17.2, 1.5, 4, 20), (28.6, 17.6, 1.5, 4, -2),
        })
        {
            var (sin, cos) = MathF.SinCos((float)(turn * Math.PI / 180));
            var off = P(p.X - x, p.Z - z);
            var (outside, steep) = (P((off.X * cos + off.Y * sin) / halfWide, (off.Y * cos - off.X * sin) / halfHigh), P(halfWide, halfHigh));
            // Estimates the distance to the ellipse, which is negative inside. For the first one,
            // 11 by 1.2, a point 2.4 above the middle gives 2 * 1 / 1.67 = 1.2, which is exact
            // there. The limit of .01 avoids dividing zero by zero in the middle.
            var next = outside.Length() * (outside.Length() - 1) / MathF.Max((outside / steep).Length(), .01f);
            // A smooth minimum, so that the parts have no seams
            var near = MathF.Max(1 - MathF.Abs(distance - next), 0);
            // Lowers the result where the two distances differ by less than 1, and by .25 at most,
            // when they are equal: .5 and .5 give .25.
            distance = MathF.Min(distance, next) - near * near / 4;
        }
        var light = Vector3.Lerp(Rgb(0xFFF6DC), Rgb(0xF2C6B4), SmoothStep(.85f, 1.1f, P((p.X - 21) / 14, (p.Z - 12) / 12.5).Length()));
        // The edge is softer further away from the feet.
        var soft = .25f + .025f * p.Z;
        // The limits are in falling order, so that the shadow is full inside, at a negative
        // distance, and gone outside. Its edge spreads about .33 to either side at height 3.4, and
        // .75 at height 20. The factor .96 leaves a little of the light in the shadow.
        return Vector3.Lerp(light, Rgb(0x6A4A90), .96f * SmoothStep(soft, -soft, distance));
    }

    /// <summary>A lamp that shines to the right.</summary>
    static Model3D SmallSpotlight()
    {
        var lamp = Model3D.Part().Add(Surfaces.Gold, Drum(Vector3.Zero, 1.7, .9, .4), BentRod(V(0, 0, .6), V(-2.2, 0, 3), V(-.4, 0, 6.4), .5, .5));
        // The housing and the glowing glass are built upright around the origin and tilted by the
        // same function, so that they stay together. An angle of 106 degrees from the vertical
        // points to the right and 16 degrees down.
        Shape Tilted(Shape shape) => shape.Turn(Vector3.UnitY, 106).Move(-.8, 0, 6.9);
        return lamp.Add(NightLacquer, Tilted(Lathe(Vector3.Zero, .4, (1.1, -.6), (1.4, .8), (2.5, 3))))
            .Add(Surfaces.Lampshade(0xFFE9A8, 1) with { Emission = .5f }, Tilted(Egg(V(0, 0, 2.8), V(2.1, 2.1, 1.1))));
    }

    /// <summary>A snail that looks to the right. The origin is below its shell.</summary>
    static Model3D Snail()
    {
        var snail = Model3D.Part();
        var (skin, teal, cream) = (Cloth.Felt(0xFFC979), Rgb(0x3FAFA6), Rgb(Cream));
        snail.Add(skin, Blend(.8, Rod(V(-5, 0, .8), V(3.6, 0, 1), .7, 1.2), Rod(V(3.6, 0, 1.4), V(4.4, 0, 3.8), 1.2, 1.6)));
        snail.Add(Surfaces.China(0x3FAFA6) with
        {
            Pattern = p =>
            {
                // The middle of the spiral has to be the middle of the shell's egg below.
                // Subtracting the angle turns rings into a spiral with windings about 1.75 apart,
                // and the limit of .55 makes the cream line narrower than the teal one.
                var (x, z) = (p.X + .6f, p.Z - 4.4f);
                return MathF.Sin(MathF.Sqrt(x * x + z * z) * 3.6f - MathF.Atan2(z, x)) > .55f ? cream : teal;
            },
        }, Egg(V(-.6, 0, 4.4), V(3.7, 1.8, 3.6)));
        foreach (var x in new[] { 3.2, 6 })
            snail.Add(skin, Rod(V(4.4, 0, 4), V(x, 0, 7.6), .5)).Add(Surfaces.Ink, Ball(V(x, .1, 8), .85));
        return snail;
    }

    /// <summary>A film projector. A hamster runs in one of its reels.</summary>
    public static Model3D BeamProjector()
    {
        const float y = 6;
        var projector = Model3D.OnFloor(105022, SubTab.Ornament, 22, 12).AddLight(21.4, y, 12.8, reach: 15);
        // The 6d makes the last tuple a pair of doubles, to which the other two convert. With a
        // plain 6, the array would have no common element type.
        foreach (var (x, front) in new[] { (4, 1.6), (4, 10.4), (16.4, 6d) })
            projector.Add(Wood.Upright(Wood.Honey), Rod(V(x, front, 1), V(10, y, 9), 1.2, 1.1)).Add(Surfaces.Gold, Ball(V(x, front, 1.3), 1.4));
        projector.Add(Surfaces.Gold, Drum(V(10, y, 7.4), 4, 1.8, .5));
        projector.Add(NightLacquer, Block(V(2.6, 1.8, 8.8), V(17.4, 10.2, 16.4), 1.5))
            .Add(Surfaces.Gold, Block(V(2.4, 1.6, 9.4), V(17.6, 10.4, 10.4), .4));
        projector.Add(RedLacquer, Lathe(Vector3.Zero, .4, (2.4, 0), (2.4, 2.4), (3.4, 4.4)).Turn(Vector3.UnitY, 90).Move(17, y, 13))
            .Add(Surfaces.Gold, Ring(Vector3.Zero, 3.1, .5).Turn(Vector3.UnitY, 90).Move(21.3, y, 13))
            .Add(Surfaces.Lampshade(0xFFE9A8, 1), Egg(V(21.2, y, 13), V(.8, 2.8, 2.8)));
        foreach (var side in new[] { 10.2, 1.8 })
            projector.Add(Surfaces.Gold, Slab(Star(2.3), .8, .3).Move(10, side, 13.4));
        return projector.Add(MovingPart.Change(TurningReels, travel: 4, (0, 0), (1.2, 1)));
    }

    /// <summary>A reel with a film, and another one in which a hamster runs.</summary>
    /// <param name="position">From 0 to 1. At 1, the reels have turned by 45 degrees, and look the same as at 0.</param>
    static Model3D TurningReels(double position)
    {
        var reels = Model3D.Part();
        var (film, wheel) = (V(17, 6, 20.8), V(6.3, 6, 22.4));
        // The order matters: the part first spins around its own axis, is then stood up, and only
        // then moved to the middle of its reel.
        Shape Turned(Shape shape, int eighth, Vector3 middle) =>
            shape.Turn(Vector3.UnitZ, (eighth + position) * 45).Turn(Vector3.UnitX, -90).Move(middle);
        reels.Add(Surfaces.Ink, Turned(Drum(V(0, 0, -1.5), 3.2, 3, .3), 0, film));
        foreach (var side in new[] { -2.4, 1.6 })
        {
            var disc = Drum(V(0, 0, side), 4.3, .8, .3);
            // The cutting drum starts 1 behind the disc and is 3 long, so that it goes all the way
            // through. Holes at steps of 45 degrees let the disc look the same after one movement.
            for (var i = 0; i < 8; i++)
                disc = Cut(disc, Drum(V(2.7, 0, side - 1), .8, 3, .1).Turn(Vector3.UnitZ, i * 45), .2);
            reels.Add(Surfaces.Gold, Turned(disc, 0, film));
        }
        var (red, cream, turn) = (Rgb(Red), Rgb(Cream), (float)position * MathF.Tau);
        // The pattern sees the position in the model and not in the turned part, so the movement
        // has to be added to the angle. At position 1 this adds one full wave, which shifts the
        // eight pairs of stripes by 45 degrees, in the same direction as the rungs.
        reels.Add(RedLacquer with { Pattern = p => MathF.Sin(MathF.Atan2(p.Z - wheel.Z, p.X - wheel.X) * 8 + turn) > 0 ? red : cream },
            Turned(Drum(V(0, 0, -3.2), 5.4, .9, .3), 0, wheel));
        foreach (var side in new[] { -2.8, 2.8 })
            reels.Add(Surfaces.Gold, Turned(Ring(V(0, 0, side), 5.4, .6), 0, wheel));
        for (var i = 0; i < 8; i++)
            reels.Add(Surfaces.Gold, Turned(Rod(V(5.4, 0, -2.8), V(5.4, 0, 2.8), .45), i, wheel));
        // The rim has a radius of 5.4 and is .6 thick to either side, so its inner edge is 4.8
        // below the middle, where the feet are. The sine lifts the hamster by .4 halfway and puts
        // it back at 0 and 1.
        return reels.Put(Hamster(), wheel + V(0, 0, .4 * Math.Sin(position * Math.PI) - 4.8), 1.15);
    }

    /// <summary>A hamster that runs to the right and looks to the front. The origin is below its feet.</summary>
    static Model3D Hamster()
    {
        var hamster = Model3D.Part();
        var (fur, cream) = (Cloth.Felt(0xD98A4E), Cloth.Felt(0xFFF4E0));
        hamster.Add(fur, Blend(.6, Egg(V(-1.2, -.2, 2.6), V(2.7, 2, 2.2)), Egg(V(1, .8, 4), V(2.6, 2, 2.3))));
        hamster.Add(cream, Egg(V(1, 2, 3.2), V(2.1, 1.3, 1.4)), Ball(V(-3.9, 0, 2.6), .7));
        hamster.Add(Surfaces.Ink, Ball(V(0, 2.7, 4.6), .5), Ball(V(2, 2.7, 4.6), .5));
        hamster.Add(Cloth.Felt(0xF28C93), Ball(V(1, 3.3, 3.8), .42), Ball(V(-.8, 1.2, 6.2), .8), Ball(V(2.8, 1.2, 6.2), .8));
        return hamster.Add(fur, Rod(V(2, 1, 1.6), V(3, 1.2, .7), .6), Rod(V(-2, .8, 1.2), V(-3, .8, .6), .6));
    }
}
