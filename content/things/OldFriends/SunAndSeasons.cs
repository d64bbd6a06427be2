using Casolet.Content.Things.Gifts;

namespace Casolet.Content.Things.OldFriends;

[ObtainedBy(WayToObtain.Level)]
public static class SunAndSeasons
{
    /// <summary>A cushion for a pet, below a lamp in the shape of the sun.</summary>
    public static Model3D PocketSun()
    {
        var bed = Model3D.OnFloor(105011, SubTab.PetObj, 22, 23).AddPetSeat(11, 13.4, 4.6).AddLight(12.4, 7, 21, 0xFFD98A, 22);
        var middle = V(11, 13, 0);
        // Twelve puffs of the sky-blue rim surround the cushion.
        bed.Add(Cloth.Velvet(0x8FBDEB), Blend(1, [
            .. Enumerable.Range(0, 12).Select(i => MathF.SinCos(i * MathF.Tau / 12)).Select(side =>
                Egg(middle + V(side.Cos * 7.6, side.Sin * 7.6, 2.6), V(2.5, 2.5, 2.6))),
            Drum(middle, 8, 2.6, 1)]));
        bed.Add(Cloth.Velvet(0xFBCB4A) with
        {
            Pattern = p =>
            {
                var off = new Vector2(p.X - middle.X, p.Y - middle.Y);
                return Rgb(off.Length() < 2.6f + 3 * MathF.Abs(MathF.Cos(MathF.Atan2(off.Y, off.X) * 5)) ? 0xFFF0B0u : 0xFBCB4Au);
            },
        }, Egg(middle + V(0, 0, 2.8), V(6.8, 6.8, 2)));
        bed.Add(Cloth.Felt(0xF4F8FF) with { Grain = p => .2f * Noise(p * 1.2f) },
            Blend(.8, Ball(V(3.4, 3.2, 2.4), 3.1), Ball(V(7.2, 2.6, 1.9), 2.5), Ball(V(2.2, 6.2, 1.5), 2.1)));
        bed.Add(Surfaces.Gold, BentRod(V(3.8, 3, 3), V(1.6, 2.6, 23), V(11, 5, 23), 1.2, .9));
        var sun = V(12.4, 7.4, 21.6);
        var ball = Ball(sun, 5);
        bed.Add(Surfaces.Lampshade(0xFFD24A), ball);
        for (var i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10 + .3f);
            bed.Add(Surfaces.Lampshade(0xFA8F3A, .5f), Rod(sun + V(cos * 4.8, -.8, sin * 4.8), sun + V(cos * 7.4, -1.2, sin * 7.4), 1.5, .7));
        }
        bed.Face(ball, sun, apart: .36, eye: .8, up: .4, asleep: true);
        bed.Add(Surfaces.Ink, BentRod(sun + V(-1.1, 4.95, .5), sun + V(0, 5.2, -1), sun + V(1.1, 4.95, .5), .24, .24));
        return bed;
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

        // The last golden leaf swings in the wind. Two others have already fallen.
        var leaf = Leaves.Blade(5.4f, 1.9f, 0).Turn(Vector3.UnitY, 90).Turn(Vector3.UnitZ, 45);
        var stalk = autumn + V(2.6, 2.6, -3.8);
        var swinging = Model3D.Part().Add(Surfaces.Leaf(0xF9C63F), leaf.Move(stalk - V(0, 0, .8)), Rod(stalk, stalk - V(0, 0, 1.4), .25));
        tree.Add(Surfaces.Leaf(0xF3A035),
            Leaves.Blade(4.2f, 1.5f, .02f).Move(12.4, 19.4, 8.7),
            Leaves.Blade(4.2f, 1.5f, .02f).Turn(Vector3.UnitZ, 70).Move(18.6, 13, 8.7));
        return tree.Add(MovingPart.Turn(swinging, stalk, V(1, 1, 0), 14, MovingPart.Settle(seconds: 1.6, swings: 2, restSeconds: 8)));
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
