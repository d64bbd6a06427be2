using Casolet.Content.Things.Gifts;

namespace Casolet.Content.Things.OldFriends;

[ObtainedBy(WayToObtain.Level)]
public static class SunAndSeasons
{
    /// <summary>A basket for a pet. The sun, which is a lamp, looks over the cloud behind it.</summary>
    public static Model3D PocketSun()
    {
        var bed = Model3D.OnFloor(105011, SubTab.PetObj, 22, 23).AddPetSeat(11, 13.4, 5.6).AddLight(11, 8, 20, 0xFFD98A, 22);
        var middle = V(11, 13.4, 0);
        bed.Add(Surfaces.Wicker(0xD9A062), Lathe(middle, .8, (7.4, 0), (9.2, 4.6)));
        bed.Add(Cloth.Velvet(0x5E9FE0), Emboss(Ring(middle + V(0, 0, 5), 7.3, 2.1), .3, p =>
            .3f * MathF.Abs(MathF.Sin(MathF.Atan2(p.Y - middle.Y, p.X - middle.X) * 6))));
        var print = P(middle.X, middle.Y + .4);
        bed.Add(Cloth.Velvet(0xFFF0CF) with { Pattern = p => Rgb(IsPaw(new Vector2(p.X, p.Y) - print) ? 0xEE7F6Bu : 0xFFF0CFu) },
            Egg(middle + V(0, 0, 4), V(7, 7, 1.8)));
        bed.Add(Surfaces.Painted(0xE9506E) with { Pattern = static p => Rgb(p.Z is > 1.8f and < 2.8f ? 0xFFF3DFu : 0xE9506Eu) },
            Ball(V(2.6, 20.4, 2.3), 2.3));

        bed.Add(Cloth.Felt(0xF4F8FF) with { Grain = p => .12f * Noise(p * 1.2f) }, Blend(1,
            Ball(V(3.8, 4.2, 4), 4), Ball(V(18.2, 4.2, 4), 4), Ball(V(6, 4.4, 9), 4), Ball(V(16, 4.4, 9), 4), Ball(V(11, 4.8, 10.6), 4.4),
            Block(V(4, 1, .2), V(18, 6, 9), 2)));
        var sun = V(11, 4.9, 19.4);
        var ball = Egg(sun, V(5.8, 4.8, 5.8));
        bed.Add(Surfaces.Lampshade(0xFFD24A), ball);
        var rays = Curve(static a => P(Math.Sin(a), Math.Cos(a)) * (5.6f + 4 * MathF.Abs(a / MathF.Tau * 10 % 1 * 2 - 1)), 100);
        bed.Add(Surfaces.Lampshade(0xFA8F3A, .5f), Slab(rays, 2.6, .7).Move(sun - V(0, .6, 0)));
        bed.Face(ball, sun, apart: .46, eye: .85, up: .3);
        bed.Add(Surfaces.Ink, BentRod(sun + V(-1.1, 4.6, -.9), sun + V(0, 4.9, -2.6), sun + V(1.1, 4.6, -.9), .3, .3));
        return bed;
    }

    /// <summary>Tells whether a point is on the print of a paw around the origin.</summary>
    static bool IsPaw(Vector2 at)
    {
        Vector2[] toes = [P(-3.2, -1), P(-1.2, -2.9), P(1.2, -2.9), P(3.2, -1)];
        return ((at - P(0, 1.4)) / P(2.6, 2)).Length() < 1 || toes.Any(toe => Vector2.Distance(at, toe) < 1.05f);
    }

    /// <summary>A tree with four crowns, one for each season.</summary>
    public static Model3D YearTree()
    {
        var tree = Model3D.OnFloor(105019, SubTab.Plant, 30, 30).AddLight(9, 21, 33, 0xFFC6D6, 22).AddEffect("Twinkle", 9, 24, 36, 1.6);
        tree.Add(Surfaces.China(0x5E8FD6) with { Pattern = static p => Rgb(p.Z is > 3.4f and < 5.6f ? 0xFFF3DFu : 0x5E8FD6u) },
            Leaves.Pot(V(15, 15, 0), 6, 7.6f, 9));
        tree.Add(Surfaces.Soil, Drum(V(15, 15, 6), 7, 2.2, .4));
        var (spring, autumn, summer, winter) = (V(8.6, 21.4, 31), V(21.4, 21.4, 28.6), V(21.4, 8.6, 31.4), V(8.6, 8.6, 33));
        tree.Add(Wood.Upright(Wood.Walnut), Blend(1.4, [
            Lathe(V(15, 15, 7), .6, (3.4, 0), (2.2, 4), (2, 13)),
            .. new[] { spring, summer, autumn, winter }.Select(crown => BentRod(V(15, 15, 17), V(15, 15, 23), crown - V(0, 0, 2), 2, 1.2))]));

        var blossom = Slab(Curve(a => P(Math.Sin(a), Math.Cos(a)) * (1.1f + .75f * MathF.Abs(MathF.Cos(a * 2.5f)))), .9, .35).Turn(Vector3.UnitX, 90);
        AddCrown(tree, spring, 0xF598B4, (place, i) => tree
            .Add(i % 3 == 0 ? Surfaces.Lampshade(0xFFF6F8) : Cloth.Felt(0xFFF6F8), place(blossom))
            .Add(Cloth.Felt(0xE9668C), place(Ball(V(0, 0, .4), .6))));
        AddCrown(tree, summer, 0x5FB064, (place, _) => tree.Add(Surfaces.China(0xE0354E), place(Ball(V(0, 0, .2), 1.1))));
        uint[] golden = [0xE5662E, 0xF9CE55, 0xF08A35];
        AddCrown(tree, autumn, 0xF3AC3A, (place, i) => tree.Add(Surfaces.Leaf(golden[i % 3]), place(Egg(Vector3.Zero, V(1.3, 2.2, .75)))));
        AddCrown(tree, winter, 0x6FA89C, static (_, _) => { });
        tree.Add(Cloth.Felt(0xF6FAFF) with { Grain = p => .25f * Noise(p * 1.3f) },
            Blend(1.4, [.. GetPuffs(winter).Select(at => Egg(at + V(0, 0, 1.7), V(4.3, 4.3, 3.2)))]));

        // The last golden leaf swings on a bare twig. Two others have already fallen.
        var stalk = V(23.4, 15, 19.2);
        tree.Add(Wood.Upright(Wood.Walnut), BentRod(V(15, 15, 14), V(20, 15, 15), stalk, 1, .6));
        var leaf = Leaves.Blade(5.8f, 2.3f, 0).Turn(Vector3.UnitY, 90).Turn(Vector3.UnitZ, 90);
        var swinging = Model3D.Part().Add(Surfaces.Leaf(0xF9B52E), leaf.Move(stalk - V(0, 0, 1.2)), Rod(stalk, stalk - V(0, 0, 2), .35));
        tree.Add(Surfaces.Leaf(0xF3A035),
            Leaves.Blade(4.2f, 1.5f, .02f).Move(12.4, 19.4, 8.7),
            Leaves.Blade(4.2f, 1.5f, .02f).Turn(Vector3.UnitZ, 70).Move(18.6, 13, 8.7));
        return tree.Add(MovingPart.Turn(swinging, stalk, Vector3.UnitY, 16, MovingPart.Settle(seconds: 1.6, swings: 2, restSeconds: 8)));
    }

    static Vector3[] GetPuffs(Vector3 crown) =>
        [crown + V(0, 0, .6), crown + V(2.8, 1.2, -.8), crown + V(-2.4, 2, -.6), crown + V(0, -2.8, -.4), crown + V(.2, .2, 2.4)];

    /// <param name="grow">
    /// Adds a blossom, a fruit or a leaf. The first argument moves a shape from the origin to the surface of the crown, with its top outwards. The
    /// second one is its number.
    /// </param>
    static void AddCrown(Model3D tree, Vector3 at, uint leaves, Action<Func<Shape, Shape>, int> grow)
    {
        var crown = Blend(1.2, [.. GetPuffs(at).Select(static puff => Ball(puff, 4.2))]);
        tree.Add(Surfaces.Leaf(leaves) with { Gloss = .2f, Grain = static p => .35f * Noise(p * 1.7f) }, crown);
        const int count = 24;
        for (var i = 0; i < count; i++)
        {
            float up = 1 - (i + .5f) / count * 1.5f, flat = MathF.Sqrt(1 - up * up), turn = i * 2.4f;
            var point = Leaves.FindSurfacePoint(crown, at, V(MathF.Cos(turn) * flat, MathF.Sin(turn) * flat, up));
            grow(shape => shape.Turn(Vector3.UnitY, Math.Acos(up) * 180 / Math.PI).Turn(Vector3.UnitZ, turn * 180 / Math.PI).Move(point), i);
        }
    }
}
