/*
 * Builds furniture out of velvet, gold and motifs of the night sky. Starry and Crescent supply the
 * cloth and the moon shape, and FortuneCard makes a small model that the table takes in three
 * times. Patterns are functions of a point in space, so their constants have to match the shapes
 * they lie on, such as the radius of a tablecloth. The sofa's moon and night sky are outlines
 * whose points run once around the shape.
 */
namespace Casolet.Content.Things.Divination;

/// <summary>Furniture for a fortune teller's tent, in violet velvet and gold.</summary>
[ObtainedBy(WayToObtain.Pack)]
public static class FortuneTellerFurniture
{
    internal const uint Violet = 0x8B6CC9, Midnight = 0x5C5FB5, Rose = 0xE98DB4, Moonlight = 0xFBDD8C;

    /// <summary>Creates velvet with golden stars.</summary>
    /// <param name="unfold">Maps a point of the surface to a point of the flat pattern.</param>
    internal static Surface Starry(uint ground, Func<Vector3, Vector2> unfold, float step = 5, float star = .95f)
    {
        var print = SurfacePatterns.Stars(SurfacePatterns.Plain(ground), 0xFBD978, step, star);
        return Cloth.Velvet(ground) with { Pattern = p => unfold(p) is var flat ? print(flat.X, flat.Y) : default };
    }

    /// <summary>Creates a crescent moon that is open on the right. It faces the front, and its center is at the origin.</summary>
    internal static Shape Crescent(double radius, double thick)
    {
        Shape Disc(double r, double deep) => Drum(V(0, 0, -deep / 2), r, deep, Math.Min(thick * .35, r * .3)).Turn(Vector3.UnitX, -90);
        // The disc that is cut out has .8 of the radius and is moved to the right and slightly up,
        // which leaves the crescent thickest at the lower left. It is four times as thick, so that
        // it cuts right through.
        return Cut(Disc(radius, thick), Disc(radius * .8, thick * 4).Move(radius * .46, 0, radius * .16), thick * .3);
    }

    public static Model3D CrystalTable()
    {
        var table = Model3D.OnFloor(104640, SubTab.Table, 21, 21).AddLight(10.5, 9.4, 21.6, 0xF6C6FF, 24, style: LightStyle.Stars).MarkAsRound()
            .AddEffect("Twinkle", 10.5, 9, 21.4, size: .8);
        var centre = V(10.5, 10.5, 0);
        float Around(Vector3 p) => MathF.Atan2(p.Y - 10.5f, p.X - 10.5f);
        // An angle times 9.55 is a length along the cloth. Once around is 2 * pi * 9.55 = 60, ten
        // steps of 6, so the stars meet without a break. The folds close because 13 is a whole
        // number, and they fade out toward the table top.
        table.Add(Starry(Violet, p => new(Around(p) * 9.55f, p.Z), 6, 1.15f),
            Emboss(Lathe(centre, .6, (10, .3), (9.2, 4), (8.8, 13), (8.6, 14.8)), .5,
                p => .42f * MathF.Sin(Around(p) * 13) * SmoothStep(14, 6, p.Z)));
        table.Add(Surfaces.Gold, Ring(centre + V(0, 0, .6), 9.9, .45));
        // The upper tablecloth has a scalloped edge with pompoms.
        var over = Lathe(centre, .4, (9.5, 10), (9.3, 15.2));
        // The second shape keeps what is above a wavy edge between 10.1 and 11.6. The edge has ten
        // lowest points, at multiples of 36 degrees, and the loop below hangs a pompom at each.
        table.Add(Cloth.Velvet(Rose),
            Both(over, new Shape(p => (11.6f - 1.5f * MathF.Abs(MathF.Cos(Around(p) * 5)) - p.Z) * .6f, V(0, 0, 8), V(21, 21, 17)), .3));
        for (var i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10);
            table.Add(Surfaces.Gold, Ball(V(10.5 + cos * 9.8, 10.5 + sin * 9.8, 9.8), .6));
        }
        var ball = V(10.5, 9, 21.4);
        table.Add(Surfaces.Gold, Lathe(V(10.5, 9, 15), .25, (3.9, 0), (3.6, .9), (1.9, 1.8), (3.1, 3.4), (2.4, 3.4)));
        for (var i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3 + .5f);
            table.Add(Surfaces.Gold, BentRod(
                V(10.5 + cos * 2.6, 9 + sin * 2.6, 17.6), V(10.5 + cos * 5, 9 + sin * 5, 18.2), V(10.5 + cos * 4.4, 9 + sin * 4.4, 20.6), .5, .4));
        }
        var (milk, pink, sky) = (Rgb(0xFFF4FF), Rgb(0xF29BDD), Rgb(0x9AA2F6));
        // The point is taken relative to the ball, so the mist moves with it. Noise blends blue
        // into pink from .25 to .6, and where it is within .12 of .5, milky veins of up to 40% are
        // laid over it.
        table.Add(new Surface(milk)
        {
            Gloss = 1.8f,
            Roughness = .06f,
            Emission = .2f,
            ShareOfLightFromLamps = .5f,
            Pattern = p =>
            {
                p -= ball;
                var mist = Noise(new Vector3(p.X + p.Z * .5f, p.Y, p.Z * 1.5f - p.X * .5f) * .27f + V(4, 2, 9));
                return Vector3.Lerp(Vector3.Lerp(sky, pink, SmoothStep(.25f, .6f, mist)), milk, SmoothStep(.12f, 0, MathF.Abs(mist - .5f)) * .4f);
            },
        }, Ball(ball, 4.7));
        for (var i = 0; i < 3; i++)
            table.Put(FortuneCard(i), V(6.2 + i * 4.3, 16.4 + (i == 1 ? .7 : 0), 15.2), .92, 14 - i * 14);
        return table;
    }

    /// <summary>A fortune teller's card with a moon, a sun or a heart.</summary>
    static Model3D FortuneCard(int which)
    {
        var card = Model3D.Part();
        card.Add(Surfaces.Paper, Block(V(-1.6, -2.3, 0), V(1.6, 2.3, .35), .14));
        card.Add(Surfaces.Painted(which switch { 0 => Midnight, 1 => 0xF2A05Cu, _ => Rose }), Block(V(-1.2, -1.9, .2), V(1.2, 1.9, .45), .1));
        card.Add(which == 2 ? Surfaces.Paper : Surfaces.Gold,
            (which switch { 0 => Crescent(.95, .3), 1 => Slab(Parts.Star(1.1, 8), .3, .1), _ => Slab(Parts.Heart(.9), .3, .1) })
                .Turn(Vector3.UnitX, 90).Move(0, 0, .5));
        return card;
    }

    /// <summary>A sofa for two in the shape of a moon on clouds.</summary>
    public static Model3D MoonSofa()
    {
        const float middle = 21, tips = 21.5f;
        var sofa = Model3D.OnFloor(104642, SubTab.Sofa, 42, 19).Sit(14.4, 11.6, 11).Sit(27.6, 11.6, 11);
        // A point on the lower half of an ellipse, with u from -1 on the left to 1 on the right.
        // The maximum keeps rounding errors from giving the root of a negative number. For u = 0
        // and low = 19, the height is 21.5 - 19 = 2.5.
        Vector2 Arc(double u, double half, double low) => P(middle + u * half, tips - low * Math.Sqrt(Math.Max(1 - u * u, 0)));
        var moon = new List<Vector2>();
        for (var i = 0; i <= 30; i++)
            moon.Add(Arc(-Math.Cos(i * Math.PI / 30), 20.6, 19));
        for (var i = 30; i >= 0; i--)
            moon.Add(Arc(-Math.Cos(i * Math.PI / 30), 16.6, 12.2));
        // The back of the sofa is a night sky behind the moon.
        var stars = Starry(Midnight, static p => new(p.X + 1, p.Z + 1), 5.4f, 1.1f);
        var night = new List<Vector2>();
        for (var i = 0; i <= 24; i++)
            night.Add(Arc(-Math.Cos(i * Math.PI / 24) * .93, 20.4, 15));
        // The upper edge runs back from right to left. It skips both ends, because the lower edge
        // already has its corners there.
        for (var i = 23; i > 0; i--)
            night.Add(P(middle - Math.Cos(i * Math.PI / 24) * 18.9, tips - 4 + 6.4 * Math.Sin(i * Math.PI / 24)));
        // The star pattern ignores y, so stars would become streaks on the rim. It is used only
        // more than 2 from the middle of the slab, which extends 2.3 to either side, and the rest
        // is plain.
        sofa.Add(stars with { Pattern = p => MathF.Abs(p.Y - 3.2f) > 2 ? stars.At(p) : Rgb(Midnight) },
            Slab(new([.. night]), 4.6, 1.9).Move(0, 3.2, 0));
        sofa.Add(Cloth.Velvet(Moonlight), Slab(new([.. moon]), 16.6, 1.7).Move(0, 9.2, 0));
        sofa.Add(Cloth.Velvet(0xFFF3DF), Block(V(7.6, 5.2, 7.6), V(21.1, 18, 11.2), 1.7), Block(V(20.9, 5.2, 7.6), V(34.4, 18, 11.2), 1.7));
        sofa.Add(Cloth.Velvet(Rose), Parts.Pillow(V(11.8, 7.4, 15), 3.9, -14));
        sofa.Add(Cloth.Velvet(Violet), Slab(Parts.Star(4.3), 2.4, 1.1).Turn(Vector3.UnitX, 14).Turn(Vector3.UnitY, 12).Move(30, 7.6, 15));
        // The puffs are mirrored to both sides. A puff's middle is at .62 of its radius, so its
        // lowest part would be under the floor; the block cuts it off at 0.
        foreach (var side in new[] { -1, 1 })
            sofa.Add(Cloth.Felt(0xFFF8F4), Both(
                Blend(1.2, [.. new[]
                {
                    (15.4, 4.6, 3.4), (11.4, 4, 4.4), (7.6, 5, 3), (16, 9.6, 3.6), (15.2, 14.4, 3.6), (11, 14.8, 4.5), (6.8, 14.2, 3.2),
                }.Select(puff => Ball(V(middle + side * puff.Item1, puff.Item2, puff.Item3 * .62), puff.Item3))]),
                Block(V(-1, -1, 0), V(43, 20, 12), .8), .8));
        // The moon has a sleeping face.
        foreach (var side in new[] { -1, 1 })
            sofa.Add(Surfaces.Ink,
                    BentRod(V(middle + side * 2.4, 17.6, 6.2), V(middle + side * 3.6, 17.8, 4.4), V(middle + side * 4.8, 17.6, 6.2), .3, .3))
                .Add(Cloth.Felt(0xF6A98C), Egg(V(middle + side * 5.8, 17.3, 4.6), V(.95, .4, .7)));
        sofa.Add(Surfaces.Ink, BentRod(V(middle - 1, 17.6, 4.2), V(middle, 17.8, 3), V(middle + 1, 17.6, 4.2), .26, .26));
        // A pendant hangs from the tip of the moon.
        sofa.Add(Surfaces.Gold, Rod(V(40, 14.6, 20), V(40, 17, 14), .2), Slab(Parts.Star(2), 1, .35).Move(40, 17.2, 12.4));
        return sofa;
    }

    /// <summary>A cat basket with a sleeping moon.</summary>
    public static Model3D MoonBasket()
    {
        var nest = Model3D.OnFloor(104643, SubTab.PetObj, 20, 18).AddPetSeat(9.6, 10.4, 5.4);
        var middle = V(9.6, 10, 0);
        nest.Put(SleepingMoon(Cloth.Velvet(Moonlight)), V(.4, .4, 3.3), 1.2);
        // The hollow starts at 2.4 and goes up to 8.4, past the outer rim at 6, so that the basket
        // has a floor and is open above.
        nest.Add(Surfaces.Rattan(0xD9A56C, middle),
            Cut(Lathe(middle, .8, (6.6, 0), (8.2, 3), (7.8, 6)), Lathe(middle + V(0, 0, 2.4), .8, (6, 0), (6.8, 6)), .5));
        nest.Add(Surfaces.Wicker(0xC98F55), Ring(middle + V(0, 0, 5.8), 7.4, .9));
        nest.Add(Cloth.Velvet(0xB79AEB), Egg(middle + V(0, 0, 5), V(6.8, 6.8, 1.8)));
        return nest;
    }
}
