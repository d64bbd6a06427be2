/*
 * Builds the armchairs and egg chairs of a cottage from padded blocks, rolls and hollowed eggs.
 * Each public method returns a finished model that includes the position of the sitter. The blue
 * and the rose armchair share one private method and differ only in key and colors, so a change of
 * shape there affects both.
 */
namespace Casolet.Content.Things.Cottage;

public static class Armchairs
{
    public static Model3D BlueArmchair() => Armchair(103006, 0x7FB4E4, 0xF7C866);

    public static Model3D RoseArmchair() => Armchair(103007, 0xF4A3B2, 0xFFF3DF);

    /// <summary>A velvet armchair whose back consists of upright padded rolls.</summary>
    public static Model3D ShellChair()
    {
        var velvet = Cloth.Felt(0x8ED8C5) with { Fuzz = .6f };
        var chair = Model3D.OnFloor(103036, SubTab.Sofa, 19, 18).Sit(9.5, 10.5, 10.2);
        // The back and the arms of the chair consist of upright padded rolls, which form a horseshoe.
        const int count = 15;
        // The rolls must overlap to blend into one padded wall.
        var rolls = new Shape[count];
        for (var i = 0; i < count; i++)
        {
            // The value along runs from -1 to 1, with 0 at the middle of the back. The turn
            // reaches 90 degrees at a distance of .617, which is 1 / 1.62, and stays there.
            float along = i / (count - 1f) * 2 - 1, side = MathF.Abs(along), turn = Math.Clamp(along * 1.62f, -1, 1) * MathF.PI / 2;
            var (sin, cos) = MathF.SinCos(turn);
            // From .617 on, the rolls move straight forward as arms, to y 15.9 at the ends. That
            // number has to change together with the 1.62 above. The top falls from 18.6 at the
            // back to 11 at the arms.
            float x = 9.5f + sin * 7.7f, y = 9.4f - cos * 7.4f + MathF.Max(side - .617f, 0) * 17, top = 18.6f - 7.6f * SmoothStep(.3f, .85f, side);
            rolls[i] = Rod(V(x, y, 4.6), V(x + sin * .6, y - cos * .7, top - 1.7), 1.6, 1.7);
        }
        chair.Add(velvet, Blend(.7, rolls));
        chair.Add(velvet, Block(V(2, 3, 2.6), V(17, 16.6, 7.2), 2.2));
        // The seat cushion ends at height 10.2, the height given to Sit. Change both together.
        chair.Add(Cloth.Felt(0xFFF3DF), Block(V(3.6, 4.6, 6.4), V(15.4, 17.4, 10.2), 1.8));
        // The pillow is tilted while it is still at the origin and only then moved, so that the
        // turns do not shift its position.
        chair.Add(Cloth.Felt(0xF6C455), Cushion(Vector3.Zero, 4, 4, 2).Turn(Vector3.UnitX, 64).Turn(Vector3.UnitY, 10).Move(8.6, 8, 13.2));
        chair.AddLegs(Wood.Honey, 3.4, 15.6, 4.2, 15, 3);
        return chair;
    }

    static Model3D Armchair(int key, uint color, uint cushion)
    {
        var chair = Model3D.OnFloor(key, SubTab.Sofa, 20, 18).Sit(10, 10.5, 10.6);
        var cloth = Cloth.Felt(color);
        // In order: base, back, two arms and seat cushion. The cushion reaches .2 into each arm,
        // which closes the gaps, and its top at 10.6 is the height given to Sit.
        chair.Add(cloth,
            Block(V(1, 1, 2.6), V(19, 16.6, 8), 1.4), Block(V(1.6, .4, 4), V(18.4, 6.4, 20), 3),
            Block(V(0, 1.2, 2.8), V(5, 17.2, 12.4), 2.4), Block(V(15, 1.2, 2.8), V(20, 17.2, 12.4), 2.4),
            Block(V(4.8, 5, 7), V(15.2, 17.4, 10.6), 1.6));
        chair.Add(Cloth.Felt(cushion), Cushion(Vector3.Zero, 4, 3.8, 2).Turn(Vector3.UnitX, 66).Turn(Vector3.UnitY, 10).Move(10, 9, 14));
        // The legs end at height 3, inside the base that starts at 2.6.
        foreach (float x in new[] { 2.8, 17.2 })
            foreach (float y in new[] { 2.8, 15 })
                chair.Add(Wood.Walnut, Lathe(V(x, y, 0), .2, (.7, 0), (1.1, 3)));
        return chair;
    }

    /// <summary>A hanging egg-shaped chair of rattan, with cushions.</summary>
    public static Model3D SwingingEgg()
    {
        var chair = Model3D.OnFloor(103008, SubTab.Sofa, 20, 18).Sit(10, 11.5, 10.6);
        // The inner egg is moved forward, so it leaves a wall at the back and breaks through the
        // front as an opening: it reaches y 23.2, the outer egg only 17.6.
        chair.Add(Surfaces.Rattan(0xE3B981, V(10, 9, 16)), Cut(Egg(V(10, 9, 16), V(9.4, 8.6, 12)), Egg(V(10, 13.2, 17.4), V(7.9, 10, 9.6)), .7));
        chair.Add(Surfaces.Painted(0xFFF6E6),
            BentRod(V(18.4, 4, .8), V(24, 3, 40), V(15, 7, 38.6), 1, .9),
            BentRod(V(15, 7, 38.6), V(10.4, 8.6, 38), V(10, 9, 33.4), .9, .7),
            Lathe(V(11, 7, 0), .4, (9.4, 0), (9.4, 1), (2, 1.8)));
        // The rod hangs from the end of the stand and stops at 27.4, just inside the shell, whose
        // top is at 28.
        chair.Add(Surfaces.Gold, Rod(V(10, 9, 33.4), V(10, 9, 27.4), .35), Ball(V(10, 9, 33), .9));
        chair.Add(Cloth.Felt(0x6FBFAE), Egg(V(10, 11.4, 8.4), V(7, 5.6, 2.4)));
        chair.Add(Cloth.Striped(0xFFF6E8, 0xF6C866, Vector3.UnitX, 2),
            Cushion(Vector3.Zero, 4.2, 3.8, 1.9).Turn(Vector3.UnitX, 66).Turn(Vector3.UnitY, -8).Move(11.6, 7.6, 13.4));
        return chair;
    }

    /// <summary>An egg-shaped wicker chair on a round base.</summary>
    public static Model3D WickerEgg()
    {
        var chair = Model3D.OnFloor(103009, SubTab.Sofa, 17, 17).Sit(8.5, 9.5, 11);
        var middle = V(8.5, 8, 14);
        // Two blended eggs are removed. The first hollows the shell and leaves a back wall of 1.4;
        // the second lies further forward and widens the opening.
        var shell = Cut(
            Egg(middle, V(8.4, 7.6, 10)),
            Blend(.6, Egg(middle + V(0, 1.2, .4), V(7.4, 7.4, 8.9)), Egg(middle + V(0, 7.4, .6), V(7.2, 7, 8.4))), .5);
        chair.Add(Surfaces.Rattan(0xDDAA6E, middle), shell);
        // The foot ends at height 5, one unit above the bottom of the shell, so the shell rests in
        // it.
        chair.Add(Wood.Honey, Drum(V(8.5, 8, 0), 6, 1.1, .5), Lathe(V(8.5, 8, .6), .3, (1.6, 0), (1.2, 2), (2.2, 4.4)));
        chair.Add(Cloth.Felt(0xFFF3E0), Cushion(V(8.5, 9.2, 8.6), 6.2, 5.8, 2.4));
        chair.Add(Cloth.Striped(0xF9A8B6, 0xFFF3E6, Vector3.UnitX, 1.8),
            Cushion(Vector3.Zero, 3.5, 3.5, 1.8).Turn(Vector3.UnitX, 66).Turn(Vector3.UnitY, -14).Move(7.6, 7.4, 12.8));
        return chair;
    }
}
