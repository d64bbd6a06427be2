/*
 * Builds a bathtub and a washbasin in the shape of elephants. Both public methods return a new
 * model and share the surfaces declared at the top as well as a helper for the legs. The tub
 * itself is modeled as a separate part with its head at low x, then placed turned by half a
 * circle. The basin is drawn directly in its final place, around a point for the head that ears,
 * eyes and trunk refer to.
 */
namespace Casolet.Content.Things.Prizes;

[ObtainedBy(WayToObtain.Level)]
public static class ElephantBathFurniture
{
    /// <summary>
    /// These surfaces are shared by both models, so a change here shows in the tub and the basin
    /// alike.
    /// </summary>
    static readonly Surface skin = Surfaces.China(0xA9BEF0) with { Gloss = .8f, Roughness = .2f };
    static readonly Surface pink = Surfaces.China(0xF7B5C2) with { Gloss = .6f };
    static readonly Surface hair = Surfaces.China(0x6478BE);
    static readonly Surface water = new(Rgb(0xA6E0F0)) { Gloss = 1.4f, Roughness = .1f, Emission = .1f };

    /// <summary>A bathtub in the shape of an elephant. Its trunk is the shower.</summary>
    public static Model3D ElephantTub() => Model3D.OnFloor(104435, SubTab.Bath, 38, 22).Sit(14, 11, 11)
        .AddEffect("Drip", 25.5, 11, 24, size: 1.5).Put(Bather(), V(38, 22, 0), turn: 180);

    /// <summary>
    /// The tub before it is turned. The caller maps a point (x, y) to (38 - x, 22 - y), so the end
    /// of the trunk at x = 11 comes to 27. The seat and the dripping water are given in turned
    /// coordinates and must be adjusted by hand if the trunk moves.
    /// </summary>
    static Model3D Bather()
    {
        var tub = Model3D.Part();
        tub.AddElephantLegs(V(22, 11, 9), 7.6f, 4.2f, 2.8f);
        // The block cuts the egg off flat at z = 13.4, which makes the rim, and at z = 2
        // underneath.
        var body = Both(Egg(V(22, 11, 12.4), V(15.4, 10.4, 10.4)), Block(V(0, 0, 2), V(38, 22, 13.4), .4), 1);
        tub.Add(skin, Cut(body, Egg(V(22.4, 11, 13.6), V(13.2, 8.4, 8.6)), .9));
        // At this height the hollow is about 12.4 by 7.9 in radius. The water is slightly wider,
        // so its edge disappears in the wall.
        tub.Add(water, Egg(V(22.4, 11, 10.6), V(12.9, 8.1, .6)));
        var foam = new Surface(Rgb(0xFFFDF8)) { Fuzz = .3f, Emission = .1f };
        for (var i = 0; i < 20; i++)
        {
            // Steps of 2.4 radians with the square root as distance spread the points evenly over
            // the ellipse, without visible rows.
            float turn = i * 2.4f, away = MathF.Sqrt((i + .5f) / 20);
            var at = V(22.6 + MathF.Cos(turn) * away * 10, 11 + MathF.Sin(turn) * away * 6, 11.2 + HashNoise(i, 3));
            // Keeps foam to the end away from the head. The first point, at x = 24.2, is already
            // left out, which leaves the bather's place clear.
            if (at.X > 26)
                tub.Add(foam, Ball(at, 1.2 + HashNoise(i, 4)));
        }
        // The elephant's head is at one end of the bathtub. Its trunk reaches back over the water.
        static Shape Tip(Shape shape) => shape.Turn(Vector3.UnitY, 104).Move(11, 11, 26.5);
        // The parts of the trunk meet at shared points with equal thickness. Its mouth starts 1.6
        // before the last point, so that it overlaps the trunk and blends with it.
        tub.Add(skin, Blend(1.6,
            Ball(V(7, 11, 15), 5.4),
            BentRod(V(3, 11, 14.4), V(-3, 11, 18), V(1, 11, 24), 2.4, 1.8),
            BentRod(V(1, 11, 24), V(4.4, 11, 30.6), V(11, 11, 26.5), 1.8, 1.5),
            Tip(Lathe(V(0, 0, -1.6), .3, (1.3, 0), (2.3, 3)))));
        tub.Add(hair, Tip(Drum(V(0, -.9, 1.6), .6, .5, .1)), Tip(Drum(V(0, .9, 1.6), .6, .5, .1)));
        foreach (var side in new[] { -1, 1 })
        {
            // Skin and lining of the ear use the same form in two sizes. The smaller one is moved
            // further out, or it would vanish inside the larger one.
            Shape Ear(double size, double thick) => Egg(Vector3.Zero, V(size * .85, thick, size)).Turn(Vector3.UnitZ, side * 24);
            tub.Add(skin, Ear(5, .9).Move(10.4, 11 + side * 6, 16));
            tub.Add(pink, Ear(3.5, .7).Move(10.1, 11 + side * 6.5, 15.8));
            tub.Add(Surfaces.Ink, Ball(V(3.4, 11 + side * 3.6, 16.4), .75));
            tub.Add(Surfaces.Paper, Ball(V(2.85, 11 + side * 3.75, 16.75), .25));
        }
        tub.Add(skin, BentRod(V(37, 11, 10), V(39.6, 11, 11), V(38.6, 11, 6.4), .65, .5)).Add(hair, Egg(V(38.5, 11, 5.4), V(1, 1, 1.5)));
        return tub;
    }

    /// <summary>Adds the four legs of an elephant. The body must cover their tops.</summary>
    /// <param name="middle">The point between the tops of the legs.</param>
    /// <param name="x">Half the distance between the left and the right legs.</param>
    /// <param name="y">Half the distance between the back and the front legs.</param>
    static void AddElephantLegs(this Model3D on, Vector3 middle, float x, float y, float thick)
    {
        // The sign of the front offset puts the nail on the outer side of each leg, facing back on
        // the back legs and forward on the front ones.
        foreach (var (right, front) in new[] { (-x, -y), (x, -y), (-x, y), (x, y) })
            on.Add(skin, Lathe(V(middle.X + right, middle.Y + front, 0), .6, (thick, 0), (thick * .9, 3), (thick * .9, middle.Z)))
                .Add(pink, Egg(V(middle.X + right - thick * .4, middle.Y + front + MathF.Sign(front) * thick * .8, .9), V(.9, .6, .7)));
    }

    /// <summary>A washbasin with a mirror. Its tap is the trunk of an elephant.</summary>
    public static Model3D ElephantBasin()
    {
        var basin = Model3D.OnFloor(104438, SubTab.Bath, 20, 14);
        basin.AddElephantLegs(V(10, 7.8, 7), 4.2f, 3.1f, 2.2f);
        // This belly reaches from z = 2.2 to 12.2 and so covers the tops of the legs at 7.
        basin.Add(skin, Egg(V(10, 7.8, 7.2), V(7, 5.8, 5)));
        // The block removes all above z = 14, which gives the bowl a level rim, while the egg
        // hollows it out.
        basin.Add(pink, Cut(
            Egg(V(10, 7.8, 13.4), V(7.4, 6, 4.6)),
            Blend(.5, Egg(V(10, 7.8, 14.6), V(6.2, 4.8, 4)), Block(V(0, 0, 14), V(20, 16, 20), .1)), .5));
        basin.Add(water, Egg(V(10, 7.8, 12.4), V(6, 4.7, .4)));
        // Turns a flat disc upright to face the front. The y given is that of its back.
        Shape Facing(Shape shape, double y) => shape.Turn(Vector3.UnitX, -90).Move(10, y, 27.4);
        basin.Add(pink, Facing(Drum(Vector3.Zero, 5.2, 1.7, .8), .3));
        // The glass ends at y = 2.3 and its frame at 2, so it shows in front of it. The stripes
        // are diagonal because they depend on x + z, and adding 40 keeps the remainder positive.
        basin.Add(new Surface(Rgb(0xCBEBF6))
        {
            Gloss = 2,
            Roughness = .06f,
            Emission = .14f,
            Pattern = p => Rgb((p.X + p.Z + 40) % 9 is > 2 and < 3.6f ? 0xE9F8FCu : 0xC4E8F5u),
        }, Facing(Drum(Vector3.Zero, 4.1, 1.2, .2), 1.1));
        var head = V(10, 3.4, 18.8);
        basin.Add(skin, Rod(V(10, 5.6, 8), head, 4, 2.2), Egg(head, V(5, 3.3, 4.6)));
        foreach (var side in new[] { -1, 1 })
        {
            basin.Add(skin, Egg(head + V(side * 6.6, -1.4, .8), V(3.4, .9, 4.2)));
            basin.Add(pink, Egg(head + V(side * 6.7, -1, .6), V(2.3, .9, 3)), Egg(head + V(side * 3.2, 2.3, -.8), V(.9, .6, .7)));
            // The glint is shifted by -.2 in both eyes rather than mirrored, as if one lamp lit
            // them.
            basin.Add(Surfaces.Ink, Ball(head + V(side * 2.3, 2.7, 1), .75)).Add(Surfaces.Paper, Ball(head + V(side * 2.3 - .2, 3.3, 1.3), .25));
        }
        basin.Add(skin, BentRod(head + V(0, 2.4, -.6), V(10, 10.4, 20), V(10, 8.6, 15.4), 1.6, 1));
        // The stream starts inside reach of the trunk's end and stops at 12.6, below the water's
        // surface at 12.8, so it seems to flow in.
        basin.Add(water, Rod(V(10, 8.6, 15), V(10, 8.6, 12.6), .5));
        basin.Add(Cloth.Striped(0xFFF3DF, 0xEF9BAA, Vector3.UnitZ, 2.6),
            Parts.Sheet(-2, 2, V(0, 12.6, 12.6), V(0, 14.6, 12), V(0, 13.9, 5.4), .45).Move(10, 0, 0));
        basin.Add(Surfaces.Painted(0xA6E3CB), Block(V(15, 4.2, 13.6), V(17.2, 7.6, 15.2), .7));
        return basin;
    }
}
