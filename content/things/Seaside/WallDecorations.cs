/*
 * Builds decorations for walls, with X along the wall, Z up and Y pointing from the wall into the
 * room. Parts that should be seen in front of others therefore need a larger Y. Curves that
 * several parts follow are written as local functions, so that ropes, shells and patterns can be
 * placed by the same formula. The pictures share one helper, which makes the frame and asks a
 * function for the color at each point.
 */
namespace Casolet.Content.Things.Seaside;

public static class WallDecorations
{
    public static Model3D Lifebuoy()
    {
        var buoy = Model3D.OnWall(103283, SubTab.WallOrnament, 15, 4);
        var ring = Ring(Vector3.Zero, 5.2, 1.9).Turn(Vector3.UnitX, 90).Move(7.5, 2, 7.5);
        // Returns how far a point is through its quarter of the ring, from 0 up to 1. Adding 1
        // keeps the value positive, because the remainder of a negative number would be negative.
        // At 45 degrees it is 1.125 * 4 % 1 = .5, the middle of a foam band.
        static float Quarter(Vector3 p) => (MathF.Atan2(p.Z - 7.5f, p.X - 7.5f) / MathF.Tau + 1) * 4 % 1;
        buoy.Add(Surfaces.Painted(SeasideParts.Coral) with
        {
            Pattern = p => Rgb(Quarter(p) is > .36f and < .64f ? SeasideParts.Foam : SeasideParts.Coral),
        }, ring);
        for (var i = 0; i < 4; i++)
        {
            Vector3 At(float turn, float away) => V(7.5 + MathF.Cos(turn) * away, 2.6, 7.5 + MathF.Sin(turn) * away);
            // Each rope starts at the middle of one foam band and ends at the next, where the
            // following rope begins. The first runs from 45 to 135 degrees, and the four close the
            // circle.
            var from = (i + .5f) * MathF.PI / 2;
            buoy.AddRope(At(from, 7), At(from + MathF.PI / 4, 8.8f), At(from + MathF.PI / 2, 7), .42);
            buoy.Add(Surfaces.Painted(SeasideParts.Foam), Ball(At(from, 7), .75));
        }
        return buoy;
    }

    public static Model3D ShellNet()
    {
        const float wide = 46;
        var net = Model3D.OnWall(103284, SubTab.WallOrnament, 46, 3);
        // The net hangs in two arcs between three nails.
        static float Upper(float x) => 14.6f - 3.4f * MathF.Sin(MathF.PI * (x / (wide / 2) % 1));
        // The net is 3.2 tall at the nails and 7.8 in the middle of each arc. At X 11.5, the upper
        // edge is at 11.2 and the lower one at 3.4.
        static float Lower(float x) => Upper(x) - 3.2f - 4.6f * MathF.Sin(MathF.PI * (x / (wide / 2) % 1));
        const float mesh = 2.5f;
        var thread = new Surface(Rgb(0xF3DDB4));
        net.Add(thread, new Shape(p =>
        {
            // These are the coordinates along the two diagonals, counted in meshes. Threads run
            // where either is a whole number, so the distance to the nearest thread is the smaller
            // of the two remainders.
            float u = (p.X + p.Z) * .7071f / mesh, v = (p.X - p.Z) * .7071f / mesh;
            var across = MathF.Min(MathF.Abs(u - MathF.Round(u)), MathF.Abs(v - MathF.Round(v))) * mesh;
            var line = new Vector2(across, p.Y - .7f).Length() - .17f;
            // The larger value wins, so only thread between the two edges remains. The height
            // above or below a sloping edge overstates the real distance: the lower edge is as
            // steep as 1.09, where the true share is about .68. The factor .6 stays under that.
            // Clamping X stops the arcs from continuing beyond the ends.
            return MathF.Max(line, MathF.Max(p.Z - Upper(Math.Clamp(p.X, 0, wide - .01f)), Lower(Math.Clamp(p.X, 0, wide - .01f)) - p.Z) * .6f) * .9f;
        }, V(0, .4, 2), V(wide, 1, 15)));
        foreach (var x in new[] { 0, wide / 2 })
        {
            // The middle point lies 6.8 below the nails, twice the 3.4 by which the upper edge of
            // the net sinks. Change them together, or the rope and the net may part.
            net.AddRope(V(x + .4, .8, 14.6), V(x + wide / 4, .8, 7.8), V(x + wide / 2 - .4, .8, 14.6), .45);
            net.Add(Surfaces.Gold, Ball(V(x + .5, .9, 14.7), .75));
        }
        // The loop adds only the left nail of each arc, so the last one is added here.
        net.Add(Surfaces.Gold, Ball(V(wide - .5, .9, 14.7), .75));
        (float X, uint Color)[] shells = [(6, 0xF9B3A6), (17, 0xFFE9D0), (29.5f, 0x9CD6E8), (41, 0xF9B3A6)];
        // The remainder turns each position into a tilt from -15 to below 15 degrees. At X 6 it is
        // 54 % 30 - 15 = 9.
        foreach (var (x, color) in shells)
            net.Add(SeasideParts.Shell(color), SeasideParts.Scallop(4).Turn(Vector3.UnitY, x * 9 % 30 - 15).Move(x, .9, Upper(x) - 5.4));
        foreach (var (x, color) in new[] { (11.4f, 0xF7C866u), (35, 0xF4877Au) })
            net.Add(Surfaces.Painted(color), SeasideParts.Starfish(2.5).Turn(Vector3.UnitY, x).Move(x, 1.5, Upper(x) - 4.6));
        // Glass balls hang at the lower edge of the net.
        foreach (var x in new[] { 1.8f, 23.4f, 44 })
            net.Add(Surfaces.China(0x7FCDBB), Ball(V(x, 1.8, Lower(x) - .4), 1.5));
        return net;
    }

    /// <summary>A wall shelf that is made of an oar, with a ship in a bottle.</summary>
    public static Model3D OarShelf()
    {
        const float wide = 27;
        var shelf = Model3D.OnWall(103282, SubTab.WallShelf, 27, 6);
        shelf.Add(SeasideParts.Driftwood, Block(V(2, 0, 0), V(wide - 2, 5.6, 1.2), .45));
        shelf.Add(Wood.Honey, Rod(V(3, .9, 13.4), V(20, .9, 13.4), .62));
        shelf.Add(Surfaces.Painted(SeasideParts.Coral), Egg(V(wide - 4, .9, 13.4), V(4, .5, 1.7)), Ball(V(2.4, .9, 13.4), .9));
        foreach (float x in new[] { 4.4, 19.4 })
        {
            shelf.AddRope(V(x, .9, 13.4), V(x, .4, .6), .36);
            shelf.AddRope(V(x, 1, 13.4), V(x, 5.2, .8), .36);
            shelf.Add(SeasideParts.Around(V(x, .9, 13.4)), Ring(Vector3.Zero, .8, .4).Turn(Vector3.UnitY, 90).Move(x, .9, 13.4));
        }
        // The bottle lies on two supports and contains a sailing ship.
        shelf.Add(Wood.Walnut, Block(V(8, 1.4, 1.2), V(8.9, 4.6, 2.2), .2), Block(V(13, 1.4, 1.2), V(13.9, 4.6, 2.2), .2));
        // The egg is cut out of the front of the bottle, from its axis at Y 3 outwards, and the
        // ship and its sea are placed in this opening.
        shelf.Add(Surfaces.China(0xBFE8E4) with { Emission = .1f }, Cut(
            Blend(.8, Rod(V(8.6, 3, 4.2), V(13.4, 3, 4.2), 2.2), Rod(V(14, 3, 4.2), V(17.6, 3, 4.2), .75)),
            Egg(V(11, 5.2, 4.7), V(3.1, 2.2, 1.7)), .3));
        shelf.Add(Surfaces.Painted(0x4C9BD8), Egg(V(11, 3.6, 3.3), V(2.8, .9, .5)));
        // The hull starts at 3.4, below the top of the sea at 3.8, so that it sits in the water.
        shelf.Add(Wood.Cherry, Block(V(9.4, 3.4, 3.4), V(12.6, 4.4, 4.1), .3));
        shelf.Add(Surfaces.Paper,
            Slab(new(P(0, 0), P(1.5, 0), P(0, 2.1)), .3, .1).Move(11.2, 4, 4.2),
            Slab(new(P(-.1, 0), P(-1.2, 0), P(-.1, 1.7)), .3, .1).Move(11, 4, 4.2));
        shelf.Add(Wood.Pale, Rod(V(17.4, 3, 4.2), V(18.3, 3, 4.2), .6));
        shelf.Add(SeasideParts.Shell(0xF9B3A6), SeasideParts.Scallop(3.4).Turn(Vector3.UnitX, 10).Move(22.4, 2, 1.2));
        shelf.Put(Leaves.Posy(SeasideParts.Sea, 0xFFF6DC, 5), V(3.2, .8, 1.2), .72);
        return shelf;
    }

    /// <summary>
    /// Paint receives the position within the opening as fractions from the lower left corner, so
    /// one painting fits any size. Both sizes must exceed 2.6, the width of the two borders
    /// together.
    /// </summary>
    static Model3D Framed(int key, int wide, int tall, Surface frame, Func<float, float, uint> paint)
    {
        var picture = Model3D.OnWall(key, SubTab.Picture, wide, 2);
        // The opening starts at Y .5 and leaves a back plate. The paper reaches .6, just in front
        // of it, and its edges are tucked .3 under the frame.
        picture.Add(frame, Cut(Block(V(0, 0, 0), V(wide, 1.3, tall), .4), Block(V(1.3, .5, 1.3), V(wide - 1.3, 3, tall - 1.3), .1), .1));
        picture.Add(Surfaces.Paper with { Pattern = p => Rgb(paint((p.X - 1.3f) / (wide - 2.6f), (p.Z - 1.3f) / (tall - 2.6f))) },
            Block(V(1, 0, 1), V(wide - 1, .6, tall - 1), .02));
        return picture;
    }

    [ObtainedBy(WayToObtain.Video)]
    public static Model3D LighthousePicture() => Framed(103281, 14, 17, SeasideParts.Driftwood, Paintings.Lighthouse);

    public static Model3D KnotPicture()
    {
        var picture = Framed(103280, 13, 13, SeasideParts.White, (_, _) => SeasideParts.Sea);
        foreach (var side in new[] { -1, 1 })
        {
            // The two ropes of a side share the point at 8.2 and form one loop. Each starts .4
            // beyond the middle, on the opposite side, so that the loops cross at the bottom.
            picture.AddRope(V(6.5 - side * .4, 1.2, 3.2), V(6.5 + side * 4, 1.2, 5.4), V(6.5 + side * 3, 1.2, 8.2), .55);
            picture.AddRope(V(6.5 + side * 3, 1.2, 8.2), V(6.5 + side * 1.2, 1.2, 11.2), V(6.5, 1.2, 7.6), .55);
        }
        // The loose ends continue from the points where the loops start, at 6.1 and 6.9.
        picture.AddRope(V(6.1, 1.2, 3.2), V(4.6, 1.2, 2.1), .5);
        picture.AddRope(V(6.9, 1.2, 3.2), V(8.4, 1.2, 2.1), .5);
        return picture;
    }
}
