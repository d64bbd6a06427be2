using Casolet.Content.Interface;
using Casolet.Content.Things;

namespace Casolet.Content.Scenes;

/// <summary>
/// The 3D model of a pot plant on which diamonds grow. One of its three blossoms is open. Its front faces +y, and the origin is at its foot.
/// </summary>
static class PottedDiamondPlant
{
    /// <summary>The positions of the blossoms, and their angles in degrees.</summary>
    static readonly (Vector3 At, float Lean)[] places = [(V(-12.6f, 2, 30), -22), (V(-1, 2, 41), -3), (V(13.5f, 2, 30), 22)];

    static readonly Surface stalk = Surfaces.Leaf(0x62B07A);
    static readonly Surface calyx = Surfaces.Leaf(0x7CC98C);

    public static Model3D Pot()
    {
        var plant = Model3D.Part();
        var clay = Surfaces.Painted(0xF7A48C) with { Gloss = .35f, Grain = p => .03f * Noise(p * 3) };
        plant.Add(clay, Leaves.Pot(Vector3.Zero, 6.4f, 8.6f, 13));
        plant.Add(Surfaces.Painted(0xFFF3E2), Slab(Heart(2.5f), 1, .3f).Move(0, 7.9f, 5.6f));
        plant.Add(Surfaces.Soil, Egg(V(0, 0, 11.4f), V(7.6f, 7.6f, 1.5f)));
        for (var i = 0; i < places.Length; i++)
        {
            var (at, lean) = places[i];
            plant.Add(stalk, BentRod(V(at.X * .12f, 0, 11), V(at.X * .2f + MathF.Sin(i * 2.1f) * 2, at.Y * .5f, at.Z * .72f), at, .95f, .6f));
            AddBlossom(plant, isOpen: i == 0, at, lean, i == 1 ? 1.4f : 1.12f);
        }
        // Large leaves at the bottom hide the ends of the stalks. Small ones grow along them.
        for (var i = 0; i < 9; i++)
            plant.Add(Leaves.Greens[i % 3], Leaves.Blade(11.6f - i % 3 * 1.6f, 3.2f, .035f)
                .Turn(Vector3.UnitY, -30 - i % 3 * 12).Turn(Vector3.UnitZ, i * 40 + 28).Move(0, 0, 11.4f));
        foreach (var (x, z, turn, length) in new[]
        {
            (.6f, 24f, 168f, 5.5f), (.8f, 28f, 14f, 7f), (.2f, 32f, 196f, 7f),
            (0, 35.5f, -10f, 6.5f), (-6.2f, 23.4f, 150f, 7.5f), (5.4f, 22.6f, 30f, 7.5f),
        })
            plant.Add(Leaves.Greens[(int)z % 2],
                Leaves.Blade(length, length * .3f, .04f).Turn(Vector3.UnitY, -36).Turn(Vector3.UnitZ, turn).Move(x, 1, z));
        return plant;
    }

    static void AddBlossom(Model3D plant, bool isOpen, Vector3 at, float lean, float size)
    {
        Shape Put(Shape shape) => shape.Scale(size).Turn(Vector3.UnitY, lean).Move(at);
        AddDiamond(plant, at, lean, isOpen ? size : size * .62f, isOpen ? 5.4f : 7.6f);
        plant.Add(calyx, Put(Egg(V(0, 0, .2f), V(1.5f, 1.5f, 1.4f))));
        // The small leaves around a diamond open wider when it is ripe.
        var angle = isOpen ? 30 : 16;
        for (var i = 0; i < 6; i++)
            plant.Add(calyx, Put(Leaves.Blade(6.2f, 2.1f, .05f).Turn(Vector3.UnitY, -90 + angle).Move(.7f, 0, 0).Turn(Vector3.UnitZ, i * 60 + 20)));
    }

    static void AddDiamond(Model3D on, Vector3 at, float lean, float size, float up)
    {
        var gem = Diamonds.Large().Solids[0];
        var place = Matrix4x4.CreateTranslation(0, 0, up) * Matrix4x4.CreateScale(size)
            * Matrix4x4.CreateFromAxisAngle(Vector3.UnitY, lean * MathF.PI / 180) * Matrix4x4.CreateTranslation(at);
        Matrix4x4.Invert(place, out var back);
        var facets = gem.Surface.Pattern!;
        on.Add(gem.Surface with { Pattern = p => facets(Vector3.Transform(p, back)) },
            gem.Shape.Move(0, 0, up).Scale(size).Turn(Vector3.UnitY, lean).Move(at));
    }
}
