/*
 * Builds the candy set's larger storage pieces: a shelf stocked with sweets, a wardrobe like a
 * gingerbread house and a chest like a layer cake. Each builder returns a fresh model and keeps
 * its main sizes in constants, from which many positions follow, with Y growing towards the front
 * and Z upwards. The numbers passed for the footprint and top surface are partly written out
 * again, so they must be changed together with those constants. The jar builder adds to a model it
 * is given instead of making one, so other furniture can use it as well.
 */
namespace Casolet.Content.Things.Candy;

public static class Storage
{
    public static Model3D SweetShelf()
    {
        const float length = 26, deep = 9, tall = 38;
        // The top surface height, 38.8, is also handed to Bakery.Sprinkled as top further down.
        // Keep the two equal when the roof moves.
        var shelf = Model3D.OnFloor(103430, SubTab.Shelf, 26, 10).AddTopSurface(tall + .8, 0, 0, 26, 9);
        // The back panel has stripes 2.4 wide. X = 1 falls in stripe 0 and is cream, X = 3 falls
        // in stripe 1 and is pink.
        shelf.Add(Surfaces.Painted(0xFFE9E6) with { Pattern = p => Rgb(((int)MathF.Floor(p.X / 2.4f) & 1) == 0 ? 0xFFF6EEu : 0xFFD3DAu) },
            Block(V(1, .2, 1.4), V(length - 1, 1, tall - 1), .2));
        foreach (var x in new[] { 1.4f, length - 1.4f })
            foreach (var y in new[] { 1.4f, deep - 1 })
                shelf.AddCandyCane(V(x, y, .9), V(x, y, tall - 1), .95);
        // These are the heights on which things stand. A board is 1.3 thick and centred .6 lower,
        // so its upper face is .05 above the listed height and objects sink in a little instead of
        // floating.
        float[] boards = [3, 12.2f, 21.4f, 30.2f];
        foreach (var z in boards)
            shelf.Add(Bakery.Biscuit,
                Slab(Bakery.Toothed(length / 2, deep / 2, 1.6), 1.3, .4).Turn(Vector3.UnitX, 90).Move(length / 2, deep / 2 + .2, z - .6));
        var roof = Block(V(-.2, 0, tall - 1.8), V(length + .2, deep + .6, tall + .4), .7);
        shelf.Add(Bakery.Biscuit, roof);
        shelf.Add(Bakery.Sprinkled(Bakery.Rose, 2.8f, top: tall + .8), Bakery.CreateDrippingGlaze(roof, tall - 1.4, 2.2, 3.2));
        // A jar needs its tall value plus 1.75 for lid and knob. Here that is 7.75, and the
        // underside of the next board is 7.95 above this one, so 6 is close to the tallest jar
        // that fits.
        AddSweetJar(shelf, V(5.6, 4.8, boards[0]), 2.5f, 6, Bakery.Mint, .3f);
        AddSweetJar(shelf, V(12, 4.8, boards[0]), 2.3f, 5, Bakery.Rose, .8f);
        shelf.AddBasket(V(19.4, 5, boards[0]));
        AddSweetJar(shelf, V(5.4, 4.8, boards[1]), 2.3f, 5.2f, Bakery.Lemon, .8f);
        // The cake case is 1.2 high and the cream starts at 1, so the two overlap by .2.
        shelf.Add(Bakery.Chocolate, Lathe(V(12.6, 4.8, boards[1]), .3, (2.2, 0), (2.2, 1.2)));
        shelf.Add(Bakery.Glaze(Bakery.Cream), Bakery.Swirl(V(12.6, 4.8, boards[1] + 1), 2.1));
        shelf.Add(Surfaces.China(Bakery.Cherry), Ball(V(12.6, 4.8, boards[1] + 5), .7));
        AddSweetJar(shelf, V(20, 4.8, boards[1]), 2.6f, 6, 0xC4A6EC, .7f);
        shelf.AddBooks(3, 11, boards[2], 21);
        AddSweetJar(shelf, V(14.6, 4.8, boards[2]), 2.2f, 4.6f, Bakery.Cherry, .85f);
        AddSweetJar(shelf, V(20.4, 4.8, boards[2]), 2.4f, 5.4f, Bakery.Mint, .75f);
        return shelf;
    }

    /// <summary>Adds a glass jar with a round lid.</summary>
    /// <param name="sweets">The color of the sweets in the jar.</param>
    /// <param name="full">How full the jar is, from 0 to 1.</param>
    internal static void AddSweetJar(Model3D on, Vector3 foot, float radius, float tall, uint sweets, float full)
    {
        // The sweets are only painted on the jar's surface, so the jar stays one turned shape
        // however full it is.
        var (glass, sweet, shade) = (Rgb(0xE6F4F2), Rgb(sweets), Rgb(Bakery.Cream));
        on.Add(Surfaces.China(0xE6F4F2) with
        {
            Pattern = p =>
            {
                // The fill level is measured from the foot. With tall 6 and full .3, everything
                // more than 1.8 above the foot stays plain glass.
                if (p.Z - foot.Z > tall * full)
                    return glass;
                // Rows of round sweets are visible through the glass.
                float turn = MathF.Atan2(p.Y - foot.Y, p.X - foot.X) * radius / 1.5f, row = MathF.Floor((p.Z - foot.Z) / 1.25f);
                // Cells are 1.5 wide around the jar and 1.25 high, and odd rows are shifted by
                // half a cell so that the sweets nest. At 2 above the foot, row is 1 and up is 1.6
                // - 1 - .5 = .1.
                float across = turn + row % 2 * .5f, up = (p.Z - foot.Z) / 1.25f - row - .5f;
                // The factor 1.2 is 1.5 / 1.25. It brings width to the same scale as height, so
                // the sweets come out round and not oval.
                var away = new Vector2((across - MathF.Floor(across) - .5f) * 1.2f, up).Length();
                // Points farther than .44 from a cell's centre are the gaps and get a darker tone.
                // One cell in three is cream, and counting the row twice moves that cell sideways
                // from row to row.
                return away < .44f ? (int)(MathF.Floor(across) + row * 2) % 3 == 0 ? shade : sweet : sweet * .72f;
            },
        }, Lathe(foot, .5, (radius * .9, 0), (radius, tall * .3), (radius, tall * .75), (radius * .8, tall)));
        // The lid starts .2 below the rim to close the seam, and at .92 of the radius it overhangs
        // the neck, which is .8.
        on.Add(Bakery.Biscuit, Drum(foot + V(0, 0, tall - .2), radius * .92, 1, .35), Ball(foot + V(0, 0, tall + 1.2), .55));
    }

    /// <summary>A wardrobe in the shape of a gingerbread house.</summary>
    [ObtainedBy(WayToObtain.Video)]
    public static Model3D GingerbreadHouse()
    {
        const float wide = 22, deep = 14, eaves = 27;
        var house = Model3D.OnFloor(103431, SubTab.Cabinet, 22, 16);
        var icing = Bakery.Glaze(Bakery.Cream);
        var gable = new Outline(P(1.4, 1), P(wide - 1.4, 1), P(wide - 1.4, eaves), P(wide / 2, eaves + 10), P(1.4, eaves));
        house.Add(Bakery.Gingerbread, Slab(gable, deep - 2, .6).Move(0, deep / 2, 0));
        house.Add(Bakery.Biscuit, Block(V(.2, .2, 0), V(wide - .2, deep + .6, 2), .7));
        // The gable rises 10 over a run of 9.6, so the slope is about 46.2 degrees. It is
        // converted from radians because Turn takes degrees.
        var slope = MathF.Atan2(10, wide / 2 - 1.4f) * 180 / MathF.PI;
        // The bands are 2.6 high and depend on Z only, so they run level and match on both halves
        // of the roof. Z = 27 gives band 15, the pale one, and Z = 30 gives band 16.
        var tile = Bakery.Glaze(Bakery.Rose) with
        {
            Pattern = p => Rgb(((int)MathF.Floor((p.Z - eaves + 40) / 2.6f) & 1) == 0 ? Bakery.Rose : 0xFDC3D0u),
        };
        // The panel is tilted about the origin before it is moved to the eaves; the other order
        // would swing it away. The second half is mirrored and then moved by wide, which turns
        // each x into wide - x.
        var half = Block(V(.6, .4, -.8), V(15.6, deep + .8, 1), .8).Turn(Vector3.UnitY, -slope).Move(-.3, -.2, eaves - 1.4);
        house.Add(tile, half, half.Mirror().Move(wide, 0, 0));
        // The gable is decorated with icing and gumdrops.
        uint[] drops = [Bakery.Mint, Bakery.Lemon, 0xC4A6EC, Bakery.Cherry];
        foreach (var side in new[] { -1, 1 })
            for (var i = 0; i < 5; i++)
            {
                // This runs from 0 to .8 and never reaches 1, so the two rows of icing stop 2
                // short of the middle on either side and leave the peak to the ridge piece.
                var along = i / 5f;
                var at = V(wide / 2 + side * 10 * (1 - along), deep + .7, eaves - 1.2f + 12 * along);
                house.Add(icing, Egg(at, V(1.5, .9, 1.3)));
                // Gumdrops go on steps 1 and 3. The index works out as 0 and then 2 on the left,
                // and 2 and then 0 on the right, so the sides carry the same colours in opposite
                // order.
                if (i % 2 == 1)
                    house.Add(Bakery.Glaze(drops[(i + side + 4) % 4]), Ball(at + V(0, .7, .3), .85));
            }
        house.Add(icing,
            Blend(.8, Rod(V(wide / 2, 1.4, eaves + 11), V(wide / 2, deep + .6, eaves + 11), 1.5), Ball(V(wide / 2, deep + .6, eaves + 10.2), 1.5)));
        // Add windows of icing to the back and the sides of the gingerbread house.
        var pane = Cut(Block(V(-2.6, -.5, -3), V(2.6, .5, 3), .5), Blend(0,
            Block(V(-1.8, -2, .4), V(-.4, 2, 2.2), .2), Block(V(.4, -2, .4), V(1.8, 2, 2.2), .2),
            Block(V(-1.8, -2, -2.2), V(-.4, 2, -.4), .2), Block(V(.4, -2, -2.2), V(1.8, 2, -.4), .2)), .2);
        // The pane is built around the origin with its thin side along Y, which suits the back
        // wall. For the side walls it is first turned a quarter about Z. Its four holes reach past
        // both faces, so they go right through.
        house.Add(icing,
            pane.Turn(Vector3.UnitZ, 90).Move(1.4, deep / 2, 17),
            pane.Turn(Vector3.UnitZ, 90).Move(wide - 1.4, deep / 2, 17),
            pane.Move(wide / 2, 1, 17));
        // The wardrobe has two doors of biscuit, and a witch's broom leans against it.
        foreach (var side in new[] { -1, 1 })
        {
            // Half the door's width is 4.3 and its centre is 4.4 from the middle, which leaves a
            // gap of .2 between the doors.
            var door = Slab(Bakery.Toothed(4.3, 10.4, 1.7), 1.2, .4);
            // Pricked gets the same X and Z centre as the Move, so change both together.
            house.Add(Bakery.Pricked(Bakery.Biscuit, V(wide / 2 + side * 4.4, 0, 14), 3.2f), door.Move(wide / 2 + side * 4.4, deep - .4, 14));
            house.Add(Surfaces.China(Bakery.Cherry), Ball(V(wide / 2 + side * 1.4, deep + .5, 13.4), .75));
        }
        house.Add(Bakery.Glaze(Bakery.Cherry), Slab(Heart(1.9), .9, .4).Move(wide / 2, deep - .7, eaves + 3.6));
        house.Add(Wood.Honey, Rod(V(wide - 3.4, deep + 1.6, 5), V(wide - 4.6, deep + .7, 19), .45));
        // The brush is tilted by 5 degrees to match its stick, which shifts 1.2 sideways over a
        // height of 14.
        house.Add(new Surface(Rgb(0xF2CE7C)) { Grain = p => .2f * MathF.Sin(p.X * 9) },
            Lathe(Vector3.Zero, .3, (1.9, 0), (1.5, 2.4), (.6, 4.4)).Turn(Vector3.UnitY, -5).Move(wide - 3.2, deep + .9, 1.9));
        house.Add(Cloth.Felt(Bakery.Cherry), Ring(V(wide - 3.4, deep + 1, 5.4), .8, .35));
        foreach (float x in new[] { 1.2, wide - 1.2 })
            house.AddCandyCane(V(x, deep - .6, 1.6), V(x, deep - .6, eaves), .85);
        return house;
    }

    /// <summary>A chest of drawers in the shape of a layer cake with strawberries as handles.</summary>
    public static Model3D CakeDrawers()
    {
        const float wide = 24, deep = 12;
        var drawers = Model3D.OnFloor(103432, SubTab.Cabinet, 24, 14).AddTopSurface(18, 0, 0, 24, 12);
        for (var i = 0; i < 3; i++)
        {
            // Layers start at 1.8, 6.8 and 11.8. The icing of a layer runs from 3.8 to 5.4 above
            // its start, so it overlaps the biscuit below by .5 and the next one by .4.
            var z = 1.8f + i * 5;
            // The front of the top drawer, i = 2, stands out 1.2 farther than the others, as if
            // pulled open.
            drawers.Add(Bakery.Biscuit,
                Block(V(.4, .4, z), V(wide - .4, deep - .6, z + 4.3), .8),
                Block(V(1.8, deep - 2, z + .3), V(wide - 1.8, deep + .2 + (i == 2 ? 1.2 : 0), z + 4), .6));
            drawers.Add(Cloth.Felt(i == 1 ? 0xFCC0CDu : 0xFFF8ECu),
                Emboss(Block(V(.1, .1, z + 3.8), V(wide - .1, deep - .2, z + 5.4), .7), .3, p => .25f * MathF.Sin((p.X + p.Y) * 1.6f)));
            foreach (float x in new[] { 7, 17 })
            {
                // The handle adds the same 1.2 for the top drawer. Without it, those strawberries
                // would sink into the drawer front.
                var at = V(x, deep + .9 + (i == 2 ? 1.2 : 0), z + 2.1f);
                drawers.Add(Surfaces.China(0xEE5A66), Egg(at, V(.9, .8, 1.1)));
                drawers.Add(Leaves.Greens[0], Egg(at + V(0, -.1, 1), V(.75, .6, .28)));
            }
        }
        var top = Block(V(0, 0, 15.4), V(wide, deep + .4, 17.6), .8);
        drawers.Add(Bakery.Sprinkled(0xFCB0C2, 2.8f, top: 18), Bakery.CreateDrippingGlaze(top, 16, 1.9, 3.1, .4));
        // Feet of radius 1.3 centred at height 1.3 just touch the floor and reach into the lowest
        // layer at 1.8.
        foreach (float x in new[] { 2.8, wide - 2.8 })
            foreach (float y in new[] { 2.4, deep - 2.4 })
                drawers.Add(Bakery.Chocolate, Ball(V(x, y, 1.3), 1.3));
        return drawers;
    }
}
