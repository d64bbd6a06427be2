/*
 * Builds two pieces of pottery from simple solids, a vase and a teapot. Each method starts a
 * Model3D with its tab and size, joins shapes with Blend or trims them with Both, and adds each
 * result together with a surface. The methods share no state, and each returns the model it has
 * filled.
 */
namespace Casolet.Content.Things.Gifts;

/// <summary>Gifts from the potter, one of the player's neighbours.</summary>
[ObtainedBy(WayToObtain.Visitor)]
public static class PotterGifts
{
    /// <summary>A vase with a sleeping face and flowers.</summary>
    public static Model3D DreamingVase()
    {
        var vase = Model3D.OnTables(104300, SubTab.Plant, 8, 8);
        var (skin, glaze) = (Rgb(0xC9ECE2), Rgb(0x4FA3B8));
        // The border between glaze and skin lies near z = 5.9 at the front and falls to about 1.9
        // at the back, because SmoothStep goes from 0 at y = 4.6 to 1 at y = 2.8. The sine adds
        // seven waves around the axis at (4, 4).
        var clay = Surfaces.China(0xC9ECE2) with
        {
            Gloss = .9f,
            // The glaze covers the back of the head like hair.
            Pattern = p => p.Z > 5.9f - 4 * SmoothStep(4.6f, 2.8f, p.Y) + .5f * MathF.Sin(MathF.Atan2(p.Y - 4, p.X - 4) * 7) ? glaze : skin,
        };
        // The egg reaches down to 3.6 - 4 = -.4, so the block cuts it at z = 0 to give the vase a
        // flat base.
        var head = Blend(.8,
            Both(Egg(V(4, 4, 3.6), V(3.7, 3.7, 4)), Block(V(0, 0, 0), V(8, 8, 9), .3), .3),
            Lathe(V(4, 4, 6), .3, (2, 0), (2.5, 1.9)));
        vase.Add(clay, head);
        foreach (var side in new[] { -1, 1 })
        {
            // Eyelids and cheeks start from points found on the head itself, so they follow its
            // surface when the egg changes.
            Vector3 Skin(double x, double z) => Leaves.FindSurfacePoint(head, V(4, 4, 3.9), Vector3.Normalize(V(side * x, 1, z)));
            vase.Add(Surfaces.Ink, BentRod(Skin(.24, .1), Skin(.41, -.18), Skin(.58, .1), .15, .15));
            // The grown head trims the ball to .06 above the skin, which leaves a thin patch
            // instead of a bump.
            vase.Add(Cloth.Felt(0xF9A8A0), Both(Ball(Skin(.64, -.28), .52), head.Grow(.06), .05));
        }
        vase.Add(Surfaces.Painted(0xE8707C), BentRod(V(3.4, 7.45, 2.3), V(4, 7.5, 1.7), V(4.6, 7.45, 2.3), .2, .2));
        vase.Add(Surfaces.China(0xC9ECE2), Egg(V(4, 7.6, 3.4), V(.45, .25, .55)));
        for (var i = 0; i < 16; i++)
            vase.Add(Leaves.Greens[i % 3],
                Leaves.Blade(4.4f + i % 4 * .5f, .75f, .07f).Turn(Vector3.UnitY, -48 - i % 3 * 13).Turn(Vector3.UnitZ, i * 137).Move(4, 4, 7.2));
        foreach (var (x, y, z, color) in new[] { (2.6, 5.2, 12.2, 0xFFF8ECu), (5.6, 4.6, 11.4, 0xF7A3B4u), (4, 2.6, 13, 0xFFF8ECu) })
        {
            vase.Add(Leaves.Greens[1], Rod(V(4, 4, 7), V(x, y, z), .22));
            for (var petal = 0; petal < 6; petal++)
                vase.Add(Cloth.Felt(color), Egg(V(.95, 0, 0), V(.7, .5, .32)).Turn(Vector3.UnitZ, petal * 60).Turn(Vector3.UnitX, -28).Move(x, y, z));
            vase.Add(Cloth.Felt(0xF7C04E), Ball(V(x, y + .1, z + .25), .6));
        }
        return vase;
    }

    /// <summary>
    /// A teapot in the shape of an elephant that looks towards +x, with the trunk as its spout.
    /// </summary>
    public static Model3D ElephantTeapot()
    {
        // The steam starts at z = 8.4, just above the end of the trunk at (13.2, 4.5, 7.8), so
        // move both together.
        var pot = Model3D.OnTables(104301, SubTab.Ornament, 14, 9).AddEffect("Steam", 13.2, 4.5, 8.4);
        var glaze = Surfaces.China(0xA9B4F0);
        var head = Ball(V(8.8, 4.5, 5.2), 2.5);
        pot.Add(glaze, Blend(.7,
            Egg(V(5.4, 4.5, 4.2), V(3.8, 3.4, 3.3)), head,
            BentRod(V(10.6, 4.5, 4.4), V(13.2, 4.5, 3), V(13.2, 4.5, 7.8), 1.15, .7)));
        foreach (var x in new[] { 3.6, 7.6 })
            foreach (var y in new[] { 2.7, 6.3 })
                pot.Add(glaze, Rod(V(x, y, 1), V(x, y, 2.4), 1.05));
        foreach (var side in new[] { -1, 1 })
        {
            pot.Add(glaze, Egg(Vector3.Zero, V(1.7, .5, 2)).Turn(Vector3.UnitZ, side * 28).Move(7.9, 4.5 + side * 3, 5.9));
            // The pink inner ear is smaller and lies .3 further out than the ear, or the glaze
            // would hide it.
            pot.Add(Surfaces.China(0xF7B3C4), Egg(Vector3.Zero, V(1.15, .35, 1.45)).Turn(Vector3.UnitZ, side * 28).Move(8, 4.5 + side * 3.3, 5.9));
            pot.Add(Surfaces.Ink, Ball(V(10.4, 4.5 + side * 1.75, 5.8), .34));
        }
        pot.Add(glaze, BentRod(V(2.2, 4.5, 6), V(-1.4, 4.5, 6.4), V(2, 4.5, 2.6), .5, .5));
        pot.Add(Surfaces.China(0xF7C866), Egg(V(5.2, 4.5, 7.3), V(1.9, 1.9, .6)), Ball(V(5.2, 4.5, 8.3), .65));
        return pot;
    }
}
