/*
 * Builds three knitted gifts: a teapot for tables, a cactus and a pair of mittens for the wall.
 * Each public method returns a new model, and two private helpers serve them: one makes the
 * striped wool of the tea cosy, the other adds a mitten to the model it is given. The knitted look
 * comes from surfaces, while ribs are real relief, made by waves that follow the angle around an
 * upright axis.
 */
namespace Casolet.Content.Things.Gifts;

/// <summary>Gifts that the knitting grandmother, a neighbour, brings to the player.</summary>
[ObtainedBy(WayToObtain.Visitor)]
public static class KnitterGifts
{
    /// <summary>
    /// The stripes are stacked along z, so they run level around whatever wears them. The with
    /// expression copies the striped cloth and replaces just its grain.
    /// </summary>
    static Surface Wool(uint ground, uint stripe, double pair, double share = .5) =>
        Cloth.Striped(ground, stripe, Vector3.UnitZ, pair, share) with { Grain = Cloth.Stitches };

    /// <summary>A teapot in a knitted cover.</summary>
    public static Model3D KnittedTeaCosy()
    {
        var pot = Model3D.Part();
        pot.Add(Surfaces.China(0x7CC9BC),
            Lathe(V(5.8, 4, 0), .8, (2.4, 0), (3.5, 1.6), (3.5, 4)),
            BentRod(V(8.4, 4, 1.8), V(10.8, 4, 1.9), V(11.4, 4, 5.4), 1.05, .6),
            Ring(Vector3.Zero, 1.7, .5).Turn(Vector3.UnitX, 90).Move(2, 4, 3.2));
        // The block removes the egg below z = 3.9, which leaves a dome. Its radius of 3.7 clears
        // the pot's 3.5, so the china doesn't show through.
        pot.Add(Wool(0xE8606C, 0xFFF3DF, 1.9), Both(Egg(V(5.8, 4, 3.4), V(3.7, 3.7, 4.3)), Block(V(0, -1, 3.9), V(12, 9, 9), .2), .2));
        // The factor 22 must be a whole number, or the ribs would break where the angle jumps from
        // pi to -pi.
        pot.Add(Cloth.Knitted(0xFFF3DF), Emboss(Ring(V(5.8, 4, 3.9), 3.45, .9), .15, p => .13f * MathF.Sin(MathF.Atan2(p.Y - 4, p.X - 5.8f) * 22)));
        pot.Add(Cloth.Velvet(0xF7C866) with { Grain = p => .3f * Noise(p * 4) }, Ball(V(5.8, 4, 8.6), 1.6));
        // The steam is given at final size, unlike the pot: the spout's tip at x = 11.4 and y = 4
        // becomes about 9.8 and 3.4 after scaling by .86.
        return Model3D.OnTables(104220, SubTab.Ornament, 10, 7).AddEffect("Steam", 9.8, 3.4, 5).Put(pot, V(0, 0, 0), .86);
    }

    public static Model3D KnittedCactus()
    {
        var cactus = Model3D.OnTables(104221, SubTab.Plant, 7, 6);
        cactus.Add(Surfaces.Terracotta, Leaves.Pot(V(3.5, 3, 0), 1.8f, 2.4f, 3.6f));
        cactus.Add(Cloth.Knitted(0xF3E2C4), Egg(V(3.5, 3, 3.4), V(2, 2, .6)));
        var green = Cloth.Knitted(0x6DB87A);
        // The body is kept apart from the arms because the spines below are placed on its surface
        // alone. It has eight ribs.
        var body = Emboss(Egg(V(3.5, 3, 6.8), V(2.1, 2.1, 4)), .2, p => .16f * MathF.Cos(MathF.Atan2(p.Y - 3, p.X - 3.5f) * 8));
        cactus.Add(green, Blend(.5, body,
            BentRod(V(5, 3, 5.6), V(7.4, 3, 5.3), V(6.8, 3, 8.6), .85, .8),
            BentRod(V(2, 3, 6.8), V(-.2, 3, 6.8), V(.3, 3, 9.4), .75, .7)));
        for (var i = 0; i < 22; i++)
        {
            // Steps of 2.4 radians, about 137.5 degrees, keep the spines from lining up in
            // columns. The division uses 22f because i / 22 would be 0 throughout; up runs from
            // -.45 to about .7.
            float turn = i * 2.4f, up = -.45f + i / 22f * 1.2f;
            cactus.Add(Cloth.Felt(0xFFF6E0),
                Ball(Leaves.FindSurfacePoint(body, V(3.5, 3, 6.8 + up * 2.6), V(MathF.Cos(turn), MathF.Sin(turn), up * .3)), .24));
        }
        for (var i = 0; i < 5; i++)
            cactus.Add(Cloth.Felt(0xF2708C), Egg(V(.9, 0, 0), V(.8, .6, .4)).Turn(Vector3.UnitY, -25).Turn(Vector3.UnitZ, i * 72).Move(3.5, 3, 10.9));
        cactus.Add(Cloth.Felt(0xF7C866), Ball(V(3.5, 3, 11.3), .6));
        return cactus;
    }

    /// <summary>
    /// The right mitten hangs 1.4 higher than the left one, and so does its end of the cord: 11
    /// against 9.6. Each end meets the top of a cuff, which is 6.2 above the mitten's position.
    /// </summary>
    public static Model3D MittensOnCord()
    {
        var pair = Model3D.OnWall(104222, SubTab.WallOrnament, 14, 3);
        pair.Add(Wood.Honey, Drum(Vector3.Zero, 1.1, 2, .4).Turn(Vector3.UnitX, -90).Move(7, 0, 15.4));
        pair.Add(Cloth.Felt(0xFFF3DF),
            BentRod(V(7, 1.4, 16.4), V(4.4, 1.2, 15), V(3.6, 1.3, 9.6), .3, .3),
            BentRod(V(7, 1.4, 16.4), V(9.6, 1.2, 15), V(10.4, 1.3, 11), .3, .3));
        AddMitten(pair, V(3.6, 1.4, 3.2), 1);
        AddMitten(pair, V(10.4, 1.4, 4.6), -1);
        return pair;
    }

    /// <summary>
    /// Adds a mitten that hangs with its cuff up. The thumb is on the +x side for 1 and on the -x
    /// side for -1; the value multiplies both offset and angle, so other numbers would distort the
    /// thumb.
    /// </summary>
    static void AddMitten(Model3D on, Vector3 at, int thumb)
    {
        on.Add(Cloth.Knitted(0x5FA8D8), Blend(.5,
            Egg(at, V(2.5, 1.2, 3.1)),
            Block(at + V(-2, -1, 0), at + V(2, 1, 4.4), .9),
            Egg(Vector3.Zero, V(.95, .9, 1.9)).Turn(Vector3.UnitY, thumb * -32).Move(at + V(thumb * 2.5, 0, .8))));
        on.Add(Cloth.Knitted(0xFFF3DF), Block(at + V(-2.4, -1.25, 4), at + V(2.4, 1.3, 6.2), .7));
        on.Add(Cloth.Felt(0xF2708C), Slab(Heart(1.35), .6, .25).Move(at + V(0, 1.2, .2)));
    }
}
