namespace Casolet.Content.Things.Outdoors;

/// <summary>Plants and other objects around the player's house. They are part of the scenery, so they aren't in the furniture catalogue.</summary>
public static class GardenObjects
{
    /// <summary>A round bush.</summary>
    /// <param name="blossom">The color of the blossoms. Null for none.</param>
    public static Model3D Bush(float size, int seed, uint leaf, uint? blossom = null)
    {
        var bush = Model3D.Part();
        var green = Surfaces.Leaf(leaf) with { Gloss = .2f, Grain = p => .35f * Noise(p * 1.7f) };
        var puffs = new Shape[7];
        for (var i = 0; i < puffs.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
            var r = i == 0 ? 0 : .27f;
            puffs[i] = Ball(
                V(size * (.5 + cos * r), size * (.5 + sin * r), size * (i == 0 ? .46 : .24 + .14 * HashNoise(i, seed))),
                size * (i == 0 ? .32 : .25));
        }
        bush.Add(green, Blend(size * .08, puffs));
        if (blossom is not { } color)
            return bush;
        var petals = Cloth.Felt(color);
        for (var i = 0; i < 22; i++)
        {
            // Distribute the blossoms evenly over the upper half of the bush, then move them outwards to the surface of the leaves.
            float up = 1 - i / 22f, turn = i * 2.4f + seed, flat = MathF.Sqrt(1 - up * up);
            var way = V(MathF.Cos(turn) * flat, MathF.Sin(turn) * flat, up * .9);
            var at = V(size / 2, size / 2, size * .3f) + way * size * .2f;
            bush.Add(petals, Ball(Leaves.FindSurfacePoint(bush.Solids[0].Shape, at, way), size * .05 + .25));
        }
        return bush;
    }

    /// <summary>A tuft of grass with three small daisies.</summary>
    public static Model3D Daisies(uint petal, int seed)
    {
        var tuft = Model3D.Part();
        for (var i = 0; i < 7; i++)
            tuft.Add(Surfaces.Leaf(0x86C472),
                Leaves.Blade(2.8f, .42f, .04f).Turn(Vector3.UnitY, -50 - i % 3 * 12).Turn(Vector3.UnitZ, i * 51 + seed * 20).Move(3.5f, 3.5f, 0));
        for (var i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.1f + seed);
            var at = V(3.5 + cos * 1.9, 3.5 + sin * 1.9, 1.8 + i * .6);
            for (var j = 0; j < 5; j++)
            {
                var (up, along) = MathF.SinCos(j * MathF.Tau / 5);
                tuft.Add(Cloth.Felt(petal), Egg(at + V(along * .62, up * .62, 0), V(.55, .55, .3)));
            }
            tuft.Add(Cloth.Felt(0xF3C65B), Egg(at + V(0, 0, .25), V(.48, .48, .32)));
        }
        return tuft;
    }

    public static Model3D SteppingStone(float size, int seed)
    {
        var stone = Model3D.Part();
        var middle = V(size / 2, size / 2, 0);
        var wide = size / 2 - .5f;
        // The outline of the stone is an irregular circle.
        float Rim(Vector3 p) => wide * (.84f + .16f * Noise(Vector3.Normalize(p with { Z = 0 }) * 1.3f + V(seed * 5, 9, 9)));
        stone.Add(new Surface(Rgb(0xEADFCF)) { Grain = p => .12f * Noise(p * .8f) + .04f * Noise(p * 4) }, new Shape(p =>
        {
            p -= middle;
            float flat = (MathF.Sqrt(p.X * p.X + p.Y * p.Y) - Rim(p)) * .8f + .5f, deep = MathF.Abs(p.Z) - .4f;
            return MathF.Min(MathF.Max(flat, deep), 0)
                + MathF.Sqrt(MathF.Max(flat, 0) * MathF.Max(flat, 0) + MathF.Max(deep, 0) * MathF.Max(deep, 0)) - .5f;
        }, V(0, 0, -.9), V(size, size, .9)));
        return stone;
    }

    /// <summary>Two steps that lead up to the house.</summary>
    public static Model3D Steps()
    {
        var steps = Model3D.Part();
        steps.Add(Surfaces.Painted(0xFFF3E2) with { Gloss = .3f },
            Block(V(.6f, 0, 0), V(21.4f, 5.2f, 4.8f), .4f),
            Block(V(.6f, 4, 0), V(21.4f, 10.4f, 2), .4f));
        steps.Add(Wood.Honey, Block(V(0, 0, 4.5), V(22, 5.8, 5.5), .35), Block(V(0, 5, 1.8), V(22, 11, 2.8), .35));
        return steps;
    }

    public static Model3D Mailbox()
    {
        var box = Model3D.Part();
        box.Add(Wood.Upright(Wood.Pale), Block(V(3.2, 2, 0), V(4.8, 3.6, 13), .4));
        box.Add(Surfaces.Painted(0xEE7F8C), Both(Block(V(0, 0, 12.4), V(8, 5.8, 18.6), .6), Rod(V(-3, 2.9, 14.9), V(11, 2.9, 14.9), 3.5), .4));
        box.Add(Surfaces.Painted(0xF3C65B), Block(V(6.2, 5.6, 16), V(6.8, 6.2, 20), .2), Block(V(4.9, 5.6, 18.6), V(6.8, 6.2, 20), .2));
        return box;
    }

    /// <summary>A fence that runs along the x axis.</summary>
    public static Model3D Fence(int pickets)
    {
        var fence = Model3D.Part();
        var white = Surfaces.Painted(0xFFFAF0) with { Gloss = .3f };
        fence.Add(white, Block(V(0, .2, 3), V(pickets * 4.4, 1, 4.4), .25), Block(V(0, .2, 8), V(pickets * 4.4, 1, 9.4), .25));
        var picket = Slab(new(new(0, 0), new(3, 0), new(3, 10.8f), new(1.5f, 13), new(0, 10.8f)), 1, .3f);
        for (var i = 0; i < pickets; i++)
            fence.Add(white, picket.Move(.7 + i * 4.4, 1.4, 0));
        return fence;
    }

    /// <summary>A tree for the background.</summary>
    public static Model3D Tree(float size, int seed, uint leaf)
    {
        var tree = Model3D.Part();
        tree.Add(Wood.Walnut, Rod(V(size / 2, size / 2, 0), V(size / 2, size / 2, size * .6), size * .06, size * .04));
        var puffs = new Shape[10];
        for (var i = 0; i < puffs.Length; i++)
        {
            float turn = i * 2.4f + seed, up = i / 9f, away = MathF.Sin((up * .8f + .2f) * MathF.PI) * .26f;
            puffs[i] = Ball(
                V(size * (.5 + MathF.Cos(turn) * away), size * (.5 + MathF.Sin(turn) * away), size * (.55 + up * .55)),
                size * (.24 - up * .06));
        }
        tree.Add(Surfaces.Leaf(leaf) with { Gloss = 0, Grain = p => .5f * Noise(p * .9f) }, Blend(size * .05f, puffs));
        return tree;
    }

    public static Model3D Cloud(float wide, int seed)
    {
        var cloud = Model3D.Part();
        var puffs = new Shape[11];
        for (var i = 0; i < puffs.Length; i++)
        {
            float along = (i - 5) / 5f, r = (.13f - .05f * along * along + .045f * HashNoise(i, seed)) * wide;
            var up = i % 2 == 0 ? 0 : (1 - along * along) * wide * .13f;
            puffs[i] = Ball(V(along * wide * .4, (i % 3 - 1) * wide * .06, r * .8 + up), r);
        }
        // Clouds are flat at the bottom.
        cloud.Add(new Surface(Vector3.One) { Fuzz = .3f, Emission = .28f },
            Both(Blend(wide * .018f, puffs), Block(V(-wide, -wide, 0), V(wide, wide, wide), 0), wide * .05f));
        return cloud;
    }
}
