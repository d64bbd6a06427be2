/*
 * Builds three ornaments out of simple shapes, each in its own static method that takes no input,
 * shares no state with the others and returns a new model. The two tabletop ones are assembled in
 * a loose part at a convenient size, and Put then scales the whole part into the model that has
 * the id, tab and footprint. The wall one is built directly in its final model. In every model z
 * points up, and the side meant to be seen faces +y.
 */
namespace Casolet.Content.Things.Gifts;

/// <summary>Gifts that the fisherman, a neighbour, brings to the player.</summary>
[ObtainedBy(WayToObtain.Visitor)]
public static class FishermanGifts
{
    public static Model3D ShipInBottle()
    {
        var bottle = Model3D.Part();
        var middle = V(6, 4, 4.6);
        // These solids are never added to the bottle. The glass pattern searches them from points
        // on the glass, so they must use the bottle's own coordinates, and there must be at least
        // one, because the search starts from Solids[0].
        var inside = Model3D.Part();
        inside.Add(Surfaces.Painted(0x4FA3DA), Emboss(Block(V(-1, 0, 0), V(12, 8, 3.4), .3), .3, p => .22f * MathF.Sin(p.X * 2.2f)));
        inside.Add(Surfaces.Painted(0xD9604E), Blend(.3, Rod(V(4.2, 4, 3.9), V(8, 4, 3.9), .8), Rod(V(8, 4, 3.9), V(9.2, 4, 4.5), .7, .4)));
        inside.Add(Surfaces.Painted(0x8F5F42), Rod(V(6, 4, 4), V(6, 4, 8), .2));
        inside.Add(Surfaces.Painted(0xFFFDF4),
            Slab(new(P(.3, 0), P(3.1, 0), P(.3, 2.7)), .5, .1).Move(6, 4, 4.9),
            Slab(new(P(-.3, 0), P(-2.4, 0), P(-.3, 2.2)), .5, .1).Move(6, 4, 4.9));
        inside.Add(Surfaces.Painted(0xF7C04E), Slab(new(P(0, 0), P(1.2, .3), P(0, .7)), .4, .1).Move(6, 4, 7.4));
        // Only the y of middle counts here: glass beyond y = 4 looks towards -y, the rest towards
        // +y. The profile is drawn upright and tipped onto the x axis, so the neck ends at x = .6
        // + 13.8 = 14.4, and the cork, which starts at 14, sits inside it.
        bottle.Add(GlassSurfaces.CreateLyingBottle(inside, middle, 0x9FD6E6),
            Lathe(Vector3.Zero, .6, (3.2, 0), (3.4, 1), (3.4, 8.4), (1.3, 11), (1.2, 13), (1.5, 13.1), (1.5, 13.8))
                .Turn(Vector3.UnitY, 90).Move(.6, 4, 4.6));
        bottle.Add(Wood.Pale, Drum(Vector3.Zero, 1.05, 2.2, .3).Turn(Vector3.UnitY, 90).Move(14, 4, 4.6));
        // The hollow follows the bottle's axis at y = 4, z = 4.6, but its radius is 3.3 against
        // 3.4 for the glass, so the bottle sinks in by .1 and leaves no gap.
        foreach (var x in new[] { 2.4, 8 })
            bottle.Add(Wood.Walnut, Cut(Block(V(x - .6, .8, 0), V(x + .6, 7.2, 3.6), .35), Rod(V(x - 5, 4, 4.6), V(x + 5, 4, 4.6), 3.3), .1));
        bottle.Add(Wood.Walnut, Block(V(1.8, 3, .1), V(8.6, 5, 1), .3));
        return Model3D.OnTables(104250, SubTab.Ornament, 14, 7).Put(bottle, V(0, 0, 0), .84);
    }

    /// <summary>A tin of sardines with a blanket and pillows.</summary>
    public static Model3D SardinesInBed()
    {
        var tin = Model3D.Part();
        tin.Add(Surfaces.Painted(0x5FA8D8) with { Gloss = 1 },
            Cut(Block(V(0, .8, 0), V(11, 9.6, 3), 1.4), Block(V(.7, 1.5, .8), V(10.3, 8.9, 6), 1), .15));
        // The cutter starts below the rim and ends above it, so only a frame remains. It stands
        // out .1 beyond the tin, which keeps the two side faces from coinciding.
        tin.Add(Surfaces.Gold, Cut(Block(V(-.1, .7, 2.5), V(11.1, 9.7, 3.2), .35), Block(V(.8, 1.6, 0), V(10.2, 8.8, 6), .6), .15));
        // The tin's lid is rolled up around its key.
        tin.Add(Surfaces.Gold,
            Rod(V(1.4, 1.2, 4), V(9.6, 1.2, 4), 1),
            Rod(V(9, 1.2, 4), V(11, 1.2, 4), .3),
            Ring(Vector3.Zero, .8, .28).Turn(Vector3.UnitX, 90).Move(11.2, 1.2, 4.9));
        tin.Add(Cloth.Felt(0xFFFAF0), Cushion(V(5.5, 3.5, 2.8), 4.6, 1.9, 1.2));
        var scales = Surfaces.China(0x86AEEA);
        for (var i = 0; i < 3; i++)
        {
            // The fish lie at x = 2.4, 5.5 and 8.6, evenly around the tin's middle at 5.5. The
            // blanket's wave repeats 2.4 and 3.1, so change them together.
            var x = 2.4 + i * 3.1;
            tin.Add(scales,
                Egg(V(x, 4.5, 3.8), V(1.4, 2.7, 1.3)),
                Blend(.5,
                    Egg(Vector3.Zero, V(.55, .45, 1)).Turn(Vector3.UnitY, 34).Move(x + .5, 8.9, 5.1),
                    Egg(Vector3.Zero, V(.55, .45, 1)).Turn(Vector3.UnitY, -34).Move(x - .5, 8.9, 5.1)));
            foreach (var side in new[] { -1, 1 })
            {
                tin.Add(Surfaces.Ink,
                    BentRod(V(x + side * .7 - .35, 3.7, 4.85), V(x + side * .7, 4.2, 5.1), V(x + side * .7 + .35, 3.7, 4.85), .15, .15));
                tin.Add(Cloth.Felt(0xF9A8A0), Egg(V(x + side * .95, 3, 4.45), V(.4, .4, .25)));
            }
        }
        // The cosine has its crests at 2.4 + n * 3.1, right above each fish, and its troughs
        // halfway between them, for example at 3.95.
        Shape Over(Vector3 low, Vector3 high) => Emboss(Block(low, high, .7), .5, p => .42f * MathF.Cos((p.X - 2.4f) * MathF.Tau / 3.1f));
        tin.Add(Cloth.Felt(0xF0707F), Over(V(.7, 5, 1.6), V(10.3, 8.8, 4.9)));
        tin.Add(Cloth.Felt(0xFFF6E8), Over(V(.6, 4.7, 2.8), V(10.4, 6.1, 5.2)));
        return Model3D.OnTables(104251, SubTab.Ornament, 10, 9).Put(tin, V(0, 0, 0), .88);
    }

    /// <summary>A mobile of three wooden fish, which hang from a stick.</summary>
    public static Model3D FloatsOnRope()
    {
        var mobile = Model3D.OnWall(104252, SubTab.WallOrnament, 12, 5);
        var (nail, cord) = (V(6, .8, 18.8), Surfaces.Painted(0xD29A66));
        mobile.Add(Surfaces.Gold, Ball(nail, .8)).Add(Wood.Walnut, Rod(V(.8, 2.4, 15.6), V(11.2, 2.4, 15.6), .7));
        mobile.Add(cord, Rod(nail, V(1.8, 2.4, 15.6), .25), Rod(nail, V(10.2, 2.4, 15.6), .25));
        // The colors need the suffix u: without it the tuple would hold an int, and an int
        // variable doesn't convert to the uint that Rgb takes.
        foreach (var (x, z, color) in new[] { (3.4, 11.4, 0x4FA8E0u), (8.4, 7.4, 0xF0655Au), (3.4, 3, 0xF7C04Eu) })
        {
            var (scales, cream) = (Rgb(color), Rgb(0xFFF3DF));
            mobile.Add(cord, Rod(V(x, 2.4, z), V(x, 2.4, 15.6), .25));
            // The cream band covers x - .1 to x + .9. The pattern runs later than this loop, but
            // foreach gives each round its own x, so each fish keeps its own band.
            mobile.Add(Surfaces.Painted(color) with { Pattern = p => Math.Abs(p.X - x - .4) < .5 ? cream : scales },
                Egg(V(x - .4, 2.4, z), V(2.9, 1.4, 2.1)), Slab(new(P(0, 0), P(2, 2), P(1.4, 0), P(2, -2)), 1.2, .4).Move(x + 1.6, 2.4, z));
            mobile.Add(Surfaces.Ink, Ball(V(x - 1.8, 3.5, z + .5), .45));
        }
        return mobile;
    }
}
