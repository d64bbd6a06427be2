/*
 * Builds the models from simple solids such as balls, blocks and lathed profiles, each paired with
 * a surface. Z points up and the ground is at 0. Each method returns a new model and keeps no
 * state, so equal arguments give the same shape. Most shapes are laid out directly on their
 * footprint, while Duck and Empty first build a part in convenient units and then put it into the
 * result at another scale. TownPlan places the results on the map.
 */
using Casolet.Content.Things;

namespace Casolet.Content.Town;

/// <summary>3D models of trees, animals and other objects between the homes of the town.</summary>
public static class TownScenery
{
    /// <summary>A tree with a round treetop.</summary>
    /// <param name="fruit">The color of fruit or blossoms. Null for a tree without any.</param>
    public static Model3D Tree(float size, int seed, uint leaf, uint? fruit = null)
    {
        var tree = Model3D.Part((int)size, (int)size);
        var half = size / 2;
        // The profile consists of pairs of radius and height. At size 15 the trunk narrows from
        // 1.5 at the ground to 0.825 at height 10.5, where the treetop already hides its end.
        tree.Add(Wood.Honey, Lathe(V(half, half, 0), .3f, (size * .10f, 0), (size * .072f, size * .08f), (size * .055f, size * .7f)));
        var puffs = new Shape[9];
        for (var i = 0; i < puffs.Length; i++)
        {
            // A step of 2.4 radians is close to the golden angle, so successive puffs spread
            // around the trunk without lining up. The seed turns the whole spiral.
            var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
            // Puffs move inwards as they rise, and the last sits on the axis to close the top. At
            // size 16, the first is 3.84 from the axis at height 9.92, the last at height 16.96.
            float up = i / 8f, away = i == 8 ? 0 : size * (.24f - up * .10f);
            puffs[i] = Ball(V(half + cos * away, half + sin * away, size * (.62f + up * .44f)), size * (.25f - up * .03f));
        }
        var crown = Blend(size * .1f, puffs);
        tree.Add(Surfaces.Leaf(leaf) with { Gloss = .15f, Grain = p => .5f * Noise(p * 1.1f) }, crown);
        if (fruit is not { } color)
            return tree;
        // Spreads 20 fruits from the top (up = 1) to just below the middle (up = -0.1875), using
        // the same angle step. With flat as the horizontal part, way has length 1.
        for (var i = 0; i < 20; i++)
        {
            float up = 1 - i / 20f * 1.25f, turn = i * 2.4f + seed, flat = MathF.Sqrt(MathF.Max(1 - up * up, 0));
            var way = V(MathF.Cos(turn) * flat, MathF.Sin(turn) * flat, up);
            var at = V(half, half, size * .84f);
            // Distance is negative inside the crown. Walking outwards in steps of 0.25 stops near
            // the surface, so the fruit is partly embedded however bumpy the crown is. The start
            // must lie inside the crown, or the fruit stays there.
            while (crown.Distance(at) < -.2f)
                at += way * .25f;
            tree.Add(Surfaces.Painted(color), Ball(at, size * .045f + .2f));
        }
        return tree;
    }

    public static Model3D Fir(float size, uint leaf)
    {
        var fir = Model3D.Part((int)size, (int)size);
        var foot = V(size / 2, size / 2, 0);
        fir.Add(Wood.Walnut, Rod(foot, foot + V(0, 0, size * .5f), size * .08f));
        // The absolute sine of nine times the angle gives 18 ridges around the trunk.
        var green = Surfaces.Leaf(leaf) with { Gloss = .1f, Grain = p => .35f * MathF.Abs(MathF.Sin(MathF.Atan2(p.Y - foot.Y, p.X - foot.X) * 9)) };
        // Three stacked cones, each narrower than the one below. Each is 0.72 of the size tall but
        // only 0.42 higher than the last, so the overlap hides the lower tips.
        for (var i = 0; i < 3; i++)
            fir.Add(green, Lathe(foot + V(0, 0, size * (.26f + i * .42f)), size * .05f, (size * (.46f - i * .1f), 0), (size * .05f, size * .72f)));
        return fir;
    }

    public static Model3D IceCart()
    {
        var cart = Model3D.Part(14, 9);
        cart.Add(Surfaces.Painted(0xFFF8EC), Block(V(1, 1, 3.4f), V(13, 8, 9.4f), .7f));
        for (var i = 0; i < 4; i++)
            cart.Add(Surfaces.Painted(0xF59AA8), Block(V(2 + i * 2.9f, 7.6f, 4), V(3.4f + i * 2.9f, 8.3f, 8.6f), .2f));
        cart.Add(Wood.Honey, Block(V(.4f, .4f, 9), V(13.6f, 8.6f, 10.2f), .4f), Rod(V(7, 4, 9), V(7, 4, 20), .4f));
        // The drums are turned to stand upright. Their radius equals their height above the
        // ground, 2.6, so they touch it.
        foreach (var x in new[] { 3.4f, 10.6f })
            cart.Add(Surfaces.Painted(0xF6C455), Drum(Vector3.Zero, 2.6f, .9f, .3f).Turn(Vector3.UnitX, -90).Move(x, 8, 2.6f));
        // Ten stripes around the pole at (7, 4). The number must be even, or two stripes of the
        // same color would meet. Adding 20 keeps the index positive without changing the colors.
        var silk = Cloth.Felt(0x8FD3C1) with
        {
            Pattern = p => Rgb((int)MathF.Floor(MathF.Atan2(p.Y - 4, p.X - 7) / MathF.Tau * 10 + 20) % 2 == 0 ? 0xFFF8ECu : 0x7CCBB5u),
        };
        // Cuts away the half of the egg below height 18, which leaves a dome over the top of the
        // pole.
        cart.Add(silk, Cut(Egg(V(7, 4, 18), V(9.6f, 9.6f, 5)), Block(V(-9, -9, 8), V(24, 24, 18), .1f), .3f));
        uint[] scoops = [0xF7A3B4, 0xFFF3D8, 0xA9DECF];
        for (var i = 0; i < 3; i++)
            cart.Add(Surfaces.Painted(scoops[i]), Ball(V(3.4f + i * 3.6f, 5.6f, 11), 1.4f));
        return cart;
    }

    public static Model3D Duck(float size, uint feathers)
    {
        var duck = Model3D.Part((int)size, (int)size);
        var body = Model3D.Part(1, 1);
        var down = Cloth.Felt(feathers) with { Grain = null };
        // The duck looks towards positive y. Its belly reaches 0.4 below zero, so it seems to sit
        // in the water.
        body.Add(down,
            Blend(.6f, Egg(V(0, 0, 1.4f), V(2.1f, 3, 1.8f)), Egg(V(0, -2.8f, 2.4f), V(.9f, 1.1f, .9f))),
            Ball(V(0, 2, 4.2f), 1.5f),
            Egg(V(-1.9f, -.2f, 1.9f), V(.5f, 1.7f, 1)), Egg(V(1.9f, -.2f, 1.9f), V(.5f, 1.7f, 1)));
        body.Add(Surfaces.Painted(0xF59A4C), Egg(V(0, 3.7f, 3.9f), V(.75f, .9f, .35f)));
        body.Add(Surfaces.Ink, Ball(V(-.8f, 3, 4.7f), .26f), Ball(V(.8f, 3, 4.7f), .26f));
        duck.Put(body, V(size / 2, size / 2, 0), size / 7);
        return duck;
    }

    public static Model3D LilyPad(float size, bool blooms)
    {
        var pad = Model3D.Part((int)size, (int)size);
        var half = size / 2;
        // The block is taller than the pad and reaches past its rim, so it cuts a clean notch from
        // the center outwards.
        pad.Add(Surfaces.Leaf(0x7DC084),
            Cut(Drum(V(half, half, 0), half, .5f, .2f), Block(V(half, half - .4f, -1), V(size + 1, half + .5f, 2), .1f), .1f));
        if (blooms)
            for (var i = 0; i < 6; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
                // The height of 1.1 doesn't scale with size. At size 6 the petals reach down to
                // 0.32, into the pad; much smaller pads would leave them floating.
                pad.Add(Cloth.Felt(i % 2 == 0 ? 0xFBB8C6u : 0xFFD9E0u),
                    Egg(V(half + cos * size * .14f, half + sin * size * .14f, 1.1f), V(size * .1f, size * .1f, size * .13f)));
            }
        return pad;
    }

    /// <summary>A plot without a house, with bricks and a sign that shows a house. Every home is large enough to hide them.</summary>
    public static Model3D Empty()
    {
        var site = Model3D.Part();
        // Three bricks below and two above, shifted by about half a brick.
        for (var layer = 0; layer < 2; layer++)
            for (var i = 0; i < 3 - layer; i++)
                site.Add(Surfaces.Painted(0xF0967C), Block(V(3, 0, 0), V(7.8, 4, 2.7), .5).Move(i * 5.1 + layer * 2.5, 13, layer * 2.7));
        site.Add(Wood.Honey, Rod(V(9, 10, 0), V(9, 10, 9), .8));
        site.Add(Surfaces.Painted(0xFFF8EC), Block(V(2.4, 10, 7.6), V(15.6, 11, 18.4), .5));
        // The wall, door and roof each stand out from the board at y 11, so that none of them
        // vanishes inside it.
        site.Add(Surfaces.Painted(0xF9C95C), Block(V(4.8, 10.8, 8.6), V(13.2, 11.3, 13.6), .2));
        site.Add(Surfaces.Painted(0x8A5A44), Block(V(7.7, 10.8, 8.6), V(10.3, 11.6, 12), .2));
        site.Add(Surfaces.Painted(0xEE7A6C),
            Slab(new([new(-5.4f, 0), new(5.4f, 0), new(0, 4)]), .8, .3).Move(9, 11.2, 13.2), Block(V(11, 10.8, 14), V(12.6, 11.4, 17.2), .2));
        return Model3D.Part(22, 22).Put(site, Vector3.Zero, .76);
    }

    public static Model3D Bandstand()
    {
        var stand = Model3D.Part(24, 24);
        var foot = V(12, 12, 0);
        stand.Add(Surfaces.Painted(0xFFF8EC), Drum(foot, 11, 2.4, .5), Drum(foot, 12, 1, .4));
        stand.Add(Wood.Pale, Drum(foot + V(0, 0, 2), 10, .8, .2));
        for (var i = 0; i < 8; i++)
        {
            // The half step puts posts on both sides of the 45 degree direction, where the gap in
            // the railing is.
            var (sin, cos) = MathF.SinCos((i + .5f) * MathF.Tau / 8);
            // SinCos returns the sine first, so next is the y part and along the x part of the
            // following post. The last rail ends at the first post, because the angle wraps
            // around.
            var (next, along) = MathF.SinCos((i + 1.5f) * MathF.Tau / 8);
            var post = foot + V(cos * 9.6, sin * 9.6, 2.4);
            stand.Add(Surfaces.Painted(0xFFFAF2), Rod(post, post + V(0, 0, 12), .5));
            // The railing has a gap at the front, where people enter.
            if (i != 0)
                stand.Add(Surfaces.Painted(0xF7A3B4), Rod(post + V(0, 0, 3.4), foot + V(along * 9.6, next * 9.6, 5.8), .35));
        }
        var roof = Surfaces.Painted(0x7CCBB5) with
        {
            Gloss = .3f,
            Pattern = p => Rgb((int)MathF.Floor(MathF.Atan2(p.Y - 12, p.X - 12) / MathF.Tau * 16 + 32) % 2 == 0 ? 0xFFF8ECu : 0x7CCBB5u),
        };
        // The eaves at radius 11.8 overhang the posts at 9.6, and start at height 14, just below
        // the post tops at 14.4, so no gap shows.
        stand.Add(roof, Lathe(foot + V(0, 0, 14), .4, (11.8, 0), (6.4, 4.6), (.8, 8)));
        stand.Add(Surfaces.Gold, Ball(foot + V(0, 0, 22.6), 1));
        return stand;
    }
}
