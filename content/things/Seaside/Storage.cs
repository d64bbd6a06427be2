/*
 * Builds cabinet furniture from simple solids, each added to a model together with the surface
 * that covers it. X runs along the width, Y from the back to the front, and Z up. Every method
 * creates a new model, fills it and returns it, and no state is shared between them. The constant
 * for the width is repeated as a literal in the call to OnFloor, so the two must change together.
 */
namespace Casolet.Content.Things.Seaside;

public static class Storage
{
    /// <summary>A wardrobe in the shape of a bathing hut.</summary>
    public static Model3D BathingHut()
    {
        const float wide = 20, deep = 13, eaves = 31;
        var hut = Model3D.OnFloor(103231, SubTab.Cabinet, 20, 15);
        // Adding X and Y makes the stripes upright on the front and on the sides alike, each 2.4
        // wide. At X 4 and Y 2 the value is 5.5 / 2.4, whose floor 2 is even, so the plank is
        // coral.
        var planks = Surfaces.Painted(SeasideParts.Foam) with
        {
            Pattern = p => Rgb(((int)MathF.Floor((p.X + p.Y - .5f) / 2.4f) & 1) == 0 ? SeasideParts.Coral : SeasideParts.Foam),
            Gloss = .3f,
        };
        var gable = new Outline(P(1, 1.4), P(wide - 1, 1.4), P(wide - 1, eaves), P(wide / 2, eaves + 8.4), P(1, eaves));
        hut.Add(planks, Slab(gable, deep - 2.2, .4).Move(0, deep / 2, 0));
        hut.Add(SeasideParts.Driftwood, Block(V(0, 0, 0), V(wide, deep + .4, 2), .5));
        var roof = Surfaces.Painted(SeasideParts.Sea);
        // The gable rises 8.4 over a half width of 9, which gives about 43 degrees. Turn takes
        // degrees, hence the conversion.
        var slope = MathF.Atan2(8.4f, wide / 2 - 1) * 180 / MathF.PI;
        // The board is longer than the gable's edge, so that it overhangs at the eaves and its
        // upper end lands at about X 10.1, just past the middle, where it meets its mirrored twin
        // under the ridge rod.
        var half = Block(V(.9, .2, -.7), V(14.9, deep + .7, .9), .5).Turn(Vector3.UnitY, -slope);
        var left = half.Move(-.8, 0, eaves - .6);
        hut.Add(roof, left, left.Mirror().Move(wide, 0, 0));
        hut.Add(SeasideParts.White, Rod(V(wide / 2, .8, eaves + 9.3), V(wide / 2, deep + .2, eaves + 9.3), .8));
        // The hut has a door with a round window.
        hut.Add(Surfaces.Painted(SeasideParts.Foam), Block(V(4.6, deep - 1.6, 2.4), V(wide - 4.6, deep - .2, 28), .5));
        hut.Add(Surfaces.Painted(SeasideParts.Sea), Block(V(5.6, deep - 1, 3.4), V(wide - 5.6, deep + .2, 27), .4));
        hut.Add(Surfaces.Lit(0xCDEBF7, .2f), Rod(V(wide / 2, deep - .6, 20.6), V(wide / 2, deep - .3, 20.6), 2.2));
        hut.Add(Surfaces.Painted(SeasideParts.Foam), Ring(Vector3.Zero, 2.4, .5).Turn(Vector3.UnitX, 90).Move(wide / 2, deep + .2, 20.6));
        hut.Add(Surfaces.Gold, Ball(V(wide - 7, deep + .7, 13.6), .7));
        hut.Add(Surfaces.Painted(0xF7C866), SeasideParts.Starfish(2.2).Move(wide / 2, deep - .2, eaves + 2.4));
        hut.Add(SeasideParts.Shell(0xFFE0C8), SeasideParts.Scallop(3).Turn(Vector3.UnitX, 14).Move(2.7, deep - .5, 1.9));
        return hut;
    }

    public static Model3D SeaChest()
    {
        const float wide = 20, deep = 12;
        var chest = Model3D.OnFloor(103232, SubTab.Cabinet, 20, 13);
        chest.Add(Wood.Honey, Block(V(1, .6, 0), V(wide - 1, deep, 7.4), .6));
        // The rod is far longer than the chest, so its ends are cut off and only the arch remains.
        // The block keeps what is above 7.7, while its top at 12 clears the arch, which peaks at
        // 11.6.
        var lid = Both(Rod(V(-9, deep / 2 + .2, 5.2), V(30, deep / 2 + .2, 5.2), 6.4), Block(V(.8, 0, 7.7), V(wide - .8, deep + .4, 12), .4), .5);
        chest.Add(Wood.Honey, lid);
        // Each strap is a slice of a slightly thicker lid, so it follows the arch and stands out
        // by .4.
        foreach (float x in new[] { 2.4, 14.8 })
            chest.Add(Surfaces.Painted(0x4C9BD8),
                Both(lid.Grow(.4), Block(V(x, -1, 7), V(x + 2.8, 20, 14), .3), .3),
                Block(V(x, .2, -.1), V(x + 2.8, deep + .4, 7.5), .4));
        chest.Add(Surfaces.Gold, Block(V(8.4, deep - .6, 5.2), V(11.6, deep + 1, 9), .5), Ball(V(10, deep + .9, 6.8), .6));
        chest.AddRope(V(.6, 3.2, 5.4), V(-.4, 6, .4), V(.6, 8.8, 5.4), .5);
        chest.AddRope(V(wide - .6, 3.2, 5.4), V(wide + .4, 6, .4), V(wide - .6, 8.8, 5.4), .5);
        // The cloth spans the gap between the body at 7.4 and the lid at 7.7, so it seems to be
        // caught in the closed chest.
        chest.Add(Cloth.Striped(0xFFF7EA, SeasideParts.Coral, Vector3.UnitZ, 1.9),
            Emboss(Block(V(5.4, deep - .6, 2.4), V(8, deep + .8, 8), .35), .2, p => .18f * MathF.Sin(p.X * 4)));
        return chest;
    }

    /// <summary>A chest of drawers with shells as handles.</summary>
    public static Model3D ShellDrawers()
    {
        const float wide = 25, deep = 11;
        var drawers = Model3D.OnFloor(103233, SubTab.Cabinet, 25, 13).AddTopSurface(18, 0, 0, 25, 11);
        drawers.Add(SeasideParts.White, Block(V(.4, .2, 2), V(wide - .4, deep - .8, 16.8), .5));
        drawers.Add(Wood.Honey, Block(V(-.3, 0, 16.4), V(wide + .3, deep + .6, 18), .6));
        drawers.AddLegs(Wood.Honey, 2.4, wide - 2.4, 2.2, deep - 2.4, 2.6, 1);
        for (var i = 0; i < 3; i++)
        {
            // The drawers start at 3.2, 7.6 and 12, with gaps of .4. Only the middle one is pulled
            // out, and its handles move with it through the same offset.
            float z = 3.2f + i * 4.4f, open = i == 1 ? 1.6f : 0;
            drawers.Add(Surfaces.Painted(i == 1 ? 0x7CC0ECu : SeasideParts.Sea), Block(V(1.6, deep - 2, z), V(wide - 1.6, deep + open, z + 4), .45));
            foreach (float x in new[] { 7, 18 })
                drawers.Add(SeasideParts.Shell(0xFFE9D2), SeasideParts.Scallop(2.4, 5).Turn(Vector3.UnitX, 0).Move(x, deep - .1 + open, z + .8));
        }
        // This cloth hangs over the front of the open middle drawer, whose top is at 11.6. It must
        // move if that drawer does.
        drawers.Add(Cloth.Striped(0xFFF7EA, SeasideParts.Coral, Vector3.UnitX, 1.6),
            Blend(.4, Cushion(V(13, deep - .4, 11.6), 4, 1.4, .9), Block(V(10.6, deep + .8, 9), V(14.4, deep + 2.1, 12), .5)));
        return drawers;
    }
}
